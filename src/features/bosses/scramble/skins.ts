/*
 * Describes the appearance of the boss map, the challenge window, the bag of gained items and
 * their smaller parts. Other code refers to these skins and parts by name, so renaming one also
 * means changing its users: `rows.ts`, for example, fills `labelDisplay` of the check box. The map
 * places its parts by coordinates, while the windows arrange theirs in rows and columns.
 */
import { GridLayout } from '#platform/kit/layout/GridLayout';
import { button, frame, group, image, label, list, scroller, untouched } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { centred, panelBottomView, rewards, sheet } from '#ui/widgets/blocks';

/**
 * `TOP` and `MAP` also determine the height of the footer: 974 - 72 - 820 = 82. If either grows,
 * the footer shrinks.
 */
const TOP = 72;
const MAP = 820;
const aside = (text: string, top: number) =>
  part('Button', { skinName: 'StageButtonSkin', label: text, right: 12, top });

/**
 * `mapGroup` is as wide as `PAGE_WIDTH` in `ScrambleCon.ts` and clips its content, so exactly one
 * page of `landGroup` fits into it. Keep both widths equal. The highest boss slot has a y of -15,
 * and the offset of 30 for `bossList` brings it to 15, inside the clipped area.
 */
export const BossScrambleViewSkin = skin({
  width: 730,
  height: 974,
  parts: {
    panelBottomView: part('PanelBottomView', { skinName: 'PanelHeaderSkin', left: 0, right: 0, top: 0 }),
    mapGroup: group(
      { left: 1, top: TOP, width: 728, height: MAP, clipContent: true },
      {
        landGroup: group(
          { x: 0, y: 0, height: MAP },
          {
            groundGroup: group({ x: 0, y: 0, ...untouched }),
            bossList: list({ x: 0, y: 30, itemRenderer: 'ScrambleBossItemView', virtual: false }),
          },
          free,
        ),
      },
      free,
    ),
    rim: frame('portrait', { left: 0, right: 0, top: TOP, height: MAP, ...untouched }),
    bagBtn: aside('所得', TOP + 12),
    helpBtn: aside('规则', TOP + 88),
    foot: frame('night', { left: 0, right: 0, bottom: 0, height: 974 - TOP - MAP, ...untouched }),
    leftBtn: part('Button', { skinName: 'PageButtonSkin', label: '‹', left: 16, bottom: 5 }),
    descTxt: label('bright', '', { left: 84, right: 84, bottom: 8, height: 66, wrap: true, fontSize: 20 }),
    rightBtn: part('Button', { skinName: 'PageButtonSkin', label: '›', right: 16, bottom: 5 }),
  },
  layout: free,
});

/**
 * Size of a portrait's rim. The images are 12 smaller, which leaves 6 pixels on each side: 110 -
 * 12 = 98.
 */
const HEAD = 110;

/**
 * `enterBtn` receives the presses, so the parts drawn over it are `untouched`. The scale of 110 /
 * 84 enlarges 84 pixels to the 110 of the rim, and `left` is (210 - 110) / 2 = 50, which centres
 * the icon. There are no states here, so the code that uses the skin must choose between `headImg`
 * and `ownerIcon`.
 */
export const BossScrambleItemViewSkin = skin({
  width: 210,
  height: 176,
  parts: {
    enterBtn: part('Button', { skinName: 'ScrambleEnterSkin', horizontalCenter: 0, top: 0 }),
    headImg: image('', { horizontalCenter: 0, top: 8, width: HEAD - 12, height: HEAD - 12, ...untouched }),
    ownerIcon: part('PlayerHeadIcon', { left: 50, top: 2, scaleX: 110 / 84, scaleY: 110 / 84, ...untouched }),
    rim: frame('portrait', { horizontalCenter: 0, top: 2, width: HEAD, height: HEAD, ...untouched }),
    plate: group(
      { horizontalCenter: 0, top: 97, ...untouched },
      { nameTxt: label('label', '', { fontSize: 20 }), powerTxt: label('small') },
      column({ frame: 'pill', pad: [4, 16], gap: 0 }, 'nameTxt', 'powerTxt'),
    ),
  },
  layout: free,
});

/** Area of the map that opens a boss. It is highlighted while the player presses it. */
export const ScrambleEnterSkin = skin({
  width: 120,
  height: 176,
  parts: { light: frame('focus', { horizontalCenter: 0, top: 0, width: 116, height: 116, visible: false }) },
  layout: free,
  states: { down: { set: { light: { visible: true } } } },
});

/**
 * `headImg`, `ownerIcon` and `rim` lie on top of each other in one square, and the state decides
 * which remain: `boss` keeps the boss's picture with its rim, `player` only the holder's icon. A
 * state must be set, or both portraits overlap. The window has a width but no height of its own,
 * so the rows in `layout` matter for its size.
 */
export const BossScrambleWindowViewSkin = skin({
  width: 660,
  frame: 'paper',
  parts: {
    panelBottomView,
    headImg: image('', { ...centred, width: HEAD - 12, height: HEAD - 12 }),
    ownerIcon: part('PlayerHeadIcon', centred),
    rim: frame('portrait', { ...centred, width: HEAD, height: HEAD }),
    nameTxt: label('heading', '', { fontSize: 28 }),
    powerTitle: label('quiet', '战力'),
    powerTxt: label('strong'),
    flagGrp: part('View', { skinName: 'ScrambleFlagSkin' }),
    timeTxt: label('gain', '', { fontSize: 20 }),
    helpBtn: button('jade', '规则', { width: 100 }),
    yieldTxt: label('text', '', { fontSize: 22, lineSpacing: 8 }),
    equipTxt: label('text', '', { fontSize: 22, lineSpacing: 8 }),
    itemList: rewards(6, { width: 472 }),
    holdTitle: label('quiet', '占领时长'),
    costList: list({ itemRenderer: 'ScrambleBossCostItem', virtual: false }),
    costView: part('CostView', { skinName: 'CostLineSkin' }),
    getBtn: button('jade', '获 取', { width: 140 }),
    challengeBtn: button('gold', '争 夺', { width: 220 }),
  },
  layout: sheet(
    { pad: 28, foot: 30, gap: 16 },
    row(
      { gap: 20, height: 124 },
      layers({ width: HEAD, height: HEAD }, 'headImg', 'ownerIcon', 'rim'),
      column(
        { align: 'start', gap: 6 },
        'nameTxt',
        row({ gap: 8 }, 'powerTitle', 'powerTxt'),
        row({ gap: 12 }, 'flagGrp', 'timeTxt'),
      ),
      space(),
      'helpBtn',
    ),
    column(
      { frame: 'field', pad: [12, 18], gap: 12, align: 'start' },
      row({ gap: 50, align: 'start' }, 'yieldTxt', 'equipTxt'),
      'itemList',
    ),
    row({ frame: 'field', pad: [4, 18], gap: 20 }, 'holdTitle', 'costList'),
    row({ gap: 14 }, 'costView', space(), 'getBtn', 'challengeBtn'),
  ),
  states: { boss: { without: ['ownerIcon'] }, player: { without: ['headImg', 'rim'] } },
});

/**
 * Both texts have the same position, so one of the states 1 and 3 must be set to leave just one of
 * them. Other values have no state here.
 */
export const ScrambleFlagSkin = skin({
  width: 64,
  height: 30,
  parts: {
    openTxt: label('gain', '争夺中', { left: 0, verticalCenter: 0, fontSize: 20 }),
    closedTxt: label('quiet', '未开启', { left: 0, verticalCenter: 0, fontSize: 20 }),
  },
  layout: free,
  states: { 1: { without: ['closedTxt'] }, 3: { without: ['openTxt'] } },
});

/**
 * The height is fixed. The nested `fill` calls give the scroller the space that the button leaves,
 * so a long list scrolls and `takeAllBtn` stays in place.
 */
export const BossScrambleBagViewSkin = skin({
  width: 620,
  height: 700,
  frame: 'paper',
  parts: {
    panelBottomView,
    bagScroller: scroller({
      itemList: list({
        layout: new GridLayout({ columns: 5, gap: 12 }),
        emptyText: '占领首领期间所得，都收在这里',
      }),
    }),
    takeAllBtn: button('gold', '全部取出', { width: 260 }),
  },
  layout: sheet(
    { pad: 26, foot: 28, gap: 16 },
    fill(column({ frame: 'field', pad: 14, align: 'fill' }, fill('bagScroller'))),
    row({ justify: 'center' }, 'takeAllBtn'),
  ),
});

/**
 * `up` is empty because the parts already have the unselected look. Selection only swaps the frame
 * of the box.
 */
export const Common_check_box_skin3 = skin({
  height: 72,
  parts: { box: frame('box', { width: 40, height: 40 }), labelDisplay: label('text') },
  layout: row({ gap: 12 }, 'box', 'labelDisplay'),
  states: { up: {}, upAndSelected: { set: { box: { frame: 'boxChosen' } } } },
});
