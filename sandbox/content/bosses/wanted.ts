/*
 * Configures wanted orders: items that let a team hunt one of the world bosses. `orderKinds` is
 * the source for three tables, and a kind's position links its order item, its row of rules and
 * its drop group. The board then offers these kinds for sale, and `boardKinds` translates an offer
 * ID into a kind. Boss names and pictures come from the world bosses, so a change there shows up
 * here as well.
 */
import type { ItemData } from '#data/tables';
import { gold, item, jade } from '../drops';
import { powerAt } from '../dungeons/hall';
import type { Mood } from '../stages';
import { functions, group, headOf, itemIcon, messages, redPoints, table, titles } from '../table';
import { worldBosses } from './world';

const FUNCTION = 90_090;
const SCENE_TYPE = 116;
/**
 * Codes of two red points. `FREE` is the child of `WAY`.
 */
const [WAY, FREE] = [20_008, 20_810];

export const room = table('RoomData', [
  { id: SCENE_TYPE, roomName: 'OfferRewardRoom', isShowBattleName: true, canEnterRoom: [SCENE_TYPE] },
]);

export const opening = functions([
  {
    id: FUNCTION,
    name: '悬赏',
    picture: 'wanted-reward',
    level: 35,
    description: '悬赏榜上，妖首待取。',
  },
]);

export const pictures = group('ui_rows', {
  xsl_random: 'assets/res/icon/item/scroll_random.png',
  ...Object.fromEntries(
    [1, 2, 3, 4, 5].map(grade => [`order_text_${grade}`, `assets/res/text/order_text_${grade}.png`]),
  ),
});

const [DAILY, WEEKLY] = [1, 2];
/**
 * The targets of every kind of order. `guiseId` is not part of the list that the world bosses are
 * written in; `named` adds it.
 */
const BOSSES = worldBosses.map(({ guiseId, name, res }) => ({
  bossId: guiseId,
  bossName: name,
  headPic: headOf(res),
}));

/**
 * `level` is both the level of the bosses and the basis of the required power. `playNum` counts
 * per period of `resetType`: the first kind allows 5 hunts a day, the third 5 a week.
 */
interface Kind {
  readonly name: string;
  readonly level: number;
  readonly color: number;
  readonly map: Mood;
  readonly personMin: number;
  readonly resetType: number;
  readonly playNum: number;
}

/** Kinds of wanted orders. The easiest one is first. */
export const orderKinds: readonly Kind[] = [
  { name: '竹林悬赏', level: 24, color: 2, map: 'bamboo', personMin: 1, resetType: DAILY, playNum: 5 },
  { name: '大漠悬赏', level: 36, color: 3, map: 'desert', personMin: 1, resetType: DAILY, playNum: 3 },
  { name: '雪山悬赏', level: 50, color: 4, map: 'snow', personMin: 2, resetType: WEEKLY, playNum: 5 },
  { name: '火山悬赏', level: 66, color: 5, map: 'lava', personMin: 3, resetType: WEEKLY, playNum: 3 },
];
/**
 * IDs of the order items start here, so the four kinds have items 9101 to 9104. `kinds` computes
 * the same IDs for `itemId`.
 */
const ORDER = 9101;
/**
 * First drop group of the orders. The same ID serves as `showItems` and `dropId`, so players are
 * shown the group that the bosses refer to.
 */
const SHOWN = 9_009_000;

export const orders = table(
  'ItemData',
  orderKinds.map(
    ({ name, color }, index): ItemData => ({
      id: ORDER + index,
      name,
      type: 1,
      subType: 99,
      color,
      icon: itemIcon(`scroll_${index + 1}`),
      desc: '揭榜之人，可聚众讨伐榜上妖首。',
      rewardLv: index + 1,
    }),
  ),
);

/**
 * Each kind lists every world boss, with the kind's level instead of the boss's own. For the
 * second kind, this means item 9102, bosses at level 36, 1.2 times the usual power at that level,
 * and drop group 9_009_001.
 */
export const kinds = table(
  'RewardTokenData',
  orderKinds.map(({ name, level, personMin, resetType, playNum }, index) => ({
    id: index + 1,
    name,
    itemId: ORDER + index,
    power: Math.round(1.2 * powerAt(level)),
    personMin,
    personMax: 4,
    resetType,
    playNum,
    showItems: SHOWN + index,
    items: BOSSES.map(boss => ({ ...boss, bosslv: level, dropId: SHOWN + index })),
  })),
);

/**
 * Amounts grow with the position of the kind. The third one (index 2) gives 3 of item 103, 12 of
 * item 102, 3 of item 105, 45,000 gold and 30 jade.
 */
export const drops = table(
  'DropGroupData',
  orderKinds.map((_, index) => ({
    id: SHOWN + index,
    data: [
      item(103, 1 + index),
      item(102, 4 * (index + 1)),
      item(105, 1 + index),
      gold(15_000 * (index + 1)),
      jade(10 * (index + 1)),
    ],
  })),
);

/**
 * Kind of wanted order for each offer on the board, by offer ID. 0 means that the kind depends on the player's level.
 */
export const boardKinds: Readonly<Record<number, number>> = { 1: 0, 2: 1, 3: 2, 4: 3, 5: 4 };
/**
 * Offer IDs are the keys of `boardKinds`. Offers 2 to 5 are one ahead of their kinds, so offer 4
 * is kind 3, and they repeat the names from `orderKinds`, which must be changed in both places.
 * The first offer has no price.
 */
export const board = table('RewardTokenShopData', [
  { id: 1, name: '<font color="#8f5314">无名悬赏</font>', sortId: 1, buyType: 1 },
  { id: 2, name: '竹林悬赏', sortId: 2, buyType: 2, moneyType: 3, moneyNum: 20_000, buyNum: 3 },
  {
    id: 3,
    name: '大漠悬赏',
    sortId: 3,
    buyType: 2,
    moneyType: 2,
    moneyNum: 50,
    buyNum: 2,
    presentItemId: 102,
  },
  {
    id: 4,
    name: '雪山悬赏',
    sortId: 4,
    buyType: 2,
    moneyType: 1,
    moneyNum: 100,
    buyNum: 1,
    presentItemId: 103,
  },
  {
    id: 5,
    name: '火山悬赏',
    sortId: 5,
    buyType: 2,
    moneyType: 1,
    moneyNum: 200,
    buyNum: 1,
    presentItemId: 103,
  },
]);

export const parameters = table('SystemParamData', {
  OFFER_DROP_DOUBLE_CYCLE: '70012',
});

export const points = redPoints([
  { code: WAY, under: 2, funcIdList: [FUNCTION] },
  { code: FREE, under: WAY, funcIdList: [FUNCTION] },
]);

/**
 * The number after the colon lets one view have several titles.
 */
export const names = titles({
  'WantedOrderMainView:0': '悬赏大厅',
  'WantedOrderMainView:1': '灵装',
  'WantedOrderMainView:2': '灵装合成',
  'WantedOrderMainView:3': '灵魄',
  WantedTimesItemTip: '剩余次数',
  WantedPublishView: '讨伐悬赏',
  WantedInviteWindowView: '招募队友',
  WantedFriendListWindowView: '邀请好友',
});

/**
 * The numbers in the placeholders fix the order of the arguments. The invitation takes the
 * inviter, the order, the level and the boss. The limit of four people in the introduction repeats
 * `personMax`.
 */
export const texts = messages('悬赏', {
  common_introduction_WantedPublishViewSkin:
    '揭下悬赏令，召集至多四人，同往讨伐榜上妖首。<br/>队员准备之后，队长即可出发。<br/>每种悬赏令的次数，按日或按周计算。',
  common_remain_msg: '剩余 {$0}',
  spirit_soul_unlock_condition: '需先唤醒一位器灵',
  threecity_player_lv: '{$0}级',
  wanted_buy_shop_msg: '购买这张悬赏令',
  wanted_can_receive: '{$0}后可领',
  wanted_challenge_cold: '再等一等，也许会有同伴前来',
  wanted_cooling: '刚刚讨伐归来，请稍作歇息',
  wanted_day_txt: '今日可购 {$0}',
  wanted_double_drop_time: '剩余 {$0}',
  wanted_few_members: '人手不足，尚不能出发',
  wanted_invite_msg: '{$0}邀你讨伐{$1}上的{$2}级{$3}，是否前往？',
  wanted_join_team: '{$0}加入了队伍',
  wanted_kick_someone: '确定请{$0}离开队伍吗？',
  wanted_leave_team: '{$0}离开了队伍',
  wanted_no_plays: '这种悬赏令的次数已经用尽',
  wanted_not_ready: '还有队员没有准备好',
  wanted_not_yet: '现在还不能领取',
  wanted_order_gone: '这张悬赏令已经失效',
  wanted_quit_team: '确定离开队伍吗？',
  wanted_team_dismiss: '队伍已解散',
  wanted_team_num: '{$0}人',
  wanted_time_txt: '{$0}　{$1}/{$2}',
  wanted_week_remain: '{$0}剩余 {$1}/{$2}',
});
