import { App } from './App';
import { classes } from './classes';
import { Utils } from './Utils';

/**
 * Handles the host's reports that the app has gone to the background or has returned. Also detects iPhones with a
 * notch.
 */
export class ExternalInterfaceUtils {
  /** True on iPhones whose screen has a notch. Views move their top and bottom bars away from the notch. */
  static isIphoneX = false;

  static init(): void {
    const { width = 0, height = 0 } = globalThis.screen ?? {};
    // iPhones without a notch have a screen that is less than twice as high as it is wide.
    const isTall = Math.max(width, height) > 2 * Math.min(width, height);
    ExternalInterfaceUtils.isIphoneX = isTall && Utils.getOSInfo() === 'IOS';
  }

  static onPause(): void {
    App.isGameHide = true;
    // Some hosts don't report the return to the foreground. The next touch then resumes the game.
    App.stage?.addListener('touchBegin', ExternalInterfaceUtils.onResume);
    App.dispatch(App.APPEVENT_PAUSE);
  }

  static onResume(): void {
    App.isGameHide = false;
    App.stage?.removeListener('touchBegin', ExternalInterfaceUtils.onResume);
    App.dispatch(App.APPEVENT_RESUME);
  }
}

classes.register('core.ExternalInterfaceUtils', ExternalInterfaceUtils);
