/*
 * Sets up the city where players meet, with its rooms, its map, the characters to fight or
 * collect, and the messages for refused actions.
 */
import { townOf } from '../stages';
import { messages, table } from '../table';

/** ID of the city where all players meet. */
const STREET = 1;

/**
 * The 30 in the first row's `canEnterRoom` is the ID of the second row, so the two must change
 * together.
 */
export const rooms = table('RoomData', [
  { id: 300, roomName: 'RCity', canEnterRoom: [1, 30] },
  { id: 30, roomName: 'LNpcRoom', hpType: 3, isShowBattleName: true, winState: '1' },
]);

export const cities = table('CitySceneData', [{ id: STREET, mapId: townOf('city'), battleType: [2] }]);

/** Picture of the title that the strongest player has in cities. */
export const honours = table('SystemParamData', { SPECIAL_TITLE: { 1: 'title_天下第一_5' } });

const FIGHT = 0;
const COLLECT = 2;
const MUSHROOM = 2006;

/**
 * The type goes with different fields: the mushroom to collect has a `mineTime`, the opponent a
 * `battleId`.
 */
export const npcs = table('NpcData', [
  { id: 1, npcName: '夜明菇', guiseId: MUSHROOM, type: COLLECT, mineTime: 3 },
  { id: 2, npcName: '醉酒山鬼', guiseId: 2108, type: FIGHT, battleId: 1, canBeAttack: true },
]);

export const texts = messages('城镇', {
  battle_npc_cant_be_attack: '此人无意与你交手',
  battle_npc_lost_local: '此人的战场尚未备好',
  city_in_fight: '少侠正在战斗，无暇他顾',
  battle_target_in_fighting: '对方正在战斗',
  battle_target_miss: '对方已离开',
  city_no_spar: '对方今日无心切磋',
  city_npc_in_use: '已有人捷足先登',
  cross_boss_punish_time: '受罚期间不可出手',
  task_has_done: '今日任务已完成',
});
