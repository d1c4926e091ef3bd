/*
 * Describes the look of the floating messages, the reward windows and the revival window as data:
 * named parts, and a layout that refers to them by name. Views find a skin through the name of its
 * export, given as a string, and reach the parts as properties such as `c_text`. Renaming an
 * export or a part therefore means changing the views as well.
 */
import { button, frame, group, image, label, list, scroller } from '#platform/kit/parts';
import { column, free, layers, part, row, skin } from '#platform/kit/skin';
import { dialog, digits, panelBottomView, sheet } from '../blocks';

/**
 * A group without a size, which just marks the point where an effect is placed.
 */
const effect = (left: number, top: number) => group({ width: 0, height: 0, left, top });
const inner = { gap: 22, align: 'center' } as const;

/**
 * The height sets the distance between stacked prompts, so changing it also changes the positions
 * that the tests expect.
 */
export const SystemAlertItemSkin = skin({
  height: 42,
  frame: 'pill',
  parts: { c_text: label('bright', '', { fontSize: 22, ground: 'night' }) },
  layout: row({ pad: [0, 26], justify: 'center' }, 'c_text'),
});

/**
 * `ground` is kept out of the row and stretches behind it. Its margins of 1 pixel make the pill 38
 * pixels high, which leaves 2 pixels between lines that are stacked 40 pixels apart.
 */
export const SystemPropItemSkin = skin({
  height: 40,
  parts: {
    ground: frame('pill', { left: 0, right: 0, top: 1, bottom: 1, inLayout: false }),
    attImg: image('', { height: 34 }),
    addonImg: image('', { height: 26 }),
    c_text: digits(),
  },
  layout: row({ gap: 4, pad: [0, 16] }, 'attImg', 'addonImg', 'c_text'),
});

const arrow = (style: 'gainBright' | 'lackBright', sign: string) =>
  skin({ parts: { sign: label(style, sign, { fontSize: 30 }) }, layout: row({}, 'sign') });
export const Common_arrow_skin3 = arrow('gainBright', '▲');
export const Common_arrow_skin4 = arrow('lackBright', '▼');

// This panel is placed below the floating messages. The lowest message ends 592 pixels below the top of the
// screen.
export const FightPowerChangeItemSkin = skin({
  width: 560,
  height: 120,
  parts: {
    effect_2: effect(280, 100),
    effect_1: effect(280, 100),
    changeContainer: group(
      { y: 0, height: 44 },
      { imgArrow: group(), changeTxt: digits() },
      row({ gap: 6 }, 'imgArrow', 'changeTxt'),
    ),
    abilityContainer: group(
      { horizontalCenter: 0, top: 44, height: 76 },
      { powerTitle: label('shout', '战力', { fontSize: 44 }), c_text: digits() },
      row({ gap: 14, pad: [0, 40], frame: 'tip' }, 'powerTitle', 'c_text'),
    ),
  },
  layout: free,
});

/**
 * The effect lies at the centre of the item's icon: 18 of padding plus half of 96 is 66. A change
 * of the padding or the icon size has to be repeated there.
 */
export const GetItemAlertSkin = skin({
  width: 360,
  frame: 'tip',
  parts: {
    effect: group({ width: 0, height: 0, inLayout: false, left: 66, top: 66 }),
    goodsItem: part('SingleItemView', { infoId: 8, width: 96, height: 96 }),
    gainTxt: label('small', '获得'),
    itemNameTxt: label('bright', '', { bold: true }),
  },
  layout: row(
    { pad: 18, gap: 34 },
    'goodsItem',
    column({ gap: 8, align: 'start' }, 'gainTxt', 'itemNameTxt'),
  ),
});

export const ReliveViewSkin = skin({
  width: 460,
  frame: 'night',
  parts: {
    titleTxt: label('title', '侠者已倒下'),
    reliveTime: label('bright'),
    reliveBtn: button('gold', '立即复活', { width: 260 }),
    costGrp: group(
      {},
      {
        costTitle: label('small', '花费'),
        costView: part('CostView', { skinName: 'CostLineBrightSkin', isTipColor: true }),
      },
      row({ gap: 10 }, 'costTitle', 'costView'),
    ),
  },
  layout: column({ pad: 28, gap: 18 }, 'titleTxt', 'reliveTime', 'reliveBtn', 'costGrp'),
});

const itemList = list({ itemRenderer: 'SingleItemView' });
/**
 * Refers to its content by name, so a skin that uses it needs a part called `scroller`.
 */
const rewards = layers({ frame: 'field' }, column({ pad: 14, align: 'center' }, 'scroller'));

/**
 * `parts` and `layout` come after the spread and replace those of `dialog` as a whole, not key by
 * key, so `panelBottomView` has to be listed here.
 */
export const GetRewardViewSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    scroller: scroller({ itemList }, { maxHeight: 470, fillsWidth: false }),
    sureBtn: button('gold', '', { width: 260 }),
  },
  layout: sheet(inner, rewards, 'sureBtn'),
});

/**
 * Without a button below it, the list may grow to 560 pixels, 90 more than in `GetRewardViewSkin`.
 */
export const FuncGetItemsWindowSkin = skin({
  ...dialog,
  parts: { panelBottomView, scroller: scroller({ itemList }, { maxHeight: 560, fillsWidth: false }) },
  layout: sheet(inner, rewards),
});

/**
 * Distances in pixels from the upper and the lower edge of the skin. They place a notice between the tabs of a window
 * and the page below the tabs.
 */
const NOTICE = { top: 18, bottom: 0 };
/**
 * The pill and the clipped window share the same vertical edges, 48 - 18 = 30 pixels apart. The
 * window is 690 - 28 = 662 pixels wide, and text that scrolls beyond it is cut off.
 */
export const SystemNoticeSkin = skin({
  width: 690,
  height: 48,
  parts: {
    ground: frame('pill', { left: 0, right: 0, ...NOTICE }),
    window: group(
      { left: 14, right: 14, ...NOTICE, clipContent: true },
      { c_text: part('ImgTxtGroup', { verticalCenter: 0, ground: 'night', fontSize: 20 }) },
      free,
    ),
  },
  layout: free,
});
