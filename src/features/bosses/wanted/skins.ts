/*
 * Describes the windows and list rows of the wanted feature as data. In each skin, `parts` creates
 * the components under their names and `layout` arranges them by the same names, so a part that is
 * renamed must be renamed in its layout too. Skins with the layout `free` arrange nothing: there,
 * each part carries its own position. Lists and nested parts refer to their row class or skin by a
 * string, which the compiler can't match with the exports here. Labels with an empty text get
 * their content at run time.
 */
import { Feature } from '#data/features';
import {
  button,
  frame,
  group,
  image,
  input,
  label,
  list,
  scroller,
  tabs,
  untouched,
  whole,
} from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { fellow, fellowRow } from '#player/profiles/blocks';
import { leader } from '#player/teams/blocks';
import { tabWindowSkin } from '#ui/tabWindowSkin';
import { centred, panelBottomView, rewards, STAND_AT, scenery, sheet, stand } from '#ui/widgets/blocks';

/**
 * The first tab has no `funcId`, while the other three are tied to a function. Two of them take
 * the ID from `Feature`, but 合成 contains the number itself, so a search for uses of `Feature`
 * doesn't find it.
 */
export const WantedOrderMainViewSkin = skin(
  tabWindowSkin(
    { label: '悬赏大厅', type: 20_810 },
    { label: '灵装', funcId: Feature.SPIRITS, type: 20_819 },
    { label: '合成', funcId: 90_110, type: 20_829 },
    { label: '灵魄', funcId: Feature.SPIRIT_SOULS, type: 20_839 },
  ),
);

/**
 * Stacks the shop above the player's own orders. The upper area has a fixed height of 322: its
 * padding takes 2 × 10, which leaves 302 for an order item with a height of 300. A taller
 * `WantedHallOrderItemSkin` therefore needs a larger number here. The lower list gets whatever
 * height remains. `markGroup` and `cdGroup` each keep a fixed text and its time in one part, so a
 * view can show or hide both together.
 */
export const WantedHallStackViewSkin = skin({
  parts: {
    shopTitle: label('heading', '悬赏榜', { fontSize: 28 }),
    timesBtn: button('jade', '剩余次数', { width: 160 }),
    helpBtn: button('jade', '规则', { width: 110 }),
    orderScroller: scroller({ orderList: list({ itemRenderer: 'WantedHallOrderItem' }) }),
    markGroup: group(
      {},
      {
        markTxt: label('gold', '掉落翻倍', { fontSize: 20 }),
        doubleTimeTxt: label('gain', '', { fontSize: 20 }),
      },
      row({ gap: 10 }, 'markTxt', 'doubleTimeTxt'),
    ),
    myTitle: label('heading', '我的悬赏令', { fontSize: 28 }),
    cdGroup: group(
      {},
      { cdTitle: label('quiet', '冷却'), cdTxt: label('lack', '', { fontSize: 20 }) },
      row({ gap: 8 }, 'cdTitle', 'cdTxt'),
    ),
    myScroller: scroller({
      myList: list({
        itemRenderer: 'WantedHallMyOrderItem',
        gap: 8,
        emptyText: '还没有悬赏令，先去榜上取一张吧',
      }),
    }),
  },
  layout: column(
    { gap: 12, align: 'fill' },
    row({ gap: 12, pad: [0, 6], height: 72 }, 'shopTitle', 'markGroup', space(), 'timesBtn', 'helpBtn'),
    layers({ height: 322 }, column({ frame: 'field', pad: 10, align: 'fill' }, fill('orderScroller'))),
    row({ gap: 12, pad: [0, 6], height: 40 }, 'myTitle', space(), 'cdGroup'),
    fill(column({ frame: 'field', pad: 10, align: 'fill' }, fill('myScroller'))),
  ),
});

/**
 * Serves free and paid orders with the same skin, so some parts share a place. `freeGroup` and
 * `paidGroup` both start at 184, and `getBtn` at 216 overlaps `costView` at 226. The view must
 * show only one part of each pair, or they cover each other. The icon is centred in its slot by
 * numbers: 14 + 96 / 2 and 29 + 66 / 2 are both 62, so a change to one size or `top` requires a
 * change to the other.
 */
export const WantedHallOrderItemSkin = skin({
  width: 128,
  height: 300,
  frame: 'row',
  parts: {
    slot: frame('quality0', { horizontalCenter: 0, top: 14, width: 96, height: 96 }),
    itemIcon: image('', { horizontalCenter: 0, top: 29, width: 66, height: 66 }),
    gradeIcon: image('', { left: 1, top: 116, width: 50, height: 27, fit: 'contain' }),
    nameTxt: label('strong', '', { horizontalCenter: 0, top: 120, fontSize: 18 }),
    giftGroup: group(
      { horizontalCenter: 0, top: 144, ...untouched },
      { giftTitle: label('quiet', '附赠', { fontSize: 18 }), giftIcon: image('', { width: 40, height: 40 }) },
      row({ gap: 6 }, 'giftTitle', 'giftIcon'),
    ),
    freeGroup: group(
      { horizontalCenter: 0, top: 184, ...untouched },
      { timeTxt: label('quiet', '', { fontSize: 18 }) },
      row({}, 'timeTxt'),
    ),
    paidGroup: group(
      { horizontalCenter: 0, top: 184, ...untouched },
      { countTxt: label('quiet', '', { fontSize: 18 }) },
      row({}, 'countTxt'),
    ),
    costView: part('CostView', { skinName: 'WantedCostSkin', horizontalCenter: 0, top: 226 }),
    getBtn: button('gold', '领 取', { horizontalCenter: 0, top: 216, width: 112 }),
  },
  layout: free,
});

/**
 * `costView` in the order item uses this skin by its name. Placed at 226 with a height of 44, it
 * ends at 270, inside the item's 300.
 */
export const WantedCostSkin = skin({
  height: 44,
  parts: { itemImg_1: image('', { width: 34, height: 34 }), itemCostTxt_1: label('strong') },
  layout: row({ frame: 'field', pad: [4, 14], gap: 6 }, 'itemImg_1', 'itemCostTxt_1'),
});

/**
 * The portrait measures 76 in a square of 84, which leaves 4 pixels on each side for the rim.
 * `rim` comes after `headImg` in the layers so that it lies on top of the picture. In spite of its
 * name, `markIcon` is a badge with a text, and it stands beside the remaining time that it refers
 * to.
 */
export const WantedHallMyOrderItemSkin = skin({
  height: 104,
  frame: 'row',
  parts: {
    headImg: image('', { width: 76, height: 76, ...centred }),
    rim: frame('portrait', whole),
    gradeIcon: image('', { width: 60, height: 32, fit: 'contain' }),
    levelTxt: label('quiet'),
    nameTxt: label('strong'),
    timeTxt: label('quiet'),
    markIcon: group(
      { ...untouched },
      { markTxt: label('small', '即将到期') },
      row({ frame: 'badge', pad: [0, 8], height: 28 }, 'markTxt'),
    ),
    goTxt: label('gain', '前往 ›'),
  },
  layout: row(
    { pad: [0, 18], gap: 16 },
    layers({ width: 84, height: 84 }, 'headImg', 'rim'),
    column(
      { gap: 6, align: 'start' },
      row({ gap: 10 }, 'gradeIcon', 'nameTxt', 'levelTxt'),
      row({ gap: 10 }, 'timeTxt', 'markIcon'),
    ),
    space(),
    'goTxt',
  ),
});

/**
 * The window sets a width but no height, so its size follows from its contents. Both lists are
 * short and turn `virtual` off, so that they have all their rows and thus their full height. The
 * two sections match the values 1 (each day) and 2 (each week) of `resetType` in
 * `RewardTokenData`.
 */
export const WantedTimesItemTipSkin = skin({
  width: 560,
  frame: 'paper',
  parts: {
    panelBottomView,
    dayTitle: label('heading', '每日次数', { fontSize: 26 }),
    dayList: list({ itemRenderer: 'WantedTimesItem', gap: 6, virtual: false }),
    weekTitle: label('heading', '每周次数', { fontSize: 26 }),
    weekList: list({ itemRenderer: 'WantedTimesItem', gap: 6, virtual: false }),
  },
  layout: sheet({ pad: 30, foot: 32, gap: 14 }, 'dayTitle', 'dayList', 'weekTitle', 'weekList'),
});

/**
 * Row for both the daily and the weekly list. The view supplies the whole line as one text.
 */
export const WantedTimesItemSkin = skin({
  height: 46,
  frame: 'row',
  parts: { timesTxt: label('text', '', { fontSize: 22 }) },
  layout: row({ pad: [0, 18] }, 'timesTxt'),
});

// Team

const WIDTH = 648;
/**
 * Height of the picture with the boss, in pixels. The feet are at 436 - 30 = 406 from its top. The
 * background, the holder of the boss and the layer around them all use this constant, so they stay
 * aligned when it changes.
 */
const STAGE = 436;
/** Distance from the feet of the boss to the bottom of the picture, in pixels. */
const FEET = 30;

/**
 * `WIDTH` is the window's 700 minus the padding of 26 on both sides, so these three numbers must
 * change together. The background is shifted by `STAND_AT` minus 406, which brings its standing
 * line to the feet of the boss. The spread of `scenery(...)` also supplies the parts `scenery` and
 * `rim` that the layout names. `helpBtn` lies over the picture and therefore has its own `right`
 * and `top`. The member list takes the height that the other rows leave.
 */
export const WantedPublishViewSkin = skin({
  width: 700,
  height: 1068,
  frame: 'paper',
  parts: {
    panelBottomView,
    ...scenery('resource/assets/res/ui/common/co_bg_5.png', STAND_AT - (STAGE - FEET), WIDTH, STAGE),
    bossHolder: stand(WIDTH, STAGE - FEET),
    gradeIcon: image('', { width: 60, height: 32, fit: 'contain' }),
    bossNameTxt: label('heading', '', { fontSize: 28 }),
    levelTxt: label('quiet'),
    abilityTxt: label('strong', '', { fontSize: 20 }),
    rewardTitle: label('quiet', '可得奖励'),
    rewardList: rewards(5, { width: 390 }),
    remainTxt: label('quiet'),
    teamTitle: label('heading', '队伍', { fontSize: 26 }),
    teamNumTxt: label('quiet'),
    helpBtn: part('Button', { skinName: 'StageButtonSkin', label: '规则', right: 14, top: 14 }),
    memberList: list({ itemRenderer: 'WantedPublishItem', virtual: false }),
    challengeBtn: button('gold', '开始讨伐', { width: 260 }),
    readyBtn: button('gold', '准 备', { width: 260 }),
    cancelBtn: button('dark', '取消准备', { width: 260 }),
  },
  layout: sheet(
    { pad: 26, foot: 28, gap: 14 },
    layers({ height: STAGE }, 'scenery', 'bossHolder', 'rim', 'helpBtn'),
    row(
      { height: 112 },
      column(
        { gap: 8, align: 'start' },
        row({ gap: 10 }, 'gradeIcon', 'bossNameTxt'),
        row({ gap: 16 }, 'levelTxt', 'abilityTxt'),
        'remainTxt',
      ),
      space(),
      column({ gap: 8, align: 'start' }, 'rewardTitle', 'rewardList'),
    ),
    row({ gap: 14 }, 'teamTitle', 'teamNumTxt'),
    fill('memberList'),
    row({ justify: 'center', gap: 20 }, 'challengeBtn', 'readyBtn', 'cancelBtn'),
  ),
});

/**
 * One place in the team, either taken or empty. The centred `inviteBtn` covers the area of the
 * name and level, so it can only be visible while the member's parts are hidden. `kickBtn` starts
 * at 270 - 4 - 52 = 214, just below `readyIcon` at 190, so there is no room for another line
 * between them.
 */
export const WantedPublishItemSkin = skin({
  width: 152,
  height: 270,
  frame: 'row',
  parts: {
    headIcon: part('PlayerHeadIcon', { horizontalCenter: 0, top: 16 }),
    leaderIcon: leader({ left: 6, top: 6 }, 26),
    nameTxt: label('strong', '', { horizontalCenter: 0, top: 108, fontSize: 20 }),
    levelTxt: label('quiet', '', { horizontalCenter: 0, top: 138, fontSize: 18 }),
    abilityTxt: label('quiet', '', { horizontalCenter: 0, top: 162, fontSize: 18 }),
    readyIcon: label('gain', '已准备', { horizontalCenter: 0, top: 190, fontSize: 20 }),
    kickBtn: button('dark', '请离', { horizontalCenter: 0, bottom: 4, width: 100, height: 52 }),
    inviteBtn: button('jade', '邀 请', { ...centred, width: 120 }),
  },
  layout: free,
});

// Invitations

export const WantedInviteWindowViewSkin = skin({
  width: 620,
  frame: 'paper',
  parts: {
    panelBottomView,
    powerTitle: label('strong', '所需战力'),
    stepView: part('StepNumView'),
    signTitle: label('strong', '招募留言'),
    countTxt: label('quiet'),
    inputTxt: input('说一句打动人的话', { maxChars: 30, height: 72 }),
    worldBtn: button('gold', '世界招募', { width: 176 }),
    guildBtn: button('jade', '帮会招募', { width: 176 }),
    serverBtn: button('jade', '跨服招募', { width: 176 }),
    inviteBtn: button('jade', '邀请好友', { width: 220 }),
    backBtn: button('dark', '返 回', { width: 160 }),
  },
  layout: sheet(
    { pad: 28, foot: 30, gap: 18 },
    'powerTitle',
    row({ justify: 'center' }, 'stepView'),
    row({}, 'signTitle', space(), 'countTxt'),
    'inputTxt',
    row({ justify: 'between' }, 'worldBtn', 'guildBtn', 'serverBtn'),
    row({ justify: 'center', gap: 24 }, 'inviteBtn', 'backBtn'),
  ),
});

/**
 * Both tabs share one `itemList`, so the view has to replace the rows when the tab changes. The
 * text for an empty list names neither friends nor guild and thus fits both.
 */
export const WantedFriendListWindowViewSkin = skin({
  width: 660,
  height: 820,
  frame: 'paper',
  parts: {
    panelBottomView,
    tabBar: tabs([{ label: '好友' }, { label: '帮会' }], {
      itemRenderer: 'TabBarItem1',
      needSelection: false,
    }),
    scroller: scroller({
      itemList: list({ itemRenderer: 'WantedFriendListItem', gap: 8, emptyText: '这里还没有可以邀请的人' }),
    }),
  },
  layout: sheet({ pad: 24, foot: 26, gap: 14 }, 'tabBar', fill('scroller')),
});

/**
 * The parts and the layout come from blocks shared with other player lists, so a change there also
 * affects this row. The spread must stay first: keys written after it replace equal keys from
 * `fellow`.
 */
export const WantedFriendListItemSkin = skin({
  height: 104,
  parts: {
    ...fellow,
    nameTxt: label('strong', '', { fontSize: 22 }),
    inviteBtn: button('jade', '邀 请', { width: 120 }),
  },
  layout: fellowRow('inviteBtn'),
});
