import { Claim } from '#data/Claims';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { ItemUtils } from '#data/ItemUtils';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { pauseTaps } from '#platform/core/remote/answers';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { pay } from '#ui/common/pay';
import type { SpinLog, standingTurntableCalls } from './calls';
import { LOG_DELAY } from './requests';
import { type FinishReward, TurntableData } from './TurntableData';
import { linesOf, type TurntableLogInfo } from './TurntableLogInfo';

export const SPIN_RED = 13_701;
export const FINISH_RED = 13_703;

/** Turntables from the game's tables. Those of operators belong to `DynamicActivityCon`. */
export class Turntable extends PlayerCom implements Handles<typeof standingTurntableCalls> {
  static instance: Turntable | undefined;

  /** Unused in this project, but kept for extensions. */
  readonly turntableItemList: TurntableData[] = [];
  readonly turntableItemMap = new Map<number, TurntableData>();
  /** IDs of the turntables. The key is the ID of the game feature that opens the turntable. */
  readonly funcIdMap = new Map<number, number>();
  /**
   * Latest log from the server. The key is the turntable's ID. Only the log of one turntable is stored, so each page
   * requests its log again.
   */
  private logMap = new Map<number, TurntableLogInfo[]>();
  protected override readonly redChecks: readonly RedCheck[] = [
    [SPIN_RED, this.checkRedTip],
    [FINISH_RED, this.checkRewardRedTip],
  ];

  override onCreate(): void {
    super.onCreate();
    for (const row of Data.getData('BestTurntableData')) {
      const turntable = new TurntableData().setTemplate(row);
      this.turntableItemList.push(turntable);
      this.turntableItemMap.set(turntable.id, turntable);
      this.funcIdMap.set(turntable.funcId, turntable.id);
      this.getTurntableHistory(turntable.id);
    }
  }

  getTurntableByType(id: number): TurntableData | undefined {
    return this.turntableItemMap.get(id);
  }

  getFuncId(id: number): number {
    return this.getTurntableByType(id)?.funcId ?? 0;
  }

  getLogsByType(id: number): readonly TurntableLogInfo[] {
    return this.logMap.get(id) ?? [];
  }

  /** Returns the first reward that wasn't claimed yet, or the last one if all were claimed. */
  getCurRewardInfo(id: number): FinishReward | undefined {
    const { finish = [], finishList = [] } = this.getTurntableByType(id) ?? {};
    return finish.find(({ idx }) => finishList[idx] !== Claim.TAKEN) ?? finish.at(-1);
  }

  getTurntableList(): void {
    this.owner.hall.getTurntableList();
  }

  onTurntableList(list: readonly Struct<'TurntableState'>[]): void {
    for (const state of list) this.getTurntableByType(state.id)?.setStruct(state);
    this.triggerRedTip();
    App.dispatch(Events.turntablesKnown);
  }

  // Spins and their log

  startTurn(id: number, times = 1): void {
    const turntable = this.getTurntableByType(id);
    if (!turntable) return;
    pay(
      this,
      () => turntable.costOf(times),
      { key: 'startTurn' },
      () => {
        pauseTaps();
        this.owner.hall.startTurn(id, times);
      },
    );
  }

  onStartTurn(id: number, results: readonly Struct<'SpinResult'>[], ret: number, freeTime: number): void {
    if (isRefused(ret)) return;
    this.addOnceTimer(LOG_DELAY, () => this.getTurntableHistory(id));
    const turntable = this.getTurntableByType(id);
    if (!turntable) return;
    const indexArr = results.map(({ index }) => index);
    turntable.count(indexArr, freeTime);
    this.triggerRedTip();
    const items = ItemUtils.decodeDropItems(results.flatMap(result => result.items));
    App.dispatch(Events.turntableSpun, { id, indexArr, items });
  }

  getTurntableHistory(id: number): void {
    this.owner.hall.getTurntableHistory(id);
  }

  onGetTurntableHistory(id: number, logs: readonly SpinLog[]): void {
    this.logMap = new Map([[id, linesOf(logs)]]);
    App.dispatch(Events.turntableLogKnown, { id });
  }

  // Rewards for reaching a number of spins. The client marks a reward as claimed before the server answers. If the
  // server refuses, the client requests the states of all turntables again.

  receiveFinishReward(id: number, index: number): void {
    const turntable = this.getTurntableByType(id);
    const reward = turntable?.finish[index];
    if (turntable?.finishList[index] === Claim.TAKEN) Prompt.msgId('common_have_get');
    else if (!turntable || !reward || turntable.total < reward.num) {
      Prompt.msgId('turntable_receive_reward_fail');
    } else {
      this.owner.hall.receiveFinishReward(id, index + 1);
      turntable.finishList[index] = Claim.TAKEN;
    }
  }

  onReceiveFinishReward(ret: number): void {
    if (isRefused(ret)) {
      this.getTurntableList();
      return;
    }
    App.dispatch(Events.turntableRewardTaken);
    this.triggerRedTip();
  }

  // Red points

  override triggerRedTip(): void {
    if (NewFunction.isOpen(Feature.TURNTABLE)) super.triggerRedTip();
  }

  checkRedTip(funcId: number): boolean {
    return this.canStart(this.funcIdMap.get(funcId) ?? 0);
  }

  /**
   * Tells whether the player has the items and the money for a spin. Returns true if spins cost no items. Doesn't check
   * for free spins.
   */
  canStart(id: number): boolean {
    const turntable = this.getTurntableByType(id);
    if (!turntable) return false;
    if (!turntable.consumeItem) return true;
    return turntable.hasItems && (!turntable.moneyType || turntable.hasMoney);
  }

  checkRewardRedTip(funcId: number, index: number): boolean {
    const turntable = this.getTurntableByType(this.funcIdMap.get(funcId) ?? 0);
    const reward = turntable?.finish[index];
    if (!turntable || !reward) return false;
    const { finishList, total } = turntable;
    return finishList[index] !== Claim.TAKEN && (finishList[index] === Claim.READY || total >= reward.num);
  }
}

classes.register('com.Turntable', Turntable);
