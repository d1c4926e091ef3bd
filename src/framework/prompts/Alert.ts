import { classes } from '#platform/core/classes';
import type { Handler } from '#platform/core/Listeners';
import { Msg } from '../messages/Msg';
import { PromptWindow } from './PromptWindow';
import { AlertSkin } from './skins';

/** A message with one button. The callback runs when the alert closes, for whatever reason. */
export class Alert extends PromptWindow {
  private static _alertList: Alert[] = [];

  /** Opens an alert. If an alert with the same message is already open, returns that one. */
  static show(
    message: string,
    sureCallback?: Handler | null,
    thisObject?: unknown,
    title?: string | null,
    buttonLable?: string | null,
    autoClose = true,
    layer?: number,
  ): Alert {
    const shown = Alert.find(Alert._alertList, message);
    if (shown) return shown;
    const alert = new Alert({ message, sureCallback, thisObject, title, buttonLable, layer });
    alert.autoClose = autoClose;
    Alert._alertList = [...Alert._alertList.filter(({ stage }) => stage), alert];
    return alert.open();
  }

  /** Removes an alert from the list of open alerts, so that `show` doesn't return it again. Doesn't close the alert. */
  static hide(alert: Alert): void {
    Alert._alertList = Alert._alertList.filter(each => each !== alert);
  }

  protected override defaultSkin() {
    return AlertSkin;
  }

  protected override initUI(): void {
    super.initUI();
    this.sureBtn.label = this.options.buttonLable || Msg.getContent('sys_alert_sure_sure');
  }

  protected override addUI(): void {
    this.closeBy(this.sureBtn);
    this.closeBy(this.closeBtn);
  }

  protected override onClose(): void {
    // Removes the alert before the callback runs, because the callback may show the same message again.
    Alert.hide(this);
    this.answer(this.options.sureCallback);
  }
}

classes.register('login.Alert', Alert);
