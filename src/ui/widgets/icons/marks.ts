/*
 * Defines two small views that turn a number into pictures and text. Both write to the parts of
 * their skin in `update`, and the interfaces merged with the classes give those parts their types.
 * The last lines register the classes by name, so that they can also be looked up by a string.
 */
import { ConstD } from '#data/ConstD';
import { classes, use } from '#platform/core/classes';
import { findSkin, type PartsOf } from '#platform/kit/skin';
import { FontMerge } from '#ui/FontMerge';
import { ItemView } from '#ui/ItemView';
import { View } from '#ui/View';
import type { QualityViewSkin, VipItemSkin } from '../skins';

export interface VipItem extends PartsOf<typeof VipItemSkin> {}

/** Shows a VIP level. The highest levels are shown as SVIP levels, which have their own numbers. */
export class VipItem extends ItemView<number> {
  static override skin = 'VipItemSkin';

  override update(): void {
    const levels = use('VipManager');
    const isSuper = !!levels?.isShowSvip(this.data);
    this.vipTypeTxt.source = isSuper ? 'word_svip' : 'word_vip';
    // Without the manager, the plain level is shown in the VIP font, and a missing level becomes
    // 0.
    this.vipLvTxt.text = FontMerge.getKey(
      isSuper ? 'vip_8' : 'vip_4',
      (levels ? levels.getShowLevel(this.data) : this.data) ?? 0,
    );
  }
}

export interface QualityView extends Partial<PartsOf<typeof QualityViewSkin>> {}

/** Shows the name of a quality as a picture. */
export class QualityView extends View {
  #value = 0;

  protected override defaultSkin() {
    return findSkin('QualityViewSkin');
  }

  get quality(): number {
    return this.#value;
  }
  set quality(value: number) {
    if (value === this.#value) return;
    this.#value = value;
    this.updateIfReady();
  }

  override update(): void {
    // A skin may omit the image. Quality 0 clears the picture.
    if (this.qualityImg)
      this.qualityImg.source = this.#value ? ConstD.getQualityWordUrl(this.#value) : undefined;
  }
}

classes.register('VipItem', VipItem);
classes.register('QualityView', QualityView);
