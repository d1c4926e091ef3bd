/*
 * Fills its skin with the one item passed to the constructor, showing its slot and its name in
 * markup, and plays an effect with them. The view takes no touches, and without an item `update`
 * leaves the skin as it is.
 */
import { ConstD } from '#data/ConstD';
import type { ItemLike } from '#data/items';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { View } from '#ui/View';
import { EffectSlot } from '../EffectSlot';
import type { GetItemAlertSkin } from './skins';

const EFFECT = 'beibao_lingqu';

export interface GetItemAlert extends PartsOf<typeof GetItemAlertSkin> {}

/** Message about a rare item that the player has received. */
export class GetItemAlert extends View {
  static override skin = 'GetItemAlertSkin';
  readonly #shine = new EffectSlot();

  constructor(private readonly item?: ItemLike) {
    super();
    this.touchEnabled = this.touchChildren = false;
  }

  override update(): void {
    if (!this.item) return;
    this.goodsItem.data = this.item;
    this.itemNameTxt.markup = this.item.itemTipsColorName;
    this.#shine.show(this.effect, ConstD.getUIEffect(`${EFFECT}/`), EFFECT);
  }

  /**
   * The effect slot belongs to this view, so it is disposed here.
   */
  protected override removeUI(): void {
    this.#shine.dispose();
  }
}

classes.register('GetItemAlert', GetItemAlert);
