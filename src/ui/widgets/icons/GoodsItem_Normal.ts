import { ColorUtils } from '#data/ColorUtils';
import { ConstD } from '#data/ConstD';
import { CurrencyConstD } from '#data/CurrencyConstD';
import { EquipKind, ItemType } from '#data/itemKinds';
import type { ItemLike } from '#data/items';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { EffectSlot } from '../EffectSlot';
import type { GoodsItem_Normal_Skin } from '../skins';
import { GoodsItem_Base } from './GoodsItem_Base';

/** Effects around icons, by quality. */
const EFFECTS = ['', 'ui_lv', 'ui_lan', 'ui_zi', 'ui_cheng', 'ui_jin', 'ui_hong', 'ui_wucai'];
/** Lowest quality of the items and buffs that have an effect around their icon. */
export const SHINING = 5;

/** Returns the folder and the action of the effect around an icon. For quality 0, the action is empty. */
export function qualityEffect(quality: number): { folder: string; action: string } {
  const action = EFFECTS[quality] ?? '';
  return { folder: ConstD.getUIEffect(`GoodsItemBase/${action}/`), action };
}

/** Minimum font size of the name in pixels. */
const SMALLEST = 18;
/**
 * Maximum width of the name in pixels. Longer names are compressed, so that they don't cover the name of the
 * next item.
 */
const NAME_WIDTH = 122;

type Parts = Omit<PartsOf<typeof GoodsItem_Normal_Skin>, 'scaleGrp'>;
/** Parts of the skin. All of them are optional. */
export interface GoodsItem_Normal extends Partial<Parts> {}

/** Icon with background, picture, amount and name. The icons of most other kinds contain such an icon. */
export class GoodsItem_Normal extends GoodsItem_Base {
  static override skin = 'GoodsItem_Normal_Skin';
  readonly #light = new EffectSlot();

  override get currentState(): string {
    return super.currentState;
  }
  /** Updates the name when a change of the state makes it visible. */
  override set currentState(value: string) {
    const isOther = value !== super.currentState;
    super.currentState = value;
    if (isOther && this.isEntered) this.updateName();
  }

  protected override initUI(): void {
    super.initUI();
    if (this.effect) this.effect.touchEnabled = this.effect.touchChildren = false;
  }

  override update(): void {
    super.update();
    if (!this.data) return;
    this.updateBase();
    this.updateName();
    this.#updateEffect();
    this.onAjustScale();
  }

  protected updateBase(): void {
    const { quality, icon, num, disappear, limitFlag } = this.data;
    if (this.quality) this.quality.source = ConstD.getItemQuility(quality);
    const picture = ConstD.getItemIcon(icon);
    if (this.icon && this.icon.source !== picture) {
      // Removes the previous picture, which would otherwise stay visible while the new one is loading.
      this.icon.texture = undefined;
      this.icon.source = picture;
    }
    if (this.limitTimeImg) this.limitTimeImg.visible = disappear || limitFlag;
    if (this.numTxt) this.numTxt.text = num > 1 ? CurrencyConstD.formatMoney(num) : '';
  }

  override updateName(): void {
    const { data, nameTxt } = this;
    if (!nameTxt?.parent || !data) return;
    nameTxt.ground = this.showTipColor ? 'night' : 'paper';
    nameTxt.markup = this.nameOf(data);
    this.#fitName();
  }

  /** Enlarges the name if the icon is scaled down, so that the name stays readable. */
  #fitName(): void {
    const { nameTxt, scaleGrp } = this;
    if (!nameTxt?.parent) return;
    const { width } = nameTxt.bounds;
    const size = Math.max(1, SMALLEST / (nameTxt.fontSize * scaleGrp.scaleX));
    nameTxt.origin.x = width / 2;
    nameTxt.scaleX = Math.min(size, NAME_WIDTH / width);
    nameTxt.scaleY = size;
  }

  override onAjustScale(): void {
    super.onAjustScale();
    this.#fitName();
  }

  protected nameOf(item: ItemLike): string {
    if (item.type === ItemType.EQUIPMENT && item.subType === EquipKind.RED)
      return describedName(item, this.showTipColor);
    return this.showTipColor ? item.itemTipsColorName : item.itemColorName;
  }

  #updateEffect(): void {
    const { quality, showItemEffect } = this.data;
    const { folder, action } = qualityEffect(quality);
    this.#light.show(this.effect, folder, showItemEffect || quality >= SHINING ? action : undefined);
  }

  protected override removeUI(): void {
    this.#light.dispose();
  }
}

/** Returns the description in the colour of the item's quality. */
export function describedName({ desc, quality }: ItemLike, isBright: boolean): string {
  return isBright
    ? ColorUtils.getTipsTextByQuality(desc, quality)
    : ColorUtils.getTextByQuality(desc, quality);
}

classes.register('GoodsItem_Normal', GoodsItem_Normal);
