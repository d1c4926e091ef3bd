import { calls } from '#platform/core/remote/calls';

const info = 'kills: TowerKill[], items: TowerBagItem[]';
const entered = 'towerId: int, ret: int';
const called = 'bossId: int, ret: int, startTime: int';
const changed = 'changes: TowerBagChange[]';
const killed = 'towerId: int, bossId: int, time: int';
const item = { idx: 'int', id: 'int', num: 'int', extra: 'string' } as const;

export const darkTowerCalls = calls('Player', {
  structs: {
    /** `time` is the time of the kill in server seconds. */
    TowerKill: { towerId: 'int', bossId: 'int', time: 'int' },
    TowerBagItem: item,
    /** `type` 1: the item was added, 2: the item has changed, other values: the item was removed. */
    TowerBagChange: { ...item, type: 'int', fromId: 'int' },
  },
  hall: {
    /** Enters the room `towerId`, in which the player can call bosses. */
    reqEnterDarkTower: 'towerId: int',
    /** Calls a boss, which costs `darkTowerPower`. */
    reqDarkTowerBoss: 'bossId: int',
    /** Moves all gained items to the bag. */
    reqGetDarkTowerAward: '',
  },
  answers: {
    reqGetDarkTowerAward: 'onDarkTowerBagChange',
  },
  client: {
    onDarkTowerInfo: info,
    onEnterDarkTower: entered,
    onDarkTowerBagChange: changed,
    onDarkTowerBoss: called,
    onDarkTowerBossKilled: killed,
  },
});

export const soulTowerCalls = calls('Player', {
  hall: {
    /** Enters the room `towerId`, in which the player can call bosses. */
    reqEnterSoulTower: 'towerId: int',
    /** Calls a boss, which costs `soulTowerPower`. */
    reqSoulTowerBoss: 'bossId: int',
    /** Moves all gained items to the bag. */
    reqGetSoulTowerAward: '',
  },
  answers: { reqGetSoulTowerAward: 'onSoulTowerBagChange' },
  client: {
    onSoulTowerInfo: info,
    onEnterSoulTower: entered,
    onSoulTowerBagChange: changed,
    onSoulTowerBoss: called,
    onSoulTowerBossKilled: killed,
  },
});
