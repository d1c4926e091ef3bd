import { Channel } from '#data/ChatConstD';
import { INGOT } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import type { Row } from '#data/tables';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import type { Handles } from '#platform/core/remote/calls';
import { payMoney } from '#ui/common/pay';
import { RedPrompt } from '#ui/red/RedPrompt';
import { Player } from '../Player';
import { PlayerCom } from '../PlayerCom';
import { FirstChargeCon } from '../payment/FirstChargeCon';
import { PlatformUtils } from '../payment/PlatformUtils';
import type { vipCalls } from './calls';
import type { VipTitleData } from './tables';
import { GiftState, VipData } from './VipData';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.vipGiftsChanged]: undefined;
    [Events.paidGoodsArrived]: { id: number };
  }
}

type ChargeRow = Row<'ChargeData'>;

// Values of `type` in `ChargeData`
const MONTH_CARD = 2;
const LEVEL_FUND = 3;

/**
 * Codes of red points. `PAGE` is for the gift of the shown level, `BELOW` and `ABOVE` are for lower and higher levels.
 * `BADGE` is on the VIP icon, `TAB` and `TAB_2` are on the tabs, `SHOP` is for the SVIP shop.
 */
export const Red = {
  PAGE: 26501,
  BELOW: 26502,
  ABOVE: 26503,
  BADGE: 26504,
  TAB: 26505,
  TAB_2: 26506,
  SHOP: 26507,
};

interface Hint {
  /**
   * IDs of the messages about the next VIP or SVIP level. Their placeholders are the level, and the number of purchases
   * or attempts at this level.
   */
  readonly texts: readonly [vip: string, svip: string];
  /** ID of the message for players whose number of purchases or attempts can't increase any more. */
  readonly atMost?: string;
  /** Whether the message shows how many purchases are added, instead of the new total. */
  readonly isGain?: boolean;
}

const BUYING: Hint = {
  texts: ['client_vip_arena_add', 'client_svip_arena_add'],
  atMost: 'client_vip_arena_add_max',
};
/** Messages about VIP rights. The key is the ID of the right, see `RIGHTS` in `VipData.ts`. */
const HINTS: Readonly<Record<number, Hint>> = {
  1: BUYING,
  6: BUYING,
  14: BUYING,
  15: BUYING,
  3: { texts: ['material_times_vip', 'material_times_svip'] },
  16: { texts: ['vip_need_more_vip', 'vip_need_more_svip'] },
  17: {
    texts: ['client_vip_exc_gold_count', 'client_svip_exc_gold_count'],
    atMost: 'client_vip_exc_gold_max',
    isGain: true,
  },
  18: { texts: ['boss_personal_vip_tip', 'boss_personal_svip_tip'] },
  19: { texts: ['vip_encounter_mop', 'svip_encounter_mop'] },
  20: { texts: ['party_boss_vip_add_tip', 'party_boss_svip_add_tip'] },
  21: { texts: ['cut_soul_vip_msg', 'cut_soul_svip_msg'], atMost: 'cut_soul_vip_max_msg', isGain: true },
};

/** VIP levels with their rights and gifts. Also manages the goods that cost real money. */
export class VipManager extends PlayerCom implements Handles<typeof vipCalls> {
  static instance: VipManager | undefined;
  /** Highest VIP level. */
  static VIP_MAX = 0;

  readonly _vipDic = new Map<number, VipData>();
  /** VIP level that the VIP window shows now. */
  currentVipPage = 0;
  /** Goods that are for sale, by ID. The value is the number of times that the player has bought them. */
  readonly rechargeListMap = new Map<number, number>();

  override onCreate(): void {
    super.onCreate();
    const rows = Data.getData('VipData').toSorted((a, b) => a.id - b.id);
    for (const row of rows) {
      const level = new VipData(row);
      this._vipDic.set(level.lv, level);
      VipManager.VIP_MAX = Math.max(VipManager.VIP_MAX, level.lv);
    }
    // The gifts cost ingots.
    this.addL(Events.moneyChanged, this.updateVipState);
  }

  // Levels

  getVipData(level: number): VipData | undefined {
    return this._vipDic.get(level);
  }

  /** Returns the number of a level as players see it. SVIP levels start again at 1. */
  getShowLevel(level: number): number {
    const data = this.getVipData(level);
    if (!data) return 0;
    return data.isSuper ? data.svipLv : level;
  }

  isShowSvip(level: number = this.owner.vipLevel): boolean {
    return !!this.getVipData(level)?.isSuper;
  }

  getTabIndex(level: number): number {
    return this.isShowSvip(level) ? 1 : 0;
  }

  /**
   * Returns the lowest and the highest VIP level with this `showtype` that the player may see. If there are none,
   * returns infinite values.
   */
  getShowMaxVipLv(showtype: number): { max: number; min: number } {
    const levels = Data.getData('VipData')
      .filter(row => row.showtype === showtype && (Number(row.showLv) || 0) <= this.owner.vipLevel)
      .map(({ lv = 0 }) => lv);
    return { max: Math.max(...levels), min: Math.min(...levels) };
  }

  /**
   * Returns the first level whose gift the player can buy. If there is none, returns the highest level that the player
   * has reached.
   */
  getCanReceiveVipLv(showtype?: number): number {
    const { vipLevel } = this.owner;
    let reached = 0;
    for (let level = 1; level <= VipManager.VIP_MAX; level++) {
      const data = this.getVipData(level);
      if (!data) continue;
      if (data.canReceive && (!showtype || data.showtype === showtype)) return level;
      if (level <= vipLevel && data.showLv <= vipLevel) reached = level;
    }
    return reached;
  }

  getVipAddCount(kind: number, level: number): number {
    return this.getVipData(level)?.addCount(kind) ?? 0;
  }

  /**
   * Returns a text about the next VIP level that gives more purchases or attempts. `kind` is the ID of the VIP right.
   */
  getVipAddCountTipMsg(kind: number): string {
    const hint = HINTS[kind];
    if (!hint) return '';
    const { vipLevel } = this.owner;
    const own = this.getVipAddCount(kind, vipLevel);
    for (let level = vipLevel; level <= VipManager.VIP_MAX; level++) {
      const amount = this.getVipAddCount(kind, level);
      if (amount <= own) continue;
      const text = hint.texts[this.getTabIndex(level)];
      return Msg.getPHE(text, this.getShowLevel(level), hint.isGain ? amount - own : amount);
    }
    return hint.atMost ? Msg.getPHE(hint.atMost) : '';
  }

  getVipTitleItem(stage: number): VipTitleData | undefined {
    return Data.getData('VipTitleData').find(
      ({ beginNum, endNum }) => beginNum <= stage + 1 && stage + 1 <= endNum,
    );
  }

  onVipLevel(): void {
    const { vipLevel } = this.owner;
    const text = this.isShowSvip(vipLevel) ? 'svip_level_up_msg' : 'vip_level_up_msg';
    use('ChatCon')?.onSendMsg(Channel.SYSTEM, '', Msg.getPHE(text, this.getShowLevel(vipLevel)));
  }

  // Gifts and their red points

  get #ingots(): number {
    return Player.in?.ownCurrencyNum(INGOT) ?? 0;
  }

  updateVipState(): void {
    const { vipPoint } = this.owner;
    for (const level of this._vipDic.values()) {
      if (level.state === GiftState.CLAIMED) continue;
      const isOpen = vipPoint >= level.exp && this.#ingots >= level.moneyNum;
      level.state = isOpen ? GiftState.OPEN : GiftState.CLOSED;
    }
    RedPrompt.instance.onVipPointChange();
  }

  /** Buys the gift of a VIP level. */
  getVipPrize(level: number): void {
    this.updateVipState();
    const data = this.getVipData(level);
    if (!data) return;
    if (this.owner.vipLevel < data.lv) {
      Prompt.msgId('client_vip_lv_no');
    } else if (this.#ingots < data.moneyNum) {
      Prompt.confirm(Msg.getPHE('client_vip_lv_no'), '', '', () => PlatformUtils.openPay());
    } else {
      const request = () => this.owner.hall.getVipPrize(level);
      const price = { moneyType: INGOT, num: data.moneyNum };
      const question = Msg.getPHE('client_vip_buy_confirm', data.moneyNum);
      if (data.moneyNum <= 0) request();
      else payMoney(this, price, { question }, request);
    }
  }

  onGetVipPrizeInfo(levels?: readonly number[]): void {
    this.#claimed(levels ?? []);
  }

  onGetVipPrize(level: number, ret: number): void {
    if (!ret) this.#claimed([level]);
  }

  #claimed(levels: readonly number[]): void {
    for (const level of levels) {
      const data = this.getVipData(level);
      if (data) data.state = GiftState.CLAIMED;
    }
    this.updateVipState();
    App.dispatch(Events.vipGiftsChanged);
  }

  /**
   * Returns whether the red point `code` is shown. `showtype` limits the check to VIP levels (1) or SVIP levels (2).
   */
  checkVipRedPoint(code: number, showtype?: number): boolean {
    const shown = showtype ? this.getShowMaxVipLv(showtype) : { min: 1, max: VipManager.VIP_MAX };
    const low = shown.min || 1;
    const high = shown.max || VipManager.VIP_MAX;
    const page = this.currentVipPage;
    const hasShopRed = () => !!Player.in?.shop?.checkSVIPShop();
    switch (code) {
      case Red.PAGE:
        return this.checkRedPointCount(page, page);
      case Red.BELOW:
        return this.checkRedPointCount(low, page - 1);
      case Red.ABOVE:
        return this.checkRedPointCount(page + 1, high);
      case Red.BADGE:
        return this.checkRedPointCount(1, VipManager.VIP_MAX) || hasShopRed();
      case Red.TAB:
      case Red.TAB_2:
        return this.checkRedPointCount(low, high);
      case Red.SHOP:
        return hasShopRed();
      default:
        return false;
    }
  }

  /** Returns whether the player can buy the gift of any level from `first` to `last`. */
  checkRedPointCount(first: number, last: number): boolean {
    const { vipPoint, vipLevel } = this.owner;
    return [...this._vipDic.values()].some(
      ({ lv, exp, moneyNum, canReceive }) =>
        first <= lv &&
        lv <= last &&
        canReceive &&
        vipPoint >= exp &&
        vipLevel >= lv &&
        this.#ingots >= moneyNum,
    );
  }

  // Goods that cost real money

  /** Requests a purchase order. The server then calls `PlatformUtils.onBuyGoods`, which opens the payment. */
  buyGoods(goodsId: number): void {
    this.owner.hall.buyGoods(goodsId);
  }

  getRechargeDatas(): ChargeRow[] {
    return this.#goodsWith(({ needShow }) => !!needShow);
  }

  getFirstRechargeDatas(): ChargeRow[] {
    return this.#goodsWith(({ first }) => first === 1);
  }

  getMonthCardDatas(): ChargeRow[] {
    return this.#goodsWith(({ type }) => type === MONTH_CARD);
  }

  getLevelFundDatas(): ChargeRow[] {
    return this.#goodsWith(({ type }) => type === LEVEL_FUND);
  }

  #goodsWith(isMeant: (row: ChargeRow) => boolean): ChargeRow[] {
    return [...this.rechargeListMap.keys()]
      .flatMap(id => Data.getItem('ChargeData', id) ?? [])
      .filter(isMeant)
      .sort((a, b) => a.id - b.id);
  }

  onGetRechargeList(goods: readonly { readonly id: number; readonly num?: number }[]): void {
    for (const { id, num } of goods) this.rechargeListMap.set(id, num ?? 0);
  }

  /** Counts a purchase. Removes the level fund from the goods, because players can buy it only once. */
  onPaySuccess(id: number, num: number, _total?: number): void {
    if (PlatformUtils.isIOSAndWanBa) PlatformUtils.isPaying = false;
    if (Data.getItem('ChargeData', id)?.type === LEVEL_FUND) this.rechargeListMap.delete(id);
    else this.rechargeListMap.set(id, (this.rechargeListMap.get(id) ?? 0) + num);
    FirstChargeCon.in?.onRecharge();
    App.dispatch(Events.paidGoodsArrived, { id });
  }

  onRecharge(amount: number): void {
    use('ChatCon')?.onSendMsg(Channel.SYSTEM, '', Msg.getPHE('vip_charge_msg', amount));
    FirstChargeCon.in?.onRecharge();
    use('SurpriseTimeCon')?.triggerRedTip();
  }
}

classes.register('com.VipManager', VipManager);
