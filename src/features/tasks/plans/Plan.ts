/*
 * Holds the player's progress in the target plan and the achievements, and gives other code the
 * lists, checks and requests for both. `onCreate` builds the stages, levels and awards from the
 * tables, and it must run before the server's sync calls, which fill those objects by ID. Requests
 * are checked here first and then go out through `owner.hall`. The answers change the local state,
 * queue red point checks where needed and dispatch an event, so that windows can read the new
 * state. The current stage and achievement level are read from `owner` on each use and are not
 * copied.
 */
import { Claim, Claims, inOrder } from '#data/Claims';
import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import { Feature } from '#data/features';
import { ItemUtils } from '#data/ItemUtils';
import type { Prop } from '#data/PropUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused, refuses, tellRefusal } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { CallLater } from '#platform/core/CallLater';
import { classes, use } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { GivenAtts } from '#player/growth/GivenAtts';
import { GrowthCom } from '#player/growth/GrowthCom';
import type { FuncChanges } from '#player/HeroCom';
import type { RedCheck } from '#player/PlayerCom';
import { RedManager } from '#ui/red/RedManager';
import { UI } from '#ui/UI';
import { AchieveLevelInfo, AchievementAwardInfo, AchievementTaskInfo } from './achievements';
import type { planCalls } from './calls';
import { PlanBInfo, type PlanBTaskInfo } from './PlanBInfo';

/** Codes of red points. */
export const Red = {
  TASK: 20_702,
  STAGE: 20_703,
  ACHIEVEMENT: 20_704,
  REWARDS: 20_705,
  LEVEL_REWARD: 20_706,
  PASS: 20_710,
  DAILY_REWARD: 20_712,
} as const;

type ItemInfos = readonly Struct<'ItemInfo'>[];

/** ID of the first stage of the target plan that the player can skip without being asked first. */
const KNOWN_STAGE = 5;
const NOT_YET = 'plan_condition_no_enough';

const byId = inOrder<{ readonly id: number }>(({ id }) => id);

/** The target plan and the achievements. Both give attributes to all heroes. */
export class Plan extends GrowthCom implements Handles<typeof planCalls> {
  static instance: Plan | undefined;

  protected override readonly funcId = Feature.PLANS;
  protected override readonly redChecks: readonly RedCheck[] = [
    [Red.TASK, (planId, taskId) => this.checkPlanReceive(planId, taskId)],
    [Red.STAGE, () => this.checkPlanAllReceive()],
    [Red.ACHIEVEMENT, groupId => this.checkGrowRewardByGroupId(groupId)],
    [Red.LEVEL_REWARD, level => this.checkBigReward(level)],
    [Red.PASS, () => this.checkOneKeyFinish()],
    [Red.DAILY_REWARD, () => this.checkDailyReward()],
  ];
  private readonly planBase = new GivenAtts<{ readonly props: Prop[] }>(this, { props: 'Plan_Id_{0}' });
  private readonly achievementBase = new GivenAtts<{ readonly props: Prop[] }>(this, {
    props: 'Achie_Lv_{0}',
  });
  protected override readonly given = [this.planBase, this.achievementBase];

  planList: PlanBInfo[] = [];
  planMap = new Map<number, PlanBInfo>();
  /** Achievement levels, from the lowest to the highest. */
  growLevelList: AchieveLevelInfo[] = [];
  growLevelMap = new Map<number, AchieveLevelInfo>();
  /**
   * Empty until `onCreate` replaces it, because the awards are built from the achievement levels
   * and need their own sort order.
   */
  private achieveAwardMap = new Claims<AchievementAwardInfo>([], byId);
  achieveMap = new Map<number, AchievementTaskInfo>();
  /** The current achievement of each group, by the group's ID. */
  achieveGroupMap = new Map<number, AchievementTaskInfo>();

  /**
   * The order matters here: the awards are made from `growLevelList`, so the levels must be loaded
   * first. The maps share their objects with the lists, so a state changed through one is visible
   * through the other.
   */
  override onCreate(): void {
    super.onCreate();
    this.planList = Data.getData('PlanBData')
      .map(row => new PlanBInfo(row))
      .sort(byId);
    this.planMap = new Map(this.planList.map(plan => [plan.id, plan]));
    this.growLevelList = Data.getData('AchievementUpLevelData')
      .map(row => new AchieveLevelInfo(row))
      .sort(byId);
    this.growLevelMap = new Map(this.growLevelList.map(level => [level.id, level]));
    // A higher `sort1` comes first, then a lower `sort2`, then a lower ID. Awards with (`sort1`,
    // `sort2`) of (1, 2), (2, 9) and (2, 3) end up as (2, 3), (2, 9), (1, 2).
    this.achieveAwardMap = new Claims(
      this.growLevelList.map(level => new AchievementAwardInfo(level)),
      inOrder(
        ({ sort1 }) => -sort1,
        ({ sort2 }) => sort2,
        ({ id }) => id,
      ),
    );
  }

  // Data for the windows

  getPlanDataByPlanId(id: number | undefined): PlanBInfo | undefined {
    return this.planMap.get(id ?? 0);
  }
  get currentPlan(): PlanBInfo | undefined {
    // Undefined if the player's `planId` has no row, so callers must allow for a missing stage.
    return this.getPlanDataByPlanId(this.owner.planId);
  }
  getAchieveTaskInfo(id: number): AchievementTaskInfo | undefined {
    return this.achieveMap.get(id);
  }
  getAchieveLvDataById(level: number): AchieveLevelInfo | undefined {
    return this.growLevelMap.get(level);
  }

  /**
   * Builds a new sorted array on each access and leaves `achieveMap` untouched. The negated keys
   * sort from high to low, the others from low to high. The ID comes last, so that ties have a
   * fixed order.
   */
  get achieveList(): AchievementTaskInfo[] {
    return [...this.achieveMap.values()]
      .filter(({ isOpen }) => isOpen)
      .sort(
        inOrder(
          ({ sort3 }) => -sort3,
          ({ sortId4 }) => sortId4,
          ({ sortId }) => -sortId,
          ({ sortId2 }) => -sortId2,
          ({ id }) => id,
        ),
      );
  }
  get achieveAwardList(): AchievementAwardInfo[] {
    return this.achieveAwardMap.list;
  }

  /** Returns whether the plan must be shown: a task has a reward that wasn't claimed, or a further stage follows. */
  planNeedShow(): boolean {
    // With `planId` 3 and all rewards taken, the result depends on whether stage 4 exists. This
    // relies on the IDs of the stages being consecutive.
    const hasTask = !!this.currentPlan?.items.some(({ state }) => state < Claim.TAKEN);
    return hasTask || this.planMap.has(this.owner.planId + 1);
  }

  /**
   * Returns whether the player has reached a stage of the plan. If `compares` is false, returns whether the tasks of
   * this stage are finished.
   */
  judgeIsFitPlanId(id: number, compares: boolean): boolean {
    if (compares) return this.owner.planId >= id;
    // A stage without a row counts as finished, because its missing state is replaced by 1.
    return (this.getPlanDataByPlanId(id)?.state ?? 1) > 0;
  }

  // Requests to the server

  receivePlanBTaskAward(planId: number, taskId: number): void {
    if (this.checkPlanReceive(planId, taskId, true)) this.owner.hall.receivePlanBTaskAward(planId, taskId);
  }

  reportPlanB(planId: number): void {
    this.owner.hall.reportPlanB(planId);
  }

  /**
   * Skips the unfinished tasks of a stage. This costs pass items. In the stages before `KNOWN_STAGE`, the player is
   * asked first.
   */
  passPlanB(planId: number): void {
    // Stage 5 is sent at once, stage 4 asks first. An unknown stage isn't refused here: from
    // `KNOWN_STAGE` on, the request still goes out, while below it nothing happens, since there is
    // no price to show.
    const plan = this.getPlanDataByPlanId(planId);
    if (refuses([!!plan?.isAllFinish(), 'plan_all_item_finish'])) return;
    const send = () => this.owner.hall.passPlanB(planId);
    if (planId >= KNOWN_STAGE) send();
    else if (plan) {
      const price = { itemId: plan.passItemId, num: plan.consumeNum };
      const asking = { key: 'passPlanB', action: 'plan_continue_cost' };
      // `send` is handed to `pay` as a callback, so confirming the prompt doesn't send the request
      // directly.
      const pay = () => this.pay(price, asking, send);
      // The last argument puts the button for yes on the left.
      Prompt.confirm(Msg.getPHE('plan_cost_msg'), null, null, pay, null, null, undefined, undefined, true);
    }
  }

  receiveAchievementTaskAward(taskId: number): void {
    const task = this.getAchieveTaskInfo(taskId);
    // All three conditions are evaluated before `refuses` runs, so the last one needs `task?.`
    // even though the second covers a missing task.
    const isSent = !refuses(
      [!this.isOpen(false, Feature.ACHIEVEMENTS), 'bloody_battle_not_openned'],
      [!task, 'plan_task_no_exist'],
      [task?.state !== Claim.READY, NOT_YET],
    );
    if (isSent) this.owner.hall.receiveAchievementTaskAward(taskId);
  }

  receiveAchievementReachAward(level: number): void {
    const { achieveLevel } = this.owner;
    // If the player's current level has no row, this stops without a message. Otherwise a level
    // above the current one is refused with a message, such as level 6 while `achieveLevel` is 5.
    if (!this.getAchieveLvDataById(achieveLevel) || refuses([level > achieveLevel, NOT_YET])) return;
    this.owner.hall.receiveAchievementReachAward(level);
  }

  receiveAchievementDailyAward(): void {
    const { achieveDailyAward, achieveLevel } = this.owner;
    if (refuses([achieveDailyAward === 1, 'common_have_get'], [achieveLevel <= 0, NOT_YET])) return;
    this.owner.hall.receiveAchievementDailyAward();
  }

  // Server calls about the plan

  onSyncPlanBList(list: readonly Struct<'PlanBRecord'>[]): void {
    // Stages that the list doesn't mention must not keep an older state, so all are reset before
    // the records are applied. The event follows once, after the whole list.
    for (const plan of this.planList) plan.state = 0;
    for (const record of list) this.#take(record);
    this.#onPlans();
  }

  onPlanBChanged(record: Struct<'PlanBRecord'>): void {
    this.#take(record);
    this.#onPlans();
  }

  #take(record: Struct<'PlanBRecord'>): void {
    // `setData` returns true only if the state of a task has changed, which saves needless red
    // point checks. Records of unknown stages are ignored.
    if (this.getPlanDataByPlanId(record.planId)?.setData(record)) this.triggerRedPoint();
  }

  #onPlans(): void {
    // Bosses may depend on the plan's progress, so their unlocking is updated too, if that
    // component exists.
    const bosses = use('SpecialBossCon')?.get_sysInfo();
    if (bosses) CallLater.add(bosses.updateBossIsUnlock, bosses);
    App.dispatch(Events.plansChanged);
  }

  onReceivePlanBTaskAward(planId: number, taskId: number, ret: number): void {
    if (isRefused(ret)) return;
    const task = this.getPlanDataByPlanId(planId)?.getTask(taskId);
    // The answer carries no new record, so the task is marked here. A refused claim leaves
    // everything as it was.
    if (task) task.state = Claim.TAKEN;
    this.triggerRedPoint();
    App.dispatch(Events.plansChanged);
  }

  onReportPlanB(planId: number, ret: number, dropped: ItemInfos): void {
    if (isRefused(ret)) return;
    UI.in.closeUI('TargetStraightWindowView');
    // The window shows the items that the server dropped together with the opening reward of the
    // game feature linked to this stage. If both are empty, no window opens, but the event is
    // still dispatched.
    const gift = this.getPlanDataByPlanId(planId)?.newFuncCfg?.openReward;
    const items = [
      ...ItemUtils.decodeDropItems(dropped),
      ...(gift ? DropGroupUtils.getAllDropItems(gift) : []),
    ];
    if (items.length)
      UI.in.openUI('GetRewardView', { items, btnLabel: Msg.getPHE('common_alert_sure_sure') });
    App.dispatch(Events.planStageDone);
  }

  onPassPlanB(_planId: number, ret: number): void {
    tellRefusal(ret);
  }

  // Server calls about achievements

  onSyncAchievementList(list: readonly Struct<'AchievementTaskInfo'>[]): void {
    // Records without a table row are dropped, as `flatMap` removes the empty arrays. Each sync
    // creates new task objects, so a reference kept from before no longer receives updates.
    const tasks = list.flatMap(record => {
      const row = Data.getItem('AchievementData', record.taskId);
      if (!row) return [];
      const task = new AchievementTaskInfo(row);
      task.setData(record);
      return task;
    });
    this.achieveMap = new Map(tasks.map(task => [task.id, task]));
    // If several records share a group, the last one in the list wins. With achievements 11 and 12
    // in group 1, in this order, the map holds 12.
    this.achieveGroupMap = new Map(tasks.map(task => [task.groupId, task]));
    this.triggerRedPoint();
    App.dispatch(Events.achievementsChanged);
  }

  onSyncAchievementAwardList(list: readonly Struct<'AchievementAwardState'>[] | null | undefined): void {
    if (list) {
      // Resets all awards first, so that those absent from the list don't keep an old state.
      // Without a list, the states stay as they are and only the event is dispatched.
      for (const award of this.achieveAwardMap.list) award.state = 0;
      this.achieveAwardMap.sync(list);
      this.triggerRedPoint();
    }
    App.dispatch(Events.achievementAwardsChanged);
  }

  onAchievementChanged(record: Struct<'AchievementTaskInfo'>): void {
    // Changes the existing object, which `achieveGroupMap` may share, so both maps stay in step.
    // An achievement that the last sync didn't contain isn't added.
    if (this.getAchieveTaskInfo(record.taskId)?.setData(record)) this.triggerRedPoint();
    App.dispatch(Events.achievementsChanged);
  }

  onReceiveAchievementTaskAward(taskId: number, ret: number): void {
    if (isRefused(ret)) return;
    const task = this.getAchieveTaskInfo(taskId);
    if (task) task.state = Claim.TAKEN;
    this.triggerRedPoint();
    App.dispatch(Events.achievementsChanged);
  }

  onReceiveAchievementReachAward(level: number, ret: number): void {
    if (isRefused(ret)) return;
    // State 1 marks the award as claimed, whereas the resets during a sync use 0.
    this.achieveAwardMap.set(level, 1);
    this.triggerRedPoint();
    App.dispatch(Events.achievementAwardsChanged);
  }

  onReceiveAchievementDailyAward(ret: number): void {
    tellRefusal(ret);
  }

  // Red points

  /**
   * Checks the red points of the target plan only while this game feature is open. The same applies to the
   * achievements.
   */
  override triggerRedTip(): void {
    const queued = [
      ...(this.isOpen(false, Feature.PLANS) ? [Red.TASK, Red.STAGE, Red.PASS] : []),
      ...(this.isOpen(false, Feature.ACHIEVEMENTS)
        ? [Red.ACHIEVEMENT, Red.LEVEL_REWARD, Red.DAILY_REWARD]
        : []),
    ];
    for (const code of queued) RedManager.addCheckType(code);
  }

  checkPlanReceive(planId: number, taskId: number, showMsg = false): boolean {
    // Only tasks of the current stage can be claimed. With `planId` 4, a task of stage 3 gives
    // false, and without a message even if `showMsg` is true, because `task` stays undefined.
    const isCurrent = this.isOpen(false, Feature.PLANS) && planId === this.owner.planId;
    const task: PlanBTaskInfo | undefined = isCurrent ? this.currentPlan?.getTask(taskId) : undefined;
    const isReady = task?.state === Claim.READY;
    if (task && !isReady && showMsg) Prompt.msgId(NOT_YET);
    return isReady;
  }

  checkPlanAllReceive(): boolean {
    const plan = this.currentPlan;
    if (!plan || !this.isOpen(false, Feature.PLANS)) return false;
    // True in two cases that exclude each other: tasks are open and the player can skip them, or
    // all are finished and the stage still has to be completed. State 2 means that this has
    // already happened.
    return this.checkOneKeyFinish() || (plan.isAllFinish() && plan.state === 1);
  }

  checkGrowRewardByGroupId(groupId: number): boolean {
    return this.achieveGroupMap.get(groupId)?.state === Claim.READY;
  }

  checkBigReward(level: number): boolean {
    // The player's own level must have a row, whichever `level` is asked about.
    const hasLevel =
      this.isOpen(false, Feature.ACHIEVEMENTS) && this.growLevelMap.has(this.owner.achieveLevel);
    return hasLevel && !!this.achieveAwardMap.get(level)?.canReceive;
  }

  checkOneKeyFinish(): boolean {
    const plan = this.currentPlan;
    // A stage with all tasks finished has nothing to skip. `hasPass` requires at least one pass
    // item, even if `consumeNum` is 0.
    return !!plan && this.isOpen(false, Feature.PLANS) && !plan.isAllFinish() && plan.hasPass;
  }

  checkDailyReward(): boolean {
    const { achieveLevel, achieveDailyAward } = this.owner;
    return (
      this.isOpen(false, Feature.ACHIEVEMENTS) && this.growLevelMap.has(achieveLevel) && !achieveDailyAward
    );
  }

  // Attributes of the heroes

  override onPropsAdd(): void {
    // Gives false while the feature is closed and undefined without a current stage. Either way
    // `keep` receives undefined below, rather than the attributes of an earlier state.
    const planProps = this.isOpen(false, Feature.PLANS) && this.currentPlan?.baseProps;
    const level = this.getAchieveLvDataById(this.owner.achieveLevel);
    const levelProps = this.isOpen(false, Feature.ACHIEVEMENTS) && level?.baseProps;
    this.planBase.keep(planProps ? { props: planProps } : undefined);
    this.achievementBase.keep(levelProps ? { props: levelProps } : undefined);
  }

  override refreshAllHero(): void {
    if (this.isOpen(false, Feature.PLANS) || this.isOpen(false, Feature.ACHIEVEMENTS)) super.refreshAllHero();
  }

  /** Updates the attributes of the heroes when the target plan or the achievements have opened or closed. */
  override onPropsRefreshByFunc(changes: FuncChanges): void {
    // Calls the inherited method directly. The override above does nothing once both features are
    // closed, so the heroes would not be updated after the last one closes.
    if (changes.some(({ funcId }) => funcId === Feature.PLANS || funcId === Feature.ACHIEVEMENTS))
      super.refreshAllHero();
  }
}

classes.register('com.Plan', Plan);
/**
 * These events carry no data. Listeners read the new state from `Plan`, which is why the handlers
 * change it before they dispatch.
 */
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.plansChanged]: undefined;
    [Events.achievementsChanged]: undefined;
    [Events.achievementAwardsChanged]: undefined;
    [Events.planStageDone]: undefined;
  }
}
