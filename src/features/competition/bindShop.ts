import type { Button } from '#platform/kit/Button';
import { Player } from '#player/Player';
import type { UIView } from '#ui/UIView';
import type { View } from '#ui/View';

/**
 * Makes a button open a page of the shop and show the red point of this page. `tag` identifies the page. A
 * tap plays no sound.
 */
export function bindShop(view: UIView | View, button: Button, tag: number): void {
  const shop = Player.in?.shop;
  const page = shop?.getPageInfo(tag);
  view.addL(button, 'tap', () => shop?.openShopUI(tag));
  if (page && 'type' in page && page.type) view.bindItem(button, page.type);
}
