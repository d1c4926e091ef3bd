/*
 * Builds the data for a plan of 15 stages with three tasks each, and for achievements whose points
 * lead through eight ranks. Small helpers describe tasks, `stages` lists them in order, and
 * `plans` adds IDs, rewards and attributes; `chains` is expanded into `achievements` in a similar
 * way. Rewards from both features and from the ranks go through the same `dropOf`, which numbers
 * the groups, so `dropRows` has to come after its last call. Positions in the arrays determine IDs
 * and reward sizes, so inserting or moving an entry also changes the entries after it.
 */
import type { AchievementData, GiftGuide, PlanBData, PlanBTask } from '#features/tasks/plans/tables';
import { Condition, type TaskCondition } from '#player/tasks/tables';
import { action } from '../actions';
import { gold, item, jade, numberedFrom } from '../drops';
import { gives } from '../gains';
import { goods } from '../goods';
import { lasting } from '../lasting';
import { market } from '../shop/offers';
import { rounds } from '../stages';
import { functions, group, messages, pictureWords, redPoints, table, titles } from '../table';

export const funcs = { achievements: 90_080, plans: 90_081 };
/** ID of the item that completes a stage of the plan immediately. */
const PASS = 291;
/**
 * Link type for tasks that open a window; `linkProcess` then names the window and, after a colon,
 * a number such as the 1 in `ForgeView:1`.
 */
const PANEL = 3;
const BOSS = 10;
const HOUR = 3600;

/**
 * Stages use the attribute IDs from 73_001 and ranks those from 73_101, so the plan can't have
 * more than 100 stages without the two ranges overlapping.
 */
const ATTRIBUTES = 73_000;
const { drop: dropOf, groups: drops } = numberedFrom(73_000);

/**
 * The level in `unOpenShowDes` is plain text, so it must be changed together with `level` of the
 * plan.
 */
export const opening = functions([
  {
    id: funcs.plans,
    name: '计划',
    picture: 'notebook',
    level: 6,
    description: '循序渐进，方成大器。',
    openShow: true,
    flyTo: 'ZD-JXAN',
    // The main stage and the preview announce this feature until it is unlocked.
    isShowType: [2, 3],
    unOpenShowDes: '计划将于6级开启',
    showResId: 'plan',
  },
  {
    id: funcs.achievements,
    name: '成就',
    picture: 'trophy',
    // Lower than the level that unlocks the plan, because a tap on the plan's goal opens the achievements.
    level: 5,
    at: 'cityFoot',
    description: '一步一印，皆有所得。',
  },
]);

/**
 * The description promises use from the second stage on and a rising cost. `canUsePass` and
 * `consumeNum` in `plans` keep that promise, so change them together.
 */
export const pass = goods(99, [
  [
    PASS,
    '通关令',
    'token_pass',
    4,
    '可直接完成计划的一阶，自第二阶起可用，越往后所需越多。',
    { gainSource: [1] },
  ],
]);
export const offers = market([{ id: PASS, price: 30 }]);

/**
 * Task without the parts that depend on its stage. `plans` adds the ID, the reward and the stage's
 * story as `desc`.
 */
type Ask = Pick<PlanBTask, 'unit' | 'desc'> & TaskCondition;
const panel = (linkProcess: string) => ({ linkType: PANEL, linkProcess });
const boss = { linkType: BOSS };

const level = (value: number): Ask => ({
  condType: Condition.LEVEL,
  condValue: value,
  taskProcess: `达到${value}级 `,
  unit: '级',
  ...panel('RoleView'),
});
/**
 * `serial` counts from 1, so `passed(6)` reads `rounds[5]`. A number beyond the last round throws
 * as soon as the module loads.
 */
const passed = (serial: number): Ask => ({
  condType: Condition.MAIN_STAGE,
  condParam: [rounds[serial - 1].id],
  condValue: serial,
  taskProcess: `通关第${serial}关 `,
  ...boss,
});
const forge = (what: 'intensify' | 'refine', value: number): Ask => ({
  condType: action(what),
  condValue: value,
  taskProcess: what === 'refine' ? `精炼装备共${value}次 ` : `强化装备共${value}次 `,
  ...panel(what === 'refine' ? 'ForgeView:1' : 'ForgeView:0'),
});
/**
 * Without `link`, the task leads to the boss link: `times('kill', 100, '击败妖怪')` yields the text
 * "击败妖怪100次 " and link type 10. With a link, it opens that window instead.
 */
const times = (what: string, value: number, taskProcess: string, link = ''): Ask => ({
  condType: action(what),
  condValue: value,
  taskProcess: `${taskProcess}${value}次 `,
  ...(link ? panel(link) : boss),
});
const tower = (floor: number): Ask => ({
  condType: Condition.TOWER,
  condParam: [floor],
  condValue: floor,
  taskProcess: `登上试炼塔第${floor}层 `,
  ...panel('DungeonView:2'),
});

/** Returns a task to pass a stage of the bloody battle. */
const bloody = (chapter: number, stage: number): Ask => ({
  condType: 165,
  condParam: [`${chapter}-${stage}`],
  condValue: 1,
  taskProcess: `通过浴血之战第${chapter}章第${stage}关 `,
  ...panel('CrossServerHallView:2'),
});

interface Stage {
  readonly name: string;
  /**
   * Serves as the description of the stage and of each of its tasks.
   */
  readonly story: string;
  /**
   * The position of a task selects its reward: item 101 for the first, gold for the second and
   * item 202 for the third.
   */
  readonly asks: readonly Ask[];
  /** ID of the feature that players unlock with this stage, in place of a reward. */
  readonly functionId?: number;
  /**
   * Key of a picture in `words`. It is set on the same stages as `functionId`.
   */
  readonly funcRes?: string;
}

/**
 * The message key `plan_func_desc_10080` contains this number as text, so both must change
 * together.
 */
const STOIC = 10_080;

/**
 * Stages of the plan. A stage contains no task that is a main task at the same time, because players would see it
 * twice. The first stages only contain tasks without a daily limit.
 */
const stages: readonly Stage[] = [
  {
    name: '初出茅庐',
    story: '先站稳脚跟，再谈江湖。',
    asks: [level(9), times('kill', 100, '击败妖怪'), forge('intensify', 8)],
  },
  {
    name: '小试牛刀',
    story: '山中妖怪，正好试剑。',
    asks: [level(12), passed(6), forge('intensify', 20)],
  },
  {
    name: '师门召唤',
    story: '师父遣妖试剑，莫负期望。',
    asks: [level(15), forge('intensify', 40), times('kill', 300, '击败妖怪')],
    functionId: 72_031,
    funcRes: 'plan_func_mentor',
  },
  {
    name: '独当一面',
    story: '一人一剑，亦可成军。',
    asks: [level(18), passed(13), times('kill', 500, '击败妖怪')],
  },
  { name: '炉火纯青', story: '好剑还须好炉火。', asks: [level(22), passed(16), forge('refine', 16)] },
  {
    name: '灵甲附体',
    story: '甲胄有灵，立于身后。',
    asks: [level(26), passed(18), forge('intensify', 80)],
    functionId: STOIC,
    funcRes: 'plan_func_stoic',
  },
  { name: '登高望远', story: '塔高千仞，步步为营。', asks: [level(30), passed(19), tower(5)] },
  {
    name: '深渊问路',
    story: '越深之处，越有奇珍。',
    asks: [level(38), passed(22), times('abyss', 3, '探索深渊', 'DungeonView:4')],
  },
  { name: '名动一方', story: '茶馆里开始有你的故事。', asks: [level(40), passed(24), forge('refine', 60)] },
  {
    name: '群雄共讨',
    story: '妖王降世，岂能袖手。',
    asks: [level(42), passed(26), times('worldBoss', 2, '讨伐世界首领', 'WorldBossView')],
  },
  {
    name: '百炼成钢',
    story: '千锤百炼，始见真章。',
    asks: [level(54), bloody(1, 3), forge('intensify', 160)],
  },
  { name: '焦土称雄', story: '赤凰折翼，天下皆知。', asks: [level(56), passed(29), tower(15)] },
  { name: '一代宗师', story: '开山立派，门庭若市。', asks: [level(58), forge('refine', 160), tower(25)] },
  { name: '天下无双', story: '放眼江湖，已无敌手。', asks: [level(68), forge('intensify', 400), tower(35)] },
  {
    name: '落霞传说',
    story: '落霞之下，人人传唱你的名字。',
    asks: [level(80), forge('refine', 320), tower(45)],
  },
];

/**
 * Keys are stage IDs, counted from 1. Stages without an entry get an undefined `itemPic`.
 */
const PICTURES: Readonly<Record<number, string>> = { 1: 'sword_gift', 5: 'anvil', 9: 'crown' };

const plans = stages.map(({ name, story, asks, functionId, funcRes }, index): PlanBData => {
  const id = index + 1;
  // Stage 4, for example, gives 12 of item 102, 40 jade and 20,000 gold, and skipping it costs
  // Math.ceil(4 / 3) = 2 passes. Stages 3 and 6 unlock a feature, so their `dropId` is 0, but
  // their tasks still have rewards. Stage 1 can't be skipped: its `passItemId` is 0, although
  // `consumeNum` is 1.
  return {
    id,
    name,
    dropId: functionId ? 0 : dropOf(item(102, 3 * id), jade(10 * id), gold(5000 * id)),
    canUsePass: id > 1,
    passItemId: id > 1 ? PASS : 0,
    consumeNum: Math.ceil(id / 3),
    attId: gives(ATTRIBUTES + id, { baseHp: 200, basePa: 12, basePd: 6 }, id),
    itemPic: PICTURES[id],
    desc: story,
    functionId,
    funcDesc: functionId ? `plan_func_desc_${functionId}` : 'plan_stage_desc',
    funcRes,
    items: asks.map((ask, place) => ({
      id: place + 1,
      ...ask,
      desc: story,
      dropId: dropOf([item(101, 4 + 2 * id), gold(2000 * id), item(202, 1)][place % 3]),
    })),
  };
});
export const planRows = table('PlanBData', plans);

const FIRST_WEEK = [1, 2, 3, 4, 5, 6, 7];
/**
 * The link contains the ID of the pass, so it becomes `ShopIngotsView:0:291`. The same guide is
 * stored as a JSON string under each of the keys 3, 5, 7 and 9.
 */
const guide: GiftGuide = {
  funcId: 100_010,
  day: FIRST_WEEK,
  linkType: PANEL,
  linkParam: `ShopIngotsView:0:${PASS}`,
};
export const parameters = table('SystemParamData', {
  PLAN_GIFT_GUIDE: Object.fromEntries([3, 5, 7, 9].map(id => [id, JSON.stringify(guide)])),
});

const POWER = 114;
/**
 * Distance between the ID ranges of two chains. A chain with more than 100 values would run into
 * the IDs of the next one.
 */
const FIRST_ID = 100;

/**
 * One series of achievements with the same condition and rising values. `name` supplies both the
 * title and the task text of each step.
 */
type Chain = readonly [
  name: (value: number) => string,
  condType: number,
  values: readonly number[],
  link: Pick<TaskCondition, 'linkType' | 'linkProcess'>,
  funcId?: number,
];
/**
 * Append new chains at the end. The position of a chain determines its group, the IDs of its
 * achievements and whether it pays in jade or in item 101, so an insertion would renumber the
 * chains below it.
 */
const chains: readonly Chain[] = [
  [value => `战力达到${value}`, POWER, [3000, 10_000, 30_000, 100_000, 300_000], panel('RoleView')],
  [value => `达到${value}级`, Condition.LEVEL, [10, 20, 30, 45, 60, 80], panel('RoleView')],
  [value => `通关主线第${value}关`, Condition.MAIN_STAGE, [5, 10, 15, 20, 25, 30, 40, 50, 60], boss],
  [value => `击败${value}只妖怪`, action('kill'), [100, 500, 2000, 10_000, 50_000], boss],
  [value => `强化装备共${value}次`, action('intensify'), [16, 80, 200, 400, 640], panel('ForgeView:0')],
  [value => `精炼装备共${value}次`, action('refine'), [8, 40, 120, 240, 400], panel('ForgeView:1')],
  [
    value => `战胜个人首领${value}次`,
    action('personalBoss'),
    [3, 20, 60, 150],
    panel('DungeonView:1'),
    60_020,
  ],
  [value => `登塔${value}层`, Condition.TOWER, [3, 10, 20, 40], panel('DungeonView:2'), 62_040],
  [value => `讨伐世界首领${value}次`, action('worldBoss'), [1, 10, 50], panel('WorldBossView'), 60_030],
];

/**
 * The level chain has index 1, so its third value, 30, becomes achievement 202 in group 2, with 30
 * points and 30 jade. Chains with an even index give item 101 instead, 5 more with each step.
 */
export const achievements: readonly AchievementData[] = chains.flatMap(
  ([name, condType, values, link, funcId], chain) =>
    values.map((condValue, step) => ({
      id: FIRST_ID * (chain + 1) + step,
      name: name(condValue),
      groupId: chain + 1,
      condType,
      condValue,
      taskProcess: name(condValue),
      ...link,
      funcId,
      growExp: 10 * (step + 1),
      dropId: dropOf(chain % 2 ? jade(10 * (step + 1)) : item(101, 5 * (step + 1))),
    })),
);
export const achievementRows = table('AchievementData', [...achievements]);

const BUFF = 73_001;
/**
 * The order defines the levels 1 to 8. The names are also part of the picture paths in `pictures`,
 * so a renamed rank needs a picture file with the new name.
 */
const ranks = ['新秀', '少侠', '豪杰', '名侠', '大侠', '宗师', '传奇', '神话'];

/**
 * Contains one value per rank, from 0.01 to 0.08, in the same order in which `levels` assigns
 * `buffLevel` 1 to 8.
 */
export const buff = table('BuffDataNew', [
  lasting({
    ...{ id: BUFF, name: '侠名远播', sign: 'fame', color: 5, attribute: 'paRate' },
    values: ranks.map((_, index) => 0.01 * (index + 1)),
  }),
]);

export const levels = table(
  'AchievementUpLevelData',
  ranks.map((name, index) => {
    const id = index + 1;
    // The points grow quadratically: 30 for level 1, 96 for level 2 and 1248 for level 8. All
    // achievements together give 1520, so check this sum when changing the formula or the chains.
    // `reachTime` grows by one day per level, in seconds.
    return {
      id,
      name,
      titleIcon: String(id),
      growExp: 18 * id * id + 12 * id,
      buffId: BUFF,
      buffLevel: id,
      reachTime: 24 * HOUR * id,
      dropId: dropOf(item(102, 5 * id), jade(20 * id)),
      limitDropId: dropOf(item(103, id)),
      dailyDropId: dropOf(gold(3000 * id), item(101, 3 * id)),
      attId: gives(ATTRIBUTES + 100 + id, { baseHp: 400, basePa: 24, basePd: 12 }, id),
    };
  }),
);

export const dropRows = table('DropGroupData', drops);

const [PLAN_RED, GROWTH_RED, LEVEL_RED, TARGET_RED, STAGE_RED] = [20_700, 20_701, 20_705, 20_707, 20_711];
const growing = { funcIdList: [funcs.achievements] };
/**
 * `under` names the parent of a point, which makes two trees. For example, 20_702 belongs to
 * STAGE_RED, which leads through TARGET_RED and PLAN_RED to 2. The achievements hang below
 * GROWTH_RED, under 1.
 */
export const points = redPoints([
  { code: PLAN_RED, under: 2, funcIdList: [funcs.plans] },
  { code: TARGET_RED, under: PLAN_RED },
  { code: 20_703, under: TARGET_RED, itemIdList: [PASS] },
  { code: 20_710, under: TARGET_RED, itemIdList: [PASS] },
  { code: STAGE_RED, under: TARGET_RED, numType: 3, numTypeParam: 'PlanBData' },
  { code: 20_702, under: STAGE_RED, numType: 4, numTypeParam: 'PlanBData.items.id' },

  { code: GROWTH_RED, under: 1, ...growing },
  { code: 20_704, under: GROWTH_RED, ...growing, numType: 3, numTypeParam: 'AchievementData.groupId' },
  { code: LEVEL_RED, under: GROWTH_RED, ...growing },
  { code: 20_706, under: LEVEL_RED, numType: 3, numTypeParam: 'AchievementUpLevelData' },
  { code: 20_712, under: LEVEL_RED },
]);

export const pictures = group('ui_rows', {
  target_plan: 'assets/res/icon/func/func_notebook.png',
  ...Object.fromEntries(
    ranks.map((name, index) => [`target_${index + 1}`, `assets/res/text/wz_${name}.png`]),
  ),
});

/**
 * The keys must equal the `funcRes` values of the stages that unlock a feature.
 */
export const words = pictureWords({ plan_func_mentor: '师门试剑', plan_func_stoic: '灵甲' });

export const windowTitles = titles({
  TargetGrowStackView: '成就',
  TargetGrowRewardWindowView: '等级奖励',
  TargetGrowTipsView: '成就加成',
  TargetStraightWindowView: '直达下一阶',
});

/**
 * `plans` composes the key `plan_func_desc_` plus the feature's ID, so each stage with a
 * `functionId` needs such a message here. The other stages share `plan_stage_desc`.
 */
export const texts = messages('计划', {
  common_active_msg: '达到{$0}后激活',
  common_get: '领取',
  plan_all_item_finish: '本阶已全部完成，无需通关令',
  plan_award_gone: '奖励已领取，或尚未达成',
  plan_buff_title_msg: '侠名远播 {$0}级',
  plan_complete_btn_label_1: '直接完成',
  plan_complete_btn_label_2: '完成本阶',
  plan_condition_no_enough: '条件尚未达成',
  plan_continue_cost: '完成本阶',
  plan_cost_msg: '是否使用通关令，直接完成本阶计划？',
  plan_finish_title: '{$0}',
  plan_func_desc_10080: '灵甲立于身后，为你抵挡刀剑，亦可附灵增强。<br/>达成本阶计划即可开启。',
  plan_func_desc_72031: '师父每个整点遣来一只妖怪，战胜它们可得经验与材料。<br/>达成本阶计划即可开启。',
  plan_preview_title: '完成本阶后开启',
  plan_stage_desc: '完成本阶的全部事项，即可领取奖励，进入下一阶。<br/>身处每一阶，全部侠客皆有属性加成。',
  bloody_battle_not_openned: '成就尚未开启',
  plan_task_no_exist: '没有这项成就',
  planb_tip_content: '成就达到{$0}，即为{$1}',
});
