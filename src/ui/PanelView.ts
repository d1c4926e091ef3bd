import { Layer } from '#platform/views/LayerManager';
import { UI } from './UI';
import { UIView } from './UIView';

/** Large window. Unlike a `DialogView`, it is shown below the menus of the main screen. */
export class PanelView<P = any> extends UIView<P> {
  override layerIndex = Layer.GROUND_PANEL;
  override centerOffsetV = UI.PANEL_COMMON_OFFSETV;
}
