/*
 * Describes the look of the talisman pages, the soul window, the cells and the tips. Each skin
 * names its parts, arranges them in a layout and may define states that leave parts out or change
 * them. The views take their part types from these skins with `PartsOf` and switch states through
 * `currentState`, so a renamed part or state must be renamed in its view too. Layouts refer to
 * parts by name as well. Small functions build the blocks that several skins share.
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
import { column, fill, free, type LayoutSpec, layers, part, row, skin, space } from '#platform/kit/skin';
import { tabWindowSkin } from '#ui/tabWindowSkin';
import {
  aside,
  centred,
  compared,
  header,
  INGOTS_FOR_LACK,
  lines,
  PAGE_WIDTH,
  panelBottomView,
  sheet,
  stage,
} from '#ui/widgets/blocks';

/**
 * Height of the area with the large picture. `slots` and `slotsLayout` both use it, so that the
 * background and the layers over it stay equally high.
 */
const STAGE = 300;
/**
 * Width of a cell. Five slots with gaps of 12 need 5 × 124 + 4 × 12 = 668.
 */
const CELL = 124;
/**
 * Size of the picture in a cell. It leaves (124 − 96) / 2 = 14 on each side. The red point is
 * placed at 14 − 4 = 10 from the right edge and so juts out 4 beyond the picture. The selection
 * frame is 96 + 6 = 102 wide and starts at 1 instead of 4, which gives a margin of 3 all around.
 */
const PICTURE = 96;

/**
 * The labels mean wear, identify, upgrade and dismantle. All four tabs name the same feature.
 */
export const TalismanMainViewSkin = skin(
  tabWindowSkin(
    { label: '佩戴', funcId: Feature.TALISMANS, type: 30301 },
    { label: '鉴定', funcId: Feature.TALISMANS, type: 30309 },
    { label: '升级', funcId: Feature.TALISMANS, type: 30314 },
    { label: '分解', funcId: Feature.TALISMANS },
  ),
);

/** Cell of a talisman. The cell classes hide the parts that they don't use. */
export const TalismanItemSkin = skin({
  width: CELL,
  height: 130,
  parts: {
    icon: image('', { horizontalCenter: 0, top: 4, width: PICTURE, height: PICTURE, ...untouched }),
    goodsItem: part('SingleItemView', {
      infoId: 8,
      horizontalCenter: 0,
      top: 4,
      width: PICTURE,
      height: PICTURE,
      ...untouched,
    }),
    levelGroup: group(
      { right: 18, top: 70, ...untouched },
      { lvTxt: label('count') },
      row({ justify: 'end' }, 'lvTxt'),
    ),
    checkBox: check('', { right: 3, top: 0, scaleX: 0.6, scaleY: 0.6, ...untouched }),
    upPowerFlag: label('gainBright', '▲', { left: 20, top: 8, ...untouched }),
    chosen: frame('portraitChosen', {
      horizontalCenter: 0,
      top: 1,
      width: PICTURE + 6,
      height: PICTURE + 6,
      visible: false,
      ...untouched,
    }),
    redPrompt: part('RedPointView', { right: (CELL - PICTURE) / 2 - 4, top: 0, visible: false }),
    selectGroup: group(
      { ...whole, ...untouched },
      {
        chosenImg: frame('portraitChosen', {
          horizontalCenter: 0,
          top: 1,
          width: PICTURE + 6,
          height: PICTURE + 6,
        }),
      },
      free,
    ),
    downGroup: group({ left: 0, right: 0, bottom: 0 }),
    nameTxt: label('strong', '', { horizontalCenter: 0, top: 104, fontSize: 18, ...untouched }),
  },
  layout: free,
  states: { up: {}, upAndSelected: { set: { chosen: { visible: true } } } },
});

/**
 * Limits `slots` to the cell classes that are used with `TalismanItemSkin`, so that a misspelt
 * renderer name is a type error.
 */
type Cell = 'TalismanSlotItemView' | 'TalismanSlotLevelView' | 'TalismanSlotSoulView';

/** Parts of a page that shows the selected talisman, and the list of all slots below it. */
const slots = (itemRenderer: Cell) => ({
  ...stage(PAGE_WIDTH, STAGE),
  light: image('talisman_light', { horizontalCenter: 0, top: 20, width: 280, height: 280, ...untouched }),
  talismanImg: image('', { horizontalCenter: 0, top: 74, width: 180, height: 180, ...untouched }),
  powerNumView: part('PowerNumView', { horizontalCenter: 0, top: 14, ...untouched }),
  helpBtn: aside('说明', 12),
  slotList: list({
    itemRenderer,
    itemRendererSkinName: 'TalismanItemSkin',
    layout: new RowLayout({ gap: 12 }),
    virtual: false,
  }),
});
/**
 * Kept apart from `slots`, because the soul window has neither button. This is why `Host` in
 * `TalismanSlots` declares both as optional. The offsets continue that of `helpBtn` in steps of
 * 72: 12, 84, 156.
 */
const ways = { suitBtn: aside('套装', 84), soulBtn: aside('器魂', 156) };
/**
 * Arranges the parts from `slots`. `bgImg` and `rim` aren't written out there but come from
 * `stage`. `more` takes the names of further parts in the picture area, and the calling skin must
 * define them. The row height of 130 equals the height of `TalismanItemSkin`.
 */
const slotsLayout = (...more: string[]): LayoutSpec[] => [
  layers({ height: STAGE }, 'bgImg', 'light', 'talismanImg', 'rim', 'powerNumView', 'helpBtn', ...more),
  row({ justify: 'center', height: 130 }, 'slotList'),
];

/**
 * List of the bag in five columns. The page chooses the cell class: one for wearing talismans, the
 * other for locking them before dismantling.
 */
const bagItems = (itemRenderer: 'TalismanUseItemView' | 'TalismanLockItemView') =>
  list({ itemRenderer, layout: new GridLayout({ columns: 5, gap: 8, rowGap: 0, pad: [4, 11] }) });
/**
 * Means that the bag has no talismans. Three skins share this part, so a changed text appears on
 * all three pages.
 */
const emptyTxt = label('quiet', '背包中没有法宝', centred);
/**
 * Frame around a scroller that takes the remaining height, with the text for an empty bag as a
 * second layer. Each skin that uses it must define a part `emptyTxt`, because the name is fixed
 * here.
 */
const bag = (name: string) =>
  fill(layers({}, fill(column({ frame: 'field', pad: 10, align: 'fill' }, fill(name))), 'emptyTxt'));

export const TalismanMainStackViewSkin = skin({
  parts: {
    ...slots('TalismanSlotItemView'),
    ...ways,
    bagScroller: scroller({ bagList: bagItems('TalismanUseItemView') }),
    emptyTxt,
  },
  layout: column({ gap: 12, align: 'fill' }, ...slotsLayout('suitBtn', 'soulBtn'), bag('bagScroller')),
});

/**
 * A function, so that the present and the next level each get a part of their own.
 */
const described = () => label('text', '', { wrap: true, fillsWidth: true, fontSize: 20, lineSpacing: 4 });

/**
 * Given to both columns of the comparison, so that neither is sized by its text alone.
 */
const side = { fillsWidth: true } as const;

/**
 * `TalismanUpgradeStackView` sets the states. 'normal' shows both columns and the cost row, 'full'
 * keeps only the present level and puts `levelMax` in place of the cost row, and 'empty' leaves
 * just the hint below the slots. `commonGrp` and `levelMax` share one layer 76 high, so a new
 * state must leave out at least one of them, or they overlap.
 */
export const TalismanUpgradeStackViewSkin = skin({
  parts: {
    ...slots('TalismanSlotLevelView'),
    ...ways,
    curGrp: group(
      side,
      {
        curTitle: label('quiet', '属性加成'),
        curRateTxt: label('strong'),
        curSkillTxt: label('strong', '', { fontSize: 20 }),
        curSkillDescTxt: described(),
      },
      column({ gap: 4, align: 'fill' }, 'curTitle', 'curRateTxt', 'curSkillTxt', 'curSkillDescTxt'),
    ),
    arrow: label('gain', '▶'),
    nextGrp: group(
      side,
      {
        nextTitle: label('quiet', '下一级'),
        nextRateTxt: label('gain'),
        nextSkillTxt: label('strong', '', { fontSize: 20 }),
        nextSkillDescTxt: described(),
      },
      column({ gap: 4, align: 'fill' }, 'nextTitle', 'nextRateTxt', 'nextSkillTxt', 'nextSkillDescTxt'),
    ),
    commonGrp: group(
      whole,
      {
        costView: part('CostView', { skinName: 'ItemCostSkin' }),
        checkBox: check(INGOTS_FOR_LACK),
        upgradeBtn: button('gold', '升 级', { width: 180 }),
      },
      row({ gap: 12 }, 'costView', space(), 'checkBox', 'upgradeBtn'),
    ),
    levelMax: label('heading', '已达最高等级', centred),
    emptyTxt: label('quiet', '先佩戴法宝，方可升级', centred),
  },
  layout: column(
    { gap: 12, align: 'fill' },
    ...slotsLayout('suitBtn', 'soulBtn'),
    fill(layers({}, compared(['curGrp'], 'arrow', ['nextGrp'], 220), 'emptyTxt')),
    layers({ height: 76 }, 'commonGrp', 'levelMax'),
  ),
  states: {
    normal: { without: ['levelMax', 'emptyTxt'] },
    full: { without: ['emptyTxt', 'arrow', 'nextGrp', 'commonGrp'] },
    empty: { without: ['levelMax', 'curGrp', 'arrow', 'nextGrp', 'commonGrp'] },
  },
});

/**
 * `TalismanSoulView` sets the states. `commonGrp`, `conditionTxt`, `levelMax` and `emptyTxt` lie
 * in the same layer, and each state keeps exactly one of them: 'normal' the buttons, 'locked' the
 * condition, 'full' the final text and 'empty' the hint. `autoBtn` and `stopBtn` also share one
 * place, and `stopBtn` starts hidden. With a padding of 18 on both sides, 730 − 36 = 694 remains
 * for the content, enough for the 668 of the five slots.
 */
export const TalismanSpiritWindowViewSkin = skin({
  width: 730,
  height: 960,
  parts: {
    panelBottomView: header,
    ...slots('TalismanSlotSoulView'),
    propGroup: group(
      { height: 164, fillsWidth: true },
      {
        curTitle: label('quiet', '当前器魂'),
        curList: lines(),
        arrow: label('gain', '▶'),
        nextTitle: label('quiet', '下一阶'),
        nextList: lines(),
      },
      compared(['curTitle', 'curList'], 'arrow', ['nextTitle', 'nextList'], 164),
    ),
    expBar: bar('barJade'),
    commonGrp: group(
      whole,
      {
        costView: part('CostView', { skinName: 'ItemCostSkin' }),
        checkBox: check(INGOTS_FOR_LACK),
        levelBtn: button('jade', '注 魂'),
        autoBtn: button('gold', '一键注魂'),
        stopBtn: button('grey', '停 止', { visible: false }),
      },
      column(
        { gap: 10, align: 'fill' },
        row({ height: 72 }, 'costView', space(), 'checkBox'),
        row(
          { gap: 20 },
          fill('levelBtn', 2),
          fill(layers({ height: 72 }, fill('autoBtn'), fill('stopBtn')), 3),
        ),
      ),
    ),
    conditionTxt: label('lack', '', centred),
    levelMax: label('heading', '器魂已臻圆满', centred),
    emptyTxt: label('quiet', '先佩戴法宝，方可注魂', centred),
  },
  layout: column(
    {},
    'panelBottomView',
    fill(
      column(
        { frame: 'paper', pad: 18, gap: 12, align: 'fill' },
        ...slotsLayout(),
        'propGroup',
        'expBar',
        fill(layers({}, 'commonGrp', 'conditionTxt', 'levelMax', 'emptyTxt')),
      ),
    ),
  ),
  states: {
    normal: { without: ['conditionTxt', 'levelMax', 'emptyTxt'] },
    locked: { without: ['levelMax', 'emptyTxt', 'expBar', 'commonGrp'] },
    full: { without: ['conditionTxt', 'emptyTxt', 'commonGrp'] },
    empty: { without: ['conditionTxt', 'levelMax', 'expBar', 'commonGrp', 'propGroup'] },
  },
});

// Identifying

const scrolls = (title: string, name: 'general' | 'perfect') =>
  fill(
    column(
      { frame: 'field', pad: 12, gap: 10, align: 'fill' },
      title,
      `${name}Cost`,
      row(
        { gap: 10 },
        fill(name === 'general' ? 'oneGeneralBtn' : 'onePerfectBtn'),
        fill(name === 'general' ? 'tenGeneralBtn' : 'tenPerfectBtn'),
      ),
    ),
  );

/**
 * The two columns come from `scrolls`, which builds the name of the cost part from its second
 * argument: 'general' gives `generalCost`. The names of the cost parts and the four buttons must
 * therefore match those in `scrolls`. The bag takes the height that the columns and the check box
 * leave.
 */
export const TalismanIdentifyStackViewSkin = skin({
  parts: {
    itemScroller: scroller({
      itemList: list({
        itemRenderer: 'SingleItemView',
        layout: new GridLayout({ columns: 5, gap: 28, rowGap: 40, pad: [4, 8, 36, 8], justify: 'gaps' }),
      }),
    }),
    emptyTxt,
    generalTitle: label('strong', '普通鉴定'),
    generalCost: part('CostView', { skinName: 'ItemCostSkin' }),
    oneGeneralBtn: button('jade', '一次'),
    tenGeneralBtn: button('jade', '十次'),
    perfectTitle: label('strong', '完美鉴定'),
    perfectCost: part('CostView', { skinName: 'ItemCostSkin' }),
    onePerfectBtn: button('gold', '一次'),
    tenPerfectBtn: button('gold', '十次'),
    checkBox: check(INGOTS_FOR_LACK),
  },
  layout: column(
    { gap: 12, align: 'fill' },
    bag('itemScroller'),
    row({ gap: 12, align: 'fill' }, scrolls('generalTitle', 'general'), scrolls('perfectTitle', 'perfect')),
    row({ justify: 'end', height: 56 }, 'checkBox'),
  ),
});

// Dismantling

export const TalismanQualitySkin = skin({
  width: 88,
  height: 72,
  parts: { ground: frame('row', whole), label: label('strong') },
  layout: row({ justify: 'center' }, 'label'),
  states: { up: {}, upAndSelected: { set: { ground: { frame: 'rowChosen' } } } },
});

/**
 * The order of `collection` matters, because the page preselects by index. If a quality 8 were put
 * in front, the indexes 5 and 6 would mean the qualities 3 and 2 instead of 2 and 1. `multiSelect`
 * lets the player combine qualities. The list names `TalismanQualitySkin` in place of the default
 * skin of the row, because seven cells of 88 with gaps of 13 need 694, while cells of 120 would
 * need 918.
 */
export const TalismanResolveStackViewSkin = skin({
  parts: {
    hintTxt: label('quiet', '选择要分解的品质。点法宝可上锁，锁住的不会分解。', { fontSize: 20 }),
    helpBtn: part('Button', { skinName: 'SmallButtonSkin', label: '说明' }),
    qualityList: list({
      itemRenderer: 'TalismanQualityItemView',
      itemRendererSkinName: 'TalismanQualitySkin',
      multiSelect: true,
      layout: new RowLayout({ gap: 13 }),
      collection: [7, 6, 5, 4, 3, 2, 1].map(quality => ({ quality })),
    }),
    itemScroller: scroller({ itemList: bagItems('TalismanLockItemView') }),
    emptyTxt,
    resolveView: part('ResolveSmallItemView', untouched),
    resolveBtn: button('gold', '分 解', { width: 200 }),
  },
  layout: column(
    { gap: 12, align: 'fill' },
    row({ height: 56 }, 'hintTxt', space(), 'helpBtn'),
    row({ height: 72 }, 'qualityList'),
    bag('itemScroller'),
    row({ frame: 'field', pad: [8, 8, 8, 16], height: 92 }, 'resolveView', space(), 'resolveBtn'),
  ),
});

// Tips

export const TalismanPropItemSkin = skin({
  height: 34,
  parts: { propTxt: label('bright', '', { fontSize: 22 }) },
  layout: row({}, 'propTxt'),
});

/**
 * A function, because the tip with soul attributes needs two separate lists. The rows only show
 * text, so they don't take touches.
 */
const props = () => list({ itemRenderer: 'TalismanPropItemView', touchEnabled: false });
/**
 * Parts that all three tips have in common. `tip` arranges them by these names.
 */
const talisman = {
  panelBottomView,
  goodsItem: part('SingleItemView', { infoId: 8, width: 100, height: 100, ...untouched }),
  qualityTxt: label('number', '', { fontSize: 22 }),
  powerNumView: part('PowerNumView'),
  skillNameTxt: label('bright', '', { bold: true }),
  skillDescTxt: label('small', '', { wrap: true, fillsWidth: true, fontSize: 20, lineSpacing: 4 }),
  propList: props(),
};
/**
 * Builds the layout of a tip. The names in `title` go into the row beside the quality, and `more`
 * is added below the buff text. For example, `tip(['rateTxt'], 'soulGrp', 'equipBtn')` puts the
 * rate beside the quality and the soul block and the button at the bottom.
 */
const tip = (title: readonly string[], ...more: LayoutSpec[]) =>
  sheet(
    { gap: 16 },
    row(
      { gap: 20 },
      'goodsItem',
      column({ gap: 8, align: 'start' }, row({ gap: 16 }, 'qualityTxt', ...title), 'powerNumView'),
    ),
    column({ frame: 'tip', pad: 16, gap: 4, align: 'start' }, 'propList'),
    column({ frame: 'tip', pad: 16, gap: 4, align: 'fill' }, 'skillNameTxt', 'skillDescTxt'),
    ...more,
  );
/**
 * Gives the tips the same width and frame. `as const` keeps 'night' as a literal type instead of
 * widening it to a string.
 */
const night = { width: 560, frame: 'night' } as const;

export const TalismanItemTipSkin = skin({ ...night, parts: talisman, layout: tip([]) });

/**
 * Both buttons fill the same place, 72 high. The skin has no state that hides one of them, so it
 * leaves that choice to the view.
 */
export const TalismanLockTipsViewSkin = skin({
  ...night,
  parts: { ...talisman, lockBtn: button('gold', '锁 定'), unlockBtn: button('jade', '解 锁') },
  layout: tip([], layers({ height: 72 }, fill('lockBtn'), fill('unlockBtn'))),
});

/**
 * The states match the `currentState` with which `TalismanInfoTipView` is opened: '1' from a slot,
 * '2' from the bag. A worn talisman needs no `equipBtn`. One in the bag has no slot, and therefore
 * no rate and no soul attributes to show.
 */
export const TalismanSpiritInfoTipsViewSkin = skin({
  ...night,
  parts: {
    ...talisman,
    rateTxt: label('gainBright', '', { fontSize: 20 }),
    soulGrp: group(
      { fillsWidth: true },
      {
        soulTitle: label('bright', '器魂', { bold: true }),
        orderTxt: label('small', '', { fontSize: 20 }),
        soulList: props(),
      },
      column(
        { frame: 'tip', pad: 16, gap: 4, align: 'start' },
        row({ gap: 10 }, 'soulTitle', 'orderTxt'),
        'soulList',
      ),
    ),
    equipBtn: button('gold', '佩 戴'),
  },
  layout: tip(['rateTxt'], 'soulGrp', 'equipBtn'),
  states: { 1: { without: ['equipBtn'] }, 2: { without: ['rateTxt', 'soulGrp'] } },
});

/**
 * Default skin of the quality row in `rows.ts`, which fills the part `label`. Any skin that
 * replaces it needs a part of that name.
 */
export const QualityRowSkin = skin({
  width: 120,
  height: 72,
  parts: { ground: frame('box', whole), label: label('strong') },
  layout: row({ justify: 'center' }, 'label'),
  states: { up: {}, upAndSelected: { set: { ground: { frame: 'rowChosen' } } } },
});
