import { calls } from '#platform/core/remote/calls';

const info = 'kills: TowerKill[], items: TowerBagItem[]';
const entered = 'towerId: int, ret: int';
const called = 'bossId: int, ret: int, startTime: int';
const changed = 'changes: TowerBagChange[]';
const killed = 'towerId: int, bossId: int, time: int';
const item = { idx: 'int', id: 'int', num: 'int', extra: 'string' } as const;

/**
 * In each room of a tower, send new monsters whenever the last ones are dead. Called bosses appear among them. The
 * items of killed bosses stay in the tower's bag until the player takes them. The server decides how much
 * `darkTowerPower` and `soulTowerPower` players get each day. The item 40 adds to the former, 1085 to the latter. A
 * killed boss gives each item of its `reward` with its `probability`; the server chooses the amounts.
 */
export const darkTowerCalls = calls('Player', {
  structs: {
    /**
     * Last kill of a boss. `time` is in server seconds. The player can call the boss again after the `time` in the
     * boss's row.
     */
    TowerKill: { towerId: 'int', bossId: 'int', time: 'int' },
    TowerBagItem: item,
    /** `type` 1: the item was added, 2: the item has changed, other values: the item was removed. */
    TowerBagChange: { ...item, type: 'int', fromId: 'int' },
  },
  hall: {
    /** Enters the room `towerId`, in which the player can call bosses. */
    reqEnterDarkTower: 'towerId: int',
    /**
     * Calls a boss, which costs `vit` of `darkTowerPower`. `bossId` is the position in `datas`, from 1. Send the boss
     * with `refreshMonster`. When it is killed, send `onDarkTowerBagChange`, `onAddBossAward` of the room, and
     * `onDarkTowerBossKilled`. If the player loses or the time is over, remove all monsters with `onClearMonster`, and
     * send `onKilledByBoss` of the room.
     */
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
    /** `startTime` is the current time. */
    onDarkTowerBoss: called,
    /** `time` is the current time. */
    onDarkTowerBossKilled: killed,
  },
});

export const soulTowerCalls = calls('Player', {
  hall: {
    /** Enters the room `towerId`, in which the player can call bosses. */
    reqEnterSoulTower: 'towerId: int',
    /** Calls a boss, which costs `vit` of `soulTowerPower`. Works like `reqDarkTowerBoss`. */
    reqSoulTowerBoss: 'bossId: int',
    /** Moves all gained items to the bag. */
    reqGetSoulTowerAward: '',
  },
  answers: { reqGetSoulTowerAward: 'onSoulTowerBagChange' },
  client: {
    onSoulTowerInfo: info,
    onEnterSoulTower: entered,
    onSoulTowerBagChange: changed,
    /** `startTime` is the current time. */
    onSoulTowerBoss: called,
    /** `time` is the current time. */
    onSoulTowerBossKilled: killed,
  },
});
