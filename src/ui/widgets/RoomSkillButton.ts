import { classes } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import type { Shape } from '#platform/engine/Shape';
import { Button } from '#platform/kit/Button';
import type { GlyphLabel } from '#platform/kit/GlyphLabel';
import type { Image } from '#platform/kit/Image';
import type { Label } from '#platform/kit/Label';
import { MaskCDItem } from './MaskCDItem';

const SIDE = 77;

/** A button of a room that cools down after use, and may show a percentage. */
export class RoomSkillButton extends Button {
  declare readonly cdItem: Shape | undefined;
  declare readonly cdTxt: GlyphLabel | undefined;
  declare readonly cdIcon: Image | undefined;
  declare readonly perCent: Label | undefined;
  #mask: MaskCDItem | undefined = undefined;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.#mask?.end();
    this.#mask = this.cdItem && new MaskCDItem(this.cdItem, SIDE, this.cdTxt, 0, '{$0}');
  }

  /** Milliseconds in all, and when it ends by the engine's clock. */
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
declare module '#platform/core/classes' {
  interface Classes {
    RoomSkillButton: typeof RoomSkillButton;
  }
}
