/*
 * Registers a dialog that closes with a button of its skin, under a name by which it can be
 * opened.
 */
import { classes } from '../../platform/core/classes';
import type { PartsOf } from '../../platform/kit/skin';
import { Layer } from '../../platform/views/LayerManager';
import type { GuildMapConveneViewSkin } from '../skins';
import { UI } from '../UI';
import { UIView } from '../UIView';

/**
 * Merges with the class of the same name, so that parts of the skin such as `sureBtn` have types
 * without being declared as fields in the class.
 */
export interface GuildMapConveneView extends PartsOf<typeof GuildMapConveneViewSkin> {}

/** Explains how a guild calls its members together. */
export class GuildMapConveneView extends UIView {
  static override skin = 'GuildMapConveneViewSkin';
  override layerIndex = Layer.DIALOG;
  override centerOffsetV = UI.PANEL_COMMON_OFFSETV;

  protected override addUI(): void {
    super.addUI();
    this.addL(this.sureBtn, 'tap', this.close);
  }
}

classes.register('GuildMapConveneView', GuildMapConveneView);
declare module '../../platform/core/classes' {
  interface Classes {
    GuildMapConveneView: typeof GuildMapConveneView;
  }
}
