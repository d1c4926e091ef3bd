/*
 * Builds the tables for the guild's tower of 40 floors, together with its room, schedules, red
 * points and texts. `guildFloors` is the source: `floors` and `drops` both map over it and derive
 * the same reward IDs from a floor's ID, so the two must change together. The constants for the
 * reduction serve both `reductionFor` and the percentages in the table, which keeps the displayed
 * value equal to the calculated one.
 */
import { named } from '../combat';
import { gold, item, jade } from '../drops';
import type { Mood } from '../stages';
import { callsToFight, functions, messages, redPoints, schedules, table, titles } from '../table';
import { ofMembers, reds } from './hall';

const FUNCTION = 72_023;
const SCENE_TYPE = 23;
/**
 * Bases to which a floor's ID is added, so floor 7 uses the drop groups 7203107 and 7203207. With
 * more than 100 floors, the first range would run into the second.
 */
const [FIRST, USUAL] = [7_203_100, 7_203_200];
const FLOORS = 40;
const MILESTONE = 5;
const HALF_DAY = 43_200;
/** IDs of the schedules that reset the floors of the guild's tower. */
export const ladderCycles = [72_023, 72_024] as const;

interface Guard {
  readonly name: string;
  readonly res: string;
  readonly heroId: number;
  readonly map: Mood;
}
/**
 * The order decides who guards which floor. Because there are ten entries, the fifth stands on
 * floors 5, 15, 25 and 35 and the tenth on 10, 20, 30 and 40, which are the milestone floors.
 */
const guards = named<Guard>(7_202_301, [
  { name: '啸月狼王', res: 'wolf_1', heroId: 2101, map: 'moon' },
  { name: '撼地石魔', res: 'golem_1', heroId: 2102, map: 'desert' },
  { name: '噬魂蝠母', res: 'bat_1', heroId: 2103, map: 'storm' },
  { name: '碧磷蛇君', res: 'snake_1', heroId: 2104, map: 'bamboo' },
  { name: '山鬼王', res: 'boss_king_1', heroId: 3001, map: 'sunset' },
  { name: '九幽魂主', res: 'ghost_1', heroId: 2105, map: 'snow' },
  { name: '赤焰狐仙', res: 'fox_1', heroId: 2107, map: 'lava' },
  { name: '月下鹤仙', res: 'crane_1', heroId: 2110, map: 'lake' },
  { name: '千年菇王', res: 'mushroom_1', heroId: 2106, map: 'cherry' },
  { name: '覆海青蛟', res: 'boss_dragon_1', heroId: 3002, map: 'lake' },
]);

/** Fraction by which a floor's boss becomes weaker for each member who has cleared the floor. */
const REDUCTION = 0.05;
const MOST_REDUCTIONS = 8;
/**
 * Three members who passed give about 0.15; eight or more give 0.4, so a boss keeps at least 60%.
 */
export const reductionFor = (passed: number) => REDUCTION * Math.min(passed, MOST_REDUCTIONS);

/** Floors of the guild's tower. The first one has the ID 1. */
export const guildFloors = Array.from({ length: FLOORS }, (_, index) => {
  // The guards repeat after the tenth floor: floor 11 has the first guard again, but at level 36
  // instead of 16. Floor 40 reaches level 94.
  return { ...guards[index % guards.length], id: index + 1, level: 16 + 2 * index };
});

export const rooms = table('RoomData', [
  {
    id: SCENE_TYPE,
    roomName: 'PartyPerBossRoom',
    hpType: 3,
    isShowBattleName: true,
    canEnterRoom: [1],
    quitUi: 'GuildBossView',
  },
]);

export const opening = functions([
  {
    id: FUNCTION,
    name: '帮会讨伐',
    picture: 'battle-gear',
    level: 30,
    description: '镇妖塔下，一层一妖。先登者为后来人开路。',
  },
]);

/**
 * The hours become 5 and 17. Each period lasts twelve hours, so one ends when the other begins.
 */
export const times = schedules(
  ladderCycles.map((id, index) => ({
    id,
    desc: '帮会讨伐',
    hour: String(5 + 12 * index),
    minute: '0',
    duration: HALF_DAY,
  })),
);

/**
 * The position in `battle` is the number of members who passed: entry 0 is empty, entry 3 is
 * "-15%" and entry 8 is "-40%". Floor 1 gets 0 as `preBattleId`, which is no floor's ID.
 */
export const floors = table(
  'GuildPersonalBossData',
  guildFloors.map(({ id, name, res }) => ({
    id,
    bossName: name,
    preBattleId: id - 1,
    bossPic: res,
    firstReward: FIRST + id,
    passReward: USUAL + id,
    isShow: id % MILESTONE === 0,
    battle: Array.from({ length: MOST_REDUCTIONS + 1 }, (_, passed) => ({
      percent: passed ? `-${Math.round(100 * REDUCTION * passed)}%` : '',
    })),
  })),
);

/**
 * Floor 10 gives two of item 322 and 30 jade the first time, and usually 15000 gold, two each of
 * 321 and 102, and item 403. Milestones that end in 5 give item 402 instead.
 */
export const drops = table(
  'DropGroupData',
  guildFloors.flatMap(({ id }) => [
    { id: FIRST + id, data: [item(322, 1 + Math.floor(id / 10)), jade(10 + 2 * id)] },
    {
      id: USUAL + id,
      data: [
        gold(1500 * id),
        item(321, 1 + Math.floor(id / 8)),
        item(102, 1 + Math.floor(id / 6)),
        ...(id % MILESTONE === 0 ? [item(id % 10 ? 402 : 403)] : []),
      ],
    },
  ]),
);

export const parameters = table('SystemParamData', {
  PARTY_PER_BOSS_CYCLE_ID: ladderCycles[0],
  PARTY_PER_BOSS_CYCLE_ID_2: ladderCycles[1],
});

const ofFloor = { funcIdList: [FUNCTION], ...ofMembers };
export const points = redPoints([
  { code: 20_524, under: reds.bosses, numType: 3, numTypeParam: 'GuildPersonalBossData', offset: '-14,14' },
  { code: 20_525, under: 20_524, ...ofFloor, ...callsToFight(SCENE_TYPE) },
  { code: 20_526, under: 20_524, ...ofFloor },
]);

export const windowTitles = titles({ GuildBossView: '帮会讨伐' });

/**
 * The introduction names the hours 5 and 17 in words, so it must be edited whenever `times`
 * changes.
 */
export const texts = messages('帮会讨伐', {
  common_introduction_GuildBossViewSkin:
    '每日五时与十七时，各层妖物重新现身。<br/>通过一层方可挑战下一层；自己最高纪录一半以内的层数可直接扫荡。<br/>帮中兄弟通过的人数越多，妖物越弱；最先通过者另得首杀奖励。',
  common_on_reset: '正在重置，请稍候',
  denta_floor_num: '第{$0}层 ',
  party_boss_reward_msg: '通过第{0}层可得{1}',
  party_per_boss_locked: '尚不能挑战这一层',
});
