import { CronTriggerUtils } from '#data/CronTriggerUtils';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { LogType } from '#data/LogType';
import { use } from '#platform/core/classes';
import type { Handles } from '#platform/core/remote/calls';
import { RedPrompt } from '#ui/red/RedPrompt';
import { NewFunction } from '../functions/NewFunction';
import type { Player } from '../Player';
import type { paymentCalls } from '../playerCalls';

/**
 * Type of the activity that ranks players by their payments. Other activities with the same `funcId` have
 * other types.
 */
const FULL_RANKING = 15;

export interface Payments extends Handles<typeof paymentCalls> {
  /** Called when the player can share the game again. Updates the red points for sharing. */
  onShareReady(): void;
}

/**
 * Handles payments, which are made outside the game. The server first reports the amount, then the purchased
 * goods.
 */
export const payments: Payments & ThisType<Player> = {
  onRecharge(chargeId, amount, orderId) {
    const row = Data.getItem('ChargeData', chargeId);
    if (row) {
      use('PlatformUtils')?.postGameLog(LogType.RECHARGED, {
        money: (row.price * 10).toFixed(1),
        pay_what: row.name ?? '',
        order_id: orderId,
      });
    }
    this._vipManager?.onRecharge(amount);
  },

  onPaySuccess(chargeId, num, total) {
    this._vipManager?.onPaySuccess(chargeId, num, total);
    const activities = this._dynamicActivityCon;
    if (!activities) return;
    const price = Data.getItem('ChargeData', chargeId)?.price ?? 0;
    const counting = NewFunction.ACTIVITY_RECYCLE_ARR.flatMap(id => activities.getInfoArrByFuncId(id));
    // `data` has no `set_total` in activities that don't count payments.
    for (const { data } of counting) data?.set_total?.(data.total + price);
    const ranking = activities.getInfoArrByFuncId(Feature.FEEDBACK).find(info => info.type === FULL_RANKING);
    if (ranking) activities.getFullSvrRanks(ranking.mainActivityId);
    activities.triggerRedTip();
  },

  onShareSuccess(ret) {
    this._gameShare?.onShareSuccess(ret);
    // Registering the same callback twice for the same time has no effect.
    CronTriggerUtils.registerTriggerAbsoluteTime(this.scdOverTime * 1000, this.onShareReady, this);
  },

  onShareReady() {
    RedPrompt.instance.onTreasureChestStatus();
    this._gameShare?.triggerRedTip();
  },
};
