import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { DialogView } from '#ui/DialogView';
import type { GuildMapConveneViewSkin } from './skins';

export interface GuildMapConveneView extends PartsOf<typeof GuildMapConveneViewSkin> {}

/** Window that explains how a member can call other members to the guild's city. */
export class GuildMapConveneView extends DialogView {
  static override skin = 'GuildMapConveneViewSkin';

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.sureBtn, this.close);
  }
}

classes.register('GuildMapConveneView', GuildMapConveneView);
