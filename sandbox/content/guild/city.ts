import { Type } from '#features/tasks/main/tables';
import { deed } from '../deeds';
import { mapOf } from '../stages';
import { messages, table } from '../table';

/** The guild's city, and the two tasks that are done there. */
export const places = { city: 2 } as const;
const SCENE = 201;
const HALL = 300;
const FIGHT = 25;
export const tasks = { hunt: 9001, gather: 9002 } as const;
export const npcs = { herb: 11, raider: 12 } as const;

export const rooms = table('RoomData', [
  { id: SCENE, roomName: 'PartyCity', canEnterRoom: [1, FIGHT, HALL] },
]);
export const cities = table('CitySceneData', [{ id: places.city, mapId: mapOf('bamboo') }]);

export const people = table('NpcData', [
  { id: npcs.herb, npcName: '紫灵芝', guiseId: 2006, type: 2, mineTime: 3 },
  { id: npcs.raider, npcName: '夜行妖蝠', guiseId: 2103, type: 0, battleId: 1, canBeAttack: true },
]);

export const taskIds = table('SystemParamData', {
  PARTY_KILL_TASK_ID: tasks.hunt,
  PARTY_PICK_TASK_ID: tasks.gather,
});

const BOUND_INGOT = 2;
const duty = (id: number, name: string, done: string, condValue: number, taskProcess: string) => ({
  ...{ id, name, type: Type.GUILD },
  data: [{ condType: deed(done), condValue, taskProcess }],
  oneclick: { moneyType: BOUND_INGOT, num: 30 },
  reset: { moneyType: BOUND_INGOT, num: 20 },
});
export const duties = table('TaskDataNew', [
  duty(tasks.hunt, '驱逐妖蝠', 'guildHunt', 3, '击退夜行妖蝠'),
  duty(tasks.gather, '采集灵芝', 'guildGather', 5, '采集紫灵芝'),
]);

export const texts = messages('帮会驻地', {
  party_task_not_yours: '现在不能这样做',
});
