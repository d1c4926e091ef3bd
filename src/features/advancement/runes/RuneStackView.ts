/*
 * Shows the runes of one equipment slot beside the equipment list, the total power and the runes
 * in the bag. A tap on the equipment runs #showSlot, which stores the chosen slotId in Rune.in.
 * The getter #slot, the one-key requests and both rune tips then read the slot from there. After
 * that, itemsChanged and runesChanged each refresh just the parts they affect.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { DisplayEvent } from '#platform/engine/events';
import type { ItemTap } from '#platform/kit/List';
import { AbsoluteLayout } from '#platform/kit/layout/AbsoluteLayout';
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import type { PartsOf } from '#platform/kit/skin';
import { HeroEquips } from '#player/equipment/HeroEquips';
import type { RuneItem } from '#player/items/RuneItem';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { GoodsItem_Base } from '#ui/widgets/icons/GoodsItem_Base';
import { Red, RUNE_SUIT, Rune } from './Rune';
import type { RuneSlotInfo } from './RuneSlotInfo';
import type { RuneTypeInfo } from './RuneTypeInfo';
import type { RuneMainStackViewSkin } from './skins';

/** Coordinates of the equipment slots in pixels, with four slots on each side. */
const SLOTS = [0, 141, 284, 438].flatMap(y => [
  { x: 0, y },
  { x: 560, y },
]);

/**
 * Merges with the class of the same name, so the parts of the skin are typed fields without
 * separate declarations.
 */
export interface RuneStackView extends PartsOf<typeof RuneMainStackViewSkin> {}

/** Page with the runes of the selected slot and the runes in the bag. */
export class RuneStackView extends StackViewBase {
  static override skin = 'RuneMainStackViewSkin';
  override commands = [Events.itemsChanged, Events.runesChanged];

  /**
   * A stored slotId of 0, as addUI sets it, falls back to slot 1. The result is undefined while
   * Rune.in is missing.
   */
  get #slot(): RuneSlotInfo | undefined {
    return Rune.in?.getSlotInfoById(Rune.in.slotId || 1);
  }

  protected override initUI(): void {
    this.equipList.layout = new AbsoluteLayout(SLOTS);
    this.runeList.layout = new AbsoluteLayout(Rune.LAYOUT);
    this.bagList.layout = new RowLayout({ gap: 11 });
    this.bagList.params = GoodsItem_Base.LIST_STYLE_7;
  }

  protected override addUI(): void {
    super.addUI();
    const { helpBtn, lookBtn, suitBtn, oneKeyBtn, oneKeyUpBtn } = this;
    this.regUI(this, 'ZJ-FWYM');
    this.regUI(oneKeyBtn, 'FW-YJXQAN');
    this.regUI(oneKeyUpBtn, 'FW-YJSJAN');
    this.regGuide('RuneStackView.onOneKeyTap', this.onOneKeyTap);
    this.regGuide('RuneStackView.onOneKeyUpTap', this.onOneKeyUpTap);
    this.equipList.selectedIndex = 0;
    if (Rune.in) Rune.in.slotId = 0;

    this.onTap(oneKeyBtn, this.onOneKeyTap);
    this.onTap(oneKeyUpBtn, this.onOneKeyUpTap);
    this.onTap(helpBtn, () => UI.in.openUI('IntroductionView', { skinName: this.skinName }));
    this.onTap(lookBtn, () => UI.in.openUI('CommonPropView', { propArr: Rune.in?.getTotalAtt() ?? [] }));
    this.onTap(suitBtn, () => UI.in.openUI('CommonSuitView', RUNE_SUIT));
    this.addL(this.equipList, 'itemTap', this.#showSlot);
    // The tapped position is handed over whole, because RuneUseTipView reads the rune from its
    // item. Empty positions open nothing, since the tip would have no rune to show.
    this.addL(this.runeList, 'itemTap', ({ data }: DisplayEvent<ItemTap<RuneTypeInfo>>) => {
      if (!data.item.isEmpty) UI.in.openUI('RuneUseTipView', data.item);
    });
    this.addL(this.bagList, 'itemTap', ({ data }: DisplayEvent<ItemTap<RuneItem>>) =>
      UI.in.openUI('RuneWearTipView', data.item),
    );
  }

  onOneKeyTap(): void {
    if (this.#slot) Rune.in?.reqAutoInleyRuen(this.#slot.slotId);
  }
  onOneKeyUpTap(): void {
    if (this.#slot) Rune.in?.reqAutoLevelUpRuen(this.#slot.slotId);
  }

  override update(): void {
    const slots = HeroEquips.in?.getNormalEquipInfos() ?? [];
    // SLOTS alternates left and right, so the order by slotId decides the place: the first item
    // goes to x 0, the second to x 560, the third to x 0 at y 141. Sorting a copy leaves the array
    // of HeroEquips as it was.
    this.equipList.collection = slots.toSorted((a, b) => a.slotId - b.slotId);
    this.#showSlot();
    this.#showPower();
    this.#showBag();
  }

  override command(...[code]: Heard<this>): void {
    // A change in the bag can also change which button fits. A change of the runes needs no
    // separate call for the button, because #showSlot ends with it.
    if (code === Events.itemsChanged) {
      this.#showBag();
      this.#showButton();
    } else {
      this.#showPower();
      this.#showSlot();
    }
  }

  #showSlot(): void {
    const { slotId = 0 } = this.equipList.selectedItem ?? {};
    // Without selected equipment, the stored slot, the red points and the rune list stay as they
    // are.
    if (!Rune.in || !slotId) return;
    // Has to come before the list is filled, because #slot looks up the slot by this value.
    Rune.in.slotId = slotId;
    this.bindItem(this.oneKeyBtn, Red.INLAY, [slotId]);
    this.bindItem(this.oneKeyUpBtn, Red.RISE, [slotId]);
    this.runeList.collection = this.#slot?.getList();
    this.#showButton();
  }

  #showPower(): void {
    this.powerTxt.text = String(Math.floor(Rune.in?.getTotalPower() ?? 0));
  }

  #showBag(): void {
    const runes = Rune.in?.viewGetBagItems() ?? [];
    this.bagList.collection = runes;
    this.emptyTxt.visible = !runes.length;
  }

  /**
   * Shows the upgrade button if a rune can be upgraded and the bag has no better runes. Otherwise shows the
   * button that inlays runes.
   */
  #showButton(): void {
    // Without a slot this is false, so the inlay button shows. Both buttons lie in the same place,
    // so exactly one may be visible.
    const raises = !!this.#slot?.isBetter && !this.#slot.hasBetter();
    this.oneKeyUpBtn.visible = raises;
    this.oneKeyBtn.visible = !raises;
  }
}

classes.register('RuneStackView', RuneStackView);
