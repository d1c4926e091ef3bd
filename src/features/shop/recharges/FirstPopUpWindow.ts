import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { FirstChargeCon } from '#player/payment/FirstChargeCon';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { DialogView } from '#ui/DialogView';
import { UI } from '#ui/UI';
import type { FirstPopUpWindowSkin } from './skins';

export interface FirstPopUpWindow extends PartsOf<typeof FirstPopUpWindowSkin> {}

/**
 * Window that advertises the gift for the first payment. After it was closed, it isn't shown again until the page is
 * reloaded.
 */
export class FirstPopUpWindow extends DialogView {
  static override skin = 'FirstPopUpWindowSkin';
  static isPopWindow = true;
  override centerOffsetV = 0;

  /** Returns whether the window can be shown. With `open`, also opens it. */
  static checkShowWindow(open = true): boolean {
    const isOffered = FirstPopUpWindow.isPopWindow && !!FirstChargeCon.in?.curInfo?.isCanBuy;
    if (isOffered && open) UI.in.openUI('FirstPopUpWindow');
    return isOffered;
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.goBtn, () => PlatformUtils.openPay());
    this.onTap(this.closeBtn, this.close);
  }

  protected override onClose(): void {
    FirstPopUpWindow.isPopWindow = false;
  }
}

classes.register('FirstPopUpWindow', FirstPopUpWindow);
