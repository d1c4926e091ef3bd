/*
 * Fills a row of the source list from the source whose ID is the row's data, and hides the row
 * while that source leads nowhere. A one-yuan purchase can change where a source leads, which is
 * why the row listens for it.
 */
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { show } from '#ui/widgets/show';
import type { MaterialSourceItemSkin } from './skins';
import { functionOf, ONE_YUAN } from './sources';

export interface MaterialSourceItem extends PartsOf<typeof MaterialSourceItemSkin> {}

/** Row that shows where the player can obtain an item. */
export class MaterialSourceItem extends ItemView<number> {
  static override skin = 'MaterialSourceItemSkin';
  override commands = [Events.oneYuanBought];

  override update(): void {
    const source = Data.getItem('ResSourceData', this.data);
    if (!source) return;
    const functionId = functionOf(source.functionId);
    // A source without a feature ID yields 0 here, not undefined, so its row stays visible and
    // falls back to the source's own name below.
    this.visible = this.inLayout = functionId !== undefined;
    const row = Data.getItem('OpenFunctionData', functionId ?? 0);
    show(this.icon, !!row?.icon);
    this.updateImage(this.icon, ConstD.getOpenFunctionIcon(String(row?.icon ?? '')));
    this.getWayName.text = row?.name ?? source.name;
  }

  override command(): void {
    if (Data.getItem('ResSourceData', this.data)?.functionId === ONE_YUAN[0]) this.update();
  }
}

classes.register('MaterialSourceItem', MaterialSourceItem);
