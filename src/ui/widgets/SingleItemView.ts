import type { ItemLike } from '#data/items';
import { classes } from '#platform/core/classes';
import { ObjectPool } from '#platform/core/ObjectPool';
import { RowGroup } from '#platform/kit/RowGroup';
import { layers, skin } from '#platform/kit/skin';
import { ItemView } from '../ItemView';
import { GoodsItem_Base, type IconStyle, type ListStyle } from './icons/GoodsItem_Base';

type StyleNumber = 1 | 2 | 3 | 4 | 5 | 6 | 7 | 8 | 9;

/** Skin without parts, because the icon fills the whole cell. */
const Bare = skin({ width: 100, height: 100, parts: {}, layout: layers({}) });

/**
 * Cell for an item of any type. Selects the class of the icon that matches the item, and takes the icon from
 * the object pool.
 */
export class SingleItemView<T extends ItemLike = ItemLike> extends ItemView<T> {
  goodsItem: GoodsItem_Base | undefined;
  #styles: ListStyle | undefined = {};

  /** Styles of the icon, by the name of its class. In a list, the default is the list's `params`. */
  get infoMap(): ListStyle | undefined {
    return this.#styles;
  }
  set infoMap(value: ListStyle | undefined) {
    if (value === this.#styles) return;
    this.#styles = value;
    this.goodsItem?.useStyle(value);
  }

  /** Number of one of the styles in `GoodsItem_Base`, such as 1 for `LIST_STYLE_1`. Used in skins. */
  set infoId(value: number | string) {
    const number = Number.parseInt(String(value), 10);
    if (Number.isNaN(number)) return;
    this.infoMap = GoodsItem_Base[`LIST_STYLE_${number}` as `LIST_STYLE_${StyleNumber}`];
  }

  /** Style of the current icon. Unused in this project, but kept for extensions. */
  get info(): IconStyle | undefined {
    return this.goodsItem && this.#styles?.[this.goodsItem.className];
  }

  protected override defaultSkin() {
    return Bare;
  }

  protected override initUI(): void {
    const { parent } = this;
    if (parent instanceof RowGroup && parent.params) this.infoMap = parent.params as ListStyle;
  }

  override update(): void {
    if (!this.data) return;
    const kind = GoodsItem_Base.itemRendererFunction(this.data);
    if (!(this.goodsItem instanceof kind)) {
      this.#giveBack();
      this.goodsItem = ObjectPool.pop(kind);
      this.goodsItem.reset();
    }
    const icon = this.goodsItem;
    // Sets the data before the icon is added to the cell, so that the icon is drawn only once.
    icon.data = this.data;
    icon.useStyle(this.#styles);
    if (icon.parent === this) return;
    icon.left = icon.right = icon.top = icon.bottom = 0;
    this.addChildAt(icon, 0);
  }

  protected override removeUI(): void {
    this.#giveBack();
  }

  #giveBack(): void {
    const icon = this.goodsItem;
    if (!icon) return;
    this.goodsItem = undefined;
    icon.parent?.removeChild(icon);
    ObjectPool.push(icon);
  }
}

classes.register('SingleItemView', SingleItemView);
