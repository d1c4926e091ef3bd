/*
 * Defines the team dungeons and the cross-server hall in which players find them. `teamDungeons`
 * is the source: `rows` and `drops` both go through it and derive IDs and amounts from the
 * position of a dungeon. Inserting a dungeon in the middle therefore shifts the IDs and rewards of
 * all later ones.
 */
import { gold, item } from '../drops';
import type { TeamFight } from '../stages';
import { functions, messages, redPoints, schedules, table, titles } from '../table';
import { powerAt } from './hall';

const FUNCTION = 70_012;
const SCENE_TYPE = 15;
/**
 * The function, the schedule and the activity share one number, but each is an ID in a different
 * table.
 */
const EVENING = 70_012;
const ACTIVITY = 70_012;

/**
 * Codes of red points. `entry` is for the button of the cross-server hall in the city, the others are for the hall's
 * tabs.
 */
export const reds = { entry: 20_001, team: 20_203, undertown: 20_318, bloody: 20_308 } as const;

export const room = table('RoomData', [
  {
    id: SCENE_TYPE,
    roomName: 'TeamDungeonRoom',
    hpType: 3,
    isShowBattleName: true,
    canEnterRoom: [SCENE_TYPE],
    quitUi: 'CrossServerHallView:0',
  },
]);

export const opening = functions([
  {
    id: FUNCTION,
    name: '跨服大厅',
    picture: 'world',
    level: 34,
    description: '各服侠士齐聚于此，结队而行。',
  },
]);

/**
 * The schedule starts twice a day, at 12:00 and at 20:00, for two hours each (7200 seconds).
 * Despite its name, `EVENING` also covers noon.
 */
export const times = schedules([
  { id: EVENING, desc: '组队副本双倍', hour: '12,20', minute: '0', duration: 7200 },
]);

/**
 * The activity itself follows schedule 1 and is described as open all day. `EVENING` only marks
 * the hours with double rewards.
 */
export const activity = table('ActivityMgrData', [
  {
    id: ACTIVITY,
    type: 1,
    pageType: 1,
    funcId: FUNCTION,
    order: 40,
    res: 'team~组队副本',
    cycleList: [1],
    cycleDesc: '全天',
    doubleType: [EVENING],
    doubleDesc: '　午间与晚间收获双倍',
    textLink: 3,
    textLinkParam: 'CrossServerHallView:0',
    showItems: [102, 103, 104],
  },
]);

interface Place extends TeamFight {
  readonly name: string;
  readonly res: string;
}

/** Team dungeons, with their levels and monsters. */
export const teamDungeons: readonly Place[] = [
  { name: '黑风古寨', level: 20, res: 'boss_king_1', boss: 3001, kinds: [2001, 2006], map: 'autumn' },
  { name: '寒潭水府', level: 30, res: 'boss_dragon_1', boss: 3002, kinds: [2004, 2003], map: 'lake' },
  { name: '赤焰火窟', level: 40, res: 'boss_phoenix_1', boss: 3003, kinds: [2008, 2010], map: 'lava' },
  { name: '大漠王陵', level: 50, res: 'boss_king_1', boss: 3001, kinds: [2002, 2009], map: 'desert' },
  { name: '雪岭冰宫', level: 62, res: 'boss_dragon_1', boss: 3002, kinds: [2005, 2007], map: 'snow' },
  { name: '雷泽天阙', level: 75, res: 'boss_phoenix_1', boss: 3003, kinds: [2003, 2006], map: 'storm' },
];
/**
 * The two ranges are 100 apart, so they stay separate for up to 100 dungeons. Six dungeons use
 * 7,012,100 to 7,012,105 and 7,012,200 to 7,012,205.
 */
const [FIRST, USUAL] = [7_012_100, 7_012_200];

/**
 * Experience is a quarter of the power that `powerAt` returns for the dungeon's level, so that
 * level needs a row in the level table. Of the displayed items, 103 comes from the first victory,
 * 102 and 104 from the usual rewards.
 */
export const rows = table(
  'ShuraMysteryData',
  teamDungeons.map(({ name, level, res }, index) => ({
    id: index + 1,
    name,
    lv: level,
    res,
    starTime: 120,
    firstDropId: FIRST + index,
    dropId: USUAL + index,
    exp: Math.round(powerAt(level) / 4),
    showRewardItem: [102, 103, 104],
  })),
);

/**
 * The first three dungeons give item 402 for the first victory, the others 403. The fifth dungeon,
 * with index 4, gives 6 of item 103 and one kind of bonus item at first, then 7 of 102, 6 of 104,
 * 5 of 105 and 40,000 gold.
 */
export const drops = table(
  'DropGroupData',
  teamDungeons.flatMap((_, index) => [
    { id: FIRST + index, data: [item(103, 2 + index), item(402 + Math.floor(index / 3))] },
    {
      id: USUAL + index,
      data: [item(102, 3 + index), item(104, 2 + index), item(105, 1 + index), gold(8000 * (index + 1))],
    },
  ]),
);

/**
 * The activity ID must match the row in `activity`.
 */
export const parameters = table('SystemParamData', {
  TEAM_DUNGEON_NUM: 3,
  TEAM_DUNGEON_ACT_ID: ACTIVITY,
});

/**
 * The tab's point lies under the button's point. The other codes in `reds` aren't registered here.
 */
export const points = redPoints([
  { code: reds.entry, under: 2, funcIdList: [FUNCTION] },
  { code: reds.team, under: reds.entry, funcIdList: [FUNCTION] },
]);

/**
 * The number after the colon is the tab. `quitUi` and `textLinkParam` use tab 0, so they must
 * follow if the tabs change order.
 */
export const names = titles({
  'CrossServerHallView:0': '组队副本',
  'CrossServerHallView:1': '地下城',
  'CrossServerHallView:2': '浴血之战',
  RewardPreView: '通关奖励',
});

export const texts = messages('组队副本', {
  common_level_desc_const: '等级 ',
  team_dungeon_auto_join_team: '{$0}秒后自动组队',
  team_dungeon_first_pass_reward: '首通奖励',
  team_dungeon_full_to_start_dungeon: '满员自动开始',
  team_dungeon_have_team: '你已在队伍之中',
  team_dungeon_have_team_no_switch_dungeon: '已有队伍，不能更换副本',
  team_dungeon_member_num: '队员 {$0}',
  team_dungeon_open_condition: '{$0}开放',
  team_dungeon_pass_reward: '通关奖励',
  team_dungeon_remain_times: '今日次数 {$0}',
  team_dungeon_unreach_condition: '尚未达到此副本的要求',
});
