import { calls } from '#platform/core/remote/calls';

/** Calls and properties of shared cities and of their players. */
export const cityCalls = [
  calls('RCity', { base: 'City' }),
  calls('WorldCity', { base: 'RCity' }),
  /** City of a guild. Opened by `reqEnterPartyCity`. */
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
  /** Opened by `reqEnterTroubledBattleGround`. */
  calls('TroubledBattleGroundCity', { base: 'RCity', props: { troBatGroId: 'int' } }),
  /** City of passion. Opened by `reqBubblePointCity`. */
  calls('BubblePointCity', {
    base: 'RCity',
    props: {
      /** Number of the line. Each line is a separate copy of the city with its own players. */
      line: 'int',
      /** Time at which the next reward box appears, in seconds. */
      nextAwardTime: 'uint',
    },
    structs: {
      DeskInfo: {
        pos: 'int',
        /** Time in seconds until which the player at this desk can't be challenged. */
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
      /** Player's health as a fraction of the maximum, from 0 to 1. */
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
