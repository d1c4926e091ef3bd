/*
 * Defines demon-slaying runs, in which progress fills with time, and the levels that players gain
 * from the experience. `runs` is the source for the run table and the drop groups, and `spoils`
 * feeds both, so the rewards on display match those in the groups. Experience turns into
 * attributes by way of `POINT`, and the level table states the sum reached at each level. The
 * remaining tables open the feature, place it in the activity hall and supply its prices and
 * texts.
 */
import type { DropEntry } from '#data/tables';
import { hallPages } from '../activities/hall';
import { gold, item, itemsIn, jade } from '../drops';
import { gives } from '../gains';
import { functions, messages, redPoints, table, titles } from '../table';

const SCENE_TYPE = 27;
const FUNCTION = 62_080;
const UNIT = 20;
const LEVELS = 6_208_000;
/**
 * Base for the drop groups: the four runs get 62_081 to 62_084.
 */
const DROPS = 62_080;
/** Seconds until the progress of a demon-slaying run rises by 1%. */
const PACE = 18;
/**
 * Number of rows, not the highest level. Levels start at 0, so the last one is 29.
 */
const MOST_LEVEL = 30;

/**
 * Runs of demon slaying. `level`: required player level. `boss`: hero ID of the boss that players can call. The ID of a
 * run is its position, starting at 1.
 */
export const runs = [
  { level: 26, exp: 60, monsters: [2002, 2005], boss: 3001 },
  { level: 40, exp: 100, monsters: [2005, 2008], boss: 3002 },
  { level: 55, exp: 140, monsters: [2009, 2003], boss: 3003 },
  { level: 70, exp: 200, monsters: [2010, 2007], boss: 3001 },
].map((run, index) => ({ ...run, drop: DROPS + index + 1 }));

export const rooms = table('RoomData', [
  { id: SCENE_TYPE, roomName: 'CutSoulRoom', isShowBattleName: true, canEnterRoom: [1] },
]);

export const opening = functions([
  {
    id: FUNCTION,
    name: '斩魂台',
    picture: 'reaper-scythe',
    level: 44,
    description: '斩魔炼魂，以魂养身。',
  },
]);

export const activity = table('ActivityMgrData', [
  {
    id: 62,
    type: 1,
    pageType: 1,
    funcId: FUNCTION,
    order: 40,
    res: 'abyss~斩魂台',
    cycleList: [1],
    cycleDesc: '全天',
    textLink: 3,
    textLinkParam: 'DemonSlayMainView',
    showItems: [102, 103],
  },
]);

/**
 * Takes the index of a run, not its ID. The first run gives 4 of item 102, 39,000 gold and 5 jade;
 * the fourth gives 10, 105,000 and 20.
 */
const spoils = (index: number): DropEntry[] => [
  item(102, 4 + 2 * index),
  item(103, 1),
  gold(1500 * runs[index].level),
  jade(5 + 5 * index),
];

/**
 * At 18 seconds for 1%, a full run takes 1800 seconds, or 30 minutes.
 */
export const runRows = table(
  'CutSoulDate',
  runs.map(({ level, exp }, index) => ({
    id: index + 1,
    levelLowerLimit: level,
    exp,
    time: PACE,
    reward: itemsIn(spoils(index)),
  })),
);

export const drops = table(
  'DropGroupData',
  runs.map(({ drop }, index) => ({ id: drop, data: spoils(index) })),
);

/**
 * Attributes for each point of experience that the player has ever gained in demon slaying. One point adds exactly 3
 * power.
 */
const POINT = { baseHp: 10 };
// Registers the gain of a single point under its own ID, apart from the IDs of the levels.
gives(UNIT, POINT, 1);
/**
 * The point count for a level is the sum of `exp` over all levels below it. Level 2 needs 40 + 56
 * = 96 points, and 8 * 2 * (2 + 4) is 96 too. Whoever changes the `exp` formula must derive this
 * one again. Level 0 has no `lvProp`, since spreading 0 adds nothing.
 */
export const levelRows = table(
  'CutSoulLvData',
  Array.from({ length: MOST_LEVEL }, (_, level) => ({
    id: level + 1,
    level,
    exp: 40 + 16 * level,
    ...(level && { lvProp: gives(LEVELS + level, POINT, 8 * level * (level + 4)) }),
  })),
);

/**
 * Prices by number of purchase, from 20 for the first to 160 for the eighth.
 */
export const parameters = table('SystemParamData', {
  CUTSOUl_BUYNUM: Object.fromEntries(
    [1, 2, 3, 4, 5, 6, 7, 8].map(run => [run, { moneyType: 1, num: 20 * run }]),
  ),
});

export const points = redPoints([
  { code: 121_000, under: hallPages.daily, funcIdList: [FUNCTION] },
  ...[121_001, 121_002, 121_004, 121_006].map(code => ({ code, under: 121_000 })),
  { code: 121_003, under: 121_000, itemIdList: [28] },
  { code: 121_005, under: 121_000 },
]);

const panel = {
  id: 2010,
  key: 'DemonSlayBattleView',
  createNew: true,
  parent: 'itemGroup2',
  scenes: [SCENE_TYPE],
  showType: { main: 1, other: 1 },
  layout: '{type:1,top:244,hc:-6}',
};
export const interfaceParts = table('HomeItemData', [panel]);

export const windowTitles = titles({ DemonSlayMainView: '斩魂台' });

export const texts = messages('斩魂台', {
  boss_chanllenge_times_plus_time_cd_txt: '{$0}后恢复一次',
  cut_soul_busy: '此时尚不可如此',
  cut_soul_buy_time_msg: '再入斩魂台',
  cut_soul_cur_ability: '战力 +{$0}',
  cut_soul_cur_copy: '{$0}级斩魂台',
  cut_soul_cur_exp: '魂力 {$0}',
  cut_soul_expProgress: '魂力 {$0}',
  cut_soul_has_high_level: '已可前往更高等级的斩魂台，仍在此处开始吗？',
  cut_soul_kill_time: '斩于 ',
  cut_soul_lv: '斩魂 {$0}级',
  cut_soul_next_copy: '下一阶：{$0}级',
  cut_soul_no_calls: '唤魔次数已用尽，每10分钟恢复一次',
  cut_soul_no_starting: '尚未开始斩魂',
  cut_soul_remain_times: '剩余 {$0}',
  cut_soul_rules:
    '开始斩魂后，魂力随时间积聚，圆满后领取，可永久提升全体战力。<br/>期间可唤来魔头，将其斩杀另有重赏。',
  cut_soul_speed_rules: '使用斩魂令可立即圆满，战力 +{$0}',
});
