/*
 * Shows the selected slot of the spirit with its level, attributes and costs, and sends the
 * request to strengthen it. `SpiritSlotList` owns the selection and calls back into `#showSlot`,
 * which fills the details from the slot's `strengthenInfo`. A tap changes nothing locally; the
 * panel is redrawn when the matching event reaches `command`. The purchase helper at the end is
 * exported for use by other windows too.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { BagItems } from '#player/bag/BagItems';
import { CommonUtils } from '#ui/CommonUtils';
import { FontMerge } from '#ui/FontMerge';
import { UI } from '#ui/UI';
import { View } from '#ui/View';
import { styled } from '#ui/widgets/attributes/styled';
import { Red, SpiritCon } from './SpiritCon';
import type { SpiritSlotInfo } from './SpiritSlotInfo';
import { SpiritSlotList } from './SpiritSlotList';
import type { SpiritStrengthenViewSkin } from './skins';

/** Style ID of the attribute lines. */
const LINE = 58;
const CELL_RED = 20_821;

export interface SpiritStrengthenView extends PartsOf<typeof SpiritStrengthenViewSkin> {}

/** Panel in which the player strengthens the spirit's slots. */
export class SpiritStrengthenView extends View {
  static override skin = 'SpiritStrengthenViewSkin';
  override commands = [
    Events.spiritsLoaded,
    Events.spiritEquipWorn,
    Events.spiritEquipStrengthened,
    Events.spiritSoulRaised,
  ];
  readonly #slots = new SpiritSlotList(this, CELL_RED, () => this.#showSlot());

  get #slot(): SpiritSlotInfo | undefined {
    return this.#slots.selected;
  }

  protected override initUI(): void {
    this.slotItem.isShowRedPoint = false;
  }

  protected override addUI(): void {
    super.addUI();
    this.#slots.open();
    this.onTap(this.upGradeBtn, this.onTapUpGrade);
    // Without a selected slot both values are undefined, and the default parameters of
    // `buyMissing` turn them into 0.
    this.onTap(this.getLinkBtn, () => {
      const { strengthenItem, costNum } = this.#slot?.strengthenInfo ?? {};
      buyMissing(strengthenItem, costNum);
    });
    this.regUI(this, 'XS-LB-QH');
    this.regUI(this.upGradeBtn, 'XS-LB-QHAN');
    this.regGuide('SpiritStrengthenView.onTapUpGrade', this.onTapUpGrade);
  }

  onTapUpGrade(): void {
    if (this.#slot) SpiritCon.in?.upSpiritEquipSlot(this.#slot.id);
  }

  /** Selects a slot. If `slotId` is 0, the selection doesn't change. */
  setSlotSelected(slotId: number): void {
    this.#slots.want(slotId);
  }

  override update(): void {
    this.#slots.show();
  }

  #showSlot(): void {
    // Must come before the early return, so that a panel without a slot still changes to
    // `empty_state`.
    this.invalidateState();
    const slot = this.#slot;
    if (!slot) return;
    const { id, spiritEquip, strengthenInfo } = slot;
    const { lv, nextLv, ability, attsWithNext, strengthenItem, costNum } = strengthenInfo;
    this.bindItem(this.upGradeBtn, Red.STRENGTHEN, [id]);
    this.slotItem.data = slot;
    this.nameTxt.markup = spiritEquip?.itemColorName ?? '';
    this.levelTxt.text = Msg.getPHE('spirit_strenthen_lv', `+${lv}`);
    this.abilityTxt.text = `${Msg.getPHE('common_ability')}:${Math.round(ability)}`;
    // Each line pairs the current value with the gain: 100 now and 120 at the next level give
    // `value` 100 and `extraValue` 20. An attribute that only the next level has starts from 0.
    this.propList.collection = styled(attsWithNext, LINE);
    this.curLvTxt.text = FontMerge.getKey('level_3', lv);
    // At the last level `nextLv` is 0, but `full_state` removes this label.
    this.nextLvTxt.text = FontMerge.getKey('level_3', nextLv);
    this.costView.itemId_1 = strengthenItem;
    this.costView.costNum_1 = costNum;
  }

  protected override getCurrentState(): string {
    const slot = this.#slot;
    // A slot without equipment looks the same as no slot at all, whatever its level.
    if (!slot?.spiritEquip) return 'empty_state';
    return slot.strengthenInfo.isFullLevel ? 'full_state' : 'normal_state';
  }

  override command(...[code, event]: Heard<this>): void {
    if (code === Events.spiritsLoaded) this.update();
    else if (this.#slots.onChange(event) && code !== Events.spiritSoulRaised) {
      if (code === Events.spiritEquipStrengthened) this.#slots.flash();
      this.#showSlot();
    }
  }
}

/**
 * Opens the window in which the player can buy missing items. `num` is the number of required items, including those in
 * the bag.
 */
export function buyMissing(itemId = 0, num = 0): void {
  const held = BagItems.in?.getItemNumByItemId(itemId) ?? 0;
  // With 10 required and 4 in the bag, the window is asked for 6.
  UI.in.openUI('BuyMaterialWindow', { item: CommonUtils.getCostItem(itemId), num: num - held });
}

classes.register('SpiritStrengthenView', SpiritStrengthenView);
