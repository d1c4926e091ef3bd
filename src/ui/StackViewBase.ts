import { classes } from '#platform/core/classes';
import { scrolled } from '#platform/kit/autoLayout';
import type { SkinSpec } from '#platform/kit/skin';
import { View } from './View';

/**
 * Page of a window with tabs. Subclasses request their data in `onShow`. `viewData` contains the parameters
 * from the window.
 */
export class StackViewBase<D = any> extends View {
  isShow = false;
  viewData: D | undefined;

  constructor() {
    super();
    // The page fills the area of the window that is reserved for pages.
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

  /** Hides and shows the page again, as if the player had selected its tab. The page can then show another activity. */
  renew(): void {
    this.hide();
    this.show();
    this.updateIfReady();
  }

  /** Called if the page is opened as a separate window. */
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
