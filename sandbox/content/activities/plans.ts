/*
 * Registers a plan with 20 levels, in which tasks and an item give experience. Each level has a
 * common reward and an advanced one, and a recharge product unlocks the advanced ones. Levels,
 * drop groups and tasks are joined by computed or shared IDs.
 */
import { action } from '../actions';
import { item } from '../drops';
import { goods } from '../goods';
import { market } from '../shop/offers';
import { messages, table, titles } from '../table';
import { operation } from './running';

const PLAN = 17;
const EXP_ITEM = 6401;
/** Type of the recharge products that unlock additional rewards for each level of the plan. */
export const planSale = { type: 32 };
const TIER = 2501;

/**
 * Common rewards use 92001 to 92020 and advanced rewards 92101 to 92120. The two ranges stay apart
 * as long as there are at most 100 levels.
 */
const DROPS = 92_000;
const LEVELS = 20;
const levels = Array.from({ length: LEVELS }, (_, index) => index + 1);
const isSpecial = (level: number) => level % 5 === 0;

/**
 * Items that ordinary levels take in turn by the remainder of the level. The common rewards never
 * reach index 0, because those levels are special; the advanced rewards reach it at levels 3, 8,
 * 13 and 18.
 */
const COMMON = [101, 201, 104, 102, 105];
const drop = (id: number, ...goods: readonly (readonly [id: number, min: number])[]) => ({
  id,
  data: goods.map(([prize, min]) => item(prize, min)),
});
/**
 * Level 7 gives 12 of item 104 as its common reward, and 2 of item 103 plus 24 of item 105 as its
 * advanced reward. Level 10 is special and gives 2 of item 402, or 2 of item 403 plus 30 of item
 * 104.
 */
export const planDrops = table(
  'DropGroupData',
  levels.flatMap(level => [
    drop(DROPS + level, isSpecial(level) ? [402, level / 5] : [COMMON[level % 5], 5 + level]),
    drop(DROPS + 100 + level, isSpecial(level) ? [403, level / 5] : [103, 1 + Math.floor(level / 6)], [
      COMMON[(level + 2) % 5],
      10 + 2 * level,
    ]),
  ]),
);

const PANEL = 3;
/**
 * Feeds two places: the task table takes the condition and text, the activity takes `exp` and
 * `max`, and `id` joins them. Doing every task `max` times adds up to 200 + 90 + 160 + 120 = 570
 * experience.
 */
const tasks = [
  {
    id: 1,
    name: 'kill',
    condValue: 100,
    text: '斩妖{$0}只（{$1}/{$0}）',
    linkProcess: 'StageMapView',
    exp: 20,
    max: 10,
  },
  {
    id: 2,
    name: 'feedPet',
    condValue: 5,
    text: '喂养灵宠{$0}次（{$1}/{$0}）',
    linkProcess: 'PetMainView',
    exp: 30,
    max: 3,
  },
  {
    id: 3,
    name: 'materialDungeon',
    condValue: 1,
    text: '挑战材料副本{$0}次（{$1}/{$0}）',
    linkProcess: 'DungeonView:0',
    exp: 40,
    max: 4,
  },
  {
    id: 4,
    name: 'worldBoss',
    condValue: 1,
    text: '讨伐世界首领{$0}次（{$1}/{$0}）',
    linkProcess: 'WorldBossView',
    exp: 60,
    max: 2,
  },
];
/** Tasks of the plan. Only the server reads `condType`. */
export const planTasks = table(
  'PlanKillTaskData',
  tasks.map(({ id, name, condValue, text, linkProcess }) => ({
    id,
    condType: action(name),
    condValue,
    describe: text,
    linkType: PANEL,
    linkProcess,
  })),
);

// Each level needs 100 experience, so two of the items with `addExpNum` 50 make one level. The
// item's description repeats the 50.
operation({
  id: 217,
  type: PLAN,
  name: '侠客计划',
  days: 7,
  config: {
    shopLink: '71083,107',
    res: 'mountain_gate',
    expMax: 400,
    consumeItemId: EXP_ITEM,
    addExpNum: 50,
    ingot: 1,
    rechargeId: [TIER],
    task: tasks.map(({ id, exp, max }) => ({ id, exp, max })),
    datas: levels.map(level => ({
      lv: level,
      exp: 100,
      lvReward: DROPS + level,
      advancedReward: DROPS + 100 + level,
      awards: isSpecial(level) ? 1 : 0,
      lvRewardCost: isSpecial(level) ? 500 : 150,
      advancedRewardCost: isSpecial(level) ? 1000 : 250,
    })),
  },
});

/**
 * The ID must stay equal to the entry in the activity's `rechargeId`, or the plan points to a
 * different product.
 */
export const planGoods = table('ChargeData', [
  {
    id: TIER,
    name: '侠客计划·进阶',
    desc: '解锁侠客计划的进阶奖励',
    price: 680,
    value: 680,
    ...planSale,
  },
]);

export const planItem = goods(99, [
  [
    EXP_ITEM,
    '侠客令',
    'token_star',
    4,
    '活动期间在侠客计划中使用，每枚增加50点计划经验。',
    { isBatch: true },
  ],
]);

export const planOffer = market([{ id: EXP_ITEM, price: 45, during: PLAN }]);

export const planTitles = titles({
  DynamicPlanTaskView: '经验任务',
  DynamicPlanBuyView: '购买等级',
  DynamicPlanPreView: '奖励预览',
});

export const planTexts = messages('侠客计划', {
  common_exp_progress: '{$0}/{$1}',
  common_introduction_DynamicVornPlanViewSkin:
    '完成任务可得计划经验，计划升级后即可领取该级奖励。<br/>解锁进阶后，每一级都能多得一份进阶奖励。',
  time_limit_buy_and_level: '购买{$0}级，升至{$1}级',
  time_limit_buy_and_reward: '升至{$0}级，可得以下{$1}种奖励',
  time_limit_buy_plan_exp: '购买计划经验',
  time_limit_no_reward: '暂无可领取的奖励',
  time_limit_task_times: '今日完成 ',
  time_limit_use_plan_exp: '获得{$0}计划经验',
});
