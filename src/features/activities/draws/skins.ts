/*
 * Describes the windows, page and rows of the prize draws as data: each skin names its parts and
 * arranges them. Apart from `free` layouts, where parts carry their own positions, the layout
 * refers to parts by their keys, so a renamed key must change in both places. Rows and nested
 * components are also linked by string, as when `DrawOfferSkin` hands `DrawCostSkin` to its
 * `CostView`. The draw page and the result window share the same three offers. The pixel constants
 * tie together parts that must line up, and the exported ones are available to other modules.
 */
import { Feature } from '#data/features';
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import {
  bar,
  button,
  check,
  frame,
  group,
  image,
  label,
  list,
  PLAQUE_TOP,
  plaque,
  scroller,
  untouched,
  whole,
} from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { tabWindowSkin } from '#ui/tabWindowSkin';
import {
  aside,
  digits,
  everywhere,
  header,
  PAGE_WIDTH,
  panelBottomView,
  sheet,
  stage,
  stand,
  takenMark,
} from '#ui/widgets/blocks';

/**
 * Height of the picture at the top of the altar page. The figure's stand is derived from it, at
 * 330 - 70 = 260, so it moves along when the height changes.
 */
const STAGE = 330;

/**
 * The tabs share one feature and one type, and differ only in label and `redIndex`: altar 2 gets
 * `[2]`.
 */
const altarTab = (name: string, type: number) => ({
  label: name,
  funcId: Feature.DRAWS,
  type: 13600,
  redIndex: `[${type}]`,
});
/**
 * The order of the tabs matters: pages are opened by an index from 0 while altars count from 1, so
 * index 0 is altar 1.
 */
export const SeekTreasureViewSkin = skin(
  tabWindowSkin(altarTab('神兵', 1), altarTab('灵宠', 2), altarTab('佣兵', 3), altarTab('仙灵', 4)),
);

/**
 * The line shares a layer with the full price alone, so it can cross out that number while the
 * reduced price stands beside it. With a full price of 30 and a discount, the row reads 30, then
 * 24.
 */
export const DrawCostSkin = skin({
  height: 36,
  parts: {
    itemImg_1: image('', { width: 36, height: 36 }),
    itemCostTxt_1: label('strong', '', { fontSize: 22 }),
    deleteLine_1: frame('scrollBar', { left: 0, verticalCenter: 0, height: 3, ...untouched }),
    discountTxt_1: label('gain', '', { fontSize: 22 }),
  },
  layout: row(
    { gap: 6, justify: 'center' },
    'itemImg_1',
    layers({}, 'itemCostTxt_1', 'deleteLine_1'),
    'discountTxt_1',
  ),
});

/** Labels of the draw buttons. The index is the kind of draw. */
export const DRAW_WORDS = ['', '召唤一次', '召唤十次', '召唤五十次'];
/**
 * Has no index in `DRAW_WORDS`, whose entries 1 to 3 stand for one, ten and fifty draws.
 */
export const FREE_DRAW = '免费召唤';

/**
 * The fixed row of 44 pixels keeps the price and the button in place when a pool has no gift and
 * its parts are hidden. The button has 72 pixels of height left: 168 minus 12 padding, 44 gift
 * row, 36 price and 4 for two gaps. The discount badge starts 12 pixels above the card and comes
 * last in the layers, so a container that clips at the card's edge would cut it.
 */
export const DrawOfferSkin = skin({
  width: 222,
  height: 168,
  parts: {
    ground: frame('row', whole),
    giveTitle: label('quiet', '赠', { fontSize: 18 }),
    giveItem: part('SingleItemView', { infoId: 2, width: 44, height: 44 }),
    giveTxt: label('quiet', '', { fontSize: 18 }),
    giveNumTxt: label('quiet', '', { fontSize: 18 }),
    costView: part('CostView', { skinName: 'DrawCostSkin' }),
    buyBtn: button('gold', '', { width: 200 }),
    discountGrp: group(
      { right: 0, top: -12, ...untouched },
      { discountTxt: label('label', '', { fontSize: 18 }) },
      row({ frame: 'badge', pad: [0, 10], height: 32 }, 'discountTxt'),
    ),
  },
  layout: layers(
    {},
    fill('ground'),
    column(
      { pad: [6, 8], gap: 2, align: 'center' },
      row({ gap: 6, height: 44 }, 'giveTitle', 'giveItem', 'giveTxt', 'giveNumTxt'),
      'costView',
      'buyBtn',
    ),
    'discountGrp',
  ),
});
/**
 * The number in the key is the kind of draw, as in `DRAW_WORDS`: `offer2` draws ten times. The
 * page and the result window both use this object, so a change here affects both.
 */
const offers = {
  offer1: part('DrawOffer'),
  offer2: part('DrawOffer'),
  offer3: part('DrawOffer'),
};

/**
 * The icon ends at 2 + 92 = 94, and the name starts below it at 100. The badge with the luck
 * overlaps the icon's upper right corner. The scroller on the altar page is 132 high, just enough
 * for this height of 130.
 */
export const SeekAltarPreviewSkin = skin({
  width: 112,
  height: 130,
  parts: {
    goodsItem: part('SingleItemView', { infoId: 2, horizontalCenter: 0, top: 2, width: 92, height: 92 }),
    nameTxt: label('strong', '', { horizontalCenter: 0, top: 100, fontSize: 18, ...untouched }),
    luckyGrp: group(
      { right: 0, top: 0, ...untouched },
      { luckyTitle: label('label', '福', { fontSize: 18 }), luckyTxt: label('label', '', { fontSize: 18 }) },
      row({ frame: 'badge', pad: [0, 8], height: 30, gap: 2 }, 'luckyTitle', 'luckyTxt'),
    ),
  },
  layout: free,
});

/** Width in pixels of a prize above the luck bar. */
export const LUCKY_MARK = 42;
/**
 * Length of the luck bar in pixels. The bar and the list of marks both start at 70, so an offset
 * within the list is the same offset on the bar. Move both together.
 */
const BAR = 560;

/**
 * The layers of the stage run from back to front: picture, shade, rim, the pool's parts, then
 * `previewBtn`, which starts hidden. `bgImg` and `rim` aren't declared here but come from `stage`.
 * The side buttons are 72 pixels apart (12, 84, 156). The empty `space()` below the luck bar takes
 * up the spare height and so pushes the offers and the limit to the bottom.
 */
export const SeekAltarStackViewSkin = skin({
  parts: {
    ...stage(PAGE_WIDTH, STAGE),
    dusk: frame('dusk', { left: 4, right: 4, bottom: 4, height: 240, ...untouched }),
    previewBtn: part('Button', { skinName: 'StageButtonSkin', label: '奖品', visible: false }),
    poolGrp: group(
      whole,
      {
        effectContainer: stand(PAGE_WIDTH, STAGE - 70, 0.62),
        titleImg: image('', { left: 24, top: 16, ...untouched }),
        helpBtn: aside('说明', 12),
        bagBtn: aside('仓库', 84),
        rankBtn: aside('榜单', 156),
        specialGrp: group(
          { left: 20, top: 76 },
          {
            specialItem: part('SingleItemView', { infoId: 8, width: 84, height: 84 }),
            specialTxt: label('label', '', { wrap: true, width: 140, align: 'center', fontSize: 18 }),
          },
          column({ gap: 6, align: 'center' }, 'specialItem', 'specialTxt'),
        ),
        boostGrp: group(
          { horizontalCenter: 0, top: 12, ...untouched },
          {
            boostTitle: label('gainBright', '灵气大盛', { fontSize: 20 }),
            boostTxt: label('label', '', { fontSize: 20 }),
          },
          row({ frame: 'pill', pad: [0, 16], height: 40, gap: 8 }, 'boostTitle', 'boostTxt'),
        ),
        logGrp: group(
          { left: 16, right: 16, bottom: 12, height: 78 },
          {
            logTxt: label('small', '', { left: 0, right: 0, fontSize: 18, lineSpacing: 4, ground: 'night' }),
          },
          column({ justify: 'end', align: 'fill' }, 'logTxt'),
        ),
      },
      free,
    ),
    itemScroller: scroller(
      {
        itemList: list({
          itemRenderer: 'SeekAltarPreviewItem',
          itemRendererSkinName: 'SeekAltarPreviewSkin',
          layout: new RowLayout({ gap: 6 }),
        }),
      },
      { height: 132, canScrollV: false },
    ),
    luckyGrp: group(
      { height: 52, fillsWidth: true },
      {
        luckyTitle: label('strong', '福缘', { left: 6, top: 10, fontSize: 22 }),
        luckyBar: bar('barGold', { left: 70, top: 10, width: BAR, height: 30, fillsWidth: false }),
        luckyTxt: label('bar', '', { left: 84, top: 12, fontSize: 18, ...untouched }),
        luckyList: list({
          itemRenderer: 'SeekAltarLuckyMark',
          left: 70,
          top: 2,
          virtual: false,
        }),
      },
      free,
    ),
    ...offers,
    skipBox: check('跳过动画'),
    limitTxt: label('quiet'),
  },
  layout: column(
    { gap: 10, align: 'fill' },
    layers({ height: STAGE }, 'bgImg', 'dusk', 'rim', 'poolGrp', 'previewBtn'),
    column({ frame: 'field', pad: [4, 8], align: 'fill' }, 'itemScroller'),
    'luckyGrp',
    space(),
    row({ justify: 'between', pad: [10, 0, 0, 0] }, 'offer1', 'offer2', 'offer3'),
    row({ height: 44, pad: [0, 6] }, 'skipBox', space(), 'limitTxt'),
  ),
});

/**
 * The sheet leaves 620 - 2 * 28 = 564 pixels, so the list of 510 is centered with 27 on each side.
 */
export const SeekTreasurePreviewSkin = skin({
  width: 620,
  frame: 'paper',
  parts: {
    panelBottomView,
    itemScroller: scroller(
      { itemList: list({ itemRenderer: 'SingleItemView' }) },
      { width: 510, height: 560, fillsWidth: false },
    ),
  },
  layout: sheet({ pad: 28, gap: 16 }, row({ justify: 'center' }, 'itemScroller')),
});
/**
 * The log and the text for an empty log lie in the same layers, so showing one in place of the
 * other moves nothing. The text width of 540 is what remains of 620 after 2 * 28 of sheet padding
 * and 2 * 12 of field padding. It must change with them.
 */
export const SeekTreasureLogViewSkin = skin({
  width: 620,
  frame: 'paper',
  parts: {
    panelBottomView,
    logScroller: scroller(
      {
        logGrp: group(
          {},
          { logTxt: label('text', '', { wrap: true, width: 540, lineSpacing: 8, fontSize: 22 }) },
        ),
      },
      { height: 560 },
    ),
    emptyTxt: label('quiet', '还没有人召唤'),
  },
  layout: sheet(
    { pad: 28, gap: 16 },
    layers(
      { frame: 'field' },
      column({ pad: 12, align: 'fill' }, 'logScroller'),
      row({ justify: 'center' }, 'emptyTxt'),
    ),
  ),
});

/**
 * Size of a card in the result window. Five columns take 5 * 142 = 710 pixels, which leaves 20 on
 * each side of the 750 wide window. A wider card would break this.
 */
export const CARD = { width: 142, height: 168 };
/**
 * Top of the cards. Two rows of 168 end at 210 + 336 = 546, well above the offers at 740.
 */
export const CARDS_TOP = 210;
/**
 * Shared center of the effects for high and special prizes. The high item is 140 wide and starts
 * at -70, so its middle lies exactly here.
 */
export const EFFECT_Y = 480;
export const BUST_Y = 620;
const WINDOW = 750;
const TALL = 1060;
/**
 * Half of `WINDOW`. It is written out as a number, so it has to be changed together with the
 * width.
 */
const MIDDLE = 375;
/**
 * Makes an anchor without size on the window's vertical center line. Content placed at 0, 0 in it
 * sits on that line, and the anchor takes up no room of its own.
 */
const at = (y: number) => group({ left: MIDDLE, top: y, width: 0, height: 0, ...untouched });

/**
 * The back and the face's ground have the same rectangle, so turning a card doesn't shift its
 * frame. The effect is anchored at 71, 58, which is the middle of both the frame (6 + 104 / 2) and
 * the item (8 + 100 / 2).
 */
export const SeekAltarResultItemSkin = skin({
  ...CARD,
  parts: {
    backImg: frame('quality0', { horizontalCenter: 0, top: 6, width: 104, height: 104 }),
    faceGrp: group(
      whole,
      {
        ground: frame('quality0', { horizontalCenter: 0, top: 6, width: 104, height: 104, alpha: 0.6 }),
        effectContainer: group({ left: CARD.width / 2, top: 58, width: 0, height: 0, ...untouched }),
        goodsItem: part('SingleItemView', {
          infoId: 8,
          horizontalCenter: 0,
          top: 8,
          width: 100,
          height: 100,
        }),
        nameTxt: label('bright', '', { horizontalCenter: 0, top: 118, fontSize: 20, ...untouched }),
      },
      free,
    ),
  },
  layout: free,
});

/**
 * The parts are listed from back to front: cards and offers, then the dark `tapLayer`, then the
 * high or special prize, and finally the skip button. `shakeGrp` is untouched so that taps on a
 * shown prize can reach `tapLayer`. Ten cards fit into the scroller, and further rows have to be
 * scrolled. The three offers need 3 * 222 + 2 * 18 = 702 of the 722 pixels in `costGrp`.
 */
export const SeekAltarResultViewSkin = skin({
  width: WINDOW,
  height: TALL,
  parts: {
    lowContainer: at(680),
    highContainer: at(680),
    itemScroller: scroller(
      {
        itemList: list({
          itemRenderer: 'SeekAltarResultItem',
          layout: new GridLayout({ columns: 5, gap: 0, rowGap: 0 }),
          virtual: false,
        }),
      },
      { left: 20, top: CARDS_TOP, width: 5 * CARD.width, height: 2 * CARD.height },
    ),
    summonGrp: at(420),
    costGrp: group(
      { left: 14, top: 740, width: 722, height: 190 },
      offers,
      row({ gap: 18, justify: 'center' }, 'offer1', 'offer2', 'offer3'),
    ),
    hintTxt: label('small', '点击空白处关闭', { horizontalCenter: 0, top: 950, fontSize: 22, ...untouched }),
    tapLayer: frame('cover', { ...everywhere, alpha: 0.78 }),
    shakeGrp: group(
      { ...whole, ...untouched },
      {
        highGrp: group(
          whole,
          {
            highEffect: at(EFFECT_Y),
            highItemGrp: group(
              { left: MIDDLE, top: EFFECT_Y, width: 0, height: 0 },
              {
                highItem: part('SingleItemView', { infoId: 8, left: -70, top: -70, width: 140, height: 140 }),
              },
              free,
            ),
            highTxt: label('bright', '', { horizontalCenter: 0, top: EFFECT_Y + 110, fontSize: 30 }),
          },
          free,
        ),
        specialGrp: group(
          whole,
          {
            specialEffect: at(EFFECT_Y),
            bustGrp: group(
              { left: MIDDLE, top: BUST_Y, width: 0, height: 0 },
              { bustContainer: group({ width: 0, height: 0 }) },
              free,
            ),
            nameGrp: group(
              { horizontalCenter: 0, top: BUST_Y + 50 },
              {
                qualityImg: frame('quality1', { width: 300, height: 72 }),
                nameBg: frame('pill', { left: 12, right: 12, top: 14, bottom: 14 }),
                specialTxt: label('bright', '', { horizontalCenter: 0, verticalCenter: 0, fontSize: 30 }),
              },
              layers({ width: 300, height: 72 }, 'qualityImg', 'nameBg', 'specialTxt'),
            ),
          },
          free,
        ),
      },
      free,
    ),
    skipBtn: button('dark', '跳 过', { width: 130, right: 20, top: 60 }),
  },
  layout: free,
});

/**
 * The price in money is a group of its own, so it can be hidden as a whole while the token stays.
 * The flexible `space()` keeps the button at the right edge either way.
 */
export const SeekTalismanRewardViewSkin = skin({
  width: 724,
  frame: 'paper',
  parts: {
    panelBottomView,
    itemScroller: scroller(
      {
        itemList: list({
          itemRenderer: 'SingleItemView',
        }),
      },
      { height: 310 },
    ),
    timesTxt: label('quiet'),
    tokenImg: image('', { width: 44, height: 44 }),
    tokenTxt: label('strong'),
    moneyGrp: group(
      {},
      { moneyImg: image('', { width: 36, height: 36 }), moneyTxt: label('strong') },
      row({ gap: 6 }, 'moneyImg', 'moneyTxt'),
    ),
    buyBtn: button('gold', '', { width: 220 }),
  },
  layout: sheet(
    { pad: 28, gap: 16 },
    column({ frame: 'field', pad: 8, align: 'fill' }, 'itemScroller'),
    'timesTxt',
    row({ gap: 10, height: 76 }, 'tokenImg', 'tokenTxt', space(16), 'moneyGrp', space(), 'buyBtn'),
  ),
});

/**
 * The number of remaining draws stands between two labels, so that it can have its own style: 再抽,
 * 10, 次必得. The effect is anchored over the offer and follows it when the row is centered
 * differently. The close button is outside the padded column because it overhangs the frame by 10
 * pixels at the right and 26 at the top.
 */
export const LotteryPopupWindowSkin = skin({
  width: 620,
  frame: 'paper',
  parts: {
    titleTxt: label('title', '福缘将至', untouched),
    closeBtn: button('close', '', { width: 72, right: -10, top: -26 }),
    beforeTxt: label('text', '再抽', { fontSize: 28 }),
    countTxt: digits(),
    afterTxt: label('text', '次必得', { fontSize: 28 }),
    specialItem: part('SingleItemView', { infoId: 1, width: 130, height: 130 }),
    exchangeTitle: label('quiet', '积分还可换取', { fontSize: 20 }),
    exchangeItem: part('SingleItemView', { infoId: 2, width: 76, height: 76 }),
    offer: part('DrawOffer'),
    rechargeBtn: button('jade', '充 值', { width: 200 }),
    effectContainer: group({ left: 150, top: 130, width: 0, height: 0, ...untouched }),
  },
  layout: layers(
    {},
    column(
      { pad: [PLAQUE_TOP, 28, 32, 28], gap: 20, align: 'fill' },
      row({ justify: 'center' }, plaque('titleTxt')),
      row({ justify: 'center', gap: 8 }, 'beforeTxt', 'countTxt', 'afterTxt'),
      row({ frame: 'field', justify: 'center', align: 'start', pad: [14, 0], height: 196 }, 'specialItem'),
      row({ justify: 'center', gap: 12 }, 'exchangeTitle', 'exchangeItem'),
      row(
        { justify: 'center', gap: 24, align: 'end' },
        layers({}, 'offer', 'effectContainer'),
        column({ pad: [0, 0, 6, 0] }, 'rechargeBtn'),
      ),
    ),
    'closeBtn',
  ),
});

/**
 * The list names no skin for its rows, so `StoreCellSkin` applies as the row's default. Five cells
 * of 100 fit into 650 - 56 - 24 = 570 pixels and leave 70 for the four gaps, more than the 48 that
 * they need at least.
 */
export const SeekAltarBagWindowSkin = skin({
  width: 650,
  frame: 'paper',
  parts: {
    panelBottomView,
    itemScroller: scroller(
      {
        itemList: list({
          itemRenderer: 'SeekAltarBagItem',
          layout: new GridLayout({ columns: 5, gap: 12, justify: 'gaps' }),
        }),
      },
      { height: 660 },
    ),
    takeAllBtn: button('gold', '全部取出'),
  },
  layout: sheet(
    { pad: 28, gap: 16 },
    column({ frame: 'field', pad: 12, align: 'fill' }, 'itemScroller'),
    'takeAllBtn',
  ),
});

/**
 * Has a fixed height, and `viewStack` fills what the rows above it leave. The button and the mark
 * for a received reward share a box of 124 by 72, so exchanging them doesn't move the score beside
 * them.
 */
export const RevelationRankViewSkin = skin({
  width: 730,
  height: 1000,
  parts: {
    panelBottomView: header,
    titleImg: image('', { height: 44 }),
    wordImg: image('', { height: 44 }),
    ruleTxt: label('quiet', '', { wrap: true, fillsWidth: true, fontSize: 20 }),
    helpBtn: button('jade', '说明', { width: 110 }),
    viewStack: group({ touchEnabled: false }),
    rewardItem: part('SingleItemView', { infoId: 3, width: 72, height: 72 }),
    valueTitle: label('text', '召唤积分', { fontSize: 22 }),
    valueTxt: label('strong', '', { fontSize: 22 }),
    getBtn: button('gold', '领 取', { width: 124 }),
    receivedImg: takenMark,
  },
  layout: column(
    {},
    'panelBottomView',
    space(12),
    fill(
      column(
        { frame: 'paper', pad: 18, gap: 10, align: 'fill' },
        row(
          { gap: 12 },
          row({ frame: 'titleBar', pad: [0, 24], gap: 20, height: 66 }, 'titleImg', 'wordImg'),
          space(),
          'helpBtn',
        ),
        'ruleTxt',
        row(
          { frame: 'field', pad: [6, 12], gap: 14 },
          'rewardItem',
          'valueTitle',
          'valueTxt',
          space(),
          layers({ width: 124, height: 72 }, 'getBtn', 'receivedImg'),
        ),
        fill('viewStack'),
      ),
    ),
  ),
});

/**
 * Both parts cover the whole cell, and the row shows exactly one of them: `bg` without a record,
 * `item` with one.
 */
export const StoreCellSkin = skin({
  width: 100,
  height: 100,
  parts: { bg: frame('quality0', whole), item: part('SingleItemView', whole) },
  layout: free,
});

/**
 * With the list's top at 2, a mark of 46 ends at 48 and stays within the 52 pixels of the page's
 * luck group.
 */
export const SeekAltarLuckyMarkSkin = skin({
  width: 46,
  height: 46,
  frame: 'medalGold',
  parts: { luckyNumTxt: label('strong', '', { fontSize: 18 }) },
  layout: row({ justify: 'center' }, 'luckyNumTxt'),
});
