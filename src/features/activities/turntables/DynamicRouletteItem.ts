import { FiltersUtils } from '#data/FiltersUtils';
import type { ItemLike } from '#data/items';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import type { JackpotInfo } from './JackpotInfo';
import { CELL } from './rings';
import type { DynamicRouletteItemSkin } from './skins';
import { TurntableData } from './TurntableData';

interface Cell {
  readonly item: ItemLike | undefined;
  readonly data: TurntableData | JackpotInfo;
}

export interface DynamicRouletteItem extends PartsOf<typeof DynamicRouletteItemSkin> {}

/** A cell of a turntable with a moving light. The cell is grey if its prize can't be won again in this round. */
export class DynamicRouletteItem extends ItemView<Cell> {
  static override skin = 'DynamicRouletteItemSkin';

  override update(): void {
    if (!this.data) return;
    const { item, data: turntable } = this.data;
    const cell = this.itemIndex + 1;
    const isOut = turntable instanceof TurntableData && turntable.excludes.includes(cell);
    this.singleItemView.data = item;
    // A reused cell would still show the prize of another turntable.
    this.singleItemView.visible = !!item;
    this.singleItemView.filters = isOut ? FiltersUtils.GRAY_FILTER : null;
    const tag = turntable.getTagByIndex(cell);
    this.tagGrp.visible = !!tag;
    this.tagTxt.text = tag;
  }

  /** Scales the label `tagGrp` with the cell. Cells are smaller in a ring of eight cells. */
  protected override resized(width: number, height: number): void {
    super.resized(width, height);
    this.tagGrp.scale.set(width / CELL, height / CELL);
  }
}

classes.register('DynamicRouletteItem', DynamicRouletteItem);
