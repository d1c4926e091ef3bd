import { use } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import type { Equip } from '#player/items/index';
import { ItemView } from '#ui/ItemView';
import type { ComposePieceSkin } from './skins';

export interface ComposePieceItem extends PartsOf<typeof ComposePieceSkin> {}

/** One of the needed pieces. The first may be the worn one; missing ones are covered. */
export abstract class ComposePieceItem extends ItemView<Equip | undefined> {
  static override skin = 'ComposePieceSkin';

  /** Returns the item worn in the slot. */
  protected abstract wornIn(slotId: number): { readonly id: number } | undefined;

  protected override initUI(): void {
    super.initUI();
    for (const part of [this.lackRect, this.markImg]) part.touchEnabled = part.touchChildren = false;
  }

  override update(): void {
    const { data: piece, itemIndex } = this;
    if (!piece) return;
    super.update();
    this.singleItemView.data = piece;
    const isWorn = this.wornIn(piece.slotId)?.id === piece.id;
    const held = use('BagItems')?.getItemNumByItemId(piece.id) ?? 0;
    this.markImg.visible = isWorn && itemIndex === 0;
    this.lackRect.visible = held < itemIndex + (isWorn ? 0 : 1);
  }
}
