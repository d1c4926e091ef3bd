/*
 * Lets the player choose how many power items to use, and lists the sources of the item. `update`
 * derives the allowed range from the bag and the item's row, and `#use` sends the chosen number to
 * the tower. When the bag's stock of this item changes, the whole window is updated.
 */
import { Data } from '#data/Data';
import { ItemUtils } from '#data/ItemUtils';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import type { Heard } from '#platform/core/heard';
import { pauseTaps } from '#platform/core/remote/answers';
import type { DisplayEvent } from '#platform/engine/events';
import type { ItemTap } from '#platform/kit/List';
import type { PartsOf } from '#platform/kit/skin';
import { BagItems } from '#player/bag/BagItems';
import { openSource } from '#player/purchases/sources';
import { getCostItem } from '#ui/common/costs';
import { DialogView } from '#ui/DialogView';
import { forBoth, kindOf, towerOf } from './kinds';
import type { DarkTowerUseItemWindowSkin } from './skins';

export interface TowerUseItemView extends PartsOf<typeof DarkTowerUseItemWindowSkin> {}

/** Window in which the player uses power items, and sees where to get them. */
export class TowerUseItemView extends DialogView {
  override autoClose = true;
  override commands = [Events.itemsChanged];

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.useBtn, this.#use);
    this.addL(this.sourceList, 'itemTap', this.#onSource);
    const { addBtn, addBtn_Ten } = this.stepNumView;
    for (const button of [addBtn, addBtn_Ten]) if (button) this.addL(button, 'tap', this.#explainLimit);
  }

  get #held(): number {
    return BagItems.in?.getItemNumByItemId(kindOf(this).itemId) ?? 0;
  }

  override update(): void {
    const { itemId } = kindOf(this);
    const row = Data.getItem('ItemData', itemId);
    const held = this.#held;
    // A missing limit or 0 means no limit, so the number held decides.
    const limit = Data.getSystemParam('ITEM_USE_NUM_LIMIT') || Number.POSITIVE_INFINITY;
    // With 30 items held and a limit of 20, the maximum is 20. Items that are not `isBatch` have a
    // maximum of 1. With none held, maximum, minimum and number are all 0.
    this.stepNumView.maximum = Math.min(held, row?.isBatch ? limit : 1);
    const least = Math.min(1, held);
    this.stepNumView.minimum = least;
    this.stepNumView.num = least;
    // Merges the item's stacks in the bag for display. If there are none, a plain item from the
    // table stands in for them.
    this.item.data = held ? ItemUtils.mergeItems(BagItems.in?.getItemsByItemId(itemId)) : getCostItem(itemId);
    this.sourceList.collection = row?.gainSource ?? [];
  }

  override command(...[, { itemIds }]: Heard<this>): void {
    // Changes of other items are ignored. An update would set the number that the player has
    // chosen back to the minimum.
    if (itemIds.includes(kindOf(this).itemId)) this.update();
  }

  #use(): void {
    // Without items, a message appears and no request is sent, so the taps are not paused either.
    if (!this.#held) {
      Prompt.msgId('common_item_un_enough', getCostItem(kindOf(this).itemId)?.itemTipsColorName ?? '');
      return;
    }
    pauseTaps();
    towerOf(this)?.reqUseItem(this.stepNumView.displayNum);
  }

  #onSource({ data }: DisplayEvent<ItemTap<number>>): void {
    const source = Data.getItem('ResSourceData', data.item);
    // A source that leads nowhere does nothing, and the window stays open.
    if (!source?.linkType) return;
    openSource(source, 'ItemEquipTip');
    this.close();
  }

  /** Shows a message if the player tries to select several items, but only one can be used at a time. */
  #explainLimit(): void {
    const isBatch = Data.getItem('ItemData', kindOf(this).itemId)?.isBatch;
    if (!isBatch) Prompt.msgId('item_is_not_batch');
  }
}

forBoth('UseItemView', TowerUseItemView, 'UseItemWindowSkin');
declare module '#platform/core/classes' {
  interface Classes extends Record<`${'Dark' | 'Soul'}TowerUseItemView`, typeof TowerUseItemView> {}
}
