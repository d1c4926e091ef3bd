/*
 * Keeps the guild's daily tasks, the activity rewards and the activity level, and turns them into
 * attributes, rewards and red points. Records are built once from the static data, and the
 * server's messages then update the task records in place and dispatch an event for the views.
 * Requests run the other way: a method checks on the client what it can, calls the hall, and the
 * on… methods take the answers. The two tasks of the guild's city are told apart by IDs from the
 * system parameters.
 */
import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import { EXPERIENCE, Item, type ItemLike } from '#data/items';
import type { Prop } from '#data/PropUtils';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { refuses, tellRefusal } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import type { Struct } from '#platform/core/remote/calls';
import { GivenAtts } from '#player/growth/GivenAtts';
import { TaskCon } from '#player/tasks/TaskCon';
import { payAgreed } from '#ui/common/pay';
import { UI } from '#ui/UI';
import { PartyPart } from '../hall/PartyPart';
import { PartyActivityLevelData, PartyActivityRewardData, PartyTaskData } from './records';

/**
 * Ties the two events to their payloads, so that App.dispatch is type-checked: one carries the
 * task's ID, the other nothing.
 */
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.guildTaskDone]: { taskId: number };
    [Events.guildTasksKnown]: undefined;
  }
}

/**
 * The ID is looked up at each call and not stored when the module loads, so the module can be
 * loaded before the game data.
 */
export const isKillTask = (taskId: number) => taskId === Data.getSystemParam('PARTY_KILL_TASK_ID');
export const isPickTask = (taskId: number) => taskId === Data.getSystemParam('PARTY_PICK_TASK_ID');

/**
 * Sorts a copy by sortId, and by id where the sortIds are equal, since a difference of 0 falls
 * through to the second comparison. Records with (sortId, id) of (2, 1), (1, 5) and (1, 3) come
 * out as (1, 3), (1, 5), (2, 1).
 */
const sortedByState = <T extends { readonly sortId: number; readonly id: number }>(records: readonly T[]) =>
  [...records].sort((a, b) => a.sortId - b.sortId || a.id - b.id);

/**
 * If two records share an ID, the later one wins.
 */
const byId = <T extends { readonly id: number }>(records: readonly T[]) =>
  new Map(records.map(record => [record.id, record]));

/** Part of `Party` for the daily tasks and the activity level. The level gives attributes to all heroes. */
export class PartyActivity extends PartyPart {
  /**
   * Field initializers run after the base constructor, so party is already set here.
   */
  readonly _partyActiveAtts = new GivenAtts<{ readonly baseAtts: Prop[] }>(this.party, {
    baseAtts: 'Pty_act_{0}',
  });
  private readonly _partyActiveLvDatas = Data.getData('PartyActiveLevelData').map(
    row => new PartyActivityLevelData(row),
  );
  /**
   * Has to stand below the list it is built from, because fields are initialized in the order in
   * which they are written.
   */
  private readonly _partyActiveLvMap = byId(this._partyActiveLvDatas);
  private readonly _partyActiveRewardDatas = Data.getData('PartyDayActiveRewardData').map(
    row => new PartyActivityRewardData(row),
  );
  private readonly _partyActiveRewardMap = byId(this._partyActiveRewardDatas);
  private readonly _partyTaskDatas = Data.getData('PartyTaskData').map(row => new PartyTaskData(row));
  /**
   * Holds the same objects as the list, so a change made through getPartyTaskData is also seen in
   * partyTaskDatas.
   */
  private readonly _partyTaskMap = byId(this._partyTaskDatas);

  override keepAtts(): void {
    this._partyActiveAtts.keep(this.#activityAtts());
  }

  get partyTaskDatas(): PartyTaskData[] {
    return sortedByState(this._partyTaskDatas);
  }
  getPartyTaskData(id: number): PartyTaskData | undefined {
    return this._partyTaskMap.get(id);
  }
  resetPartyActiveTask(): void {
    for (const task of this._partyTaskDatas) task.reset();
  }

  get partyActiveRewardDatas(): PartyActivityRewardData[] {
    return sortedByState(this._partyActiveRewardDatas);
  }
  /** Unused in this project, but kept for extensions. */
  getActivityRewardData(id: number): PartyActivityRewardData | undefined {
    return this._partyActiveRewardMap.get(id);
  }

  get partyActiveLvDatas(): PartyActivityLevelData[] {
    return [...this._partyActiveLvDatas].sort((a, b) => a.id - b.id);
  }
  getActivityLevelData(level: number): PartyActivityLevelData | undefined {
    return this._partyActiveLvMap.get(level);
  }

  get activePropList(): Prop[] {
    return this.getActivityLevelData(this.owner.partyActivityLevel)?.getCurLevelAtts() ?? [];
  }

  /**
   * Tells whether the player has enough activity to raise the level, and by default prompts if
   * not. With 100 needed, 80 gives false and 100 gives true. A level without a data row counts as
   * enough. Pass false for checks that run without an action by the player.
   */
  checkUpdateActivityLevel(prompt = true): boolean {
    const level = this.getActivityLevelData(this.owner.partyActivityLevel);
    const lacks = !!level && this.owner.partyActivity < level.needActiveNum;
    if (lacks && prompt) Prompt.msgId('party_active_no_enough');
    return !lacks;
  }

  /**
   * Looks for a reward that is within reach and not yet claimed; reward IDs rise in the order of
   * claiming. With an activity of 50 and a grade of 1, reward 2 that needs 40 counts, while reward
   * 1 is already behind the player.
   */
  checkPartyActivityAward(): boolean {
    const { partyDayActivity, partyDayActivityGrade } = this.owner;
    return this._partyActiveRewardDatas.some(
      ({ id, needActiveNum }) => needActiveNum <= partyDayActivity && id > partyDayActivityGrade,
    );
  }

  updatePartyActivityLevel(): void {
    if (this.isOpen() && this.checkUpdateActivityLevel()) this.owner.hall.updatePartyActivityLevel();
  }

  getPartyDayActivityAward(): void {
    if (this.isOpen()) this.owner.hall.getPartyDayActivityAward();
  }

  /**
   * Only reports a refusal. The new level itself is not set here.
   */
  onUpdatePartyActivityLevel(ret: number): void {
    tellRefusal(ret);
  }

  onGetPartyDayActivityAward(ret: number): void {
    tellRefusal(ret);
  }

  onSyncPartyDayActivityTasks(tasks: readonly Struct<'PartyTaskTimes'>[]): void {
    // The message need not name every task. Resetting first clears the counts of those it leaves
    // out, which would otherwise keep their old values.
    this.resetPartyActiveTask();
    // IDs that the client has no data for are skipped. The event follows once, after the whole
    // list.
    for (const { taskId, times } of tasks) this.getPartyTaskData(taskId)?.synchronize(times);
    App.dispatch(Events.guildTasksKnown);
  }

  onCompletePartyTask(taskId: number, times: number): void {
    const task = this.getPartyTaskData(taskId);
    if (task) task.times = times;
    // Dispatched even if the task is unknown here, so listeners can't rely on a record for the ID.
    App.dispatch(Events.guildTaskDone, { taskId });
  }

  // Attributes of the heroes

  updateActivityLevel(): void {
    this._partyActiveAtts.replace(this.#activityAtts());
  }

  /**
   * Gives undefined while the guild part isn't open, so the heroes then get no attributes from the
   * activity level.
   */
  #activityAtts() {
    return this.isOpen(false) ? { baseAtts: this.activePropList } : undefined;
  }

  // Tasks of the guild's city

  getMapRewards(taskId: number): ItemLike[] {
    const row = this.partyInfo?.partyCfg;
    const isKill = isKillTask(taskId);
    if (!row || !(isKill || isPickTask(taskId))) return [];
    // The guild's row has separate drop and experience columns for the two tasks. The experience
    // is added as an item behind the drops, so the list can show both alike.
    const [drop, exp] = isKill ? [row.killDropId, row.killExp] : [row.pickDropId, row.pickExp];
    const experience = Item.getItemObject(0, EXPERIENCE, exp ?? 0);
    return [...DropGroupUtils.getAllDropItems(drop ?? 0), ...(experience ? [experience] : [])];
  }

  /**
   * Does nothing for a task without a one-click cost. Whether the guild is open is checked inside
   * the callback, at the moment when the request is about to be sent.
   */
  finishPartyTask(taskId: number): void {
    const cost = TaskCon.in?.getTaskInfo(taskId)?.oneClickCost;
    if (!cost) return;
    this.party.payMoney(cost, 'party_task_one_finish', 'finishPartyTask', () => {
      if (this.isOpen()) this.owner.hall.finishPartyTask(taskId);
    });
  }

  resetPartyTask(taskId: number): void {
    if (!this.isOpen()) return;
    const task = TaskCon.in?.getTaskInfo(taskId);
    const { moneyType = 0, num = 0 } = task?.resetCost ?? {};
    // A task that the client doesn't know is only checked by the server.
    if (task) {
      // Starts at 1 so that a task which is neither of the two is not refused for lack of resets.
      let left = 1;
      if (isKillTask(taskId)) left = this.owner.remainPartyKillResetNum;
      else if (isPickTask(taskId)) left = this.owner.remainPartyPickResetNum;
      // A free reset skips the check of the currency.
      const canPay = !num || this.owner.checkCurrencyEnough(moneyType, num);
      if (refuses([left <= 0, 'party_task_reset_tip'], [!canPay, 'task_money_not_enough'])) return;
    }
    // For a task unknown to the client both values are 0. The window closes as soon as the request
    // is sent, without waiting for the answer.
    payAgreed(this.party, { moneyType, num }, () => {
      this.owner.hall.resetPartyTask(taskId);
      UI.in.closeUI('GuildMapResetView');
    });
  }

  // Red points

  /** At the highest level there is no red point, because the level can't rise any more. */
  checkPartyActivityLevelRedTip(): boolean {
    // The top is recognized by the missing row for the next level: if the data end at level 10,
    // looking up 11 finds nothing.
    const isTop = !this.getActivityLevelData(this.owner.partyActivityLevel + 1);
    // The check is silent here, because a red point may be worked out without the player having
    // tapped anything.
    return this.party.mayAct && !isTop && this.checkUpdateActivityLevel(false);
  }

  checkPartyActivityRewardRedTip(): boolean {
    // Shares its rule with checkPartyActivityAward, and adds that the player may act in the guild
    // at present.
    return this.party.mayAct && this.checkPartyActivityAward();
  }
}
