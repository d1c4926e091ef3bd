import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { View } from '#ui/View';
import type { RechargePreViewSkin } from './skins';

export interface RechargePreView extends PartsOf<typeof RechargePreViewSkin> {}

/** Empty view below the icons of the main interface. It is reserved for a preview of the next recharge. */
export class RechargePreView extends View {
  static override skin = 'RechargePreViewSkin';

  override update(): void {
    this.visible = false;
  }
}

classes.register('RechargePreView', RechargePreView);
