import { inOrder } from '#data/Claims';
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { hasRoom } from '#player/bag/hasRoom';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom } from '#player/PlayerCom';
import { UI } from '#ui/UI';
import type { oneYuanCalls } from './calls';
import { BOUGHT, OneYuanInfo } from './OneYuanInfo';

const isBought = ({ status }: OneYuanInfo) => status === BOUGHT;

/** Groups of cheap offers. A player who hasn't bought any offer of a group can buy all of them together as a bundle. */
export class OneYuanCon extends PlayerCom implements Handles<typeof oneYuanCalls> {
  static in: OneYuanCon | undefined;

  /** Offers by ID. Contains all offers that the server has sent since the login. */
  readonly oneYuanInfoDic = new Map<number, OneYuanInfo>();
  /** Offers in the last list from the server. */
  oneYuanInfoArr: OneYuanInfo[] = [];
  #groups = new Map<number, OneYuanInfo[]>();
  #isComplete = false;

  override onCreate(): void {
    super.onCreate();
    this.getOneYuanInfo();
  }

  getOneYuanInfo(): void {
    this.owner.hall.getOneYuanInfo();
  }
  /** Unused in this project, but kept for extensions. */
  isInitFinished(): boolean {
    return this.#isComplete;
  }
  getInfoById(id: number): OneYuanInfo | undefined {
    return this.oneYuanInfoDic.get(id);
  }

  onGetOneYuanInfo(list: readonly Struct<'OneYuanOffer'>[]): void {
    this.#isComplete = false;
    this.#groups = new Map();
    this.oneYuanInfoArr = [];
    for (const { id, closeTime, status } of list) {
      const row = Data.getItem('OneYuanData', id);
      if (!row) continue;
      const info = this.oneYuanInfoDic.get(id) ?? new OneYuanInfo(row);
      this.oneYuanInfoDic.set(id, info);
      this.oneYuanInfoArr.push(info);
      const { funcId = 0 } = row;
      this.#groups.set(funcId, [...(this.#groups.get(funcId) ?? []), info]);
      info.set_closeTime(closeTime * 1000);
      info.set_status(status);
    }
    this.oneYuanInfoArr.sort(inOrder(({ id }) => id));
    this.#isComplete = true;
    App.dispatch(Events.oneYuanKnown);
  }

  /** Returns the offers of a group: first the bundle of all offers, then the single offers by price. */
  getInfoListByFuncId(funcId: number): OneYuanInfo[] {
    return (this.#groups.get(funcId) ?? []).sort(
      inOrder(
        ({ isTotal }) => (isTotal ? 0 : 1),
        ({ moneyNum }) => moneyNum,
      ),
    );
  }
  getTotalInfo(funcId: number): OneYuanInfo | undefined {
    return this.#groups.get(funcId)?.findLast(({ isTotal }) => isTotal);
  }

  /** Unused in this project, but kept for extensions. */
  isBuySome(funcId: number): boolean {
    return !!this.#groups.get(funcId)?.some(isBought);
  }
  isBuyAll(funcId: number): boolean {
    return (this.#groups.get(funcId) ?? []).every(info => info.isTotal || isBought(info));
  }
  isBuyTotal(funcId: number): boolean {
    const total = this.getTotalInfo(funcId);
    return !!total && isBought(total);
  }

  /**
   * Returns the `funcId` of the group with the cheapest offer. Ignores groups in which the player has bought
   * everything. Returns 0 if no group is left, or if the game feature of the cheapest group isn't shown.
   */
  getLeastViewFuncId(): number {
    let least = { price: 0, funcId: 0 };
    for (const funcId of [...this.#groups.keys()].sort((a, b) => a - b)) {
      if (this.isBuyAll(funcId) || this.isBuyTotal(funcId)) continue;
      for (const { moneyNum } of this.#groups.get(funcId)!)
        if (!least.price || moneyNum < least.price) least = { price: moneyNum, funcId };
    }
    return NewFunction.isShow(least.funcId) ? least.funcId : 0;
  }
  openLeastView(): boolean {
    const funcId = this.getLeastViewFuncId();
    if (funcId) UI.in.openUI('OneYuanView', funcId);
    return !!funcId;
  }

  oneYuanBuy(id: number): void {
    if (this.oneYuanInfoDic.has(id) && hasRoom()) this.owner.hall.oneYuanBuy(id);
  }

  onOneYuanBuy(id: number, items: readonly Struct<'ItemInfo'>[]): void {
    const info = this.oneYuanInfoDic.get(id);
    if (!info) return;
    info.set_status(BOUGHT);
    App.dispatch(Events.itemsFly, { itemIds: items.map(item => item.id) });
  }
}

classes.register('com.OneYuanCon', OneYuanCon);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.oneYuanKnown]: undefined;
  }
}
