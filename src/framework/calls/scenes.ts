import { calls } from '#platform/core/remote/calls';

const city = { onFail: '', onPass: 'items: ItemInfo[]' } as const;

/** Calls of cities, and of rooms in which the client calculates the fights. */
export const sceneCalls = [
  calls('LRoom', {
    first: 1373,
    client: {
      /** Removes all monsters. */
      onClearMonster: '',
      /**
       * `monsters` is a list of MonsterSpawn with the first wave. `heroIds` contains the heroes whose figures are
       * needed immediately, and `nextHeroIds` those whose figures are needed later. `playerResInfo` is a list of
       * PlayerRes with the players in the room. The client loads all these figures before it shows the room.
       */
      onEnterMap: 'monsters: array, heroIds: array, playerResInfo: array, nextHeroIds: array',
      onFail: '',
      /** Answers `killMonster` with the loot. The arguments except `itemList` are those of the request. */
      onKillMonster: 'rid: int48, monsterEid: int48, posx: int, posy: int, itemList: ItemInfo[]',
      onPass: 'items: ItemInfo[]',
      /** `monsters` is a list of MonsterSpawn with the next wave. */
      refreshMonster: 'monsters: array',
    },
  }),
  /** Opened by `challengeAbyssDungeon`. */
  calls('AbyssDungeonRoom', { base: 'LRoom', first: 1037, client: { onPass: 'items: ItemInfo[]' } }),
  /**
   * Opened by `reqEnterDarkTower`. `onAddBossAward` shows the items of a killed boss. After a defeat, send
   * `onClearMonster`, then `onKilledByBoss`, which revives the heroes. The player stays in the room.
   */
  calls('DarkTowerRoom', {
    base: 'LRoom',
    first: 1124,
    client: { onAddBossAward: 'body: int, color: int, items: ItemInfo[]', onKilledByBoss: '' },
  }),
  /** Opened by `reqEnterSoulTower`. Works like a DarkTowerRoom. */
  calls('SoulTowerRoom', {
    base: 'LRoom',
    first: 1132,
    client: {
      onAddBossAward: 'body: int, color: int, items: ItemInfo[], firstItems: ItemInfo[]',
      onKilledByBoss: '',
    },
  }),
  /** The client has no such room. */
  calls('DemonRoom', { base: 'LRoom', first: 1180 }),
  /** Opened by `challengeEncounter`. At the end, send `onEncounterEnd` instead of `onPass` or `onFail`. */
  calls('EncounterRoom', { base: 'LRoom', first: 1197 }),
  /** The client has no such room. */
  calls('ExpRoom', { base: 'LRoom', first: 1203, client: { onPass: '' } }),
  /** The client has no such room. */
  calls('GuardRoom', {
    base: 'LRoom',
    first: 1230,
    client: {
      onCallBoss: 'ret: int',
      onExchangeBuff: 'ret: int, bufferID: int',
      onFail: 'items: ItemInfo[]',
    },
  }),
  /** Opened by `reqRobDartCar` and `reqRevengeDartCar`. */
  calls('DartCarRoom', { base: 'LRoom', first: 1239 }),
  /** Opened by `challengeKing`. At the end, send `onKingEnd` instead of `onPass` or `onFail`. */
  calls('KingRoom', { base: 'LRoom', first: 1294 }),
  /** Opened by `CityAgent.doNpc`. */
  calls('LNpcRoom', { base: 'LRoom', first: 1331 }),
  /** Rounds of the main stage. */
  calls('MainRoom', {
    base: 'LRoom',
    first: 1387,
    client: {
      /**
       * `items` contains `dropId` of the round, and `firstItems` its `firstDropId` after the first victory. The client
       * doesn't use `isFirst`. Also set `maxRoundId`, and send `onCopyData`.
       */
      onPass: 'isFirst: bool, items: ItemInfo[], firstItems: ItemInfo[]',
    },
  }),
  /** Opened by `reqChallengeMaterialPlot`. */
  calls('MaterialRoom', { base: 'LRoom', first: 1394 }),
  /** Opened by `challengePersonalBoss`. */
  calls('PersonalBossRoom', {
    base: 'LRoom',
    first: 1501,
    client: {
      /** `time` is the duration of the fight in seconds. The client only uses `dropItems`. */
      onPass: 'time: int, dropMoneyRate: int, dropItems: ItemInfo[]',
    },
  }),
  calls('LCity', { first: 1326, client: city }),
  calls('LocalCity', { first: 1337, client: city }),
] as const;
