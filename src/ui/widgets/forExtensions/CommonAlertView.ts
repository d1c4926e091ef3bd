import { classes } from '#platform/core/classes';
import { isNumber } from '#platform/core/NumberUtils';
import { Ease } from '#platform/engine/tween/Ease';
import { Tween } from '#platform/engine/tween/Tween';
import type { PartsOf } from '#platform/kit/skin';
import { View } from '../../View';
import type { CommonAlertViewSkin } from './skins';

/** Icon with a number. */
export interface IconAlert extends View {
  readonly iconUrl: string;
  readonly num: number;
  add_num(value: number): void;
}

const SIDES: Readonly<Record<string, number>> = { left: 0, center: 0.5, right: 1 };

export interface CommonAlertView extends PartsOf<typeof CommonAlertViewSkin> {}

/**
 * Shows icons that rise and fade. If an icon is added again while it is still visible, its number increases.
 */
export class CommonAlertView extends View {
  static override skin = 'CommonAlertViewSkin';
  #side = 0;
  #verticalGap = 10;
  #beginDuration = 1000;
  #endDuration = 1000;

  /**
   * Alignment of the icons within the group: "left", "center" or "right". Other values are ignored. The getter
   * always returns undefined, because the layout of the parent would use the value as a position.
   */
  override get horizontalCenter(): any {
    return undefined;
  }
  override set horizontalCenter(value: any) {
    this.#side = SIDES[value] ?? this.#side;
  }

  /** Distance between two icons in pixels. Values that aren't numbers are ignored. */
  get verticalGap(): number {
    return this.#verticalGap;
  }
  set verticalGap(value: number) {
    if (isNumber(value)) this.#verticalGap = value;
  }

  /** Milliseconds in which an icon rises. */
  get beginDuration(): number {
    return this.#beginDuration;
  }
  set beginDuration(value: number) {
    if (isNumber(value)) this.#beginDuration = value;
  }

  /** Milliseconds for which an icon stays visible after it has risen. Fading takes the same time. */
  get endDuration(): number {
    return this.#endDuration;
  }
  set endDuration(value: number) {
    if (isNumber(value)) this.#endDuration = value;
  }

  get #shown(): readonly IconAlert[] {
    return this.grp.children as never;
  }

  addItem(alert: IconAlert): void {
    const { skinName, iconUrl, num } = alert;
    const twins = this.#shown.filter(each => each.skinName === skinName && each.iconUrl === iconUrl);
    for (const twin of twins) {
      twin.add_num(num);
      // An icon that is still rising continues its animation.
      if (twin.y > this.#slotOf(twin)) continue;
      Tween.stop(twin);
      twin.alpha = 1;
      this.#leave(twin);
    }
    if (!twins.length) this.#rise(alert);
  }

  #rise(alert: IconAlert): void {
    const { grp } = this;
    grp.addChild(alert);
    alert.x = (grp.width - alert.width) * this.#side;
    alert.y = grp.height - alert.height;
    alert.alpha = 0;
    this.#leave(alert, { alpha: 1, y: this.#slotOf(alert) });
  }

  #leave(alert: IconAlert, first?: { alpha: number; y: number }): void {
    const tween = Tween.on(alert);
    if (first) tween.to(first, this.beginDuration, Ease.quadInOut);
    tween
      .wait(this.endDuration)
      .to({ alpha: 0 }, this.endDuration, Ease.quadInOut)
      .call(() => this.grp.removeChild(alert));
  }

  #slotOf(alert: IconAlert): number {
    const slot = this.#shown.indexOf(alert) * (alert.height + this.verticalGap);
    return Math.max(0, Math.min(slot, this.grp.height - alert.height));
  }

  protected override removeUI(): void {
    for (const alert of this.#shown) Tween.stop(alert);
    this.grp.removeChildren();
  }
}

classes.register('CommonAlertView', CommonAlertView);
