import { calls } from '#platform/core/remote/calls';

export const petCalls = calls('Player', {
  structs: {
    /** `star` is the step on the way of its stars, of which several may show the same stars. */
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
    /** For one feeding and for all of them; behind the pet, what was bought for it. */
    onPetLvUp: 'ret: int, pet: PetState, autoBuy: int, ingot: int, bindIngot: int',
    onPetStarUp: 'ret: int, pet: PetState',
    onBattlePet: 'ret: int, petId: int',
  },
});
