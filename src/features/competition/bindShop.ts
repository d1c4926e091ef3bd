import { use } from '#platform/core/classes';
import type { Button } from '#platform/kit/Button';
import type { UIView } from '#ui/UIView';
import type { View } from '#ui/View';

/** Binds a button to a mode's shop page and its red point, without a tap sound. */
export function bindShop(view: UIView | View, button: Button, tag: number): void {
  const shop = use('Player')?.shop;
  const page = shop?.getPageInfo(tag);
  view.addL(button, 'tap', () => shop?.openShopUI(tag));
  if (page && 'type' in page && page.type) view.bindItem(button, page.type);
}
