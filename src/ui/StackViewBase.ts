import { classes } from '#platform/core/classes';
import { scrolled } from '#platform/kit/autoLayout';
import type { SkinSpec } from '#platform/kit/skin';
import { View } from './View';

/** The page of a tab. It asks for its data in `onShow`, and reads what its window handed it from `viewData`. */
export class StackViewBase<D = any> extends View {
  isShow = false;
  viewData: D | undefined = undefined;

  constructor() {
    super();
    // All the room that its window has for pages.
    this.stretch();
  }

  protected override laidOut(skin: SkinSpec): SkinSpec {
    return skin.layout ? skin : { ...skin, parts: scrolled(skin.parts) };
  }

  show(): void {
    if (this.isShow) return;
    this.isShow = true;
    this.visible = true;
    this.onShow();
  }

  hide(): void {
    if (!this.isShow) return;
    this.isShow = false;
    this.onHide();
  }

  /** As if its tab were chosen now. */
  renew(): void {
    this.hide();
    this.show();
    this.updateIfReady();
  }

  /** Some pages have names of windows, too: opened by it, one stands for itself until it is closed. */
  onOpenUI(params?: D): void {
    this.viewData = params;
    this.show();
  }

  onCloseUI(): void {
    this.hide();
  }

  protected onShow(): void {}

  protected onHide(): void {}

  protected override onDestroy(): void {
    this.viewData = undefined;
    super.onDestroy();
  }
}

classes.register('com.StackViewBase', StackViewBase);
