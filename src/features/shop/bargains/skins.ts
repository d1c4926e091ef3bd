/*
 * Describes two shop windows and the tabs and rows of the second one as plain data. In the skins
 * written out here, `parts` gives each element a name, and `layout` then places the elements by
 * these names, so a renamed part must be changed in both. Many labels, pictures and lists start
 * empty and get their content at run time. The window for packs names its renderers as strings:
 * `OpenGiftTab` and `OpenGiftItemRender` match the last two skins.
 */
import {
  button,
  frame,
  group,
  image,
  label,
  list,
  scroller,
  tabs,
  untouched,
  whole,
} from '#platform/kit/parts';
import { column, fill, layers, part, row, skin, space } from '#platform/kit/skin';
import { offerSkin } from '#player/purchases/offerSkin';
import { header, rewards, takenMark } from '#ui/widgets/blocks';

/**
 * Takes over the shared offer skin without changes, so an edit of `offerSkin` also changes this
 * window.
 */
export const OneYuanViewSkin = skin(offerSkin);

// Packs for the first days of a server

export const OpenGiftViewSkin = skin({
  width: 730,
  height: 1014,
  parts: {
    panelBottomView: header,
    dayBar: tabs([], { itemRenderer: 'TabBarItem1', needSelection: false }),
    tabBar: tabs([], { itemRenderer: 'OpenGiftTab', needSelection: false }),
    bannerImg: image('', { ...whole, ...untouched }),
    showItem: part('SingleItemView', { infoId: 3, width: 110, height: 110, right: 90, top: 50 }),
    effectGrp: group({ right: 145, top: 190, width: 0, height: 0, ...untouched }),
    vipTxt: label('shout', '', { left: 24, top: 18, fontSize: 30, ...untouched }),
    loginGrp: group(
      { left: 24, bottom: 16, ...untouched },
      { timeTxt: label('bright', '', { fontSize: 20 }) },
      row({ frame: 'pill', pad: [5, 18] }, 'timeTxt'),
    ),
    rewardList: rewards(4, { width: 352 }),
    oldPriceTitle: label('quiet', '原价'),
    oldPriceTxt: label('quiet'),
    priceTitle: label('text', '现价'),
    currencyImg: image('', { width: 34, height: 34 }),
    priceTxt: label('strong', '', { fontSize: 28 }),
    buyBtn: button('gold', '', { width: 236 }),
    chargeTxt: label('lack', '', { fontSize: 20 }),
    giftScroller: scroller({ giftList: list({ itemRenderer: 'OpenGiftItemRender', gap: 8 }) }),
  },
  layout: column(
    {},
    'panelBottomView',
    space(12),
    row({ pad: [0, 12] }, fill('dayBar')),
    fill(
      column(
        { frame: 'paper', pad: 18, gap: 12, align: 'fill' },
        'tabBar',
        layers({ height: 210 }, 'bannerImg', 'effectGrp', 'showItem', 'vipTxt', 'loginGrp'),
        row(
          { frame: 'field', pad: [10, 14], gap: 12, height: 132 },
          'rewardList',
          space(),
          column(
            { gap: 6 },
            row(
              { gap: 6 },
              'oldPriceTitle',
              'oldPriceTxt',
              space(10),
              'priceTitle',
              'currencyImg',
              'priceTxt',
            ),
            'buyBtn',
          ),
        ),
        row({ justify: 'center' }, 'chargeTxt'),
        fill('giftScroller'),
      ),
    ),
  ),
});

/**
 * Tab with two pictures side by side. The gap of -8 lets them overlap: 60 + 60 - 8 makes 112 in
 * width. Selecting the tab only swaps the frame of `ground`.
 */
export const OpenGiftTabSkin = skin({
  height: 62,
  parts: {
    ground: frame('tab', whole),
    img1: image('', { width: 60, height: 36 }),
    img2: image('', { width: 60, height: 36 }),
  },
  layout: layers({}, 'ground', row({ justify: 'center', gap: -8 }, 'img1', 'img2')),
  states: { up: {}, upAndSelected: { set: { ground: { frame: 'badge' } } } },
});

/**
 * Row for the reward of one day. The button and the mark for a claimed reward share one place of
 * 170 by 72, so the row keeps its shape whichever of them is visible.
 */
export const OpenGiftItemRenderSkin = skin({
  height: 104,
  frame: 'row',
  parts: {
    dayTxt: label('strong', '', { fontSize: 22 }),
    itemList: rewards(4, { width: 312 }),
    getBtn: button('gold', '', { width: 170 }),
    receivedImg: takenMark,
  },
  layout: row(
    { pad: [0, 16], gap: 14 },
    column({ width: 70, align: 'start' }, 'dayTxt'),
    'itemList',
    space(),
    layers({ width: 170, height: 72 }, 'getBtn', row({ justify: 'center' }, 'receivedImg')),
  ),
});
