/*
 * Lays out the slot machine: its window, the reels with their symbols, the multiplier buttons and
 * the result window. The reel code measures the holder to find its middle row and moves the
 * symbols itself, so sizes here affect where a result comes to rest. The views reach the parts by
 * their names, which therefore have to agree with the classes.
 */
import { frame, group, image, label, list, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin } from '#platform/kit/skin';
import { aside, header, panelBottomView, rewards, sheet } from '#ui/widgets/blocks';

/**
 * The result rests at half of this height, at 144. Its neighbours are centred at 14 and 274, so 64
 * of their 100 pixels are visible at the edges.
 */
const REEL = 288;

export const SlotMachineItem1Skin = skin({
  width: 100,
  height: 100,
  parts: { goodsItem: part('SingleItemView', whole) },
  layout: free,
});

/**
 * Has no vertical position, because the reel sets `y` on each step of its movement.
 */
const symbol = () => part('SlotMachineItem1', { left: 0 });

/**
 * Four symbols at a spacing of 130 cover 520 pixels, but the holder clips at 288. The surplus lets
 * a symbol wait above the edge before it moves in.
 */
export const SlotMachineItemSkin = skin({
  width: 132,
  height: REEL,
  parts: {
    ground: frame('night', whole),
    holder: group(
      { left: 16, top: 0, width: 100, height: REEL, clipContent: true },
      { symbol0: symbol(), symbol1: symbol(), symbol2: symbol(), symbol3: symbol() },
      free,
    ),
    rim: frame('portrait', { ...whole, ...untouched }),
    line: frame('portraitChosen', { left: 6, right: 6, verticalCenter: 0, height: 116, ...untouched }),
  },
  layout: free,
});

/**
 * Both states share one layout. The unselected one merely leaves out the rim.
 */
export const SlotMachineBtnSkin = skin({
  width: 110,
  height: 72,
  parts: { ground: frame('night', whole), timesImg: image(''), rim: frame('portraitChosen', whole) },
  layout: layers({}, 'ground', row({ justify: 'center' }, 'timesImg'), 'rim'),
  states: { up: { without: ['rim'] }, upAndSelected: {} },
});

const reel = () => part('SlotMachineItem');
const cost = () => part('CostView', { skinName: 'CostLineBrightSkin' });
const STAGE = 232;

/**
 * `joystickCon` is as high as a reel and takes the tap, while the `leverGrp` without a size only
 * marks the point for the lever's effect. `bgImg` is 900 high and begins 500 above the stage of
 * 232, so clipping leaves its strip from 500 to 732.
 */
export const SlotMachineViewSkin = skin({
  width: 730,
  height: 974,
  frame: 'paper',
  parts: {
    panelBottomView: header,
    stageGrp: group(
      { height: STAGE, fillsWidth: true },
      {
        pictureGrp: group(
          { ...whole, clipContent: true, ...untouched },
          {
            bgImg: image('', { left: -24, top: -500, width: 750, height: 900 }),
            rim: frame('portrait', whole),
          },
          free,
        ),
        titleTxt: label('shout', '鸿运当头', { horizontalCenter: 0, top: 44, ...untouched }),
        timeGrp: group(
          { horizontalCenter: 0, bottom: 18, ...untouched },
          { timeTxt: label('gainBright', '', { fontSize: 20 }) },
          row({ frame: 'pill', pad: [5, 18] }, 'timeTxt'),
        ),
        helpBtn: aside('说明', 14),
        recordBtn: aside('记录', 92),
      },
      free,
    ),
    turntable1: reel(),
    turntable2: reel(),
    turntable3: reel(),
    joystickCon: group(
      { width: 130, height: REEL },
      {
        leverGround: frame('night', { left: 0, right: 0, top: 0, bottom: 0 }),
        leverGrp: group({ left: 65, top: 220, width: 0, height: 0, scaleX: 1.5, scaleY: 1.5, ...untouched }),
      },
      free,
    ),
    balanceTitle: label('small', '持有', { fontSize: 20 }),
    balanceCost: cost(),
    betTitle: label('small', '投注', { fontSize: 20 }),
    betCost: part('CostView', { skinName: 'CostLineBrightSkin', isTipColor: true }),
    btnList: list({
      itemRenderer: 'SlotMachineBtnView',
      itemRendererSkinName: 'SlotMachineBtnSkin',
      virtual: false,
    }),
    previewTitle: label('heading', '奖品一览', { fontSize: 26 }),
    previewList: rewards(8),
  },
  layout: column(
    {},
    'panelBottomView',
    fill(
      column(
        { pad: 16, gap: 16, align: 'fill' },
        'stageGrp',
        row({ justify: 'center', gap: 14 }, 'turntable1', 'turntable2', 'turntable3', 'joystickCon'),
        row(
          { gap: 12, justify: 'center' },
          row({ frame: 'pill', pad: [4, 18], gap: 10 }, 'balanceTitle', 'balanceCost'),
          row({ frame: 'pill', pad: [4, 18], gap: 10 }, 'betTitle', 'betCost'),
        ),
        row({ justify: 'center' }, 'btnList'),
        'previewTitle',
        'previewList',
      ),
    ),
  ),
});

/**
 * The 5 equals `MAX_IN_ROW`, the highest number that the view passes for the list.
 */
export const SlotMachineResultTipsSkin = skin({
  width: 560,
  frame: 'paper',
  parts: {
    panelBottomView,
    itemList: rewards(5),
    costTitle: label('text', '本次投注'),
    betCost: part('CostView', { skinName: 'CostLineSkin' }),
  },
  layout: sheet(
    { foot: 36, gap: 26, align: 'center' },
    'itemList',
    row({ justify: 'center', gap: 14 }, 'costTitle', 'betCost'),
  ),
});

/**
 * Default skin of the multiplier row, which the slot machine's list replaces with
 * `SlotMachineBtnSkin`. Both need `timesImg`, because the row fills this part. Here, selection
 * enlarges the picture by a tenth.
 */
export const PictureRowSkin = skin({
  width: 96,
  height: 72,
  frame: 'row',
  parts: { timesImg: image() },
  layout: row({ justify: 'center' }, 'timesImg'),
  states: { up: {}, upAndSelected: { set: { timesImg: { scaleX: 1.1, scaleY: 1.1 } } } },
});
