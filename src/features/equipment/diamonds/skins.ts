/*
 * Describes the look of the diamond and jewellery pages as data: the parts of each skin, their
 * layout, and the states that remove or restyle parts. The views find their skin by its name and
 * their parts by the keys in `parts`, so a renamed key must also change in the view and in the
 * layout strings. Small helpers and shared parts keep the tab lists, item grids and dialogs alike.
 * The states use the names that the views set, such as `normal` and `maxLv`.
 */
import { Feature } from '#data/features';
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import {
  button,
  check,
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
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { tabWindowSkin } from '#ui/tabWindowSkin';
import { centred, dialog, digits, panelBottomView, scenery, sheet } from '#ui/widgets/blocks';

/**
 * Shared base of a window with tabs. The skin below copies it by spreading and does not change it.
 */
const main = tabWindowSkin();

/**
 * `parts` replaces the whole object from `main`, so the parts of `main` must be spread again.
 * `tabBar` comes after them and thus wins over a part of the same name.
 */
export const DiamondMainViewSkin = skin({
  ...main,
  parts: {
    ...main.parts,
    tabBar: tabs(
      [
        { label: '激活', funcId: Feature.DIAMONDS, type: 42001 },
        { label: '合成', funcId: 10141, type: 42002 },
        { label: '分解', funcId: 10142 },
        { label: '首饰', funcId: Feature.DIAMOND_INLAY, type: 42003 },
        { label: '碎珠', funcId: Feature.DIAMOND_INLAY },
      ],
      { itemRenderer: 'TabBarItem2', needSelection: false },
    ),
  },
});

// Tabs with inner lists

const TABS_WIDTH = 186;

/**
 * An unselected tab drops `detailList` and shrinks to its 64 pixel heading and the padding. When
 * it is open, the inner list has 186 − 2 × 8 = 170 pixels of width.
 */
export const DiamondTabListItemSkin = skin({
  width: TABS_WIDTH,
  parts: {
    ground: frame('row', whole),
    tabTxt: label('strong', '', { fontSize: 26 }),
    iconImg: image('', { width: 30, height: 30 }),
    detailList: list({ gap: 6, virtual: false }),
  },
  layout: layers(
    {},
    'ground',
    column(
      { pad: [0, 8, 8, 8], align: 'fill' },
      row({ height: 64, justify: 'center', gap: 8 }, 'tabTxt', 'iconImg'),
      'detailList',
    ),
  ),
  states: {
    up: { without: ['detailList'] },
    down: { without: ['detailList'] },
    upAndSelected: { set: { ground: { frame: 'rowChosen' } } },
  },
});

/**
 * Entry of the inner list. `showDiamonds` fills both the label and the row of icons; selection
 * changes only the frame and the text style, so the height stays at 72.
 */
export const DiamondTabViewSkin = skin({
  height: 72,
  parts: {
    ground: frame('field', whole),
    labelTxt: label('quiet'),
    repeatView: part('RepeatImgView', untouched),
  },
  layout: layers(
    {},
    'ground',
    column(
      { justify: 'center', align: 'center', gap: 4 },
      'labelTxt',
      row({ height: 24, justify: 'center' }, 'repeatView'),
    ),
  ),
  states: {
    up: {},
    upAndSelected: { set: { ground: { frame: 'tabChosen' }, labelTxt: { style: 'strong' } } },
  },
});

/**
 * Both pages with tabs at the side share this scroller. The tabs have no fixed height, because an
 * open one also contains its inner list.
 */
const tabList = (itemRenderer: 'DiamondTabListItem' | 'DiamondTabListItem2') =>
  scroller({ tabList: list({ itemRenderer, gap: 8, virtual: false }) }, { width: TABS_WIDTH });
/**
 * Puts the tabs on the left and the given items in a column that takes the rest of the width. Any
 * skin that uses it needs a part called `tabScroller`. The type removes the first parameter of
 * `column`, the options, so callers pass only the items.
 */
const beside = (...items: Parameters<typeof column> extends [unknown, ...infer I] ? I : never) =>
  row({ gap: 14, align: 'fill' }, 'tabScroller', fill(column({ gap: 12, align: 'fill' }, ...items)));

// Suits

const CELL = 92;
/**
 * Grid of equipment cells. Four cells of 92 pixels with three gaps of 10 need at least 398 pixels,
 * so `CELL`, `columns` and `gap` must be changed together.
 */
const pieces = (itemRenderer: 'DiamondSelectedItem' | 'DiamondSelectedItem2', columns = 5) =>
  list({ itemRenderer, layout: new GridLayout({ columns, gap: 10, justify: 'gaps' }), virtual: false });
/**
 * Heading row with the power on the left; `space()` pushes the part named by `right` to the other
 * end. The skin must have a part called `powerNumView`.
 */
const power = (right: string) => row({ height: 72 }, 'powerNumView', space(), right);

/**
 * The heading and the equipment grid take the height they need, and the list of tiers scrolls in
 * what remains.
 */
export const DiamondSuitActivationStackViewSkin = skin({
  parts: {
    tabScroller: tabList('DiamondTabListItem2'),
    powerNumView: part('PowerNumView'),
    lookBtn: button('jade', '总属性', { width: 140 }),
    itemTitle: label('quiet', '所需装备'),
    itemList: pieces('DiamondSelectedItem2', 4),
    propScroller: scroller({ propDataGrp: list({ itemRenderer: 'DiamondSuitActivationItem', gap: 10 }) }),
  },
  layout: beside(
    power('lookBtn'),
    column({ frame: 'field', pad: 14, gap: 10, align: 'fill' }, 'itemTitle', 'itemList'),
    fill('propScroller'),
  ),
});

/**
 * Shared by the cells for required equipment and for materials, so a change here affects both.
 */
const item = part('SingleItemView', { infoId: 2, width: CELL, height: CELL });
/**
 * Spread into the cell skins to give them the same size as the item inside.
 */
const cell = { width: CELL, height: CELL } as const;

/**
 * The mask is inset by 3 pixels on each side, so it covers 86 of the 92 pixels and leaves the
 * border of the icon free. With an alpha of 0.55, the item stays visible below it.
 */
export const DiamondRequiredItemSkin = skin({
  ...cell,
  parts: {
    diamondItem: item,
    activeMask: frame('iconCover', { left: 3, right: 3, top: 3, bottom: 3, alpha: 0.55, ...untouched }),
  },
  layout: free,
});

/**
 * Both buttons lie in the same place of 124 × 72, so the text keeps its width whichever one is
 * shown. The skin has no states, so it is up to the view to show just one of them.
 */
export const DiamondSuitActivationItemSkin = skin({
  height: 136,
  frame: 'row',
  parts: {
    propTxt: label('text', '', { fontSize: 20, lineSpacing: 4 }),
    powerTitle: label('quiet', '战力', { fontSize: 18 }),
    powerLab: digits(),
    activationBtn: button('gold', '', { width: 124 }),
    unActiveBtn: button('grey', '未达成', { width: 124 }),
  },
  layout: row(
    { pad: [0, 14], gap: 10 },
    fill('propTxt'),
    column({ gap: 2 }, 'powerTitle', 'powerLab'),
    layers({ width: 124, height: 72 }, 'activationBtn', 'unActiveBtn'),
  ),
});

// Recipes

const HEARTH = { width: 494, height: 250 };

/**
 * The scenery is 494 wide, which is the page width of 694 minus 186 for the tabs and 14 for the
 * gap; a new tab width must change it, too. `effect` is a point without size in the middle of the
 * result slot: 56 + 130 / 2 = 121. The two buttons share their row in the ratio 2 to 3.
 */
export const DiamondSuitComposeStackViewSkin = skin({
  parts: {
    tabScroller: tabList('DiamondTabListItem'),
    itemList: pieces('DiamondSelectedItem', 4),
    ...scenery('resource/assets/res/ui/role/diamond_lava.png', 300, HEARTH.width, HEARTH.height),
    slotItem: part('SingleItemView', { infoId: 2, width: 130, height: 130, horizontalCenter: 0, top: 56 }),
    effect: group({ horizontalCenter: 0, top: 121, width: 0, height: 0, ...untouched }),
    materialTitle: label('quiet', '所需材料'),
    materialDataGrp: list({
      itemRenderer: 'DiamondMaterialItem',
      layout: new RowLayout({ gap: 16 }),
      fillsWidth: false,
      virtual: false,
    }),
    godArmsComposeBtn: button('jade', '神兵镶钻'),
    composeBtn: button('gold', '合 成'),
  },
  layout: beside(
    column({ frame: 'field', pad: 14, align: 'fill' }, 'itemList'),
    layers({ height: HEARTH.height }, 'scenery', 'rim', 'slotItem', 'effect'),
    fill(
      column(
        { frame: 'field', pad: 14, gap: 12, align: 'center', justify: 'center' },
        'materialTitle',
        row({ justify: 'center' }, 'materialDataGrp'),
      ),
    ),
    row({ gap: 16 }, fill('godArmsComposeBtn', 2), fill('composeBtn', 3)),
  ),
});

/**
 * The frame for the selection reaches 3 pixels beyond the cell on each side, which fits into the
 * grid gap of 10 even between two neighbours. It starts hidden and appears only in the selected
 * state.
 */
export const DiamondSelectedItemSkin = skin({
  ...cell,
  parts: {
    diamondItem: part('SingleItemView', { infoId: 8, ...whole, ...untouched }),
    chosen: frame('portraitChosen', { left: -3, right: -3, top: -3, bottom: -3, visible: false }),
  },
  layout: free,
  states: { up: {}, upAndSelected: { set: { chosen: { visible: true } } } },
});

/**
 * `markImg` is a group with a text in spite of its name: the label for worn equipment, in the
 * lower left corner. Its pill has no fixed size and follows the text. `lackRect` dims the cell in
 * the same way as the mask of the required equipment.
 */
export const DiamondMaterialItemSkin = skin({
  ...cell,
  parts: {
    materialItem: item,
    lackRect: frame('iconCover', { left: 3, right: 3, top: 3, bottom: 3, alpha: 0.55, ...untouched }),
    markImg: group(
      { left: 0, bottom: 0, ...untouched },
      { markTxt: label('count', '穿戴中', { fontSize: 18 }) },
      row({ frame: 'pill', pad: [1, 8] }, 'markTxt'),
    ),
  },
  layout: free,
});

// Dismantling

const COLOURS = [-1, 1, 2, 3, 4, 5, 6];
/**
 * Row of filter buttons with fixed entries. The colour filter passes objects with `dQuality`, the
 * number filter objects with `dLevel`, so the shared renderer can tell from the property which
 * kind it shows.
 */
const filter = (collection: readonly object[]) =>
  list({
    itemRenderer: 'DiamondResolveItem',
    layout: new RowLayout({ gap: 10 }),
    fillsWidth: false,
    virtual: false,
    collection,
  });

/**
 * The progress bar with its gain and the text for the highest level share one row of 34 pixels;
 * the states `full` and `not_full` each remove the other side, so the page below does not move.
 * The 18 places in 6 columns make three rows. `noItemTxt` lies on top of the item field and takes
 * no height of its own.
 */
export const DiamondResolveStackViewSkin = skin({
  parts: {
    levelTitle: label('quiet', '分解等级'),
    lvGrp: group(
      { width: 48, height: 36 },
      { lvTxt: digits({ scaleX: 1.5, scaleY: 1.5, left: 0, top: -27 }) },
      free,
    ),
    powerNumView: part('PowerNumView'),
    lookBtn: button('jade', '属 性', { width: 120 }),
    bar: part('MultProgressBar', { height: 34 }),
    addExpTxt: label('gain'),
    fullTxt: label('strong', '已达最高等级'),
    typeTitle: label('quiet', '颜色'),
    typeList: filter(COLOURS.map(dQuality => ({ dQuality }))),
    numTitle: label('quiet', '钻数'),
    numList: filter([-1, 1, 2, 3, 4, 5, 6, 7, 8].map(dLevel => ({ dLevel }))),
    itemScroller: scroller({
      itemList: list({
        itemRenderer: 'DiamondSelectedItem',
        layout: new GridLayout({ columns: 6, gap: 14, justify: 'gaps' }),
        places: 18,
      }),
    }),
    noItemTxt: label('quiet', '背包中没有带钻的装备', centred),
    resolveBtn: button('gold', '分 解'),
  },
  layout: column(
    { gap: 14, align: 'fill' },
    row({ height: 72, gap: 12, pad: [0, 6] }, 'levelTitle', 'lvGrp', space(), 'powerNumView', 'lookBtn'),
    row({ height: 34, gap: 12 }, fill('bar'), 'addExpTxt', 'fullTxt'),
    row({ gap: 14, height: 72 }, 'typeTitle', 'typeList'),
    row({ gap: 14, height: 72 }, 'numTitle', 'numList'),
    fill(layers({}, fill(column({ frame: 'field', pad: 16 }, fill('itemScroller'))), 'noItemTxt')),
    'resolveBtn',
  ),
  states: { full: { without: ['bar', 'addExpTxt'] }, not_full: { without: ['fullTxt'] } },
});

/**
 * The background is inset by 8 pixels at the top and bottom, so it is 56 high in a cell of 72, the
 * height of the filter rows.
 */
export const DiamondResolveItemSkin = skin({
  width: 92,
  height: 72,
  parts: { ground: frame('row', { left: 0, right: 0, top: 8, bottom: 8 }), labelTxt: label('text') },
  layout: layers({}, 'ground', row({ justify: 'center', align: 'center' }, 'labelTxt')),
  states: {
    up: {},
    upAndSelected: { set: { ground: { frame: 'rowChosen' }, labelTxt: { style: 'strong' } } },
  },
});

// Jewellery

/** Cell of a jewellery slot. Two cells fit side by side into the page. */
export const DiamondInlayItemSkin = skin({
  width: 342,
  height: 96,
  frame: 'row',
  parts: {
    slotImg: frame('quality0', { width: 72, height: 72 }),
    itemImg: image('', { width: 68, height: 68, ...centred }),
    lockImg: image('icon_lock', { width: 44, height: 44, alpha: 0.7, ...centred }),
    addTxt: label('number', '+', { fontSize: 44, ...centred }),
    descTxt: label('text', '', { fontSize: 20, wrap: true, fillsWidth: true, lineSpacing: 4 }),
  },
  layout: row(
    { pad: 12, gap: 14 },
    layers({ width: 72, height: 72 }, 'slotImg', 'itemImg', 'lockImg', 'addTxt'),
    fill('descTxt'),
  ),
  states: {
    lock: { without: ['itemImg', 'addTxt'], set: { descTxt: { style: 'quiet' } } },
    unlock: { without: ['itemImg', 'lockImg'] },
    item: { without: ['lockImg', 'addTxt'], set: { slotImg: { frame: 'quality6' } } },
  },
});

/**
 * The picture is moved by −28 and −600, and the clip area starts at 28 and 600, so the two cancel
 * out: exactly 694 × 220 pixels show, the size of the header. Change the offset and the clip area
 * together. Both lists are in one scroller, so the red and the colour slots scroll together, and
 * two cells of 342 with the gap of 10 fill the width of 694.
 */
export const DiamondInlayStackViewSkin = skin({
  parts: {
    bgImg: image('', { left: -28, top: -600, clipRect: { x: 28, y: 600, width: 694, height: 220 } }),
    rim: frame('portrait', whole),
    jewelImg: image('resource/assets/res/icon/item/gem_red_4.png', {
      width: 110,
      height: 110,
      horizontalCenter: 0,
      bottom: 48,
      ...untouched,
    }),
    powerNumView: part('PowerNumView', { left: 20, top: 14 }),
    lookBtn: part('Button', { skinName: 'StageButtonSkin', label: '属性', right: 14, top: 12 }),
    leftTitle: label('quiet', '红饰槽'),
    rightTitle: label('quiet', '彩饰槽'),
    scroller: scroller({
      listGrp: group(
        {},
        {
          leftList: list({ itemRenderer: 'DiamondInlayLeftItem', gap: 10, virtual: false }),
          rightList: list({ itemRenderer: 'DiamondInlayRightItem', gap: 10, virtual: false }),
        },
        row({ gap: 10, align: 'start' }, fill('leftList'), fill('rightList')),
      ),
    }),
  },
  layout: column(
    { gap: 14, align: 'fill' },
    layers({ height: 220 }, 'bgImg', 'rim', 'jewelImg', 'powerNumView', 'lookBtn'),
    row({}, fill(row({ justify: 'center' }, 'leftTitle')), fill(row({ justify: 'center' }, 'rightTitle'))),
    fill('scroller'),
  ),
});

/**
 * The icon is centred: (128 − 100) / 2 = 14. The check box covers its lower right corner, and the
 * name starts at 112, below the icon, which ends at 104.
 */
export const JewelleryResolveItemSkin = skin({
  width: 128,
  height: 160,
  parts: {
    ground: frame('row', whole),
    goodsItem: part('SingleItemView', { infoId: 8, width: 100, height: 100, left: 14, top: 4, ...untouched }),
    markImg: label('gain', '↑', { left: 84, top: 6, fontSize: 34, ...untouched }),
    checkBox: check('', { left: 80, top: 70, width: 40, height: 40, ...untouched }),
    nameTxt: label('text', '', { fontSize: 20, horizontalCenter: 0, top: 112 }),
  },
  layout: free,
});

/**
 * Five cells of 128 with four gaps of 8 take 672 pixels. A page width of 694 leaves 674 inside the
 * padding of the field, so there is hardly any room for wider cells or gaps. The text for the
 * empty list mentions level two, which must agree with `LEAST_LEVEL` in the view.
 */
export const JewelleryResolveStackViewSkin = skin({
  parts: {
    hintTxt: label('text', '选择首饰，碾为珠粉。'),
    helpBtn: button('jade', '说明', { width: 110 }),
    itemScroller: scroller({
      itemList: list({
        itemRenderer: 'JewelleryResolveItem',
        layout: new GridLayout({ columns: 5, gap: 8 }),
        places: 15,
      }),
    }),
    noItemTxt: label('quiet', '背包中没有二级以上的首饰', centred),
    resolveBtn: button('gold', '分 解'),
  },
  layout: column(
    { gap: 14, align: 'fill' },
    row({ height: 72, pad: [0, 6] }, 'hintTxt', space(), 'helpBtn'),
    fill(layers({}, fill(column({ frame: 'field', pad: 10 }, fill('itemScroller'))), 'noItemTxt')),
    'resolveBtn',
  ),
});

/**
 * Layout options that the two dialogs below share.
 */
const inside = { gap: 20 } as const;

/**
 * The height comes after `...dialog` and so takes precedence over a height from there. With a
 * fixed height, the dialog keeps its size for any number of jewels, and the 12 places in 4 columns
 * make three rows.
 */
export const DiamondInlayChooseWindowSkin = skin({
  ...dialog,
  height: 600,
  parts: {
    panelBottomView,
    itemScroller: scroller({
      itemDataGrp: list({
        itemRenderer: 'DiamondInlayItem',
        layout: new GridLayout({ columns: 4, gap: 24, rowGap: 46, pad: [0, 8, 40, 8], justify: 'gaps' }),
        places: 12,
      }),
    }),
    noItemTxt: label('quiet', '背包中没有合适的首饰', centred),
  },
  layout: sheet(
    inside,
    fill(layers({}, fill(column({ frame: 'field', pad: 16 }, fill('itemScroller'))), 'noItemTxt')),
  ),
});

/**
 * The height of 112 instead of 160 cuts off the space for the name, which starts at 112 in the
 * cell. This works because the upgrade window hides the name through `setIsChoose(false)`.
 */
const jewel = part('JewelleryResolveItem', { height: 112 });
/**
 * One half of the comparison. Both halves are wrapped in `fill`, so they share the width that the
 * arrow leaves.
 */
const side = (...items: string[]) =>
  fill(column({ frame: 'field', pad: 18, gap: 8, align: 'center' }, ...items));

export const JewelleryUpgradeWIndowSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    curItem: jewel,
    curName: label('strong'),
    curPower: label('text'),
    curProp: label('text', '', { fontSize: 20 }),
    arrow: label('gain', '▶'),
    nextItem: jewel,
    nextName: label('strong'),
    nextPower: label('gain'),
    nextProp: label('gain', '', { fontSize: 20 }),
    desc: label('text'),
    num: label('text'),
    maxTxt: label('heading', '此珠已臻圆满', { fontSize: 26 }),
    replaceBtn: button('jade', '更 换'),
    upgradeBtn: button('gold', '升 级'),
  },
  layout: sheet(
    inside,
    row(
      { gap: 10, align: 'fill' },
      side('curItem', 'curName', 'curPower', 'curProp'),
      column({ justify: 'center' }, 'arrow'),
      side('nextItem', 'nextName', 'nextPower', 'nextProp'),
    ),
    row({ height: 36, gap: 6, justify: 'center' }, 'desc', 'num', 'maxTxt'),
    row({ gap: 20 }, fill('replaceBtn', 2), fill('upgradeBtn', 3)),
  ),
  states: {
    normal: { without: ['maxTxt'] },
    maxLv: { without: ['desc', 'num', 'upgradeBtn', 'arrow'] },
  },
});
