/*
 * Holds the state of the level fund and the investment funds, checks what the player may buy or
 * claim, and sends the requests. Records are created from the data tables, then filled by lists
 * from the server. A request changes nothing locally: the purchase and result handlers update the
 * records, recheck the red points and dispatch an event, in this order, so that listeners find
 * current data. The views read the tabs from `tabBarSource`, which is rebuilt only when a list is
 * synchronised.
 */
import { Claim } from '#data/Claims';
import { INGOT } from '#data/CurrencyConstD';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import * as Events from '#framework/events';
import { isRefused, tellRefusal } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { NewFunction } from '#player/functions/NewFunction';
import { Player } from '#player/Player';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { pay } from '#ui/common/pay';
import { RedManager } from '#ui/red/RedManager';
import { Sale } from '../Sale';
import type { fundCalls } from './calls';
import { InvestFundInfo, isAllowed, LevelFundInfo, RED } from './records';

/** Codes of the red points on the tabs. The key is the `funcId` of the fund. */
const TAB_REDS: Readonly<Record<number, number>> = {
  [Feature.LEVEL_FUND]: 10_100,
  [Feature.SMALL_FUND]: 10_200,
  [Feature.LARGE_FUND]: 10_038,
};

/**
 * `isLevelFund` is set only for the level fund and `moneyType` only for investment funds, which
 * tells the two types of `data` apart.
 */
export interface FundTab {
  readonly label: string;
  readonly funcId: number;
  readonly redCode: number;
  readonly isLevelFund?: boolean;
  readonly moneyType?: number;
  readonly data: LevelFundInfo | InvestFundInfo;
}

/** Funds. The player pays for a fund once, and gets payouts later. */
export class FundCon extends PlayerCom implements Handles<typeof fundCalls> {
  /**
   * Undefined before `onCreate`, after `onDestroy`, and if the table has no row. The methods here
   * allow for that.
   */
  levelFund: LevelFundInfo | undefined;
  tabBarSource: readonly FundTab[] = [];
  #investFunds: readonly InvestFundInfo[] = [];
  /**
   * These checks ask for no message, because they run without an action of the player.
   */
  protected override readonly redChecks: readonly RedCheck[] = [
    [RED.buyLevel, () => this.checkLevelBuy(false)],
    [RED.level, (level: number) => this.checkLevelClaim(level, false)],
    [RED.buyInvest, this.#canAfford],
    [RED.invest, (id: number, day: number) => this.checkInvestClaim(id, day, false)],
  ];

  override onCreate(): void {
    super.onCreate();
    // Only the first row counts, as there is a single level fund.
    const [row] = Data.getData('LevelFundData');
    this.levelFund = row && new LevelFundInfo(row);
    this.#investFunds = Data.getData('InvestFundData').map(each => new InvestFundInfo(each));
  }

  override onDestroy(): void {
    this.levelFund = undefined;
    super.onDestroy();
  }

  /**
   * Returns undefined for an unknown ID. Handlers then skip the update, and checks refuse.
   */
  getInfoById(id: number): InvestFundInfo | undefined {
    return this.#investFunds.find(fund => fund.id === id);
  }

  /** Creates a tab for each available fund. */
  genTabBar(): void {
    const { levelFund } = this;
    const tabs: FundTab[] = [];
    if (levelFund && NewFunction.isShow(Feature.LEVEL_FUND)) {
      const funcId = Feature.LEVEL_FUND;
      const redCode = TAB_REDS[funcId];
      tabs.push({ label: levelFund.name, funcId, redCode, isLevelFund: true, data: levelFund });
    }
    // Relies on `isOpen`, so the server's list must be applied first. A fund whose `funcId` isn't
    // in `TAB_REDS` gets the red code 0.
    for (const data of this.#investFunds) {
      const { name: label, funcId, moneyType, isOpen } = data;
      if (isOpen && NewFunction.isShow(funcId))
        tabs.push({ label, funcId, redCode: TAB_REDS[funcId] ?? 0, moneyType, data });
    }
    this.tabBarSource = tabs;
  }

  /**
   * `isAllowed` takes the ID of the message against the action, or a falsy value if nothing speaks
   * against it.
   */
  checkLevelBuy(showMsg: boolean): boolean {
    return isAllowed(this.owner.levelFundBought && 'level_fund_has_bought', showMsg);
  }

  checkLevelClaim(level: number, showMsg = true): boolean {
    return !!this.levelFund?.checkCanClaimByLevel(level, showMsg);
  }

  buyLevelFund(): void {
    if (NewFunction.isOpen(Feature.LEVEL_FUND, true) && this.checkLevelBuy(true))
      this.owner.hall.buyLevelFund();
  }
  claimLevelFund(level: number): void {
    if (this.checkLevelClaim(level)) this.owner.hall.claimLevelFund(level);
  }
  /** Unused in this project, but kept for extensions. */
  getLevelFundList(): void {
    this.owner.hall.getLevelFundList();
  }

  /**
   * Level changes before the purchase are ignored here. `onBuyLevelFund` makes up for them.
   */
  onLevelChange(before: number, now: number): void {
    if (!this.levelFund || !this.owner.levelFundBought) return;
    this.levelFund.onLevelChange(before, now);
    this.triggerRedTip();
  }

  /**
   * Builds the tabs first, because the second call dispatches the event that tells listeners to
   * read them.
   */
  onSyncLevelFund(list: readonly Struct<'LevelPayout'>[]): void {
    this.genTabBar();
    this.onGetLevelFundList(list);
  }
  onGetLevelFundList(list: readonly Struct<'LevelPayout'>[]): void {
    this.levelFund?.setServerData(list);
    this.triggerRedTip();
    App.dispatch(Events.levelFundKnown);
  }
  onBuyLevelFund(errcode: number): void {
    if (isRefused(errcode)) return;
    // Covers all levels up to the current one, since earlier changes were ignored. A player who
    // buys at level 30 gives (0, 30), and the next level then gives (30, 31).
    this.levelFund?.onLevelChange(0, this.owner.level);
    this.triggerRedTip();
    App.dispatch(Events.levelFundBought);
  }
  /**
   * Only reports a refusal. The payout is marked as taken in `claimLevelFundResult`, which knows
   * the level.
   */
  onClaimLevelFund(errcode: number): void {
    tellRefusal(errcode);
  }
  claimLevelFundResult(level: number): void {
    const payout = this.levelFund?.getSubInfo(level);
    if (payout) payout.status = Claim.TAKEN;
    this.triggerRedTip();
    App.dispatch(Events.levelFundTaken);
  }

  checkInvestBuy(id: number, showMsg: boolean): boolean {
    return isAllowed(this.#reasonAgainst(this.getInfoById(id)), showMsg);
  }
  /** Returns the ID of the message that says why the player can't buy the fund. */
  #reasonAgainst(fund: InvestFundInfo | undefined): string | undefined {
    // The order decides which message the player sees. With `vipLv` 3 and a VIP level of 2, the
    // VIP message wins even if the fund was already bought.
    if (!fund) return 'invest_fund_buy_failure';
    if (fund.vipLv > this.owner.vipLevel) return 'invest_fund_vip_limit';
    if (fund.buyStatus === Sale.NONE) return 'invest_fund_buy_failure';
    return fund.buyStatus === Sale.BOUGHT ? 'invest_fund_has_buy' : undefined;
  }

  /**
   * Returns whether a fund is for sale and the player has enough ingots. Compares with ingots even if the fund costs
   * other money. Returns false for an unavailable fund, because its tab is hidden.
   */
  #canAfford(id: number): boolean {
    const fund = this.getInfoById(id);
    if (!fund?.isOpen || !this.checkInvestBuy(id, false)) return false;
    // The exact price is enough: 100 ingots suffice for a price of 100. Without a player, the
    // amount counts as 0.
    return (Player.in?.ownCurrencyNum(INGOT) ?? 0) >= fund.price;
  }

  /**
   * An unknown fund or day has no status, so it is refused like a payout that isn't ready.
   */
  checkInvestClaim(id: number, day: number, showMsg: boolean): boolean {
    const isReady = this.getInfoById(id)?.getSubInfo(day)?.status === Claim.READY;
    return isAllowed(!isReady && 'invest_fund_claim_failure', showMsg);
  }

  buyInvestFund(id: number): void {
    const fund = this.getInfoById(id);
    // The check already refuses an unknown fund. `!fund` only lets the compiler rule out undefined
    // below.
    if (!this.checkInvestBuy(id, true) || !fund) return;
    const { moneyType, price: num } = fund;
    // The request is in the callback, so it is sent only when `pay` runs it.
    pay(
      this,
      { currencyArr: { moneyType, num } },
      { key: 'buyInvestFund', action: 'invest_fund_buy_action' },
      () => this.owner.hall.buyInvestFund(id),
    );
  }
  claimInvestFund(id: number, day: number): void {
    if (this.checkInvestClaim(id, day, true)) this.owner.hall.claimInvestFund(id, day);
  }
  /** Unused in this project, but kept for extensions. */
  getInvestFundList(): void {
    this.owner.hall.getInvestFundList();
  }

  onSyncInvestFundList(list: readonly Struct<'InvestFundState'>[]): void {
    // Closes all funds first, so that those missing from the list lose their tabs. If funds 1 and
    // 2 exist and the list has only 2, fund 1 stays closed.
    for (const fund of this.#investFunds) fund.isOpen = false;
    for (const state of list) this.getInfoById(state.id)?.setServerData(state);
    this.genTabBar();
    this.triggerRedTip();
    App.dispatch(Events.investmentsKnown);
  }
  onGetInvestFundList(list: readonly Struct<'InvestFundState'>[]): void {
    this.onSyncInvestFundList(list);
  }
  onBuyInvestFund(errcode: number, id: number): void {
    if (isRefused(errcode)) return;
    const fund = this.getInfoById(id);
    // From now on `#reasonAgainst` objects to another purchase, which also turns off the red point
    // for buying.
    if (fund) fund.buyStatus = Sale.BOUGHT;
    this.triggerRedTip();
    App.dispatch(Events.investmentBought);
  }
  onClaimInvestFund(errcode: number): void {
    tellRefusal(errcode);
  }
  claimInvestFundResult(id: number, day: number): void {
    const payout = this.getInfoById(id)?.getSubInfo(day);
    // `checkInvestClaim` accepts only `Claim.READY`, so this prevents a second request for the
    // same day.
    if (payout) payout.status = Claim.TAKEN;
    this.triggerRedTip();
    App.dispatch(Events.investmentTaken);
  }

  override triggerRedTip(): void {
    if (NewFunction.isOpen(Feature.LEVEL_FUND))
      for (const code of [RED.buyLevel, RED.level]) RedManager.addCheckType(code);
    // One open fund is enough, because both investment funds share these codes. The checks tell
    // them apart by ID.
    if (NewFunction.isOpen(Feature.SMALL_FUND) || NewFunction.isOpen(Feature.LARGE_FUND))
      for (const code of [RED.buyInvest, RED.invest]) RedManager.addCheckType(code);
  }
}

// The registered name has a prefix that the class name lacks, so lookups by text must include it.
classes.register('com.FundCon', FundCon);
/**
 * Types the payload of each event. Those with `undefined` carry no data, so listeners read the new
 * state from the records.
 */
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.levelFundKnown]: undefined;
    [Events.levelFundBought]: undefined;
    [Events.levelFundReached]: { changeList: readonly number[] };
    [Events.levelFundTaken]: undefined;
    [Events.investmentsKnown]: undefined;
    [Events.investmentBought]: undefined;
    [Events.investmentTaken]: undefined;
  }
}
