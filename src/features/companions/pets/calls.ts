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
    petActive: 'petId: int',
    petLvUp: 'petId: int, autoBuy: int',
    petLvUpAll: 'petId: int, autoBuy: int',
    petStarUpAll: 'petId: int',
    /** Puts the pet into the line-up. The server also sets the player's property `upPetId`. */
    reqBattlePet: 'petId: int',
  },
  answers: {
    petLvUpAll: 'onPetLvUp',
    petStarUpAll: 'onPetStarUp',
  },
  client: {
    onLoadPetInfo: 'pets: PetState[]',
    onPetActive: 'ret: int, pet: PetState',
    /**
     * Answer to `petLvUp` and `petLvUpAll`. `ingot` and `bindIngot` are the amounts of money that the missing material
     * has cost.
     */
    onPetLvUp: 'ret: int, pet: PetState, autoBuy: int, ingot: int, bindIngot: int',
    onPetStarUp: 'ret: int, pet: PetState',
    onBattlePet: 'ret: int, petId: int',
  },
});
