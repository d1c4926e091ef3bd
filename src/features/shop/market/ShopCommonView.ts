/*
 * Shows one shop's offers in its own window, with the shop given by the parameters it is opened
 * with. Opening passes the shop's ID to `enterShop`, and `update` then draws the title, the purse
 * and the offers from `offersOf`. The window keeps no copy of the offers, so each update reads
 * them anew.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { PanelView } from '#ui/PanelView';
import { UI } from '#ui/UI';
import { enterShop, offersOf } from './pages';
import { forgetLocated, type Located, layOutOffers, showOffers, showPurse } from './showOffers';
import type { ShopCommonViewSkin } from './skins';

interface Params {
  readonly id: number;
  readonly label: string;
  /** Names of the windows that open when this window closes. */
  readonly closeShowUI?: readonly string[];
  readonly locateItem?: Located;
}

/**
 * Merges the skin's parts into the class's type, so `itemList` and `panelBottomView` are typed
 * without being declared as fields.
 */
export interface ShopCommonView extends PartsOf<typeof ShopCommonViewSkin> {}

/** Window of a single shop that isn't a page of another shop window. */
export class ShopCommonView extends PanelView<Params> {
  static override skin = 'ShopCommonViewSkin';
  override commands = [
    Events.shopKnown,
    Events.shopRenewed,
    Events.shopBought,
    Events.levelChanged,
    Events.vipLevelChanged,
  ];

  protected override onOpen(): void {
    if (this.params?.id) enterShop(this.params.id);
  }

  protected override initUI(): void {
    layOutOffers(this.itemList);
  }

  protected override addUI(): void {
    super.addUI();
    this.itemList.scrollV = 0;
  }

  override update(): void {
    if (!this.params) return;
    const { id, label, locateItem } = this.params;
    this.panelBottomView.title = label;
    showPurse(this, id);
    showOffers(this.itemList, offersOf(id), locateItem);
  }

  protected override removeUI(): void {
    forgetLocated();
  }

  /**
   * Opens the windows in the order of the list. Without parameters or without a list, nothing
   * opens.
   */
  protected override onClose(): void {
    const views = this.params?.closeShowUI ?? [];
    for (const view of views) UI.in.openUI(view);
  }
}

classes.register('ShopCommonView', ShopCommonView);
