import { classes, use } from '#platform/core/classes';
import type { Handler } from '#platform/core/Listeners';
import { present } from '#platform/core/remote/turns';
import { Msg } from '../messages/Msg';
import { Alert } from './Alert';
import { Dialog } from './Dialog';

const WHITE = 0xffffff;

/** Comes with the game's own bundle. */
const systemAlerts = () => use('SystemAlertManager');

/** The four ways to tell the player something: a floating line, a rolling notice, an alert, a question. */
export class Prompt {
  /** Floats a message, by key or by a code that the server answered. */
  static msgId(key: string | number, ...args: unknown[]): void {
    Prompt.msg(Msg.getPHE(key, ...args));
  }

  /** Floats a text in display markup. What the second half of a double tap would hear, the first one has brought about. */
  static msg(text: string): void {
    if (present.isSecondTap) return;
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
