/*
 * Describes how the hero window, its equipment page and the smaller windows and list cells around
 * them are built. Each skin declares its parts by name, and the layout then arranges those names,
 * while `free` leaves the parts at their own coordinates. The view classes name their skin by a
 * string and take the types of their parts from it, so renaming a part here also changes the class
 * that uses it. Item renderers and nested skins are strings too and must match a registered class
 * or an exported skin.
 */
import { Feature } from '#data/features';
import {
  button,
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
import {
  centred,
  dialog,
  header,
  PAGE_WIDTH,
  panelBottomView,
  scenery,
  sheet,
  stage,
  wrapped,
} from '#ui/widgets/blocks';

/**
 * The tabs belong to the pages of RoleView by position: 0 is EquipView, 1 AvatarTrainStackView, 2
 * PromoteStackView and 3 TalentStackView. Moving or inserting a tab needs the same change in the
 * list of pages there.
 */
export const RoleViewSkin = skin({
  width: 730,
  height: 974,
  parts: {
    panelBottomView: header,
    tabBar: tabs(
      [
        { label: '装备', funcId: 10010, type: 30101, index: 0 },
        { label: '化身', funcId: Feature.AVATAR_TRAINING, type: 31200, index: 1 },
        { label: '修行', funcId: 10061, type: 31099, index: 2 },
        { label: '天赋', funcId: 1001, type: 31299, index: 3 },
      ],
      { itemRenderer: 'TabBarItem1', needSelection: false },
    ),
    viewStack: group({ touchEnabled: false }),
  },
  layout: column(
    {},
    'panelBottomView',
    space(12),
    row({ pad: [0, 12] }, fill('tabBar')),
    fill(column({ frame: 'paper', pad: 18 }, fill('viewStack'))),
  ),
});

// Equipment page

const HEIGHT = 436;
/** Height of the hidden part at the top of the background picture, in pixels. */
const HIDDEN = 100;

/**
 * One fixed width keeps the three buttons equal whatever their text: 3 × 98 plus two gaps of 4
 * gives a row of 302 pixels, centred at the bottom of the picture.
 */
const way = (text: string) => button('pillButton', text, { width: 98 });

/**
 * The upper group has a fixed size, and its parts sit at coordinates over the background picture.
 * Below it, a column stacks the level row, the links, the spirit slots and the two buttons. The
 * effect group has no size of its own: it marks a point 24 pixels left of the centre and 372 from
 * the top, where effects are put. The experience text is layered over its bar, so both share one
 * place in the row.
 */
export const EquipViewSkin = skin({
  parts: {
    heroGrp: group(
      { width: PAGE_WIDTH, height: HEIGHT },
      {
        roleBg: scenery('', HIDDEN, PAGE_WIDTH, HEIGHT).scenery,
        rim: frame('portrait', whole),
        effect: group({ horizontalCenter: -24, top: 372, width: 0, height: 0, ...untouched }),
        rect: group({ horizontalCenter: 0, top: 60, width: 300, height: 310 }),
        powerNumView: part('PowerNumView', { horizontalCenter: 0, top: 18, ...untouched }),
        normalEquipList: list({
          itemRenderer: 'RoleEquipItem',
          touchEnabled: false,
          virtual: false,
          ...whole,
        }),
        // Invisible, because the main interface already has a button for diamonds.
        diamondBtn: button('pillButton', '', { width: 0, alpha: 0, ...untouched }),
        boxItem: part('EquipItemBase', { width: 72, height: 72, horizontalCenter: 170, bottom: 110 }),
        boxTxt: label('bar', '宝盆', { horizontalCenter: 170, bottom: 82, ...untouched }),
        waysGrp: group(
          { horizontalCenter: 0, bottom: -4 },
          {
            rebirthBtn: way('转生'),
            yinYangBtn: way('阴阳'),
            runeBtn: way('符文'),
          },
          row({ gap: 4 }, 'rebirthBtn', 'yinYangBtn', 'runeBtn'),
        ),
      },
      free,
    ),
    levelTitle: label('quiet', '等级', { fontSize: 24 }),
    lvTxt: label('heading', '', { fontSize: 40 }),
    expBar: part('ProgressBar', { skinName: 'RoleExpBarSkin' }),
    expTxt: label('bar', '', centred),
    upLevelBtn: button('jade', '升 级', { width: 160 }),
    tweenListView: part('TweenListView', { skinName: 'EquipEntryListSkin', isHideBtn: true }),
    spiritEquipList: list({ itemRenderer: 'SpiritSlotItem', itemRendererSkinName: 'SpiritSlotItemSkin3' }),
    lookBtn: button('jade', '属 性'),
    autoWearEquipBtn: button('gold', '一键穿戴'),
  },
  layout: column(
    { gap: 8, align: 'fill' },
    'heroGrp',
    row(
      { gap: 14, pad: [0, 0, 0, 14], height: 72 },
      'levelTitle',
      'lvTxt',
      fill(layers({ height: 34 }, fill('expBar'), 'expTxt')),
      'upLevelBtn',
    ),
    'tweenListView',
    row({ justify: 'center' }, 'spiritEquipList'),
    space(),
    row({ gap: 20 }, fill('lookBtn', 2), fill('autoWearEquipBtn', 3)),
  ),
});

/**
 * The thumb is fixed at the left, top and bottom but has neither a right edge nor a width, which
 * leaves its length free to show the progress. With margins of 2 in a height of 34 it is 30 pixels
 * high.
 */
export const RoleExpBarSkin = skin({
  height: 34,
  frame: 'barBack',
  parts: { thumb: frame('barGold', { left: 2, top: 2, bottom: 2 }) },
  layout: free,
});

/**
 * The item takes no touches itself, because the tip is attached to the whole cell. The effect
 * group without size lies at 50, 50, the middle of the 100 × 100 cell, so the light is centred on
 * the piece.
 */
export const RoleEquipItemSkin = skin({
  width: 100,
  height: 100,
  parts: {
    equipItem: part('EquipItem_NoTip', { ...whole, ...untouched }),
    levelTxt: label('bar', '', { right: 14, top: 5 }),
    effect: group({ left: 50, top: 50, width: 0, height: 0, ...untouched }),
  },
  layout: free,
});

/** List of links. Six of them are visible at the same time, with an arrow at each end. */
export const EquipEntryListSkin = skin({
  height: 94,
  parts: {
    scroller: scroller({ itemList: list() }, whole),
    leftBtn: part('Button', { skinName: 'PageButtonSkin', label: '‹', left: 0, top: 16 }),
    rightBtn: part('Button', { skinName: 'PageButtonSkin', label: '›', right: 0, top: 16 }),
  },
  layout: free,
});

/**
 * The icon is centred by its numbers: 10 + 66 leaves 10 of the width of 86. It ends at 2 + 66 =
 * 68, exactly where the title begins, so a larger icon would run into the text. The red point
 * starts hidden and has to be switched on from outside.
 */
export const EquipEntryListItemSkin = skin({
  width: 86,
  height: 94,
  parts: {
    icon: image('', { width: 66, height: 66, left: 10, top: 2 }),
    titleTxt: label('quiet', '', { horizontalCenter: 0, top: 68 }),
    redPrompt: part('RedPointView', { right: 4, top: 2, visible: false }),
  },
  layout: free,
});

// Other windows

const inner = { gap: 20, align: 'center' } as const;

/**
 * The height must come after the spread of `dialog`, because the later key wins. The list lies
 * inside the scroller, yet RoleAttView reaches it directly as `attList`.
 */
export const RoleAttViewSkin = skin({
  ...dialog,
  height: 700,
  parts: {
    panelBottomView,
    attScroller: scroller({ attList: list({ itemRenderer: 'RoleAttItem', touchEnabled: false }) }),
  },
  layout: sheet(inner, fill(column({}, fill('attScroller')))),
});

/**
 * The background is a layer beneath the texts and takes no part in their row, so RoleAttItem can
 * hide it without moving the name at the left or the value at the right.
 */
export const RoleAttItemSkin = skin({
  height: 52,
  parts: { prop_bg: frame('field', whole), propName: label('text'), prop_total: label('strong') },
  layout: layers({}, 'prop_bg', row({ pad: [0, 24], justify: 'between' }, 'propName', 'prop_total')),
});

/**
 * Made once, because the picture and the rim of the skin below both come from it. Its 550 by 300
 * is repeated there as the size of the layers that hold them, so the two have to change together.
 */
const heroStage = stage(550, 300, 230);

/**
 * The skill list is laid out 680 wide and then scaled: 680 × 0.8 = 544, which with the left offset
 * of 3 ends at 547 and so fits the group's 550. The effect group is kept out of the layout and
 * stays at its own coordinates, so it takes no room in the sheet.
 */
export const HeroSkillWindowViewSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    bg: heroStage.bgImg,
    rim: heroStage.rim,
    effect: group({ left: 306, top: 330, width: 0, height: 0, inLayout: false, ...untouched }),
    qualityView: part('QualityView'),
    nameTxt: label('heading'),
    lvTitle: label('quiet', '阶数'),
    lvTxt: label('strong'),
    propList: list({ itemRenderer: 'PropItemBase', touchEnabled: false }),
    // Group with room for six skills side by side.
    skillGrp: group(
      { width: 550, height: 88 },
      { skillList: list({ itemRenderer: 'SkillIconItem2', left: 3, width: 680, scaleX: 0.8, scaleY: 0.8 }) },
      free,
    ),
    skillTxt: label('strong'),
    descTxt: label('text', '', wrapped),
  },
  layout: sheet(
    inner,
    layers({ width: 550, height: 300 }, 'bg', 'rim'),
    row({ gap: 12 }, 'qualityView', 'nameTxt', 'lvTitle', 'lvTxt'),
    'propList',
    'skillGrp',
    column({ frame: 'field', pad: 18, gap: 8, align: 'fill' }, 'skillTxt', 'descTxt'),
  ),
});

/**
 * A function and not a constant, so that the two lists of the skin below don't share one part
 * object.
 */
const attributes = () => list({ itemRenderer: 'PropItemBase', touchEnabled: false });

/** The frame is dark, so the attributes use bright colours. */
export const HeroInfoTipsViewSkin = skin({
  width: 614,
  frame: 'night',
  parts: {
    panelBottomView,
    heroTxt: label('label'),
    itemList1: attributes(),
    allHeroTxt: label('label'),
    itemList2: attributes(),
  },
  layout: sheet({ ...inner, align: 'start' }, 'heroTxt', 'itemList1', 'allHeroTxt', 'itemList2'),
  states: { 1: {}, 2: { without: ['allHeroTxt', 'itemList2'] } },
});

/**
 * The name starts at 106, below the cell's height of 100, so whatever holds these cells must leave
 * room under them. The icon and the goods item cover the same area. The frame for the chosen state
 * has a group of its own, which lets it be shown or hidden as one.
 */
export const EquipTalismanItemViewSkin = skin({
  width: 100,
  height: 100,
  parts: {
    icon: image('', whole),
    goodsItem: part('SingleItemView', { infoId: 8, ...whole }),
    levelGroup: group({ right: 8, bottom: 5, ...untouched }, { lvTxt: label('count') }),
    checkBox: frame('boxChosen', { width: 28, height: 28, right: 4, top: 4 }),
    upPowerFlag: label('gain', '↑', { left: 6, top: 4 }),
    selectGroup: group(whole, { chosenImg: frame('portraitChosen', whole) }, free),
    downGroup: group({ left: 0, right: 0, bottom: 0 }),
    nameTxt: label('quiet', '', { horizontalCenter: 0, top: 106 }),
  },
  layout: free,
});
