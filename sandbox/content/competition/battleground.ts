/*
 * Builds the data of a recurring battleground where players collect points from monsters and from
 * each other. `floors` is the source for the cities, the monsters and the rewards for kills, and
 * `ladder` for the rewards for reaching a score. Rewards are only referred to by ID in the other
 * tables; `drops` defines the groups behind these IDs, so both sides must compute them in the same
 * way. `FUNCTION` links the schedule, the unlocking, the activity and the red point.
 */
import { hallPages } from '../activities/hall';
import { prizes } from '../bosses/shared';
import { gold, item, jade } from '../drops';
import { townOf } from '../stages';
import { functions, messages, redPoints, schedules, table, titles } from '../table';

const CITY = 301;
const DUEL = 104;
const HUNT = 35;
const FUNCTION = 70_015;
const ACTIVITY = 1004;
const EXEC_FUNCTION = 16;

/**
 * Starts at minute 20 and lasts 2400 seconds, so a round ends on the full hour. `cycleDesc` in
 * `activity` tells players these times and has to be changed with them.
 */
export const times = schedules([{ id: FUNCTION, desc: '乱战战场', minute: '20', duration: 2400 }]);

export const rooms = table('RoomData', [
  { id: CITY, roomName: 'TroubledBattleGroundCity', canEnterRoom: [HUNT, DUEL] },
  { id: DUEL, roomName: 'TroubledBattleGroundRoom', isShowBattleName: true, hpType: 1 },
  { id: HUNT, roomName: 'TroubledBattleNpcRoom', hpType: 3, isShowBattleName: true, winState: '1' },
]);

/** Floors of the battleground. `from` is the minimum player level. */
export const floors = [
  { id: 1, from: 0, map: 'autumn', guards: [31, 32], monsters: [2001, 2006], integralNum: 20 },
  { id: 2, from: 45, map: 'desert', guards: [33, 34], monsters: [2002, 2007], integralNum: 30 },
  { id: 3, from: 75, map: 'lava', guards: [35, 36], monsters: [2009, 2010], integralNum: 40 },
] as const;
/**
 * First IDs of four families of drop groups. They are 10 apart, so the floors and the steps of the
 * ladder must stay few enough not to reach the next family.
 */
const [KILLS, LADDER, SCORES, MONTH] = [83_100, 83_110, 83_120, 83_130];

export const cities = table(
  'CitySceneData',
  floors.map(({ id, map }) => ({ id: 310 + id, mapId: townOf(map), battleType: [2] })),
);
/**
 * Monsters and names are matched to the guards by position: on the first floor, guard 31 looks
 * like 2001 and guard 32 like 2006.
 */
export const npcs = table(
  'NpcData',
  floors.flatMap(({ guards, monsters }) =>
    guards.map((id, index) => ({
      ...{ id, npcName: ['巡野凶兽', '镇守妖将'][index], guiseId: monsters[index] },
      ...{ type: 0, battleId: 1, canBeAttack: true },
    })),
  ),
);
export const kills = table(
  'ChaosBattlefieldData',
  floors.map(({ id, integralNum }) => ({ id, integralNum, rewardDropId: KILLS + id })),
);

/**
 * Scores that earn a reward, in rising order. The position determines both the drop group and the
 * key in `TROUBLE_B_G_POINT_LIST`.
 */
const ladder = [40, 100, 200, 350, 550];
/** Removes item 101 from the rewards, because the window only has room for four items. */
const fewer = ({ row, groups }: ReturnType<typeof prizes>) => ({
  row,
  groups: groups.map(({ id, data }) => ({ id, data: data.filter(each => each.item?.id !== 101) })),
});
/**
 * The first arguments here and in the next line, 100 and 110, appear again as award IDs in
 * `parameters`.
 */
const weeks = fewer(prizes(100, SCORES, 10));
const months = fewer(prizes(110, MONTH, 24));
export const rankAwards = table('RankAwardData', [
  // Each rank needs its own entry, because the client's ranking shows the reward of each rank.
  ...[weeks, months].map(({ row }) => ({
    id: row.id,
    datas: Array.from({ length: 20 }, (_, index) => {
      const place = index + 1;
      // The ranges from `prizes` must cover all places from 1 to 20. With a gap, `find` returns
      // undefined and the destructuring throws while the module loads.
      const { award } = row.datas.find(({ minNum, maxNum }) => minNum <= place && place <= maxNum)!;
      return { minNum: place, maxNum: place, award };
    }),
  })),
]);
/**
 * Higher floors pay more for a kill: the third gives three of item 101 and 3000 gold. The last
 * step of the ladder gives ten of item 102 and 50 jade.
 */
export const drops = table('DropGroupData', [
  ...weeks.groups,
  ...months.groups,
  ...floors.map(({ id }) => ({ id: KILLS + id, data: [item(101, id), gold(1000 * id)] })),
  ...ladder.map((_, index) => ({
    id: LADDER + index,
    data: [item(102, 2 * (index + 1)), jade(10 * (index + 1))],
  })),
]);

/**
 * Keys of the point list count from 1 but drop groups from 0, so key 1 pairs 40 points with group
 * 83_110, and key 5 pairs 550 points with 83_114.
 */
export const parameters = table('SystemParamData', {
  TROUBLE_BATTLE_GROUND_ACTIVITY: ACTIVITY,
  TRO_BAT_GRO_AWARD_ID: 100,
  TRO_BAT_GRO_MON_AWARD_ID: 110,
  TROUBLE_B_G_POINT_LIST: Object.fromEntries(
    ladder.map((point, index) => [index + 1, { point, drop: LADDER + index }]),
  ),
});

export const opening = functions([
  {
    id: FUNCTION,
    name: '乱战战场',
    picture: 'crossed-swords',
    level: 37,
    description: '凶兽横行，群雄混战，积分换取重赏。',
  },
]);
export const activity = table('ActivityMgrData', [
  {
    id: ACTIVITY,
    type: 1,
    pageType: 2,
    funcId: FUNCTION,
    order: 22,
    res: 'swords~乱战战场',
    cycleList: [FUNCTION],
    cycleDesc: '每小时第20分开启，历时40分钟',
    textLink: EXEC_FUNCTION,
    textLinkParam: 'reqEnterTroubledBattleGround',
    rules:
      '击败凶兽可得积分，胜其他侠士加倍，落败也得少许。<br/>积分达标即可领奖，落幕时依排名以信件奉上奖励。',
    showItems: [103, 102, 101],
  },
]);

export const points = redPoints([{ code: 20_606, under: hallPages.timed, funcIdList: [FUNCTION] }]);

/**
 * Shared by both items, which therefore appear only in the scene `CITY`.
 */
const home = { createNew: true, parent: 'itemGroup2', scenes: [CITY], showType: { other: 1 } };
export const homeItems = table('HomeItemData', [
  { ...home, id: 1020, key: 'BossFloorView', layout: '{type:1,top:150,left:12}' },
  { ...home, id: 1021, key: 'TroubledBattleReward', layout: '{type:1,top:300,right:12}' },
]);

export const windowTitles = titles({
  TroubledBattleScoreRankView: '本场排名',
  TroubledBattleMonthRankView: '本月排名',
});

export const texts = messages('乱战战场', {
  common_introduction_HomeBossFloorViewSkin:
    '战场中击败凶兽可得积分与材料；击败其他侠士，积分加倍。<br/>积分达标，点按右侧的积分牌即可领奖。<br/>等级越高，所在层数越高，收获也越丰厚。',
  common_times_x: '×',
  tro_bat_gro_closed: '战场尚未开启',
  tro_bat_gro_over: '战场已经落幕，名列前茅者的奖励随信奉上',
  tro_bat_gro_no_reward: '奖励已全部领取',
  tro_bat_gro_short: '积分尚未达标',
  tro_home_point_desc: '积分 {$0}',
  tro_home_reward_desc: '奖励 {$0}',
  tro_item_desc: '胜凶兽另得{$0}×{$1}',
  tro_point_desc: '胜凶兽 +{$0}积分，胜侠士加倍',
});
