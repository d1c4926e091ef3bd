/*
 * Adapts the shared dismantling window to rebirth equipment by setting its skin, the item subtype
 * and the parameter name for the sources.
 */
import { EquipKind } from '#data/itemKinds';
import { classes } from '#platform/core/classes';
import { ResolveWindow } from '#player/resolving/ResolveWindow';

export class RebirthResolveWindow extends ResolveWindow {
  static override skin = 'RebirthResolveWindowSkin';
  protected override readonly subType = EquipKind.REBIRTH;
  protected override readonly sourcesParam = 'REBIRTH_EQUIP_GET_WAY_LIST';
}

classes.register('RebirthResolveWindow', RebirthResolveWindow);
