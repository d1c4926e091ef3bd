import { classes } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { Shape } from '#platform/engine/Shape';
import { Button } from '#platform/kit/Button';
import type { Component } from '#platform/kit/Component';
import type { GlyphLabel } from '#platform/kit/GlyphLabel';
import type { Image } from '#platform/kit/Image';
import type { Label } from '#platform/kit/Label';
import { MaskCDItem } from './MaskCDItem';

/** Width and height of the button in pixels. */
const SIDE = 77;

/**
 * Button for a skill or a buff in a battle room. Shows the cooldown, and can also show the strength of the buff in
 * percent.
 */
export class RoomSkillButton extends Button {
  /** Container for the shape that covers the button during the cooldown. */
  declare readonly cdItem: Component | undefined;
  declare readonly cdTxt: GlyphLabel | undefined;
  declare readonly cdIcon: Image | undefined;
  declare readonly perCent: Label | undefined;
  readonly #shape = new Shape();
  #mask: MaskCDItem | undefined;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.#mask?.end();
    this.cdItem?.addChild(this.#shape);
    this.#mask = new MaskCDItem(this.#shape, SIDE, this.cdTxt, 0, '{$0}');
    if (!this.cdIcon) return;
    this.cdIcon.mask = this.#shape;
    this.cdIcon.visible = false;
  }

  /**
   * `total` is the length of the cooldown, `endTime` the time of the engine's clock at which the cooldown ends.
   * Both are in milliseconds.
   */
  upCD(total: number, endTime: number): void {
    const cools = endTime > engineTime();
    if (this.cdIcon) this.cdIcon.visible = cools;
    if (cools) this.#mask?.start(total, endTime);
    else this.#mask?.end();
  }

  upPercent(value: number): void {
    if (this.perCent) this.perCent.text = `${value}%`;
  }

  protected override onRemovedFromStage(): void {
    super.onRemovedFromStage();
    this.#mask?.end();
  }
}

classes.register('RoomSkillButton', RoomSkillButton);
