/*
 * Configures a contest in which players take bosses and earn rewards for the hours they hold them.
 * The list of contended bosses is the source: its order gives the boss IDs, and its levels give
 * the power and the hourly yields in the boss table. The constants at the top tie the tables
 * together: the function entry, the activity and the red points share one function ID, while the
 * activity and a system parameter refer to rows of the schedule.
 */
import { hallPages } from '../activities/hall';
import { named } from '../combat';
import { powerAt } from '../dungeons/hall';
import type { Mood } from '../stages';
import { functions, headOf, messages, redPoints, schedules, table, titles } from '../table';

const FUNCTION = 60_080;
const [BOSS_SCENE, DUEL_SCENE] = [25, 32];
const [WINDOW, HOURLY] = [60_080, 60_081];
const TOKEN = 251;
const HOUR = 3600;

/**
 * Fields that both rooms share. They are spread last, so they would override a field of the same
 * name in a row.
 */
const room = { isShowBattleName: true, quitUi: 'ScrambleBossStackView' };
export const rooms = table('RoomData', [
  { id: BOSS_SCENE, roomName: 'ScrambleBossRoom', hpType: 3, ...room },
  { id: DUEL_SCENE, roomName: 'ScramblePkRoom', hpType: 1, ...room },
]);

/**
 * The window opens at 0, 6, 12 and 18 o'clock for 6 * 3600 - 600 = 21,000 seconds, or 5 hours 50
 * minutes, which leaves a gap of ten minutes before the next round. The second row names no hour,
 * only minute 30.
 */
export const times = schedules([
  { id: WINDOW, desc: '争夺首领', hour: '0,6,12,18', minute: '0', duration: 6 * HOUR - 600 },
  { id: HOURLY, desc: '首领归属更新', minute: '30', duration: 60 },
]);

export const opening = functions([
  {
    id: FUNCTION,
    name: '争夺首领',
    picture: 'hill-conquest',
    level: 51,
    description: '占一方首领，享一方供奉。',
  },
]);

export const activity = table('ActivityMgrData', [
  {
    id: 608,
    type: 1,
    pageType: 2,
    funcId: FUNCTION,
    order: 12,
    res: 'flag~争夺首领',
    cycleList: [WINDOW],
    cycleDesc: '每日四轮，每轮近六小时',
    textLink: 3,
    textLinkParam: 'ScrambleBossStackView',
    rules: '击败首领即可将其占领，占领期间持续获得供奉。<br/>他人可向占领者发起挑战，取而代之。',
    showItems: [102, 103, 24],
  },
]);

/**
 * The boss table reads only `name`, `level` and `res`. Level 28 gives 400 * 28 = 11,200 experience
 * and 3000 * 28 = 84,000 money, but `godClothesDrop` depends on the position: 1 for the first four
 * bosses, 2 for the fifth, 9 for the twelfth.
 */
interface Boss {
  readonly name: string;
  readonly level: number;
  readonly heroId: number;
  readonly res: string;
  readonly map: Mood;
}

/** Bosses that players compete for. The ID of a boss is its position, starting at 1. */
export const contended = named<Boss>(6_008_001, [
  { name: '守山狼王', level: 28, heroId: 2101, res: 'wolf_1', map: 'autumn' },
  { name: '石林巨傀', level: 36, heroId: 2102, res: 'golem_1', map: 'desert' },
  { name: '夜枭蝠君', level: 44, heroId: 2103, res: 'bat_1', map: 'moon' },
  { name: '青潭蛇母', level: 52, heroId: 2104, res: 'snake_1', map: 'lake' },
  { name: '幽谷鬼姬', level: 60, heroId: 2105, res: 'ghost_1', map: 'storm' },
  { name: '赤尾妖狐', level: 68, heroId: 2107, res: 'fox_1', map: 'cherry' },
  { name: '镇关鬼王', level: 76, heroId: 3001, res: 'boss_king_1', map: 'sunset' },
  { name: '伏波青蛟', level: 84, heroId: 3002, res: 'boss_dragon_1', map: 'lake' },
  { name: '不灭赤凰', level: 92, heroId: 3003, res: 'boss_phoenix_1', map: 'lava' },
  { name: '云海鹤君', level: 94, heroId: 2110, res: 'crane_1', map: 'snow' },
  { name: '镇岳巨甲', level: 96, heroId: 2109, res: 'beetle_1', map: 'bamboo' },
  { name: '万年蕈王', level: 98, heroId: 2106, res: 'mushroom_1', map: 'storm' },
]);

/** Bosses, with the rewards that players get for each hour in which they own the boss. */
export const bosses = table(
  'ContendData',
  contended.map(({ name, level, res }, index) => ({
    id: index + 1,
    lv: level,
    bossName: name,
    headPicId: headOf(res),
    nominatePower: powerAt(level),
    costItem: TOKEN,
    cost: [
      { num: 1, time: HOUR },
      { num: 2, time: 2 * HOUR },
      { num: 4, time: 4 * HOUR },
    ],
    showRewardItem: [102, 103, 110],
    expDrop: 400 * level,
    moneyDrop: 3000 * level,
    godClothesDrop: Math.max(1, index - 2),
    desc: '击败首领即可占领，占领期间每小时皆有供奉，届满或易主时收入囊中。',
    time: 120,
  })),
);

/**
 * Must match the ID of the half-past row in `times`, not that of the six-hour window.
 */
export const parameters = table('SystemParamData', { SCRAMBLE_BOSS_REFLASH_CYCLE_ID: HOURLY });

const each = { funcIdList: [FUNCTION] };
/**
 * 20_302 is the parent of the other two points, so a change of its code must be repeated in their
 * `under`.
 */
export const points = redPoints([
  { code: 20_302, under: hallPages.timed, ...each },
  { code: 20_306, under: 20_302, numType: 3, numTypeParam: 'ContendData', itemIdList: [TOKEN], ...each },
  { code: 20_307, under: 20_302, ...each },
]);

export const names = titles({
  ScrambleBossStackView: '争夺首领',
  ScrambleBossWindowView: '争夺首领',
  ScrambleBossBagView: '供奉',
});

export const texts = messages('争夺首领', {
  bubble_point_not_pk_self: '此处正由少侠占领',
  common_introduction_BossScrambleViewSkin:
    '以争夺令向首领发起挑战，获胜即可占领。<br/>占领期间每小时皆有供奉；被他人击败，或时辰已满，即告结束。<br/>一轮结束时，所余时辰的供奉一并奉上。<br/>每人同时只能占领一位首领。',
  scramble_boss_out_time: '争夺尚未开启',
  scramble_confirm: '占领新的首领，将放弃已占领的首领，是否继续？',
  scramble_drop_exp: '经验 {$0}/时',
  scramble_drop_god_equip: '天外陨铁 {$0}/时',
  scramble_drop_gold: '金币 {$0}/时',
  scramble_drop_golden_equip: '金装 {$0}/时',
  scramble_need_claim: '请先领取供奉',
  scramble_taken: '首领已被他人捷足先登',
});
