import { Layer } from '#platform/views/LayerManager';
import { UI } from './UI';
import { UIView } from './UIView';

/**
 * Window that covers only a part of the screen, slightly above the centre. With `autoClose`, a tap outside
 * the window closes it.
 */
export class DialogView<P = any> extends UIView<P> {
  override layerIndex = Layer.DIALOG;
  override centerOffsetV = UI.PANEL_COMMON_OFFSETV;
}
