import type { Loaded } from '#data/rows';
import { Prompt } from '#framework/prompts/Prompt';
import type { Component } from '#platform/kit/Component';
import { CommonUtils } from '#ui/CommonUtils';
import { NewFunction } from './NewFunction';
import { UnOpenShow } from './tables';

/** Events of a locked control after which its cover is updated. */
const EVENTS = ['move', 'resize', 'change_visible'];

/** Hides or locks a control until its game feature opens. */
export class NewFunctionHandler {
  #row: Loaded<'OpenFunctionData'> | undefined;
  #isUpdating = false;

  constructor(
    readonly funcId: number,
    private readonly control: Component,
    private readonly autoDestroy: boolean,
  ) {
    for (const type of EVENTS) control.addListener(type, this.#onMoved, this);
  }

  update(funcId: number): void {
    // Locking can move or resize the control, which would call this method again.
    if (funcId !== this.funcId || this.#isUpdating) return;
    this.#row = NewFunction.newFunctionCfg(funcId);
    if (!this.#row) return;
    this.#isUpdating = true;
    this.show(this.#row, NewFunction.isOpen(funcId));
    this.#isUpdating = false;
  }

  /** Disconnects the control from its game feature. A hidden control stays hidden. */
  destroy(): void {
    for (const type of EVENTS) this.control.removeListener(type, this.#onMoved, this);
    if (this.#row) CommonUtils.clearGrayBtnTip(this.control);
  }

  private show(
    { unOpenShowType, unOpenShowDes = '', functionLocation }: Loaded<'OpenFunctionData'>,
    isOpen: boolean,
  ) {
    const { control } = this;
    if (unOpenShowType !== UnOpenShow.HIDDEN) {
      const isGrey = unOpenShowType === UnOpenShow.GREY;
      if (isOpen) CommonUtils.clearGrayBtnTip(control);
      else CommonUtils.setGrayBtnTip(control, isGrey, this.autoDestroy, unOpenShowDes, Prompt.msg, Prompt);
    } else if (!functionLocation) {
      // Leaves out icons of the main interface, because their groups show and hide them.
      control.visible = isOpen;
      if (isOpen) control.inLayout = true;
    }
  }

  #onMoved(): void {
    if (this.#row?.unOpenShowType !== UnOpenShow.HIDDEN) this.update(this.funcId);
  }
}
