import { use } from '#platform/core/classes';
import type { Button } from '#platform/kit/Button';
import type { UIView } from '#ui/UIView';
import type { View } from '#ui/View';
import { show } from '#ui/widgets/show';

/** Binds a button to a mode's shop page and its red point. Hides the button if the tables have no such page. */
export function bindShop(view: UIView | View, button: Button, tag: number): void {
  const shop = use('Player')?.shop;
  const page = shop?.getPageInfo(tag);
  show(button, !!page);
  if (!page) return;
  view.onTap(button, () => shop?.openShopUI(tag));
  if ('type' in page && page.type) view.bindItem(button, page.type);
}
