/*
 * Joins the equipment page and the item page in one tabbed window. The interface merges with the
 * class and gives it the typed parts of the skin.
 */
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { TabWindow } from '#ui/TabWindow';
import { BagEquipView } from './BagEquipView';
import { BagItemView } from './BagItemView';
import type { BagViewSkin } from './skins';

export interface BagView extends PartsOf<typeof BagViewSkin> {}

export class BagView extends TabWindow {
  static override skin = 'BagViewSkin';

  protected override get pages() {
    return [BagEquipView, BagItemView];
  }
}

classes.register('BagView', BagView);
