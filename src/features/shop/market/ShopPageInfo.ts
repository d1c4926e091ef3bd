import { classes } from '#platform/core/classes';
import type { RandomShopRefreshData } from './tables';

/** A shop. It is a page in a window with several shops, or has its own window. */
export class ShopPageInfo {
  readonly isMarket = false;
  readonly id: number;
  readonly label: string;
  readonly sortId: number;
  readonly isShowInShop: boolean;
  readonly uiPosition: number;
  /** ID of the game feature that must be open to show the shop. The offers are requested when this feature opens. */
  readonly funcId: number | undefined;
  /** Same as `funcId`, but 0 if the shop needs no game feature. */
  readonly needFunction: number;
  readonly currencyType: number;
  readonly itemType: number;
  readonly conditionType: number;
  readonly showText: string;
  /** Code of the red point on the shop's tab. */
  readonly type: number;

  constructor(readonly row: Readonly<RandomShopRefreshData>) {
    this.id = row.id || 0;
    this.label = row.name ?? '';
    this.sortId = row.sortId ?? 0;
    this.isShowInShop = !!row.isShowInShop;
    this.uiPosition = row.uiPosition ?? 0;
    this.funcId = row.needFunction;
    this.needFunction = row.needFunction ?? 0;
    this.currencyType = row.moneyType ?? 0;
    this.itemType = row.itemType ?? 0;
    this.conditionType = row.conditionType ?? 0;
    this.showText = row.showText ?? '';
    this.type = row.redTriggerType ?? 0;
  }
}

/** Page of the market. It has no row in `RandomShopRefreshData`. */
export interface MarketPage {
  readonly isMarket: true;
  readonly id?: undefined;
  readonly label: string;
}

export type ShopPage = ShopPageInfo | MarketPage;

classes.register('com.ShopPageInfo', ShopPageInfo);
