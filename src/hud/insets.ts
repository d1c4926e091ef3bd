import { ExternalInterfaceUtils } from '../platform/core/ExternalInterfaceUtils';
import { UI } from '../ui/UI';

/** What a notch takes from the upper edge of the screen, and the bar below it from the lower one. */
export const topInset = () => (ExternalInterfaceUtils.isIphoneX ? UI.IPHONE_X_TOP : 0);
export const bottomInset = () => (ExternalInterfaceUtils.isIphoneX ? UI.IPHONE_X_BOTTOM : 0);
