import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { ItemUtils } from '#data/ItemUtils';
import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { hasRoom } from '#player/bag/hasRoom';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { SceneManager } from '#scene/SceneManager';
import { AutoStart } from '#ui/common/AutoStart';
import { RedPrompt } from '#ui/red/RedPrompt';
import { UI } from '#ui/UI';
import { isInReach, mayPassAtOnce } from '../passing';
import { AbyssItemInfo } from './AbyssItemInfo';
import type { abyssCalls } from './calls';

type ItemInfos = readonly Struct<'ItemInfo'>[];

export const RED_POINT = 20_402;
/** Code of the red points on the arrows between the pages of awards. */
export const PAGE_RED = 24_501;
export const REWARD_RED = 24_502;
export const MOP_UP_RED = 24_503;
export const CHALLENGE_RED = 24_504;

/**
 * Value of the player's `maxAbyssDungeonId` for which a sweep is refused with its own message. Servers normally send 0
 * before the first victory.
 */
const NOTHING_TO_MOP = 10_000;

type Side = 'L' | 'R';

const byId = (a: AbyssItemInfo, b: AbyssItemInfo) => a.id - b.id;

/**
 * Component for the abyss. Each day, the player starts again at the first stage. A sweep passes all stages up
 * to the player's best one without a fight.
 */
export class AbyssCon extends PlayerCom implements Handles<typeof abyssCalls> {
  static in: AbyssCon | undefined;
  /** Seconds until the automatic fight starts the next stage. */
  static readonly AUTO_FIGHT_CD = 5;

  /** Number of stages or awards on a page. */
  readonly PAGE_SIXE = 3;

  /** All stages, sorted by ID. */
  readonly _dungeonItems: AbyssItemInfo[] = [];
  readonly _dungeonItemMap = new Map<number, AbyssItemInfo>();
  /** Stages with an award for the first victory, sorted by ID. */
  readonly _firstRewardList: AbyssItemInfo[] = [];
  readonly _firstRewardMap = new Map<number, AbyssItemInfo>();
  private _awardRecordMap = new Map<number, number>();

  /** ID of the last stage in the table. The ID of the player's best stage is `Player.maxAbyssDungeonId`. */
  maxAbyssDungeonId = 0;
  rewardMinDungeonId = 0;
  rewardMaxDungeonId = 0;
  nextDungeonID = 0;
  nextDungeonPromptItem: AbyssItemInfo | undefined;

  readonly auto: AutoStart = new AutoStart(AbyssCon.AUTO_FIGHT_CD, () => {
    this.challengeAbyssDungeon(this.nextDungeonID, false);
    this.auto.retry();
  });
  protected override readonly redChecks: readonly RedCheck[] = [[RED_POINT, () => this.checkAbyssDungeon()]];

  override onCreate(): void {
    super.onCreate();
    for (const row of Data.getData('AbyssDungeonData')) {
      if (!row) continue;
      const stage = new AbyssItemInfo().setTemplate(row);
      this._dungeonItems.push(stage);
      this._dungeonItemMap.set(stage.id, stage);
      if (!stage.firstDropId) continue;
      this._firstRewardList.push(stage);
      this._firstRewardMap.set(stage.id, stage);
    }
    this._dungeonItems.sort(byId);
    this._firstRewardList.sort(byId);
    const awards = this._firstRewardList;
    this.maxAbyssDungeonId = this._dungeonItems.at(-1)?.id ?? 0;
    this.rewardMinDungeonId = awards[0]?.id ?? 0;
    this.rewardMaxDungeonId = awards[Math.max(0, awards.length - this.PAGE_SIXE)]?.id ?? 0;
    this.updateNextDungeon();
  }

  override onDestroy(): void {
    this.auto.stop();
    super.onDestroy();
  }

  // Stages

  /** Page of up to three stages that contains the next stage to pass. */
  get dungeonItems(): AbyssItemInfo[] {
    const { _dungeonItems: all, PAGE_SIXE: size } = this;
    const today = all.findIndex(({ id }) => id === this.owner.dayAbyssDungeonId);
    if (today < 0) return all.slice(0, size);
    const page = size * Math.floor((today + 1) / size);
    const first = Math.max(0, Math.min(page, all.length - size));
    return all.slice(first, first + size);
  }

  getDungeonItemInfo(id: number): AbyssItemInfo | undefined {
    return this._dungeonItemMap.get(id);
  }

  /** Returns the number of a stage, from 1. Returns 0 for an unknown ID. */
  getCurrentStage(id: number): number {
    return this._dungeonItems.findIndex(stage => stage.id === id) + 1;
  }

  updateNextDungeon(): void {
    const { dayAbyssDungeonId, maxAbyssDungeonId } = this.owner;
    this.nextDungeonID = this._dungeonItems.find(({ id }) => id > dayAbyssDungeonId)?.id ?? 0;
    this.nextDungeonPromptItem = this._dungeonItems.find(
      ({ id, firstDropText }) => firstDropText && id > maxAbyssDungeonId,
    );
    for (const code of [MOP_UP_RED, CHALLENGE_RED]) RedPrompt.instance.checkAbyss(code);
    this.triggerRedTip();
  }

  /** Returns the icon that activity notices show for the abyss. */
  getResObj(): { readonly round: number; readonly icon: string } | undefined {
    const looks = Data.getSystemParam('ABYSS_DUNGEON_RES') ?? [];
    return looks.find(({ round }) => round > this.owner.maxAbyssDungeonId) ?? looks.at(-1);
  }

  /**
   * Returns the ID of the last stage that the player can pass without a fight. Returns 0 if there is none, or
   * if the player should sweep stages first.
   */
  getStagePassId(): number {
    if (!mayPassAtOnce() || this.checkMopUpRedPoint()) return 0;
    let last = 0;
    for (const { id, ability } of this._dungeonItems) {
      if (id <= this.owner.maxAbyssDungeonId) continue;
      if (!isInReach(ability)) break;
      last = id;
    }
    return last;
  }

  // Awards for the first victory in a stage, in pages of three

  #awardIndex(id: number): number {
    return this._firstRewardList.findIndex(stage => stage.id === id);
  }

  getDungeonRewards(id: number): AbyssItemInfo[] {
    const size = this.PAGE_SIXE;
    const first = size * Math.floor(Math.max(0, this.#awardIndex(id)) / size);
    return this._firstRewardList.slice(first, first + size);
  }

  getRewardDungeonId(id: number): number {
    if (!id) return this.rewardMinDungeonId;
    const awards = this._firstRewardList;
    return (awards.find(stage => stage.id >= id) ?? awards.at(-1))?.id ?? id;
  }

  getPreviousPageDungeonId(id: number): number {
    return this.#awardBeside(id, -this.PAGE_SIXE);
  }

  getNextPageDungeonId(id: number): number {
    return this.#awardBeside(id, this.PAGE_SIXE);
  }

  #awardBeside(id: number, steps: number): number {
    const awards = this._firstRewardList;
    const at = this.#awardIndex(id);
    const index = at < 0 ? 0 : Math.max(0, Math.min(awards.length - 1, at + steps));
    return awards[index]?.id ?? 0;
  }

  /** Returns the ID of the last stage with an award, among the stages up to the stage `id`. */
  getFirstRewardDungeonId(id: number): number | undefined {
    if (!this._dungeonItemMap.has(id)) return undefined;
    return this._firstRewardList.findLast(stage => stage.id <= id)?.id;
  }

  getAwardRecord(id: number): number {
    return this._awardRecordMap.get(id) ?? 0;
  }

  // Red points

  private get isOpen(): boolean {
    return NewFunction.isOpen(Feature.ABYSS);
  }

  override triggerRedTip(): void {
    if (this.isOpen) super.triggerRedTip();
  }

  checkAbyssDungeon(): boolean {
    return this.nextDungeonID !== 0;
  }

  checkRewardRedPoint(stage: AbyssItemInfo): boolean {
    return this.isOpen && stage.id <= this.owner.maxAbyssDungeonId && !this.getAwardRecord(stage.id);
  }

  /**
   * Returns true if the player can claim an award on a page to the left ("L") or right ("R") of the shown
   * page.
   */
  checkPageRedPoint(page: { readonly rewardMinDungeonId: number }, side: Side): boolean {
    if (!this.isOpen) return false;
    const at = this.#awardIndex(page.rewardMinDungeonId);
    if (at < 0) return false;
    const awards = this._firstRewardList;
    const beside = side === 'L' ? awards.slice(0, at) : awards.slice(at + this.PAGE_SIXE);
    return beside.some(stage => this.checkRewardRedPoint(stage));
  }

  checkChallengeRedPoint(): boolean {
    return this.checkMopUpRedPoint();
  }

  checkMopUpRedPoint(): boolean {
    const { maxAbyssDungeonId, dayAbyssDungeonId } = this.owner;
    return this.isOpen && maxAbyssDungeonId > 0 && maxAbyssDungeonId > dayAbyssDungeonId;
  }

  // Requests

  /** Requests the fight for the stage `id`. Returns true if the request was sent. */
  challengeAbyssDungeon(id: number, hint = true): boolean {
    if (!hasRoom(hint) || !SceneManager.in.checkCanEnterScene(SceneType.ABYSS, hint)) return false;
    if (id > 0) this.owner.hall.challengeAbyssDungeon(id);
    else Prompt.msgId('common_have_pass');
    return id > 0;
  }

  /** Claims the award for the first victory in the stage `id`. Returns true if the request was sent. */
  reqGetAbyssDungeonFirstAward(id: number, hint = true): boolean {
    if (id <= this.owner.maxAbyssDungeonId) {
      this.owner.hall.reqGetAbyssDungeonFirstAward(id);
      return true;
    }
    if (hint) Prompt.msgId('common_pass_pre_round_first');
    return false;
  }

  reqMopUpAbyssDungeon(): void {
    const { maxAbyssDungeonId, dayAbyssDungeonId } = this.owner;
    if (maxAbyssDungeonId === NOTHING_TO_MOP) Prompt.msgId('fairyland_no_dungeon_can_mop');
    else if (dayAbyssDungeonId >= maxAbyssDungeonId) Prompt.msgId('aby_dungeon_has_mop_up');
    else this.owner.hall.reqMopUpAbyssDungeon();
  }

  reqAutoPassAbyssDungeon(): void {
    this.owner.hall.reqAutoPassAbyssDungeon();
  }

  // Automatic fight

  get autoFight(): boolean {
    return this.auto.isOn;
  }
  get autoFightCD(): number {
    return this.auto.left;
  }
  setAutoFight(isOn: boolean): void {
    this.auto.set(isOn);
  }
  resetAutoState(): void {
    this.setAutoFight(false);
  }

  // Server calls

  onAbyssDungeonInfo(awardRecord: readonly number[] | undefined): void {
    if (awardRecord) this._awardRecordMap = new Map(awardRecord.map(id => [id, 1]));
    this.triggerRedTip();
  }

  /**
   * Closes the dungeon window if the server has accepted the fight. The server creates the fight's room after
   * this call.
   */
  onChallengeAbyssDungeon(ret: number): void {
    if (!isRefused(ret)) UI.in.closeUI('DungeonView');
  }

  onGetAbyssDungeonFirstAward(ret: number, dungeonId: number): void {
    if (isRefused(ret)) return;
    this._awardRecordMap.set(dungeonId, 1);
    App.dispatch(Events.abyssAwardTaken, { id: dungeonId });
    RedPrompt.instance.checkAbyss(REWARD_RED);
    this.triggerRedTip();
  }

  onMopUpAbyssDungeon(ret: number, items: ItemInfos): void {
    if (isRefused(ret)) return;
    if (items.length) UI.in.openUI('GetRewardView', { items: ItemUtils.decodeDropItems(items) });
    this.triggerRedTip();
    App.dispatch(Events.abyssSwept);
  }

  onAutoPassAbyssDungeon(ret: number, items: ItemInfos): void {
    this.onMopUpAbyssDungeon(ret, items);
  }
}

classes.register('com.AbyssCon', AbyssCon);
