/*
 * Describes, as plain data, the look of the draw page, the window for choosing wishes, and the
 * cells that each of them shows. The views get their typed members from the part names through
 * `PartsOf`, and the layouts refer to the same names as strings. Renaming a part therefore means
 * changing its layout, the states that mention it and the view together. Views also reach parts
 * inside groups directly, so names must not repeat within a skin.
 */
import {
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
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { aside, centred, panelBottomView, sheet } from '#ui/widgets/blocks';

/**
 * A function, so that `costView` and `costView2` each get their own description.
 */
const cost = () => part('CostView', { skinName: 'CostLineBrightSkin' });
const wish = () => part('WishDrawItem');

/**
 * `WishDrawItem` picks the state. A filled cell is `normal` and loses the plus sign, while an
 * empty one is `none`, which keeps the sign and changes the frame to `quality0`.
 */
export const WishDrawItemSkin = skin({
  width: 108,
  height: 108,
  parts: {
    ground: frame('quality5', whole),
    iconImg: image('', { ...centred, width: 86, height: 86 }),
    numGrp: group({ right: 6, bottom: 4, ...untouched }, { numTxt: label('count') }, row({}, 'numTxt')),
    addTxt: label('number', '＋', { ...centred, fontSize: 44 }),
  },
  layout: free,
  states: { normal: { without: ['addTxt'] }, none: { set: { ground: { frame: 'quality0' } } } },
});

/**
 * Height of the visible part of the picture. `bg1` is 1206 high and starts at -560, so the stage
 * shows its rows from 560 to 1060, and the last 146 are clipped.
 */
const HEIGHT = 500;

/**
 * `WishDrawView` finds the cells by number, so the names `item1` to `item10` must stay without
 * gaps. A row of five cells takes 5 × 108 + 4 × 14 = 596, or 632 with the padding of 18 on both
 * sides.
 */
export const WishDrawViewSkin = skin({
  parts: {
    stageGrp: group(
      { height: HEIGHT, fillsWidth: true },
      {
        pictureGrp: group(
          { ...whole, clipContent: true, ...untouched },
          {
            bg1: image('', { left: -28, top: -560, width: 750, height: 1206 }),
            rim: frame('portrait', whole),
          },
          free,
        ),
        wishesGrp: group(
          { horizontalCenter: 0, bottom: 24 },
          {
            item1: wish(),
            item2: wish(),
            item3: wish(),
            item4: wish(),
            item5: wish(),
            item6: wish(),
            item7: wish(),
            item8: wish(),
            item9: wish(),
            item10: wish(),
          },
          column(
            { frame: 'tip', pad: 18, gap: 14 },
            row({ gap: 14 }, 'item1', 'item2', 'item3', 'item4', 'item5'),
            row({ gap: 14 }, 'item6', 'item7', 'item8', 'item9', 'item10'),
          ),
        ),
        titleGrp: group(
          { horizontalCenter: 0, top: 92, ...untouched },
          { titleTxt: label('place', '心愿所向　一抽即得') },
          row({ frame: 'pill', pad: [10, 24] }, 'titleTxt'),
        ),
        timeGrp: group(
          { left: 20, top: 20, ...untouched },
          { timeTxt: label('gainBright', '剩余时间 {0}', { fontSize: 20 }) },
          row({ frame: 'pill', pad: [5, 18] }, 'timeTxt'),
        ),
        helpBtn: aside('说明', 14),
        logBtn: aside('记录', 92),
      },
      free,
    ),
    changeBtn: button('jade', '更换心愿', { width: 200 }),
    getBtn: button('jade', '获取材料', { width: 200 }),
    countTitle: label('text', '已抽次数'),
    countTxt: label('strong'),
    costView: cost(),
    costView2: cost(),
    oneBtn: button('gold', '抽一次', { width: 220 }),
    tenBtn: button('gold', '抽十次', { width: 220 }),
  },
  layout: column(
    { gap: 18, align: 'fill' },
    'stageGrp',
    row(
      { frame: 'field', pad: [8, 14], gap: 14 },
      'changeBtn',
      fill(row({ justify: 'center', gap: 10 }, 'countTitle', 'countTxt')),
      'getBtn',
    ),
    row(
      { gap: 60, justify: 'center' },
      column({ gap: 6 }, row({ frame: 'pill', pad: [2, 16] }, 'costView'), 'oneBtn'),
      column({ gap: 6 }, row({ frame: 'pill', pad: [2, 16] }, 'costView2'), 'tenBtn'),
    ),
    space(),
  ),
});

/**
 * `WishDrawChooseItem` shows `upS` only on selected wishes. The width of 100 fits the grid of five
 * columns with gaps of 20: 580 in total, within the 604 that the window of 660 leaves between its
 * paddings of 28.
 */
export const WishDrawChooseItemSkin = skin({
  width: 100,
  height: 100,
  parts: {
    item: part('SingleItemView', { left: 4, right: 4, top: 4, bottom: 4 }),
    upS: group(
      { ...whole, ...untouched },
      {
        rim: frame('portraitChosen', whole),
        tick: frame('boxChosen', { right: 2, top: 2, width: 34, height: 34 }),
      },
      free,
    ),
  },
  layout: free,
});

/**
 * The renderer is given by the name under which `WishDrawChooseItem` is registered. The text
 * appears for a quality that has no prizes.
 */
const group3 = () => list({ itemRenderer: 'WishDrawChooseItem', virtual: false, emptyText: '暂无可选奖励' });
const heading = (text: string) => label('heading', text, { fontSize: 26 });

/**
 * The groups and their counters follow the order of `QUALITIES` in the view: `group0` and `oneTxt`
 * belong to quality 1, and `group2` and `threeTxt` to quality 3. `costView` and `firstTxt` share
 * one place, and the states keep one of them: the first choice costs nothing and shows the hint,
 * while later changes show the price.
 */
export const WishDrawChooseViewSkin = skin({
  width: 660,
  height: 880,
  frame: 'paper',
  parts: {
    panelBottomView,
    wishScroller: scroller({
      wishGrp: group(
        { fillsWidth: true },
        {
          oneTitle: heading('良品'),
          oneTxt: label('strong'),
          group0: group3(),
          twoTitle: heading('珍品'),
          twoTxt: label('strong'),
          group1: group3(),
          threeTitle: heading('绝品'),
          threeTxt: label('strong'),
          group2: group3(),
        },
        column(
          { gap: 12, align: 'fill' },
          row({ gap: 10 }, 'oneTitle', 'oneTxt'),
          'group0',
          row({ gap: 10 }, 'twoTitle', 'twoTxt'),
          'group1',
          row({ gap: 10 }, 'threeTitle', 'threeTxt'),
          'group2',
        ),
      ),
    }),
    checkBox: check('点击查看物品'),
    costView: part('CostView', { skinName: 'CostLineSkin' }),
    firstTxt: label('quiet', '选定后方可抽取'),
    trueBtn: button('gold', '确 定', { width: 200 }),
  },
  layout: sheet(
    { pad: 28, gap: 16 },
    fill('wishScroller'),
    row({ gap: 20 }, 'checkBox', space(), layers({ height: 72 }, row({}, 'costView', 'firstTxt')), 'trueBtn'),
  ),
  states: { first: { without: ['costView'] }, more: { without: ['firstTxt'] } },
});
