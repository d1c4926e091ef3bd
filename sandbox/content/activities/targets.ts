/*
 * Sets up three activities that reward players for reaching targets: recharges, levels and a mixed
 * list of goals. Each settings object is used twice, as the `config` of an `operation` and as row
 * 1 of a data table that `timeLimit` refers to with `activityId`. The `id` is missing from the
 * shared objects because it differs between these uses.
 */
import type { TargetRows } from '#features/activities/targets/tables';
import { item } from '../drops';
import { pictureWords, table } from '../table';
import { operation, timeLimit } from './running';

/**
 * Player property whose value decides whether the player has reached a target of the activity. With `sinceStart`, only
 * the increase during the activity counts. Only the server reads this.
 */
interface Measured {
  readonly prop: 'rechargeIngotTotal' | 'level' | 'vipLevel' | 'maxAbility' | 'maxTowerId';
  readonly sinceStart?: boolean;
}

type Targets = Omit<TargetRows, 'id' | 'items'> &
  Partial<Measured> & {
    /**
     * A target can have its own `prop`, as in `goals`, where each target measures something else.
     * `recharges` and `levels` set one `prop` for the whole activity instead.
     */
    items: (NonNullable<TargetRows['items']>[number] & Partial<Measured>)[];
  };

const CUMULATIVE = 1;
const ADVANCED = 8;
const ADVANCED_ALL = 9;

const PANEL = 3;
const RECHARGE = { linkName: '充 值', linkType: PANEL, linkProcess: 'RechargeView' };
const INGOTS = 1;

/**
 * `value` is in ingots and the names are in yuan, at ten ingots per yuan: 60 stands for 6元. Change
 * both together. `itemIds` and `itemNums` are paired by position, so the first target gives 20 of
 * item 101 and 5 of item 201.
 */
const recharges: Targets = {
  ...RECHARGE,
  prop: 'rechargeIngotTotal',
  sinceStart: true,
  type: INGOTS,
  bannerRes: 'recharge_gifts',
  rechargeDesc: '活动期间已充值 <font color="#1d8a4c">{0}</font> 元',
  items: [
    { index: 1, value: 60, name: '累计充值6元', itemIds: [101, 201], itemNums: [20, 5] },
    { index: 2, value: 300, name: '累计充值30元', itemIds: [102, 105, 402], itemNums: [10, 5, 1] },
    { index: 3, value: 980, name: '累计充值98元', itemIds: [103, 108, 402], itemNums: [2, 5, 2] },
    { index: 4, value: 3280, name: '累计充值328元', itemIds: [103, 111, 403], itemNums: [5, 2, 1] },
    { index: 5, value: 6480, name: '累计充值648元', itemIds: [103, 111, 411], itemNums: [10, 5, 1] },
  ],
};

/**
 * Rewards grow with the position: level 45 is the fourth target and gives 40 of item 101, 8 of
 * item 102 and 4 of item 201.
 */
const levels: Targets = {
  linknote: '历 练',
  linkType: PANEL,
  linkProcess: 'StageMapView',
  prop: 'level',
  resname: 'level_gifts',
  curDesc: '当前等级：{$0}',
  items: [10, 20, 30, 45, 60, 80].map((value, place) => ({
    index: place + 1,
    value,
    desc: `达到${value}级`,
    itemIds: [101, 102, 201],
    itemNums: [10 * (place + 1), 2 * (place + 1), place + 1],
  })),
};

/**
 * Here `value` only numbers the targets, and `num` is the amount to reach in `prop`. The rewards
 * are drop groups, so each `dropId` needs a row in `targetRewards`.
 */
const goals: Targets = {
  linknote: '前 往',
  linkType: PANEL,
  linkProcess: 'StrongView',
  resname: 'all_gifts',
  items: [
    {
      index: 1,
      value: 1,
      desc: '达到30级',
      num: 30,
      prop: 'level',
      dropId: 9101,
    },
    {
      index: 2,
      value: 2,
      desc: '战力达到5万',
      num: 50_000,
      prop: 'maxAbility',
      dropId: 9102,
    },
    {
      index: 3,
      value: 3,
      desc: 'VIP达到3级',
      num: 3,
      prop: 'vipLevel',
      dropId: 9103,
    },
    { index: 4, value: 4, desc: '通关试炼塔20层', num: 20, prop: 'maxTowerId', dropId: 9104 },
  ],
};

export const targetRewards = table(
  'DropGroupData',
  [
    [9101, 101, 20],
    [9102, 102, 10],
    [9103, 402, 1],
    [9104, 103, 2],
  ].map(([id, prize, min]) => ({
    id,
    data: [item(prize, min), item(201, 5)],
  })),
);

operation({ id: 101, type: CUMULATIVE, name: '累充豪礼', days: 7, config: recharges });
operation({ id: 108, type: ADVANCED, name: '冲级有礼', days: 7, config: levels });
// `operation` doesn't copy its `id` into `config`, so it's written there explicitly.
operation({ id: 109, type: ADVANCED_ALL, name: '全民进阶', days: 7, config: { id: 109, ...goals } });

export const cumulativeRows = table('AccumulateData', [{ id: 1, ...recharges }]);
export const advancedRows = table('AdvancedActivityData', [{ id: 1, ...levels }]);
export const goalRows = table('AdvancedAllData', [{ id: 1, ...goals }]);

// The tabs are sorted by `index`. Together with the shops, which use 4 and 7 in the same group,
// these must remain distinct.
timeLimit({ index: 1, type: CUMULATIVE, activityId: 1, tabName: '累充豪礼', pageIcon: 'ingot', days: 14 });
timeLimit({ index: 8, type: ADVANCED, activityId: 1, tabName: '冲级有礼', pageIcon: 'exp', days: 14 });
timeLimit({ index: 9, type: ADVANCED_ALL, activityId: 1, tabName: '全民进阶', pageIcon: 'star', days: 14 });

export const targetPictures = pictureWords({
  recharge_gifts: '累充豪礼',
  level_gifts: '冲级有礼',
  all_gifts: '全民进阶',
});
