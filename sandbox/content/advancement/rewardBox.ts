/*
 * Defines the reward boxes and derives their items, table rows and red point from the single list
 * rewardBoxes. A box's position in that list decides its row ID, equipment level and color. The
 * market offers and the welcome gift name the item IDs directly instead, so they have to be
 * changed by hand along with the list. The remaining exports unlock the function, link to the
 * equipment page and supply its texts.
 */
import { item } from '../drops';
import { type Gains, gives } from '../gains';
import { Link } from '../pages';
import { market } from '../shop/offers';
import { functions, group, itemIcon, messages, redPoints, table, titles } from '../table';

const REWARD_BOX = 1002;
const OPEN_AT = 19;
/**
 * Goes into each row as costNum, the number of boxes that a step costs.
 */
const COPIES = 2;

interface Box {
  readonly itemId: number;
  readonly name: string;
  readonly picture: string;
  readonly desc: string;
  readonly gains: Gains;
  readonly profit: number;
  /** Items that the reward box gives over time. `plan` is the stage of the plan that unlocks an item. */
  readonly finds: readonly (readonly [plan: number, itemId: number, name: string])[];
}

/** Reward boxes. The best one is last. */
export const rewardBoxes: readonly Box[] = [
  {
    itemId: 4201,
    name: '青瓷宝盆',
    picture: 'wine_1',
    desc: '置于案头，日积月累，自有所得。',
    gains: { baseHp: 80, basePd: 4 },
    profit: 0.02,
    finds: [
      [1, 101, '强化石'],
      [2, 102, '精炼石'],
    ],
  },
  {
    itemId: 4202,
    name: '鎏金宝盆',
    picture: 'wine_2',
    desc: '盆底刻着“聚财”二字，夜里隐隐有光。',
    gains: { baseHp: 260, basePd: 12, basePa: 20 },
    profit: 0.04,
    finds: [
      [1, 101, '强化石'],
      [2, 102, '精炼石'],
      [4, 103, '天外陨铁'],
    ],
  },
];

/**
 * Position sets color and level: the first box gets color 4 and equipLv 1, the second 5 and 2. A
 * new box therefore belongs at the end, or the existing ones shift.
 */
export const items = table(
  'ItemData',
  rewardBoxes.map(({ itemId, name, picture, desc }, index) => ({
    id: itemId,
    name,
    type: 5,
    subType: 1,
    color: 4 + index,
    icon: itemIcon(picture),
    desc,
    equipPart: 9,
    equipLv: index + 1,
    listType: 1,
    displayInBag: true,
    gainSource: [1],
  })),
);

/**
 * The row ID counts from 1, while attributes are filed under the item ID. From finds, the row
 * takes the plan stage and the name; the item ID in the middle is skipped, so name and ID have to
 * be kept consistent in the list. The limit profitMaxLv is repeated in words in the introduction
 * text.
 */
export const rows = table(
  'RewardBoxData',
  rewardBoxes.map(({ itemId, gains, profit, finds }, index) => ({
    id: index + 1,
    itemId,
    costNum: COPIES,
    attribute: gives(itemId, gains, 1),
    profit,
    profitMaxLv: 25,
    datas: finds.map(([openPlanId, , dec]) => ({ openPlanId, dec })),
  })),
);

/**
 * A box added to rewardBoxes gets no offer until it is listed here.
 */
export const offers = market([
  { id: 4201, price: 20 },
  { id: 4202, price: 60 },
]);

/**
 * Drop group of the opening gift, used by both the drop row and the opening row.
 */
const welcome = 7274;
export const welcomeDrops = table('DropGroupData', [{ id: welcome, data: [item(4201)] }]);
export const opening = functions([
  {
    id: REWARD_BOX,
    name: '宝盆',
    picture: 'bubbling-bowl',
    level: OPEN_AT,
    description: '人在江湖走，财从盆中来。',
    openReward: welcome,
  },
]);

/** Item source "reward box". Its link opens the equipment page, where the slot for the reward box is. */
export const source = table('ResSourceData', [
  { id: 65, name: '宝盆', functionId: REWARD_BOX, linkType: Link.OPEN_PANEL, linkParam: 'RoleView:0' },
]);

/**
 * The item list follows rewardBoxes, so a new box is included without a change here.
 */
export const points = redPoints([
  { code: 30_117, under: 30_000 },
  {
    code: 30_119,
    under: 30_117,
    funcIdList: [REWARD_BOX],
    itemIdList: rewardBoxes.map(({ itemId }) => itemId),
  },
]);

/** Picture of the empty slot for the reward box. */
export const emptySlot = group('ui_equipment', { eq_9: 'assets/res/ui/common/eq_10.png' });

export const windowTitles = titles({ TreasureBowlWindowView: '宝盆' });

/**
 * The introduction states the limit of 25 levels and the 24 hours of storage as fixed text. Update
 * it when profitMaxLv changes.
 */
export const texts = messages('宝盆', {
  common_remain_time_unit_text_3: '天,小时,分,秒',
  equip_reward_box_part: '部位：宝盆',
  equip_continue_profit: '持续收益',
  equip_continue_reward:
    '金币 {$0}/分钟（基础的{$3}）<br/>经验 {$1}/分钟（基础的{$4}）<br/>声望 {$2}/分钟（基础的{$5}）',
  equip_special_drop: '特殊产出',
  equip_special_reward_content: '第{$0}阶计划　',
  common_introduction_TreasureBowlWindowViewSkin:
    '佩戴宝盆后，无论是否在线，都会持续积攒金币、经验与材料。<br/>最多积攒二十四小时，记得及时领取。<br/>宝盆等级越高，收益越多；二十五级之后只增加属性。',
});
