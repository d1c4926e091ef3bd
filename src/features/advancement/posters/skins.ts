/*
 * Declares the look of the poster window, the cells of its three lists and the fragment tip. The
 * classes of these views take the types of their fields from the parts listed here, and several
 * parts are also found by name at run time. Positions and texts that depend on the poster are left
 * empty and filled in by the views.
 */
import { button, frame, group, image, label, list, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { aside, header, PAGE_WIDTH, panelBottomView, sheet } from '#ui/widgets/blocks';

/**
 * Height of the poster picture. `SuitMainView` divides it among the rows of fragments after taking
 * off the rim, so three rows get (380 - 8) / 3 = 124 pixels each.
 */
const HEIGHT = 380;

/** Picture of a fragment. The window sets its position and size. */
const piece = () => image('', untouched);

/**
 * `SuitMainView` builds the names `fragmentImg1` to `fragmentImg9` from numbers, so they must stay
 * consecutive and match its `PICTURES`. `lineImg` is a cross over the middle of the picture, made
 * of two thin frames and hidden as one group. In the layout, the bonus list gets the height that
 * the lists and the picture above it leave.
 */
export const SuitMainViewSkin = skin({
  width: 730,
  height: 974,
  parts: {
    panelBottomView: header,
    tweenListView: part('TweenListView', { height: 112 }),
    posterGrp: group(
      { width: PAGE_WIDTH, height: HEIGHT },
      {
        fragmentImg1: piece(),
        fragmentImg2: piece(),
        fragmentImg3: piece(),
        fragmentImg4: piece(),
        fragmentImg5: piece(),
        fragmentImg6: piece(),
        fragmentImg7: piece(),
        fragmentImg8: piece(),
        fragmentImg9: piece(),
        lineImg: group(
          { ...whole, ...untouched },
          {
            across: frame('field', { left: 0, right: 0, height: 3, verticalCenter: 0 }),
            down: frame('field', { top: 0, bottom: 0, width: 3, horizontalCenter: 0 }),
          },
          free,
        ),
        rim: frame('portrait', whole),
        suitNameTxt: label('place', '', { left: 22, top: 14, fontSize: 36, ...untouched }),
        helpBtn: aside('说明', 8),
      },
      free,
    ),
    fragmentItemList: list({ itemRenderer: 'SuitFragmentItem', virtual: false }),
    propItemList: list({ itemRenderer: 'SuitPropitem', touchEnabled: false, gap: 6 }),
  },
  layout: column(
    {},
    'panelBottomView',
    space(12),
    fill(
      column(
        { frame: 'paper', pad: 18, gap: 12, align: 'fill' },
        'tweenListView',
        'posterGrp',
        'fragmentItemList',
        fill(column({ frame: 'field', pad: [12, 18], align: 'fill' }, 'propItemList')),
      ),
    ),
  ),
});

/**
 * The icon ends at x = 74, and both texts start 10 pixels after it. Selection changes only the
 * frame of the background. The red point is hidden until it is needed.
 */
export const SuitListItemSkin = skin({
  // Three cells fit side by side into the list.
  width: 186,
  height: 104,
  parts: {
    ground: frame('row', whole),
    icon: image('', { left: 10, verticalCenter: 0, width: 64, height: 64, ...untouched }),
    labelDisplay: label('strong', '', { left: 84, top: 30, fontSize: 22 }),
    numTxt: label('text', '', { left: 84, bottom: 14, fontSize: 20 }),
    redPrompt: part('RedPointView', { right: 4, top: 4, visible: false }),
  },
  layout: free,
  states: { up: {}, upAndSelected: { set: { ground: { frame: 'rowChosen' } } } },
});

export const SuitPropitemSkin = skin({
  parts: {
    numTxt: label('quiet'),
    propList: list({ itemRenderer: 'PropItemBase', touchEnabled: false }),
  },
  layout: row({ gap: 18 }, 'numTxt', fill('propList')),
});

/**
 * Width of a fragment cell. `SuitMainView` puts four in a row, which takes 600 of the window's 730
 * pixels and leaves the rest for gaps and padding.
 */
const CELL = 150;
const ICON = 88;
/**
 * Shared by the picture and the group for the red point, so that both cover the same square. It
 * has 31 pixels free on each side: (150 - 88) / 2.
 */
const inMiddle = { horizontalCenter: 0, top: 0, width: ICON, height: ICON } as const;

/**
 * The red point has a group of its own, and the status labels lie outside `itemGrp` too, so the
 * grey filter on the picture doesn't reach them. The labels start at y = 58, over the lower part
 * of the picture, which ends at 88, and the name follows below it at 94.
 */
export const SuitFragmentItemSkin = skin({
  width: CELL,
  height: 148,
  parts: {
    itemGrp: group(
      { ...inMiddle, ...untouched },
      { quality: image('', whole), icon: image('', whole) },
      free,
    ),
    redGrp: group({ ...inMiddle, ...untouched }),
    notActive: label('label', '未激活', { horizontalCenter: 0, top: 58, fontSize: 20, ...untouched }),
    canActive: label('gainBright', '可激活', {
      horizontalCenter: 0,
      top: 58,
      fontSize: 20,
      stroke: 3,
      strokeColor: 0x0b101c,
      ...untouched,
    }),
    itemNameTxt: label('strong', '', { horizontalCenter: 0, top: 94, fontSize: 20 }),
    powerTitle: label('quiet', '战力', { left: 36, top: 121, fontSize: 18 }),
    powerTxt: label('gain', '', { left: 78, top: 121, fontSize: 18 }),
  },
  layout: free,
});

/**
 * One skin serves both kinds of condition: state 1 keeps the item with its count, and state 2 the
 * text with its count. The fixed height of 76 keeps the last row the same when the item, 70 high,
 * is left out. `markImg` and `activateBtn` share one place through `layers`, which works because
 * the view shows just one of them at a time.
 */
export const SuitFragmentTipsViewSkin = skin({
  width: 614,
  frame: 'night',
  parts: {
    panelBottomView,
    iconGrp: group(
      { width: 104, height: 104, ...untouched },
      { quality: image('', whole), icon: image('', whole) },
      free,
    ),
    itemNameTxt: label('bright', '', { bold: true }),
    powerNumView: part('PowerNumView'),
    itemList: list({ itemRenderer: 'PropItemBase', touchEnabled: false }),
    needItem: part('SingleItemView', { infoId: 2, width: 70, height: 70 }),
    costNumTxt: label('bright'),
    conditionTxt: label('bright', '', { fontSize: 22 }),
    conditionNum: label('bright'),
    markImg: label('gainBright', '已激活'),
    activateBtn: button('gold', '激 活', { width: 200 }),
  },
  layout: sheet(
    { gap: 18 },
    row({ gap: 20 }, 'iconGrp', column({ gap: 8, align: 'start' }, 'itemNameTxt', 'powerNumView')),
    column({ frame: 'tip', pad: 18, align: 'start' }, 'itemList'),
    row(
      { gap: 14, height: 76 },
      'needItem',
      'costNumTxt',
      'conditionTxt',
      'conditionNum',
      space(),
      layers({}, 'markImg', 'activateBtn'),
    ),
  ),
  states: {
    1: { without: ['conditionTxt', 'conditionNum'] },
    2: { without: ['needItem', 'costNumTxt'] },
  },
});
