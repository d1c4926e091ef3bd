/*
 * Describes the look of the spirit's slots and pages as data: each skin holds named parts, a
 * layout that arranges them, and often states that remove or change some of them. The views take
 * their typed members from these parts through `PartsOf`, and their `getCurrentState` returns the
 * names of the states, so a name must be changed on both sides. Small functions build the pieces
 * that several skins share, such as the slot, the slot list and the stage with the figure. The
 * composing and exterior pages are mostly assembled from parts defined in other modules.
 */
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import { bar, button, frame, group, image, label, list, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { aside, digits, header, PAGE_WIDTH, stage, stand, tapToGoOn } from '#ui/widgets/blocks';
import { exteriorPage, exteriorPageLayout, exteriorPageStates } from '#ui/widgets/exteriors/skins';
import { composePage, composePageLayout } from '../compose/skins';

/**
 * Distance that keeps the dark band `dusk` inside the left, right and top edges of the stage.
 */
const EDGE = 4;
const SLOT = 92;

/**
 * Parts of a slot for any edge length. `effectContainer` has no size and sits at the centre, at
 * 46, 46 for a slot of 92, so effects are placed relative to the middle. The pill with the soul
 * level is 28 high and ends 25 below the slot, so it overlaps the lower edge by 3.
 */
const slotParts = (size: number) => ({
  defaultImg: image('', { width: size, height: size }),
  singleItemView: part('SingleItemView', { infoId: 8, width: size, height: size, ...untouched }),
  levelTxt: label('count', '', { left: 8, top: 4, ...untouched }),
  soulGrp: group(
    { horizontalCenter: 0, bottom: -25, ...untouched },
    { repeatImgView: part('RepeatImgView') },
    row({ frame: 'pill', pad: [0, 8], height: 28 }, 'repeatImgView'),
  ),
  effectContainer: group({ left: size / 2, top: size / 2, width: 0, height: 0, ...untouched }),
});

/**
 * Takes `soulGrp` out so that the skin below can list `chosen` before it. With `layout: free` no
 * layout names an order, so the order of the keys in `parts` is the only one given.
 */
const { soulGrp, ...spiritSlot } = slotParts(SLOT);

/**
 * The frame `chosen` extends 2 beyond each side, which makes it 96 wide around a slot of 92. It
 * stays in the skin in both states, and selection only switches its visibility; the states of the
 * pages below remove parts instead.
 */
export const SpiritSlotItemSkin = skin({
  width: SLOT,
  height: SLOT,
  parts: {
    ...spiritSlot,
    chosen: frame('portraitChosen', {
      left: -2,
      right: -2,
      top: -2,
      bottom: -2,
      visible: false,
      ...untouched,
    }),
    soulGrp,
  },
  layout: free,
  states: { up: {}, upAndSelected: { set: { chosen: { visible: true } } } },
});
/** Slot of the spirit in the window that shows another player. */
export const SpiritSlotItemSkin2 = SpiritSlotItemSkin;

/** Small slot of the spirit, for the page with the hero's equipment. */
export const SpiritSlotItemSkin3 = skin({
  width: 76,
  height: 76,
  // Hides the soul level, which would be too small to read.
  parts: {
    ...slotParts(76),
    soulGrp: group({ alpha: 0, ...untouched }, { repeatImgView: part('RepeatImgView') }),
  },
  layout: free,
});

/**
 * A function, so that each page gets its own list and its own `RowLayout` instead of sharing one
 * object. With items as wide as `SLOT`, the distance from one slot to the next is 92 + 34 = 126.
 */
const slotList = () => list({ itemRenderer: 'SpiritSlotItem2', layout: new RowLayout({ gap: 34 }) });
/**
 * List of attribute lines that ignores touches. The strengthening panel uses the plain renderer,
 * the soul page the one with the delta.
 */
const lines = (itemRenderer: 'PropItemBase' | 'PropItemWithDelta') =>
  list({ itemRenderer, touchEnabled: false });

/** Panel in which the player strengthens the spirit's slots. */
export const SpiritStrengthenViewSkin = skin({
  parts: {
    slotList: slotList(),
    slotItem: part('SpiritSlotItem'),
    nameTxt: label('strong'),
    levelTxt: label('quiet'),
    abilityTxt: label('quiet'),
    curLvTxt: digits(),
    arrow: label('gain', '▶'),
    nextLvTxt: digits(),
    propList: lines('PropItemBase'),
    costView: part('CostView', { skinName: 'ItemCostSkin' }),
    getLinkBtn: button('jade', '获取', { width: 120 }),
    upGradeBtn: button('gold', '强 化', { width: 200 }),
    fullTxt: label('strong', '强化已满'),
    emptyTxt: label('quiet', '在角色页一键穿戴灵装后，方可强化'),
  },
  layout: column(
    { gap: 16, align: 'fill' },
    row({ justify: 'center', height: 110 }, 'slotList'),
    fill(
      row(
        { frame: 'field', pad: [12, 18], gap: 20, align: 'start' },
        'slotItem',
        fill(
          column(
            { gap: 6, align: 'fill' },
            row({ gap: 14, height: 36 }, 'nameTxt', 'levelTxt', space(), 'curLvTxt', 'arrow', 'nextLvTxt'),
            'abilityTxt',
            'propList',
          ),
        ),
        'emptyTxt',
      ),
    ),
    row({ height: 80, gap: 12 }, 'costView', 'fullTxt', space(), 'getLinkBtn', 'upGradeBtn'),
  ),
  states: {
    normal_state: { without: ['fullTxt', 'emptyTxt'] },
    full_state: {
      without: ['emptyTxt', 'arrow', 'nextLvTxt', 'costView', 'getLinkBtn', 'upGradeBtn'],
    },
    empty_state: {
      without: [
        'slotItem',
        'nameTxt',
        'levelTxt',
        'curLvTxt',
        'arrow',
        'nextLvTxt',
        'abilityTxt',
        'propList',
        'fullTxt',
        'costView',
        'getLinkBtn',
        'upGradeBtn',
      ],
    },
  },
});

/** Background and figure, for the two pages that show the spirit. */
const spiritStage = (height: number, scale: number, feet = 44) => ({
  ...stage(PAGE_WIDTH, height),
  dusk: frame('nightfall', { left: EDGE, right: EDGE, top: EDGE, height: 96, ...untouched }),
  standGrp: group(
    stand(PAGE_WIDTH, height - feet, scale).props,
    { container: group({ width: 0, height: 0 }) },
    free,
  ),
  powerNumView: part('PowerNumView', { horizontalCenter: 0, top: 14, ...untouched }),
  helpBtn: aside('说明', 12),
  lookBtn: aside('属性', 84),
});

/**
 * Height of the stage, used for both its parts and its layer box. The figure stands at 394 - 44 =
 * 350, which is also the `top` of `effectContainer` below, so egg and spirit share the same
 * ground. That 350 is a fixed number and must follow if this height or `feet` changes.
 */
const STAGE = 394;

/**
 * The layers run from back to front, so the figure in `standGrp` covers the egg effect, and the
 * buttons lie above both. `bgImg` and `rim` come from `stage`. The states decide between hatch
 * button, hint and slot bar: `can_active_state` keeps button and bar, `no_active_state` hint and
 * bar, and `active_state` none of the three. `showBtn` appears in no state, because the view sets
 * its visibility itself, as it does for the two labels under the skill.
 */
export const SpiritStackViewSkin = skin({
  parts: {
    ...spiritStage(STAGE, 1),
    effectContainer: group({ left: PAGE_WIDTH / 2, top: 350, width: 0, height: 0, ...untouched }),
    showBtn: aside('外观', 156),
    skillGrp: group(
      { left: 20, top: 20 },
      {
        skillItem: part('SkillIconItem', { skinName: 'CompanionSkillSkin', width: 84, height: 84 }),
        skillLvTxt: label('label', '', { fontSize: 20 }),
        skillLockTxt: label('label', '孵化后解锁', { fontSize: 20 }),
      },
      column({ gap: 4, align: 'center' }, 'skillItem', 'skillLvTxt', 'skillLockTxt'),
    ),
    expBar: bar('barJade', { horizontalCenter: 0, bottom: 14, width: 300, fillsWidth: false }),
    deformBtn: button('gold', '孵 化', { width: 150, right: 16, bottom: 12 }),
    sleepTxt: label('label', '集齐装备可孵化', { left: 20, bottom: 20, fontSize: 20, ...untouched }),
    sView: part('SpiritStrengthenView'),
  },
  layout: column(
    { gap: 14, align: 'fill' },
    layers(
      { height: STAGE },
      'bgImg',
      'dusk',
      'rim',
      'effectContainer',
      'standGrp',
      'powerNumView',
      'skillGrp',
      'helpBtn',
      'lookBtn',
      'showBtn',
      'expBar',
      'sleepTxt',
      'deformBtn',
    ),
    fill('sView'),
  ),
  states: {
    active_state: { without: ['deformBtn', 'sleepTxt', 'expBar'] },
    can_active_state: { without: ['sleepTxt'] },
    no_active_state: { without: ['deformBtn'] },
    empty_state: { without: ['skillGrp', 'expBar', 'deformBtn', 'sView'] },
  },
});

/**
 * Diameter of a ball. The skin has no size and its parts are centred on the origin, so a ball is
 * positioned by its middle: the socket reaches from -20 to 20 and the icon, 6 further in, from -14
 * to 14.
 */
const BALL = 40;
export const SoulBallSkin = skin({
  width: 0,
  height: 0,
  parts: {
    socket: frame('round', { left: -BALL / 2, top: -BALL / 2, width: BALL, height: BALL }),
    icon: image('', { left: -BALL / 2 + 6, top: -BALL / 2 + 6, width: BALL - 12, height: BALL - 12 }),
    effectContainer: group({ width: 0, height: 0, scaleX: 0.8, scaleY: 0.8 }),
  },
  layout: free,
});
/**
 * The gold `thumb` lies 2 inside the line and is therefore 6 high. Neither the line nor the thumb
 * has a width here, so both lengths must come from the code that uses the skin.
 */
export const SoulLineSkin = skin({
  height: 10,
  frame: 'barThin',
  parts: { thumb: frame('barGold', { left: 2, top: 2, bottom: 2 }) },
  layout: free,
});

/**
 * Height of the lower stage on the soul page. With `feet` at 74 the figure stands at 300 - 74 =
 * 226. Balls of 40 centred at 262 begin at 242, so they stay 16 below its feet.
 */
const SOUL_STAGE = 300;
/**
 * Label for the skill descriptions, which wrap to the width of their column. It is a function
 * because the current and the next level each need a label of their own.
 */
const described = () => label('text', '', { wrap: true, fillsWidth: true, fontSize: 20, lineSpacing: 4 });

export const SpiritSoulStackViewSkin = skin({
  parts: {
    ...spiritStage(SOUL_STAGE, 0.8, 74),
    lineGrp: group({ left: 17, top: 257, width: 660, height: 10, ...untouched }),
    ballGrp: group({ left: 17, top: 262, width: 660, height: 0, ...untouched }),
    /**
     * Not visible. `SpiritSoulStackView` reads `slideDuration` of this bar: the time in milliseconds in which a line
     * between two balls fills.
     */
    defaultBar: bar('barGold', { visible: false, slideDuration: 400 }),
    slotList: slotList(),
    skillItem: part('SkillIconItem', { skinName: 'CompanionSkillSkin', width: 84, height: 84 }),
    typeTxt: label('quiet'),
    skillNameTxt: label('strong'),
    skillLvTxt: label('quiet'),
    playBtn: part('Button', { skinName: 'SmallButtonSkin', label: '演示' }),
    curConditionTxt: label('quiet', '', { fontSize: 18 }),
    curDescTxt: described(),
    nextSkillGrp: group(
      { fillsWidth: true },
      {
        nextTitle: label('gain', '下一级', { fontSize: 20 }),
        nextConditionTxt: label('quiet', '', { fontSize: 18 }),
        nextDescTxt: described(),
      },
      column({ gap: 2, align: 'fill' }, row({ gap: 6 }, 'nextTitle', 'nextConditionTxt'), 'nextDescTxt'),
    ),
    equipTxt: label('strong', '', { fontSize: 20 }),
    propList: lines('PropItemWithDelta'),
    costView: part('CostView', { skinName: 'ItemCostSkin' }),
    getLinkBtn: button('jade', '获取', { width: 120 }),
    upGradeBtn: button('gold', '注 灵', { width: 200 }),
    fullTxt: label('strong', '灵力已满'),
    actPreGrp: group(
      whole,
      {
        actShade: frame('iconCover', { ...whole, alpha: 0.7 }),
        actEffectContainer: group({
          horizontalCenter: 0,
          verticalCenter: 0,
          width: 0,
          height: 0,
          ...untouched,
        }),
        hintGrp: tapToGoOn(60),
      },
      free,
    ),
  },
  layout: layers(
    {},
    column(
      { gap: 12, align: 'fill' },
      layers(
        { height: SOUL_STAGE },
        'bgImg',
        'dusk',
        'rim',
        'standGrp',
        'powerNumView',
        'helpBtn',
        'lookBtn',
        'lineGrp',
        'ballGrp',
        'defaultBar',
      ),
      row({ justify: 'center', height: 110 }, 'slotList'),
      fill(
        row(
          { gap: 12, align: 'fill' },
          fill(
            column(
              { frame: 'field', pad: [10, 12], gap: 4, align: 'fill' },
              row(
                { gap: 10 },
                'skillItem',
                column({ gap: 2, align: 'start' }, 'typeTxt', 'skillNameTxt', 'skillLvTxt'),
                space(),
                'playBtn',
              ),
              'curConditionTxt',
              'curDescTxt',
              'nextSkillGrp',
            ),
            5,
          ),
          fill(
            column(
              { frame: 'field', pad: [10, 4], gap: 4, align: 'fill' },
              row({ pad: [0, 12] }, 'equipTxt'),
              'propList',
            ),
            4,
          ),
        ),
      ),
      row({ height: 76, gap: 12 }, 'costView', 'fullTxt', space(), 'getLinkBtn', 'upGradeBtn'),
    ),
    'actPreGrp',
  ),
  states: {
    no_active_state: { without: ['fullTxt'] },
    not_full_state: { without: ['fullTxt'] },
    full_state: { without: ['costView', 'getLinkBtn', 'upGradeBtn'] },
  },
});

/**
 * Adds nothing of its own: parts and layout are those of the shared composing page, so a change
 * there also changes this page.
 */
export const SpiritComposeStackViewSkin = skin({ parts: composePage, layout: composePageLayout });

/**
 * Puts a header and a paper frame around the shared exterior page. The padding of 18 on both sides
 * leaves 730 - 36 = 694 for the content. The states are taken over unchanged, so the parts they
 * name must keep their names in `exteriorPage`; `panelBottomView` is the only part added here.
 */
export const SpiritExteriorViewSkin = skin({
  width: 730,
  height: 912,
  parts: {
    panelBottomView: header,
    ...exteriorPage,
  },
  layout: column(
    {},
    'panelBottomView',
    space(12),
    fill(column({ frame: 'paper', pad: 18, align: 'fill' }, fill(exteriorPageLayout()))),
  ),
  states: exteriorPageStates,
});
