/*
 * Defines the reward box window, the tip of a box and an entry in the tip's attribute list. Each
 * skin declares its parts by name, and its layout then arranges these names. A renamed part must
 * therefore change in the layout and in the view that reads it as a field.
 */
import { button, group, image, label, list, scroller, untouched } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { dialog, panelBottomView, sheet } from '#ui/widgets/blocks';

/**
 * Returns the layout of one income line. It only refers to parts, so the skin must declare all
 * four: for `money` these are `moneyTitle`, `moneyTxt`, `moneyMore` and `moneyPercent`. The view
 * writes the `Txt` and `Percent` parts.
 */
const incomeLine = (name: string) =>
  row({ gap: 14 }, `${name}Title`, `${name}Txt`, space(), `${name}More`, `${name}Percent`);

/**
 * `parts` and `layout` come after `...dialog` and so replace entries of the same name instead of
 * merging with them. The 8 places of `itemList` fill two rows of the view's grid with four
 * columns. `getBtn` and `adGrp` lie in separate layers, so the button stays centred whether or not
 * the view shows the offer. `tipImg` rests at 0, the lower end of the view's animation.
 */
export const TreasureBowlWindowViewSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    bowlImg: image('resource/assets/res/icon/func/func_bubbling-bowl.png', {
      width: 88,
      height: 88,
      ...untouched,
    }),
    timeTitle: label('quiet', '已积攒'),
    offlineTimeTxt: label('strong'),
    helpBtn: button('jade', '说明', { width: 110 }),
    moneyTitle: label('quiet', '金币'),
    moneyTxt: label('strong'),
    moneyMore: label('quiet', '加成'),
    moneyPercent: label('gain'),
    expTitle: label('quiet', '经验'),
    expTxt: label('strong'),
    expMore: label('quiet', '加成'),
    expPercent: label('gain'),
    ingotsTitle: label('quiet', '声望'),
    ingotsTxt: label('strong'),
    ingotsMore: label('quiet', '加成'),
    ingotsPercent: label('gain'),
    itemScroller: scroller(
      { itemList: list({ itemRenderer: 'SingleItemView', places: 8, emptyText: '满一分钟便有所得' }) },
      { height: 270 },
    ),
    adGrp: group(
      { width: 140, height: 76 },
      { tipImg: label('number', '特惠礼包', { horizontalCenter: 0, y: 0, ...untouched }) },
      free,
    ),
    getBtn: button('gold', '领 取', { width: 250 }),
  },
  layout: sheet(
    { gap: 18 },
    row(
      { gap: 16 },
      'bowlImg',
      column({ gap: 4, align: 'start', justify: 'center' }, 'timeTitle', 'offlineTimeTxt'),
      space(),
      'helpBtn',
    ),
    column(
      { frame: 'field', pad: [16, 20], gap: 10, align: 'fill' },
      incomeLine('money'),
      incomeLine('exp'),
      incomeLine('ingots'),
    ),
    column({ frame: 'field', pad: 12, align: 'fill' }, 'itemScroller'),
    layers({ height: 76 }, row({ justify: 'center' }, 'getBtn'), row({ justify: 'end' }, 'adGrp')),
  ),
});

/**
 * `propScroller` has a maximum height instead of a fixed one, so a short attribute list takes less
 * room and a long one scrolls after 520 pixels. The cost and the upgrade button share `lvGrp`, so
 * that one flag can hide both. Nested groups bring their own layout as the third argument; the
 * outer layout only names `propGrp`.
 */
export const ItemBowlTipSkin = skin({
  width: 614,
  frame: 'night',
  parts: {
    panelBottomView,
    goodsItem: part('SingleItemView', { infoId: 8, width: 104, height: 104, ...untouched }),
    partTxt: label('bright', '', { fontSize: 22 }),
    lvTxt: label('bright', '', { fontSize: 22 }),
    qualityTxt: label('bright', '', { fontSize: 22 }),
    powerNumView: part('PowerNumView'),
    propScroller: scroller(
      { propList: list({ itemRenderer: 'ItemBowlTipItem', touchEnabled: false }) },
      { maxHeight: 520 },
    ),
    propGrp: group(
      {},
      {
        lvGrp: group(
          {},
          {
            costView: part('CostView', { skinName: 'CostLineBrightSkin', ...untouched }),
            upLeveltn: button('gold', '升 级', { width: 200 }),
          },
          row({ gap: 16 }, 'costView', space(), 'upLeveltn'),
        ),
      },
      column({ align: 'fill' }, 'lvGrp'),
    ),
  },
  layout: sheet(
    { gap: 18 },
    row(
      { gap: 20 },
      'goodsItem',
      fill(
        column(
          { gap: 8, align: 'start' },
          row({ gap: 18 }, 'partTxt', 'lvTxt', 'qualityTxt'),
          'powerNumView',
        ),
      ),
    ),
    'propScroller',
    'propGrp',
  ),
});

/**
 * The height follows the text, which wraps within 514 pixels: the width of 550 less 18 on each
 * side. `titleBg` keeps its 42 pixels at the top however many lines follow.
 */
export const ItemBowlTipItemSkin = skin({
  width: 550,
  parts: {
    titleBg: image('', { left: 0, right: 0, top: 0, height: 42 }),
    titleAndPropTxt: label('bright', '', { wrap: true, fillsWidth: true, lineSpacing: 12, fontSize: 22 }),
  },
  layout: layers({}, column({ pad: [8, 18, 16, 18], align: 'fill' }, 'titleAndPropTxt'), 'titleBg'),
});
