/*
 * Offers the pieces that can be consumed for one slot and reports the player's picks through
 * `godMaterialChosen`. The list itself holds the selection. `#show` refills it while keeping the
 * picks that still exist, whereas taps and `#fill` change the selected indexes directly. All of
 * these paths end in `#showCount`, so the displayed count follows the selection.
 */
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { DisplayEvent } from '#platform/engine/events';
import type { ItemTap } from '#platform/kit/List';
import type { PartsOf } from '#platform/kit/skin';
import type { Equip } from '#player/items/Equip';
import { costText } from '#ui/common/texts';
import { DialogView } from '#ui/DialogView';
import { GodEquipCon } from './GodEquipCon';
import type { GodEquipSlotInfo } from './GodEquipSlotInfo';
import type { GodArmsChooseWindowSkin } from './skins';

interface Params {
  readonly slotInfo: GodEquipSlotInfo;
  readonly select?: readonly Equip[];
}

/**
 * Merges the types of the skin's parts into the class, so `itemList`, `costTxt` and the others are
 * typed without being declared one by one.
 */
export interface GodArmsChooseWindow extends PartsOf<typeof GodArmsChooseWindowSkin> {}

/** Window in which the player selects the equipment that a grade upgrade consumes. */
export class GodArmsChooseWindow extends DialogView<Params> {
  static override skin = 'GodArmsChooseWindowSkin';
  override commands = [Events.itemsChanged];

  get #grade() {
    return this.params?.slotInfo.gradeModuleInfo;
  }
  /**
   * Is 0 without parameters, in which case no piece can stay selected.
   */
  get #needed(): number {
    return this.#grade?.curCostItemNum ?? 0;
  }

  protected override addUI(): void {
    super.addUI();
    const { itemList, chooseBtn, sureBtn } = this;
    itemList.multiSelect = true;
    this.addL(itemList, 'itemTap', ({ data }: DisplayEvent<ItemTap>) => {
      const { selectedIndexes } = itemList;
      // The tapped index is already in the selection here. If 2 pieces are needed, 0 and 3 are
      // selected and 5 is tapped, the length is 3, so 5 is taken out again and the earlier picks
      // stay.
      if (selectedIndexes.length > this.#needed)
        itemList.selectedIndexes = selectedIndexes.filter(index => index !== data.index);
      this.#showCount();
    });
    this.onTap(chooseBtn, this.#fill);
    // Confirming with fewer pieces than needed, or with none, is allowed. The receiver gets the
    // list as it is.
    this.onTap(sureBtn, () => {
      if (this.params)
        App.dispatch(Events.godMaterialChosen, {
          slotId: this.params.slotInfo.slotId,
          equipArr: itemList.selectedItems,
        });
      this.close();
    });
    this.#show(this.params?.select ?? []);
  }

  override update(): void {
    if (!this.params) return;
    this.#show();
  }

  /**
   * The default for `select` is read on entry, before the new collection is assigned, so the old
   * picks are known when the list is refilled. Pieces are compared by identity: those no longer
   * offered drop out, and the rest is cut to the needed number.
   */
  #show(select: readonly Equip[] = this.itemList.selectedItems): void {
    const pieces = GodEquipCon.in?.getMaterialArrBySlotId(this.params?.slotInfo.slotId ?? 0) ?? [];
    this.itemList.collection = pieces;
    this.itemList.selectedItems = pieces.filter(piece => select.includes(piece)).slice(0, this.#needed);
    this.backNumTxt.text = this.#grade?.curDropItemArr[0]?.num ?? 0;
    this.noItemTxt.visible = !pieces.length;
    this.#showCount();
  }

  /**
   * Bag changes that don't involve a material of this grade are ignored.
   */
  override command(...[, { itemIds }]: Heard<this>): void {
    if (itemIds.some(id => this.#grade?.curCostItemList.includes(id))) this.#show();
  }

  /**
   * Keeps the player's picks and adds the first free pieces. With 3 needed, 6 pieces and index 4
   * selected, the free ones are 0, 1, 2, 3 and 5, and the result is 4, 0, 1. `Math.max` matters
   * because a negative end would make `slice` count from the back and select too many.
   */
  #fill(): void {
    const { itemList } = this;
    const { selectedIndexes } = itemList;
    const free = Array.from({ length: itemList.elementCount }, (_, index) => index).filter(
      index => !selectedIndexes.includes(index),
    );
    itemList.selectedIndexes = [
      ...selectedIndexes,
      ...free.slice(0, Math.max(0, this.#needed - selectedIndexes.length)),
    ];
    this.#showCount();
  }

  #showCount(): void {
    const count = this.itemList.selectedIndexes.length;
    this.costTxt.markup = costText(count, this.#needed, 1);
  }
}

classes.register('GodArmsChooseWindow', GodArmsChooseWindow);
