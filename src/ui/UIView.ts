import { type Classes, classes } from '#platform/core/classes';
import type { SkinSpec } from '#platform/kit/skin';
import { UIViewBase } from '#platform/views/UIViewBase';
import { autoWindow } from './autoWindow';
import { binding } from './binding';

/** Window that `UI` opens and closes by name. */
export class UIView<P = any> extends binding(UIViewBase)<P> {
  /** Title, close button and back button, if the skin contains them. */
  declare readonly panelBottomView: InstanceType<Classes['PanelBottomView']>;

  /** Name of the opening sound, or undefined for the default. */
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
