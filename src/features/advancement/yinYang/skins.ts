/*
 * Declares how the yin-yang window, its page, the cell of an item and the row with the cost look.
 * The page refers to the cell's view and to the cost skin by name, as strings. `YinYangStackView`
 * and `YinYangItemView` get their parts from these skins through `PartsOf`, so renaming a part
 * means changing the view too.
 */
import { Feature } from '#data/features';
import { button, check, frame, group, image, label, list, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { tabWindowSkin } from '#ui/tabWindowSkin';
import { centred, compared, INGOTS_FOR_LACK, lines, PAGE_WIDTH, scenery } from '#ui/widgets/blocks';

export const YinYangMainViewSkin = skin(tabWindowSkin({ label: '阴阳', funcId: Feature.YIN_YANG }));

// Sizes in pixels: width and height of the picture, size of the figure in the middle, size of an item cell.
const HEIGHT = 486;
const FIGURE = 310;
const CELL = 112;

/**
 * Size in pixels at which the round frame is laid out, before `round` scales it up to `CELL`.
 */
const ROUND = 78;

/**
 * Parts that take turns share one place through `layers`: `stopAutoUpLevelBtn`, hidden at first,
 * lies with `autoUpLevelBtn`, and `levelMax` with `commonGrp`, of which the view shows one. The
 * names `scenery` and `rim` in the layout come from the spread `scenery(...)`. The figure has (486
 * - 310) / 2 = 88 pixels above and below it. The list is scaled by 0.94, so the item at x = 372 in
 * `YinYang.LAYOUT` starts at about 119 + 350 = 469 on the picture.
 */
export const YinYangMainStackViewSkin = skin({
  parts: {
    ...scenery('resource/assets/res/ui/role/yinYang_moon.png', 40, PAGE_WIDTH, HEIGHT),
    figure: image('yinYang_figure', {
      width: FIGURE,
      height: FIGURE,
      horizontalCenter: 0,
      top: (HEIGHT - FIGURE) / 2,
      ...untouched,
    }),
    itemList: list({
      itemRenderer: 'YinYangItemView',
      left: 119,
      top: 14,
      scaleX: 0.94,
      scaleY: 0.94,
      virtual: false,
    }),
    nameLabel: label('place', '', { left: 24, top: 18, ...untouched }),
    powerGrp: group(
      { right: 20, top: 18, ...untouched },
      { powerTitle: label('number', '战力'), powerTxt: label('number') },
      row({ gap: 8 }, 'powerTitle', 'powerTxt'),
    ),
    helpBtn: part('Button', { skinName: 'StageButtonSkin', label: '说明', right: 14, bottom: 12 }),
    nowTitle: label('quiet', '当前属性'),
    list1: lines(),
    arrow: label('gain', '▶'),
    nextTitle: label('quiet', '下一级'),
    list2: lines(),
    commonGrp: group(
      whole,
      {
        costView: part('CostView', { skinName: 'YinYangCostSkin' }),
        checkBox: check(INGOTS_FOR_LACK),
        upLevelBtn: button('jade', '提 升'),
        autoUpLevelBtn: button('gold', '一键提升'),
        stopAutoUpLevelBtn: button('grey', '停 止', { visible: false }),
      },
      column(
        { gap: 12, align: 'fill' },
        row({ height: 72, pad: [0, 6] }, 'costView', space(), 'checkBox'),
        row(
          { gap: 20 },
          fill('upLevelBtn', 2),
          fill(layers({ height: 72 }, fill('autoUpLevelBtn'), fill('stopAutoUpLevelBtn')), 3),
        ),
      ),
    ),
    levelMax: label('heading', '阴阳调和　已臻圆满', centred),
  },
  layout: column(
    { gap: 12, align: 'fill' },
    layers({ height: HEIGHT }, 'scenery', 'rim', 'figure', 'itemList', 'nameLabel', 'powerGrp', 'helpBtn'),
    compared(['nowTitle', 'list1'], 'arrow', ['nextTitle', 'list2'], 124),
    layers({ height: 156 }, 'commonGrp', 'levelMax'),
  ),
});

/**
 * The scale is 112 / 78, about 1.44, so a frame of 78 pixels fills the cell of 112. Border and
 * corners grow with it, which they wouldn't if the width and height were simply set to `CELL`.
 */
const round = { width: ROUND, height: ROUND, scaleX: CELL / ROUND, scaleY: CELL / ROUND };

/** Cell of a yin-yang item. Its name is part of the picture. */
export const YinYangItemSkin = skin({
  width: CELL,
  height: CELL,
  parts: {
    ground: frame('round', round),
    bg: image('', { left: 14, top: 24, width: 84, height: 52, ...untouched }),
    levelGrp: group(
      { horizontalCenter: 0, bottom: 2, ...untouched },
      { lvText: label('bar', '', { fontSize: 20 }) },
      row({ frame: 'pill', pad: [3, 14] }, 'lvText'),
    ),
  },
  layout: free,
  states: { up: {}, upAndSelected: { set: { ground: { frame: 'roundChosen' } } } },
});

/** Cost in two kinds of items, with the number of each item that the player owns. */
export const YinYangCostSkin = skin({
  height: 72,
  parts: {
    goodsItem_1: part('SingleItemView', { infoId: 2, width: 70, height: 70 }),
    itemNameTxt_1: label('quiet'),
    itemCostTxt_1: label('strong'),
    goodsItem_2: part('SingleItemView', { infoId: 2, width: 70, height: 70 }),
    itemNameTxt_2: label('quiet'),
    itemCostTxt_2: label('strong'),
  },
  layout: row(
    { gap: 10 },
    'goodsItem_1',
    column({ align: 'start', gap: 2 }, 'itemNameTxt_1', 'itemCostTxt_1'),
    space(10),
    'goodsItem_2',
    column({ align: 'start', gap: 2 }, 'itemNameTxt_2', 'itemCostTxt_2'),
  ),
});
