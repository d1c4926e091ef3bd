/*
 * Builds the main storyline as a chain of tasks with their rewards. Each entry of `steps` joins a
 * name, an `Ask` from a helper such as `kill` or `pass`, and a reward. Its position determines the
 * task's ID, its predecessor and its reward ID, so inserting an entry renumbers all later tasks.
 * `mainLine` and `rewards` walk the same list, which keeps each task matched to its drop group.
 */
import type { TaskDataNew } from '#data/tables';
import { Condition, type TaskCondition, Type } from '#player/tasks/tables';
import { action } from '../actions';
import { coins, item } from '../drops';
import { chapters } from '../stages';
import { table } from '../table';

/**
 * The amounts go both into the task's row and into its drop group, so they are written only here.
 */
interface Reward {
  readonly gold: number;
  readonly exp: number;
  /** Item IDs and amounts. The icon of the first item represents the whole reward. */
  readonly items?: readonly (readonly [id: number, num: number])[];
}

type Link = Pick<TaskCondition, 'linkType' | 'linkProcess'>;
const panel = (linkProcess: string): Link => ({ linkType: 3, linkProcess });
/** Link that challenges the boss. If this isn't possible yet, it shows the reason. */
const boss: Link = { linkType: 10 };

/**
 * `mainLine` unpacks this tuple by position, so the order of the elements matters.
 */
type Ask = readonly [
  condType: number,
  condValue: number,
  taskProcess: string,
  link: Link,
  param?: string | number,
];
const kill = (count: number): Ask => [action('kill'), count, '击败妖怪', boss];
/**
 * Rounds count on through the chapters: the first round asked for after entering chapter 2 is 11.
 */
const pass = (round: number): Ask => [Condition.MAIN_STAGE, round, '通关第{$v}关', boss];
/** Returns a task to reach a level. Up to level 10, players only have to fight for it. */
const level = (count: number): Ask => [
  Condition.LEVEL,
  count,
  '达到{$v}级',
  count > 10 ? panel('RoleView') : boss,
];
/**
 * Chapters count from 1 but the array from 0, so `enter(2)` reads `chapters[1]`. A number beyond
 * the list throws while the module loads.
 */
const enter = (chapter: number): Ask => [
  action('chapter'),
  1,
  `前往${chapters[chapter - 1].name}`,
  panel('StageMapView'),
  chapter,
];
/** Returns a task to reach the level that a chapter requires. */
const readyFor = (chapter: number): Ask => level(chapters[chapter - 1].levelLimit);
const wear = (count: number): Ask => [action('wear'), count, '穿戴装备', panel('RoleView')];
const intensify = (count: number): Ask => [action('intensify'), count, '强化装备', panel('ForgeView:0')];
const refine = (count: number): Ask => [action('refine'), count, '精炼装备', panel('ForgeView:1')];
/**
 * The link includes the tab, but the condition's parameter is only the window: `open('BagView', 1,
 * …)` links to `BagView:1` and checks for `BagView`.
 */
const open = (view: string, tab: number, text: string): Ask => [
  Condition.OPEN_SCREEN,
  1,
  text,
  panel(`${view}:${tab}`),
  view,
];

const ORE = 101;
const FINE_ORE = 102;
const POTION = 201;
const LARGE_POTION = 202;
const CHEST = 402;
/**
 * Rewards hand out three of these pieces before `wear(4)` and all six before `wear(7)`. The one
 * piece still needed each time has to come from elsewhere, as for `wear(1)`.
 */
const [HELMET, ARMOUR, BELT, BOOTS, BRACERS, NECKLACE] = [2002, 2003, 2004, 2006, 2007, 2008];

/**
 * Main tasks, from the first fight to the last chapter. The last task starts again when the player has completed it.
 */
const steps: readonly (readonly [name: string, ask: Ask, reward: Reward])[] = [
  ['初入江湖', kill(6), { gold: 500, exp: 60 }],
  ['背包初探', open('BagView', 1, '打开背包'), { gold: 500, exp: 60, items: [[POTION, 1]] }],
  ['佩剑在身', wear(1), { gold: 800, exp: 100, items: [[BOOTS, 1]] }],
  [
    '山道拦路',
    pass(1),
    {
      gold: 1500,
      exp: 150,
      items: [
        [BELT, 1],
        [BRACERS, 1],
      ],
    },
  ],
  ['披坚执锐', wear(4), { gold: 1500, exp: 200, items: [[ORE, 8]] }],
  ['小有所成', level(8), { gold: 2000, exp: 300, items: [[ORE, 10]] }],
  ['千锤百炼', intensify(8), { gold: 3000, exp: 400, items: [[HELMET, 1]] }],
  [
    '斩妖除魔',
    pass(4),
    {
      gold: 3000,
      exp: 500,
      items: [
        [ARMOUR, 1],
        [NECKLACE, 1],
      ],
    },
  ],
  ['全副武装', wear(7), { gold: 4000, exp: 600, items: [[ORE, 20]] }],
  ['炉火纯青', intensify(24), { gold: 5000, exp: 800, items: [[POTION, 2]] }],
  ['勤修不辍', level(12), { gold: 6000, exp: 1000, items: [[HELMET + 10, 1]] }],
  ['落霞之主', pass(10), { gold: 12_000, exp: 2500, items: [[CHEST, 1]] }],
  ['整装待发', readyFor(2), { gold: 5000, exp: 1000, items: [[ORE, 10]] }],
  ['南下寒泽', enter(2), { gold: 5000, exp: 1000 }],
  ['青蛟寒泽', pass(11), { gold: 8000, exp: 2000, items: [[ORE, 40]] }],
  ['名动一方', level(18), { gold: 10_000, exp: 3000, items: [[FINE_ORE, 16]] }],
  ['灵石入器', refine(8), { gold: 12_000, exp: 3000, items: [[FINE_ORE, 10]] }],
  ['寒泽深处', pass(15), { gold: 15_000, exp: 5000, items: [[LARGE_POTION, 2]] }],
  ['神兵初成', intensify(80), { gold: 15_000, exp: 5000, items: [[CHEST, 1]] }],
  ['寒泽之主', pass(20), { gold: 25_000, exp: 8000, items: [[CHEST, 2]] }],
  ['厚积薄发', readyFor(3), { gold: 15_000, exp: 5000, items: [[FINE_ORE, 10]] }],
  ['西出阳关', enter(3), { gold: 15_000, exp: 5000 }],
  ['赤凰焦土', pass(25), { gold: 25_000, exp: 10_000, items: [[FINE_ORE, 30]] }],
  ['焦土之主', pass(30), { gold: 40_000, exp: 15_000, items: [[CHEST, 3]] }],
  ['行侠仗义', kill(100), { gold: 10_000, exp: 5000, items: [[ORE, 10]] }],
  ['秣马厉兵', readyFor(4), { gold: 20_000, exp: 8000, items: [[FINE_ORE, 20]] }],
  ['北上雪岭', enter(4), { gold: 20_000, exp: 8000 }],
  ['玄霜雪岭', pass(35), { gold: 40_000, exp: 20_000, items: [[FINE_ORE, 40]] }],
  ['雪岭之主', pass(40), { gold: 60_000, exp: 30_000, items: [[CHEST, 4]] }],
  ['月下之约', readyFor(5), { gold: 30_000, exp: 12_000, items: [[FINE_ORE, 30]] }],
  ['夜访狐丘', enter(5), { gold: 30_000, exp: 12_000 }],
  ['幻月狐丘', pass(45), { gold: 60_000, exp: 30_000, items: [[FINE_ORE, 50]] }],
  ['狐丘之主', pass(50), { gold: 80_000, exp: 45_000, items: [[CHEST, 5]] }],
  ['风雷将起', readyFor(6), { gold: 40_000, exp: 16_000, items: [[FINE_ORE, 40]] }],
  ['直上九霄', enter(6), { gold: 40_000, exp: 16_000 }],
  ['九霄雷泽', pass(55), { gold: 80_000, exp: 45_000, items: [[FINE_ORE, 60]] }],
  ['雷泽之主', pass(60), { gold: 120_000, exp: 60_000, items: [[CHEST, 6]] }],
  ['除魔卫道', kill(100), { gold: 15_000, exp: 8000, items: [[ORE, 15]] }],
];

/**
 * The first task has ID 10,010, the second 10,020.
 */
const idOf = (index: number) => 10_010 + 10 * index;
/**
 * Reward IDs run from 3001 to 3038 for the 38 steps, far from the other drop groups of the daily
 * activities.
 */
const FIRST_REWARD = 3001;
const GOLD = 3;
const EXPERIENCE = 24;

/**
 * The second step becomes task 10,020 with predecessor 10,010 and reward 3002. The first has no
 * predecessor and gets 0, as `idOf(-1)` would name a task that isn't in this list. A reward
 * without items gets 0 as `rewardItem`.
 */
export const mainLine = steps.map(([name, ask, { gold, exp, items = [] }], index): TaskDataNew => {
  const [condType, condValue, taskProcess, link, condParam] = ask;
  return {
    id: idOf(index),
    name,
    type: Type.MAIN,
    preTaskId: index ? idOf(index - 1) : 0,
    data: [{ condType, condValue, taskProcess, condParam, ...link }],
    rewardId: FIRST_REWARD + index,
    rewardItem: items[0]?.[0] ?? 0,
    rewardGold: gold,
    rewardExp: exp,
  };
});

export const tasks = table('TaskDataNew', mainLine);

/**
 * Gold and experience come first, then the items. The fourth step becomes group 3004 with 1500
 * gold, 150 experience, a belt and bracers.
 */
export const rewards = table(
  'DropGroupData',
  steps.map(([, , { gold, exp, items = [] }], index) => ({
    id: FIRST_REWARD + index,
    data: [coins(GOLD, gold), item(EXPERIENCE, exp), ...items.map(([id, count]) => item(id, count))],
  })),
);
