/*
 * Lists the golden equipment that the bag reports as useless, and lets the player dismantle it
 * piece by piece. The window's `update` sets up the cost display and the places that give the
 * item, then fills the list. Each row hands its own piece to `ResolveCon`; the window itself
 * changes no items and refills its list when an event reports a change.
 */
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { DisplayEvent } from '#platform/engine/events';
import type { ItemTap } from '#platform/kit/List';
import type { PartsOf } from '#platform/kit/skin';
import { BagItems } from '#player/bag/BagItems';
import type { Equip } from '#player/items/index';
import { followSource } from '#player/purchases/sources';
import { ResolveCon } from '#player/resolving/ResolveCon';
import { getCostItem } from '#ui/common/costs';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { show } from '#ui/widgets/show';
import type { ShopEquipmentResolveItemSkin, ShopEquipmentResolveWindowSkin } from './skins';

/**
 * ID of the item shown as the cost and used to look up its sources; 0 if the parameter is missing.
 */
const patch = (): number => Data.getSystemParam('GOLD_EQUIP_PATCH') ?? 0;

export interface ShopEquipmentResolveView extends PartsOf<typeof ShopEquipmentResolveWindowSkin> {}

/**
 * Window in which the player dismantles golden equipment that isn't needed. Dismantling gives the item that the
 * equipment shop takes as payment.
 */
export class ShopEquipmentResolveView extends DialogView {
  static override skin = 'ShopEquipmentResolveWindowSkin';
  override modal = false;
  override commands = [Events.equipResolved, Events.itemsChanged];

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.backBtn, this.close);
    // The tapped entry is the ID of a source, as `update` fills this list from `gainSource`.
    this.addL(this.wayList, 'itemTap', ({ data }: DisplayEvent<ItemTap<number>>) =>
      followSource(data.item, patch()),
    );
    this.itemList.scrollV = 0;
  }

  override update(): void {
    this.costView.costForm_1 = '{$0}';
    this.costView.itemId_1 = patch();
    const sources = (getCostItem(patch()) as Equip | undefined)?.gainSource ?? [];
    // Removes the link to this window from the list of places where the player can get the item.
    this.wayList.collection = sources.filter(
      id => Data.getItem('ResSourceData', id)?.linkParam !== 'ShopEquipmentResolveView',
    );
    this.#fill();
  }

  /**
   * Both events refill the list, but only a finished dismantling scrolls it back to the top. Other
   * item changes keep the player's place. The sources stay as `update` set them.
   */
  override command(...[code]: Heard<this>): void {
    if (code === Events.equipResolved) this.itemList.scrollV = 0;
    this.#fill();
  }

  /**
   * Uses the same bag query as `Shop.checkCanResolve`, so the red point and this list follow the
   * same rule. If the bag is missing, the list counts as empty and the image appears instead.
   */
  #fill(): void {
    const useless = BagItems.in?.getUselessGoldEquips() ?? [];
    this.itemList.collection = useless;
    this.itemList.visible = useless.length > 0;
    show(this.emptyImg, !useless.length);
  }
}

export interface ShopEquipmentResolveItemView extends PartsOf<typeof ShopEquipmentResolveItemSkin> {}

export class ShopEquipmentResolveItemView extends ItemView<Equip> {
  static override skin = 'ShopEquipmentResolveItemSkin';

  protected override addUI(): void {
    super.addUI();
    // Reads `data` at the time of the tap, so the piece sent is the one the row holds then.
    // `resolvedEquips` takes a list, hence the array of one.
    this.onTap(this.resolveBtn, () => ResolveCon.in?.resolvedEquips([this.data]));
  }

  override update(): void {
    if (!this.data) return;
    this.goodsItem.data = this.data;
    this.nameTxt.markup = this.data.itemColorName;
    this.resolveView.msgId = 'item_resolve_can_get_2';
    this.resolveView.items = this.data;
  }
}

classes.register('ShopEquipmentResolveView', ShopEquipmentResolveView);
classes.register('ShopEquipmentResolveItemView', ShopEquipmentResolveItemView);
