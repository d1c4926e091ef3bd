import { App } from './App';
import { classes } from './classes';
import { Utils } from './Utils';

/** What the host tells the game: background and foreground, and the shape of its screen. */
export class ExternalInterfaceUtils {
  /** A phone whose screen has a notch. Screens move their top and bottom bars away from it. */
  static isIphoneX = false;

  static init(): void {
    const { width = 0, height = 0 } = globalThis.screen ?? {};
    const isTall = Math.max(width, height) > 2 * Math.min(width, height);
    ExternalInterfaceUtils.isIphoneX = isTall && Utils.getOSInfo() === 'IOS';
  }

  static onPause(): void {
    App.isGameHide = true;
    // Some hosts never tell of the return.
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
