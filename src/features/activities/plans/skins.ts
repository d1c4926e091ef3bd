/*
 * Describes how a plan's page, its rows and cells, and its windows look. Each skin defines its
 * pieces in `parts` and places them in `layout` by the same names, so a renamed piece must change
 * in both, and in `states` too. Lists name their row classes as strings, such as
 * `DynamicPlanLevelItemView`, so those names must match the registered classes.
 */
import {
  bar,
  button,
  frame,
  group,
  image,
  label,
  list,
  scroller,
  untouched,
  whole,
} from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { aside, digits, PAGE_WIDTH, panelBottomView, rewards, sheet, stage } from '#ui/widgets/blocks';

/**
 * Side of the square item cell. The check mark in `DynamicVornItemSkin` is 76 wide and centred, so
 * (84 - 76) / 2 = 4 remain on each side.
 */
const CELL = 84;
const reward = () => part('DynamicPlanItemView');

// Page of a plan

const STAGE = 156;
/**
 * `STAGE` is also the height of the page's top layer, so the picture and the layer change
 * together. The level strip there is 44 high and ends 14 above the bottom, so it starts at 156 -
 * 14 - 44 = 98.
 */
const { bgImg, rim } = stage(PAGE_WIDTH, STAGE, 600);
const small = { width: 140 };
/**
 * Each state of the page leaves at most two of these in the last row, which then take 240 + 24 +
 * 240 = 504.
 */
const buttonSize = { width: 240 };

/**
 * Only `levelScroller` fills the page's column, so it takes the height that the other rows leave.
 * The last row depends on the state: `receive` leaves `getAllBtn`, `haveReceived` leaves
 * `receivedBtn`, `normal` leaves `promoteBtn` and `getAllBtn`, and `normalReceived` leaves
 * `promoteBtn` and `receivedBtn`. `getAllBtn` and `receivedBtn` have the same text and size, so a
 * state must never leave both.
 */
export const DynamicVornPlanViewSkin = skin({
  parts: {
    bgImg,
    rim,
    timeGrp: group(
      { left: 16, top: 14, ...untouched },
      { timeTxt: label('bright', '', { fontSize: 20 }) },
      row({ frame: 'pill', pad: [5, 18] }, 'timeTxt'),
    ),
    helpBtn: aside('说明', 12),
    levelGrp: group(
      { left: 16, right: 16, bottom: 14, height: 44, ...untouched },
      {
        levelTxt: label('number'),
        expBar: bar('barGold', { width: 400, labelFunction: () => '' }),
        expTxt: label('bar', '', { horizontalCenter: 0, verticalCenter: 0, fontSize: 20 }),
      },
      row(
        { frame: 'pill', pad: [4, 18], gap: 14 },
        'levelTxt',
        fill(layers({ height: 34 }, fill('expBar'), 'expTxt')),
      ),
    ),
    nextTxt: label('strong', '', { fontSize: 22 }),
    nextItem1: reward(),
    nextItem2: reward(),
    nextItem3: reward(),
    previewBtn: button('jade', '预览', small),
    normalTitle: label('quiet', '基础奖励'),
    promoteTitle: label('quiet', '进阶奖励'),
    levelScroller: scroller({ levelList: list({ itemRenderer: 'DynamicPlanLevelItemView', gap: 8 }) }),
    taskBtn: button('jade', '任务', small),
    buyLvBtn: button('jade', '购买等级', small),
    shopBtn: button('jade', '商店', small),
    itemBtn: button('dark', '', small),
    itemTitle: label('quiet'),
    promoteBtn: button('gold', '解锁进阶', buttonSize),
    getAllBtn: button('gold', '一键领取', buttonSize),
    receivedBtn: button('grey', '一键领取', buttonSize),
  },
  layout: column(
    { gap: 10, align: 'fill' },
    layers({ height: STAGE }, 'bgImg', 'rim', 'timeGrp', 'helpBtn', 'levelGrp'),
    row(
      { frame: 'field', pad: [6, 14], gap: 10, height: 104 },
      'nextTxt',
      space(),
      'nextItem1',
      'nextItem2',
      'nextItem3',
      'previewBtn',
    ),
    row({ pad: [0, 30], height: 24 }, space(170), 'normalTitle', space(), 'promoteTitle', space(90)),
    fill('levelScroller'),
    row(
      { gap: 10, height: 100, align: 'end', justify: 'between' },
      'taskBtn',
      'buyLvBtn',
      'shopBtn',
      column({ gap: 2, align: 'center' }, 'itemTitle', 'itemBtn'),
    ),
    row({ gap: 24, justify: 'center', height: 72 }, 'promoteBtn', 'getAllBtn', 'receivedBtn'),
  ),
  states: {
    receive: { without: ['promoteBtn', 'receivedBtn'] },
    haveReceived: { without: ['promoteBtn', 'getAllBtn'] },
    normal: { without: ['receivedBtn'] },
    normalReceived: { without: ['getAllBtn'] },
  },
});

/**
 * The line divides the basic reward from the two advanced rewards. The page's `normalTitle` and
 * `promoteTitle` stand in the same order, so the two sides can't be swapped here alone.
 */
export const DynamicVornPlanItemSkin = skin({
  height: 104,
  frame: 'row',
  parts: {
    levelTxt: label('heading', '', { width: 150, align: 'center' }),
    normalItem: reward(),
    line: frame('veil', { width: 4, height: 70 }),
    promoteItem1: reward(),
    promoteItem2: reward(),
  },
  layout: row(
    { pad: [0, 40, 0, 16] },
    'levelTxt',
    space(),
    'normalItem',
    space(),
    'line',
    space(),
    'promoteItem1',
    space(24),
    'promoteItem2',
  ),
});

/**
 * Lays the grey cover, the lock and the check mark over the item. The skin has no states, so the
 * code that uses the cell decides which marks are visible. The cover is inset by 5 on each side
 * and so measures 74 by 74.
 */
export const DynamicVornItemSkin = skin({
  width: CELL,
  height: CELL,
  parts: {
    singleItemView: part('SingleItemView', { infoId: 6, ...whole }),
    grayImg: frame('iconCover', { left: 5, right: 5, top: 5, bottom: 5, alpha: 0.5, ...untouched }),
    lockImg: image('icon_lock', { right: 2, top: 2, width: 30, height: 30, ...untouched }),
    checkImg: image('resource/assets/res/text/wz_已领取.png', {
      horizontalCenter: 0,
      verticalCenter: 0,
      width: 76,
      height: 34,
      ...untouched,
    }),
  },
  layout: free,
});

// Windows of a plan

export const DynamicVornExpViewSkin = skin({
  width: 660,
  frame: 'paper',
  parts: {
    panelBottomView,
    levelTitle: label('label', '计划等级'),
    levelTxt: digits(),
    dayExpTitle: label('text', '今日经验'),
    dayExpTxt: label('strong'),
    taskScroller: scroller(
      { taskList: list({ itemRenderer: 'DynamicPlanTaskItemView', gap: 10 }) },
      { height: 560 },
    ),
  },
  layout: sheet(
    { pad: 26, foot: 28, gap: 18 },
    row(
      { gap: 10 },
      row({ frame: 'badge', pad: [6, 16], gap: 8 }, 'levelTitle', 'levelTxt'),
      space(),
      'dayExpTitle',
      'dayExpTxt',
    ),
    'taskScroller',
  ),
});

/**
 * The fixed widths of the first column (84) and the button (124) keep the rows of a list aligned,
 * whatever the length of their texts. The description wraps in the width between them.
 */
export const DynamicVornExpItemSkin = skin({
  height: 104,
  frame: 'row',
  parts: {
    expTitle: label('quiet', '经验'),
    expTxt: label('gain', '', { fontSize: 30 }),
    descTxt: label('strong', '', { fontSize: 22, wrap: true, fillsWidth: true }),
    timesTxt: label('quiet'),
    goBtn: button('jade', '前往', { width: 124 }),
  },
  layout: row(
    { pad: [10, 16], gap: 14 },
    column({ width: 84, align: 'center' }, 'expTitle', 'expTxt'),
    fill(column({ gap: 6, align: 'fill' }, 'descTxt', row({}, 'timesTxt'))),
    'goBtn',
  ),
});

export const DynamicVornBuyViewSkin = skin({
  width: 660,
  frame: 'paper',
  parts: {
    panelBottomView,
    levelTxt: label('strong', '', { fontSize: 26 }),
    stepNumView: part('StepNumView'),
    rewardTxt: label('text'),
    itemScroller: scroller({ itemList: rewards(6) }, { height: 180 }),
    priceTitle: label('label', '总价值'),
    priceTxt: digits(),
    costView: part('CostView', { skinName: 'CostLineSkin' }),
    buyBtn: button('gold', '购 买', { width: 220 }),
  },
  layout: sheet(
    { pad: 26, foot: 28, gap: 18 },
    row({ justify: 'center', height: 34 }, 'levelTxt'),
    row({ justify: 'center' }, 'stepNumView'),
    row({ justify: 'center', height: 30 }, 'rewardTxt'),
    column({ frame: 'field', pad: 14, align: 'fill' }, 'itemScroller'),
    row(
      { frame: 'field', pad: [8, 8, 8, 14], gap: 14 },
      row({ frame: 'badge', pad: [4, 14], gap: 8 }, 'priceTitle', 'priceTxt'),
      space(),
      'costView',
      'buyBtn',
    ),
  ),
});

/**
 * `promoteBtn` and `boughtTxt` share the last row, and no state chooses between them, so the
 * window's code must do that. The row's fixed height of 72 keeps the window the same size in both
 * cases.
 */
export const DynamicVornPreviewViewSkin = skin({
  width: 660,
  frame: 'paper',
  parts: {
    panelBottomView,
    introTxt: label('text', '升至特殊等级，可得以下珍宝', { fontSize: 22 }),
    itemScroller: scroller({ itemList: rewards(6) }, { height: 180 }),
    promoteBtn: button('gold', '解锁进阶', { width: 240 }),
    boughtTxt: label('gain', '进阶奖励已解锁'),
  },
  layout: sheet(
    { pad: 26, foot: 28, gap: 18 },
    row({ justify: 'center' }, 'introTxt'),
    column({ frame: 'field', pad: 14, align: 'fill' }, 'itemScroller'),
    row({ justify: 'center', height: 72 }, 'promoteBtn', 'boughtTxt'),
  ),
});
