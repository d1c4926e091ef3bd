import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { View } from '#ui/View';
import type { SystemFightPowerItemSkin } from './skins';

export interface SystemFightPowerItem extends PartsOf<typeof SystemFightPowerItemSkin> {}

/** Number that shows a change of power. `PowerFigures` sets the text. */
export class SystemFightPowerItem extends View {
  static override skin = 'SystemFightPowerItemSkin';
}

classes.register('SystemFightPowerItem', SystemFightPowerItem);
