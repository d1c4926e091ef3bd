import { ExternalInterfaceUtils } from '#platform/core/ExternalInterfaceUtils';
import { screen } from '#platform/engine/screen';
import { UI } from './UI';

/** Not every web view tells what is covered: a phone that is known for its notch gets at least the usual room. */
function inset(edge: 'top' | 'bottom', usual: number): number {
  const { stage } = screen;
  // Turned on its side, it has the notch beside the stage.
  const hasNotch = ExternalInterfaceUtils.isIphoneX && !stage?.isScreenSquat;
  return Math.max(stage?.insets[edge] ?? 0, hasNotch ? usual : 0);
}

/** What a notch takes from the upper edge of the screen, and the bar below it from the lower one. */
export const topInset = () => inset('top', UI.IPHONE_X_TOP);
export const bottomInset = () => inset('bottom', UI.IPHONE_X_BOTTOM);

const isInCity = () => UI.in.isOpen('HomeCityView');

/** Where the free sky begins, below what hangs from the upper edge: there he reads what is new, one thing at a time. */
export const belowIcons = () => (isInCity() ? 376 : 522) + topInset();

/** On a screen as low as this the heads of those who fight reach up to the icons. */
const LOW = 1300;
export const hasSky = () => isInCity() || !screen.stage || screen.stage.stageHeight > LOW;
