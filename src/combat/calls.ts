import { calls } from '#platform/core/remote/calls';

const hero = {
  /** Place in the player's team: 1 for the avatar, 2 for the soldier. */
  teamSlotId: 'int',
} as const;

/** Properties and calls of fighting units. */
export const unitProps = [
  calls('Role', {
    props: {
      /** Row of HeroData. For companions, their own table contains this ID. */
      heroId: 'int',
      /** Current health. Only set it in shared rooms, from the beginning, because a unit with 0 is dead. */
      hp: 'double',
    },
  }),
  calls('Hero', { props: hero }),
  calls('Goddess', { base: 'Role', props: hero }),
  calls('Avatar', {
    props: {
      ...hero,
      /** Row of AvatarData. */
      avatarId: 'int',
      /** The client doesn't use this property. */
      basicLv: 'int',
      /** Level of the halo in row 1 of UpgradeData; 0 for none. */
      ghLevel: 'int',
      /** Level whose halo is shown; 0 for `ghLevel`. */
      ghImgId: 'int',
      /** The client doesn't use this property. */
      wingLv: 'int',
      /** Row of ExteriorData; 0 for none. */
      fashionId: 'int',
      /** Row of ExteriorData; 0 for the avatar's own weapon. */
      weaponId: 'int',
      /** Row of ExteriorData for the war spirit; 0 for none. */
      transFashionId: 'int',
      /** War spirit into which the avatar can transform; 0 for none. */
      transId: 'int',
    },
  }),
  calls('Soldier', {
    base: 'Role',
    props: {
      ...hero,
      /** Row of SoldierData. */
      soldierId: 'int',
      /** The client doesn't use this property. */
      basicLv: 'int',
      /** Level of the halo in row 2 of UpgradeData; 0 for none. */
      fzLevel: 'int',
      /** Level whose halo is shown; 0 for `fzLevel`. */
      fzImgId: 'int',
      /** Level of the title in row 3 of UpgradeData; 0 for none. */
      syLevel: 'int',
      /** Level whose title is shown; 0 for `syLevel`. */
      syImgId: 'int',
      /** Row of SoldierExteriorData; 0 for none. */
      fashionId: 'int',
    },
  }),
  calls('Pet', {
    base: 'Role',
    props: {
      /** Row of PetData. */
      petId: 'int',
      /** Level of the pet's skills, from 1. */
      basicLv: 'int',
      /** Level of the halo in row 6 of UpgradeData; 0 for none. */
      jlLevel: 'int',
      /** Level whose halo is shown; 0 for `jlLevel`. */
      jlImgId: 'int',
      /** Level of the title in row 7 of UpgradeData; 0 for none. */
      wxLevel: 'int',
      /** Level whose title is shown; 0 for `wxLevel`. */
      wxImgId: 'int',
    },
  }),
  calls('Peri', {
    base: 'Role',
    props: {
      /** Row of SpiritData, in spite of the name. */
      periId: 'int',
      /** Level of the peri's skills, from 1. */
      basicLv: 'int',
      /** Factor for the ultimate skill's cooldown after each use: `cdRatio` in row 8 of UpgradeData; 1 for none. */
      basicCd: 'float',
      /**
       * Factor for the ultimate skill's cooldown at the beginning of a fight: `cdRatio` in row 9 of UpgradeData; 1 for
       * none.
       */
      basicAppear: 'float',
      /** The client doesn't use this property. */
      stLevel: 'int',
      /** The client doesn't use this property. */
      stImgId: 'int',
      /** The client doesn't use this property. */
      jsLevel: 'int',
      /** The client doesn't use this property. */
      jsImgId: 'int',
    },
  }),
  calls('Stoic', {
    base: 'Role',
    props: {
      /** Row of ArmorGuiseData. */
      stoicId: 'int',
      /** Row of ArmorLvData, which contains the level of the stoic's skills. */
      btLevel: 'int',
      /** Row of ArmorLvData that is used instead, also for the skills; 0 for `btLevel`. */
      btImgId: 'int',
      /** The client doesn't use this property. */
      shLevel: 'int',
      /** The client doesn't use this property. */
      shImgId: 'int',
      /** The client doesn't use this property. */
      xjLevel: 'int',
      /** The client doesn't use this property. */
      xjImgId: 'int',
    },
  }),
  calls('Spirit', {
    base: 'Role',
    props: {
      /** Row of SoulTreasureData, in spite of the name. */
      spiritId: 'int',
      /** Row of ExteriorData; 0 for none. */
      fashionId: 'int',
    },
  }),
  calls('Monster', {
    props: {
      /** Kind of monster, as in MonsterSpawn. */
      monsterType: 'int',
      /** Milliseconds until the monster becomes enraged. The client calculates it itself. */
      rageTime: 'int',
      /** Set when the monster becomes enraged in a shared room. */
      isRageing: 'bool',
    },
  }),
] as const;
