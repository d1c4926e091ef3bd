import { ExternalInterfaceUtils } from '#platform/core/ExternalInterfaceUtils';
import { screen } from '#platform/engine/screen';
import { UI } from './UI';

/**
 * Returns the height in pixels that a notch or a system bar covers at an edge. Some web views don't report
 * this height. Phones that are known to have a notch then use `usual`.
 */
function inset(edge: 'top' | 'bottom', usual: number): number {
  const { stage } = screen;
  // In landscape, the notch is at the side of the screen.
  const hasNotch = ExternalInterfaceUtils.isIphoneX && !stage?.isScreenSquat;
  return Math.max(stage?.insets[edge] ?? 0, hasNotch ? usual : 0);
}

/** Height of the notch at the upper edge of the screen, in pixels. */
export const topInset = () => inset('top', UI.IPHONE_X_TOP);
export const bottomInset = () => inset('bottom', UI.IPHONE_X_BOTTOM);
