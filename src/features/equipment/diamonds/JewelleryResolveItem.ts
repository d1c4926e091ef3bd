/*
 * Shows a piece of jewellery with an optional arrow, check box and name. Two flags decide which of
 * these parts are visible; the setters store them and `initUI` applies them once the skin exists,
 * so owners may call the setters at any time. The dismantling list uses the cell with its check
 * box, the upgrade window without.
 */
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import type { Item } from '#player/items/Item';
import { ItemView } from '#ui/ItemView';
import { show } from '#ui/widgets/show';
import type { JewelleryResolveItemSkin } from './skins';

/**
 * Merges with the class below and gives it the types of the skin parts, without any code at run
 * time.
 */
export interface JewelleryResolveItem extends PartsOf<typeof JewelleryResolveItemSkin> {}

/** Cell of a piece of jewellery. The cell can have a check box. */
export class JewelleryResolveItem extends ItemView<Item | undefined> {
  static override skin = 'JewelleryResolveItemSkin';
  #isNext = false;
  #isChoice = true;

  /** Shows or hides the arrow that marks the result of an upgrade. */
  setIsNext(isNext: boolean): void {
    this.#isNext = isNext;
    this.#showParts();
  }
  setIsChoose(isChoice: boolean): void {
    this.#isChoice = isChoice;
    this.#showParts();
  }

  #showParts(): void {
    // Without a skin there are no parts to change yet. The flags are kept, and `initUI` calls this
    // method again.
    if (!this.hasSkin) return;
    this.markImg.visible = this.#isNext;
    show(this.checkBox, this.#isChoice);
    show(this.nameTxt, this.#isChoice);
  }

  protected override onSelected(selected: boolean): void {
    super.onSelected(selected);
    // The check box only mirrors the selection of the list cell.
    this.checkBox.selected = selected;
  }

  protected override initUI(): void {
    // Takes over a selection that was made before the skin existed.
    this.checkBox.selected = this.selected;
    this.#showParts();
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.goodsItem.data = data;
    this.nameTxt.markup = data.itemColorName;
  }
}

classes.register('JewelleryResolveItem', JewelleryResolveItem);
