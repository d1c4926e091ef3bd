import { ColumnLayout } from '#platform/kit/layout/BoxLayout';
import {
  bar,
  button,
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
import {
  aside,
  dialog,
  lines,
  PAGE_WIDTH,
  panelBottomView,
  sheet,
  stage,
  stand,
  wrapped,
} from '#ui/widgets/blocks';

export { aside, stage, stand };

/** Parts that cover a locked cell: a shade and a lock. */
export const locked = (size: number, verticalCenter = 0) => ({
  shade: frame('iconCover', { ...whole, alpha: 0.55 }),
  lock: image('icon_lock', { width: size, height: size, horizontalCenter: 0, verticalCenter }),
});

/** Group with the quality, name and level of a companion. `left` and `top` are its position in pixels. */
export const who = (left: number, top: number) =>
  group(
    { left, top, ...untouched },
    {
      qualityView: part('QualityView', { width: 44, height: 44 }),
      nameTxt: label('place'),
      lvTxt: label('label'),
    },
    row({ gap: 10 }, 'qualityView', 'nameTxt', 'lvTxt'),
  );

const HEAD = 96;
const small = { width: 22, height: 22 };

const head = {
  qualityImg: image('', { left: 4, top: 4, width: HEAD, height: HEAD }),
  iconImg: image('', { left: 10, top: 10, width: HEAD - 12, height: HEAD - 12 }),
};

const { battleMarkImg, ...inChain } = {
  ...head,
  chosen: frame('portraitChosen', { left: 0, top: 0, width: HEAD + 8, height: HEAD + 8, visible: false }),
  qualityImg2: image('', { left: 0, top: 0, width: 34, height: 34, ...untouched }),
  propGrp: group({ right: 4, top: 62, ...untouched }, { propImg: image('', { width: 30, height: 30 }) }),
  battleMarkImg: group(
    { left: -2, top: 34, visible: false, ...untouched },
    { battleMark: label('count', '出\n战', { fontSize: 18, lineSpacing: -3 }) },
    row({ frame: 'badge', pad: [2, 5] }, 'battleMark'),
  ),
  levelGrp: group(
    { left: 8, top: 72, width: HEAD - 8, height: 24, ...untouched },
    {
      levelBgImg: image('', whole),
      levelTxt: label('count', '', { horizontalCenter: 0, verticalCenter: 0, fontSize: 18 }),
    },
    free,
  ),
  starNameGrp: group(
    { right: 2, top: 44, visible: false, ...untouched },
    { starNameImg: image('', { width: 34, height: 34 }) },
  ),
  starList: list({
    itemRenderer: 'StarItemBase2',
    itemRendererSkinName: 'CompanionStarSkin',
    horizontalCenter: 0,
    y: 94,
    ...untouched,
  }),
  starGrp: group(
    { horizontalCenter: 0, y: 94, ...untouched },
    {
      starNumTxt: label('count', '', { fontSize: 18 }),
      starCom: part('StarItemBase2', { skinName: 'CompanionStarSkin' }),
    },
    row({ gap: 2 }, 'starNumTxt', 'starCom'),
  ),
  nameTxt: label('quiet', '', { horizontalCenter: 0, top: 120, fontSize: 18, bold: true }),
};
const cell = { width: HEAD + 8, height: 142 };

export const ComBattleHeadItemSkin = skin({
  ...cell,
  parts: { ...inChain, battleMarkImg },
  layout: free,
  states: { up: {}, upAndSelected: { set: { chosen: { visible: true } } } },
});

export const ComBattleHeadItem2Skin = skin({ ...cell, parts: inChain, layout: free });

export const TipsBattleHeadItemSkin = skin({ width: HEAD + 8, height: HEAD + 8, parts: head, layout: free });

const star = (text: number) =>
  label(text ? 'number' : 'starEmpty', '★', { ...whole, align: 'center', fontSize: 18 });

/** A star in the row below a companion's icon. */
export const CompanionStarSkin = skin({
  ...small,
  parts: { starBg: star(0), star: star(1) },
  layout: free,
  states: {
    1: { without: ['star'] },
    2: { without: ['starBg'] },
    3: { without: ['starBg'], set: { star: { style: 'starRed', fontSize: 18 } } },
    4: { without: ['starBg'], set: { star: { style: 'starViolet', fontSize: 18 } } },
  },
});

export const ComAssistBuffSkin = skin({
  width: 100,
  height: 128,
  parts: {
    buffIconItem: part('BuffIconItem', { skinName: 'BuffIconItem_skin1', width: 100, height: 100 }),
    lockGrp: group({ width: 100, height: 100, ...untouched }, locked(44), free),
    unlockGrp: group({ width: 0, height: 0, ...untouched }),
    starGroup: group(
      { horizontalCenter: 0, top: 102, ...untouched },
      {
        starTxt: label('quiet', '', { bold: true, fontSize: 24 }),
        starCom: part('StarItemBase2', { skinName: 'CompanionStarSkin' }),
      },
      row({ gap: 2 }, 'starTxt', 'starCom'),
    ),
    lvlTxt: label('quiet', '', { horizontalCenter: 0, top: 102, fontSize: 20 }),
    unlockDescTxt: label('small', '', { horizontalCenter: 0, top: 78, visible: false }),
  },
  layout: free,
});

const STAGE = 372;
const EDGE = 4;

/** Parts that all companion pages share. */
export const commonPage = {
  tweenListView: part('TweenListView', { skinName: 'CompanionListSkin' }),
  ...stage(PAGE_WIDTH, STAGE),
  dusk: frame('nightfall', { left: EDGE, right: EDGE, top: EDGE, height: 96, ...untouched }),
  whoGrp: who(20, 16),
  powerNumView: part('PowerNumView', { right: 20, top: 14, ...untouched }),
  scoreGrp: group(
    { left: 20, top: 76, ...untouched },
    {
      scoreTitle: label('label', '资质', { fontSize: 20 }),
      scoreTxt: label('number', '', { fontSize: 22 }),
      totalTitle: label('label', '总战力', { fontSize: 20 }),
      totalPowerTxt: label('number', '', { fontSize: 22 }),
    },
    row({ gap: 8 }, 'scoreTitle', 'scoreTxt', 'totalTitle', 'totalPowerTxt'),
  ),
  helpBtn: aside('说明', 68),
  lookBtn: aside('属性', 140),
  expBar: bar('barJade'),
  costView: part('CostView', { skinName: 'MaterialCostSkin' }),
  getLinkBtn: button('jade', '获取材料', { width: 160 }),
  fullTxt: label('strong', '已达最高'),
};

/** No view uses this skin. It only provides the types of the parts for `CompanionPage`. */
export const CommonPageSkin = skin({ parts: commonPage });

/**
 * Layout of a companion page. `onStage` names the companion's figure and the parts around it, from back to front.
 * `below` are the rows below the figure.
 */
export const pageLayout = (onStage: readonly string[], ...below: LayoutSpec[]) =>
  column(
    { gap: 12, align: 'fill' },
    'tweenListView',
    layers(
      { height: STAGE },
      'bgImg',
      'dusk',
      'rim',
      ...onStage,
      'whoGrp',
      'scoreGrp',
      'powerNumView',
      'helpBtn',
      'lookBtn',
    ),
    ...below,
  );

/** Row with the cost of the next upgrade, and a button for getting the material. */
export const stepRow = row(
  { height: 72, gap: 12, pad: [0, 6] },
  'costView',
  space(),
  'fullTxt',
  space(),
  'getLinkBtn',
);

export const CompanionListSkin = skin({
  height: 142,
  parts: {
    leftBtn: part('Button', { skinName: 'PageButtonSkin', label: '‹' }),
    scroller: scroller({ itemList: list() }, { width: 560, fillsWidth: false }),
    rightBtn: part('Button', { skinName: 'PageButtonSkin', label: '›' }),
  },
  layout: row({ justify: 'between' }, 'leftBtn', 'scroller', 'rightBtn'),
});

export const starRow = () =>
  list({ itemRenderer: 'StarItemBase2', horizontalCenter: 0, bottom: 14, ...untouched });

export const CompanionSkillSkin = skin({
  width: 84,
  height: 84,
  parts: { icon: image('', whole) },
  layout: free,
});

/** Icon and level of the companion's skill, with their positions on the page. */
export const skillCell = {
  skillIconItem: part('SkillIconItem', {
    skinName: 'CompanionSkillSkin',
    left: 20,
    bottom: 44,
    width: 84,
    height: 84,
  }),
  skillLvTxt: label('label', '', { left: 20, bottom: 14, fontSize: 20, ...untouched }),
};

/** List of the bonds that contain the companion. */
export const fetterList = list({
  itemRenderer: 'FetterIconItem',
  layout: new ColumnLayout({ gap: 10 }),
  right: 122,
  top: 72,
});

/** Parts that are only visible while the companion is inactive. */
export const activationParts = {
  activatePowerTitle: label('quiet', '激活战力'),
  activatePowerTxt: label('gain'),
  activateBtn: button('gold', '激 活'),
};
const activationNames = ['activatePowerTitle', 'activatePowerTxt', 'activateBtn'] as const;

/**
 * States of a page with `activationParts`. The parts `buttons` are hidden while the companion is inactive or has the
 * highest level. The parts `details` are hidden while it is inactive.
 */
export const activationStates = <N extends string, F extends string = never>(
  buttons: readonly N[],
  ...details: readonly F[]
) => ({
  notActive_state: {
    without: ['expBar', 'fullTxt', ...buttons, ...details] as const,
    set: { costView: { skinName: 'ItemCostSkin' } },
  },
  active_state: { without: ['fullTxt', ...activationNames] as const },
  fullLevel_state: { without: ['expBar', 'costView', 'getLinkBtn', ...activationNames, ...buttons] as const },
});

export const battleBtn = button('gold', '出战', { width: 120, right: 16, bottom: 16 });

/** Parts that all windows with the attributes of a companion share. */
export const propWindow = {
  panelBottomView,
  ...stage(550, 380),
  whoGrp: who(16, 14),
  powerNumView: part('PowerNumView', { right: 16, top: 14, ...untouched }),
  propList: list({
    itemRenderer: 'PropGrpItem',
    itemRendererSkinName: 'PropGrpPaperSkin',
    touchEnabled: false,
  }),
};

/** No view uses this skin. It only provides the types of the parts for `CompanionPropWindow`. */
export const PropWindowSkin = skin({ parts: propWindow });

export const propWindowLayout = (...onStage: string[]) =>
  sheet(
    { gap: 20 },
    layers({ height: 380 }, 'bgImg', 'rim', ...onStage, 'whoGrp', 'powerNumView'),
    'propList',
  );

/** Parts that all windows for raising stars share. */
export const starWindow = {
  panelBottomView,
  ...stage(550, 330),
  whoGrp: group(
    { left: 16, top: 14, ...untouched },
    { qualityView: part('QualityView', { width: 44, height: 44 }), nameTxt: label('place') },
    row({ gap: 10 }, 'qualityView', 'nameTxt'),
  ),
  starList: starRow(),
  curStarTxt: label('strong'),
  curPropList: lines(),
  arrow: label('gain', '▶'),
  nextStarTxt: label('gain'),
  nextPropList: lines(),
  expBar: bar('barJade'),
  costView: part('CostView', { skinName: 'ItemCostSkin' }),
  getLabBtn: button('jade', '获取材料', { width: 160 }),
  upStarBtn: button('gold', '一键升星'),
  fullTxt: label('strong', '星级已满'),
};

/** No view uses this skin. It only provides the types of the parts for `CompanionStarWindow`. */
export const StarWindowSkin = skin({ parts: starWindow });

/** Column for the current or the next star. `parts` are shown below each other. */
const gains = (...parts: LayoutSpec[]) =>
  fill(column({ frame: 'field', pad: 14, gap: 8, align: 'start' }, ...parts));

interface StarWindowMore {
  readonly now?: readonly LayoutSpec[];
  readonly next?: readonly LayoutSpec[];
  readonly below?: readonly LayoutSpec[];
}

export const starWindowLayout = (figure: string, { now = [], next = [], below = [] }: StarWindowMore) =>
  sheet(
    { gap: 14 },
    layers({ height: 330 }, 'bgImg', 'rim', figure, 'whoGrp', 'starList'),
    row(
      { gap: 12, align: 'fill' },
      gains('curStarTxt', 'curPropList', ...now),
      'arrow',
      gains('nextStarTxt', 'nextPropList', ...next),
    ),
    ...below,
    'expBar',
    row({ height: 72 }, 'costView', 'fullTxt', space(), 'getLabBtn'),
    'upStarBtn',
  );

/** States of a star window. `next` names the parts that are hidden when the companion has all stars. */
export const starWindowStates = <N extends string = never>(...next: readonly N[]) => ({
  notFullLevel_state: { without: ['fullTxt'] as const },
  fullLevel_state: {
    without: [
      'arrow',
      'nextStarTxt',
      'nextPropList',
      ...next,
      'expBar',
      'costView',
      'getLabBtn',
      'upStarBtn',
    ] as const,
  },
});

/** Tip for a companion of another player. Has a state for each kind of companion. */
export const PlayerInfoTipsViewSkin = skin({
  ...dialog,
  parts: {
    item: part('TipsBattleHeadItem'),
    qualityImg: image('', { width: 40, height: 40 }),
    nameTxt: label('strong', '', { fontSize: 28 }),
    lvTitle: label('quiet', '等级'),
    lvTxt: label('strong'),
    starList: list({
      itemRenderer: 'StarItemBase2',
      itemRendererSkinName: 'CompanionStarSkin',
      ...untouched,
    }),
    starTxt: label('strong'),
    typeLvTitle: label('quiet', '根骨'),
    typeLvTxt: label('strong'),
    lvImg: image('', { width: 40, height: 40 }),
    descTxt: label('text', '', wrapped),
  },
  layout: column(
    { pad: 28, gap: 20, align: 'fill' },
    row(
      { gap: 20 },
      'item',
      fill(
        column(
          { gap: 8, align: 'start' },
          row({ gap: 10 }, 'qualityImg', 'nameTxt'),
          row({ gap: 10 }, 'lvTitle', 'lvTxt', 'typeLvTitle', 'typeLvTxt', 'starTxt', 'lvImg'),
          'starList',
        ),
      ),
    ),
    'descTxt',
  ),
  states: {
    petInfo_tips: { without: ['starTxt', 'typeLvTitle', 'typeLvTxt', 'lvImg'] },
    periInfo_tips: { without: ['starList', 'typeLvTitle', 'typeLvTxt', 'lvImg'] },
    soldierInfo_tips: { without: ['starTxt', 'lvImg'] },
    stoicInfo_tips: { without: ['starList', 'starTxt', 'lvTitle', 'lvTxt', 'typeLvTitle'] },
  },
});
