import { classes } from '#platform/core/classes';
import type { Handler } from '#platform/core/Listeners';
import type { PartsOf } from '#platform/kit/skin';
import { Msg } from '../messages/Msg';
import { type PromptOptions, PromptWindow } from './PromptWindow';
import { DialogSkin } from './skins';

interface DialogOptions extends PromptOptions {
  cancelCallback?: Handler | null;
  check?: boolean;
  okInLeft?: boolean;
}

export interface Dialog extends PartsOf<typeof DialogSkin> {}

/** A question that the player can confirm or cancel. */
export class Dialog extends PromptWindow<DialogOptions> {
  private static _dialogList: Dialog[] = [];
  override isDecision = true;
  private isSure = false;

  /**
   * Opens a dialog. If a dialog with the same message is already open, returns that one. `buttonLable` contains both
   * labels: "yes|no". With `check`, the dialog has a check box "don't ask again", whose state is passed to the
   * callbacks. With `okInLeft`, the confirming button is on the left, and the buttons are labelled "use" and "wait".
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

  /** Closes a dialog and calls its `cancelCallback`. */
  static hide(dialog: Dialog): void {
    if (!Dialog._dialogList.includes(dialog)) return;
    Dialog._dialogList = Dialog._dialogList.filter(each => each !== dialog);
    dialog.close();
  }

  /** Closes the questions that an object has asked, because their answers no longer have an effect. */
  static withdraw(asker: unknown): void {
    for (const dialog of Dialog._dialogList) if (dialog.options.thisObject === asker) Dialog.hide(dialog);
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
    if (okInLeft) this.currentState = '3';
    else this.currentState = check ? '2' : '1';
  }

  protected override addUI(): void {
    this.closeBy(this.sureBtn, () => {
      this.isSure = true;
    });
    this.closeBy(this.cancelBtn);
    this.closeBy(this.closeBtn);
  }

  protected override onClose(): void {
    // The dialog is already closed, so `hide` only removes it from the list. The callback runs afterwards, because it
    // may ask the same question again.
    Dialog.hide(this);
    const { sureCallback, cancelCallback, check } = this.options;
    const values = check ? [this.selectedCheckBox.selected] : [];
    this.answer(this.isSure ? sureCallback : cancelCallback, ...values);
  }
}

classes.register('login.Dialog', Dialog);
