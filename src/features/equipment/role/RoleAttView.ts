import { classes, use } from '../../../platform/core/classes';
import type { PartsOf } from '../../../platform/kit/skin';
import { Layer } from '../../../platform/views/LayerManager';
import { UI } from '../../../ui/UI';
import { UIView } from '../../../ui/UIView';
import type { RoleAttViewSkin } from './skins';

export interface RoleAttView extends PartsOf<typeof RoleAttViewSkin> {}

/** All attributes of the player that are shown at all. */
export class RoleAttView extends UIView {
  static override skin = 'RoleAttViewSkin';
  override layerIndex = Layer.DIALOG;
  override centerOffsetV = UI.PANEL_COMMON_OFFSETV;

  protected override addUI(): void {
    super.addUI();
    this.attList.scrollV = 0;
  }

  override update(): void {
    if (!this.isReady) return;
    super.update();
    this.attList.collection = use('Player')?.props.getDisplayProps() as never;
  }
}

classes.register('RoleAttView', RoleAttView);
declare module '../../../platform/core/classes' {
  interface Classes {
    RoleAttView: typeof RoleAttView;
  }
}
