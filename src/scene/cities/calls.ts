import { calls } from '#platform/core/remote/calls';

/** The cities that players share, and what servers keep of those who walk there. */
export const cityCalls = [
  calls('RCity', { base: 'City' }),
  calls('WorldCity', { base: 'RCity' }),
  calls('PartyCity', {
    base: 'LCity',
    structs: {
      PartyBot: {
        name: 'string',
        partyName: 'string',
        avatarId: 'int',
        weaponId: 'int',
        fashionId: 'int',
        titleId: 'int',
      },
    },
    client: { onSyncPlayerBots: 'members: PartyBot[]' },
  }),
  calls('TroubledBattleGroundCity', { base: 'RCity', props: { troBatGroId: 'int' } }),
  calls('BubblePointCity', {
    base: 'RCity',
    props: {
      /** Which of the like places this is. */
      line: 'int',
      /** When the next box is due, in seconds. */
      nextAwardTime: 'uint',
    },
    structs: {
      DeskInfo: {
        pos: 'int',
        /** Nobody may challenge its holder before, in seconds. */
        cd: 'uint',
        info: 'DeskHolder?',
      },
      DeskHolder: {
        rid: 'int48',
        name: 'string',
        partyName: 'string',
        avatarId: 'int',
        weaponId: 'int',
        fashionId: 'int',
        titleId: 'int',
      },
    },
    client: { syncDeskList: 'list: DeskInfo[]' },
  }),
  calls('CityAgent', {
    props: {
      avatarId: 'int',
      heroId: 'int',
      icon: 'int',
      level: 'int',
      ability: 'int48',
      titleId: 'int',
      speTitleId: 'int',
      ghLevel: 'int',
      ghImgId: 'int',
      partyName: 'string',
      fashionId: 'int',
      weaponId: 'int',
      /** From 0 to 1. */
      hpRate: 'float',
      isMining: 'bool',
      fighting: 'bool',
      isDead: 'bool',
      punishTime: 'int',
      reliveTime: 'int',
    },
  }),
  calls('RCityAgent', { base: 'CityAgent' }),
  calls('TroBatGroAgent', { base: 'RCityAgent' }),
  calls('Npc', { props: { npcId: 'int', hpRate: 'float', isDead: 'bool' } }),
] as const;
