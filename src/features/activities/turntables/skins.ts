/*
 * Describes the pages, windows and rows of turntables as data. A skin names its parts, and its
 * layout and states refer to them by these names, as do the view classes, so a part must be
 * renamed in all of these places. Groups of parts and pieces of layout that several pages need are
 * built once and inserted into each skin. The sizes of the cell lists follow from the coordinates
 * in `rings`: the position of the last cell plus the size of one cell.
 */
import {
  bar,
  button,
  check,
  frame,
  group,
  image,
  label,
  list,
  scroller,
  untouched,
  whole,
} from '#platform/kit/parts';
import { column, fill, free, type LayoutSpec, layers, part, row, skin, space } from '#platform/kit/skin';
import type { TextName } from '#platform/kit/style';
import { tabWindowSkin } from '#ui/tabWindowSkin';
import { aside, banner, panelBottomView, rewards, sheet, takenMark } from '#ui/widgets/blocks';
import { pictured } from '../pageSkins';
import { CELL } from './rings';

/**
 * A function, so that each use gets a new part and not a shared one.
 */
const cost = () => part('CostView', { skinName: 'CostLineSkin' });

/**
 * A cell of the rings with a size of `CELL`. Columns are 135 pixels apart, which leaves 23 pixels
 * between neighbours. The state `up` leaves out `light` and `upAndSelected` keeps it, so selecting
 * a cell is what lights it. The light extends 3 pixels beyond the cell on each side.
 */
export const DynamicRouletteItemSkin = skin({
  width: CELL,
  height: CELL,
  parts: {
    ground: frame('row', whole),
    singleItemView: part('SingleItemView', {
      infoId: 3,
      width: 72,
      height: 72,
      horizontalCenter: 0,
      verticalCenter: 0,
    }),
    tagGrp: group(
      { left: -4, top: -4, ...untouched },
      { tagTxt: label('small', '') },
      row({ frame: 'badge', pad: [2, 8] }, 'tagTxt'),
    ),
    light: frame('portraitChosen', { left: -3, right: -3, top: -3, bottom: -3, ...untouched }),
  },
  layout: free,
  states: { up: { without: ['light'] }, upAndSelected: {} },
});

/** Parts that all pages of turntables with a moving light have. */
export const lamps = (height: number, width = 540 + CELL) => ({
  cellList: list({ itemRenderer: 'DynamicRouletteItem', width, height }),
  skipBox: check('跳过动画'),
  helpBtn: aside('说明', 0),
  buyOneBtn: button('gold', '抽一次', { width: 170 }),
  logList: list({ itemRenderer: 'RouletteLogItem', emptyText: '还没有人中奖' }),
});

/** Additional parts for the pages of operators' turntables. */
export const rouletteParts = {
  costOne: cost(),
  costTen: cost(),
  buyTenBtn: button('gold', '抽十次', { width: 170 }),
  timeGrp: pictured.timeGrp,
  scoreTxt: label('text', '', { fontSize: 20 }),
  rankTxt: label('text', '', { fontSize: 20 }),
  rankBtn: button('jade', '排行榜', { width: 130 }),
  rewardItem: part('SingleItemView', { infoId: 3, width: 64, height: 64 }),
  pointTxt: label('text', '', { fontSize: 20 }),
  getBtn: button('gold', '领取', { width: 124 }),
  haveGetImg: takenMark,
};

/**
 * Both columns have the same height and put their content at the bottom, so the two buttons stay
 * on one line even if the costs above them differ in height. The names come from `lamps` and
 * `rouletteParts`, so a skin with this row needs both.
 */
const buttons = row(
  { gap: 28, justify: 'center' },
  column({ gap: 4, justify: 'end', height: 118 }, 'costOne', 'buyOneBtn'),
  column({ gap: 4, justify: 'end', height: 118 }, 'costTen', 'buyTenBtn'),
);
/**
 * Puts the middle content in the same box as the cell list, so that it appears inside the ring.
 * `height` must equal the height given to `lamps`, or the content is no longer centred between the
 * upper and lower cells.
 */
const ringed = (height: number, ...middle: LayoutSpec[]) =>
  row(
    { justify: 'center' },
    layers({ width: 540 + CELL, height }, 'cellList', column({ justify: 'center', gap: 8 }, ...middle)),
  );
/**
 * The button and the mark for a taken reward share one box of fixed size, so the row keeps its
 * width when one replaces the other. The texts get the width that remains.
 */
const pointsRow = row(
  { frame: 'field', pad: [4, 12], gap: 12 },
  'rewardItem',
  fill(column({ gap: 2, align: 'start' }, row({ gap: 18 }, 'scoreTxt', 'rankTxt'), 'pointTxt')),
  'rankBtn',
  layers({ width: 124, height: 72 }, 'getBtn', 'haveGetImg'),
);
/**
 * Contains each part of `pointsRow`. A part that is added there but not here would remain on the
 * page in the state `no_rank`. `as const` keeps the exact names in the type instead of plain
 * strings.
 */
const withoutRanking = [
  'scoreTxt',
  'rankTxt',
  'rankBtn',
  'rewardItem',
  'pointTxt',
  'getBtn',
  'haveGetImg',
] as const;

/**
 * Height of the visible strip of the banner. The picture is 900 pixels high and moved up by 555,
 * so the clipped group shows its rows from 555 to 647. The group and the layers around it both use
 * this value.
 */
const BANNER = 92;

/**
 * Page with a ring whose lowest row starts at 284, as in `twelve`, so the list is 284 + 112 = 396
 * pixels high. Between the upper and lower cells 172 pixels are free, enough for the 118 pixels of
 * `buttons`. The log takes the height that the rows above it leave.
 */
export const DynamicRouletteStackViewSkin = skin({
  parts: {
    bannerGrp: group(
      { height: BANNER, fillsWidth: true, clipContent: true, ...untouched },
      {
        bannerImg: image('', { left: -28, top: -555, width: 750, height: 900 }),
        rim: frame('portrait', whole),
      },
      free,
    ),
    ...lamps(284 + CELL),
    ...rouletteParts,
    freeTime: label('gain', '', { fontSize: 20 }),
  },
  layout: column(
    { gap: 10, align: 'fill' },
    layers(
      { height: BANNER },
      fill('bannerGrp'),
      column({ justify: 'end', align: 'start', pad: 12 }, 'timeGrp'),
      'helpBtn',
    ),
    ringed(284 + CELL, buttons),
    row({ gap: 20, pad: [0, 8], height: 44 }, 'skipBox', space(), 'freeTime'),
    pointsRow,
    fill('logList'),
  ),
  states: { rank: {}, no_rank: { without: withoutRanking } },
});

/**
 * Page with a taller ring, as in `fourteen`, to make room for the pool: 345 - 112 = 233 pixels are
 * free in the middle. The buttons take 118, the bar 34 and the two gaps 16, which leaves 65 for
 * `poolCost`. The bar's own text is empty. The two marker groups lie at half the bar's height, one
 * at its left end and the other at its middle, 180 of 360 pixels.
 */
export const DynamicRouletteStackViewSkin2 = skin({
  parts: {
    ...lamps(345 + CELL),
    ...rouletteParts,
    titleImg: image('', { height: 48 }),
    descTxt: label('quiet'),
    ruleTxt: label('quiet'),
    poolCost: cost(),
    poolGrp: group(
      { width: 360, height: 34, ...untouched },
      {
        poolBar: bar('barGold', { width: 360, height: 34, labelFunction: () => '' }),
        cursorGrp: group({ left: 0, top: 17, ...untouched }),
        fullGrp: group({ left: 180, top: 17, ...untouched }),
      },
      free,
    ),
  },
  layout: column(
    { gap: 8, align: 'fill' },
    layers(
      { height: 66 },
      row({ pad: [0, 8], gap: 14 }, 'titleImg', column({ align: 'start' }, 'descTxt', 'ruleTxt')),
      'helpBtn',
    ),
    ringed(345 + CELL, 'poolCost', 'poolGrp', buttons),
    row({ gap: 20, pad: [0, 8], height: 38 }, 'skipBox', space(), 'timeGrp'),
    pointsRow,
    fill('logList'),
  ),
  states: { rank: {}, no_rank: { without: withoutRanking } },
});

/**
 * `LogWindow` uses the list inside the scroller directly as `logList`, so the list must keep this
 * name.
 */
export const DynamicRouletteLogWindowSkin = skin({
  parts: {
    scroller: scroller(
      { logList: list({ itemRenderer: 'RouletteLogItem', emptyText: '还没有人中奖' }) },
      { height: 560 },
    ),
  },
});

/**
 * Shows an item above two amounts, each in a row with its title. Both amounts use the bright
 * variant of the cost line because the frame is dark.
 */
export const DynamicRouletteResultTipsSkin = skin({
  width: 520,
  frame: 'night',
  parts: {
    panelBottomView,
    singleItemView: part('SingleItemView', { infoId: 3, width: 110, height: 110 }),
    poolTitle: label('bright', '奖池'),
    poolCost: part('CostView', { skinName: 'CostLineBrightSkin', isTipColor: true }),
    gainTitle: label('bright', '瓜分所得'),
    gainCost: part('CostView', { skinName: 'CostLineBrightSkin', isTipColor: true }),
  },
  layout: sheet(
    { foot: 36, gap: 22, align: 'center' },
    'singleItemView',
    row({ gap: 14, justify: 'center' }, 'poolTitle', 'poolCost'),
    row({ gap: 14, justify: 'center' }, 'gainTitle', 'gainCost'),
  ),
});

/**
 * Side of the square that the disc and the cell list share. The pointer is placed at half of it,
 * 220, so the three stay concentric when the size changes.
 */
const WHEEL = 440;
const PRIZE = 92;
/**
 * Height of the area with the large picture. The origin of the figure lies 24 pixels above its
 * lower edge, at 182.
 */
const STAGE = 206;
/** Horizontal position in pixels of the large picture of a prize. */
const FIGURE = 390;

/**
 * The chosen frame extends 4 pixels beyond the cell on each side, so it is 100 pixels wide around
 * a prize of 92. Unlike `DynamicRouletteItemSkin`, this skin has no states that leave the frame
 * out.
 */
export const TurntableBestListItemSkin = skin({
  width: PRIZE,
  height: PRIZE,
  parts: {
    chosenBg: frame('portraitChosen', { left: -4, right: -4, top: -4, bottom: -4, ...untouched }),
    singleItemView: part('SingleItemView', { infoId: 3, ...whole }),
  },
  layout: free,
});

/**
 * Page with a wheel and a pointer. `figureGrp` and `pointerGrp` have no size, so their position is
 * a single point and their content is placed around it: the needle covers the distance from 36 to
 * 76 pixels above the centre of the wheel, and its left edge at -9 centres its width of 18. The
 * page buttons are placed relative to `FIGURE`, at 236 and 500, and so move with the picture.
 */
export const TurntableBestStackViewSkin = skin({
  parts: {
    stageGrp: group(
      { height: STAGE, fillsWidth: true },
      {
        pictureGrp: group(
          { ...whole, clipContent: true, ...untouched },
          {
            bgImg: image('resource/assets/res/ui/common/co_bg_2.png', {
              left: -140,
              top: -455,
              width: 975,
              height: 728,
            }),
            figureGrp: group({
              left: FIGURE,
              top: STAGE - 24,
              width: 0,
              height: 0,
              scaleX: 0.5,
              scaleY: 0.5,
            }),
            rim: frame('portrait', whole),
          },
          free,
        ),
        powerNumView: part('PowerNumView', { left: 20, top: 14, ...untouched }),
        timeGrp: group(
          { left: 20, bottom: 14, ...untouched },
          { timeTxt: label('gainBright', '', { fontSize: 20 }) },
          row({ frame: 'pill', pad: [5, 18] }, 'timeTxt'),
        ),
        leftBtn: part('Button', { skinName: 'PageButtonSkin', label: '‹', left: FIGURE - 154, top: 72 }),
        rightBtn: part('Button', { skinName: 'PageButtonSkin', label: '›', left: FIGURE + 110, top: 72 }),
        helpBtn: aside('说明', 14),
      },
      free,
    ),
    wheelGrp: group(
      { width: WHEEL, height: WHEEL },
      {
        disc: frame('round', { ...whole, ...untouched }),
        cellList: list({ itemRenderer: 'TurntableBestListItem', width: WHEEL, height: WHEEL }),
        pointerGrp: group(
          { left: WHEEL / 2, top: WHEEL / 2, width: 0, height: 0, ...untouched },
          {
            needle: frame('barGold', { left: -9, top: -76, width: 18, height: 40 }),
            tip: label('shout', '▲', { horizontalCenter: 0, top: -102, fontSize: 32 }),
          },
          free,
        ),
        startBtn: button('gold', '开始', { width: 116, horizontalCenter: 0, verticalCenter: 0 }),
      },
      free,
    ),
    costTitle: label('text', '每次消耗', { fontSize: 22 }),
    costView: part('CostView', { skinName: 'CostLineSkin' }),
    getMaterialBtn: button('jade', '获取材料', { width: 190 }),
    skipBox: check('跳过动画'),
    logList: list({ itemRenderer: 'TurntableLog', emptyText: '还没有人中奖' }),
  },
  layout: column(
    { gap: 12, align: 'fill' },
    'stageGrp',
    row(
      { gap: 14 },
      'wheelGrp',
      fill(column({ gap: 18 }, 'costTitle', 'costView', 'getMaterialBtn', 'skipBox')),
    ),
    fill(column({ frame: 'field', align: 'fill', pad: 2 }, 'logList')),
  ),
});

/**
 * Used by both record windows. The frame is dark, so the text for an empty list is bright, like
 * the lines of the renderers that the windows choose.
 */
export const TurntableRecordTipsSkin = skin({
  width: 614,
  frame: 'night',
  parts: {
    panelBottomView,
    scroller: scroller(
      { logList: list({ itemRenderer: 'TurntableLog2', emptyText: '还没有人中奖', emptyStyle: 'bright' }) },
      { height: 560 },
    ),
  },
  layout: sheet({ gap: 22 }, 'scroller'),
});

/**
 * Within this module the name hides the browser's global `window`.
 */
const window = tabWindowSkin(
  { label: '宝轮', funcId: 90_050, type: 13_700 },
  { label: '分享', funcId: 71_022 },
);
export const TurntableViewSkin = skin(window);

/**
 * Page with a smaller ring that fits `eight`: its cells measure 82 pixels instead of `CELL`, so
 * the width is 347 + 82 = 429 and the height 341 + 82 = 423. The same two numbers size the box
 * around the list and must change with it. There is no button for ten spins, so a single cost
 * stands above the button. The column beside the ring holds the bar and the reward boxes, both 200
 * pixels wide.
 */
export const DynamicRouletteStackViewSkin3 = skin({
  parts: {
    ...lamps(423, 429),
    costView: cost(),
    finishList: list({ itemRenderer: 'DynamicRewardItem', width: 200 }),
    finishBar: bar('barJade', { width: 200, fillsWidth: false }),
    shareBtn: button('jade', '分享', { width: 150 }),
    shareTxt: label('quiet'),
  },
  layout: column(
    { gap: 12, align: 'fill' },
    row(
      { gap: 20, justify: 'center' },
      layers(
        { width: 429, height: 423 },
        'cellList',
        column({ justify: 'center', gap: 8 }, 'costView', 'buyOneBtn'),
      ),
      column({ gap: 14 }, 'finishBar', 'finishList'),
    ),
    layers({ height: 72 }, row({ gap: 18, pad: [0, 8] }, 'skipBox', 'shareBtn', 'shareTxt'), 'helpBtn'),
    fill(column({ frame: 'field', align: 'fill', pad: 6 }, 'logList')),
  ),
});

/**
 * The width matches `finishList` in `DynamicRouletteStackViewSkin3`. The icon, the gap and the
 * label need 72 + 2 + 30 = 104 of the 112 pixels of height. `update` chooses the picture of
 * `labelBg` by the claim state, and the text is centred on it.
 */
export const DynamicRewardItemSkin = skin({
  width: 200,
  height: 112,
  parts: {
    iconImg: image('', { width: 72, height: 72 }),
    labelGrp: group(
      { width: 150, height: 30 },
      {
        labelBg: image('', whole),
        stateTxt: label('count', '', { horizontalCenter: 0, verticalCenter: 0, fontSize: 18 }),
      },
      free,
    ),
  },
  layout: column({ gap: 2, justify: 'center' }, 'iconImg', 'labelGrp'),
});

/**
 * The button for the reward and the mark for a taken one lie in the same box, because `update`
 * shows exactly one of them. The box is as wide as the button, so `linkBtn` does not move when
 * they change places.
 */
export const TurntableRewardWindowSkin = skin({
  width: 560,
  frame: 'paper',
  parts: {
    panelBottomView,
    descTxt: label('text'),
    progressTxt: label('strong'),
    itemList: list({ itemRenderer: 'SingleItemView', fillsWidth: false, virtual: false }),
    linkBtn: button('jade', '前往', { width: 180 }),
    getBtn: button('gold', '领取', { width: 180 }),
    haveGetImg: takenMark,
  },
  layout: sheet(
    { gap: 20, align: 'center' },
    'descTxt',
    'progressTxt',
    'itemList',
    row(
      { gap: 28, justify: 'center' },
      'linkBtn',
      layers({ width: 180, height: 72 }, 'getBtn', row({ justify: 'center' }, 'haveGetImg')),
    ),
  ),
});

/**
 * The task list gets the height that the other rows leave and scrolls within it, so a long list
 * does not push `inviteBtn` off the page.
 */
export const TurntableShareStackViewSkin = skin({
  parts: {
    bannerImg: image('share_banner'),
    hintTxt: label('quiet', '分享可得分享币，用来转动分享宝轮；累计分享另有奖励。', {
      wrap: true,
      fillsWidth: true,
      fontSize: 22,
    }),
    coinTxt: label('strong'),
    taskScroller: scroller({
      taskList: list({ itemRenderer: 'TurntableShareItemView', gap: 10, emptyText: '暂无分享任务' }),
    }),
    inviteBtn: button('gold', '邀请好友', { width: 240 }),
  },
  layout: column(
    { gap: 14, align: 'fill' },
    banner(212, 'bannerImg'),
    row({ pad: [0, 18] }, fill('hintTxt')),
    row({ frame: 'field', pad: [12, 18] }, 'coinTxt'),
    fill('taskScroller'),
    row({ justify: 'center' }, 'inviteBtn'),
  ),
});

/**
 * The progress text fills the space between the rewards and the button, which keeps the button at
 * the right edge whatever the length of the text.
 */
export const TurntableShareItemViewSkin = skin({
  height: 120,
  frame: 'row',
  parts: {
    itemList: rewards(3, { width: 240 }),
    progressTxt: label('text', '', { fontSize: 22 }),
    getBtn: button('gold', '领取', { width: 124 }),
  },
  layout: row(
    { pad: [0, 16], gap: 16 },
    'itemList',
    fill(column({ align: 'start' }, 'progressTxt')),
    'getBtn',
  ),
});

/**
 * Builds the skin of a log line; only the text style varies. The label fills the width and wraps,
 * so a long message makes the row higher instead of being cut off. The rows in `rows.ts` bind
 * their text to `labelDisplay`, so the part needs this name.
 */
const logLine = (style: TextName) =>
  ({
    parts: { labelDisplay: label(style, '', { wrap: true, fillsWidth: true }) },
    layout: column({ pad: [6, 12], align: 'fill' }, 'labelDisplay'),
  }) as const;

/**
 * The numbers in the names cross: the row `TurntableLog` uses this skin, while `TurntableLog2`
 * uses `TurntableLogSkin`.
 */
export const TurntableLog2Skin = skin(logLine('text'));

/** A log line for a dark background. */
export const TurntableLogSkin = skin(logLine('bright'));
