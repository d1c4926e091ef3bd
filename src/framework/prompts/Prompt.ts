import { classes, use } from '#platform/core/classes';
import type { Handler } from '#platform/core/Listeners';
import { Msg } from '../messages/Msg';
import { Alert } from './Alert';
import { Dialog } from './Dialog';

const WHITE = 0xffffff;

/** Returns undefined until the game's own bundle has been loaded. */
const systemAlerts = () => use('SystemAlertManager');

/** Shows floating texts, rolling notices, alerts and questions. */
export class Prompt {
  /** Shows a floating message. The key can be an error code of the server. */
  static msgId(key: string | number, ...args: unknown[]): void {
    Prompt.msg(Msg.getPHE(key, ...args));
  }

  /** Shows a floating text, which can contain markup for rich text. */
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

  /** Asks a question. Returns the dialog, which `Dialog.hide` can close. */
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
