/*
 * Creates a `PetInfo` for each row of `PetData` and forwards pet-specific names to the general
 * companion records. The ID of the fielded pet is read from the player, not stored here.
 */
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { Player } from '#player/Player';
import { CompanionSysInfo } from '../CompanionSysInfo';
import { PetInfo } from './PetInfo';

/** Records of all pets, including those that the player doesn't own. */
export class PetSysInfo extends CompanionSysInfo<PetInfo> {
  constructor() {
    super({ loaded: Events.petsLoaded, fielded: Events.petSent });
    this.fill(Data.getData('PetData'), row => new PetInfo(this, row));
  }

  /**
   * 0 stands for no fielded pet, also while there is no player.
   */
  protected override get fieldedId(): number {
    return Player.in?.upPetId ?? 0;
  }

  getPetInfoById(id: number | undefined): PetInfo | undefined {
    return this.getInfoById(id);
  }
  get petInfoArr(): PetInfo[] {
    return this.infoArr;
  }
  get upPetId(): number {
    return this.upId;
  }
  set_upPetId(id: number): void {
    this.set_upId(id);
  }

  /**
   * Doesn't check here whether a pet is active. Abilities of 120, 0 and 80 give 200, and no pets
   * give 0.
   */
  get totalLevelAbility(): number {
    return this.all.reduce((sum, { levelInfo }) => sum + levelInfo.ability, 0);
  }
  get totalStarAbility(): number {
    return this.all.reduce((sum, { starInfo }) => sum + starInfo.ability, 0);
  }
}

classes.register('com.PetSysInfo', PetSysInfo);
