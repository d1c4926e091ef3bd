import { ConstD } from '#data/ConstD';
import type { ItemLike } from '#data/items';
import { classes, isA } from '#platform/core/classes';
import { NumberUtils } from '#platform/core/NumberUtils';
import type { Group } from '#platform/kit/Group';
import { EffectSlot } from '../EffectSlot';
import { GoodsItem_Normal } from './GoodsItem_Normal';

/** Lowest quality of the items that have a beam of light. Equipment always has one. */
const PRECIOUS = 5;
/** Distance in pixels by which the control point of the item's flight path is higher than `highY`. */
const RISE = 300;

/**
 * Item that drops on the battle map. The item flies along an arc: the caller sets the start and the end, then
 * animates `factor` from 0 to 1.
 */
export class GoodsItemDrop1 extends GoodsItem_Normal {
  static override skin = 'Goods_item_drop_skin1';
  declare readonly dropEffect: Group | undefined;
  startX = 0;
  startY = 0;
  highX = 0;
  highY = 0;
  /** Height in pixels by which the start and the end of the arc are raised. */
  highW = 0;
  endY = 0;
  /** Lowest x at which the item can land. */
  leftx = 0;
  /** Highest x at which the item can land. */
  rightx = 0;
  readonly #beam = new EffectSlot();

  constructor() {
    super();
    this.showTip = false;
    this.showTipColor = true;
    this.anchorX = this.anchorY = 40;
  }

  /** Position on the arc. 0 is the start, 1 the end. Reads as 0, so that every tween begins at the start. */
  get factor(): number {
    return 0;
  }
  set factor(at: number) {
    const { startX, startY, highX, highY, highW, endY } = this;
    const left = 1 - at;
    const x = left * left * startX + 2 * at * left * highX + at * at * (2 * highX - startX);
    this.x = at === 1 ? NumberUtils.limit(x, this.leftx, this.rightx) : x;
    this.y = left * left * (startY - highW) + 2 * at * left * (highY - RISE) + at * at * (endY - highW);
  }

  override update(): void {
    super.update();
    if (!this.data) return;
    const { quality } = this.data;
    const shines = isA(this.data, 'Equip') || quality >= PRECIOUS;
    this.#beam.show(
      this.dropEffect,
      ConstD.getSkillEffectUrl('droplight'),
      shines ? `q${quality}` : undefined,
    );
  }

  protected override nameOf(item: ItemLike): string {
    return item.itemTipsColorName;
  }

  protected override removeUI(): void {
    this.#beam.dispose();
    super.removeUI();
  }
}

classes.register('GoodsItemDrop1', GoodsItemDrop1);
