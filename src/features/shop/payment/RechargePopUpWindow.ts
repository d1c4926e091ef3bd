import { CronUtils } from '#data/CronUtils';
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { NewFunction } from '#player/functions/NewFunction';
import { Player } from '#player/Player';
import { PanelView } from '#ui/PanelView';
import { UI } from '#ui/UI';
import { Sale } from '../Sale';
import { Welfarehall } from '../welfare/Welfarehall';
import type { RechargePopUpWindowSkin } from './skins';

/** ID of the fund that `investBtn` offers. */
const INVEST_FUND = 1001;

/** Functions that return whether the player can still buy an offer. */
const offers = {
  invest: (): boolean => Player.in?.fundController?.getInfoById(INVEST_FUND)?.buyStatus !== Sale.BOUGHT,
  level: (): boolean => !Player.in?.levelFundBought,
  month: (): boolean => !Welfarehall.in?.hasMonthCard(),
};

/** Opens the page of a fund. If the fund is still locked, tells the player at which level it is unlocked. */
function openFund(funcId: number): void {
  if (NewFunction.isOpen(funcId, true)) UI.in.openUI('FundView', funcId);
}

export interface RechargePopUpWindow extends PartsOf<typeof RechargePopUpWindowSkin> {}

/**
 * Window that offers funds and the month card to players who have too few ingots. After it was closed, it isn't shown
 * again until the page is reloaded.
 */
export class RechargePopUpWindow extends PanelView {
  static override skin = 'RechargePopUpWindowSkin';
  static isPopWindow = true;
  override commands = [Events.monthCardChanged, Events.investmentBought, Events.levelFundBoughtChanged];

  /** Opens the window if its conditions are met. Returns whether the window has opened. */
  static checkShowWindow(): boolean {
    const guide = Data.getSystemParam('INGOT_COST_GUIDE');
    if (!RechargePopUpWindow.isPopWindow || !guide) return false;
    const { cycleId, vipId = 0 } = guide;
    if (cycleId && !CronUtils.instance.getDefaultStartTime(cycleId)) return false;
    if ((Player.in?.vipLevel ?? 0) < vipId) return false;
    const isMonthCardLeft = NewFunction.isShow(Feature.MONTH_CARD) && offers.month();
    if (!offers.invest() && !offers.level() && !isMonthCardLeft) return false;
    UI.in.openUI('RechargePopUpWindow');
    return true;
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.investBtn, () => openFund(Feature.LARGE_FUND));
    this.onTap(this.monthBtn, () => UI.in.openUI('WelfarehallView', 0));
    this.onTap(this.levelBtn, () => openFund(Feature.LEVEL_FUND));
    this.onTap(this.closeBtn, this.close);
  }

  override update(): void {
    this.investBtn.enabled = offers.invest();
    this.monthBtn.enabled = offers.month();
    this.levelBtn.enabled = offers.level();
  }

  protected override onClose(): void {
    RechargePopUpWindow.isPopWindow = false;
  }
}

classes.register('RechargePopUpWindow', RechargePopUpWindow);
