/*
 * Sets up the city where a guild meets: its scene, the two kinds of NPCs in it, a hunting and a
 * gathering task, and a shop that takes donation items as payment. The task IDs tie the parts
 * together, since the system parameters, the red points and the task rows all take them from
 * `tasks`. The shop, its schedule and its goods are linked by their IDs in the same way.
 */
import { Type } from '#player/tasks/tables';
import { action } from '../actions';
import { shop } from '../shop/offers';
import { townOf } from '../stages';
import { messages, redPoints, schedules, table, titles } from '../table';
import { ofMembers, reds } from './hall';

/** ID of the city where the members of a guild meet. */
export const places = { city: 2 } as const;
const SCENE = 201;
const HALL = 300;
const FIGHT = 25;
export const tasks = { hunt: 9001, gather: 9002 } as const;
/**
 * Only the raider has a battle and can be attacked; the herb has a `mineTime` instead.
 */
export const npcs = { herb: 11, raider: 12 } as const;

export const rooms = table('RoomData', [
  { id: SCENE, roomName: 'PartyCity', canEnterRoom: [1, FIGHT, HALL] },
]);
export const cities = table('CitySceneData', [{ id: places.city, mapId: townOf('bamboo') }]);

export const people = table('NpcData', [
  { id: npcs.herb, npcName: '紫灵芝', guiseId: 2006, type: 2, mineTime: 3 },
  { id: npcs.raider, npcName: '夜行妖蝠', guiseId: 2103, type: 0, battleId: 1, canBeAttack: true },
]);

export const taskIds = table('SystemParamData', {
  PARTY_KILL_TASK_ID: tasks.hunt,
  PARTY_PICK_TASK_ID: tasks.gather,
});

/** Panel at the side of the screen in the guild's city. */
export const interfaceParts = table('HomeItemData', [
  {
    id: 2021,
    key: 'GuildMapView',
    createNew: true,
    parent: 'itemGroup3',
    scenes: [SCENE],
    showType: { main: 1, other: 1 },
    layout: '{type:1,top:156,left:12}',
  },
]);

/**
 * The task's ID is passed as a string, because `numTypeParam` holds text in the other red points
 * too. `as const` keeps the literal types of the fixed values.
 */
const ofTask = (code: number, taskId: number) =>
  ({ code, under: reds.city, numType: 6, numTypeParam: String(taskId), ...ofMembers }) as const;
/**
 * The item IDs equal `RICE`, `ARMS` and `HOARD`. Those constants are declared further down, and
 * reading them here would throw an error while the module loads.
 */
export const points = redPoints([
  ofTask(20_518, tasks.hunt),
  ofTask(20_519, tasks.hunt),
  ofTask(20_520, tasks.gather),
  ofTask(20_521, tasks.gather),
  { code: 20_517, under: reds.city, itemIdList: [321, 322, 323], ...ofMembers },
]);

const [INGOT, BOUND_INGOT] = [1, 2];
/**
 * Makes a guild task with a single condition. Finishing it at once costs 30 bound ingots and
 * resetting it costs 20, the same for both tasks.
 */
const duty = (id: number, name: string, done: string, condValue: number, taskProcess: string) => ({
  ...{ id, name, type: Type.GUILD },
  data: [{ condType: action(done), condValue, taskProcess }],
  oneclick: { moneyType: BOUND_INGOT, num: 30 },
  reset: { moneyType: BOUND_INGOT, num: 20 },
});
export const duties = table('TaskDataNew', [
  duty(tasks.hunt, '驱逐妖蝠', 'guildHunt', 3, '击退夜行妖蝠'),
  duty(tasks.gather, '采集灵芝', 'guildGather', 5, '采集紫灵芝'),
]);

const EXCHANGE = 10_001;
/**
 * Equal to the shop's ID, but it identifies a schedule. The shop refers to it in `refreshTime`, so
 * the two numbers can change independently.
 */
const HOURLY = 10_001;
const [RICE, ARMS, HOARD] = [321, 322, 323];

/**
 * No hour is given, only minute 0, and 3600 seconds fill exactly one hour.
 */
export const times = schedules([{ id: HOURLY, desc: '帮会兑换', minute: '0', duration: 3600 }]);
/** Shop in which players exchange donation items for other items. */
export const exchange = table('RandomShopRefreshData', [
  {
    ...{ id: EXCHANGE, name: '帮会兑换', sortId: 100, uiPosition: 0, isShowInShop: false },
    ...{ refreshMoney: INGOT, refreshCost: [10], maxRefresh: 5, refreshTime: HOURLY },
  },
]);
/**
 * A row holds the item, its amount, the price and the stock: the first one sells 20 of item 101
 * for 5 `RICE`, with a stock of 2. A price with two entries takes both items, so item 103 costs 10
 * `RICE` and 4 `ARMS`.
 */
export const goods = shop(EXCHANGE, [
  [101, 20, { item: [[RICE, 5]] }, { stock: 2 }],
  [104, 10, { item: [[RICE, 8]] }, { stock: 2 }],
  [107, 10, { item: [[RICE, 8]] }, { stock: 2 }],
  [203, 2, { item: [[RICE, 10]] }, { stock: 1 }],
  [102, 10, { item: [[ARMS, 3]] }, { stock: 2 }],
  [105, 5, { item: [[ARMS, 4]] }, { stock: 1 }],
  [
    103,
    2,
    {
      item: [
        [RICE, 10],
        [ARMS, 4],
      ],
    },
    { stock: 1 },
  ],
  [
    108,
    3,
    {
      item: [
        [RICE, 10],
        [ARMS, 3],
      ],
    },
    { stock: 1 },
  ],
  [402, 5, { item: [[ARMS, 6]] }, { stock: 1 }],
  [
    403,
    1,
    {
      item: [
        [ARMS, 5],
        [HOARD, 2],
      ],
    },
    { stock: 1 },
  ],
]);

export const windowTitles = titles({ GuildExcahngeView: '帮会兑换', GuildMapResetView: '重置任务' });

export const texts = messages('帮会驻地', {
  party_reset_fight: '重置后可再次驱逐妖蝠，并再得一份奖励',
  party_reset_pick: '重置后可再次采集灵芝，并再得一份奖励',
  party_task_not_yours: '现在不能这样做',
});
