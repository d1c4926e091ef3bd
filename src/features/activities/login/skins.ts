/*
 * Describes the look of the sign-in days, of the window with a red packet and of the page with a
 * turntable. Each skin is plain data: `parts` creates the controls, `layout` places them by name,
 * and `states` changes some with `set` or takes some away with `without`. A name in a layout or
 * state must therefore match a key of `parts`, including keys that arrive by a spread, such as
 * `cellList` and `skipBox` from `lamps`.
 */
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import { button, frame, group, image, label, list, scroller, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { aside, bust, digits, everywhere, header, PAGE_WIDTH, stage, tapToGoOn } from '#ui/widgets/blocks';
import { lamps } from '../turntables/skins';

/**
 * Height of the picture area at the top of the window. The host picture is derived from it: 226 -
 * 14 = 212.
 */
const STAGE = 226;
const PILL = { frame: 'pill', pad: [5, 18], gap: 8 } as const;
const cost = () => part('CostView', { skinName: 'CostLineSkin' });

// Days of a sign-in activity

/** Small price label above a button. */
export const SmallCostSkin = skin({
  height: 28,
  parts: {
    itemImg_1: image('', { width: 28, height: 28 }),
    itemCostTxt_1: label('strong', '', { fontSize: 20 }),
  },
  layout: row({ gap: 4 }, 'itemImg_1', 'itemCostTxt_1'),
});
/**
 * Each call makes a new description, so that the price labels of one cell don't share an object.
 */
const smallCost = () => part('CostView', { skinName: 'SmallCostSkin', ...untouched });

/**
 * Parts that the narrow and the wide cell have in common. The word on `signBtn` is only a start
 * value, because each state of both cells sets its own.
 */
const day = {
  dayTxt: label('strong', '', { fontSize: 22 }),
  singleItemView: part('SingleItemView', { infoId: 3, width: 76, height: 76 }),
  signBtn: button('gold', '签到', { width: 136 }),
  lateCostView: smallCost(),
};
/**
 * Builds the `set` value of a state. For example, `sign('grey', '未到')` gives `signBtn` the grey
 * style and the word 未到.
 */
const sign = (style: 'gold' | 'jade' | 'grey', word: string) => ({ signBtn: { style, label: word } });

/**
 * Narrow cell with one button. The states stand for a day that hasn't come, can be signed, is
 * signed, was missed, or is signed twice. Only `mend` keeps `lateCostView`, as only a missed day
 * has a price here. The layer around that label has a fixed height of 28, so the button stays in
 * the same place when the label is taken away.
 */
const dayCell = {
  width: 162,
  height: 236,
  frame: 'row',
  parts: day,
  layout: column(
    { pad: [8, 8], gap: 4, align: 'center' },
    'dayTxt',
    'singleItemView',
    layers({ width: 136, height: 28 }, row({ justify: 'center' }, 'lateCostView')),
    'signBtn',
  ),
  states: {
    none: { set: sign('grey', '未到'), without: ['lateCostView'] },
    can: { set: sign('gold', '签到'), without: ['lateCostView'] },
    has: { set: sign('grey', '已签到'), without: ['lateCostView'] },
    mend: { set: sign('jade', '补签') },
    high_has: { set: sign('grey', '已双签'), without: ['lateCostView'] },
  },
} as const;
/**
 * Both names share one description, so a change to `dayCell` affects both cells.
 */
export const DynamicLoginItemSkin = skin(dayCell);
export const ElevenLoginItemSkin = skin(dayCell);

/**
 * Width reserved for prices to the left of both buttons, which keeps the buttons in line even if a
 * row has no price. A row of the right column takes 84 + 8 + 136 = 228 of the cell's 360.
 */
const PRICE = 84;
/**
 * Parts to take away when only the first button makes sense: before the day has come, and after
 * the player has signed in twice. A day signed once keeps the second button and `costView2`,
 * because the second reward can still be bought.
 */
const once = ['signBtn2', 'costView2', 'lateCostView', 'lateCostView2'] as const;

/** A day with a second button, which signs in twice. For a missed day this costs both prices. */
export const DynSignInItemSkin = skin({
  width: 360,
  height: 172,
  frame: 'row',
  parts: {
    ...day,
    costView2: smallCost(),
    lateCostView2: smallCost(),
    signBtn2: button('jade', '', { width: 136 }),
  },
  layout: row(
    { pad: [8, 12], gap: 8 },
    fill(column({ gap: 6, align: 'center', justify: 'center' }, 'dayTxt', 'singleItemView')),
    column(
      { gap: 8, justify: 'center' },
      row({ gap: 8 }, layers({ width: PRICE, height: 28 }, 'lateCostView'), 'signBtn'),
      row(
        { gap: 8 },
        column({ width: PRICE, align: 'start', justify: 'center' }, 'costView2', 'lateCostView2'),
        'signBtn2',
      ),
    ),
  ),
  states: {
    none: { set: sign('grey', '未到'), without: once },
    can: { set: sign('gold', '签到'), without: ['lateCostView', 'lateCostView2'] },
    has: { set: sign('grey', '已签到'), without: ['lateCostView', 'lateCostView2'] },
    mend: { set: sign('gold', '补签') },
    high_has: { set: sign('grey', '已双签'), without: once },
  },
});

// Window with a red packet

const { bgImg, rim } = stage(PAGE_WIDTH, STAGE, 560);

/**
 * Window of a sign-in activity without a turntable. The paper's padding leaves 730 - 2 * 18 = 694
 * for the days, and four cells of 162 with three gaps of 10 need 678, so a wider cell or gap soon
 * calls for fewer columns. `effectGrp` is named last in the outer layers to lie above the page.
 * Its `effectContainer` has no size, so its origin is the point around which the effect is placed.
 */
const loginWindow = {
  width: 730,
  height: 974,
  parts: {
    panelBottomView: header,
    bgImg,
    hostImg: bust('avatar_2', STAGE - 14),
    rim,
    timeGrp: group(
      { left: 16, bottom: 14, ...untouched },
      {
        timeTitle: label('small', '剩余时间', { fontSize: 20 }),
        remainingTimeTxt: label('gainBright', '', { fontSize: 22 }),
      },
      row(PILL, 'timeTitle', 'remainingTimeTxt'),
    ),
    redBagBtn: button('gold', '拆红包', { width: 170, right: 20, bottom: 18 }),
    dayScroller: scroller({
      itemList: list({
        itemRenderer: 'DynamicLoginItem',
        itemRendererSkinName: 'DynamicLoginItemSkin',
        layout: new GridLayout({ columns: 4, gap: 10 }),
      }),
    }),
    logTitle: label('quiet', '红包记录'),
    scroller: scroller(
      { logList: list({ itemRenderer: 'DynamicLoginLogItem', emptyText: '还没有人拆红包' }) },
      { height: 74 },
    ),
    effectGrp: group(
      { ...whole, inLayout: false },
      {
        rect: frame('cover', { ...everywhere, alpha: 0.9 }),
        effectContainer: group({
          horizontalCenter: 0,
          verticalCenter: -40,
          width: 0,
          height: 0,
          scaleX: 2,
          scaleY: 2,
          ...untouched,
        }),
        getTxt: label('bright', '', {
          horizontalCenter: 0,
          verticalCenter: 130,
          fontSize: 36,
          ...untouched,
        }),
        hintGrp: tapToGoOn(60),
      },
      free,
    ),
  },
  layout: layers(
    {},
    column(
      { align: 'fill' },
      'panelBottomView',
      fill(
        column(
          { frame: 'paper', pad: 18, gap: 14, align: 'fill' },
          layers({ height: STAGE }, 'bgImg', 'hostImg', 'rim', 'timeGrp', 'redBagBtn'),
          fill('dayScroller'),
          column({ frame: 'field', pad: [8, 10], gap: 4, align: 'fill' }, row({}, 'logTitle'), 'scroller'),
        ),
      ),
    ),
    'effectGrp',
  ),
} as const;
/**
 * Both windows share one description, including the list that draws its days with
 * `DynamicLoginItemSkin`.
 */
export const DynamicLoginViewSkin = skin(loginWindow);
export const ElevenLoginViewSkin = skin(loginWindow);

// Page with a turntable

export const DynSignInStackSkin = skin({
  parts: {
    ...lamps(226 + 112, PAGE_WIDTH),
    buyOneBtn: button('gold', '转一次', { width: 170 }),
    logList: list({ itemRenderer: 'RouletteLogItem', emptyText: '还没有人中奖', clipContent: true }),
    costView1: cost(),
    typeImg: image('', { height: 56 }),
    openNum: digits(),
    rechargeNum: label('text', '', { fontSize: 22 }),
    mark: label('gain', '已达成', { fontSize: 22, ...untouched }),
    chargeBtn: button('jade', '充值', { width: 130 }),
    remainTimeTxt: label('quiet'),
    tweenScroller: scroller(
      {
        tweenList: list({
          itemRenderer: 'DynamicLoginItem',
          itemRendererSkinName: 'DynSignInItemSkin',
          layout: new RowLayout({ gap: 10 }),
          height: 172,
        }),
      },
      { height: 172, canScrollV: false },
    ),
    helpBtn: aside('说明', 0),
  },
  layout: column(
    { gap: 10, align: 'fill' },
    layers({ height: 72 }, row({ pad: [0, 8], gap: 12 }, 'typeImg', 'openNum', 'remainTimeTxt'), 'helpBtn'),
    layers(
      { height: 338 },
      'cellList',
      column({ justify: 'center', align: 'center', gap: 4 }, 'costView1', 'buyOneBtn'),
    ),
    row(
      { frame: 'field', pad: [4, 12], gap: 12, height: 80 },
      'rechargeNum',
      'mark',
      space(),
      'skipBox',
      'chargeBtn',
    ),
    'tweenScroller',
    fill('logList'),
  ),
});
