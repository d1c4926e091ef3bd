/*
 * Shows one surprise pack at a time, with its items, condition, remaining time and a button to get
 * it. Subclasses supply the tabs and say how to find a tab's pack, its seconds left and the way to
 * buy it. The selected tab is the only state: `tab` and `pack` are read from the tab bar whenever
 * they are needed, so the tabs must be set before anything is drawn.
 */
import { ConstD } from '#data/ConstD';
import { INGOT } from '#data/CurrencyConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import type { EventWith, Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { scrollToIndex } from '#ui/common/lists';
import { disableBtn, enableBtn } from '#ui/common/locks';
import { formatCycleTimeStr } from '#ui/common/texts';
import { DialogView } from '#ui/DialogView';
import { UISound } from '#ui/UISound';
import { listRewards } from '#ui/widgets/listRewards';
import { show } from '#ui/widgets/show';
import { PACK_RED } from '../surprise/SurpriseTimeCon';
import { Pack, type SurpriseTimeTabBarInfo } from './SurpriseTimeTabBarInfo';
import type { surpriseSkin } from './skins';

const MAX_IN_ROW = 4;

/**
 * Merges with the class below and adds types only. No field is created for `tabs`, so a subclass
 * can supply it with a getter.
 */
export interface SurpriseWindow<T> extends PartsOf<{ parts: typeof surpriseSkin.parts }> {
  /** Data of the tabs. Each tab stands for a pack. */
  readonly tabs: readonly T[];
}

/** Base class of windows with a tab for each surprise pack. */
export abstract class SurpriseWindow<T, P = unknown> extends DialogView<P> {
  override commands: EventWith<{ id: number } | undefined>[] = [
    Events.packTimeChanged,
    Events.packBought,
    Events.packPaid,
  ];

  protected abstract packOf(tab: T): SurpriseTimeTabBarInfo | undefined;
  protected abstract secondsLeft(tab: T): number;
  protected abstract buy(tab: T): void;

  protected get tab(): T | undefined {
    return this.tabBar.selectedItem;
  }
  /**
   * Undefined if no tab is selected or the tab has no pack. Callers must handle both.
   */
  protected get pack(): SurpriseTimeTabBarInfo | undefined {
    return this.tab && this.packOf(this.tab);
  }

  protected override initUI(): void {
    listRewards(this.itemList, MAX_IN_ROW);
  }

  protected override addUI(): void {
    super.addUI();
    this.bindSound(this.tabBar, UISound.BTN_MENU);
    this.onTap(this.closeBtn, this.close);
    this.onTap(this.buyBtn, this.#onBuy);
    this.addL(this.tabBar, 'itemTap', () => this.showPack());
  }

  override update(): void {
    this.#showTabs();
    this.showPack();
  }

  /**
   * An event without an id counts as one for the shown pack. If pack 7 is shown, a purchase of
   * pack 9 changes nothing here, but a changed time of pack 9 rebuilds the tabs.
   */
  override command(...[code, data]: Heard<this>): void {
    if (!this.pack) return;
    // Another pack can have ended. Its tab must disappear, too.
    if (code === Events.packTimeChanged) this.showLeft();
    else if ((data?.id ?? this.pack.id) === this.pack.id) {
      this.#showCondition();
      this.#showButton();
    }
  }

  /** Updates the tabs, but keeps the selected pack, so that the player doesn't buy another pack by mistake. */
  protected showLeft(): void {
    this.#showTabs(this.pack?.id);
    this.showPack();
  }

  /**
   * Selects the tab of pack `chosen`, else the first one not bought yet, else the first. With
   * packs 3 (bought), 5 and 8, `chosen` 8 gives index 2 and no `chosen` gives 1. If all are
   * bought, the search yields -1, which becomes 0. Without tabs the index stays -1, so that `pack`
   * is undefined.
   */
  #showTabs(chosen?: number): void {
    const { tabs } = this;
    const packs = tabs.map(tab => this.packOf(tab));
    let index = packs.findIndex(pack => !!pack && pack.id === chosen);
    if (index < 0) index = packs.findIndex(pack => pack?.status !== Pack.BOUGHT);
    this.tabBar.collection = tabs;
    this.tabBar.selectedIndex = tabs.length ? Math.max(0, index) : -1;
    this.later(this.#showWholeTab);
  }

  /** Scrolls the tab bar until the selected tab is the second one from the left. */
  #showWholeTab(): void {
    scrollToIndex(this.tabBarScroller, this.tabBar.selectedIndex - 1, 'H');
  }

  /**
   * Also draws the empty window. The button must be disabled here in that case, because
   * `#showButton` returns early without a pack.
   */
  protected showPack(): void {
    const { pack } = this;
    this.descGroup.visible = !!pack?.desc;
    this.descTxt.text = pack?.desc ?? '';
    this.itemList.collection = pack?.dropItemArr ?? [];
    // No pack is left if the last one has ended while the window was open.
    if (!pack) disableBtn(this.buyBtn);
    this.#showCondition();
    this.#showTime();
    this.#showButton();
  }

  #showCondition(): void {
    const { pack } = this;
    this.conditionGrp.visible = !!pack;
    if (!pack) return;
    show(this.currencyIcon, !!pack.ingot);
    this.updateImage(this.currencyIcon, ConstD.getCurrencyIconByType(INGOT));
    this.conditionTxt.text = Msg.getContent(`surprise_time_get_condition_${pack.ingot ? 1 : 2}`);
    // With `chargeNumber` 300 and `rechargeNum` 120, the player still has to buy 180 ingots, which
    // are shown as money. Buying more than needed gives 0, not a negative amount.
    const missing = Math.max(0, pack.chargeNumber - pack.rechargeNum);
    const money = PlatformUtils.transformToRMB(missing);
    this.currencyNum.text = pack.ingot || Msg.getPHE('common_unit_1', money);
  }

  /**
   * Starts itself again every second while time is left. The earlier task is removed first, since
   * `showPack` also calls this method and the cycles would otherwise pile up.
   */
  #showTime(): void {
    this.removeTask(this.hashCode);
    const left = this.tab ? this.secondsLeft(this.tab) : 0;
    if (left > 0) this.addCycle(1000, this.#showTime);
    this.timeTxt.text = formatCycleTimeStr(left);
  }

  #showButton(): void {
    const { pack } = this;
    if (!pack) return;
    this.bindItem(this.buyBtn, PACK_RED, [pack.id]);
    const { ingot, isEarned } = pack;
    if (pack.status === Pack.OPEN) {
      enableBtn(this.buyBtn);
      // Word for a free pack. It only matters if `ingot` is 0.
      const free = isEarned ? 'common_get' : 'surprise_time_can_recharge';
      this.buyBtn.label = Msg.getContent(ingot ? 'surprise_time_can_buy' : free);
    } else if (pack.status === Pack.BOUGHT) {
      disableBtn(this.buyBtn);
      this.buyBtn.label = Msg.getContent(ingot ? 'surprise_time_have_buy' : 'common_have_get');
    }
  }

  /**
   * A free pack that isn't earned yet leads to the payment page instead of a purchase. Without a
   * pack, the status check ends the method.
   */
  #onBuy(): void {
    const { tab, pack } = this;
    if (!tab || pack?.status !== Pack.OPEN) return;
    if (pack.ingot || pack.isEarned) this.buy(tab);
    else PlatformUtils.openPay();
  }
}
