/*
 * Keeps the goals for a new server in step with what the server sends. `onCreate` builds the
 * groups from the table; the server's lists then fill in end times, progress and states, and later
 * messages change single steps. Updates first change the data, then refresh the red points, then
 * raise an event without data, so listeners must read the new state from here. Requests only pass
 * on their arguments, and their effect arrives with the answers.
 */
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import * as Events from '#framework/events';
import { isRefused } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import type { serverOpenCalls } from './calls';
import { type PromotionSubData, ServerOpenData } from './ServerOpenData';

export const STEP_RED = 10_302;

/**
 * Goals for the first days of a new server. The server sends which groups of goals are open, and the player's progress.
 */
export class ServerOpenCon extends PlayerCom implements Handles<typeof serverOpenCalls> {
  static in: ServerOpenCon | undefined;

  /** IDs of the groups of goals that are open. */
  readonly serverDataIndex = new Set<number>();
  #groups = new Map<number, ServerOpenData>();
  /**
   * The method is passed without being bound, so it must be called with this component as `this`.
   */
  protected override readonly redChecks: readonly RedCheck[] = [[STEP_RED, this.#canClaim]];

  override onCreate(): void {
    super.onCreate();
    // Rows without an ID are dropped. The map keeps the sorted order, which is therefore also the
    // order of `serverOpenList`.
    const rows = Data.getData('ServerOpenData')
      .filter(row => row.id)
      .sort((a, b) => a.id - b.id);
    this.#groups = new Map(rows.map(row => [row.id, new ServerOpenData(row)]));
  }

  override onDestroy(): void {
    this.#groups.clear();
    this.serverDataIndex.clear();
    super.onDestroy();
  }

  get serverOpenList(): ServerOpenData[] {
    return [...this.#groups.values()];
  }
  /** Unused in this project, but kept for extensions. */
  getServerOpenDataById(openId: number): ServerOpenData | undefined {
    return this.#groups.get(openId);
  }
  isActivityOpen(openId: number): boolean {
    return this.serverDataIndex.has(openId);
  }

  /** Server time in seconds when the last group of goals ends; 0 until the server has sent the groups. */
  get maxEndTime(): number {
    // The leading 0 also covers an empty list, for which `Math.max` would return -Infinity.
    return Math.max(0, ...this.serverOpenList.map(({ endTime = 0 }) => endTime));
  }

  /**
   * Returns undefined if any of the three IDs is unknown.
   */
  #stepOf(openId: number, activityId: number, index: number): PromotionSubData | undefined {
    return this.#groups.get(openId)?.getItemById(activityId)?.getItemById(index);
  }

  /**
   * The group must be checked too, because steps keep their status after their group has closed.
   */
  #canClaim(openId: number, activityId: number, index: number): boolean {
    return this.isActivityOpen(openId) && !!this.#stepOf(openId, activityId, index)?.canClaim;
  }

  override triggerRedTip(): void {
    if (NewFunction.isOpen(Feature.SERVER_OPENING)) super.triggerRedTip();
  }

  getServerOpenList(): void {
    this.owner.hall.getServerOpenList();
  }
  claimServerOpenReward(openId: number, activityId: number, index: number): void {
    this.owner.hall.claimServerOpenReward(openId, activityId, index);
  }

  onSyncServerOpenList(list: readonly Struct<'ServerOpenInfo'>[]): void {
    this.#apply(list);
  }
  onGetServerOpenList(list: readonly Struct<'ServerOpenInfo'>[]): void {
    this.#apply(list);
  }

  /** Ignores a missing list. In its entries, the server can leave out empty lists and values of 0. */
  #apply(list: readonly Partial<Struct<'ServerOpenInfo'>>[] | undefined): void {
    if (!list) return;
    // Each list replaces the set of open groups, so a group that it doesn't contain counts as
    // closed.
    this.serverDataIndex.clear();
    for (const { openId = 0, endTime = 0, activityItems = [] } of list) {
      const group = this.#groups.get(openId);
      // Skipped before it is added, so the set only contains groups that exist in the table.
      if (!group) continue;
      group.endTime = endTime;
      this.serverDataIndex.add(openId);
      for (const { activityId, items = [] } of activityItems) {
        const promotion = group.getItemById(activityId);
        if (!promotion) continue;
        // Progress belongs to the whole goal, so the first entry is enough. Without entries it
        // falls back to 0.
        promotion.value = items[0]?.value ?? 0;
        // Steps that aren't in the list keep their previous status.
        for (const { index, status = 0 } of items) {
          const step = promotion.getItemById(index);
          if (step) step.status = status;
        }
      }
    }
    // Runs after the loop, so that the checks see the complete new state.
    this.triggerRedTip();
    App.dispatch(Events.openingGoalsKnown);
  }

  onServerOpenStatusChanged(openId: number, activityId: number, index: number, status: number): void {
    const step = this.#stepOf(openId, activityId, index);
    if (!step) return;
    step.status = status;
    this.triggerRedTip();
    App.dispatch(Events.openingGoalChanged);
  }

  /**
   * The answer contains only a result code. The step's new status has to come from
   * `onServerOpenStatusChanged` or from a new list.
   */
  onClaimServerOpenReward(ret: number): void {
    if (isRefused(ret)) return;
    this.triggerRedTip();
    App.dispatch(Events.openingRewardTaken);
  }
}

classes.register('com.ServerOpenCon', ServerOpenCon);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.openingGoalsKnown]: undefined;
    [Events.openingGoalChanged]: undefined;
    [Events.openingRewardTaken]: undefined;
  }
}
