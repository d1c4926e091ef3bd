/*
 * Hosts the pages of the welfare hall behind a bar of tabs. `update` loads the tabs and picks one
 * from the window's parameter; a tap picks one directly. Both end in `#show`, which keeps the
 * title and the page in step. A tab's place in the bar and the `index` of its page are different
 * numbers and must not be mixed up.
 */
import { classes } from '#platform/core/classes';
import type { DisplayEvent } from '#platform/engine/events';
import type { ItemTap } from '#platform/kit/List';
import type { PartsOf } from '#platform/kit/skin';
import { PanelView } from '#ui/PanelView';
import { TabSwitch } from '#ui/TabSwitch';
import { UISound } from '#ui/UISound';
import { GlowingTab } from '#ui/widgets/tabs/GlowingTab';
import { toWhole } from '#ui/widgets/tabs/TabBarItemBase';
import type { WelfarehallViewSkin } from './skins';
import type { WelfareTab } from './tables';
import { Welfarehall } from './Welfarehall';
import { WelfarehallActivationCodeView } from './WelfarehallActivationCodeView';
import { WelfarehallDailyBenefitsView } from './WelfarehallDailyBenefitsView';
import { WelfarehallLevelGiftView } from './WelfarehallLevelGiftView';
import { WelfarehallMonthlyCardView } from './WelfarehallMonthlyCardView';
import { WelfarehallPlacardView } from './WelfarehallPlacardView';
import { WelfarehallSigninView } from './WelfarehallSigninView';

/** Page classes of the welfare hall. The `index` of a tab is the position of its page in this list. */
const PAGES = [
  WelfarehallMonthlyCardView,
  WelfarehallSigninView,
  WelfarehallLevelGiftView,
  WelfarehallDailyBenefitsView,
  WelfarehallActivationCodeView,
  WelfarehallPlacardView,
];

export interface WelfarehallView extends PartsOf<typeof WelfarehallViewSkin> {}

/** Window of the welfare hall. The parameter is the index of the page to select. */
export class WelfarehallView extends PanelView<number | string> {
  static override skin = 'WelfarehallViewSkin';
  /**
   * Set in `initUI`, not in a constructor, so `initUI` must run before the other methods use it.
   */
  #switch!: TabSwitch;

  protected override initUI(): void {
    this.#switch = new TabSwitch(PAGES, this.viewStack);
    this.tabBar.selectedIndex = -1;
  }

  protected override addUI(): void {
    super.addUI();
    this.bindSound(this.tabBar, UISound.BTN_MENU);
    this.addL(this.tabBar, 'itemTap', ({ data }: DisplayEvent<ItemTap<WelfareTab>>) =>
      this.#show(data.item.index),
    );
  }

  override update(): void {
    const tabs = Welfarehall.in?.getWelfarehallTabs() ?? [];
    this.tabBar.collection = tabs;
    // The parameter may be a number or a string. A missing one gives NaN, which equals no index,
    // so the first tab is chosen.
    const wanted = Number.parseInt(String(this.params), 10);
    // `findIndex` gives −1 for an unknown page, which becomes 0. With tabs for pages 1, 5 and 3,
    // parameter 5 gives place 1, and parameter 4 gives place 0, which shows page 1.
    const place = Math.max(
      0,
      tabs.findIndex(({ index }) => index === wanted),
    );
    // Without tabs, `tabs[place]` would be undefined and reading its `index` would throw.
    if (!tabs.length) return;
    this.tabBar.selectedIndex = place;
    this.#show(tabs[place].index);
  }

  /**
   * The default covers tabs without an `index`, which is optional in the table.
   */
  #show(page = 0): void {
    this.panelBottomView.titleIndex = page;
    this.#switch.selectedIndex = page;
  }

  protected override removeUI(): void {
    // Clears both selections together, so that the bar and the page switch don't disagree when the
    // window is used again.
    this.#switch.selectedIndex = this.tabBar.selectedIndex = -1;
  }

  protected override onDestroy(): void {
    this.#switch.dispose();
    super.onDestroy();
  }
}

export class WelfarehallTabBtn extends GlowingTab<WelfareTab> {
  static override skin = 'WelfarehallTabButtonSkin';

  override update(): void {
    if (!this.data) return;
    const { funcId = 0, type = 0, nameIcon, label } = this.data;
    // A button can receive another tab's data, so a tab without a function has to drop the earlier
    // registration.
    if (funcId) this.regFunc(this, funcId);
    else this.unregFunc(this);
    this.bindItem(this, toWhole(type));
    this.show(nameIcon, label);
  }
}

classes.register('WelfarehallView', WelfarehallView);
classes.register('WelfarehallTabBtn', WelfarehallTabBtn);
