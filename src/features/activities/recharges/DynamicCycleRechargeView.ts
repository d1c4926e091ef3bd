/*
 * Shows the rewards of the current recharge cycle as tabs, with the total, the progress and the
 * buttons for the selected reward. Opening the window requests the progress from the server. The
 * record's setters then send events, and `command` redraws only the affected parts. The state of
 * the rewards lives in the record; the window itself keeps only the selected tab.
 */
import { Claim } from '#data/Claims';
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { colored, formatCycleTimeStr } from '#ui/common/texts';
import { DialogView } from '#ui/DialogView';
import { DynamicActivityCon } from '../dynamic/DynamicActivityCon';
import { firstUnder, showOrLeave } from '../firstUnder';
import type { TimeLimitSubData } from '../TimeLimitSubData';
import type { CircleRechargeInfo, CircleRechargeSubInfo } from './CircleRechargeInfo';
import type { DynamicCycleRechargeViewSkin } from './skins';

const GREEN = '#31DC35';
const GOLD = '#FCD450';

export interface DynamicCycleRechargeView extends PartsOf<typeof DynamicCycleRechargeViewSkin> {}

/**
 * Window with rewards for recharges. After all rewards were claimed, a new cycle starts with new rewards. The parameter
 * is the activity's `funcId`.
 */
export class DynamicCycleRechargeView extends DialogView<number> {
  static override skin = 'DynamicCycleRechargeViewSkin';
  override commands = [
    Events.cycleSumChanged,
    Events.cyclesChanged,
    Events.cycleRewardChanged,
    Events.activitiesChanged,
  ];

  /**
   * Looked up on each access, because a new list of activities replaces the records and a stored
   * one would be outdated.
   */
  get #entry(): TimeLimitSubData<CircleRechargeInfo> | undefined {
    return firstUnder(this.params);
  }

  /**
   * The tabs hold the record's own reward objects, so their `status` is current without refilling
   * the tabs. Undefined if no tab is selected.
   */
  get #tier(): CircleRechargeSubInfo | undefined {
    return this.tabBar.selectedItem;
  }

  protected override addUI(): void {
    super.addUI();
    for (const button of [this.quickBtn, this.rechargeBtn]) this.onTap(button, () => PlatformUtils.openPay());
    this.onTap(this.closeBtn, this.close);
    this.onTap(this.getBtn, () => {
      if (this.#entry && this.#tier)
        DynamicActivityCon.in?.reqCycleRechargeAward(this.#entry.mainActivityId, this.#tier.id);
    });
    // Selecting a tab in code, as `command` and `#showCycle` do, also shows its items through this
    // listener.
    this.onProperty(this.tabBar, 'selectedIndex', this.#showTier);
    this.#request();
  }

  #request(): void {
    if (this.#entry?.data) DynamicActivityCon.in?.getCycleRecharge(this.#entry.mainActivityId);
  }

  override update(): void {
    const record = this.#entry?.data;
    if (!record) return;
    this.updateImage(this.bgImg, ConstD.getCircleRechargeImg(`bg/${record.bgRes}`, false));
    this.ruleTxt.text = record.ruleTxt;
    this.#showTime();
    this.#showTotal(record);
    this.#showCycle(record);
  }

  override command(...[code]: Heard<this>): void {
    if (code === Events.activitiesChanged) {
      // A new list of activities replaces all records. The new record is empty, so the recharge progress is requested
      // again.
      if (this.#entry?.data?.times === undefined) this.#request();
      showOrLeave(this, this.#entry);
      return;
    }
    const record = this.#entry?.data;
    if (!record) return;
    if (code === Events.cycleSumChanged) this.#showTotal(record);
    else if (code === Events.cyclesChanged) this.#showCycle(record);
    // After a claim, moves on to the next tab, whose listener then refreshes items and buttons. On
    // the last tab, only the buttons change. Claiming the last open reward of a cycle usually
    // doesn't get here with this event: the record starts the next cycle and sends `cyclesChanged`
    // instead.
    const { selectedIndex } = this.tabBar;
    const hasNext = selectedIndex + 1 < this.tabBar.elementCount;
    if (code === Events.cycleRewardChanged && this.#tier?.status === Claim.TAKEN && hasNext)
      this.tabBar.selectedIndex++;
    else this.#showButtons();
  }

  /**
   * Runs again every second while time is left. The old timer is removed first, so that calls from
   * `update` don't add a second one, and at 0 no new one is added.
   */
  #showTime(): void {
    this.removeTask(this.hashCode);
    const left = this.#entry?.remainTime ?? 0;
    if (left) this.addCycle(1000, this.#showTime);
    const time = colored(GREEN, formatCycleTimeStr(left));
    this.timeTxt.markup = Msg.getContent('circle_recharge_remain_time') + time;
  }

  #showTotal(record: CircleRechargeInfo): void {
    this.totalTxt.markup = Msg.getPHE('circle_recharge_total', record.totalMoney, GOLD);
    this.#showProgress(record);
  }

  /**
   * The value isn't limited to the maximum here. With cycles of 100, a total of 250 and one
   * finished cycle, it is 250 - 100 = 150, because the surplus already counts while rewards of the
   * current cycle are unclaimed.
   */
  #showProgress({ cycleNum, progressVal }: CircleRechargeInfo): void {
    this.bar.maximum = cycleNum;
    this.bar.value = progressVal;
  }

  #showCycle(record: CircleRechargeInfo): void {
    const { limit, times = 0, isCapped, subInfoArr } = record;
    const count = limit
      ? Msg.getPHE('common_progress_5', times, limit, isCapped ? GREEN : GOLD)
      : colored(GOLD, times);
    this.circleNumTxt.markup = Msg.getPHE('circle_recharge_circle', count);
    this.#showProgress(record);

    this.tabBar.collection = subInfoArr;
    // Prefers the first reward that can be claimed, then the first one that still needs a
    // recharge. With the statuses taken, open, ready, this selects index 2. If all were claimed,
    // as after the last allowed cycle, the selection isn't changed.
    const next = [Claim.READY, Claim.OPEN]
      .map(wanted => subInfoArr.findIndex(({ status }) => status === wanted))
      .find(index => index >= 0);
    if (next !== undefined) this.tabBar.selectedIndex = next;
    // Needed in addition to the listener: the index can be the same as before, such as 0 in two
    // cycles in a row, although the rewards are new.
    this.#showTier();
  }

  #showTier(): void {
    this.itemList.collection = this.#tier?.get_items() ?? [];
    this.#showButtons();
  }

  /**
   * Without a selected reward, `status` is undefined, which hides the claim button, the mark and
   * the recharge group. Once the limit of cycles is reached, `limitBtn` takes the place of the
   * mark and the recharge group.
   */
  #showButtons(): void {
    const { isCapped = false, progressVal = 0 } = this.#entry?.data ?? {};
    const { status, value = 0 } = this.#tier ?? {};
    this.getBtn.visible = status === Claim.READY;
    this.limitBtn.visible = isCapped;
    this.markImg.visible = !isCapped && status === Claim.TAKEN;
    this.rechargeGrp.visible = !isCapped && status === Claim.OPEN;
    // A reward for 100 at a progress of 30 lacks 70. At a progress of 120, the result is 0 instead
    // of -20.
    const missing = Math.max(0, value - progressVal);
    this.promptTxt.markup = this.#tier ? Msg.getPHE('circle_recharge_need', GREEN, missing) : '';
  }
}

classes.register('DynamicCycleRechargeView', DynamicCycleRechargeView);
