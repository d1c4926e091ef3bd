/*
 * Supplies the tab window with its five page classes and registers a guide step for leaving it.
 */
import { classes } from '#platform/core/classes';
import { TabWindow } from '#ui/TabWindow';
import { UI } from '#ui/UI';
import { DiamondInlayStackView } from './DiamondInlayStackView';
import { DiamondResolveStackView } from './DiamondResolveStackView';
import { DiamondSuitActivationStackView } from './DiamondSuitActivationStackView';
import { DiamondSuitComposeStackView } from './DiamondSuitComposeStackView';
import { JewelleryResolveStackView } from './JewelleryResolveStackView';

/** Window with pages for diamond suits, recipes and jewellery, and for dismantling equipment and jewellery. */
export class DiamondMainView extends TabWindow {
  static override skin = 'DiamondMainViewSkin';
  protected override get pages() {
    return [
      DiamondSuitActivationStackView,
      DiamondSuitComposeStackView,
      DiamondResolveStackView,
      DiamondInlayStackView,
      JewelleryResolveStackView,
    ];
  }

  protected override addUI(): void {
    super.addUI();
    // The guide step closes RoleView together with this window. Calling close() alone would leave
    // RoleView as it is, so a guide that has to leave both needs this step.
    this.regGuide('DiamondMainView.onCloseTap', () => {
      this.close();
      UI.in.closeUI('RoleView');
    });
  }
}

classes.register('DiamondMainView', DiamondMainView);
