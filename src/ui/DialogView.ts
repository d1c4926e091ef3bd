import { Layer } from '#platform/views/LayerManager';
import { UI } from './UI';
import { UIView } from './UIView';

/** A window over the full ones, a little above the middle. With `autoClose` a tap beside it closes it. */
export class DialogView<P = any> extends UIView<P> {
  override layerIndex = Layer.DIALOG;
  override centerOffsetV = UI.PANEL_COMMON_OFFSETV;
}
