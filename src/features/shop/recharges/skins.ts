/*
 * Describes the look of the windows and cells for the first payment and for the daily rewards.
 * Each skin declares named parts and arranges them by name in a layout, and some have states that
 * leave out or change parts. The view classes use the same names for parts and for `currentState`,
 * so a rename has to be made in both places. In the window of the first payment, the goods and the
 * claim button share one area 290 high, and each state leaves out one of them.
 */
import { GridLayout } from '#platform/kit/layout/GridLayout';
import { button, group, image, label, list, scroller, tabs, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { panelBottomView, rewards, sheet, stage, stand } from '#ui/widgets/blocks';

/**
 * Width inside the two large dialogs: 700 less the sheet's padding of 22 on both sides. It has to
 * change together with `dialog.width` and that `pad`.
 */
const WIDTH = 656;
/**
 * Height of the picture area in the window of the first payment. The parts on it are placed
 * relative to this value: the glow at 320 - 150 = 170, and the figure at 320 - 73 = 247.
 * Horizontally they use half of `WIDTH`, so the item picture, 140 wide, starts at 328 - 70 = 258
 * and is centred.
 */
const STAGE = 320;
/**
 * The argument is part of the file name, so it must match an existing picture exactly, character
 * by character.
 */
const word = (text: string) => `resource/assets/res/text/wz_${text}.png`;
/**
 * The background is renamed because `FirstRechargeMainView` sets its picture through `bannerImg`.
 */
const { bgImg: bannerImg, rim } = stage(WIDTH, STAGE);

/**
 * Spread into both large dialogs, so a change here affects both. `as const` keeps the literal type
 * of `frame`, which would otherwise widen to `string`.
 */
const dialog = {
  width: 700,
  frame: 'paper',
} as const;
/**
 * Spread before a window's own parts, because each window replaces the empty `titleTxt` with its
 * own title. In the opposite order, the empty one would win. The negative offsets move the close
 * button beyond the top right corner of its container.
 */
const head = {
  titleTxt: label('title', '', untouched),
  closeBtn: button('close', '', { width: 72, right: -8, top: -30 }),
};
/**
 * Refers to `titleTxt` by name, so a skin that uses this row must have a part with that name,
 * which `head` provides.
 */
const TITLE = row(
  { justify: 'center' },
  row({ frame: 'titleBar', width: 320, height: 66, justify: 'center' }, 'titleTxt'),
);

// First payment

export const FirstRechargeMainViewSkin = skin({
  ...dialog,
  parts: {
    ...head,
    titleTxt: label('title', '首充豪礼', untouched),
    tabBar: tabs([], { itemRenderer: 'TabBarItem_FirstRecharge', needSelection: false }),
    bannerImg,
    rim,
    effect: group({ left: WIDTH / 2, top: STAGE - 150, width: 0, height: 0, ...untouched }),
    titleEffect: stand(WIDTH, STAGE - 73, 0.7),
    itemImg: image('', { left: WIDTH / 2 - 70, top: 76, width: 140, height: 140, ...untouched }),
    wordImg: image(word('首充即得'), { left: 22, top: 18, width: 136, height: 44, ...untouched }),
    timeGrp: group(
      { right: 16, bottom: 14, ...untouched },
      { timeTxt: label('bright', '', { fontSize: 20 }) },
      row({ frame: 'pill', pad: [5, 18] }, 'timeTxt'),
    ),
    rewardList: rewards(7),
    goodsScroller: scroller({
      goodsList: list({
        itemRenderer: 'FirstRechargeListItem',
        gap: 10,
        emptyText: '此时充值，计入另一份礼包',
      }),
    }),
    qqStarGrp: group(
      untouched,
      { qqStarTitle: label('quiet', '星币'), qqStarTxt: label('strong') },
      row({ gap: 8 }, 'qqStarTitle', 'qqStarTxt'),
    ),
    getBtn: button('gold', '领 取', { width: 260 }),
  },
  layout: layers(
    {},
    sheet(
      { title: TITLE, pad: 22, foot: 26, gap: 14 },
      'tabBar',
      layers({ height: STAGE }, 'bannerImg', 'effect', 'titleEffect', 'itemImg', 'rim', 'wordImg', 'timeGrp'),
      row({ frame: 'field', pad: [10, 8, 30, 8], height: 128 }, 'rewardList'),
      row({ justify: 'center' }, 'qqStarGrp'),
      layers(
        { height: 290 },
        column({ align: 'fill' }, fill('goodsScroller')),
        column({ justify: 'center', align: 'center' }, 'getBtn'),
      ),
    ),
    'closeBtn',
  ),
  states: {
    noGet_state: { without: ['getBtn'] },
    canGet_state: { without: ['goodsScroller'] },
  },
});

/** Icon of a reward, with its name below. */
export const FirstRechargeRewardSkin = skin({ width: 88, height: 88, parts: {}, layout: free });

/**
 * `FirstRechargeListItem` fills the two empty texts: `ingotTxt` with the amount including any
 * bonus, and `chargeBtn` with the price in yuan.
 */
export const FirstRechargeListItemSkin = skin({
  height: 88,
  frame: 'row',
  parts: {
    ingotImg: image('resource/assets/res/icon/recharge/ingot_60.png', { width: 64, height: 64 }),
    ingotTxt: label('strong', '', { fontSize: 28 }),
    ingotUnit: label('quiet', '元宝'),
    chargeBtn: button('gold', '', { width: 170 }),
  },
  layout: row({ pad: [0, 16], gap: 12 }, 'ingotImg', 'ingotTxt', 'ingotUnit', space(), 'chargeBtn'),
});

/** A reward that can have two labels: "not for sale", and "keeps its value". */
export const FirstRechargeItemSkin = skin({
  width: 84,
  height: 84,
  parts: {
    item: part('SingleItemView', { infoId: 3, ...whole }),
    mark1: label('bar', '非卖', { left: 2, top: 2, fontSize: 18, ...untouched }),
    mark2: label('bar', '保值', { right: 2, top: 2, fontSize: 18, ...untouched }),
  },
  layout: free,
});

/**
 * Has no `head` or `TITLE`. Its `closeBtn` is an ordinary labelled button beside `goBtn`, but
 * keeps the name that the window class binds to closing. The two buttons and their gap take 220 +
 * 40 + 220 = 480 of the 640 available.
 */
export const FirstPopUpWindowSkin = skin({
  width: 640,
  frame: 'paper',
  parts: {
    panelBottomView,
    adImg: image('resource/assets/res/ui/popUp/首充豪礼.png', {
      width: 576,
      height: 360,
      fit: 'cover',
      ...untouched,
    }),
    hintTxt: label('text', '首次充值任意一档元宝，豪礼即刻相随', { fontSize: 24 }),
    closeBtn: button('jade', '以后再说', { width: 220 }),
    goBtn: button('gold', '前往充值', { width: 220 }),
  },
  layout: sheet(
    { gap: 20 },
    'adImg',
    row({ justify: 'center' }, 'hintTxt'),
    row({ justify: 'center', gap: 40 }, 'closeBtn', 'goBtn'),
  ),
});

// Rewards for the ingots that the player buys on a day

export const DailyRechargeViewSkin = skin({
  ...dialog,
  parts: {
    ...head,
    titleTxt: label('title', '每日充值', untouched),
    bannerImg: image('resource/assets/res/ui/banner/每日充值.png', {
      width: WIDTH,
      height: 210,
      ...untouched,
    }),
    amountGrp: group(
      { left: 16, bottom: 14, ...untouched },
      { amountTitle: label('label', '今日已充'), amountTxt: label('number', '', { fontSize: 26 }) },
      row({ frame: 'pill', pad: [5, 18], gap: 10 }, 'amountTitle', 'amountTxt'),
    ),
    tabBar: tabs([], {
      itemRenderer: 'DailyRechargeTabBtn',
      layout: new GridLayout({ rows: 1, gap: 8, justify: 'cells' }),
      needSelection: false,
    }),
    descGrp: group(
      untouched,
      { descTxt: label('text', '', { fontSize: 22 }) },
      row({ justify: 'center' }, 'descTxt'),
    ),
    itemScroller: scroller({ itemList: rewards(6) }, { fillsWidth: false }),
    getBtn: button('gold', '领 取', { width: 240 }),
    rechargeBtn: button('gold', '充 值', { width: 240 }),
  },
  layout: layers(
    {},
    sheet(
      { title: TITLE, pad: 22, foot: 26, gap: 14 },
      layers({ height: 210 }, 'bannerImg', 'amountGrp'),
      'tabBar',
      column(
        { frame: 'field', pad: [16, 18], gap: 14, align: 'center', height: 170 },
        'descGrp',
        'itemScroller',
      ),
      row({ justify: 'center', gap: 30, height: 84 }, 'rechargeBtn', 'getBtn'),
    ),
    'closeBtn',
  ),
  states: {
    no_get: { without: ['getBtn'] },
    can_get: {},
    have_get: { set: { getBtn: { label: '已领取' } } },
  },
});
