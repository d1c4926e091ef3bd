/*
 * Describes how bonds look in lists, on the main page and in the windows and pages for one bond. A
 * skin names its parts and arranges them by name in rows and columns, or by coordinates if its
 * layout is `free`. Where a skin has `states`, `without` names the parts that a state leaves out,
 * so a new part shows up in all states until it is listed there. Views reach parts and states by
 * name, so renaming one here means renaming it in the code that uses the skin.
 */
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import {
  bar,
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
import { column, fill, free, part, row, skin, space } from '#platform/kit/skin';
import { dialog, digits, header, panelBottomView, sheet, wrapped } from '#ui/widgets/blocks';

// Bonds in lists

const CELL = 156;
/**
 * Also the height of the field that stands in for an empty list in `FetterScrollerItemSkin`, so
 * that it is as high as one row of icons.
 */
const HIGH = 214;
const RING = 110;
/**
 * Centred in the cell: (156 - 110) / 2 = 23, so the ring runs from 23 to 133 across and from 12 to
 * 122 down. The picture's inset of 15 per side matches its size, `RING - 30` = 80.
 */
const ring = { left: (CELL - RING) / 2, top: 12, width: RING, height: RING };
const overRing = { horizontalCenter: 0, top: 4, ...untouched } as const;
/**
 * `text` is the name of a part in the same group, not the words to show.
 */
const badge = (text: string) => row({ frame: 'badge', pad: [0, 8], height: 26 }, text);

/**
 * Icon of a bond, placed by coordinates. `container` has no size and sits at the centre of the
 * ring (78, 67), so content added at its origin starts there. `progressGrp` and `starRow` occupy
 * the same strip below the name, and each state removes one of them. `canActivedImg` and
 * `canStarImg` also share a position, but no state removes either, so the view has to show at most
 * one at a time.
 */
export const FetterItemSkin = skin({
  width: CELL,
  height: HIGH,
  parts: {
    ground: frame('night', whole),
    container: part('Group', { left: CELL / 2, top: 12 + RING / 2, width: 0, height: 0, ...untouched }),
    qualityBg: image('', ring),
    iconImg: image('', { left: ring.left + 15, top: ring.top + 15, width: RING - 30, height: RING - 30 }),
    iconNameImg: image('', { horizontalCenter: 0, top: 126 }),
    breakIconImg: image('', { left: 8, top: 8, width: 38, height: 38 }),
    canActivedImg: group(
      overRing,
      { readyTxt: label('count', '可激活', { fontSize: 18 }) },
      badge('readyTxt'),
    ),
    canStarImg: group(
      overRing,
      { risingTxt: label('count', '可升星', { fontSize: 18 }) },
      badge('risingTxt'),
    ),
    progressGrp: group(
      { horizontalCenter: 0, top: 168, ...untouched },
      { progressTxt: label('strong', '', { fontSize: 22 }) },
      row({ frame: 'row', pad: [0, 14], height: 34 }, 'progressTxt'),
    ),
    starRow: group(
      { horizontalCenter: 0, top: 170, ...untouched },
      {
        starDataGrp: list({ itemRenderer: 'StarItemBase2', itemRendererSkinName: 'CompanionStarSkin' }),
        starGrp: group(
          {},
          {
            starNumTxt: label('count'),
            starCom: part('StarItemBase2', { skinName: 'CompanionStarSkin' }),
          },
          row({ gap: 2 }, 'starNumTxt', 'starCom'),
        ),
        extraStarTxt: label('gainBright', '', { fontSize: 18 }),
      },
      row({ gap: 6, height: 28 }, 'starDataGrp', 'starGrp', 'extraStarTxt'),
    ),
  },
  layout: free,
  states: {
    actived_state: { without: ['progressGrp'] },
    not_actived_state: { without: ['starRow'], set: { iconImg: { alpha: 0.6 } } },
  },
});

/**
 * Small icon with a line of text. The frame (68 wide at 2) and the picture (48 wide at 12) are
 * both centred in the width of 72. The plate reaches 8 pixels past each side, which makes it 88
 * wide, and ends at 66 + 26 = 92, the full height.
 */
export const FetterIconItemSkin = skin({
  width: 72,
  height: 92,
  parts: {
    qualityBg: image('', { left: 2, top: 0, width: 68, height: 68 }),
    iconImg: image('', { left: 12, top: 10, width: 48, height: 48 }),
    // Makes the small text readable on a bright background.
    plate: frame('pill', { left: -8, right: -8, top: 66, height: 26 }),
    labelDisplay: label('bright', '', { horizontalCenter: 0, top: 68, fontSize: 18, letterSpacing: 0 }),
  },
  layout: free,
});

/**
 * Section of the bond list with a title. The width is exact: four cells of 156 and three gaps of
 * 18 make 678, and the side pads of 4 bring it to 686. A change to `CELL`, the gap or the number
 * of columns needs a new width.
 */
export const FetterScrollerItemSkin = skin({
  width: 686,
  parts: {
    titleTxt: label('heading'),
    emptyTxt: label('quiet', '此处尚无羁绊', { fontSize: 22 }),
    dataList: list({ layout: new GridLayout({ columns: 4, gap: 18 }), places: 4, virtual: false }),
  },
  layout: column(
    { gap: 12, align: 'fill', pad: [4, 4, 18, 4] },
    'titleTxt',
    row({ frame: 'field', height: HIGH, justify: 'center' }, 'emptyTxt'),
    'dataList',
  ),
  states: { empty: { without: ['dataList'] }, not_empty: { without: ['emptyTxt'] } },
});

/**
 * Main page of the bonds. The tab bar starts empty, so the view has to supply its tabs. The
 * paper's pad of 18 leaves 730 - 36 = 694 pixels, enough for a section of 686. The two buttons are
 * outside the scroller and stay in place while it moves.
 */
export const FetterMainViewSkin = skin({
  width: 730,
  height: 974,
  parts: {
    panelBottomView: header,
    tabBar: tabs([]),
    scroller: scroller({ dataGrp: list({ virtual: false }) }),
    helpBtn: button('dark', '说明', { width: 130 }),
    shopBtn: button('jade', '羁绊商店', { width: 220 }),
  },
  layout: column(
    {},
    'panelBottomView',
    space(12),
    row({ pad: [0, 12] }, fill('tabBar')),
    fill(
      column(
        { frame: 'paper', pad: 18, gap: 12, align: 'fill' },
        fill('scroller'),
        row({}, 'helpBtn', space(), 'shopBtn'),
      ),
    ),
  ),
});

// Windows and pages for a single bond

const head = () => list({ layout: new RowLayout({ gap: 18 }), virtual: false, ...untouched });
/**
 * Refers to its part by name, so a skin that uses this row must define `itemList`. The row itself
 * is shared, while `head()` makes a separate list for each skin.
 */
const members = row({ frame: 'field', pad: [14, 14, 10, 14], height: 170, justify: 'center' }, 'itemList');

/**
 * Main window of a bond. Before activation it offers only the description, the power to gain and
 * the activation button; afterwards these give way to the current power, the other buttons and the
 * tabs. `viewStack` is an empty group of fixed height, so the pages of both tabs get the same
 * room.
 */
export const FetterUpgradeWindowSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    fetterItem: part('FetterItem', {}),
    powerNumView: part('PowerNumView', {}),
    activatePowerTxt: label('gain'),
    descTxt: label('text', '', wrapped),
    lookBtn: button('dark', '属性', { width: 108 }),
    upStarBtn: button('jade', '升 星', { width: 122 }),
    breakBtn: button('jade', '突 破', { width: 122 }),
    itemList: head(),
    tabBar: tabs([
      { label: '羁绊等级', type: 14203 },
      { label: '羁绊共鸣', type: 14204 },
    ]),
    viewStack: part('Group', { height: 264, touchEnabled: false }),
    activateBtn: button('gold', '激 活'),
  },
  layout: sheet(
    { gap: 14 },
    row(
      { gap: 22 },
      'fetterItem',
      fill(
        column(
          { gap: 16, align: 'start' },
          row({ frame: 'pill', pad: [2, 20], justify: 'center' }, 'powerNumView'),
          'activatePowerTxt',
          'descTxt',
          row({ gap: 8 }, 'lookBtn', 'upStarBtn', 'breakBtn'),
        ),
      ),
    ),
    members,
    column({ align: 'fill' }, 'tabBar', 'viewStack'),
    'activateBtn',
  ),
  states: {
    actived: { without: ['activatePowerTxt', 'descTxt', 'activateBtn'] },
    not_actived: { without: ['powerNumView', 'lookBtn', 'upStarBtn', 'breakBtn', 'tabBar', 'viewStack'] },
  },
});

const plate = (name: string) => row({ frame: 'titleBar', pad: [0, 22], height: 56, justify: 'center' }, name);

/**
 * Page for the normal level. Each state leaves exactly one part in the middle row: the cost in
 * `not_full`, the reason in `limit`, the final text in `full`. The row's fixed height of 72 keeps
 * the button from moving when `not_full` and `limit` alternate.
 */
export const FetterNormalStackViewSkin = skin({
  parts: {
    curLvTxt: digits(),
    arrow: label('gain', '▶'),
    nextLvTxt: digits(),
    costView: part('CostView', { skinName: 'MaterialCostSkin' }),
    limitTxt: label('lack'),
    fullTxt: label('strong', '等级已满'),
    upLevelBtn: button('gold', '升 级'),
  },
  layout: column(
    { frame: 'field', pad: 18, gap: 14, align: 'fill' },
    row({ gap: 20, justify: 'center' }, plate('curLvTxt'), 'arrow', plate('nextLvTxt')),
    row({ height: 72, justify: 'center' }, 'costView', 'limitTxt', 'fullTxt'),
    'upLevelBtn',
  ),
  states: {
    not_full: { without: ['limitTxt', 'fullTxt'] },
    limit: { without: ['costView', 'fullTxt'] },
    full: { without: ['arrow', 'nextLvTxt', 'costView', 'limitTxt', 'upLevelBtn'] },
  },
});

/**
 * Page for the special level. Unlike the page for the normal level it has no `limit` state. In
 * `full` only the current level and the final text remain.
 */
export const FetterSpecialStackViewSkin = skin({
  parts: {
    curLvTxt: digits(),
    arrow: label('gain', '▶'),
    nextLvTxt: digits(),
    powerTitle: label('quiet', '战力'),
    powerNumTxt: digits(),
    bar: bar('barJade'),
    costView: part('CostView', { skinName: 'ItemCostSkin' }),
    fullTxt: label('strong', '共鸣已满'),
    upLevelBtn: button('jade', '共鸣一次', { width: 170 }),
    autoUpLevelBtn: button('gold', '一键共鸣', { width: 170 }),
  },
  layout: column(
    { frame: 'field', pad: 18, gap: 14, align: 'fill' },
    row(
      { gap: 16, justify: 'center' },
      plate('curLvTxt'),
      'arrow',
      plate('nextLvTxt'),
      'powerTitle',
      row({ frame: 'pill', pad: [4, 16] }, 'powerNumTxt'),
    ),
    'bar',
    row({ justify: 'center' }, 'fullTxt'),
    row({ gap: 12 }, 'costView', space(), 'upLevelBtn', 'autoUpLevelBtn'),
  ),
  states: {
    not_full: { without: ['fullTxt'] },
    full: {
      without: [
        'arrow',
        'nextLvTxt',
        'powerTitle',
        'powerNumTxt',
        'bar',
        'costView',
        'upLevelBtn',
        'autoUpLevelBtn',
      ],
    },
  },
});

/**
 * Window for raising the stars. It has no cost part, in line with `reqStarUpChain`, which costs
 * nothing. The numbers beside the arrow belong to the bond's level cap, not to its stars. `break`
 * keeps the condition text but has no button, so no star can be requested in that state.
 */
export const FetterUpstarWindowSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    itemList: head(),
    conditionTxt: label('strong'),
    fullTxt: label('strong', '星级已满'),
    capTitle: label('quiet', '羁绊等级上限'),
    curLvTxt: digits(),
    arrow: label('gain', '▶'),
    nextLvTxt: digits(),
    upPowerTxt: label('gain'),
    upStarBtn: button('gold', '升 星'),
  },
  layout: sheet(
    { gap: 18 },
    members,
    row({ justify: 'center' }, 'conditionTxt', 'fullTxt'),
    column(
      { frame: 'field', pad: 16, gap: 12 },
      row({ gap: 18, justify: 'center' }, 'capTitle', plate('curLvTxt'), 'arrow', plate('nextLvTxt')),
      'upPowerTxt',
    ),
    'upStarBtn',
  ),
  states: {
    not_full: { without: ['fullTxt'] },
    break: { without: ['fullTxt', 'arrow', 'nextLvTxt', 'upPowerTxt', 'upStarBtn'] },
    // State without the parts for the next star, because the bond has all stars.
    full: { without: ['conditionTxt', 'arrow', 'nextLvTxt', 'upPowerTxt', 'upStarBtn'] },
  },
});

const grade = { width: 64, height: 64 } as const;

/**
 * Window for the breakthrough level, with the extra stars before and after it. `lv1` and
 * `not_full` leave out the same part, so a change meant for both has to be made twice.
 */
export const FetterBreakWindowSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    itemList: head(),
    extraTitle: label('quiet', '额外星级'),
    curQualityImg: image('', grade),
    curBreakLvTxt: label('strong'),
    arrow: label('gain', '▶'),
    nextQualityImg: image('', grade),
    nextBreakLvTxt: label('gain'),
    upPowerTxt: label('gain'),
    costView: part('CostView', { skinName: 'ItemCostSkin' }),
    fullTxt: label('strong', '突破已满'),
    breakBtn: button('gold', '突 破', { width: 220 }),
  },
  layout: sheet(
    { gap: 18 },
    members,
    column(
      { frame: 'field', pad: 18, gap: 12 },
      row(
        { gap: 16, justify: 'center' },
        'extraTitle',
        'curQualityImg',
        'curBreakLvTxt',
        'arrow',
        'nextQualityImg',
        'nextBreakLvTxt',
      ),
      'upPowerTxt',
    ),
    row({ height: 72 }, 'costView', 'fullTxt', space(), 'breakBtn'),
  ),
  states: {
    lv1: { without: ['fullTxt'] },
    not_full: { without: ['fullTxt'] },
    full: { without: ['arrow', 'nextQualityImg', 'nextBreakLvTxt', 'upPowerTxt', 'costView', 'breakBtn'] },
  },
});

export const FetterInfoTipsSkin = skin({
  width: 614,
  frame: 'night',
  parts: {
    panelBottomView,
    propList: list({ itemRenderer: 'FetterInfoItem', virtual: false, touchEnabled: false }),
  },
  layout: sheet({ gap: 20 }, 'propList'),
});

/**
 * Block of attributes with a title and a power value. It sets no height, since the number of
 * attributes varies: five of them in two columns take three rows.
 */
export const FetterInfoItemSkin = skin({
  width: 550,
  parts: {
    titleTxt: label('bright', '', { bold: true }),
    powerTxt: label('number', '', { fontSize: 22 }),
    propList: list({
      itemRenderer: 'PropItemBase',
      layout: new GridLayout({ columns: 2, gap: 8, justify: 'cells' }),
      virtual: false,
    }),
    line: frame('header', { height: 2 }),
  },
  layout: column(
    { gap: 10, align: 'fill', pad: [4, 0] },
    row({}, 'titleTxt', space(), 'powerTxt'),
    'propList',
    'line',
  ),
});
