import { Claim } from '#data/Claims';
import { CronTriggerUtils } from '#data/CronTriggerUtils';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { RedPrompt } from '#ui/red/RedPrompt';
import { UI } from '#ui/UI';
import { Activity } from '../activityTypes';
import { RECRUIT_RANKING, SeekTreasure } from '../draws/SeekTreasure';
import * as festivals from '../festivals/requests';
import * as ranks from '../ranks/requests';
import { always, install, type OperationsOf, type Requester } from '../requests';
import * as shops from '../shops/requests';
import type { TimeLimitSubData } from '../TimeLimitSubData';
import * as targets from '../targets/requests';
import type { timeLimitCalls } from './calls';
import { TimeLimitData } from './TimeLimitData';

const RED_POINT = 10_004;

/** ID of the group that is used for game features without an entry in `funcIdMap`. */
const COMMON_GROUP = 1000;

type Groups = readonly Struct<'TimeLimitInfo'>[];

export interface TimeLimitCon
  extends OperationsOf<typeof timeLimitCalls>,
    festivals.TimeLimitCalls,
    ranks.TimeLimitCalls,
    shops.TimeLimitCalls,
    targets.TimeLimitCalls {}

/** Activities from the game's tables. The requests and answers of each type are in the `requests.ts` of its feature. */
export class TimeLimitCon extends PlayerCom implements Requester {
  static in: TimeLimitCon | undefined;

  private readonly _timeLimitDic = new Map<number, TimeLimitData>();
  /** IDs of the activity groups. The key is the ID of the game feature that opens the group. */
  readonly funcIdMap: Record<number, number> = {};
  protected override readonly redChecks: readonly RedCheck[] = [[RED_POINT, this.checkTimLimitOpen]];

  override onCreate(): void {
    super.onCreate();
    const rows = Data.getData('TimeLimitData').toSorted((a, b) => a.id - b.id);
    for (const row of rows) this._timeLimitDic.set(row.id, new TimeLimitData(row));
    const { cycleId } = this.getTimeLimitActivity(RECRUIT_RANKING) ?? {};
    if (cycleId) CronTriggerUtils.registerTriggerCycle(cycleId, this.#beginRanking, undefined, this);
  }

  override onDestroy(): void {
    const { cycleId } = this.getTimeLimitActivity(RECRUIT_RANKING) ?? {};
    if (cycleId) CronTriggerUtils.removeTriggerCycle(cycleId, this.#beginRanking, undefined, this);
    this._timeLimitDic.clear();
    super.onDestroy();
  }

  #beginRanking(): void {
    for (const reward of SeekTreasure.in?.rankTargetRewardInfoArr ?? []) reward.set_status(Claim.OPEN);
    const ranking = this.getTimeLimitActivity(RECRUIT_RANKING)?.getSubDataByActivityId(1);
    if (ranking) this.getShowRankList(ranking.mainActivityId, ranking.index!);
  }

  // Activities from the server

  onGetTimeLimitList(groups: Groups): void {
    this.#apply(groups);
  }

  onSyncTimeLimitList(groups: Groups): void {
    this.#apply(groups);
  }

  #apply(groups: Groups): void {
    for (const group of groups) {
      const known = this.getTimeLimitActivity(group.openId);
      if (!known) continue;
      this.funcIdMap[known.funcId] = group.openId;
      known.setStruct(group);
    }
    this.triggerRedTip();
    classes.find('PromoteCon')?.updateRemindFlag();
    App.dispatch(Events.activitiesChanged);
  }

  // Lookups

  getTimeLimitActivity(openId: number): TimeLimitData | undefined {
    return this._timeLimitDic.get(openId);
  }

  /** Unused in this project, but kept for extensions. */
  getTimeLimitActivityById(openId: number): TimeLimitData | undefined {
    return this.getTimeLimitActivity(openId);
  }

  recordOf(openId: number, index: number) {
    return this.getTimeLimitActivity(openId)?.getSubDataByActivityId(index)?.data;
  }

  /** Returns the time in seconds when the activity group of a game feature ends; 0 if the feature has no group. */
  endTime(funcId: number): number {
    return this.getTimeLimitActivity(this.funcIdMap[funcId])?.endTime ?? 0;
  }

  /** Activities that are open, or have ended but still show their result. */
  get #shown(): TimeLimitSubData[] {
    return [...this._timeLimitDic.values()].flatMap(group => group.getSubDatas());
  }

  #shownOf(type: number): TimeLimitSubData[] {
    return this.#shown.filter(info => info.type === type);
  }

  /**
   * Returns the parameter with which `TimeLimitView` shows an activity, such as "1000:31". If `activityId` is 0,
   * chooses the first activity of the type. Returns an empty text if no such activity is shown.
   */
  getInfoByType(type: number | string, activityId: number | string): string {
    const wanted = Number(activityId);
    const found = this.#shownOf(Number(type)).find(info => !wanted || info.activityId === wanted);
    return found?.mainActivityId && found.index ? `${found.mainActivityId}:${found.index}` : '';
  }

  getSubDataByRankId(rankId: number): TimeLimitSubData | undefined {
    return this.#shownOf(Activity.RANKING).find(({ activityId }) => activityId === rankId);
  }

  /** Unused in this project, but kept for extensions. */
  openRankUI(funcId: number): void {
    for (const { mainActivityId, index, data } of this.#shownOf(Activity.RANKING)) {
      if (data?.funcId === funcId) UI.in.openUI('TimeLimitView', `${mainActivityId}:${index}`);
    }
  }

  // Red points

  override triggerRedTip(): void {
    if (NewFunction.isOpen(Feature.TIME_LIMITS)) super.triggerRedTip();
  }

  checkTimLimitOpen(funcId: number): boolean {
    const group = this.getTimeLimitActivity(this.funcIdMap[funcId] ?? COMMON_GROUP);
    if (!group || !NewFunction.isShow(funcId)) return false;
    return (
      group.checkRed() || (funcId === Feature.TIME_LIMITS && !!use('Welfarehall')?.checkAllLevelGiftClaim())
    );
  }

  /**
   * Sets or clears the red point of the discount shops for a `PromoteCon` system. The red point is set when the level
   * of the system changes, and cleared when the player opens the shop's page.
   */
  onDiscountRedPoint(promoteType: number, flag: boolean): void {
    if (!this._timeLimitDic.size) return;
    for (const { data } of this.#shownOf(Activity.DISCOUNTS)) {
      if (data.promoteType === promoteType) data.showRedTip = flag;
    }
    RedPrompt.instance.onTimelimitDisCount();
    this.triggerRedTip();
  }
}

const features = [festivals, ranks, shops, targets];
install(
  TimeLimitCon,
  [{ getTimeLimitList: always }, ...features.map(feature => feature.timeLimitChecks)],
  features.map(feature => feature.timeLimitAnswers),
);

classes.register('com.TimeLimitCon', TimeLimitCon);
