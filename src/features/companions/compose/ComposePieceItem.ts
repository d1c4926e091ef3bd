import type { PartsOf } from '#platform/kit/skin';
import { BagItems } from '#player/bag/BagItems';
import type { Equip } from '#player/items/index';
import { ItemView } from '#ui/ItemView';
import type { ComposePieceSkin } from './skins';

export interface ComposePieceItem extends PartsOf<typeof ComposePieceSkin> {}

/**
 * Icon of a piece of equipment that is needed for composing. Missing pieces have a shade. The worn piece counts as the
 * first one.
 */
export abstract class ComposePieceItem extends ItemView<Equip | undefined> {
  static override skin = 'ComposePieceSkin';

  /** Returns the equipment that is worn in this slot. */
  protected abstract wornIn(slotId: number): { readonly id: number } | undefined;

  protected override initUI(): void {
    for (const part of [this.lackRect, this.markImg]) part.touchEnabled = part.touchChildren = false;
  }

  override update(): void {
    const { data: piece, itemIndex } = this;
    if (!piece) return;
    this.singleItemView.data = piece;
    const isWorn = this.wornIn(piece.slotId)?.id === piece.id;
    const held = BagItems.in?.getItemNumByItemId(piece.id) ?? 0;
    this.markImg.visible = isWorn && itemIndex === 0;
    this.lackRect.visible = held < itemIndex + (isWorn ? 0 : 1);
  }
}
