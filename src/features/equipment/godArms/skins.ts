/*
 * Describes how the god arms window looks: its four tabs, one page skin per tab, the slot and
 * choice icons, and the dialogs for choosing, resolving and viewing suits. A skin holds `parts`,
 * keyed by name, and a `layout` that arranges them by the same names as strings, so a part has to
 * be renamed in both places. The pages spread shared sets of parts (`page`, `withSuits`, `drawn`)
 * and then override single entries, which works because a later key replaces an earlier one.
 * Helpers such as `stage`, `side` and `field` build recurring pieces of layout and expect the skin
 * to supply the parts that they name. The skins are built while the module loads, so a constant
 * has to stand above the first skin that uses it.
 */
import { Feature } from '#data/features';
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import {
  bar,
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
import { resolveRow, resolveWindow } from '#player/resolving/skin';
import { tabWindowSkin } from '#ui/tabWindowSkin';
import {
  aside,
  centred,
  compared,
  dialog,
  lines,
  PAGE_WIDTH,
  panelBottomView,
  scenery,
  sheet,
} from '#ui/widgets/blocks';

/**
 * The position of a tab is also the number by which a page is opened: the tests use 0 for the
 * upgrade, 1 for the attributes, 2 for the grade and 3 for the diamonds. A tab inserted in between
 * would shift the later ones. The last tab depends on a feature of its own, `GOD_DIAMONDS`.
 */
export const GodArmsViewSkin = skin(
  tabWindowSkin(
    { label: '升级', funcId: Feature.GOD_ARMS, type: 30621 },
    { label: '洗练', funcId: Feature.GOD_ARMS, type: 30622 },
    { label: '升阶', funcId: Feature.GOD_ARMS, type: 30623 },
    { label: '镶钻', funcId: Feature.GOD_DIAMONDS, type: 30624 },
  ),
);

// Slots

const SLOT = 78;

/**
 * Eight of these slots with gaps of 10 take 8 × 78 + 7 × 10 = 694 in width. The `chosen` frame
 * reaches 3 beyond the slot on each side, which still fits into the gap of 10. It starts hidden,
 * and the state `upAndSelected` shows it, so the state name has to stay as it is. The star parts
 * also start hidden, and no state here shows them.
 */
export const GodSlotSkin = skin({
  width: SLOT,
  height: SLOT,
  parts: {
    defaultImg: image('', whole),
    equipItem: part('SingleItemView', { infoId: 8, ...untouched, ...whole }),
    gradeGrp: group(
      { left: 0, bottom: 0, ...untouched },
      { gradeTxt: label('count', '', { fontSize: 18 }) },
      row({ frame: 'pill', pad: [1, 8] }, 'gradeTxt'),
    ),
    starList: list({ visible: false, ...untouched }),
    starGrp: group({ visible: false, ...untouched }, { starNumTxt: label('count') }),
    chosen: frame('portraitChosen', { left: -3, right: -3, top: -3, bottom: -3, visible: false }),
  },
  layout: free,
  states: { up: {}, upAndSelected: { set: { chosen: { visible: true } } } },
});

const BIG = 126;
/**
 * `props` comes last, so a caller can set the position and could also replace the size of 126.
 */
const slot = (props: object) => part('EquipItemBase', { width: BIG, height: BIG, ...props });

/** Skin parts that all pages of god equipment have. */
const page = {
  equipItemList: list({
    itemRenderer: 'EquipItem_NoTip',
    itemRendererSkinName: 'GodSlotSkin',
    layout: new RowLayout({ gap: 10 }),
  }),
  curItem: slot({ horizontalCenter: 0, top: 56 }),
  emptyTxt: label('label', '穿上神装，此处便成神兵。神装可去神兵铺换得。', {
    horizontalCenter: 0,
    bottom: 14,
    ...untouched,
  }),
  helpBtn: aside('说明', 12),
};
// Positions of the equipment before and after the upgrade.
const LEFT = { horizontalCenter: -130, top: 50 };
/**
 * The offsets mirror each other around the middle. With a width of 126, the left piece covers -193
 * to -67 and the right one 67 to 193, which leaves 134 for the arrow. A larger `BIG` narrows that
 * space by the same amount.
 */
const RIGHT = { horizontalCenter: 130, top: 50 };

/**
 * The pieces reach from 50 to 176, so their middle is at 113. The arrow starts a little higher, at
 * 98, to sit about level with it. Move it together with `LEFT` and `RIGHT`.
 */
const towards = label('number', '▶', { horizontalCenter: 0, top: 98, ...untouched });
/**
 * For the pages with a suit button. The diamond page spreads the plain `page` instead, so its
 * layout must not name `collectionBtn`.
 */
const withSuits = { ...page, collectionBtn: aside('套装', 84) };

/** Only declares the types of the parts for `GodArmsPage`. Each page has its own skin. */
export const GodArmsPageSkin = skin({ parts: withSuits });

/**
 * `scenery` and `rim` are not in `page`; a skin that uses this layout has to spread `scenery(...)`
 * into its parts. Pass the same height to both calls, as the pages do with `UP_STAGE` and
 * `DRAW_STAGE`. `parts` are the names that a page adds between the current piece and the closing
 * text and button.
 */
const stage = (height: number, ...parts: string[]) =>
  layers({ height }, 'scenery', 'rim', 'curItem', ...parts, 'emptyTxt', 'helpBtn');

// Upgrade to the next equipment

const UP_STAGE = 236;

/**
 * `curItem` has to come after `...withSuits`: it replaces the centred piece with one on the left
 * and so makes room for `nextItem`. `upGroup` and `levelMax` share one layer of height 156, so the
 * view has to hide one while it shows the other. The fixed height keeps the comparison above from
 * moving when they swap.
 */
export const GodArmsUpLevelStackViewSkin = skin({
  parts: {
    ...scenery('resource/assets/res/ui/role/god_lava.png', 260, PAGE_WIDTH, UP_STAGE),
    ...withSuits,
    curItem: slot(LEFT),
    towards,
    nextItem: slot(RIGHT),
    nowTitle: label('quiet', '当前 · 基础'),
    curBasePropList: lines(),
    nowDrawnTitle: label('quiet', '当前 · 洗练'),
    curSpecialPropList: lines(),
    arrow: label('gain', '▶'),
    nextTitle: label('quiet', '升级之后 · 基础'),
    nextBasePropList: lines(),
    nextDrawnTitle: label('quiet', '升级之后 · 洗练'),
    nextSpecialPropList: lines(),
    upGroup: group(
      whole,
      {
        costView: part('CostView', { skinName: 'MaterialCostSkin' }),
        checkBox: check('连续升级'),
        getLinkBtn: button('jade', '获取材料'),
        upLevelBtn: button('gold', '升 级'),
      },
      column(
        { gap: 12, align: 'fill' },
        row({ height: 72, pad: [0, 6] }, 'costView', space(), 'checkBox'),
        row({ gap: 20 }, fill('getLinkBtn', 2), fill('upLevelBtn', 3)),
      ),
    ),
    levelMax: label('heading', '此器已臻至境', centred),
  },
  layout: column(
    { gap: 12, align: 'fill' },
    'equipItemList',
    stage(UP_STAGE, 'towards', 'nextItem', 'collectionBtn'),
    fill(
      compared(
        ['nowTitle', 'curBasePropList', 'nowDrawnTitle', 'curSpecialPropList'],
        'arrow',
        ['nextTitle', 'nextBasePropList', 'nextDrawnTitle', 'nextSpecialPropList'],
        240,
      ),
    ),
    layers({ height: 156 }, 'upGroup', 'levelMax'),
  ),
});

// Attributes

const DRAW_STAGE = 220;
/**
 * Shared by the attribute page and the grade page, so a change to the list shows in both.
 */
const drawn = { propScroller: scroller({ propList: list({ itemRenderer: 'GodArmsPropItem', gap: 8 }) }) };
/**
 * Names `propTitle`, which `drawn` does not contain. A skin that uses this field has to define the
 * title itself.
 */
const drawnField = fill(
  column({ frame: 'field', pad: [12, 18], gap: 8, align: 'fill' }, 'propTitle', fill('propScroller')),
);

/**
 * Here `curItem` keeps the centred position from `page`. It ends at 56 + 126 = 182, so a stage of
 * 220 leaves 38 below it for `emptyTxt`. Below the attributes, each cost stands in one column with
 * the button that spends it: `typeBtn` draws new kinds, `propBtn` refines the present ones.
 */
export const GodArmsPerfectionStackViewSkin = skin({
  parts: {
    ...scenery('resource/assets/res/ui/role/god_lake.png', 312, PAGE_WIDTH, DRAW_STAGE),
    ...withSuits,
    propTitle: label('quiet', '洗练属性'),
    ...drawn,
    typeCostView: part('CostView', { skinName: 'ItemCostSkin' }),
    propCostView: part('CostView', { skinName: 'ItemCostSkin' }),
    typeBtn: button('jade', '重 洗'),
    propBtn: button('gold', '淬 炼'),
  },
  layout: column(
    { gap: 14, align: 'fill' },
    'equipItemList',
    stage(DRAW_STAGE, 'collectionBtn'),
    drawnField,
    row(
      { gap: 20 },
      fill(column({ gap: 12, align: 'fill' }, 'typeCostView', 'typeBtn')),
      fill(column({ gap: 12, align: 'fill' }, 'propCostView', 'propBtn')),
    ),
  ),
});

/**
 * Of the height of 58, the bar takes 18 and the gap 6, so 34 remain for the line of text.
 * `space()` pushes the increase to the right edge. The increase starts hidden, so the view has to
 * show it.
 */
export const GodArmsPropItemSkin = skin({
  height: 58,
  parts: {
    curPropNameTxt: label('text'),
    curValueTxt: label('strong'),
    numAddGrp: group({ visible: false, ...untouched }, { numAddTxt: label('gain') }, row({}, 'numAddTxt')),
    bar: bar('barGold', { height: 18 }),
  },
  layout: column(
    { gap: 6, align: 'fill' },
    row({ gap: 10 }, 'curPropNameTxt', 'curValueTxt', space(), 'numAddGrp'),
    'bar',
  ),
});

// Grades

export const GodArmsUpGradeStackViewSkin = skin({
  parts: {
    ...scenery('resource/assets/res/ui/role/god_storm.png', 312, PAGE_WIDTH, DRAW_STAGE),
    ...withSuits,
    rateGrp: group(
      { left: 24, top: 18, ...untouched },
      { rateTitle: label('label', '成功率'), rateNumTxt: label('number') },
      row({ gap: 8 }, 'rateTitle', 'rateNumTxt'),
    ),
    propTitle: label('quiet', '洗练属性'),
    ...drawn,
    descTxt: label('strong'),
    fullTxt: label('strong', '此部位已满阶'),
    upGroup: group(
      {},
      {
        chooseTitle: label('text', '已选神装'),
        chooseNumTxt: label('strong'),
        backTitle: label('text', '失败返还神铁'),
        backNumTxt: label('strong'),
        chooseBtn: button('jade', '选择神装'),
        upGradeBtn: button('gold', '升 阶'),
      },
      column(
        { gap: 14, align: 'fill' },
        row(
          { frame: 'field', height: 60, pad: [0, 20], gap: 10 },
          'chooseTitle',
          'chooseNumTxt',
          space(),
          'backTitle',
          'backNumTxt',
        ),
        row({ gap: 20 }, fill('chooseBtn', 2), fill('upGradeBtn', 3)),
      ),
    ),
  },
  layout: column(
    { gap: 14, align: 'fill' },
    'equipItemList',
    stage(DRAW_STAGE, 'rateGrp', 'collectionBtn'),
    drawnField,
    row({ justify: 'center', height: 32 }, 'descTxt', 'fullTxt'),
    'upGroup',
  ),
  states: {
    not_full: { without: ['fullTxt'] },
    full: { without: ['descTxt', 'rateGrp', 'upGroup'] },
  },
});

// Diamonds

const side = (title: string, name: string, icons: string, texts: string) =>
  fill(
    column(
      { frame: 'field', pad: 16, gap: 10, align: 'center' },
      title,
      name,
      row({ height: 30, justify: 'center' }, icons),
      fill(row({ width: 300, align: 'start' }, fill(texts))),
    ),
  );
/**
 * The line spacing equals the gap of 8 between the basic and the special text in each scroller, so
 * the two texts read as one continuous list.
 */
const text = () => label('text', '', { lineSpacing: 8, fontSize: 22 });

/**
 * Both halves go through `side`, which gives the diamond icons a fixed row of 30. The attribute
 * texts therefore keep their place whether or not a piece has icons, and can be compared line by
 * line.
 */
export const GodArmsUpDiamondStackViewSkin = skin({
  parts: {
    ...scenery('resource/assets/res/ui/role/god_cherry.png', 260, PAGE_WIDTH, UP_STAGE),
    ...page,
    curItem: slot(LEFT),
    towards,
    nextItem: slot(RIGHT),
    curTitle: label('quiet', '当前'),
    curNameTxt: label('strong'),
    curRepeatView: part('RepeatImgView'),
    curScroller: scroller({
      curGrp: group(
        {},
        { curBasePropTxt: text(), curSpecialPropTxt: text() },
        column({ gap: 8, align: 'center' }, 'curBasePropTxt', 'curSpecialPropTxt'),
      ),
    }),
    arrow: label('gain', '▶'),
    nextTitle: label('quiet', '镶嵌之后'),
    nextNameTxt: label('strong'),
    nextRepeatView: part('RepeatImgView'),
    nextScroller: scroller({
      nextGrp: group(
        {},
        { nextBasePropTxt: text(), nextSpecialPropTxt: text() },
        column({ gap: 8, align: 'center' }, 'nextBasePropTxt', 'nextSpecialPropTxt'),
      ),
    }),
    costTxt: label('text'),
    chooseBtn: button('jade', '选择钻装'),
    composeBtn: button('gold', '镶 嵌'),
  },
  layout: column(
    { gap: 14, align: 'fill' },
    'equipItemList',
    stage(UP_STAGE, 'towards', 'nextItem'),
    fill(
      row(
        { gap: 10, align: 'fill' },
        side('curTitle', 'curNameTxt', 'curRepeatView', 'curScroller'),
        column({ justify: 'center' }, 'arrow'),
        side('nextTitle', 'nextNameTxt', 'nextRepeatView', 'nextScroller'),
      ),
    ),
    row({ height: 40, pad: [0, 6] }, 'costTxt'),
    row({ gap: 20 }, fill('chooseBtn', 2), fill('composeBtn', 3)),
  ),
});

// Windows

const inside = { gap: 20 } as const;
/**
 * The 15 places are three rows of five, so adjust `places` when `columns` changes. Five icons of
 * 92 with gaps of 12 need a width of at least 5 × 92 + 4 × 12 = 508.
 */
const pieces = scroller({
  itemList: list({
    itemRenderer: 'EquipItem_NoTip',
    itemRendererSkinName: 'GodChoiceSkin',
    layout: new GridLayout({ columns: 5, gap: 12, justify: 'gaps' }),
    places: 15,
  }),
});
const noItemTxt = label('quiet', '背包中没有可用的装备', centred);
/**
 * Puts the list and the text for an empty bag in the same area. The skin has to supply both as
 * `itemScroller` and `noItemTxt`, and the window decides when the text shows.
 */
const field = fill(layers({}, fill(column({ frame: 'field', pad: 14 }, fill('itemScroller'))), 'noItemTxt'));

/**
 * The check box only displays the selection: it is `untouched`, so a tap there counts for the
 * icon. It reaches 4 beyond the corner, less than the gap of 12 in the list, and so stays clear of
 * the next icon.
 */
export const GodChoiceSkin = skin({
  width: 92,
  height: 92,
  parts: {
    defaultImg: image('', whole),
    equipItem: part('SingleItemView', { infoId: 8, ...untouched, ...whole }),
    starList: list({ visible: false, ...untouched }),
    starGrp: group({ visible: false, ...untouched }, { starNumTxt: label('count') }),
    checkBox: check('', { right: -4, bottom: -4, width: 40, height: 40, ...untouched }),
  },
  layout: free,
});

/**
 * Used to pick the pieces that a grade upgrade consumes. `chooseBtn` fills the selection, and
 * `sureBtn` hands it to the page. The height has to follow `...dialog` to take precedence over any
 * height set there.
 */
export const GodArmsChooseWindowSkin = skin({
  ...dialog,
  height: 580,
  parts: {
    panelBottomView,
    itemScroller: pieces,
    noItemTxt,
    costTitle: label('text', '已选'),
    costTxt: label('strong'),
    backTitle: label('text', '失败返还神铁'),
    backNumTxt: label('strong'),
    chooseBtn: button('jade', '一键选择'),
    sureBtn: button('gold', '确 定'),
  },
  layout: sheet(
    inside,
    field,
    row({ gap: 10, pad: [0, 6] }, 'costTitle', 'costTxt', space(), 'backTitle', 'backNumTxt'),
    row({ gap: 20 }, fill('chooseBtn'), fill('sureBtn')),
  ),
});

/**
 * Variant for the diamond page, where one piece is picked by hand. It has no button for automatic
 * selection and no returned material, but a red text for a warning.
 */
export const GodArmsChooseWindowSkin2 = skin({
  ...dialog,
  height: 580,
  parts: {
    panelBottomView,
    itemScroller: pieces,
    noItemTxt,
    costTxt: label('text'),
    promptTxt: label('text', '', { textColor: 0xc00c0c }),
    sureBtn: button('gold', '确 定'),
  },
  layout: sheet(inside, field, row({ pad: [0, 6], height: 32 }, 'costTxt', space(), 'promptTxt'), 'sureBtn'),
});

/**
 * The first argument is the name of the row renderer. Its skin is the next constant, with the same
 * name plus `Skin`, so rename them together.
 */
export const GodArmsResolveWindowSkin = resolveWindow('GodArmsResolveWindowItem', '背包中没有神装');
export const GodArmsResolveWindowItemSkin = resolveRow({
  lvTitle: label('quiet', '等级', { fontSize: 20 }),
  lvTxt: label('quiet', '', { fontSize: 20 }),
});

/**
 * A function, because the suit view needs four of these texts, each as a part of its own.
 */
const condition = () => label('label', '', { fontSize: 20 });
/** Attribute list with two columns. */
const pairs = () =>
  list({
    itemRenderer: 'PropItemBase',
    touchEnabled: false,
    layout: new GridLayout({ columns: 2, gap: 6, justify: 'cells' }),
  });
/**
 * `as const` keeps `'tip'` and `'fill'` as literal types and `pad` as a tuple. Without it they
 * would widen to `string` and `number[]`, which a stricter options type does not accept.
 */
const entry = { frame: 'tip', pad: [16, 20], gap: 12, align: 'fill' } as const;
/**
 * Both parameters are names of parts. Inside this function, `condition` hides the helper of the
 * same name above.
 */
const heading = (name: string, condition: string) => row({}, name, space(), condition);

/** The frame is dark, so the attributes use bright colours. */
export const GodArmsSuitViewSkin = skin({
  width: 614,
  frame: 'night',
  parts: {
    panelBottomView,
    nameTxt_1: label('number'),
    descTxt_1: condition(),
    propList_1: pairs(),
    nameTxt_2: label('number'),
    descTxt_2: condition(),
    propList_2: pairs(),
    nameTxt_3: label('number'),
    activeImg: label('label', '已激活', { textColor: 0x9df0b2 }),
    descTxt_3_cur: condition(),
    propList_3_cur: pairs(),
    grp_3_next: group(
      {},
      { nextTitle: label('label', '下一级'), descTxt_3_next: condition(), propList_3_next: pairs() },
      column({ gap: 12, align: 'fill' }, heading('nextTitle', 'descTxt_3_next'), 'propList_3_next'),
    ),
  },
  layout: sheet(
    inside,
    column(entry, heading('nameTxt_1', 'descTxt_1'), 'propList_1'),
    column(entry, heading('nameTxt_2', 'descTxt_2'), 'propList_2'),
    column(
      entry,
      row({ gap: 16 }, 'nameTxt_3', 'activeImg', space(), 'descTxt_3_cur'),
      'propList_3_cur',
      'grp_3_next',
    ),
  ),
});
