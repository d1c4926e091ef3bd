import { calls } from '#platform/core/remote/calls';

export const petCalls = calls('Player', {
  structs: {
    /**
     * State of a pet. `star` is the number of the step in `PetStarData`. Several steps can have the same number of
     * stars.
     */
    PetState: { petId: 'int', petLv: 'int', exp: 'int', star: 'int', starExp: 'int' },
  },
  hall: {
    /**
     * Unlocks a pet for one `activationItem` of PetData. The pet starts with `petLv` 1 and `star` 1. In the sample, the
     * item for the first pet is the `openReward` of the game feature 10020.
     */
    petActive: 'petId: int',
    petLvUp: 'petId: int, autoBuy: int',
    petLvUpAll: 'petId: int, autoBuy: int',
    /** Raises the star step, as in PetStarData. */
    petStarUpAll: 'petId: int',
    /**
     * Puts the pet into the line-up instead of the current one. The server also sets `upPetId` and `battlePetId` of the
     * player.
     */
    reqBattlePet: 'petId: int',
  },
  answers: {
    petLvUpAll: 'onPetLvUp',
    petStarUpAll: 'onPetStarUp',
  },
  client: {
    /** All pets that the player owns. */
    onLoadPetInfo: 'pets: PetState[]',
    onPetActive: 'ret: int, pet: PetState',
    onPetLvUp: 'ret: int, pet: PetState, autoBuy: int, ingot: int, bindIngot: int',
    onPetStarUp: 'ret: int, pet: PetState',
    onBattlePet: 'ret: int, petId: int',
  },
});
