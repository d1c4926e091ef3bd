/*
 * Keeps the client's state for king honor and translates between the views and the server.
 * Requests check their conditions and send the line-up as five IDs and a level; answers overwrite
 * the stored state and then dispatch events, after which the views read the new values from here.
 * The line-up lives in `embattleMap`, which `onCreate` must fill before anything reads or stores a
 * line-up. Cycle triggers check the line-up again when a period starts or ends, and refresh the
 * red points.
 */
import { CronTriggerUtils } from '#data/CronTriggerUtils';
import { CronUtils } from '#data/CronUtils';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { SceneType } from '#data/scenes';
import type { Head } from '#features/companions/heads';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused, refuses } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { ActivityHallCon } from '#player/activities/ActivityHallCon';
import { NewFunction } from '#player/functions/NewFunction';
import { Player } from '#player/Player';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import type { kingHonorCalls } from './calls';
import { GloryKingsData } from './GloryKingsData';
import { KingHonorEmbattleInfo, Slot } from './KingHonorEmbattleInfo';

export type KingHonorRank = Partial<Struct<'KingHonorRank'>>;
export type KingHonorOpponent = Partial<Struct<'KingHonorOpponent'>>;
type LineUp = readonly KingHonorEmbattleInfo[];
/**
 * IDs of the soldier, war spirit, pet, peri and stoic in a line-up. The last number is the level of the
 * stoic.
 */
type Ids = [number, number, number, number, number, number];

export interface HonorReward {
  /** Text with the rank, or with a range of ranks. */
  readonly rank: string;
  readonly award: number;
  readonly minNum: number;
  readonly maxNum: number;
}

/** Companion that the player can select for a slot. */
export interface Choice {
  readonly data: Head;
  readonly info: KingHonorEmbattleInfo;
}

export const CHALLENGE_RED = 20_205;
const AWARD_RED = 20_206;

/**
 * Component for king honor, in which players of all servers fight duels. Each player selects a line-up of
 * companions for these duels.
 */
export class KingHonor extends PlayerCom implements Handles<typeof kingHonorCalls> {
  static in: KingHonor | undefined;
  /**
   * Seconds of the countdown in `HonorMatchView`, which can be closed by a tap outside once they
   * are over.
   */
  static readonly MATCH_TIME = 30;
  static readonly KING_HONOR_ACTIVITY_MGR_ID = 1007;
  static readonly RANK_REWARD_ID = 2001;

  isPracticeMode = false;
  /**
   * True from a sent search request until its answer, so that a second tap doesn't send another
   * one.
   */
  isWaitingApply = false;
  /**
   * The keys are slot numbers, inserted in ascending order. Code that reads the line-up by
   * position relies on this order.
   */
  readonly embattleMap = new Map<number, KingHonorEmbattleInfo>();
  gloryKingDatas: readonly GloryKingsData[] = [];
  rankRewards: readonly HonorReward[] = [];
  globalRewards: readonly HonorReward[] = [];
  myRank: KingHonorRank | undefined;
  rankList: readonly KingHonorRank[] = [];
  opponentData: KingHonorOpponent | undefined;
  protected override readonly redChecks: readonly RedCheck[] = [
    [CHALLENGE_RED, () => this.checkCanChallenge()],
    [AWARD_RED, () => this.checkCanClaim()],
  ];

  override onCreate(): void {
    super.onCreate();
    for (const type of Object.values(Slot)) {
      this.embattleMap.set(type, new KingHonorEmbattleInfo(type));
    }
    // Must come before `#eachCycle`, which registers one trigger for each of these periods.
    this.gloryKingDatas = Data.getData('GloryKingsData').map(row => new GloryKingsData(row));
    this.rankRewards = this.#rewardsOf('award');
    this.globalRewards = this.#rewardsOf('allAward');
    this.#eachCycle('registerTriggerCycle');
    // `checkCanClaim` needs `myRank`, so the red point for rewards depends on this request even if
    // no window is opened.
    this.reqKingHonorRank();
  }

  override onDestroy(): void {
    this.#eachCycle('removeTriggerCycle');
    super.onDestroy();
  }

  #eachCycle(action: 'registerTriggerCycle' | 'removeTriggerCycle'): void {
    // The same method serves the start and the end of a cycle, because both can change the result
    // of the red point checks.
    for (const id of this.#cycles) CronTriggerUtils[action](id, this.triggerRedTip, this.triggerRedTip, this);
    for (const { cycleId } of this.gloryKingDatas)
      CronTriggerUtils[action](cycleId, this.#onPeriod, this.#onPeriod, this);
  }

  /** Removes companions from the line-up that were free only in the previous period. */
  #onPeriod(): void {
    // Sends the current line-up through the same check as a loaded one, now against the new
    // period. Nothing is sent to the server. `onLoadKingHonor` dispatches no event, so the next
    // line has to.
    this.onLoadKingHonor(...this.#idsOf(this.embattleList));
    App.dispatch(Events.lineUpChanged);
  }

  get #cycles(): readonly number[] {
    return this.#hallEntry?.cycleList ?? [];
  }
  get #hallEntry() {
    return ActivityHallCon.in?.getInfo_FuncId(Feature.KING_HONOR);
  }

  #rewardsOf(column: 'award' | 'allAward'): HonorReward[] {
    // Rows without a reward in the chosen column are left out, so the two tables can differ in
    // length. Sorting by `minNum` puts the best ranks first.
    return (Data.getItem('RankAwardData', KingHonor.RANK_REWARD_ID)?.datas ?? [])
      .flatMap(({ rank = '', minNum, maxNum, [column]: award }) =>
        award ? { rank, award, minNum, maxNum } : [],
      )
      .sort((a, b) => a.minNum - b.minNum);
  }

  // Periods in which certain companions are free

  get gloryKingData(): GloryKingsData | undefined {
    return this.gloryKingDatas.find(({ isOpen }) => isOpen);
  }
  /**
   * With openings at 12 and 18, hour 15 gives the period at 18. At hour 20 no later opening is
   * left, and the first row is returned, which is the next day's first period. The search takes
   * the first match, so it relies on rows in order of their opening hours.
   */
  get nextGloryKingData(): GloryKingsData | undefined {
    const hour = DateUtils.serverDateTime?.getHours() ?? 0;
    const next = this.gloryKingData ? undefined : this.gloryKingDatas.find(({ openHour }) => openHour > hour);
    return next ?? this.gloryKingDatas[0];
  }

  // Red points, and rewards for the number of battles

  override triggerRedTip(): void {
    // No red point is evaluated before the player has unlocked the feature.
    if (NewFunction.isOpen(Feature.KING_HONOR)) super.triggerRedTip();
  }

  checkCanChallenge(): boolean {
    return !!this.#hallEntry?.isInCycle && this.owner.kingHonorTimes > 0;
  }

  /** Number of the next reward for battles, from 1. Players claim these rewards one after the other. */
  get nextStep(): number {
    // If the rewards need 3 and 8 battles, `awardTimes` 3 belongs to step 1, so the next one is 2.
    // With 0, no step matches and the result is 1.
    return this.getIdByTimes(this.myRank?.awardTimes ?? 0) + 1;
  }
  checkCanClaim(): boolean {
    const { myRank, nextStep } = this;
    const isOpen = ActivityHallCon.in?.checkIsInCycle(KingHonor.KING_HONOR_ACTIVITY_MGR_ID);
    // After the last step this is 0. The test for `times > 0` then prevents a claim that any
    // number of battles would satisfy.
    const times = this.getTimesById(nextStep);
    return !!isOpen && !!myRank && times > 0 && (myRank.battleTimes ?? 0) >= times;
  }

  get #steps() {
    return Data.getSystemParam('KING_HONOR_TIMES_AWARD') ?? {};
  }
  getIdByTimes(times: number): number {
    // Finds the step by its number of battles, so these numbers must differ between steps. Returns
    // 0 if none matches.
    const step = Object.entries(this.#steps).find(([, each]) => each.times === times);
    return Number(step?.[0] ?? 0);
  }
  getTimesById(step: number): number {
    return this.#steps[step]?.times ?? 0;
  }

  // Line-up

  /** Slots of the line-up. Reading the list puts the current avatar of the player into the hero slot. */
  get embattleList(): readonly KingHonorEmbattleInfo[] {
    this.embattleMap.get(Slot.HERO)!.id = this.owner.upAvatarId;
    return [...this.embattleMap.values()];
  }
  getEmbattleInfoByType(type: number): KingHonorEmbattleInfo | undefined {
    return this.embattleMap.get(type);
  }
  getEmbattleInfos(from: number, to: number): KingHonorEmbattleInfo[] {
    // `to` is inclusive, unlike the end of `slice`: 3 and 5 return pet, peri and stoic.
    return this.embattleList.slice(from, to + 1);
  }

  /** Returns the companions that can fill a slot. Those that are free in the current period come first. */
  getEmbattleList(info: KingHonorEmbattleInfo): Choice[] {
    const free = this.gloryKingData;
    // Functions, so that only the list of the requested slot is built. The hero has no entry and
    // therefore gets an empty list.
    const lists: Partial<Record<number, () => readonly Head[] | undefined>> = {
      [Slot.SOLDIER]: () => use('SoldierCon')?.sysInfo.gloryKingDatas(free?.freeSoliderIds),
      [Slot.WAR_SPIRIT]: () => Player.in?.warSpirtCon?.gloryKingDatas(free?.freeWarSpiritIds),
      [Slot.PET]: () => use('PetCon')?.petSysInfo.gloryKingDatas(free?.freePetIds),
      [Slot.PERI]: () => use('PeriCon')?.periSysInfo.gloryKingDatas(free?.freeSpiritIds),
      [Slot.STOIC]: () =>
        use('StoicCon')?.stoicSysInfo.gloryKingDatas(free?.freeArmorGuiseIds, free?.freeArmorLv),
    };
    return (lists[info.type]?.() ?? []).map(data => ({ data, info }));
  }

  /** Returns true if all players can use the companion in the current period. */
  isLimitHero(choice: Choice | undefined): boolean {
    const { data, info } = choice ?? {};
    return !!data && !!info && this.#isFree(info.type, data.id ?? 0, data.level ?? 0);
  }
  #isFree(type: number, id: number, level: number): boolean {
    const free = this.gloryKingData;
    if (!free) return false;
    const { freeSoliderIds, freeWarSpiritIds, freePetIds, freeSpiritIds, freeArmorGuiseIds } = free;
    // The position equals the slot number. The empty array at 0 means that a hero never counts as
    // free.
    const ids = [[], freeSoliderIds, freeWarSpiritIds, freePetIds, freeSpiritIds, freeArmorGuiseIds][type];
    // A stoic is free only up to a level: with `freeArmorLv` 20, level 20 passes and 21 doesn't.
    return !!ids?.includes(id) && (type !== Slot.STOIC || level <= free.freeArmorLv);
  }

  #setLineUp(ids: Readonly<Ids>): void {
    // The hero is skipped because it isn't part of `ids`. This shifts the positions by one: slot 1
    // takes `ids[0]`, and slot 5 takes `ids[4]`.
    for (const info of this.embattleList.slice(1)) info.id = ids[info.type - 1];
    this.embattleMap.get(Slot.STOIC)!.btLv = ids[5];
  }

  /**
   * Returns the IDs of the companions in a line-up, and the level of the stoic. Requests don't contain the
   * hero.
   */
  #idsOf(lineUp: LineUp): Ids {
    const [, soldier, warSpirit, pet, peri, stoic] = lineUp;
    // The level comes from the stoic's data, not directly from `btLv`, and is 0 if the slot is
    // empty or the stoic isn't found.
    return [soldier.id, warSpirit.id, pet.id, peri.id, stoic.id, stoic.data?.level ?? 0];
  }

  // Requests

  canMatch(isShowMsg = true): boolean {
    // A start time above 0 counts as open. Callers that only want the answer can pass false to
    // suppress the message.
    const isOpen =
      CronUtils.instance.getDefaultStartTime(Data.getSystemParam('KING_HONOR_CYCLE_ID') ?? 0) > 0;
    if (!isOpen && isShowMsg) Prompt.msgId('activity_hall_not_in_cycle');
    return isOpen;
  }
  #mayFight(): boolean {
    // Both scenes must be allowed, because a search can end with another player or with a
    // simulated opponent.
    const types = [SceneType.KING_HONOR_ROBOT, SceneType.KING_HONOR];
    return types.every(type => SceneManager.in.checkCanEnterScene(type));
  }

  reqKingHonorRank(): void {
    this.owner.hall.reqKingHonorRank();
  }

  reqApplyKingHonor(lineUp: LineUp): void {
    if (this.isWaitingApply || !this.#mayFight()) return;
    // Checked before the flag is set, so a refused attempt doesn't block the next one.
    if (refuses([this.owner.kingHonorTimes <= 0, 'common_chal_times_not_enough'])) return;
    this.owner.hall.reqApplyKingHonor(...this.#idsOf(lineUp));
    this.isWaitingApply = true;
  }

  reqUpdateKingHonor(lineUp: LineUp): void {
    if (this.canMatch()) this.owner.hall.reqUpdateKingHonor(...this.#idsOf(lineUp));
  }

  reqKingHonorPractice(lineUp: LineUp): void {
    if (!this.#mayFight()) return;
    // Practice needs all six slots, including the hero. `reqApplyKingHonor` has no such condition
    // and sends 0 for an empty slot.
    if (lineUp.some(({ id }) => !id)) Prompt.msgId('king_honor_no_enough_member');
    else this.owner.hall.reqKingHonorPractice(...this.#idsOf(lineUp));
  }

  reqKingHonorRobet(): void {
    if (this.#mayFight()) this.owner.hall.reqKingHonorRobet();
  }

  reqKingHonorTimesAward(step: number): void {
    this.owner.hall.reqKingHonorTimesAward(step);
  }

  // Calls from the server

  /**
   * Stores the line-up that the server has saved, without the companions that the player can't use now. A
   * stoic that the player can't use stays in the line-up, but with level 0.
   */
  onLoadKingHonor(...ids: Ids): void {
    // Taking the level off first leaves five IDs, whose index plus 1 is the slot number.
    const level = ids.pop()!;
    const valid = ids.map((id, index) => {
      const type = index + 1;
      const member = new KingHonorEmbattleInfo(type, id).data;
      // The level 0 passed here has no effect, since `#isFree` looks at it only for the stoic,
      // which is kept in any case.
      return type === Slot.STOIC || member?.isActive || this.#isFree(type, id, 0) ? id : 0;
    });
    const stoic = use('StoicCon')?.stoicSysInfo.getStoicInfoById(ids[4]);
    // Owning the stoic isn't enough; it must have reached the level. An own level of 5 doesn't
    // cover a saved level of 20, which then stays only if the current period offers it, and
    // otherwise becomes 0.
    const isOwn = !!stoic?.isActive && stoic.level >= level;
    this.#setLineUp([...valid, isOwn || this.#isFree(Slot.STOIC, ids[4], level) ? level : 0] as Ids);
  }

  onUpdateKingHonor(ret: number, ...ids: Ids): void {
    // Stored before `ret` is checked, because a refusal also carries the line-up that is saved on
    // the server. The editor stays open in that case.
    this.#setLineUp(ids);
    App.dispatch(Events.lineUpChanged);
    if (!isRefused(ret)) UI.in.closeUI('HonorLineUpView');
  }

  onApplyKingHonor(ret: number, ...ids: Ids): void {
    // Reset before the check, or a refusal would block every later search.
    this.isWaitingApply = false;
    if (isRefused(ret)) return;
    this.#setLineUp(ids);
    App.dispatch(Events.lineUpChanged);
    UI.in.openUI('HonorMatchView');
  }

  onKingHonorPractice(ret: number, ...ids: Ids): void {
    if (!isRefused(ret)) this.#setLineUp(ids);
  }

  onKingHonorMatchingEnd(opponent: KingHonorOpponent): void {
    // Stored before the event and the new window, so that both find the opponent. The event closes
    // `HonorMatchView`.
    this.opponentData = opponent;
    App.dispatch(Events.honorOpponentFound);
    UI.in.openUI('HonorMatchLoadView');
  }

  onKingHonorPlayerOffline(): void {
    Prompt.msgId('king_opponent_offline');
    UI.in.closeUI('HonorMatchLoadView');
    App.dispatch(Events.honorOpponentGone);
  }

  onKingHonorRank(own: KingHonorRank | undefined, list: readonly KingHonorRank[]): void {
    this.myRank = own;
    // Sorts a copy, so the received array keeps its order. An entry without a rank counts as 0 and
    // comes first.
    this.rankList = [...list].sort((a, b) => (a.rank ?? 0) - (b.rank ?? 0));
    App.dispatch(Events.honorRankingKnown);
    this.triggerRedTip();
  }

  onKingHonorTimesAward(ret: number, step: number): void {
    if (isRefused(ret)) return;
    // Stores the number of battles, not the step: step 1 with 3 battles gives 3. This must precede
    // `triggerRedTip`, which derives the next step from it.
    if (this.myRank) this.myRank.awardTimes = this.getTimesById(step);
    this.triggerRedTip();
    App.dispatch(Events.honorAwardTaken);
  }
}

classes.register('KingHonor', KingHonor);
/**
 * These events carry no data. Listeners read the new state from `KingHonor.in`, so the state must
 * be written before an event is dispatched.
 */
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.lineUpChanged]: undefined;
    [Events.honorRankingKnown]: undefined;
    [Events.honorAwardTaken]: undefined;
    [Events.honorOpponentGone]: undefined;
    [Events.honorOpponentFound]: undefined;
  }
}
