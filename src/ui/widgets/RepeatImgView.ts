import { classes } from '#platform/core/classes';
import { Image } from '#platform/kit/Image';
import type { PartsOf } from '#platform/kit/skin';
import { View } from '../View';
import type { RepeatImgViewSkin } from './skins';

export interface RepeatImgView extends PartsOf<typeof RepeatImgViewSkin> {}

/** Shows a small number by repeating an icon, and a larger number as one icon with the number beside it. */
export class RepeatImgView extends View {
  static override skin = 'RepeatImgViewSkin';
  cutOffValue = 3;
  iconSource: string | undefined;
  curVal = 0;
  /** Unused in this project, but kept for extensions. */
  textColor = 0;
  /** Width and height of an icon in pixels. */
  iconSize = 22;

  /** Unused in this project, but kept for extensions. */
  set_cutOffValue(value: number): void {
    if (!Number.isFinite(value) || value === this.cutOffValue) return;
    this.cutOffValue = value;
    this.updateIfReady();
  }

  set_curVal(value: number): void {
    if (!Number.isFinite(value) || value === this.curVal) return;
    this.curVal = value;
    this.updateIfReady();
  }

  set_iconSource(source: string | undefined): void {
    if (source === this.iconSource) return;
    this.iconSource = source;
    for (const icon of this.iconGrp?.children ?? []) if (icon instanceof Image) icon.source = source;
  }

  protected override initUI(): void {
    // The skin can already contain an icon.
    const icon = this.iconGrp.children[0];
    if (icon instanceof Image) this.#setUp(icon);
  }

  #setUp(icon: Image): void {
    icon.width = icon.height = this.iconSize;
    icon.source = this.iconSource;
  }

  override update(): void {
    const isNumber = this.curVal > this.cutOffValue;
    this.currentState = isNumber ? 'num_state' : 'icon_state';
    this.numTxt.text = this.curVal;
    const { iconGrp } = this;
    const count = isNumber ? 1 : Math.max(0, Math.floor(this.curVal));
    while (iconGrp.childCount > count) iconGrp.removeChild(iconGrp.children[0]);
    while (iconGrp.childCount < count) {
      const icon = new Image();
      this.#setUp(icon);
      iconGrp.addChild(icon);
    }
  }
}

classes.register('RepeatImgView', RepeatImgView);
