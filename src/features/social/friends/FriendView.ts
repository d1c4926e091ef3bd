import { classes, use } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { TabWindow } from '#ui/TabWindow';
import { pages } from './pages';
import type { FriendViewSkin } from './skins';

const SHOP = 3003;

export interface FriendView extends Pick<PartsOf<typeof FriendViewSkin>, 'shopBtn'> {}

/** Window with pages for followed players, followers, blocked players and recommended players. */
export class FriendView extends TabWindow {
  static override skin = 'FriendViewSkin';

  protected override get pages() {
    return Object.values(pages);
  }

  protected override addUI(): void {
    super.addUI();
    this.bindItem(this.shopBtn, use('RedManager')?.SHOP_TAG_3003 ?? 0);
    this.onTap(this.shopBtn, () => use('Player')?.shop?.openShopUI(SHOP));
  }
}

classes.register('FriendView', FriendView);
