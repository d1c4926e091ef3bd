import { calls } from '#platform/core/remote/calls';

const city = { onFail: '', onPass: 'items: ItemInfo[]' } as const;

/** Calls of cities, and of rooms in which the client calculates the fights. */
export const sceneCalls = [
  calls('LRoom', {
    first: 1373,
    client: {
      onClearMonster: '',
      /**
       * `monsters` is a list of MonsterSpawn with the first wave. `heroIds` contains the heroes whose figures are
       * needed immediately, and `nextHeroIds` those whose figures are needed later. `playerResInfo` is a list of
       * PlayerRes with the players in the room. The client loads all these figures before it shows the room.
       */
      onEnterMap: 'monsters: array, heroIds: array, playerResInfo: array, nextHeroIds: array',
      onFail: '',
      onKillMonster: 'rid: int48, monsterEid: int48, posx: int, posy: int, itemList: ItemInfo[]',
      onPass: 'items: ItemInfo[]',
      /** `monsters` is a list of MonsterSpawn with the next wave. */
      refreshMonster: 'monsters: array',
    },
  }),
  calls('AbyssDungeonRoom', { base: 'LRoom', first: 1037, client: { onPass: 'items: ItemInfo[]' } }),
  calls('DarkTowerRoom', {
    base: 'LRoom',
    first: 1124,
    client: { onAddBossAward: 'body: int, color: int, items: ItemInfo[]', onKilledByBoss: '' },
  }),
  calls('SoulTowerRoom', {
    base: 'LRoom',
    first: 1132,
    client: {
      onAddBossAward: 'body: int, color: int, items: ItemInfo[], firstItems: ItemInfo[]',
      onKilledByBoss: '',
    },
  }),
  calls('DemonRoom', { base: 'LRoom', first: 1180 }),
  calls('EncounterRoom', { base: 'LRoom', first: 1197 }),
  calls('ExpRoom', { base: 'LRoom', first: 1203, client: { onPass: '' } }),
  calls('GuardRoom', {
    base: 'LRoom',
    first: 1230,
    client: {
      onCallBoss: 'ret: int',
      onExchangeBuff: 'ret: int, bufferID: int',
      onFail: 'items: ItemInfo[]',
    },
  }),
  calls('DartCarRoom', { base: 'LRoom', first: 1239 }),
  calls('KingRoom', { base: 'LRoom', first: 1294 }),
  calls('LNpcRoom', { base: 'LRoom', first: 1331 }),
  calls('MainRoom', {
    base: 'LRoom',
    first: 1387,
    client: { onPass: 'isFirst: bool, items: ItemInfo[], firstItems: ItemInfo[]' },
  }),
  calls('MaterialRoom', { base: 'LRoom', first: 1394 }),
  calls('PersonalBossRoom', {
    base: 'LRoom',
    first: 1501,
    client: { onPass: 'time: int, dropMoneyRate: int, dropItems: ItemInfo[]' },
  }),
  calls('LCity', { first: 1326, client: city }),
  calls('LocalCity', { first: 1337, client: city }),
] as const;
