import { classes } from '#platform/core/classes';
import { TabBarItemBase } from '#ui/widgets/tabs/TabBarItemBase';

/** Tab of a shop or of the market. The market's tab has no red point. */
export class ShopTabBarItemView extends TabBarItemBase<{
  type?: number;
  isMarket?: boolean;
  isShowInShop?: boolean;
}> {
  override redPoint(): void {
    const { type, isMarket, isShowInShop } = this.data ?? {};
    this.bindItem(this, !isMarket && isShowInShop && type ? type : 0);
  }
}

classes.register('ShopTabBarItemView', ShopTabBarItemView);
