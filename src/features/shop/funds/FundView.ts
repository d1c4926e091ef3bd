import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Layer } from '#platform/views/LayerManager';
import { Player } from '#player/Player';
import { TabSwitch } from '#ui/TabSwitch';
import { UISound } from '#ui/UISound';
import { UIView } from '#ui/UIView';
import { TabBarItemBase, toWhole } from '#ui/widgets/tabs/TabBarItemBase';
import type { FundTab } from './FundCon';
import { InvestFundStackView, LevelFundStackView } from './pages';
import type { FundViewSkin } from './skins';

/** Fund to select: its `funcId`, or the parameters of a link that contain this ID. */
type Wanted = number | { readonly extra?: readonly (number | string)[] };

export interface FundView extends PartsOf<typeof FundViewSkin> {}

/** Window of the funds. Has a page for each fund that is available when the window opens. */
export class FundView extends UIView<Wanted> {
  static override skin = 'FundViewSkin';
  override layerIndex = Layer.GROUND_PANEL;
  #tabs: readonly FundTab[] = [];
  #switch: TabSwitch | undefined;

  protected override addUI(): void {
    super.addUI();
    const tabs = Player.in?.fundController?.tabBarSource ?? [];
    this.#tabs = tabs;
    const pages = tabs.map(({ isLevelFund }) => (isLevelFund ? LevelFundStackView : InvestFundStackView));
    this.#switch = new TabSwitch(pages, this.viewStack);
    this.#switch.setData([...tabs]);
    this.tabBar.collection = tabs;
    this.tabBar.selectedIndex = -1;
    this.bindSound(this.tabBar, UISound.BTN_MENU);
    this.addL(this.tabBar, 'itemTap', this.#show);
  }

  override update(): void {
    const { params } = this;
    const funcId = toWhole(typeof params === 'object' ? params?.extra?.[0] : params);
    // A later update without new parameters selects the first tab.
    this.params = undefined;
    const place = this.#tabs.findIndex(tab => tab.funcId === funcId);
    this.tabBar.selectedIndex = Math.max(0, place);
    this.#show();
  }

  #show(): void {
    const tab: FundTab | undefined = this.tabBar.selectedItem;
    if (!tab || !this.#switch) return;
    this.panelBottomView.title = tab.label;
    this.#switch.selectedIndex = this.tabBar.selectedIndex;
  }

  protected override removeUI(): void {
    this.tabBar.selectedIndex = -1;
    if (this.#switch) this.#switch.selectedIndex = -1;
    this.#switch?.dispose();
  }
}

/** Tab of a fund with its red point. */
export class FundTabBarItemView extends TabBarItemBase<FundTab> {
  override redPoint(): void {
    const { redCode = 0, data } = this.data ?? {};
    this.bindItem(this, redCode, data && 'id' in data ? [data.id] : []);
  }
}

classes.register('FundView', FundView);
classes.register('FundTabBarItemView', FundTabBarItemView);
