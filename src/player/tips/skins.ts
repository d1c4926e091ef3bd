/*
 * Describes the look of the tips and reward windows as data. A skin declares parts under names,
 * then arranges those names in a layout, and may add states that change or drop parts. Views and
 * rows name their skin with a string and reach its parts by their keys, so a key has to match in
 * the layout, in the states and in the code that fills it. The item tips are built from shared
 * pieces by object spread, where a later key wins. These pieces are constants that are read while
 * the module loads, so they must stand above the skins that use them.
 */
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
import { column, fill, free, type LayoutSpec, layers, part, row, skin } from '#platform/kit/skin';
import { dialog, panelBottomView, sheet, wrapped } from '#ui/widgets/blocks';

/** Frame of all tips. It is dark, so names and attributes use bright colours. */
const tip = { width: 614, frame: 'night' } as const;
/**
 * Options for the main column of a tip. `Tips_ChooseItemWindowViewSKin` spreads them and then sets
 * `gap: 24`, which replaces the 20 here because it comes later.
 */
const inner = { gap: 20, align: 'center' } as const;
const power = part('PowerNumView');
const line = () => frame('field', { height: 2, fillsWidth: true });
/**
 * Takes the names of two parts, not the parts themselves, so the group that uses this row must
 * declare both.
 */
const pair = (left: string, right: string) => row({ gap: 24, justify: 'center' }, left, right);

/** Row with a title and a value. Both are hidden together. */
const fact = <const N extends string>(title: string, name: N) =>
  group(
    {},
    { [`${name}Title`]: label('small', title, { fontSize: 22 }), [name]: label('bright') } as Record<
      N,
      ReturnType<typeof label>
    >,
    row({ gap: 12 }, `${name}Title`, name),
  );

/**
 * Parts shared by the item tips. `fact` makes two labels from one name: `fact('拥有', 'numTxt')`
 * gives `numTxtTitle` with the fixed text, and `numTxt`, which is empty until code fills it.
 * `effect` has no size and is outside the layout, so it marks a fixed point at 84, 116 and moves
 * none of the rows.
 */
const itemParts = {
  panelBottomView,
  effect: group({ width: 0, height: 0, left: 84, top: 116, inLayout: false }),
  goodsItem: part('SingleItemView', { infoId: 8, width: 104, height: 104 }),
  numGrp: fact('拥有', 'numTxt'),
  levelGrp: fact('需要等级', 'lvTxt'),
  powerNumView: power,
  descTxt: label('bright', '', wrapped),
  expireTimeTxt: label('lackBright', '', { fontSize: 20, fillsWidth: true }),
  getWayGrp: group(
    { fillsWidth: true },
    { getWayTitle: label('label', '获取途径'), getWayTxt: label('bright', '', { ...wrapped, fontSize: 22 }) },
    column({ gap: 8, align: 'start' }, 'getWayTitle', 'getWayTxt'),
  ),
} as const;

/**
 * Layout for the tip of an item: the icon with several rows beside it, then the description, the expiry date, and
 * further parts.
 */
const explained = (facts: readonly LayoutSpec[], ...more: LayoutSpec[]) =>
  sheet(
    inner,
    row({ gap: 20 }, 'goodsItem', fill(column({ gap: 8, align: 'start' }, ...facts))),
    'descTxt',
    'expireTimeTxt',
    ...more,
  );
/**
 * Rows beside the icon, from top to bottom. Tips that need other rows there pass their own list or
 * build their own sheet.
 */
const itemFacts = ['powerNumView', 'numGrp', 'levelGrp'] as const;
/**
 * Neither state changes a part, so a tip looks the same in both.
 */
const itemStates = { normal_state: {}, rare_state: {} };

/**
 * The plain item tip, without buttons. The tips that follow mostly keep this arrangement and pass
 * more names to `explained`, which puts them below the expiry date in the given order.
 */
export const ItemBaseTipSkin = skin({
  ...tip,
  parts: itemParts,
  layout: explained(itemFacts, 'getWayGrp'),
  states: itemStates,
});

/**
 * Controls for using or destroying an item, shared by the tips for usable items and for boxes.
 * They are nested in one group, so the outer layout names only `useGrp`, and hiding this group
 * hides the line, the number stepper, the limit text and both buttons together.
 */
const useParts = {
  useGrp: group(
    { fillsWidth: true },
    {
      line: line(),
      stepNumView: part('StepNumView', { skinName: 'StepNumDarkSkin' }),
      numLimitTxt: label('small'),
      destoryBtn: button('jade', '销 毁', { width: 220 }),
      useBtn: button('gold', '使 用', { width: 220 }),
    },
    column(
      { gap: 16 },
      'line',
      row({ justify: 'center' }, 'stepNumView'),
      row({ justify: 'center' }, 'numLimitTxt'),
      pair('destoryBtn', 'useBtn'),
    ),
  ),
} as const;

export const ItemUseTipSkin = skin({
  ...tip,
  parts: { ...itemParts, ...useParts },
  layout: explained(itemFacts, 'getWayGrp', 'useGrp'),
  states: itemStates,
});

/**
 * Adds the contents of the box between the expiry date and the ways to get the item. The title
 * declared in `parts` says that the player gets one of the items shown, which suits
 * `random_state`, so that state is empty. `nonrandom_state` replaces the text with one that says
 * the items are certain. These two states stand in place of `itemStates`, so `normal_state` and
 * `rare_state` aren't declared for this skin.
 */
export const ItemBoxTipSkin = skin({
  ...tip,
  parts: {
    ...itemParts,
    boxTitle: label('label', '打开可获得以下其中一种'),
    boxScroller: scroller({ itemList: list({ itemRenderer: 'SingleItemView' }) }, { maxHeight: 330 }),
    ...useParts,
  },
  layout: explained(
    itemFacts,
    'boxTitle',
    layers({ frame: 'tip' }, column({ pad: 10 }, 'boxScroller')),
    'getWayGrp',
    'useGrp',
  ),
  states: { random_state: {}, nonrandom_state: { set: { boxTitle: { text: '打开必定获得' } } } },
});

/**
 * This `useGrp` has the same name as the one in `useParts` but contains only `useBtn`. Code that
 * handles both tips can't count on a number stepper, a limit text or a destroy button here.
 */
export const ItemResolveTipSkin = skin({
  ...tip,
  parts: {
    ...itemParts,
    useGrp: group(
      { fillsWidth: true },
      { useBtn: button('gold', '分 解', { width: 260 }) },
      row({ justify: 'center' }, 'useBtn'),
    ),
  },
  layout: explained(itemFacts, 'getWayGrp', 'useGrp'),
  states: itemStates,
});

/**
 * The rows beside the icon differ from `itemFacts`: the power is a plain label, `powerTxt`, and
 * the quality follows it. The button is a direct part of the skin, so the row that centres it is
 * written in the layout itself.
 */
export const ItemJewelleryTipSkin = skin({
  ...tip,
  parts: {
    ...itemParts,
    qualityTxt: label('bright', '', { fontSize: 22 }),
    powerTxt: label('number'),
    inlayBtn: button('gold', '镶 嵌', { width: 260 }),
  },
  layout: explained(
    ['powerTxt', 'qualityTxt', 'numGrp', 'levelGrp'],
    'getWayGrp',
    row({ justify: 'center' }, 'inlayBtn'),
  ),
  states: itemStates,
});

/** Tip with a figure above the description. */
export const ItemActivationTipSkin = skin({
  ...tip,
  parts: {
    ...itemParts,
    bustGrp: group(
      { fillsWidth: true, ...untouched },
      { bustContainer: group({ width: 0, height: 0, horizontalCenter: 0 }) },
      layers({ frame: 'picture' }),
    ),
    addPowerGrp: group(
      {},
      { addPowerTitle: label('number', '激活战力+'), addPowerTxt: label('number') },
      row({ gap: 0 }, 'addPowerTitle', 'addPowerTxt'),
    ),
  },
  layout: sheet(
    inner,
    'bustGrp',
    'addPowerGrp',
    row({ gap: 20 }, 'goodsItem', fill(column({ gap: 8, align: 'start' }, 'numGrp', 'levelGrp'))),
    'descTxt',
    'expireTimeTxt',
    'getWayGrp',
  ),
  states: itemStates,
});

/**
 * Declares its own parts instead of spreading `itemParts`, because the icon is a different
 * component and attribute lists take the place of the description. The titles made by `fact` are
 * `equipPartTxtTitle` and `needGradeTxtTitle`, after the labels and not after the groups.
 */
export const ItemPromoteEquipTipSkin = skin({
  ...tip,
  parts: {
    panelBottomView,
    goodsItem: part('GoodsItem_PromoteEquip', {
      showTip: false,
      currentState: 'none_state',
      width: 104,
      height: 104,
    }),
    powerNumView: power,
    equipPartGrp: fact('部位', 'equipPartTxt'),
    needGradeGrp: fact('需要', 'needGradeTxt'),
    typeTxt: label('bright', '', wrapped),
    baseTitle: label('label', '基础属性'),
    basePropList: list({ itemRenderer: 'PropItemBase' }),
    specialTitle: label('label', '特殊属性'),
    specialPropList: list({ itemRenderer: 'PropItemBase' }),
  },
  layout: explainedEquip(),
});

/**
 * Must remain a function declaration: these are hoisted, so the skin above can call it while the
 * module loads. A `const` arrow function in this place would throw a ReferenceError at that call.
 * `inner`, which is read during the call, has to be defined before the skin.
 */
function explainedEquip() {
  return sheet(
    inner,
    row(
      { gap: 20 },
      'goodsItem',
      fill(column({ gap: 8, align: 'start' }, 'powerNumView', 'equipPartGrp', 'needGradeGrp')),
    ),
    'typeTxt',
    column({ gap: 8 }, 'baseTitle', 'basePropList'),
    column({ gap: 8 }, 'specialTitle', 'specialPropList'),
  );
}

/**
 * Builds part names from a prefix: 'lv' gives `lvNameTxt` and `lvTxt`, 'level' gives
 * `levelNameTxt` and `levelTxt`. Unlike `fact`, it returns only the row, so the skin has to
 * declare the four labels itself.
 */
const equipFact = (name: 'lv' | 'level') => row({ gap: 12 }, `${name}NameTxt`, `${name}Txt`);

/**
 * Only the attribute groups are in the scroller, which is limited to a height of 520. The header,
 * the experience bar, the function icons and the buttons stay in place while the player scrolls.
 * `suitTitleBg` shares a box of 110 by 110 with the icon, so a new icon size must be set in both
 * places. The labels and buttons have no text here, so code must supply it.
 */
export const ItemEquipTipSkin = skin({
  ...tip,
  parts: {
    panelBottomView,
    effect: group({ width: 0, height: 0, left: 87, top: 130, inLayout: false }),
    goodsItem: part('EquipItem_NoTip', { width: 110, height: 110, ...untouched }),
    powerNumView: power,
    equipPartTxt: label('bright', '', { bold: true }),
    typeTxt: label('small', '', { fontSize: 22 }),
    lvNameTxt: label('small', '', { fontSize: 22 }),
    lvTxt: label('bright', '', { fontSize: 22 }),
    levelNameTxt: label('small', '', { fontSize: 22 }),
    levelTxt: label('bright', '', { fontSize: 22 }),
    suitTitleBg: frame('portraitChosen', whole),
    expGrp: group({ fillsWidth: true }, { expBar: bar('barGold') }, column({}, 'expBar')),
    scroller: scroller({ propGrpList: list({ itemRenderer: 'PropGrpItem', gap: 16 }) }, { maxHeight: 520 }),
    funcIconList: list({ itemRenderer: 'TipFuncIcon' }),
    btnGrp: group({}, { linkBtn: button('jade', '', { width: 260 }) }, row({}, 'linkBtn')),
    upStarGrp: group(
      {},
      {
        costView: part('CostView', { skinName: 'CostLineBrightSkin' }),
        upStarBtn: button('gold', '', { width: 260 }),
      },
      column({ gap: 10 }, 'costView', 'upStarBtn'),
    ),
  },
  layout: sheet(
    inner,
    row(
      { gap: 20 },
      layers({ width: 110, height: 110 }, 'goodsItem', 'suitTitleBg'),
      fill(
        column(
          { gap: 6, align: 'start' },
          'powerNumView',
          row({ gap: 14 }, 'equipPartTxt', 'typeTxt'),
          equipFact('lv'),
          equipFact('level'),
        ),
      ),
    ),
    'expGrp',
    'scroller',
    'funcIconList',
    'btnGrp',
    'upStarGrp',
  ),
  states: { state_1: {}, state_2: {} },
});

/**
 * The title is an image like the icon, not a label, so it needs a picture for its text. The
 * heights add up to 76 + 4 + 28 = 108, which just fits into 110.
 */
export const TipFuncIconSkin = skin({
  width: 100,
  height: 110,
  parts: {
    icon: image('', { width: 76, height: 76 }),
    title: image('', { height: 28 }),
  },
  layout: column({ gap: 4 }, 'icon', 'title'),
});

/** Line for an attribute of a cameo, on a dark background. */
export const HeroEquipsCameoItemSkin = skin({
  height: 34,
  parts: {
    icon: image('diamond_icon_4', { width: 26, height: 26 }),
    propTxt: label('bright', '', { fontSize: 22 }),
  },
  layout: row({ gap: 10 }, 'icon', 'propTxt'),
});

/**
 * `itemList` and `openBtn` lie in the same box of 526 by 279, which repeats the size of the list,
 * so change both together. The button is centred there: at 190 by 78, its left edge is at (526 -
 * 190) / 2 = 168. The help and close buttons are outside the layout, and their negative offsets
 * let them stick out over the edge. The log has a fixed height, so a longer log scrolls and the
 * window keeps its size.
 */
export const ItemBoxDropTipSkin = skin({
  width: 614,
  frame: 'night',
  parts: {
    titleDisplay: label('title', '开启宝箱', { fontSize: 34 }),
    helpBtn: button('round', '?', { width: 56, height: 56, left: -14, top: 4, inLayout: false }),
    closeBtn: button('close', '', { width: 72, right: -20, top: -20, inLayout: false }),
    itemList: list({
      itemRenderer: 'ItemBoxDropItem',
      itemRendererSkinName: 'ItemBoxCellSkin',
      width: 526,
      height: 279,
    }),
    openBtn: part('Button', { skinName: 'ItemBoxOpenSkin', horizontalCenter: 0, verticalCenter: 0 }),
    checkBox: check('跳过动画', { textStyle: 'bright' }),
    logTitle: label('small', '开出的宝物', { fontSize: 20 }),
    scroller: scroller(
      {
        logGroup: group(
          { fillsWidth: true },
          { logTxt: label('bright', '', wrapped) },
          column({ pad: 14 }, 'logTxt'),
        ),
      },
      { height: 170 },
    ),
  },
  layout: sheet(
    {
      title: row({ frame: 'titleBar', width: 320, height: 66, justify: 'center' }, 'titleDisplay'),
      gap: 22,
      align: 'center',
    },
    layers({ width: 526, height: 279 }, 'itemList', 'openBtn'),
    'checkBox',
    column({ gap: 8, align: 'fill' }, 'logTitle', column({ frame: 'tip', align: 'fill' }, 'scroller')),
  ),
});

/**
 * Cell for the list in `ItemBoxDropTipSkin`, which names it in `itemRendererSkinName`. The `up`
 * state drops `light`, so the bright frame appears only on a selected cell. The frame reaches 4
 * beyond each side, so it measures 88 by 88 around a cell of 80.
 */
export const ItemBoxCellSkin = skin({
  width: 80,
  height: 80,
  parts: {
    singleItemView: part('SingleItemView', { infoId: 6, ...whole }),
    light: frame('portraitChosen', { left: -4, right: -4, top: -4, bottom: -4 }),
  },
  layout: free,
  states: { up: { without: ['light'] }, upAndSelected: {} },
});

/**
 * Skin of `openBtn` in `ItemBoxDropTipSkin`, which refers to it by name. The icon stands on the
 * left, with the caption above the number on its right.
 */
export const ItemBoxOpenSkin = skin({
  width: 190,
  height: 78,
  frame: 'gold',
  parts: {
    iconImg: image('', { width: 60, height: 60 }),
    openTxt: label('gold', '开 启', { fontSize: 26 }),
    numTxt: label('gold', '', { fontSize: 20 }),
  },
  layout: row({ gap: 10, justify: 'center' }, 'iconImg', column({ justify: 'center' }, 'openTxt', 'numTxt')),
});

/**
 * Text block shared by the skill tip and the buff tip. `wrapped` is spread first so that the font
 * size or weight written after it takes effect. The title and the text for the next level are in
 * `nextGrp`, so one switch hides both, for example at the highest level.
 */
const described = {
  descGrp: group(
    { fillsWidth: true },
    {
      descTxt: label('bright', '', wrapped),
      unlockTxt: label('lackBright', '', { ...wrapped, fontSize: 22 }),
      conditionTxt: label('small', '', { ...wrapped, fontSize: 22 }),
      nextGrp: group(
        { fillsWidth: true },
        {
          nextTitle: label('label', '下一级'),
          nextDescTxt: label('gainBright', '', { ...wrapped, bold: false }),
        },
        column({ gap: 8 }, 'nextTitle', 'nextDescTxt'),
      ),
    },
    column({ gap: 16 }, 'descTxt', 'unlockTxt', 'conditionTxt', 'nextGrp'),
  ),
} as const;

/**
 * The order on the screen comes from the layout, not from `parts`: the level is above the type
 * although it is declared after it.
 */
export const SkillTipSkin = skin({
  ...tip,
  parts: {
    panelBottomView,
    skillIconItem: part('SkillIconItem', { showTip: false, width: 96, height: 96 }),
    typeTxt: label('bright'),
    levelTxt: label('number'),
    ...described,
  },
  layout: sheet(
    inner,
    row({ gap: 20 }, 'skillIconItem', column({ gap: 8, align: 'start' }, 'levelTxt', 'typeTxt')),
    'descGrp',
  ),
});

export const BuffTipSkin = skin({
  ...tip,
  parts: {
    panelBottomView,
    buffIconItem: part('BuffIconItem', {
      showTip: false,
      skinName: 'BuffIconItem_skin1',
      width: 96,
      height: 96,
    }),
    qualityTxt: label('bright'),
    lvlGrp: group({}, { lvlTxt: label('number') }, row({}, 'lvlTxt')),
    ...described,
  },
  layout: sheet(
    inner,
    row({ gap: 20 }, 'buffIconItem', column({ gap: 8, align: 'start' }, 'lvlGrp', 'qualityTxt')),
    'descGrp',
  ),
});
/**
 * The same object under a second name, so a change to `BuffTipSkin` affects both. To make them
 * differ, this has to become a skin of its own.
 */
export const PromoteBuffTipSkin = BuffTipSkin;

/**
 * Refers to a part by name, so a skin that uses this layout must declare `rewardScroller`.
 */
const rewards = column({ frame: 'field', pad: 14, align: 'fill' }, 'rewardScroller');

/**
 * `CommonRewardPreView` fills `itemList` and gives it a grid of four columns. If it finds no items
 * for the IDs, the list is empty and `emptyText` is shown.
 */
export const RewardPreViewSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    rewardScroller: scroller(
      { itemList: list({ itemRenderer: 'SingleItemView', emptyText: '本次没有奖励' }) },
      { maxHeight: 620 },
    ),
  },
  layout: sheet(inner, rewards),
});

export const ItemDeViewSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    goodsItem1: part('SingleItemView', { infoId: 3, width: 110, height: 110 }),
    arrow: label('gain', '▶'),
    goodsItem2: part('SingleItemView', { infoId: 3, width: 110, height: 110 }),
    descTxt: label('text', '', { align: 'center', wrap: true, fillsWidth: true }),
    deBtn: button('gold', '分 解', { width: 260 }),
  },
  layout: sheet(
    inner,
    row({ gap: 40, justify: 'center', pad: [14, 0] }, 'goodsItem1', 'arrow', 'goodsItem2'),
    'descTxt',
    'deBtn',
  ),
});

/**
 * The states make the button and the "taken" text exclude each other. `RewardPreviewTips` chooses
 * the state from `hasGet`: true gives `hasGet`, which drops `sureBtn`, while false or a missing
 * value gives `normal`, which drops `hasGetTxt`.
 */
export const RewardPreviewTipsSkin = skin({
  ...tip,
  parts: {
    panelBottomView,
    rewardScroller: scroller(
      { list: list({ itemRenderer: 'SingleItemView' }) },
      { maxHeight: 480, fillsWidth: false },
    ),
    sureBtn: button('gold', '领 取', { width: 260 }),
    hasGetTxt: label('gainBright', '已领取'),
  },
  layout: sheet(
    inner,
    layers({ frame: 'tip' }, column({ pad: 14 }, 'rewardScroller')),
    'sureBtn',
    'hasGetTxt',
  ),
  states: { normal: { without: ['hasGetTxt'] }, hasGet: { without: ['sureBtn'] } },
});

/** `c_bg` is the visible window. A tap outside `c_bg` closes it. */
export const Tips_ChooseItemWindowViewSKin = skin({
  parts: {
    c_bg: frame('night', whole),
    titleBg: frame('titleBar', whole),
    titleDisplay: label('title', '选择一件', { fontSize: 34, horizontalCenter: 0, verticalCenter: 0 }),
    itemList: list({ itemRenderer: 'Tips_ChooseItemWindowView', fillsWidth: false }),
    sureBtn: button('gold', '确 定', { width: 260 }),
  },
  layout: layers(
    { width: 614 },
    'c_bg',
    sheet(
      { title: layers({ width: 320, height: 66 }, 'titleBg', 'titleDisplay'), ...inner, gap: 24 },
      'itemList',
      'sureBtn',
    ),
  ),
});

/**
 * The padding leaves 130 - 2 * 12 = 106 for the icon of 100. `ground` isn't in the column, so it
 * covers the whole cell as a background, and a selected cell differs only in the frame of this
 * part.
 */
export const Tips_ChooseItemItemViewSKin = skin({
  width: 130,
  parts: {
    ground: frame('tip', whole),
    goodsItem: part('SingleItemView', { width: 100, height: 100, touchChildren: false }),
    itemName: label('small', '', { align: 'center' }),
  },
  layout: column({ pad: 12, gap: 8 }, 'goodsItem', 'itemName'),
  states: { up: {}, upAndSelected: { set: { ground: { frame: 'portraitChosen' } } } },
});

/**
 * The row in `rows.ts` writes the name and the value into this single label.
 */
export const PropComparePropItemSkin = skin({
  height: 40,
  parts: { propTxt: label('text') },
  layout: row({ pad: [0, 12] }, 'propTxt'),
});
