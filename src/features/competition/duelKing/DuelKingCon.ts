import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { ItemUtils } from '#data/ItemUtils';
import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { hasRoom } from '#player/bag/hasRoom';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { SceneManager } from '#scene/SceneManager';
import { RedManager } from '#ui/red/RedManager';
import { UI } from '#ui/UI';
import type { duelKingCalls } from './calls';
import { DuelKingCfg, DuelKingPointInfo } from './DuelKingInfos';

export type KingInfo = Partial<Struct<'KingInfo'>>;
export type KingLog = Partial<Struct<'KingLog'>> & { number?: number };

const WON = 1;
const WON_POINTS = 5;
const LOST_POINTS = 3;
// Red point codes: for the whole ladder, and for its entry in the activity hall.
const OWN_RED = 20_115;
const HALL_RED = 20_102;

/** Red point codes of the reward tabs. `ANY` is for the button that opens the rewards. */
export const Tab = { POINT: 23_303, RISE: 23_304, ANY: 23_305, SEASON: 23_306 } as const;
const DEFAULT_COOL_DOWN = 5;

/**
 * Component for the duel ladder, which is divided into grades. The first players of a grade can challenge
 * players of the next higher grade.
 */
export class DuelKingCon extends PlayerCom implements Handles<typeof duelKingCalls> {
  static in: DuelKingCon | undefined;

  readonly guardInfos = new Map<number, DuelKingCfg>();
  guardInfoArr: DuelKingCfg[] = [];
  pointInfoArr: DuelKingPointInfo[] = [];
  kingList: readonly KingInfo[] = [];
  riseList: readonly KingInfo[] = [];
  rankList: readonly KingInfo[] = [];
  logs: KingLog[] = [];
  /** Rank of the player at the end of the last season. 0 for none. */
  lastRank = 0;
  lastDropId = 0;
  isGot = false;
  /** ID of the best grade whose reward was claimed. */
  maxRiseGrade = 0;
  point = 0;
  /** ID of the last reward for duel points that was claimed. */
  maxPointGrade = 0;
  /**
   * Time when the list of opponents arrived, in milliseconds. A duel sets it to 0, so that the list can be
   * requested again immediately.
   */
  reflashTime = 0;
  /** Time when the list of opponents from the next grade arrived, in milliseconds. */
  riseReflashTime = 0;
  protected override readonly redChecks: readonly RedCheck[] = [[OWN_RED, () => this.checkAll()]];

  override onCreate(): void {
    super.onCreate();
    this.initData();
    this.reqKingAward();
    this.getKingLog();
  }

  initData(): void {
    this.guardInfoArr = Data.getData('StrongestKingData')
      .map(row => new DuelKingCfg(row))
      .sort((a, b) => a.id - b.id);
    for (const grade of this.guardInfoArr) this.guardInfos.set(grade.id, grade);
    this.pointInfoArr = Object.entries(Data.getSystemParam('KING_BONUS_POINT_LIST') ?? {})
      .map(([id, { point, drop }]) => new DuelKingPointInfo(Number(id), point, drop))
      .sort((a, b) => a.id - b.id);
  }

  #gradeOf(rank: number): DuelKingCfg | undefined {
    return this.guardInfoArr.find(({ rankingMax }) => rankingMax >= rank);
  }
  /** Returns the grade that a rank belongs to. For ranks below the last grade, returns the last grade. */
  #nearestOf(rank: number): DuelKingCfg | undefined {
    return this.#gradeOf(rank) ?? this.guardInfoArr.at(-1);
  }
  /** Returns the number of ranks that are better than all ranks of a grade. */
  #ranksAbove(gradeId: number): number {
    return this.guardInfos.get(gradeId - 1)?.rankingMax ?? 0;
  }

  getGuarId(rank: number): number {
    return rank ? (this.#nearestOf(rank)?.id ?? 0) : 0;
  }
  getGuardName(rank: number): string {
    return this.#nearestOf(rank)?.name ?? '';
  }
  getGuard2Name(rank: number): string {
    return this.#nearestOf(rank)?.grade2 ?? '';
  }
  getIcon(rank: number): string {
    return this.#nearestOf(rank)?.res ?? '';
  }
  /** Returns the rank within the grade, from 1. For ranks below the last grade, returns `rank`. */
  getRelaRank(rank: number): number {
    const grade = this.#gradeOf(rank);
    return grade ? rank - this.#ranksAbove(grade.id) : rank;
  }

  get myGuard(): DuelKingCfg | undefined {
    return this.#nearestOf(this.owner.kingRank);
  }
  get myGuardId(): number {
    return this.myGuard?.id ?? 0;
  }
  get isMaxGuard(): boolean {
    return !this.guardInfos.has(this.myGuardId - 1);
  }
  get relaRank(): number {
    return this.owner.kingRank - this.#ranksAbove(this.myGuardId);
  }
  get isCanRise(): boolean {
    return !this.isMaxGuard && this.relaRank <= (this.myGuard?.upgradeMin ?? 0);
  }
  get guardName(): string {
    return this.myGuard?.name ?? '';
  }
  get guardRiseInfo(): string {
    const places = this.myGuard?.upgradeMin ?? 0;
    return places > 0 ? Msg.getPHE('duel_king_rise_info', places) : Msg.getPHE('duel_king_rise_max');
  }

  /** Number of challenges that are left, including bought ones. */
  get count(): number {
    return this.owner.kingCount + this.owner.kingBuyCount;
  }

  /**
   * Returns the number of seconds until a list of opponents can be requested again. `isRise` is true for the
   * opponents from the next grade.
   */
  coolDown(isRise: boolean): number {
    const since = isRise ? this.riseReflashTime : this.reflashTime;
    const passed = (DateUtils.serverNow - since) / 1000;
    return since
      ? Math.max(0, Math.ceil((Data.getSystemParam('KING_REFLASH_CD') ?? DEFAULT_COOL_DOWN) - passed))
      : 0;
  }

  /**
   * Returns true if the player can challenge players of the next higher grade. Otherwise shows a message with
   * the required rank.
   */
  checkRise(): boolean {
    if (!this.isCanRise) Prompt.msgId('duel_king_rise_info_prompt', this.myGuard?.upgradeMin ?? 0);
    return this.isCanRise;
  }

  getKingList(isRise: boolean): void {
    if (isRise && !this.checkRise()) return;
    if (!this.coolDown(isRise)) this.owner.hall.getKingList(isRise);
  }

  challengeKing(isRise: boolean, id: number, showsHints = true): void {
    if (this.count <= 0) {
      Prompt.msgId('duel_king_count_not_enough');
      return;
    }
    if (!hasRoom(showsHints)) return;
    if (!SceneManager.in.checkCanEnterScene(SceneType.DUEL_KING, showsHints)) return;
    this.owner.hall.challengeKing(isRise, id);
    UI.in.closeUI('DuelKingMainView');
    UI.in.closeUI('DuelKingChallengeWindow');
  }

  buyKingCount(num: number): void {
    this.owner.hall.buyKingCount(num);
  }
  getKingLog(): void {
    this.owner.hall.getKingLog();
  }
  getKingAward(): void {
    this.owner.hall.getKingAward();
  }
  getKingRiseAward(): void {
    this.owner.hall.getKingRiseAward();
  }
  reqKingAward(): void {
    this.owner.hall.reqKingAward();
  }
  getPointAward(): void {
    this.owner.hall.getPointAward();
  }
  getKingRankList(): void {
    this.owner.hall.getKingRankList();
  }

  // Red points

  get #isOpen(): boolean {
    return NewFunction.isOpen(Feature.DUEL_LADDER);
  }

  override triggerRedTip(): void {
    if (this.#isOpen) RedManager.addCheckType(HALL_RED);
  }

  checkAll(): boolean {
    return this.#isOpen && (this.count > 0 || this.checkDuelKingAward());
  }
  checkDuelKingAward(): boolean {
    return this.checkAwardRedPoint(Tab.ANY);
  }

  checkAwardRedPoint(tab: number): boolean {
    if (!this.#isOpen) return false;
    const isAny = tab === Tab.ANY;
    return (
      ((isAny || tab === Tab.RISE) && this.maxRiseGrade > this.myGuardId) ||
      ((isAny || tab === Tab.POINT) && this.pointInfoArr.some(({ isEnough }) => isEnough)) ||
      ((isAny || tab === Tab.SEASON) && this.lastDropId > 0 && !this.isGot)
    );
  }

  // Calls from the server

  onGetKingList(rank: number, isRise: boolean, list: readonly KingInfo[]): void {
    this.owner.kingRank = rank;
    if (isRise) {
      this.riseList = list;
      this.riseReflashTime = DateUtils.serverNow;
    } else {
      this.kingList = list;
      this.reflashTime = DateUtils.serverNow;
    }
    App.dispatch(isRise ? Events.kingRivalsKnown : Events.kingOpponentsKnown);
    this.triggerRedTip();
  }

  onBuyKingCount(ret: number): void {
    if (isRefused(ret)) return;
    UI.in.closeUI('BuyTimeWindow');
    this.triggerRedTip();
    App.dispatch(Events.kingCountChanged);
  }

  onGetKingLog(logs: readonly KingLog[]): void {
    this.logs = logs.map((log, index) => Object.assign(log, { number: index + 1 }));
    App.dispatch('kingLogsKnown');
  }

  onAddKingLog(log: KingLog): void {
    this.onGetKingLog([...this.logs, log]);
  }

  onKingEnd(
    _rid: number,
    _id: number,
    result: number,
    oldrank: number,
    rank: number,
    items: readonly Struct<'ItemInfo'>[],
  ): void {
    this.owner.kingRank = rank;
    const drops = ItemUtils.decodeDropItems(items);
    SceneManager.in.battleOver(0, SceneType.DUEL_KING, 0, result, drops, { oldrank, rank });
    this.point += result === WON ? WON_POINTS : LOST_POINTS;
    this.reflashTime = this.riseReflashTime = 0;
    this.triggerRedTip();
  }

  onReqKingAward(
    lastRank: number,
    lastDropId: number,
    isGot: boolean,
    maxRiseGrade: number,
    _riseDropId: number,
    point: number,
    maxPointGrade: number,
  ): void {
    this.lastRank = lastRank;
    this.lastDropId = lastDropId;
    this.isGot = isGot;
    this.maxRiseGrade = maxRiseGrade;
    this.point = point;
    this.maxPointGrade = maxPointGrade;
    App.dispatch(Events.kingAwardTaken);
    this.triggerRedTip();
  }

  onGetKingAward(ret: number): void {
    if (isRefused(ret)) return;
    this.isGot = true;
    App.dispatch(Events.kingAwardTaken);
    this.triggerRedTip();
  }

  onChallengeKing(ret: number): void {
    if (!isRefused(ret)) this.triggerRedTip();
  }

  onGetKingRankList(_rank: number, list: readonly KingInfo[]): void {
    this.rankList = list;
    App.dispatch(Events.kingRankingKnown);
  }

  onGetKingPointAward(ret: number, _dropId: number, _items: unknown, maxPointGrade: number): void {
    if (isRefused(ret)) return;
    this.maxPointGrade = maxPointGrade;
    App.dispatch(Events.kingPointsTaken);
    this.triggerRedTip();
  }

  onGetKingRiseAward(ret: number, _dropId: number, _items: unknown, maxRiseGrade: number): void {
    if (isRefused(ret)) return;
    this.maxRiseGrade = maxRiseGrade;
    this.triggerRedTip();
    App.dispatch(Events.kingAwardTaken);
  }
}

classes.register('DuelKingCon', DuelKingCon);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.kingOpponentsKnown]: undefined;
    [Events.kingRivalsKnown]: undefined;
    [Events.kingCountChanged]: undefined;
    [Events.kingAwardTaken]: undefined;
    [Events.kingPointsTaken]: undefined;
    [Events.kingRankingKnown]: undefined;
    kingLogsKnown: undefined;
  }
}
