import { classes } from '#platform/core/classes';
import { GameLog } from '#platform/core/log';
import { Utils } from '#platform/core/Utils';

export class WebUtils {
  /** Opens a web page, except on phones. */
  static gotoURL(url: string, newWindow = true): void {
    if (Utils.getOSInfo() === 'PC') WebUtils.openPage(url, newWindow);
  }

  /** Opens a web page on any device. */
  static openPage(url: string, newWindow = true): void {
    // The operator's settings contain the address. An address that doesn't start with "http" could run a script in the
    // page.
    if (!/^https?:\/\//i.test(url)) GameLog.warning(`Not a web address: ${url}`);
    else window.open(url, newWindow ? '_blank' : '_self', 'noopener');
  }
}

classes.register('com.WebUtils', WebUtils);
