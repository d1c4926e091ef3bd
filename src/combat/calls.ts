import { calls } from '#platform/core/remote/calls';

const hero = { teamSlotId: 'int' } as const;

/** Properties and calls of fighting units. */
export const unitProps = [
  calls('Role', { props: { heroId: 'int', hp: 'double' } }),
  calls('Hero', { props: hero }),
  calls('Goddess', { base: 'Role', props: hero }),
  calls('Avatar', {
    props: {
      ...hero,
      avatarId: 'int',
      basicLv: 'int',
      ghLevel: 'int',
      ghImgId: 'int',
      wingLv: 'int',
      fashionId: 'int',
      weaponId: 'int',
      transFashionId: 'int',
      transId: 'int',
    },
  }),
  calls('Soldier', {
    base: 'Role',
    props: {
      ...hero,
      soldierId: 'int',
      basicLv: 'int',
      fzLevel: 'int',
      fzImgId: 'int',
      syLevel: 'int',
      syImgId: 'int',
      fashionId: 'int',
    },
  }),
  calls('Pet', {
    base: 'Role',
    props: {
      petId: 'int',
      basicLv: 'int',
      jlLevel: 'int',
      jlImgId: 'int',
      wxLevel: 'int',
      wxImgId: 'int',
    },
  }),
  calls('Peri', {
    base: 'Role',
    props: {
      periId: 'int',
      basicLv: 'int',
      /** Factor for the ultimate skill's cooldown after each use. */
      basicCd: 'float',
      /** Factor for the ultimate skill's cooldown at the beginning of a fight. */
      basicAppear: 'float',
      stLevel: 'int',
      stImgId: 'int',
      jsLevel: 'int',
      jsImgId: 'int',
    },
  }),
  calls('Stoic', {
    base: 'Role',
    props: {
      stoicId: 'int',
      btLevel: 'int',
      btImgId: 'int',
      shLevel: 'int',
      shImgId: 'int',
      xjLevel: 'int',
      xjImgId: 'int',
    },
  }),
  calls('Spirit', { base: 'Role', props: { spiritId: 'int', fashionId: 'int' } }),
  calls('Monster', {
    props: {
      monsterType: 'int',
      /** Milliseconds until the monster becomes enraged. */
      rageTime: 'int',
      isRageing: 'bool',
    },
  }),
] as const;
