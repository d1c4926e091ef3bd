/*
 * Defines tabs that differ from their base class in the label or the red point, and registers them
 * by name. The overrides read the tab's current `data`, which can be missing; they then set an
 * empty label and drop the point or bind 0, so that nothing of earlier data stays.
 */
import { classes } from '#platform/core/classes';
import { TAB_CORNER, TabBarItem2 } from '../widgets/tabs/TabBarItem2';
import { TabBarItemBase } from '../widgets/tabs/TabBarItemBase';

/** Activities of a group that opens with the server. */
class ServerOpenSubTabBarRender extends TabBarItemBase<{ name: string; openId: number; activityId: number }> {
  override updateLabel(): void {
    this.labelDisplay.text = this.data?.name ?? '';
  }

  override redPoint(): void {
    if (this.data) this.bindItem(this, 10301, [this.data.openId, this.data.activityId]);
    else this.unbindItem(this);
  }
}

/** Pages of a shop. The market's tab has no point. */
class ShopTabBarItemView extends TabBarItemBase<{
  type?: number;
  isMarket?: boolean;
  isShowInShop?: boolean;
}> {
  override redPoint(): void {
    const { type, isMarket, isShowInShop } = this.data ?? {};
    // The type of the page is also the number of its point. The market, a page not shown in the
    // shop, a missing type and a missing record all bind 0.
    this.bindItem(this, !isMarket && isShowInShop && type ? type : 0);
  }
}

class TabBarItem_Talent extends TabBarItemBase<{ talentType: number }> {
  override redPoint(): void {
    if (this.data) this.bindItem(this, 31300, [this.data.talentType]);
    else this.unbindItem(this);
  }
}

/**
 * Changes nothing, but gives the base class a name of its own under which it is registered.
 */
class TabBarItem_FirstRecharge extends TabBarItemBase {}

class GroupPurchaseTabBtn extends TabBarItem2 {
  override updateLabel(): void {
    this.labelDisplay.text = (this.data as { tabName?: string } | undefined)?.tabName ?? '';
  }

  override redPoint(): void {
    const record = this.data;
    // This point is set with `regRed`, so it has to be removed with `unregRed`, not with
    // `unbindItem` as in the tabs above.
    if (record) this.regRed(this, 32009, record.hasReward, record, [], ...TAB_CORNER);
    else this.unregRed(this);
  }
}

const tabs = {
  ServerOpenSubTabBarRender,
  ShopTabBarItemView,
  TabBarItem_Talent,
  TabBarItem_FirstRecharge,
  GroupPurchaseTabBtn,
};
for (const [name, type] of Object.entries(tabs)) classes.register(name, type);

type Tabs = typeof tabs;
declare module '#platform/core/classes' {
  interface Classes extends Tabs {}
}
