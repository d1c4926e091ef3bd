/*
 * Describes the look of the rune pages, list cells and tips as data: each skin names its parts and
 * arranges them in a layout. Views reach the parts by these names through PartsOf, and lists and
 * views find skins by their names as strings. A renamed part or skin therefore has to be renamed
 * at its users too. The two tips are built from the shared pieces header, tip, about and inside.
 */
import { Feature } from '#data/features';
import { button, frame, group, image, label, list, scroller, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { tabWindowSkin } from '#ui/tabWindowSkin';
import { centred, PAGE_WIDTH, panelBottomView, scenery, sheet } from '#ui/widgets/blocks';

export const RuneMainViewSkin = skin(
  tabWindowSkin(
    { label: '镶嵌', funcId: Feature.RUNES, type: 30108 },
    { label: '熔炼', funcId: Feature.RUNES },
  ),
);

// Sizes in pixels: width and height of the picture, size of an equipment slot, size of a rune position.
const HEIGHT = 564;
/**
 * The lowest equipment row starts at 9 + 438 = 447 and ends at 447 + 108 = 555, which still fits
 * into the height of 564.
 */
const SLOT = 108;
const PLACE = 100;

const aside = (text: string) => part('Button', { skinName: 'StageButtonSkin', label: text });

/**
 * The view controls what is visible where parts overlap: emptyTxt lies over the bag and shows when
 * it has no runes, and the two gold buttons fill the same layer. The bag field is 136 high with 6
 * of padding above and below, which leaves the 124 of the scroller.
 */
export const RuneMainStackViewSkin = skin({
  parts: {
    stageGrp: group(
      { width: PAGE_WIDTH, height: HEIGHT },
      {
        ...scenery('resource/assets/res/ui/role/rune_lava.png', 0, PAGE_WIDTH, HEIGHT),
        runeList: list({
          itemRenderer: 'RuneItemView',
          left: 146,
          top: 62,
          virtual: false,
          touchEnabled: false,
        }),
        equipList: list({
          itemRenderer: 'RuneEquipItemView',
          left: 13,
          top: 9,
          virtual: false,
          touchEnabled: false,
        }),
        powerGrp: group(
          { horizontalCenter: 0, top: 14, ...untouched },
          { powerTitle: label('number', '战力'), powerTxt: label('number') },
          row({ gap: 8 }, 'powerTitle', 'powerTxt'),
        ),
        asideGrp: group(
          { horizontalCenter: 0, bottom: 8 },
          { lookBtn: aside('属性'), suitBtn: aside('套装'), helpBtn: aside('说明') },
          row({ gap: 8 }, 'lookBtn', 'suitBtn', 'helpBtn'),
        ),
      },
      free,
    ),
    bagScroller: scroller(
      {
        bagList: list({
          itemRenderer: 'SingleItemView',
          itemRendererSkinName: 'RuneBagCellSkin',
          virtual: false,
        }),
      },
      { height: 124, canScrollV: false },
    ),
    emptyTxt: label('quiet', '背包中没有符文', centred),
    oneKeyBtn: button('gold', '一键镶嵌'),
    oneKeyUpBtn: button('gold', '一键升级'),
  },
  layout: column(
    { gap: 12, align: 'fill' },
    'stageGrp',
    layers({ height: 136 }, column({ frame: 'field', pad: [6, 12] }, 'bagScroller'), 'emptyTxt'),
    layers({ height: 72 }, fill('oneKeyBtn'), fill('oneKeyUpBtn')),
  ),
});

/** Cell of a rune in the bag, with its name below. */
export const RuneBagCellSkin = skin({ width: 86, height: 86, parts: {}, layout: free });

/**
 * Keeps pictures 8 pixels away from each edge, so in a slot of 108 they are 92 wide and the
 * quality frame stays visible around them.
 */
const inner = { left: 8, right: 8, top: 8, bottom: 8, ...untouched } as const;

/**
 * The chosen frame is hidden by default and appears just in the selected state, so the renderer
 * needs no code for it.
 */
export const RuneEquipListItemSkin = skin({
  width: SLOT,
  height: SLOT,
  parts: {
    ground: frame('quality0', whole),
    defaultImg: image('', inner),
    icon: image('', inner),
    choose_bg: frame('portraitChosen', { ...whole, visible: false }),
  },
  layout: free,
  states: { up: {}, upAndSelected: { set: { choose_bg: { visible: true } } } },
});

/**
 * The picture icon and goodsItem cover the same square of 100. The cell adds 26 below it for the
 * name. The bar behind the name is 32 high and reaches 2 below the cell, so it spans 96 to 128 and
 * overlaps the square by 4.
 */
export const RuneItemSkin = skin({
  width: PLACE,
  height: PLACE + 26,
  parts: {
    ground: frame('quality0', { width: PLACE, height: PLACE }),
    icon: image('', { width: PLACE, height: PLACE, alpha: 0.7, ...untouched }),
    goodsItem: part('SingleItemView', { infoId: 8, width: PLACE, height: PLACE, ...untouched }),
    nameBg: frame('row', { left: -8, right: -8, bottom: -2, height: 32, ...untouched }),
    nameTxt: label('strong', '', { horizontalCenter: 0, bottom: 3, fontSize: 18, ...untouched }),
    upPowerFlag: label('gainBright', '▲', { right: 8, top: 6, ...untouched }),
  },
  layout: free,
});

/**
 * The list takes the height that the hint and the button leave over, with emptyTxt in a layer
 * above it. The hint promises half of the lowest-grade runes, so it has to agree with what
 * reqResolveRuen gives back.
 */
export const RuneResolveStackViewSkin = skin({
  parts: {
    hintTxt: label('text', '选择要熔炼的符文，熔炼后返还半数一阶符文。'),
    resolveScroller: scroller({
      resolveList: list({ itemRenderer: 'RuneResolveItemView', itemRendererSkinName: 'RuneResolveItemSkin' }),
    }),
    emptyTxt: label('quiet', '没有二阶及以上的符文', centred),
    resolveBtn: button('gold', '熔 炼'),
  },
  layout: column(
    { gap: 14, align: 'fill' },
    'hintTxt',
    fill(layers({}, fill('resolveScroller'), 'emptyTxt')),
    'resolveBtn',
  ),
});

/**
 * Replaces the default skin of RuneResolveItemView in the resolve list, so it needs the parts
 * goodsItem and nameTxt. Selecting a row swaps the frames of ground and tick. The icon fills the
 * height as 8 + 76 + 8 = 92, and the name starts 18 to the right of it.
 */
export const RuneResolveItemSkin = skin({
  height: 92,
  parts: {
    ground: frame('row', whole),
    goodsItem: part('SingleItemView', { infoId: 3, left: 12, top: 8, width: 76, height: 76 }),
    nameTxt: label('strong', '', { left: 106, verticalCenter: 0 }),
    tick: frame('box', { right: 22, verticalCenter: 0, width: 40, height: 40, ...untouched }),
  },
  layout: free,
  states: {
    up: {},
    upAndSelected: { set: { ground: { frame: 'rowChosen' }, tick: { frame: 'boxChosen' } } },
  },
});

// Tips

const header = {
  panelBottomView,
  goodsItem: part('SingleItemView', { infoId: 8, width: 100, height: 100, ...untouched }),
  typeTxt: label('bright', '', { bold: true }),
  qualityTxt: label('number', '', { fontSize: 22 }),
  powerNumView: part('PowerNumView'),
  numDesc: label('small', '', { wrap: true, fillsWidth: true, fontSize: 20 }),
  propList: list({ itemRenderer: 'PropItemBase', touchEnabled: false }),
};
const tip = { width: 614, frame: 'night' } as const;
/**
 * Refers to parts of header by name, so a skin that spreads this layout has to spread header into
 * its parts as well.
 */
const about = [
  row(
    { gap: 20 },
    'goodsItem',
    column({ gap: 8, align: 'start' }, row({ gap: 12 }, 'typeTxt', 'qualityTxt'), 'powerNumView'),
  ),
  'numDesc',
  column({ frame: 'tip', pad: 18, gap: 6, align: 'start' }, 'propList'),
];
const inside = { gap: 18 } as const;

export const RuneWearTipsViewSkin = skin({
  ...tip,
  parts: { ...header, wearBtn: button('gold', '镶 嵌') },
  layout: sheet(inside, ...about, 'wearBtn'),
});

/**
 * The text and the button sit together in upGroup, so RuneUseTipView can hide both at once for a
 * rune without a next level. The text names a ratio of two to one, which matches a costNumber of 2
 * in RuneData.
 */
export const RuneUseTipViewSkin = skin({
  ...tip,
  parts: {
    ...header,
    infoGroup: group(
      {},
      {
        upGroup: group(
          {},
          {
            upTxt: label('small', '两枚同阶符文合为一枚', { fontSize: 20 }),
            upgradeBtn: button('gold', '升 级', { width: 220 }),
          },
          row({}, 'upTxt', space(), 'upgradeBtn'),
        ),
      },
      column({ align: 'fill' }, 'upGroup'),
    ),
  },
  layout: sheet(inside, ...about, 'infoGroup'),
});

/**
 * Default skin of RuneResolveItemView, used where a list names no other skin for its rows.
 */
export const NamedItemRowSkin = skin({
  width: 120,
  parts: {
    goodsItem: part('SingleItemView', { width: 100, height: 100 }),
    nameTxt: label('quiet', '', { align: 'center' }),
  },
  layout: column({ gap: 6 }, 'goodsItem', 'nameTxt'),
});
