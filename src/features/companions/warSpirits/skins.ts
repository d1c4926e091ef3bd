/*
 * Describes the look of the war spirit window, its pages and their list items as data. A skin
 * names its parts, places them with a layout and, where needed, lists per state the parts to leave
 * out. The view classes refer to a skin by its name as a string and reach the parts as fields of
 * the same name, so renaming a skin or part here also needs a change there. Visibility that
 * depends on more than the state is set by the views at run time.
 */
import { Feature } from '#data/features';
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import { button, frame, group, image, label, list, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { tabWindowSkin } from '#ui/tabWindowSkin';
import { aside, digits, PAGE_WIDTH, stage } from '#ui/widgets/blocks';
import { exteriorPage, exteriorPageStates, figureOf, wornPageLayout } from '#ui/widgets/exteriors/skins';
import { locked } from '../skins';

/**
 * Distance in pixels that `dusk` keeps from the left, right and top of the stage.
 */
const EDGE = 4;

/**
 * The tabs stand in the same order as `pages` in WarSpiritMainView. The number 10144 is also
 * `SEALS` in WarSpiritStackView, and 120002 is also `ALL_RED` in WarSpiritExteriorView, so these
 * values must change together.
 */
export const BattleSoulViewSkin = skin(
  tabWindowSkin(
    { label: '战灵', funcId: Feature.WAR_SPIRITS, type: 120001 },
    { label: '魂印', funcId: 10144, type: 120003 },
    { label: '合成', funcId: 10145, type: 120400 },
    { label: '外观', funcId: Feature.WAR_SPIRITS, type: 120002, redIndex: '[1]' },
  ),
);

// The war spirits

const STAGE = 440;

/** Positions of the figures' feet in pixels. The first one is at the front. */
const PLACES = [
  [347, 410],
  [548, 330],
  [118, 330],
] as const;
/**
 * Belongs to the offsets of `standGrp`: at 0.8, the 440 pixels of height become 352, and the top
 * offset of 88 fills the rest. Likewise, a tenth of the width stays free on each side.
 */
const SMALLER = { scaleX: 0.8, scaleY: 0.8 };
/**
 * The scale sits on this inner group because WarSpiritStackView overwrites the scale of the outer
 * `rolePic` groups while the stand turns. The factors multiply: a figure at the front has 0.8 ×
 * 0.85 × 1 = 0.68, one at the back 0.8 × 0.85 × 0.8 = 0.544.
 */
const figure = () => group({ width: 0, height: 0, scaleX: 0.85, scaleY: 0.85 });
/**
 * WarSpiritStackView copies these positions in `initUI` and moves the groups between them. It
 * derives the scale from y, dividing by the distance between the first two places (410 − 330 =
 * 80), so these must differ in height. Halfway, at y 370, the scale is 0.9.
 */
const standAt = (place: 0 | 1 | 2) => ({ x: PLACES[place][0], y: PLACES[place][1], width: 0, height: 0 });

/**
 * Side of the square icons in pixels. The exterior page counts on it: its skills start 20 above
 * the bottom, and its buffs at 20 + 76 + 10 = 106.
 */
const ICON = 76;
/**
 * Makes the two icon lists for both pages. The given options are spread last, so they can add a
 * position or replace a default. Each call creates its own `RowLayout` objects, so the pages share
 * none.
 */
const icons = (skills: object = {}, buffs: object = {}) => ({
  skillList: list({
    itemRenderer: 'SkillIconItem',
    itemRendererSkinName: 'WarSpiritSkillSkin',
    layout: new RowLayout({ gap: 10 }),
    ...skills,
  }),
  buffList: list({
    itemRenderer: 'ComAssistBuff',
    itemRendererSkinName: 'WarSpiritBuffSkin',
    layout: new RowLayout({ gap: 10 }),
    ...buffs,
  }),
});

/**
 * Used by both icon skins. The skill skin sets `shade` after spreading these parts, so its own
 * value wins over one from here.
 */
const lock = locked(34);
/**
 * The pill with the level reaches 4 pixels below the square, so a row of skills needs a little
 * room underneath.
 */
export const WarSpiritSkillSkin = skin({
  width: ICON,
  height: ICON,
  parts: {
    icon: image('', whole),
    lockGrp: group(
      { ...whole, ...untouched },
      { ...lock, shade: frame('round', { ...whole, alpha: 0.8 }) },
      free,
    ),
    lvGrp: group(
      { horizontalCenter: 0, bottom: -4, ...untouched },
      { lvTxt: label('count', '', { fontSize: 18 }) },
      row({ pad: [0, 8], frame: 'pill', height: 26 }, 'lvTxt'),
    ),
  },
  layout: free,
});
/**
 * Leaves the drawing of the icon to `BuffIconItem` with its own skin, and only lays the lock over
 * it.
 */
export const WarSpiritBuffSkin = skin({
  width: ICON,
  height: ICON,
  parts: {
    buffIconItem: part('BuffIconItem', { skinName: 'BuffIconItem_skin1', ...whole }),
    lockGrp: group({ ...whole, ...untouched }, lock, free),
  },
  layout: free,
});

/**
 * WarSpiritStackView chooses the state in `#showStep`. The state `normal` keeps both
 * `conditionGrp` and `upLevelBtn`, and the view then shows or hides each of them. It also covers a
 * war spirit at its highest level while a further one can still be unlocked: the button is hidden
 * and the condition stays. Only when nothing is left to unlock does `full_lv` apply. The `rolePic`
 * groups are listed from back to front, and the view sorts them again while they move.
 */
export const BattleSoulStackViewSkin = skin({
  parts: {
    ...stage(PAGE_WIDTH, STAGE),
    dusk: frame('nightfall', { left: EDGE, right: EDGE, top: EDGE, height: 120, ...untouched }),
    // Leaves room for the war spirit's name above the figures.
    standGrp: group(
      {
        left: 0.1 * PAGE_WIDTH,
        top: 0.2 * STAGE,
        width: PAGE_WIDTH,
        height: STAGE,
        ...SMALLER,
        ...untouched,
      },
      {
        rolePic2: group(standAt(2), { figure2: figure() }, free),
        rolePic1: group(standAt(1), { figure1: figure() }, free),
        rolePic0: group(standAt(0), { figure0: figure() }, free),
      },
      free,
    ),
    whoGrp: group(
      { left: 20, top: 14, ...untouched },
      { nameTxt: label('place'), titleTxt: label('label', '', { fontSize: 20 }) },
      column({ gap: 2, align: 'start' }, 'nameTxt', 'titleTxt'),
    ),
    powerNumView: part('PowerNumView', { right: 20, top: 14, ...untouched }),
    leftBtn: part('Button', { skinName: 'PageButtonSkin', label: '‹', left: 14, top: 76 }),
    rightBtn: part('Button', { skinName: 'PageButtonSkin', label: '›', right: 14, top: 76 }),
    battleBtn: button('gold', '出战', { width: 130, right: 16, bottom: 16 }),
    battleMark: group(
      { right: 16, bottom: 30, ...untouched },
      { battleTxt: label('label', '出战中') },
      row({ frame: 'badge', pad: [0, 16], height: 42 }, 'battleTxt'),
    ),
    descTxt: label('quiet', '', { wrap: true, fillsWidth: true, fontSize: 20, lineSpacing: 4 }),
    ...icons(),
    levelTitle: label('strong', '战灵等级'),
    curLvTxt: digits(),
    arrow: label('gain', '▶'),
    nextLvTxt: digits(),
    fullLvTxt: digits(),
    propList: list({ itemRenderer: 'PropItemWithDelta', touchEnabled: false }),
    costView: part('CostView', { skinName: 'ItemCostSkin' }),
    gainGrp: group(
      {},
      { gainTitle: label('quiet', '激活战力'), addNumTxt: label('gain') },
      row({ gap: 8 }, 'gainTitle', 'addNumTxt'),
    ),
    activeBtn: button('gold', '激 活', { width: 180 }),
    upLevelBtn: button('gold', '升 级', { width: 180 }),
    conditionGrp: group(
      {},
      { conditionTxt: label('lack', '', { wrap: true, width: 300, align: 'center' }) },
      row({ justify: 'center' }, 'conditionTxt'),
    ),
    fullTxt: label('strong', '已达最高'),
  },
  layout: column(
    { gap: 12, align: 'fill' },
    layers(
      { height: STAGE },
      'bgImg',
      'dusk',
      'rim',
      'standGrp',
      'whoGrp',
      'powerNumView',
      'leftBtn',
      'rightBtn',
      'battleBtn',
      'battleMark',
    ),
    'descTxt',
    fill(
      row(
        { gap: 12, align: 'fill' },
        column({ frame: 'field', pad: 12, gap: 12, align: 'start' }, 'skillList', 'buffList'),
        fill(
          column(
            { frame: 'field', pad: [10, 8], gap: 4, align: 'fill' },
            row(
              { gap: 12, pad: [0, 12], height: 34 },
              'levelTitle',
              space(),
              'curLvTxt',
              'arrow',
              'nextLvTxt',
              'fullLvTxt',
            ),
            'propList',
          ),
        ),
      ),
    ),
    row(
      { frame: 'field', pad: [8, 8, 8, 16], height: 92, gap: 12 },
      'costView',
      'fullTxt',
      space(),
      'gainGrp',
      'conditionGrp',
      'activeBtn',
      'upLevelBtn',
    ),
  ),
  states: {
    not_activation: {
      without: ['curLvTxt', 'arrow', 'nextLvTxt', 'fullLvTxt', 'conditionGrp', 'upLevelBtn', 'fullTxt'],
    },
    normal: { without: ['fullLvTxt', 'gainGrp', 'activeBtn', 'fullTxt'] },
    full_lv: {
      without: [
        'curLvTxt',
        'arrow',
        'nextLvTxt',
        'costView',
        'gainGrp',
        'conditionGrp',
        'activeBtn',
        'upLevelBtn',
      ],
    },
  },
});

/**
 * Offer for a recharge, and the small sign that opens it. The view is taller than the page, which places the sign
 * beside the war spirits.
 */
export const BattleSoulPopUpViewSkin = skin({
  width: PAGE_WIDTH,
  height: 1100,
  parts: {
    smallGrp: group(
      { x: 10, y: 454, width: 92, height: 92 },
      {
        smallBg: frame('round', { ...whole }),
        smallIcon: image('h_nielongshen', { left: 12, right: 12, top: 12, bottom: 12 }),
        smallTxt: label('count', '战灵特惠', { horizontalCenter: 0, bottom: -8, fontSize: 18 }),
      },
      free,
    ),
    offerGrp: group(
      { horizontalCenter: 0, verticalCenter: 0, width: 640, height: 400 },
      {
        bgImg: image('', whole),
        // Effect above the text of the offer.
        effectContainer: group({ left: 190, top: 150, scaleX: 0.75, scaleY: 0.75, ...untouched }),
        rechargeBtn: button('gold', '去充值', { width: 200, horizontalCenter: 0, bottom: 20 }),
        closeBtn: button('close', '', { width: 72, right: -16, top: -16 }),
      },
      free,
    ),
  },
  layout: free,
});

// Exteriors

export const BattleSkinItemSkin = skin({
  width: 322,
  height: 100,
  parts: {
    ground: frame('row', whole),
    goodsItem: part('SingleItemView', { infoId: 8, left: 12, top: 12, width: 76, height: 76, ...untouched }),
    nameTxt: label('strong', '', { left: 98, top: 16, fontSize: 22 }),
    selectImg: group(
      { right: 12, bottom: 12, ...untouched },
      { selectTxt: label('count', '已幻化', { fontSize: 18 }) },
      row({ frame: 'badge', pad: [0, 8], height: 30 }, 'selectTxt'),
    ),
    redPrompt: part('RedPointView', { right: 4, top: 4, visible: false }),
  },
  layout: free,
  states: { up: {}, upAndSelected: { set: { ground: { frame: 'rowChosen' } } } },
});

/**
 * Takes the shared parts without the two preview buttons. The names `_` and `_off` only serve to
 * leave them out.
 */
const { previewBtn: _, cancelPreBtn: _off, ...page } = exteriorPage;
/** Parts of `exteriorPage` that this page hides. The stars already show the level. */
const HIDDEN = ['qualityImg', 'levelText', 'partTitle', 'partName'] as const;
/**
 * The shared states are extended below by copying their `without` lists, so the originals stay
 * unchanged for other pages.
 */
const { none, not_activation: inactive, normal, full_lv: full } = exteriorPageStates;
/**
 * Adds the icons, stars and wear controls to the shared exterior page. `showBtn` and `unShowBtn`
 * get the same offset, because the view shows just one of them, depending on whether the selected
 * exterior is worn. A part added here must also be named in `wornPageLayout`. The state `none` is
 * taken over as it is, while the other three also leave out `HIDDEN`, and `normal` drops the gain
 * in power too.
 */
export const BattleSkinStackViewSkin = skin({
  parts: {
    ...page,
    figureGrp: figureOf(0.66),
    ...icons({ left: 20, bottom: 20 }, { left: 20, bottom: 106 }),
    starList: list({
      itemRenderer: 'StarItemBase',
      layout: new RowLayout({ gap: 2 }),
      right: 16,
      bottom: 14,
      ...untouched,
    }),
    showBtn: aside('幻化', 140),
    unShowBtn: aside('还原', 140),
    haveShowImg: group(
      { right: 14, top: 216, ...untouched },
      { shownTxt: label('gainBright', '已幻化', { fontSize: 20 }) },
      row({ frame: 'pill', pad: [6, 14] }, 'shownTxt'),
    ),
    // Empty group for the red point that appears while an exterior can be activated or upgraded.
    effectMark: group({ right: 0, top: 0, width: 10, height: 10, ...untouched }),
  },
  layout: wornPageLayout(
    'skillList',
    'buffList',
    'starList',
    'showBtn',
    'unShowBtn',
    'haveShowImg',
    'effectMark',
  ),
  states: {
    none,
    not_activation: { without: [...inactive.without, ...HIDDEN] },
    normal: { without: [...normal.without, ...HIDDEN, 'gainTitle', 'addNumTxt'] },
    full_lv: { without: [...full.without, ...HIDDEN] },
  },
});
