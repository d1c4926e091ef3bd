import { classes } from '#platform/core/classes';
import { PlayerCom } from '#player/PlayerCom';
import type { CompanionInfo } from './CompanionInfo';
import { PeriCon } from './peris/PeriCon';
import { PetCon } from './pets/PetCon';
import { SoldierCon } from './soldiers/SoldierCon';

/** Finds the soldier, pet or peri that is activated with a certain item. */
export class AssistCon extends PlayerCom {
  /** Whether the bag offers to activate companions with their items. */
  readonly isActivateOn = true;

  getInfoByItemId(itemId: number | undefined): CompanionInfo | undefined {
    if (!itemId) return undefined;
    const companions: readonly CompanionInfo[] = [
      ...(SoldierCon.in?.sysInfo.infoArr ?? []),
      ...(PetCon.in?.petSysInfo.infoArr ?? []),
      ...(PeriCon.in?.periSysInfo.infoArr ?? []),
    ];
    return companions.find(({ activationItem }) => activationItem === itemId);
  }
}

classes.register('com.AssistCon', AssistCon);
