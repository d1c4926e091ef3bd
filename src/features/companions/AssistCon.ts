import { classes, use } from '#platform/core/classes';
import { PlayerCom } from '#player/PlayerCom';
import type { CompanionInfo } from './CompanionInfo';

/** Finds the soldier, pet or peri that is activated with a certain item. */
export class AssistCon extends PlayerCom {
  readonly isActivateOn = true;

  getInfoByItemId(itemId: number | undefined): CompanionInfo | undefined {
    if (!itemId) return undefined;
    const companions: readonly CompanionInfo[] = [
      ...(use('SoldierCon')?.sysInfo.infoArr ?? []),
      ...(use('PetCon')?.petSysInfo.infoArr ?? []),
      ...(use('PeriCon')?.periSysInfo.infoArr ?? []),
    ];
    return companions.find(({ activationItem }) => activationItem === itemId);
  }
}

classes.register('com.AssistCon', AssistCon);
