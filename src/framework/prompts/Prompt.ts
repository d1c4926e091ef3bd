import { classes, use } from '#platform/core/classes';
import type { Handler } from '#platform/core/Listeners';
import { Msg } from '../messages/Msg';
import { Alert } from './Alert';
import { Dialog } from './Dialog';

const WHITE = 0xffffff;

/** Comes with the game's own bundle. */
const systemAlerts = () => use('SystemAlertManager');

/** Shows floating texts, rolling notices, alerts and questions. */
export class Prompt {
  /** Shows a floating message, by its key or by an error code of the server. */
  static msgId(key: string | number, ...args: unknown[]): void {
    Prompt.msg(Msg.getPHE(key, ...args));
  }

  /** Shows a floating text in display markup. */
  static msg(text: string): void {
    const login = use('Login');
    const alerts = login?.game && systemAlerts();
    if (alerts) alerts.showSystemAlert(text, WHITE);
    else login?.showMsg(text);
  }

  static notice(text: string): void {
    systemAlerts()?.showSystemNotice(text);
  }

  static alert(
    message: string,
    title?: string | null,
    buttonLabel?: string | null,
    callback?: Handler | null,
    thisObj?: unknown,
    autoClose?: boolean,
    layer?: number,
  ): void {
    Alert.show(message, callback, thisObj, title, buttonLabel, autoClose, layer);
  }

  /** Gives the dialog, for `Dialog.hide`. */
  static confirm(
    message: string,
    title?: string | null,
    buttonLable?: string | null,
    sureCallback?: Handler | null,
    cancelCallback?: Handler | null,
    thisObj?: unknown,
    check?: boolean,
    layer?: number,
    okInLeft?: boolean,
  ): Dialog {
    return Dialog.show(
      message,
      sureCallback,
      cancelCallback,
      thisObj,
      title,
      buttonLable,
      check,
      layer,
      okInLeft,
    );
  }
}

classes.register('login.Prompt', Prompt);
