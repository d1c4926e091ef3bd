/*
 * Skins for the windows of the platform's VIP levels: the daily gifts, the packs with their rows,
 * and the result of a claim. The first two windows share the parts and the banner that show the
 * player's level. States remove or reword parts, and the view classes choose them through
 * `currentState`.
 */
import { button, frame, group, image, label, list, scroller, untouched } from '#platform/kit/parts';
import { column, fill, layers, row, skin, space } from '#platform/kit/skin';
import { banner, dialog, digits, panelBottomView, rewards, sheet, takenMark } from '#ui/widgets/blocks';

/** Parts that show the player's VIP level on the platform. */
const standing = {
  bannerImg: image('platform_vip_banner'),
  levelGrp: group(
    untouched,
    { levelTitle: label('bright', '会员等级', { fontSize: 20 }), levelTxt: digits() },
    row({ frame: 'pill', pad: [0, 18], gap: 8, height: 38 }, 'levelTitle', 'levelTxt'),
  ),
};
/**
 * Refers to its parts only by name, so a skin that places it must also spread `standing` into its
 * `parts`.
 */
const STANDING = banner(200, 'bannerImg', 'levelGrp');

/**
 * State 3 is for players without a level: today's gift is left out, and the title of the next gift
 * becomes an invitation, because there is no current level to compare with. `getBtn` and
 * `receivedImg` lie in one box of 150 by 72, so the row keeps its width when one replaces the
 * other.
 */
export const QQVipShareViewSkin = skin({
  width: 650,
  frame: 'paper',
  parts: {
    panelBottomView,
    ...standing,
    todayGrp: group(
      {},
      {
        todayTitle: label('heading', '今日礼包', { fontSize: 26 }),
        todayList: rewards(4, { width: 360 }),
        getBtn: button('gold', '领取', { width: 150 }),
        receivedImg: takenMark,
      },
      column(
        { frame: 'field', pad: [12, 16], gap: 8, align: 'fill' },
        'todayTitle',
        row({ gap: 14 }, 'todayList', space(), layers({ width: 150, height: 72 }, 'getBtn', 'receivedImg')),
      ),
    ),
    nextGrp: group(
      {},
      {
        nextTitle: label('heading', '下一级每日礼包', { fontSize: 26 }),
        nextList: rewards(4, { width: 360 }),
      },
      column({ frame: 'field', pad: [12, 16], gap: 8, align: 'start' }, 'nextTitle', 'nextList'),
    ),
    packsBtn: button('jade', '会员特惠', { width: 240 }),
  },
  layout: sheet(
    { pad: 28, gap: 16 },
    STANDING,
    'todayGrp',
    'nextGrp',
    row({ justify: 'center' }, 'packsBtn'),
  ),
  states: {
    1: {},
    2: { without: ['nextGrp'] },
    3: { without: ['todayGrp'], set: { nextTitle: { text: '成为会员，每日可领' } } },
  },
});

/**
 * `fill` gives the list the height that the banner leaves, so more levels make it scroll and the
 * window stays 974 high.
 */
export const QQVipSpecialViewSkin = skin({
  width: 690,
  height: 974,
  frame: 'paper',
  parts: {
    panelBottomView,
    ...standing,
    itemScroller: scroller({ itemList: list({ itemRenderer: 'QQVipSpecialItemView', gap: 8 }) }),
  },
  layout: sheet({ pad: 24, gap: 16 }, STANDING, fill('itemScroller')),
});

/**
 * The line `struck` lies in a layer over `originalTxt`. Its column centres it vertically and
 * stretches it, so it crosses out the old price whatever the number of digits.
 */
export const QQVipSpecialItemViewSkin = skin({
  height: 152,
  frame: 'row',
  parts: {
    levelTitle: label('strong', '会员', { fontSize: 22 }),
    levelTxt: digits(),
    levelUnit: label('strong', '级特惠', { fontSize: 22 }),
    originalTitle: label('quiet', '原价'),
    originalTxt: label('quiet'),
    struck: frame('scrollBar', { height: 3, ...untouched }),
    priceTitle: label('quiet', '现价'),
    priceTxt: label('gain', '', { fontSize: 22 }),
    itemList: rewards(4, { width: 360 }),
    buyBtn: button('gold', '', { width: 150 }),
  },
  layout: row(
    { pad: [0, 16], gap: 14 },
    column(
      { gap: 8, align: 'start' },
      row(
        { gap: 6 },
        'levelTitle',
        'levelTxt',
        'levelUnit',
        space(12),
        'originalTitle',
        layers({}, 'originalTxt', column({ justify: 'center', align: 'fill' }, 'struck')),
        space(4),
        'priceTitle',
        'priceTxt',
      ),
      'itemList',
    ),
    space(),
    'buyBtn',
  ),
});

/**
 * `QQVipShareWindowView` chooses state 1 after an error and for a VIP level gift that was claimed
 * before. Gifts with their own name use state 2 even on a repeat, so their items stay visible.
 */
export const QQVipShareWindowViewSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    titleTxt: label('heading'),
    msgTxt: label('text', '', { wrap: true, fillsWidth: true, align: 'center' }),
    itemList: list({ itemRenderer: 'SingleItemView' }),
    promptTxt: label('quiet'),
  },
  layout: sheet(
    { gap: 20, align: 'center' },
    'titleTxt',
    'msgTxt',
    row({ justify: 'center' }, 'itemList'),
    'promptTxt',
  ),
  // In state 1 the window shows no gift.
  states: { 1: { without: ['itemList'] }, 2: {} },
});
