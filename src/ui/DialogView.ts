import { Layer } from '#platform/views/LayerManager';
import { UI } from './UI';
import { UIView } from './UIView';

/** Window above the full-screen windows, slightly above the centre. With `autoClose`, a tap outside closes it. */
export class DialogView<P = any> extends UIView<P> {
  override layerIndex = Layer.DIALOG;
  override centerOffsetV = UI.PANEL_COMMON_OFFSETV;
}
