import { calls } from '#platform/core/remote/calls';

export const petCalls = calls('Player', {
  structs: {
    /** `star` is the step of the star track. Several steps may show the same number of stars. */
    PetState: { petId: 'int', petLv: 'int', exp: 'int', star: 'int', starExp: 'int' },
  },
  hall: {
    petActive: 'petId: int',
    petLvUp: 'petId: int, autoBuy: int',
    petLvUpAll: 'petId: int, autoBuy: int',
    petStarUpAll: 'petId: int',
    reqBattlePet: 'petId: int',
  },
  client: {
    onLoadPetInfo: 'pets: PetState[]',
    onPetActive: 'ret: int, pet: PetState',
    /** Answers `petLvUp` and `petLvUpAll`. The last two values are the money spent on missing material. */
    onPetLvUp: 'ret: int, pet: PetState, autoBuy: int, ingot: int, bindIngot: int',
    onPetStarUp: 'ret: int, pet: PetState',
    onBattlePet: 'ret: int, petId: int',
  },
});
