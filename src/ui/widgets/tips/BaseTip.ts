import { classes } from '#platform/core/classes';
import { DialogView } from '#ui/DialogView';
import type { TipVO } from '#ui/Tips';

/** Base class of tip windows. A tap outside closes them. */
export class BaseTip extends DialogView<TipVO> {
  override autoClose = true;
  /** Parameters of the tip. Undefined if the window was opened by name only. */
  tipVo: TipVO | undefined = undefined;

  protected override onOpen(): void {
    this.tipVo = this.params;
    super.onOpen();
  }
}

classes.register('BaseTip', BaseTip);
