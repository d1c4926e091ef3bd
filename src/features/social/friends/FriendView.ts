import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { RedManager } from '#ui/red/RedManager';
import { TabWindow } from '#ui/TabWindow';
import { pages } from './pages';
import type { FriendViewSkin } from './skins';

/** ID of the shop for friends. */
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
    this.bindItem(this.shopBtn, RedManager.SHOP_TAG_3003 ?? 0);
    this.onTap(this.shopBtn, () => Player.in?.shop?.openShopUI(SHOP));
  }
}

classes.register('FriendView', FriendView);
