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
    // The address comes from the operator's settings. An address with a different scheme could run as a script in the
    // page.
    if (!/^https?:\/\//i.test(url)) GameLog.warning(`Not a web address: ${url}`);
    else window.open(url, newWindow ? '_blank' : '_self', 'noopener');
  }
}

classes.register('com.WebUtils', WebUtils);
