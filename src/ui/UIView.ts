import { type Classes, classes } from '#platform/core/classes';
import type { SkinSpec } from '#platform/kit/skin';
import { UIViewBase } from '#platform/views/UIViewBase';
import { autoWindow } from './autoWindow';
import { binding } from './binding';

/** A window that the manager opens and closes by name. */
export class UIView<P = any> extends binding(UIViewBase)<P> {
  /** The window's frame, where its skin has one: title, close and back. */
  declare readonly panelBottomView: InstanceType<Classes['PanelBottomView']>;

  /** It tells how something has ended, or how far it is: no new hours or prices change that. */
  isResult = false;

  /** The sound of its opening; none for the common one. */
  musicName(): string | undefined {
    return undefined;
  }

  openMusic(): boolean {
    return true;
  }

  protected override laidOut(skin: SkinSpec): SkinSpec {
    return autoWindow(skin);
  }

  protected override addUI(): void {
    super.addUI();
    if (this.panelBottomView) this.panelBottomView.ownerView = this;
  }
}

classes.register('com.UIView', UIView);
