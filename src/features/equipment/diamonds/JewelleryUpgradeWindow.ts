/*
 * Compares the jewel in a slot with its next level, shows the cost, and sends the request to
 * upgrade or opens the window to replace it. The jewel is read from the suit on each access, so
 * after the server's answer has changed the slot, an update shows the new piece. Events refresh
 * the window only if they concern the bag, this slot or this suit.
 */
import { Data } from '#data/Data';
import { Item } from '#data/items';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { BagItems } from '#player/bag/BagItems';
import type { JewelleryItem } from '#player/items/JewelleryItem';
import { Player } from '#player/Player';
import { costText } from '#ui/common/texts';
import { DialogView } from '#ui/DialogView';
import { UI } from '#ui/UI';
import type { DiamondSuitInfo } from './DiamondSuitInfo';
import type { JewelleryUpgradeWIndowSkin } from './skins';

interface Params {
  readonly info: DiamondSuitInfo;
  readonly slotId: number;
}

/**
 * Prefixes of the skin parts: `update` builds names such as `curItem` and `nextPower` from them.
 */
const SIDES = ['cur', 'next'] as const;

export interface JewelleryUpgradeWindow extends PartsOf<typeof JewelleryUpgradeWIndowSkin> {}

/** Window that upgrades or replaces the jewellery in a slot. */
export class JewelleryUpgradeWindow extends DialogView<Params> {
  static override skin = 'JewelleryUpgradeWIndowSkin';
  override centerOffsetV = 0;
  override commands = [
    Events.redJewelChanged,
    Events.colourJewelChanged,
    Events.jewelRaised,
    Events.itemsChanged,
  ];
  /**
   * Stays 0 until the window opens. `getItem` returns `undefined` for 0, so `update` then does
   * nothing.
   */
  private _slotId = 0;

  get #jewel(): JewelleryItem | undefined {
    return this.params?.info.getItem(this._slotId) as JewelleryItem | undefined;
  }

  protected override onOpen(): void {
    this._slotId = this.params?.slotId ?? 0;
  }

  protected override initUI(): void {
    // Hides the check box and the name of the cells, as the window has its own name labels.
    this.curItem.setIsChoose(false);
    this.nextItem.setIsChoose(false);
  }

  protected override addUI(): void {
    super.addUI();
    const { upgradeBtn, replaceBtn } = this;
    this.onTap(upgradeBtn, () => Player.in?.hall.reqLevelUpJewelry(this._slotId));
    this.onTap(replaceBtn, () => {
      // Passes the quality of the present jewel on to the selection window; an empty slot opens
      // nothing.
      if (this.#jewel) UI.in.openUI('DiamondInlayChooseWindow', this.#jewel.quality);
    });
  }

  override update(): void {
    const jewel = this.#jewel;
    if (!jewel) return;
    // Without a row for the jewel, `nextItemId` becomes -1, which leads to the `maxLv` state
    // below.
    const {
      nextItemId = -1,
      costItemId = 0,
      costNumber = 0,
    } = Data.getJewelrySynthesisLvData(jewel.id) ?? {};
    const next =
      nextItemId > -1 ? (Item.getItemObject(0, nextItemId) as JewelleryItem | undefined) : undefined;
    this.currentState = next ? 'normal' : 'maxLv';
    this.nextItem.setIsNext(!!next);
    for (const side of SIDES) {
      // At the highest level, the right side repeats the present jewel, because the `maxLv` state
      // keeps that side visible.
      const shown = side === 'next' ? (next ?? jewel) : jewel;
      this[`${side}Item`].data = shown;
      this[`${side}Name`].markup = shown.itemColorName;
      this[`${side}Power`].text = Msg.getPHE('item_tip_power_desc', shown.ability);
      this[`${side}Prop`].text = shown.getPropDes();
    }
    // Without a next level there is no cost, and the state has already removed both cost labels.
    if (!next) return;
    const held = BagItems.in?.getItemNumByItemId(costItemId) ?? 0;
    const material = Item.getItemObject(0, costItemId)?.name ?? '';
    this.desc.markup = Msg.getPHE('jewellery_des', costNumber, material);
    this.num.markup = `(${costText(held, costNumber, 1)})`;
  }

  override command(...[code, data]: Heard<this>): void {
    // A change in the bag can alter the amount of material held, so it counts without a check.
    // `jewelRaised` carries a slot ID, the two slot events carry a suit ID; the latter also
    // refresh the window when the other slot of the suit changes.
    const isShown =
      code === Events.itemsChanged ||
      (code === Events.jewelRaised ? data.slotId === this._slotId : data.id === this.params?.info.id);
    if (isShown) this.update();
  }
}

// The window is opened under this name.
classes.register('JewelleryUpgradeWindow', JewelleryUpgradeWindow);
