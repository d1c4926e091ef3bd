import { ExternalInterfaceUtils } from '#platform/core/ExternalInterfaceUtils';
import { screen } from '#platform/engine/screen';
import { UI } from './UI';

/**
 * Height covered at an edge. Some web views don't report it, so phones with a known notch have at least the
 * usual height.
 */
function inset(edge: 'top' | 'bottom', usual: number): number {
  const { stage } = screen;
  // In landscape, the notch is beside the stage.
  const hasNotch = ExternalInterfaceUtils.isIphoneX && !stage?.isScreenSquat;
  return Math.max(stage?.insets[edge] ?? 0, hasNotch ? usual : 0);
}

/** Heights of the notch at the upper edge, and of the bar at the lower edge. */
export const topInset = () => inset('top', UI.IPHONE_X_TOP);
export const bottomInset = () => inset('bottom', UI.IPHONE_X_BOTTOM);
