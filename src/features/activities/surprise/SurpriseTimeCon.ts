/*
 * Keeps the state of the surprise packs, sells them and updates their red points. `onCreate`
 * builds the packs from the table, and the server's list then sets their status, end time and
 * recharge number. `buySurpriseTime` sends a purchase but changes nothing itself; a pack counts as
 * bought only when `buySurpriseTimeResult` arrives.
 */
import { INGOT } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { Msg } from '#framework/messages/Msg';
import { tellRefusal } from '#framework/prompts/refusals';
import { classes } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { hasRoom } from '#player/bag/hasRoom';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { pay } from '#ui/common/pay';
import { Pack, SurpriseTimeTabBarInfo } from '../offers/SurpriseTimeTabBarInfo';
import type { surpriseTimeCalls } from './calls';

/** Type of the red point on free packs that can be claimed. Its parameter is the pack's ID. */
export const PACK_RED = 12_701;

/** Surprise packs from the game's tables. The server decides when each pack is available. */
export class SurpriseTimeCon extends PlayerCom implements Handles<typeof surpriseTimeCalls> {
  static in: SurpriseTimeCon | undefined;

  /** Whether the first list of packs was read. Only later changes raise events. */
  isInitFinished = false;
  #packs: readonly SurpriseTimeTabBarInfo[] = [];
  /**
   * The method is passed without being bound, so the code that runs the checks has to call it with
   * this controller as `this`.
   */
  protected override readonly redChecks: readonly RedCheck[] = [[PACK_RED, this.#canTake]];

  override onCreate(): void {
    super.onCreate();
    this.#packs = Data.getData('SurpriseTimeData').map(row => new SurpriseTimeTabBarInfo(row));
  }

  override onDestroy(): void {
    // Cleared before the end times are reset, because changes raise events only while it is set.
    this.isInitFinished = false;
    for (const pack of this.#packs) pack.set_endTime(0);
    super.onDestroy();
  }

  /** Packs that can be bought or claimed now. */
  get tabBarInfoArr(): SurpriseTimeTabBarInfo[] {
    // The time is tested as well, so a pack that has run out disappears even if its status is
    // still open.
    return this.#packs.filter(({ status, remainingTime }) => status === Pack.OPEN && remainingTime > 0);
  }
  getSurpriseTimeTabBarInfoById(id: number): SurpriseTimeTabBarInfo | undefined {
    return this.#packs.find(pack => pack.id === id);
  }

  #canTake(id: number): boolean {
    // An ID that isn't in the table gives false.
    return !!this.getSurpriseTimeTabBarInfoById(id)?.isCanGetAfterRecharge();
  }
  override triggerRedTip(): void {
    if (NewFunction.isOpen(Feature.SURPRISE_OFFERS)) super.triggerRedTip();
  }

  onSyncSurpriseTimeList(list: readonly Struct<'SurpriseTime'>[]): void {
    // Packs that the list doesn't mention keep their state, and IDs that the table doesn't have
    // are ignored.
    for (const { id, status, endTime, recharge } of list) {
      const pack = this.getSurpriseTimeTabBarInfoById(id);
      pack?.set_status(status);
      // Converts seconds to milliseconds, so 90 becomes 90,000.
      pack?.set_endTime(1000 * endTime);
      pack?.set_rechargeNum(recharge);
    }
    // Set only after the loop, so that the first list doesn't raise events for its packs.
    this.isInitFinished = true;
    this.triggerRedTip();
  }

  buySurpriseTime(id: number): void {
    const pack = this.getSurpriseTimeTabBarInfoById(id);
    // Also returns for an unknown ID, because undefined differs from `Pack.OPEN`.
    if (pack?.status !== Pack.OPEN) return;
    pay(
      this,
      { currencyArr: { moneyType: INGOT, num: pack.ingot } },
      { key: 'buySurpriseTime', actionMsg: Msg.getPHE('common_buy_something', pack.name) },
      () => {
        // Runs only when `pay` calls it back, so the room for the pack's contents is tested just
        // before the request is sent.
        if (hasRoom(true, pack.listTypeArr)) this.owner.hall.buySurpriseTime(id);
      },
    );
  }
  onBuySurpriseTime(ret: number): void {
    tellRefusal(ret);
    this.triggerRedTip();
  }
  buySurpriseTimeResult(id: number): void {
    // After this the pack is no longer in `tabBarInfoArr`, and the red points are checked again
    // with the new status.
    this.getSurpriseTimeTabBarInfoById(id)?.set_status(Pack.BOUGHT);
    this.triggerRedTip();
  }
}

classes.register('com.SurpriseTimeCon', SurpriseTimeCon);
