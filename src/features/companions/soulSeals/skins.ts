/*
 * Describes the parts and the layout of the soul seal page, its cells, the suit's tip and the
 * composing page. The keys in `parts` become the fields that the view classes and row definitions
 * fill, and the layouts refer to the same keys as strings, so a part must be renamed in all these
 * places together. Views that belong inside a skin, such as the cells, are named by their
 * registered class. Small helper functions build the parts that the page uses repeatedly.
 */
import { button, frame, group, image, label, list, untouched } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin } from '#platform/kit/skin';
import { PAGE_WIDTH, panelBottomView, sheet, stage, stand } from '#ui/widgets/blocks';
import { composePage, composePageLayout, SpiritSpecialPropItemSkin } from '../compose/skins';
import { locked } from '../skins';

/**
 * Height in pixels of the area with the slots. The lowest cell starts at 272 and is 122 high, so
 * it ends at 394 and still fits.
 */
const STAGE = 400;
/**
 * Side of a cell's square background. The cell itself is higher, because the level label starts at
 * 86 and is 30 high, which takes it to 116.
 */
const CELL = 100;
/** Positions of the slots around the emblem in pixels, clockwise from the top. */
const PLACES = [
  [297, 8],
  [444, 60],
  [444, 196],
  [297, 272],
  [150, 196],
  [150, 60],
] as const;

/**
 * The icon is centred in the square: 12 + 76 + 12 = 100. The frame `chosen` extends 3 pixels
 * beyond each side and appears only in the selected state, which the page sets through `selected`.
 * `effectContainer` is a point at half the height of the square; SoulSealItem.flash() moves the
 * effect to the middle by its `x`.
 */
export const SoulSealItemSkin = skin({
  width: CELL,
  height: 122,
  parts: {
    bgImg: image('', { width: CELL, height: CELL }),
    iconImg: image('', { left: 12, top: 12, width: 76, height: 76 }),
    chosen: frame('portraitChosen', {
      left: -3,
      top: -3,
      width: 106,
      height: 106,
      visible: false,
      ...untouched,
    }),
    gradeTxt: label('count', '', { left: 8, top: 4, fontSize: 18 }),
    lvGrp: group(
      { horizontalCenter: 0, top: 86 },
      { lvTxt: label('count', '', { fontSize: 18 }) },
      row({ frame: 'pill', pad: [0, 10], height: 30 }, 'lvTxt'),
    ),
    effectContainer: group({ left: 0, top: 50, width: 0, height: 0, ...untouched }),
  },
  layout: free,
  states: { up: {}, upAndSelected: { set: { chosen: { visible: true } } } },
});

/**
 * `lockGrp` lies over the buff's icon in the same 80 by 80 pixels, while `unlockGrp` with the
 * level has its own place below the name. SoulSellSkillItem shows just one of the two groups at a
 * time.
 */
export const SoulSellSkillItemSkin = skin({
  parts: {
    buffItem: part('BuffIconItem', { skinName: 'BuffIconItem_skin1', width: 80, height: 80 }),
    nameTxt: label('label', '', { fontSize: 20 }),
    unlockGrp: group(
      untouched,
      { lvTxt: label('label', '', { fontSize: 18 }) },
      row({ justify: 'center' }, 'lvTxt'),
    ),
    lockGrp: group({ width: 80, height: 80, ...untouched }, locked(34), free),
  },
  layout: column(
    { gap: 4, align: 'center' },
    layers({ width: 80, height: 80 }, 'buffItem', 'lockGrp'),
    row({ frame: 'pill', pad: [0, 17], height: 32 }, 'nameTxt'),
    'unlockGrp',
  ),
});

/**
 * `place` starts at 0, so `cell(0)` is the place of slot 1. Its centre is at 297 + 50 = 347, the
 * same as that of the emblem, 281 + 66. The places must stay in the order of the slot numbers.
 */
const cell = (place: number) => part('SoulSealItem', { left: PLACES[place][0], top: PLACES[place][1] });
/**
 * A function, so that the columns for level and ascension each get a part of their own.
 */
const cost = () => part('CostView', { skinName: 'MaterialCostSkin' });
const lines = () => label('text', '', { wrap: true, fillsWidth: true, fontSize: 20, lineSpacing: 4 });

/** Column for the level or for the ascension level of a slot. */
const way = (title: string, props: string, ...buttons: string[]) =>
  fill(
    column(
      { frame: 'field', pad: [12, 14], gap: 8, align: 'fill' },
      title,
      fill(column({ align: 'fill' }, props)),
      buttons[0],
      row({ justify: 'center', height: 72 }, buttons[1], buttons[2]),
    ),
  );

/**
 * The names in `layers` run from back to front, so the effects are drawn over the cells and the
 * emblem. `bgImg` and `rim` come from `stage`. The emblem's background is 78 pixels wide and is
 * scaled by 132 / 78 to fill its group. In each call of `way`, the order of the last three names
 * matters: the cost comes first, then the button and the mark for the highest level, which share a
 * row because only one of them is visible.
 */
export const SoulSealViewSkin = skin({
  parts: {
    ...stage(PAGE_WIDTH, STAGE),
    item0: cell(0),
    item1: cell(1),
    item2: cell(2),
    item3: cell(3),
    item4: cell(4),
    item5: cell(5),
    suitGrp: group(
      { left: 281, top: 134, width: 132, height: 132 },
      {
        suitBg: frame('round', { width: 78, height: 78, scaleX: 132 / 78, scaleY: 132 / 78 }),
        suitImg: image('', { left: 20, right: 20, top: 20, bottom: 20 }),
      },
      free,
    ),
    effectContainer: group({ left: PAGE_WIDTH / 2, top: STAGE / 2, width: 0, height: 0, ...untouched }),
    powerNumView: part('PowerNumView', { right: 16, top: 12, ...untouched }),
    skillItem: part('SoulSellSkillItem', { left: 14, top: 14 }),
    oneKeyBtn: button('jade', '一键装备', { width: 160, right: 8, bottom: 8 }),
    goodsItem: part('SingleItemView', { infoId: 2, width: 92, height: 92, ...untouched }),
    nameTxt: label('strong', '', { lineSpacing: 6, fontSize: 22 }),
    lvTitle: label('quiet', '强化属性'),
    lvPropTxt: lines(),
    lvCostView: cost(),
    lvBtn: button('gold', '强 化', { width: 180 }),
    lvFullImg: label('strong', '强化已满'),
    raiseTitle: label('quiet', '神化属性'),
    raisePropTxt: lines(),
    raiseCostView: cost(),
    raiseBtn: button('gold', '神 化', { width: 180 }),
    raiseFullImg: label('strong', '神化已满'),
  },
  layout: column(
    { gap: 12, align: 'fill' },
    layers(
      { height: STAGE },
      'bgImg',
      'rim',
      'suitGrp',
      'item0',
      'item1',
      'item2',
      'item3',
      'item4',
      'item5',
      'effectContainer',
      'powerNumView',
      'skillItem',
      'oneKeyBtn',
    ),
    row({ gap: 16, height: 96, pad: [0, 8] }, 'goodsItem', 'nameTxt'),
    fill(
      row(
        { gap: 12, align: 'fill' },
        way('lvTitle', 'lvPropTxt', 'lvCostView', 'lvBtn', 'lvFullImg'),
        way('raiseTitle', 'raisePropTxt', 'raiseCostView', 'raiseBtn', 'raiseFullImg'),
      ),
    ),
  ),
});

/**
 * SoulSuitTip hides `conditionTxt` at the highest level, and `spiritGrp` when no further war
 * spirit can be unlocked. The list needs no virtual rows, since it gets two at most. `container`
 * holds the figure of the war spirit, with `unlockTxt` at the bottom of the same group.
 */
export const SoulSuitTipSkin = skin({
  width: 520,
  frame: 'night',
  parts: {
    panelBottomView,
    iconImg: image('', { width: 92, height: 92 }),
    suitList: list({ itemRenderer: 'SoulSuitTipItem', virtual: false, touchEnabled: false }),
    conditionTxt: label('bright', '', { wrap: true, fillsWidth: true, fontSize: 20, lineSpacing: 6 }),
    spiritGrp: group(
      { height: 330, fillsWidth: true },
      {
        container: stand(456, 292, 0.7),
        unlockTxt: label('label', '', { horizontalCenter: 0, bottom: 0 }),
      },
      free,
    ),
  },
  layout: sheet(
    { foot: 28, gap: 12 },
    row({ justify: 'center' }, 'iconImg'),
    'suitList',
    'conditionTxt',
    'spiritGrp',
  ),
});

/**
 * Uses the parts and the layout of the shared composing page unchanged, so a change there also
 * affects this skin.
 */
export const SoulCpsViewSkin = skin({ parts: composePage, layout: composePageLayout });
/**
 * The same object as the imported skin, not a copy.
 */
export const SoulCpsSpecialPropItemSkin = SpiritSpecialPropItemSkin;

/**
 * The row definition of SoulSuitTipItem fills both parts by these names, and sets the colour of
 * `attrTF` for each record.
 */
export const SoulSuitTipItemSkin = skin({
  parts: {
    titleAndPropTxt: label('label'),
    attrTF: label('bright', '', { wrap: true, fillsWidth: true }),
  },
  layout: column({ pad: [8, 0], gap: 6, align: 'fill' }, 'titleAndPropTxt', 'attrTF'),
});
