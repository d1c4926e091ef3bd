import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import type { GuildMapConveneViewSkin } from './skins';

export interface GuildMapConveneView extends PartsOf<typeof GuildMapConveneViewSkin> {}

/** Explains how members call each other together. */
export class GuildMapConveneView extends DialogView {
  static override skin = 'GuildMapConveneViewSkin';

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.sureBtn, this.close);
  }
}

classes.register('GuildMapConveneView', GuildMapConveneView);
