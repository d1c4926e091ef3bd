/*
 * Shows the equipment tab of the bag on top of the list handling in `BagPage`. The count of used
 * slots is redrawn with the list and when the server reports new room, and it takes the slots from
 * `BagItems` and the pieces from `this.items`. The two buttons only open other windows, which do
 * the buying and dismantling.
 */
import { BagTab } from '#data/itemKinds';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import { UI } from '#ui/UI';
import { GoodsItem_Base } from '#ui/widgets/icons/GoodsItem_Base';
import { BagItems, RED_RESOLVE } from './BagItems';
import { BagPage } from './BagPage';
import type { BagEquipViewSkin } from './skins';

/** `funcId` of the button that dismantles equipment. */
const RESOLVING = 50011;

/**
 * Merges with the class of the same name, so the skin's parts are typed as members without fields
 * that would overwrite them.
 */
export interface BagEquipView extends PartsOf<typeof BagEquipViewSkin> {}

/**
 * Page with the equipment in the bag and the number of used bag slots. Its buttons add slots or dismantle
 * equipment.
 */
export class BagEquipView extends BagPage {
  static override skin = 'BagEquipViewSkin';
  protected override readonly page = BagTab.EQUIPMENT;
  override commands = [Events.itemsChanged, Events.bagRoomKnown, Events.bagRoomBought];

  protected override initUI(): void {
    this.itemList.params = GoodsItem_Base.LIST_STYLE_3;
    this.itemList.layout = new GridLayout({ columns: 6, gap: 12, pad: 4 });
    super.initUI();
  }

  protected override addUI(): void {
    super.addUI();
    this.regUI(this, 'BB-ZB');
    this.regUI(this.resolveBtn, 'BB-ZB-RLAN');
    this.regFunc(this.resolveBtn, RESOLVING);
    this.bindItem(this.resolveBtn, RED_RESOLVE);
    this.onTap(this.addBtn, this.#onAdd);
    this.onTap(this.resolveBtn, this.#onResolve);
  }

  override update(): void {
    super.update();
    this.#showCapacity();
  }

  override command(...heard: Heard<this>): void {
    const [code, data] = heard;
    super.command(...heard);
    // A purchase is also announced when it fails, with the error code as `result`. Only 0 means
    // that the capacity has changed. `itemsChanged` is left to the base class.
    if (code === Events.bagRoomKnown || (code === Events.bagRoomBought && !data.result)) this.#showCapacity();
  }

  #showCapacity(): void {
    // Without a bag component the capacity counts as 0.
    const grids = BagItems.in?.getBagCapability(this.page) ?? 0;
    this.capacityTxt.markup = Msg.getPHE('round_challenge_power_desc', this.items.length, grids);
  }

  #onAdd(): void {
    const bag = BagItems.in;
    if (!bag) return;
    // Once all purchases are used up, a message replaces the window.
    if (bag.buyTimes >= bag.maxBuyTimes) Prompt.msgId('bag_open_slot_max');
    else UI.in.openUI('OpenSlotView');
  }

  #onResolve(): void {
    UI.in.openUI('ResolveView', undefined, 'BagView');
  }
}

classes.register('BagEquipView', BagEquipView);
