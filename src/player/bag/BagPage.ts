/*
 * Fills a list with the visible items of one bag page, which a subclass names in `page`. The list
 * is bound once to `items`. After that, `update` replaces the content of this collection from
 * `BagItems`, and `command` calls it when a changed item belongs to the page.
 */
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import type { EventCode } from '#platform/core/App';
import type { Heard } from '#platform/core/heard';
import type { List } from '#platform/kit/List';
import { ListCollection } from '#platform/kit/ListCollection';
import { StackViewBase } from '#ui/StackViewBase';
import type { Item } from '../items';
import { BagItems } from './BagItems';

/** Base class of the bag's pages. Lists the items of a page, usable ones first. */
export abstract class BagPage extends StackViewBase {
  override commands: EventCode[] = [Events.itemsChanged];
  declare readonly itemList: List;
  protected abstract readonly page: number;
  protected readonly items = new ListCollection<Item>();

  protected override initUI(): void {
    this.itemList.collection = this.items;
  }

  protected override addUI(): void {
    super.addUI();
    this.itemList.scrollV = 0;
  }

  override update(): void {
    this.items.replaceAll(BagItems.in?.getDisplayItemsByPage(this.page, true));
  }

  override command(...[code, data]: Heard<this>): void {
    // Looks up the page in the item data, not in the bag, so removing the last item of an ID also
    // refreshes the list.
    const isOnPage = (id: number) => Data.getItem('ItemData', id)?.listType === this.page;
    if (code === Events.itemsChanged && data.itemIds.some(isOnPage)) this.update();
  }
}
