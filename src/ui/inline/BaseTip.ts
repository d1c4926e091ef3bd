import { classes } from '../../platform/core/classes';
import { Layer } from '../../platform/views/LayerManager';
import type { TipVO } from '../Tips';
import { UI } from '../UI';
import { UIView } from '../UIView';

/** A window that explains something, until a tap beside it. */
export class BaseTip extends UIView<TipVO> {
  override autoClose = true;
  override layerIndex = Layer.DIALOG;
  override centerOffsetV = UI.PANEL_COMMON_OFFSETV;
  /** What it explains; none when it was opened by name alone. */
  tipVo: TipVO | undefined = undefined;

  protected override onOpen(): void {
    this.tipVo = this.params;
    super.onOpen();
  }
}

classes.register('BaseTip', BaseTip);
declare module '../../platform/core/classes' {
  interface Classes {
    BaseTip: typeof BaseTip;
  }
}
