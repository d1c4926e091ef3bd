import { classes } from '#platform/core/classes';
import { DialogView } from '#ui/DialogView';
import type { TipVO } from '#ui/Tips';

/** A window that explains something, until a tap beside it. */
export class BaseTip extends DialogView<TipVO> {
  override autoClose = true;
  /** What it explains; none when it was opened by name alone. */
  tipVo: TipVO | undefined = undefined;

  protected override onOpen(): void {
    this.tipVo = this.params;
    super.onOpen();
  }
}

classes.register('BaseTip', BaseTip);
