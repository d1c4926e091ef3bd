import { Data } from '#data/Data';
import * as Events from '#framework/events';
import type { Heard } from '#platform/core/heard';
import type { DisplayEvent } from '#platform/engine/events';
import type { ItemTap } from '#platform/kit/List';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import { BagItems } from '../bag/BagItems';
import { followSource } from '../purchases/sources';
import type { resolveWindow } from './skin';

export interface ResolveWindow extends PartsOf<ReturnType<typeof resolveWindow>> {}

/**
 * Window in which the player dismantles unused items of one sub-type. Links lead to the sources of these items.
 */
export abstract class ResolveWindow extends DialogView {
  protected abstract readonly subType: number;
  /**
   * Name of the system parameter that lists where the player can obtain the items. It contains IDs from
   * `ResSourceData`.
   */
  protected abstract readonly sourcesParam: 'GOD_EQUIP_GET_WAY_LIST' | 'REBIRTH_EQUIP_GET_WAY_LIST';
  override commands = [Events.itemsChanged];

  protected override addUI(): void {
    super.addUI();
    this.addL(this.getWayList, 'itemTap', ({ data }: DisplayEvent<ItemTap<number>>) =>
      followSource(data.item),
    );
  }

  override update(): void {
    this.#showItems();
    this.getWayList.collection = Data.getSystemParam(this.sourcesParam);
  }

  override command(...[, { itemIds }]: Heard<this>): void {
    if (itemIds.some(id => Data.getItem('ItemData', id)?.subType === this.subType)) this.#showItems();
  }

  #showItems(): void {
    const items = BagItems.in?.getItemsBySubType(this.subType) ?? [];
    this.itemList.collection = items;
    this.noItemImg.visible = !items.length;
  }
}
