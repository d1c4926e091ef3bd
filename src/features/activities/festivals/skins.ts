/*
 * Describes the look of the festival pages, their list cells and the preview window. A skin names
 * its parts, which the view classes use as fields, and arranges them by these names in its layout.
 * The pages for wishes, sign-ins and pictures share one column with banner, text and framed
 * picture; the group purchase has its own layout with tabs. Renaming a part means changing the
 * layout and the view class too.
 */
import { button, frame, label, list, scroller, tabs, whole } from '#platform/kit/parts';
import { column, fill, free, type LayoutSpec, layers, part, row, skin, space } from '#platform/kit/skin';
import {
  bust,
  PAGE_WIDTH,
  panelBottomView,
  pill,
  rewards,
  sheet,
  stage,
  takenMark,
} from '#ui/widgets/blocks';
import { PICTURED, pictured, picturedLayout } from '../pageSkins';

const small = { fontSize: 22 } as const;
/**
 * Shared by the three pages with a framed picture. It wraps, since the text comes from the
 * configuration and can be long.
 */
const detailTxt = label('text', '', { ...small, wrap: true, fillsWidth: true });

// Group purchase

export const GroupPurchaseStackViewSkin = skin({
  parts: {
    bannerBg: pictured.bannerBg,
    timeGrp: pill({
      remainingTitle: label('small', '剩余时间', { fontSize: 20 }),
      remainingTimeTxt: label('gainBright', '', small),
    }),
    tabBar: tabs([], { itemRenderer: 'GroupPurchaseTabBtn', needSelection: false }),
    chargeTitle: label('quiet', '我已充值'),
    chargeMoneyTxt: label('strong'),
    chargeUnit: label('quiet', '元'),
    itemScroller: scroller({ itemList: list({ itemRenderer: 'GroupPurchaseItemView', gap: 10 }) }),
  },
  layout: picturedLayout(
    'itemScroller',
    row({ height: 62 }, fill('tabBar')),
    row({ pad: [0, 6], gap: 6, height: 30 }, space(), 'chargeTitle', 'chargeMoneyTxt', 'chargeUnit'),
  ),
});

/**
 * Used for both buttons and for the column around them, so that they cover the same place.
 */
const buttonSize = { width: 132 };

/**
 * The two buttons and the mark share one place on the right. That works because the view shows at
 * most one of them, depending on the status of the reward.
 */
export const GroupPurchaseItemViewSkin = skin({
  height: 150,
  frame: 'row',
  parts: {
    descTxt: label('strong', '', small),
    totalNum: label('text', '', small),
    itemList: rewards(5, { width: 432 }),
    rechargeBtn: button('jade', '充 值', buttonSize),
    getBtn: button('gold', '领 取', buttonSize),
    markImg: takenMark,
  },
  layout: row(
    { pad: [10, 16], gap: 14 },
    fill(column({ gap: 8, align: 'start' }, 'descTxt', 'itemList')),
    column(
      { width: buttonSize.width, gap: 4 },
      'totalNum',
      layers({ ...buttonSize, height: 72 }, 'rechargeBtn', 'getBtn', row({ justify: 'center' }, 'markImg')),
    ),
  ),
});

// Pages for wishes, sign-ins and pictures. Each page has a framed picture below its banner.

const staged = (height: number, from = 420) => {
  // The picture gets a neutral name, because the pages use it under different part names: `treeBg`
  // for wishes, `bg` for the others.
  const { bgImg, rim } = stage(PAGE_WIDTH, height, from);
  return { picture: bgImg, rim };
};
/**
 * Common top of the three pages; the arguments follow below it in the given order.
 */
const page = (...content: LayoutSpec[]) =>
  column({ gap: 12, align: 'fill' }, PICTURED, row({ pad: [0, 8], height: 56 }, 'detailTxt'), ...content);
const wideButton = (word: string) => button('goldLarge', word, { width: 260 });

/**
 * The height must agree with the 284 of the layers in the layout below, which hold the picture and
 * its rim.
 */
const TREE = staged(284, 560);

export const FestivalPromiseStackViewSkin = skin({
  parts: {
    ...pictured,
    detailTxt,
    treeBg: TREE.picture,
    rim: TREE.rim,
    giftList: rewards(4),
    costTitle: label('quiet', '许愿所需'),
    itemNum: label('strong'),
    getBtn: wideButton('许 愿'),
  },
  layout: page(
    layers({ height: 284 }, 'treeBg', 'rim'),
    row({ frame: 'field', justify: 'center', height: 92 }, 'giftList'),
    row({ gap: 24, justify: 'center' }, row({ gap: 8 }, 'costTitle', 'itemNum'), 'getBtn'),
  ),
});

const DAYS = staged(392, 340);

/**
 * The list has a fixed size because its cells are placed at fixed coordinates, which the sign-in
 * record supplies.
 */
export const FestivalAttendanceStackViewSkin = skin({
  parts: {
    ...pictured,
    detailTxt,
    bg: DAYS.picture,
    rim: DAYS.rim,
    itemList: list({ itemRenderer: 'FestivalAttendanceItemStackView', width: 430, height: 366 }),
    getBtn: wideButton('签 到'),
  },
  layout: page(
    layers({ height: 392 }, 'bg', 'rim', row({ justify: 'center' }, 'itemList')),
    row({ justify: 'center' }, 'getBtn'),
  ),
});

/**
 * Makes a skin state that sets the word on the flag and the shape behind it.
 */
const flag = (text: string, frame: 'badge' | 'pill') => ({ set: { word: { text }, ground: { frame } } });

/**
 * The states aren't the statuses of a day: a missed day has status 3 but uses state 0. The table
 * `DAYS` in pages.ts translates between them. Only the day that can be signed now gets the 'badge'
 * frame, which sets it apart.
 */
export const FestivalDayFlagSkin = skin({
  width: 84,
  height: 28,
  parts: { ground: frame('pill', whole), word: label('label', '', { fontSize: 18 }) },
  layout: layers({}, 'ground', row({ justify: 'center' }, 'word')),
  states: { 0: flag('已错过', 'pill'), 1: flag('可签到', 'badge'), 2: flag('已签到', 'pill') },
});

/**
 * The flag is 28 high and reaches 8 below the cell, so it spans 76 to 104 in a cell of 96. A day
 * that hasn't come yet loses the flag and has a paler ground.
 */
export const FestivalAttendanceItemViewSkin = skin({
  width: 122,
  height: 96,
  parts: {
    ground: frame('tip', whole),
    labelDisplay: label('bright', '', { horizontalCenter: 0, verticalCenter: 0, fontSize: 22 }),
    rewardFlag: part('View', { skinName: 'FestivalDayFlagSkin', horizontalCenter: 0, bottom: -8 }),
  },
  layout: free,
  states: { enable: {}, disable: { without: ['rewardFlag'], set: { ground: { alpha: 0.6 } } } },
});

/**
 * The list scrolls once it is higher than 460, so the button below stays in view however many
 * rewards a day has.
 */
export const FestivalAttendancePreviewSkin = skin({
  width: 620,
  frame: 'paper',
  parts: {
    panelBottomView,
    itemScroller: scroller(
      { itemList: list({ itemRenderer: 'SingleItemView' }) },
      { maxHeight: 460, fillsWidth: false },
    ),
    sureBtn: button('gold', '确 定', { width: 220 }),
  },
  layout: sheet({ pad: 28, gap: 20, align: 'center' }, 'itemScroller', 'sureBtn'),
});

const SHOW = staged(392, 330);

/**
 * The two figures stand 120 to the left and right of the centre. The button has no word here,
 * because the page sets it from the configuration.
 */
export const FestivalDisplayStackViewSkin = skin({
  parts: {
    ...pictured,
    detailTxt,
    bg: SHOW.picture,
    hostImg: bust('avatar_2', 350, { horizontalCenter: -120 }),
    guestImg: bust('avatar_3', 350, { horizontalCenter: 120 }),
    rim: SHOW.rim,
    getBtn: wideButton(''),
  },
  layout: page(
    layers({ height: 392 }, 'bg', 'hostImg', 'guestImg', 'rim'),
    row({ justify: 'center' }, 'getBtn'),
  ),
});
