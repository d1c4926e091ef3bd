/*
 * Defines the goals with stepped rewards for the opening of a server, together with their tabs,
 * pictures, icon and red points. `goal` turns a list of values into steps and registers a drop
 * group for each step, and `goalDrops` then publishes what was collected. `groups` refers to goals
 * by `id` and supplies both the rows and the pictures of the tabs. Its IDs are also the keys of
 * `runs`, so a new group needs an entry there too.
 */
import type { PromotionRow } from '#features/activities/serverOpen/tables';
import { item, jade, numberedFrom } from '../drops';
import { functions, group, messages, pictureWords, redPoints, table, titles } from '../table';

const FUNCTION = 70_058;
export const funcs = { goals: FUNCTION };

/**
 * First day and number of days for each group of goals, counted from the opening of the server. Only the server reads
 * this.
 */
export const runs: Readonly<Record<number, { readonly from: number; readonly days: number }>> = {
  1: { from: 1, days: 7 },
  2: { from: 1, days: 7 },
  3: { from: 3, days: 5 },
};

const PANEL = 3;
/**
 * `drop` is called once per step and its result becomes the step's `dropId`. The groups end up in
 * `drops`.
 */
const { drop, groups: drops } = numberedFrom(75_001);

type Goal = Pick<PromotionRow, 'id' | 'type' | 'name' | 'curDesc' | 'resname' | 'linkProcess'>;

/** Returns a goal with one step for each value. Later steps give more items. */
function goal(values: readonly number[], title: string, theme: number, about: Goal): PromotionRow {
  // The amounts grow with the position in `values`, not with the value itself, so list the values
  // in ascending order. For the level goal, the second step has value 20, the text '等级达到20级', 6 of
  // item 101, 4 of item 202 and 20 jade. The second item cycles through 201, 202 and 203, so the
  // fourth step uses 201 again. `replace` fills in only the first `#`.
  return {
    linknote: '前往',
    linkType: PANEL,
    ...about,
    items: values.map((value, place) => ({
      index: place + 1,
      value,
      desc: title.replace('#', String(value)),
      dropId: drop(
        item(theme, 3 * (place + 1)),
        item(201 + (place % 3), 2 * (place + 1)),
        jade(10 * (place + 1)),
      ),
    })),
  };
}

export const goals = table('PromotionData', [
  goal([10, 20, 30, 40, 50], '等级达到#级', 101, {
    id: 1,
    type: 1,
    name: '等级',
    curDesc: '当前等级',
    resname: 'open_level',
    linkProcess: 'StageMapView',
  }),
  goal([5, 10, 20, 30], '通关主线第#关', 102, {
    id: 2,
    type: 4,
    name: '主线',
    curDesc: '已通关数',
    resname: 'open_stage',
    linkProcess: 'StageMapView',
  }),
  goal([5000, 20_000, 50_000, 100_000], '战力达到#', 104, {
    id: 3,
    type: 2,
    name: '战力',
    curDesc: '最高战力',
    resname: 'open_power',
    linkProcess: 'ForgeView:0',
  }),
  goal([5, 10, 20, 30], '通关试炼塔#层', 103, {
    id: 4,
    type: 5,
    name: '试炼塔',
    curDesc: '每重十层，已通关',
    resname: 'open_tower',
    linkProcess: 'DungeonView:2',
  }),
  goal([3, 6, 12, 20], '通关太虚幻境#境', 105, {
    id: 5,
    type: 19,
    name: '幻境',
    curDesc: '当前进度',
    resname: 'open_dream',
    linkProcess: 'DungeonView:3',
  }),
  goal([1, 3, 5], 'VIP达到#级', 403, {
    id: 6,
    type: 3,
    name: '贵宾',
    curDesc: '当前VIP等级',
    resname: 'open_vip',
    linkProcess: 'RechargeView',
  }),
]);
/**
 * Must stay below `goals`, because building the goals is what makes the calls to `drop`.
 */
export const goalDrops = table('DropGroupData', drops);

const groups = [
  { id: 1, name: '争先', items: [1, 2, 3] },
  { id: 2, name: '登高', items: [4, 5] },
  { id: 3, name: '富贵', items: [6] },
];
/**
 * Group 2 becomes `{ id: 2, tabPic: 2, items: [{ activityId: 4 }, { activityId: 5 }] }`. The name
 * isn't part of the row; it only selects the picture file below.
 */
export const groupRows = table(
  'ServerOpenData',
  groups.map(({ id, items }) => ({ id, tabPic: id, items: items.map(activityId => ({ activityId })) })),
);
export const tabPictures = group(
  'ui_pages',
  Object.fromEntries(
    groups.map(({ id, name }) => [`openServer_text_${id}`, `assets/res/text/wz_${name}.png`]),
  ),
);
/**
 * The keys are the `resname` values of the goals. A new `resname` needs an entry here.
 */
export const banners = pictureWords({
  open_level: '平步青云',
  open_stage: '踏遍江湖',
  open_power: '天下无双',
  open_tower: '更上层楼',
  open_dream: '太虚神游',
  open_vip: '富贵满堂',
});

export const opening = functions([
  {
    id: FUNCTION,
    name: '开服盛典',
    picture: 'firework-rocket',
    level: 4,
    at: 'cityTop',
    order: 0,
    isShowType: [],
  },
]);

const RED = { icon: 10_003, group: 10_300, goal: 10_301 };
/**
 * `under` names the parent, which gives the chain 10302, 10301, 10300, 10003, 2. The paths in
 * `numTypeParam` follow the tables above: groups, then their goals, then the steps of a goal.
 */
export const points = redPoints([
  { code: RED.icon, under: 2 },
  {
    code: RED.group,
    under: RED.icon,
    funcIdList: [FUNCTION],
    numType: 3,
    numTypeParam: 'ServerOpenData',
    offset: '-14,12',
  },
  {
    code: RED.goal,
    under: RED.group,
    numType: 4,
    numTypeParam: 'ServerOpenData.items.activityId',
    offset: '-14,12',
  },
  { code: 10_302, under: RED.goal, numType: 4, numTypeParam: 'PromotionData.items.index' },
]);

export const windowTitles = titles({ ServerOpenView: '开服盛典' });

export const texts = messages('开服盛典', {
  common_tower_desc: '{$0}重{$1}层',
});
