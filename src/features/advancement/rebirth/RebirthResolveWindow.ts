import { classes } from '#platform/core/classes';
import { ResolveWindow } from '#player/resolving/ResolveWindow';
import { REBIRTH_EQUIP } from './RebirthSlotInfo';

export class RebirthResolveWindow extends ResolveWindow {
  static override skin = 'RebirthResolveWindowSkin';
  protected override readonly subType = REBIRTH_EQUIP;
  protected override readonly sourcesParam = 'REBIRTH_EQUIP_GET_WAY_LIST';
}

classes.register('RebirthResolveWindow', RebirthResolveWindow);
