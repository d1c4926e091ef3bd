/*
 * Describes the looks of a board game as skins: a cell, the player's figure, a prize box, and the
 * view that combines them. The board's constants feed `placeOf`, which gives each cell its
 * position, and the finished cells are spread into the view's board group around a middle panel.
 * Other parts are bound by string: layouts name parts by key, and `part` names an item class or
 * skin. Renaming a key therefore means changing the layout and state lists that mention it too.
 */
import { bar, button, check, frame, group, image, label, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { centred, PAGE_WIDTH } from '#ui/widgets/blocks';

// The board has eight columns and seven rows. Its cells lie along the edge.

const CELL = 78;
const ACROSS = 8;
const DOWN = 7;
/**
 * Distance between the left edges of neighbouring columns. It is chosen so that the last column
 * starts at `PAGE_WIDTH - CELL` and ends flush with the page. It can be a fraction, so `placeOf`
 * rounds the product and not the pitch, which keeps rounding errors from adding up across the
 * columns.
 */
const PITCH = (PAGE_WIDTH - CELL) / (ACROSS - 1);
/**
 * Height of the board: 78 + 82 * 6 = 570. Rows are 82 pixels apart, which leaves 4 pixels between
 * cells. `placeOf` uses the same 82, so both places must change together.
 */
const BOARD = CELL + 82 * (DOWN - 1);

/** Returns the position of a cell in pixels. The cells are numbered clockwise from the upper left corner. */
function placeOf(index: number): { left: number; top: number } {
  const right = ACROSS - 1;
  // Index of the lower right corner: 8 + 7 - 2 = 13, as the corner shared with the top row counts
  // once and numbering starts at 0.
  const bottom = ACROSS + DOWN - 2;
  // Each corner belongs to the side that reaches it first: 7 to the top, 13 to the right, 20 to
  // the bottom. Examples: 5 gives [5, 0], 10 gives [7, 3], 16 gives [4, 6] and 23 gives [0, 3].
  const [x, y] =
    index <= right
      ? [index, 0]
      : index <= bottom
        ? [right, index - right]
        : index <= bottom + right
          ? [bottom + right - index, DOWN - 1]
          : [0, 2 * bottom - index];
  return { left: Math.round(x * PITCH), top: y * 82 };
}

const cell = (index: number) => part('HillPaintMapItem', { ...placeOf(index), width: CELL, height: CELL });
/**
 * The edge of an 8 by 7 board has 2 * (8 + 7) - 4 = 26 cells, so the indexes run from 0 to 25.
 * Index 26 would land on cell 0 again. This list doesn't follow `ACROSS` and `DOWN`, so it must be
 * adapted by hand if they change.
 */
const cells = {
  item0: cell(0),
  item1: cell(1),
  item2: cell(2),
  item3: cell(3),
  item4: cell(4),
  item5: cell(5),
  item6: cell(6),
  item7: cell(7),
  item8: cell(8),
  item9: cell(9),
  item10: cell(10),
  item11: cell(11),
  item12: cell(12),
  item13: cell(13),
  item14: cell(14),
  item15: cell(15),
  item16: cell(16),
  item17: cell(17),
  item18: cell(18),
  item19: cell(19),
  item20: cell(20),
  item21: cell(21),
  item22: cell(22),
  item23: cell(23),
  item24: cell(24),
  item25: cell(25),
};

/**
 * Builds a state that only swaps the frame of `ground`; for example, 5 gives the frame `quality5`.
 */
const quality = (number: number) => ({ set: { ground: { frame: `quality${number}` } } });

/**
 * The states `quality0` to `quality6` are generated with `quality`; until one is set, the ground
 * shows `quality3`. `effectGrp` has no size and sits at the cell's middle (39, 39), so whatever is
 * added at its origin starts from the centre.
 */
export const HillPaintMapItemSkin = skin({
  width: CELL,
  height: CELL,
  parts: {
    ground: frame('quality3', whole),
    iconImg: image('', { ...centred, width: 62, height: 62 }),
    numGrp: group(
      { right: 4, bottom: 3, ...untouched },
      { numTxt: label('count', '', { fontSize: 18 }) },
      row({}, 'numTxt'),
    ),
    effectGrp: group({ left: CELL / 2, top: CELL / 2, width: 0, height: 0, ...untouched }),
  },
  layout: free,
  states: Object.fromEntries([0, 1, 2, 3, 4, 5, 6].map(number => [`quality${number}`, quality(number)])),
});

/** The origin of the figure is in the middle of its feet. */
export const HillPaintPlayerSkin = skin({
  width: 0,
  height: 0,
  parts: {
    stand: frame('roundChosen', { left: -34, top: 5, width: 68, height: 68 }),
    figure: image('resource/assets/res/icon/item/boots.png', { left: -27, top: 12, width: 54, height: 54 }),
  },
  layout: free,
});

/**
 * `lock` removes the `opened` picture. `unlock` keeps it and fades the chest to 35 percent, so
 * that the picture lying across the chest stands out. The `{0}` in `numTxt` is a placeholder for a
 * number.
 */
export const HillPaintBoxItemSkin = skin({
  width: 96,
  height: 108,
  parts: {
    closed: image('resource/assets/res/icon/item/chest_3.png', {
      horizontalCenter: 0,
      top: 0,
      width: 76,
      height: 76,
    }),
    opened: image('resource/assets/res/text/wz_已领取.png', {
      horizontalCenter: 0,
      top: 20,
      width: 84,
      height: 37,
    }),
    redPrompt: frame('redPoint', { right: 8, top: 0, width: 22, height: 22, ...untouched }),
    numTxt: label('strong', '{0}圈', { horizontalCenter: 0, bottom: 0, fontSize: 20 }),
  },
  layout: free,
  states: { lock: { without: ['opened'] }, unlock: { set: { closed: { alpha: 0.35 } } } },
});

const cost = () => part('CostView', { skinName: 'CostLineBrightSkin' });
/**
 * Puts the middle of a box, which is 96 wide, at 130 * (place + 1). The four middles are at 130,
 * 260, 390 and 520, the quarter points of the 520 pixel wide `circleBar`. A change to the bar's
 * width or the number of boxes needs a new step here.
 */
const box = (place: number) => part('HillPaintBoxItem', { left: 130 * (place + 1) - 48, top: 0 });
const turn = (label: string) => part('Button', { skinName: 'PageButtonSkin', label });

/**
 * The states decide which controls the middle panel offers: `normal` leaves out the reset button
 * and its cost, `enough` leaves out both throw buttons and their costs. Their row has a fixed
 * height of 118, so it takes the same space in either state. The background is larger than the
 * board and shifted, so `pictureGrp` clips it. At the bottom, the page buttons and the boxes are
 * layered in one strip of 148 pixels.
 */
export const HillPaintViewSkin = skin({
  parts: {
    boardGrp: group(
      { width: PAGE_WIDTH, height: BOARD },
      {
        pictureGrp: group(
          {
            ...whole,
            clipContent: true,
            ...untouched,
          },
          { bg: image('', { left: -28, top: -441, width: 750, height: 1206 }) },
          free,
        ),
        ...cells,
        middleGrp: group(
          { left: CELL + 12, right: CELL + 12, top: CELL + 8, bottom: CELL + 8 },
          {
            startTxt: label('small', '起点', { fontSize: 20 }),
            diceGrp: group(
              { width: 130, height: 130, ...untouched },
              {
                dice0: image('hillPaint_json.i6', { ...centred, width: 104, height: 104 }),
                dice1: group({ left: 65, top: 65, width: 0, height: 0 }),
              },
              free,
            ),
            circleTxt: label('bright', '圈数 {0}/{1}'),
            starTxt0: label('gainBright', '圈数奖励 +{0}%', { fontSize: 20 }),
            skipBtn: check('跳过动画', { textStyle: 'bright' }),
            helpBtn: part('Button', { skinName: 'StageButtonSkin', label: '说明' }),
            costView0: cost(),
            costView1: cost(),
            resetCost: cost(),
            oneBtn: button('gold', '掷一次', { width: 180 }),
            tenBtn: button('gold', '掷十次', { width: 180 }),
            resetBtn: button('gold', '重置棋盘', { width: 220 }),
            refreshBtn: button('jade', '刷新', { width: 180 }),
            timesTxt: label('bright', '刷新上限：{color:{2}}{0}{/color}/{1}', { fontSize: 20 }),
            refreshTxt: label('gainBright', '', { fontSize: 20 }),
            refreshDes: label('bright', '后可免费刷新', { fontSize: 20 }),
            refreshCost: part('CostView', { skinName: 'CostLineBrightSkin' }),
          },
          column(
            { frame: 'tip', pad: [10, 18, 14, 18], gap: 10, align: 'fill' },
            row(
              { gap: 14 },
              column({ width: 68, height: 130, justify: 'end' }, 'startTxt'),
              'diceGrp',
              fill(column({ align: 'start', gap: 6 }, 'circleTxt', 'starTxt0', 'skipBtn')),
              'helpBtn',
            ),
            row(
              { justify: 'center', gap: 30, height: 118 },
              column({ gap: 4 }, 'costView0', 'oneBtn'),
              column({ gap: 4 }, 'costView1', 'tenBtn'),
              column({ gap: 4 }, 'resetCost', 'resetBtn'),
            ),
            space(),
            row(
              { gap: 18 },
              'refreshBtn',
              fill(
                column(
                  { align: 'start', gap: 4 },
                  row({ gap: 14 }, 'timesTxt', 'refreshCost'),
                  row({ gap: 6 }, 'refreshTxt', 'refreshDes'),
                ),
              ),
            ),
          ),
        ),
        player: part('HillPaintPlayer', {
          skinName: 'HillPaintPlayerSkin',
          left: CELL + 62,
          top: CELL + 26,
          ...untouched,
        }),
      },
      free,
    ),
    leftBtn: turn('‹'),
    rightBtn: turn('›'),
    boxGrp: group(
      { width: 570, height: 148 },
      {
        circleBar: bar('barGold', { left: 0, top: 114, width: 520, fillsWidth: false }),
        boxItem0: box(0),
        boxItem1: box(1),
        boxItem2: box(2),
        boxItem3: box(3),
      },
      free,
    ),
    timeTxt: label('quiet', '剩余时间 {0}'),
  },
  layout: column(
    { gap: 10, align: 'fill' },
    row({ justify: 'center' }, 'boardGrp'),
    row({ justify: 'center' }, 'timeTxt'),
    layers(
      { height: 148 },
      row({ justify: 'center' }, 'boxGrp'),
      row({ justify: 'between' }, 'leftBtn', 'rightBtn'),
    ),
  ),
  states: {
    normal: { without: ['resetCost', 'resetBtn'] },
    enough: { without: ['costView0', 'costView1', 'oneBtn', 'tenBtn'] },
  },
});
