/*
 * Lists the player's items that can be donated, and below them the sources for getting more. The
 * sources come from the static item data and are filled in once, while the donations come from the
 * bag and are read again when the items change. A row uses up its stack through BagItems and
 * leaves the list alone; the list catches up through the itemsChanged event.
 */
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { DisplayEvent } from '#platform/engine/events';
import type { ItemTap } from '#platform/kit/List';
import type { PartsOf } from '#platform/kit/skin';
import { BagItems } from '#player/bag/BagItems';
import type { Item } from '#player/items/Item';
import { followSource } from '#player/purchases/sources';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { show } from '#ui/widgets/show';
import { DONATION_ITEMS } from './PartyOfferings';
import type { GuildDonateWindowItemSkin, GuildDonateWindowViewSkin } from './skins';

/** ID of the item whose sources are listed in the window. */
const SOUGHT = 318;

export interface GuildDonateWindowView extends PartsOf<typeof GuildDonateWindowViewSkin> {}

/** Window with the items that the player can donate, and the places where more of them can be found. */
export class GuildDonateWindowView extends DialogView {
  static override skin = 'GuildDonateWindowViewSkin';
  override commands = [Events.itemsChanged];

  protected override addUI(): void {
    super.addUI();
    // An unknown item, or one without sources, gives an empty list.
    this.sourceList.collection = Data.getItem('ItemData', SOUGHT)?.gainSource ?? [];
    this.onTap(this.backBtn, () => this.close());
    // The tapped source is a number. The window closes before the source is followed, so that it
    // isn't in the way of where the source leads.
    this.addL(this.sourceList, 'itemTap', ({ data }: DisplayEvent<ItemTap<number>>) => {
      this.close();
      followSource(data.item, SOUGHT);
    });
  }

  override update(): void {
    this.#showDonations();
  }

  /**
   * The event's code needs no check, because commands names a single event.
   */
  override command(): void {
    this.#showDonations();
  }

  /**
   * The scroller and the group for an empty bag exclude each other: exactly one of them is shown.
   * A missing BagItems counts as an empty bag.
   */
  #showDonations(): void {
    const items = BagItems.in?.getItemsBySubType(DONATION_ITEMS) ?? [];
    this.donateList.collection = items;
    show(this.scroller, items.length > 0);
    show(this.emptyGroup, !items.length);
  }
}

export interface GuildDonateWindowItem extends PartsOf<typeof GuildDonateWindowItemSkin> {}

/** A stack of items that can be donated. The player donates the whole stack. */
export class GuildDonateWindowItem extends ItemView<Item> {
  static override skin = 'GuildDonateWindowItemSkin';

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.donateBtn, () => {
      // Takes idx and num at the moment of the tap, so the amount is that of the stack the row
      // holds then.
      if (this.data) BagItems.in?.useItemIndex(this.data.idx, this.data.num);
    });
  }

  override update(): void {
    if (!this.data) return;
    const { name, num, misc } = this.data;
    this.goodsItem.data = this.data;
    this.nameTxt.text = Msg.getPHE('common_item_num_txt', name, num);
    // Worth of the whole stack, with the worth of one item in the first entry of misc. Five items
    // with a misc of [20] show 100; without misc the worth is 0.
    this.worthTxt.text = num * (misc?.[0] ?? 0);
  }
}

classes.register('GuildDonateWindowView', GuildDonateWindowView);
classes.register('GuildDonateWindowItem', GuildDonateWindowItem);
