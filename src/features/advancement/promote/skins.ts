/*
 * Describes the promotion page, its list items and its windows as data. A skin names its parts,
 * arranges them by these names in rows, columns and sheets or places them freely, and can have
 * states that leave parts out or set properties. Views get the parts as fields through PartsOf, as
 * SuccessPromoteWindow does, so a part that is renamed here must be renamed in the layout, the
 * states and the view as well. Small helpers and shared constants build the pieces that several
 * skins have in common.
 */
import {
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
import { column, fill, free, part, row, skin, space } from '#platform/kit/skin';
import { lines, PAGE_WIDTH, rewards, scenery, sheet } from '#ui/widgets/blocks';

// Page of a promotion system

// Sizes in pixels: width of the page, height of the visible part of the background picture, height of the hidden part
// above it.
const STAGE = 392;
/**
 * The picture reaches 392 + 168 = 560 pixels up from the lower edge of the page's stage, of which
 * the upper 168 are cut off.
 */
const HIDDEN = 168;

/**
 * Returns the backdrop parts of a stage: the picture, a frame around the whole area, and a strip
 * 96 pixels high along the top, 4 pixels from the edges. Callers spread the result into the parts
 * of a group. The names bgImg, rim and dusk are therefore taken there, and a part of the same name
 * after the spread would replace the one from here.
 */
const stage = (width: number, height: number, hidden: number) => ({
  bgImg: scenery('', hidden, width, height).scenery,
  rim: frame('portrait', whole),
  dusk: frame('nightfall', { left: 4, right: 4, top: 4, height: 96, ...untouched }),
});
/** Container without a size. It is the origin for figures and effects. */
const stand = (width: number, y: number) =>
  group({ x: width / 2, y, width: 0, height: 0, inLayout: false, ...untouched });

/**
 * Button of entryGrp. It takes no position, because the column of that group arranges the six
 * buttons.
 */
const entry = (text: string) => part('Button', { skinName: 'StageButtonSkin', label: text });
/**
 * The props come last and would override the skin or the label. The page passes only a side and a
 * top, since arrows are placed freely on the stage.
 */
const arrow = (text: string, props: object) =>
  part('Button', { skinName: 'PageButtonSkin', label: text, ...props });

/**
 * The stage places its parts by coordinates, while everything below it is stacked in a column. At
 * the lower centre of the stage, periGrp, haveShowImg and showBtn take nearly the same place, and
 * the states here don't choose between them, so the view has to set their visibility. The two
 * states only exchange the upgrade controls for fullTxt. The position of the last row matters to a
 * test, which requires autoUpLevelBtn to end above getMoreBtn of SuccessPromoteViewSkin.
 */
export const PromoteStackViewSkin = skin({
  parts: {
    stageGrp: group(
      { width: PAGE_WIDTH, height: STAGE },
      {
        ...stage(PAGE_WIDTH, STAGE, HIDDEN),
        effectContainer: stand(PAGE_WIDTH, 332),
        upEftContainer_animator: stand(PAGE_WIDTH, 340),
        upEftContainer_base: stand(PAGE_WIDTH, 366),
        whoGrp: group(
          { left: 20, top: 16, ...untouched },
          { nameTxt: label('place'), lvTxt: label('number'), lvUnit: label('label', '阶') },
          row({ gap: 8 }, 'nameTxt', 'lvTxt', 'lvUnit'),
        ),
        powerNumView: part('PowerNumView', { horizontalCenter: 60, top: 14, ...untouched }),
        buffIconItem: part('BuffIconItem', {
          skinName: 'BuffIconItem_skin1',
          left: 20,
          top: 72,
          width: 76,
          height: 76,
        }),
        leftBtn: arrow('‹', { left: 14, top: 170 }),
        rightBtn: arrow('›', { right: 108, top: 170 }),
        entryGrp: group(
          { right: 10, top: 4 },
          {
            lookBtn: entry('属性'),
            attributeDanBtn: entry('丹药'),
            awakeBtn: entry('觉醒'),
            rewardBtn: entry('奖励'),
            rankBtn: entry('冲榜'),
            helpBtn: entry('说明'),
          },
          // Negative, so that all six buttons fit into the picture.
          column({ gap: -10 }, 'lookBtn', 'attributeDanBtn', 'awakeBtn', 'rewardBtn', 'rankBtn', 'helpBtn'),
        ),
        noActivatedImg: label('label', '尚未达到', { left: 20, bottom: 64, ...untouched }),
        noActivatedGrp: group(
          { left: 20, bottom: 18, ...untouched },
          {
            conditionTxt: label('label'),
            addPowerTitle: label('label', '战力'),
            addPowerTxt: label('gainBright'),
          },
          row({ gap: 10 }, 'conditionTxt', 'addPowerTitle', 'addPowerTxt'),
        ),
        periGrp: group(
          { horizontalCenter: 0, bottom: 16, ...untouched },
          { cdTxt: label('bright') },
          row({ frame: 'pill', pad: [6, 20] }, 'cdTxt'),
        ),
        haveShowImg: label('label', '当前形象', { horizontalCenter: 0, bottom: 22, ...untouched }),
        showBtn: button('pillButton', '更换形象', { horizontalCenter: 0, bottom: 14 }),
      },
      free,
    ),
    skillTitle: label('quiet'),
    skillList: list(),
    equipTitle: label('quiet'),
    equipList: list(),
    autoWearBtn: button('pillButton', '一键穿戴'),
    expBar: part('MultProgressBar'),
    promptGrp: group({}, { promptTxt: label('quiet') }, row({}, 'promptTxt')),
    costView: part('CostView', { skinName: 'ItemCostSkin' }),
    autoCheckBox: check('材料不足时用元宝购买'),
    upLevelBtn: button('jade', '提 升'),
    autoUpLevelBtn: button('gold', '一键提升'),
    fullTxt: label('strong', '已臻圆满'),
  },
  layout: column(
    { gap: 16, align: 'fill' },
    'stageGrp',
    row(
      { gap: 12, height: 140, align: 'fill' },
      fill(
        column(
          { frame: 'field', pad: [8, 10], gap: 6, align: 'start' },
          row({ height: 28 }, 'skillTitle'),
          'skillList',
        ),
      ),
      fill(
        column(
          { frame: 'field', pad: [8, 10], gap: 6, align: 'fill' },
          row({ height: 28 }, 'equipTitle', space(), 'autoWearBtn'),
          'equipList',
        ),
      ),
    ),
    'expBar',
    row(
      { height: 72, gap: 12, pad: [0, 6] },
      'costView',
      space(),
      column({ gap: 6, align: 'end' }, 'autoCheckBox', 'promptGrp'),
    ),
    row({ gap: 20, justify: 'center' }, fill('upLevelBtn', 2), fill('autoUpLevelBtn', 3), 'fullTxt'),
  ),
  states: {
    notFullLevel_state: { without: ['fullTxt'] },
    fullLevel_state: { without: ['promptGrp', 'costView', 'autoCheckBox', 'upLevelBtn', 'autoUpLevelBtn'] },
  },
});

/**
 * Side of the square skill and equipment cells. They have to fit under the titles in the row of
 * the page that is 140 high: even with 10 pixels of padding above and below, 140 - 20 - 28 - 6 =
 * 86 pixels remain for a cell of 74.
 */
const CELL = 74;

/**
 * The text lvTxt is outside lockGrp, because it is needed in both cases: SkillIconItem_Promote
 * hides lockGrp for an active skill but still writes the level. The lock ends at 12 + 32 = 44
 * pixels, which leaves the lowest 30 of the cell for this text. The frame chosen starts hidden,
 * and only the state upAndSelected shows it.
 */
export const PromoteSkillItemSkin = skin({
  width: CELL,
  height: CELL,
  parts: {
    chosen: frame('portraitChosen', { ...whole, visible: false }),
    icon: image('', { left: 4, right: 4, top: 4, bottom: 4 }),
    lockGrp: group(
      { ...whole, ...untouched },
      { lock: image('icon_lock', { width: 32, height: 32, horizontalCenter: 0, top: 12 }) },
      free,
    ),
    lvTxt: label('count', '', { horizontalCenter: 0, bottom: 2, fontSize: 18 }),
  },
  layout: free,
  states: { up: {}, upAndSelected: { set: { chosen: { visible: true } } } },
});

/**
 * Both parts cover the whole cell. Without states, an equipment cell looks the same whether it is
 * selected or not.
 */
export const PromoteEquipItemSkin = skin({
  width: CELL,
  height: CELL,
  parts: { bgImg: image('', whole), goodsItem: part('SingleItemView', { infoId: 2, ...whole }) },
  layout: free,
});

// Windows

const WINDOW = 614;
/**
 * Width of the stages inside a window, 614 - 550 = 64 pixels less than the window. It isn't
 * derived from WINDOW, so the two must be changed together.
 */
const INNER = 550;
/**
 * Spread at the start of a window skin, so that later properties win: PromoteRewardViewSkin
 * replaces the width 614 with 690 this way.
 */
const window = { width: WINDOW, frame: 'paper' } as const;
const inside = { gap: 18 } as const;
/**
 * Gives each window that spreads it a panelBottomView. SuccessPromoteWindow relies on this part,
 * because it sets its closeHandler there.
 */
const head = { panelBottomView: part('PanelBottomView') };

/**
 * The stage is taller than that of the page, 470 instead of 392 pixels, and cuts only 62 off the
 * picture. The heights of the three stands belong to this stage and can't be copied from the page.
 * The property list scrolls within 380 pixels, so the window keeps its height however many
 * properties there are.
 */
export const PromotePropWindowSkin = skin({
  ...window,
  parts: {
    ...head,
    stageGrp: group(
      { width: INNER, height: 470 },
      {
        ...stage(INNER, 470, 62),
        effectContainer: stand(INNER, 428),
        upEftContainer_animator: stand(INNER, 436),
        upEftContainer_base: stand(INNER, 420),
        powerNumView: part('PowerNumView', { horizontalCenter: 0, top: 14, ...untouched }),
      },
      free,
    ),
    propScroller: scroller(
      {
        propList: list({
          itemRenderer: 'PropGrpItem',
          itemRendererSkinName: 'PropGrpPaperSkin',
          touchEnabled: false,
        }),
      },
      { height: 380 },
    ),
  },
  layout: sheet(inside, 'stageGrp', 'propScroller'),
});

/**
 * Each state leaves exactly one of upLevelBtn, sleepTxt and fullTxt in the last row, and costView
 * stays only together with the button. An inactive skill has no current effect to show, and a
 * skill at full level has no next properties. The parts nextBuffTxt and nextBuffDescTxt are in no
 * list of omitted parts, so they remain in all three states.
 */
export const PromoteSkillWindowViewSkin = skin({
  ...window,
  parts: {
    ...head,
    skillList: list(),
    nameTxt: label('heading'),
    lvTxt: label('strong'),
    curTitle: label('quiet', '当前'),
    curPropList: lines(),
    arrow: label('gain', '▶'),
    nextTitle: label('quiet', '下一级'),
    nextPropList: lines(),
    curBuffTxt: label('strong', '当前效果'),
    curBuffDescTxt: label('text', '', { wrap: true, fillsWidth: true }),
    nextBuffTxt: label('strong', '后续效果'),
    nextBuffDescTxt: label('text', '', { wrap: true, fillsWidth: true }),
    costView: part('CostView', { skinName: 'ItemCostSkin' }),
    upLevelBtn: button('gold', '升 级', { width: 190 }),
    sleepTxt: label('strong', '提升阶数后领悟'),
    fullTxt: label('strong', '已满级'),
  },
  layout: sheet(
    inside,
    row({ justify: 'center' }, 'skillList'),
    row({ gap: 14, justify: 'center' }, 'nameTxt', 'lvTxt'),
    row(
      { gap: 12, height: 130, align: 'fill' },
      fill(column({ frame: 'field', pad: [12, 18], gap: 4, align: 'start' }, 'curTitle', 'curPropList')),
      column({ justify: 'center' }, 'arrow'),
      fill(column({ frame: 'field', pad: [12, 18], gap: 4, align: 'start' }, 'nextTitle', 'nextPropList')),
    ),
    column(
      { frame: 'field', pad: 16, gap: 8, align: 'fill' },
      'curBuffTxt',
      'curBuffDescTxt',
      'nextBuffTxt',
      'nextBuffDescTxt',
    ),
    row({ height: 76, gap: 12 }, 'costView', space(), 'upLevelBtn', 'sleepTxt', 'fullTxt'),
  ),
  states: {
    active_state: { without: ['sleepTxt', 'fullTxt'] },
    not_active_state: { without: ['curBuffTxt', 'curBuffDescTxt', 'costView', 'upLevelBtn', 'fullTxt'] },
    fullLevel_state: {
      without: ['arrow', 'nextTitle', 'nextPropList', 'costView', 'upLevelBtn', 'sleepTxt'],
    },
  },
});

/**
 * Has no states, so all parts are there from the start. Unlike in PromotePropWindowSkin, propList
 * isn't inside a scroller and takes its place directly in the sheet.
 */
export const PromotePelletWindowSkin = skin({
  ...window,
  parts: {
    ...head,
    costView: part('CostView', { skinName: 'ItemCostSkin' }),
    powerNumView: part('PowerNumView', untouched),
    propList: list({
      itemRenderer: 'PropGrpItem',
      itemRendererSkinName: 'PropGrpPaperSkin',
      touchEnabled: false,
    }),
    haveTitle: label('text', '背包中尚有'),
    haveNumTxt: label('strong'),
    sourceTxt: label('text'),
    stepNumView: part('StepNumView'),
    upLevelBtn: button('gold', '服 用', { width: 260 }),
  },
  layout: sheet(
    inside,
    row({ frame: 'dark', height: 64, justify: 'center' }, 'powerNumView'),
    row({ frame: 'field', pad: [10, 18], gap: 12 }, 'costView', space()),
    'propList',
    row({ gap: 12 }, 'haveTitle', 'haveNumTxt', space(), 'sourceTxt'),
    row({ justify: 'center' }, 'stepNumView'),
    row({ justify: 'center' }, 'upLevelBtn'),
  ),
});

/**
 * Side of the square awakening items. Half of it, 46, is the origin of the effect.
 */
const SIGN = 92;

/**
 * The group effect has no size and sits at the centre, so that an effect drawn around its origin
 * surrounds the sign. The sign itself is 64 pixels wide, which leaves (92 - 64) / 2 = 14 pixels on
 * each side.
 */
export const PromoteAwakeItemSkin = skin({
  width: SIGN,
  height: SIGN,
  parts: {
    effect: group({ x: SIGN / 2, y: SIGN / 2, width: 0, height: 0, inLayout: false, ...untouched }),
    signImg: image('', { horizontalCenter: 0, verticalCenter: 0, width: 64, height: 64 }),
  },
  layout: free,
});

/**
 * Both arguments are names of parts, not texts. The skin that uses the box must declare labels
 * with these names.
 */
const stageOf = (grade: string, effect: string) =>
  fill(column({ frame: 'field', pad: [12, 18], gap: 6, align: 'start' }, grade, effect));

/**
 * The list gets 550 - 60 = 490 by 500 - 28 = 472 pixels of ringGrp, and powerNumView lies in the
 * middle of the same area. At full level, everything about the next grade and the price
 * disappears, and fullTxt takes the place of the button.
 */
export const PromoteAwakeWindowSkin = skin({
  ...window,
  parts: {
    ...head,
    ringGrp: group(
      { width: INNER, height: 500 },
      {
        ground: frame('night', whole),
        itemList: list({ left: 30, right: 30, top: 14, bottom: 14, virtual: false }),
        powerNumView: part('PowerNumView', { horizontalCenter: 0, verticalCenter: 0, ...untouched }),
        lookBtn: part('Button', { skinName: 'StageButtonSkin', label: '属性', right: 8, top: 8 }),
        helpBtn: part('Button', { skinName: 'StageButtonSkin', label: '说明', left: 8, top: 8 }),
      },
      free,
    ),
    curGradeTxt: label('strong'),
    curPropTxt: label('text'),
    arrow: label('gain', '▶'),
    nextGradeTxt: label('strong'),
    nextPropTxt: label('gain'),
    costView: part('CostView', { skinName: 'ItemCostSkin' }),
    autoCheckBox: check('材料不足时用元宝购买'),
    awakeBtn: button('gold', '', { width: 190 }),
    fullTxt: label('strong', '觉醒圆满'),
  },
  layout: sheet(
    inside,
    'ringGrp',
    row({ gap: 12 }, stageOf('curGradeTxt', 'curPropTxt'), 'arrow', stageOf('nextGradeTxt', 'nextPropTxt')),
    row({ height: 76, gap: 12 }, 'costView', space(), 'awakeBtn', 'fullTxt'),
    'autoCheckBox',
  ),
  states: {
    not_full_level: { without: ['fullTxt'] },
    full_level: {
      without: ['arrow', 'nextGradeTxt', 'nextPropTxt', 'costView', 'awakeBtn', 'autoCheckBox'],
    },
  },
});

/**
 * The height is fixed at 1000, so the scroller fills what the tabs leave over and long award lists
 * scroll. Although itemList is declared inside itemScroller, it is a field of the view, and a test
 * reads it there.
 */
export const PromoteRewardViewSkin = skin({
  ...window,
  width: 690,
  height: 1000,
  parts: {
    ...head,
    tabBar: part('TabBar', { needSelection: false }),
    itemScroller: scroller({ itemList: list({ gap: 10 }) }),
  },
  layout: sheet({ ...inside, pad: 24 }, 'tabBar', fill('itemScroller')),
});

/**
 * The button and takenTxt stand in the same place of the row, and each state leaves out one of
 * them. The view must therefore switch the state when the award has been claimed.
 */
export const PromoteRewardItemSkin = skin({
  height: 136,
  frame: 'row',
  parts: {
    conditionTxt: label('strong'),
    itemList: rewards(4),
    receivedBtn: button('gold', '领 取', { width: 140 }),
    takenTxt: label('quiet', '已领取'),
  },
  layout: row(
    { pad: [10, 18], gap: 12 },
    fill(column({ gap: 8, align: 'start' }, 'conditionTxt', 'itemList')),
    'receivedBtn',
    'takenTxt',
  ),
  states: {
    no_get: { without: ['takenTxt'] },
    have_get: { without: ['receivedBtn'] },
  },
});

/**
 * Two buttons. One claims the award, the other one shows a price for which the player gets the award twice.
 */
const choices = row(
  { gap: 24, align: 'end' },
  fill('getBtn'),
  fill(column({ gap: 8, align: 'fill' }, row({ justify: 'center' }, 'costView'), 'getMoreBtn')),
);

/**
 * Has no panelBottomView and no frame around the whole window: only the lower column is on paper,
 * and the figure and the effect stand freely above it. The shared row choices refers to getBtn,
 * costView and getMoreBtn by name, so these three must exist here.
 */
export const SuccessPromoteViewSkin = skin({
  width: 650,
  parts: {
    stageGrp: group(
      { width: 650, height: 520 },
      {
        titleImg: image('', { horizontalCenter: 0, top: 0 }),
        effectContainer: stand(650, 420),
        container: stand(650, 430),
      },
      free,
    ),
    goodsItem: part('SingleItemView', { infoId: 3, width: 96, height: 96 }),
    descTxt: label('text', '', { align: 'center' }),
    // The price ignores taps, because the player may still be tapping when the window opens.
    costView: part('CostView', { skinName: 'CostLineSkin', touchEnabled: false, touchChildren: false }),
    getBtn: button('jade', '领 取'),
    getMoreBtn: button('gold', '双倍领取'),
  },
  layout: column(
    { align: 'fill' },
    'stageGrp',
    column(
      { frame: 'paper', pad: 28, gap: 18, align: 'fill' },
      row({ justify: 'center' }, 'goodsItem'),
      row({ justify: 'center' }, 'descTxt'),
      choices,
    ),
  ),
});

/**
 * Uses the same choices as SuccessPromoteViewSkin, but has a list for several items instead of a
 * single one and no stage. The description wraps, since its text comes from the caller and can be
 * of any length.
 */
export const SuccessPromoteWindowSkin = skin({
  ...window,
  parts: {
    ...head,
    descTxt: label('text', '', { align: 'center', wrap: true, fillsWidth: true }),
    itemList: rewards(5),
    costView: part('CostView', { skinName: 'CostLineSkin' }),
    getBtn: button('jade', '领 取'),
    getMoreBtn: button('gold', '双倍领取'),
  },
  layout: sheet(inside, column({ frame: 'field', pad: 18 }, 'itemList'), 'descTxt', choices),
});
