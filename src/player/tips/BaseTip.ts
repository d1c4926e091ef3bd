import { classes } from '#platform/core/classes';
import { DialogView } from '#ui/DialogView';
import type { TipVO } from '#ui/Tips';

/** Base class of windows that explain an item, a skill or another object. A tap outside closes the window. */
export class BaseTip extends DialogView<TipVO> {
  override autoClose = true;
  /** Parameters of the tip. Undefined if the window was opened without parameters. */
  tipVo: TipVO | undefined;

  protected override onOpen(): void {
    this.tipVo = this.params;
  }
}

classes.register('BaseTip', BaseTip);
