/*
 * Shows one VIP level at a time with its rights and gift, below the player's own level and points.
 * Opening the window, tapping a tab or a change of level or gifts first picks `currentPage`;
 * `#refresh` then fits it into the range of the selected tab and redraws both halves. The arrows
 * stay within that range and redraw just the page. The tab has to be selected before `#refresh`,
 * which takes the range from it.
 */
import { ConstD } from '#data/ConstD';
import { INGOT } from '#data/CurrencyConstD';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { GiftState } from '#player/vip/VipData';
import { Red, VipManager } from '#player/vip/VipManager';
import { changePageBtns } from '#ui/common/lists';
import { DialogView } from '#ui/DialogView';
import { FontMerge } from '#ui/FontMerge';
import { RedPrompt } from '#ui/red/RedPrompt';
import { listRewards } from '#ui/widgets/listRewards';
import { show } from '#ui/widgets/show';
import { TAB_CORNER } from '#ui/widgets/tabs/TabBarItem2';
import { SVIP_SHOP } from '../market/Shop';
import { nextLevel } from '../nextLevel';
import type { VipWindowViewSkin } from './skins';

const GIFT_COLUMNS = 5;
/** `mode` of `changePageBtns` that hides an arrow if it leads to no page. */
const HIDING = 2;

const canPay = () => PlatformUtils.canPay(false);

export interface VipWindowView extends PartsOf<typeof VipWindowViewSkin> {}

/** Window with the rights and gifts of the VIP levels. */
export class VipWindowView extends DialogView<number | string> {
  static override skin = 'VipWindowViewSkin';
  /**
   * Id of the level on view. It can differ from the number on screen, which comes from
   * `getShowLevel`.
   */
  currentPage = 1;
  /** True from the opening of the window until a page is selected. */
  #isNew = true;
  /** First page of the selected tab. */
  minPage = 1;
  /** Last page of the selected tab. */
  totalPage = 1;
  override commands = [
    Events.vipLevelChanged,
    Events.vipPointChanged,
    Events.vipGiftsChanged,
    Events.moneyChanged,
  ];

  protected override initUI(): void {
    listRewards(this.giftList, GIFT_COLUMNS);
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.buyVipBtn, () => PlatformUtils.openPay());
    this.onTap(this.buyBtn, this.#buy);
    this.onTap(this.leftBtn, () => this.#turn(-1));
    this.onTap(this.rightBtn, () => this.#turn(1));
    this.onTap(this.shopBtn, this.onShopTap);
    this.bindSound(this.tabBar);
    this.addL(this.tabBar, 'itemTap', () => {
      this.#choosePage(this.#showtype);
      this.#refresh();
    });
    show(this.buyVipBtn, canPay());
    this.tabBar.collection?.refresh();
    this.privilegeList.scrollV = 0;
    this.regUI(this, 'VipWindowView');
    this.regUI(this.shopBtn, 'VipWindowView.shopBtn');
    this.regGuide('VipWindowView.onShopTap', this.onShopTap);
  }

  protected override onOpen(): void {
    this.#isNew = true;
  }

  override update(): void {
    // A missing or non-numeric parameter becomes 0 and leaves the choice to `#choosePage`.
    // Otherwise '7.9' opens page 7, and 0.5 is cut to 0 and then raised to 1.
    const wanted = Number(this.params) || 0;
    if (this.#isNew && wanted > 0) this.currentPage = Math.max(1, Math.trunc(wanted));
    else if (this.#isNew) this.#choosePage();
    this.#isNew = false;
    // Has to precede `#refresh`: with the wrong tab selected, a page of the other tab would be
    // clamped into the wrong range.
    this.tabBar.selectedIndex = VipManager.instance?.getTabIndex(this.currentPage) ?? 0;
    this.#refresh();
  }

  override command(...[code, data]: Heard<this>): void {
    if (code === Events.moneyChanged && data.currencyType !== INGOT) return;
    // The page is chosen without a tab type here, so the tab has to be matched to it afterwards.
    // New points or ingots leave the reader on the current page.
    if (code === Events.vipLevelChanged || code === Events.vipGiftsChanged) {
      this.#choosePage();
      this.tabBar.selectedIndex = VipManager.instance?.getTabIndex(this.currentPage) ?? 0;
    }
    this.#refresh();
  }

  /** Type of the levels on the selected tab: 1 for VIP, 2 for SVIP. */
  get #showtype(): number {
    return Number(this.tabBar.selectedItem?.showtype) || 1;
  }

  #choosePage(showtype?: number): void {
    this.currentPage = VipManager.instance?.getCanReceiveVipLv(showtype) ?? 0;
  }

  #refresh(): void {
    const vip = VipManager.instance;
    if (!vip) return;
    show(this.tabGrp, canPay() && vip.isShowSvip());
    const { min, max } = vip.getShowMaxVipLv(this.#showtype);
    // If the selected tab has no levels, `min` is greater than `max` and the pages stay unchanged.
    if (min <= max) {
      this.minPage = min;
      this.totalPage = max;
      // With pages 11 to 15 on the tab, page 3 becomes 11 and page 20 becomes 15.
      this.currentPage = Math.max(min, Math.min(max, this.currentPage));
    }
    this.#showPlayer();
    this.#showPage();
  }

  #showPlayer(): void {
    const vip = VipManager.instance;
    const { vipLevel = 0, vipPoint = 0 } = Player.in ?? {};
    const next = nextLevel();
    this.progressImg.source = next?.isSuper ? 'vip_text_14' : 'vip_text_12';
    this.typeImg.source = vip?.isShowSvip(vipLevel) ? 'vip_text_13' : 'vip_text_10';
    this.vipLvTxt.text = FontMerge.getKey('vip_2', vip?.getShowLevel(vipLevel) ?? 0);
    // Points are totals, not progress since the last level: 300 points with 500 required fill 300
    // of 500. Without a next requirement the bar is set to 1 of 1, so it looks full, and its label
    // is hidden.
    const needed = vip?.getVipData(vipLevel + 1)?.exp ?? 0;
    this.vipBar.maximum = needed || 1;
    this.vipBar.value = needed ? vipPoint : 1;
    if (this.vipBar.labelDisplay) this.vipBar.labelDisplay.visible = needed > 0;
    show(this.nextGrp, !!next);
    show(this.tipGrp, !!next && canPay());
    show(this.fullTxt, !next);
    // The groups are already hidden at this point, so their old texts can stay.
    if (!next) return;
    this.needTxt.text = FontMerge.getKey('recharge_1', next.needed);
    this.nextLvTxt.text = FontMerge.getKey('recharge_1', next.shown);
  }

  #showPage(): void {
    const vip = VipManager.instance;
    if (!vip) return;
    const page = this.currentPage;
    changePageBtns(page, this.minPage, this.totalPage, this.leftBtn, this.rightBtn, HIDING, true);
    // Set before the red points are registered, because their checks receive a code and the tab
    // type but not the page.
    vip.currentVipPage = page;
    this.#showRedPoints();
    const level = vip.getVipData(page);
    // For an unknown level the arrows and red points are already updated, while the texts and the
    // gift keep their former content.
    if (!level) return;
    const { isSuper } = level;
    const shown = vip.getShowLevel(page);
    this.pageLvTxt.text = FontMerge.getKey('vip_1', shown);
    this.pageTypeImg.source = isSuper ? 'vip_text_7' : 'vip_text_1';
    this.giftTypeImg.source = isSuper ? 'vip_text_15' : 'vip_text_5';
    this.giftLvTxt.text = FontMerge.getKey(isSuper ? 'vip_7' : 'vip_3', shown);
    // Strips all whitespace, also inside a text, so 'a b | c' gives the rows 'ab' and 'c'. An
    // empty description still gives one empty row.
    this.privilegeList.collection = level.desc.replace(/\s/g, '').split('|');
    this.giftList.collection = level.gifts;
    this.giftDescTxt.text = level.viewDescText;
    this.updateImage(this.priceImg, ConstD.getCurrencyIconByType(INGOT));
    this.priceTxt.text = String(level.giftPrice);
    const isBought = level.state === GiftState.CLAIMED;
    show(this.boughtGrp, isBought);
    show(this.notBuyGrp, !isBought);
    show(this.buyBtn, !isBought);
  }

  #showRedPoints(): void {
    const vip = VipManager.instance;
    // Builds the leading arguments of `regRed`: code, method, its `this` and its parameters. The
    // tab type is read at this moment, so the checks have to be registered again after a tab
    // change.
    const check = (code: number) => [code, vip?.checkVipRedPoint, vip, [code, this.#showtype]] as const;
    this.regRed(this.leftBtn, ...check(Red.BELOW), 'T');
    this.regRed(this.rightBtn, ...check(Red.ABOVE), 'T');
    this.regRed(this.buyBtn, ...check(Red.PAGE), ...TAB_CORNER);
    this.regRed(this.shopBtn, Red.SHOP, vip?.checkVipRedPoint, vip, [Red.SHOP], ...TAB_CORNER);
  }

  #turn(by: number): void {
    const page = this.currentPage + by;
    // A step past either end is ignored. Range and player data don't depend on the page, so
    // `#showPage` is enough afterwards.
    if (page < this.minPage || page > this.totalPage) return;
    this.currentPage = page;
    this.#showPage();
  }

  #buy(): void {
    const page = this.currentPage;
    // Nothing is redrawn here; the window follows when `vipGiftsChanged` arrives.
    if (page >= this.minPage && page <= this.totalPage) VipManager.instance?.getVipPrize(page);
  }

  onShopTap(): void {
    const shop = Player.in?.shop;
    shop?.openShopUI(SVIP_SHOP);
    if (shop?.checkSVIPShop()) {
      shop.closeSVIPShopRed = true;
      RedPrompt.instance.onSVIPShopChange();
    }
    this.close();
  }

  protected override onClose(): void {
    this.currentPage = this.minPage = this.totalPage = 1;
    const vip = VipManager.instance;
    // The manager outlives the window, so its page is reset along with the window's own.
    if (vip) vip.currentVipPage = 1;
  }
}

classes.register('VipWindowView', VipWindowView);
