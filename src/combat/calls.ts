import { calls } from '../platform/core/remote/calls';

const hero = { teamSlotId: 'int' } as const;

/** What servers keep of the fighting units. */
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
  calls('Monster', { props: { monsterType: 'int', rageTime: 'int', isRageing: 'bool' } }),
] as const;

declare module '../platform/core/remote/calls' {
  interface CallLists {
    unitProps: typeof unitProps;
  }
}
