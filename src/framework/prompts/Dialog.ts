import type { Container } from 'pixi.js';
import { classes, use } from '#platform/core/classes';
import type { Handler } from '#platform/core/Listeners';
import type { DisplayObject } from '#platform/engine/displayed';
import { screen } from '#platform/engine/screen';
import type { PartsOf } from '#platform/kit/skin';
import { UIViewBase } from '#platform/views/UIViewBase';
import { Msg } from '../messages/Msg';
import { type PromptOptions, PromptWindow } from './PromptWindow';
import { DialogSkin } from './skins';

interface DialogOptions extends PromptOptions {
  cancelCallback?: Handler | null;
  check?: boolean;
  okInLeft?: boolean;
}

export interface Dialog extends PartsOf<typeof DialogSkin> {}

/** A question with two answers. */
export class Dialog extends PromptWindow<DialogOptions> {
  private static _dialogList: Dialog[] = [];
  private isSure = false;
  /** The player's own deed in some window has led to it. */
  readonly isOfWindow = use('UI')?.isFree === false && !!screen.stage?.touch.isRecent;

  /**
   * Opens a dialog, or finds the open one that asks the same. `buttonLable` holds both labels, "yes|no". With
   * `check` there is a box for "not again", and its state goes to the callbacks. `okInLeft` is for offers to use
   * something, with labels of their own.
   */
  static show(
    message: string,
    sureCallback?: Handler | null,
    cancelCallback?: Handler | null,
    thisObject?: unknown,
    title?: string | null,
    buttonLable?: string | null,
    check = false,
    layer?: number,
    okInLeft = false,
  ): Dialog {
    const shown = Dialog.find(Dialog._dialogList, message);
    if (shown) return shown;
    const dialog = new Dialog({
      message,
      sureCallback,
      cancelCallback,
      thisObject,
      title,
      buttonLable,
      check,
      layer,
      okInLeft,
    });
    Dialog._dialogList = [...Dialog._dialogList.filter(({ stage }) => stage), dialog];
    return dialog.open();
  }

  /** Closes a dialog as its cancel button does. */
  static hide(dialog: Dialog): void {
    if (!Dialog._dialogList.includes(dialog)) return;
    Dialog._dialogList = Dialog._dialogList.filter(each => each !== dialog);
    dialog.close();
  }

  /** The same, as soon as there is nothing left to ask about: others act while he thinks. */
  static hideUnless(dialog: Dialog, holds: () => unknown): void {
    if (Dialog._dialogList.includes(dialog)) dialog.addFrame(() => holds() || Dialog.hide(dialog));
  }

  /** Those that belong to his windows, from which a new scene has taken him. What others ask him stays. */
  static hideOfWindows(): void {
    for (const dialog of Dialog._dialogList) if (dialog.isOfWindow) Dialog.hide(dialog);
  }

  /** Nobody needs an answer any more once this has gone. */
  endWith(asker: DisplayObject): void {
    asker.addOnceListener('removed', () => Dialog.hide(this));
  }

  protected override defaultSkin() {
    return DialogSkin;
  }

  protected override initUI(): void {
    super.initUI();
    const { buttonLable, okInLeft, check } = this.options;
    const labels = buttonLable || Msg.getContent('sys_confirm_sure_cancle');
    const [sure, cancel] = labels.split('|');
    if (sure) this.sureBtn.label = sure;
    if (cancel) this.cancelBtn.label = cancel;
    this.currentState = okInLeft ? '3' : check ? '2' : '1';
  }

  protected override addUI(): void {
    this.closeBy(this.sureBtn, () => {
      this.isSure = true;
    });
    this.closeBy(this.cancelBtn);
    this.closeBy(this.closeBtn);
    this.followWindow();
  }

  /** It ends with the window in which he has tapped, when the game closes that under it. */
  private followWindow(): void {
    const touch = screen.stage?.touch;
    let window: Container | null | undefined = this.isOfWindow ? touch?.tapped?.control : undefined;
    while (window && !(window instanceof UIViewBase)) window = window.parent;
    const asker = window;
    if (asker) this.addL(asker, 'removed', () => asker.isShow || touch?.isRecent || Dialog.hide(this));
  }

  protected override onClose(): void {
    // Before the callback, which may ask the same again.
    Dialog.hide(this);
    const { sureCallback, cancelCallback, check } = this.options;
    const values = check ? [this.selectedCheckBox.selected] : [];
    this.answer(this.isSure ? sureCallback : cancelCallback, ...values);
  }
}

classes.register('login.Dialog', Dialog);
