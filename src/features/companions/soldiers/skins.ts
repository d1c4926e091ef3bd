/*
 * Describes the look of the soldier pages, windows and list items as data: each skin names its
 * parts, arranges them in a layout and says which parts its states leave out. View classes and
 * renderers reach the parts by these names, and components refer to other skins by strings, so a
 * renamed part or skin has to be changed in both places. Blocks that several companions share are
 * spread in first, and parts of the same name that follow would replace them. Small helpers here
 * build the pieces that occur in more than one soldier skin.
 */
import { Feature } from '#data/features';
import { ColumnLayout, RowLayout } from '#platform/kit/layout/BoxLayout';
import { bar, button, check, frame, group, image, label, list, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { tabWindowSkin } from '#ui/tabWindowSkin';
import { aside, centred, dialog, panelBottomView, sheet, wrapped } from '#ui/widgets/blocks';
import {
  exteriorLayout,
  exteriorList,
  exteriorPage,
  exteriorPageLayout,
  exteriorPageStates,
  exteriorStage,
} from '#ui/widgets/exteriors/skins';
import { powerSkin } from '#ui/widgets/skins';
import {
  activationParts,
  activationStates,
  commonPage,
  fetterList,
  locked,
  pageLayout,
  propWindow,
  stage,
  stand,
  starRow,
  starWindow,
  starWindowLayout,
  starWindowStates,
  stepRow,
  who,
} from '../skins';

/**
 * Shared by the name and the lock text of a skill, which therefore lie on the same spot and would
 * overlap if both were filled.
 */
const caption = { horizontalCenter: 0, top: 116, fontSize: 20 } as const;

/**
 * The renderer `SoldierSkillItem` is also used with `SoldierSkillRowSkin`, so both skins have to
 * offer `skillIconItem`, `lockGrp`, `nameTxt` and `lockTxt`. Selection is shown here by another
 * frame on `ground`, which the row skin doesn't have.
 */
export const SoldierSkillItemSkin = skin({
  width: 148,
  height: 154,
  parts: {
    ground: frame('row', whole),
    // Shade over a locked skill. The lock is part of `skillIconItem`.
    lockGrp: group(whole, { shade: frame('veil', whole) }, free),
    skillIconItem: part('SkillIconItem', { horizontalCenter: 0, top: 10 }),
    nameTxt: label('strong', '', caption),
    lockTxt: label('text', '', caption),
  },
  layout: free,
  states: { up: {}, upAndSelected: { set: { ground: { frame: 'rowChosen' } } } },
});

/** Skill next to the figure, with its name beside the icon. */
export const SoldierSkillRowSkin = skin({
  width: 224,
  height: 84,
  parts: {
    skillIconItem: part('SkillIconItem', { left: 0, top: 2, scaleX: 0.8, scaleY: 0.8 }),
    lockGrp: group({ left: 0, top: 2, width: 80, height: 80 }),
    nameTxt: label('label', '', { left: 90, verticalCenter: 0, ...untouched }),
    lockTxt: label('label', '', { left: 90, verticalCenter: 0, fontSize: 20, ...untouched }),
  },
  layout: free,
});

/**
 * Each tab names the feature it belongs to in `funcId`, next to its own `type`.
 */
export const SoldierMainViewSkin = skin(
  tabWindowSkin(
    { label: '修炼', funcId: Feature.SOLDIERS, type: 50001 },
    { label: '根骨', funcId: Feature.SOLDIER_GRADES, type: 50002 },
    { label: '战阵', funcId: 10062, type: 50299 },
    { label: '战旗', funcId: 10063, type: 50399 },
  ),
);

/**
 * The pages for level and grade use the same stand, so the figure keeps its place when the player
 * changes between them. The windows further down are narrower and build their own.
 */
const STAND = stand(600, 326, 0.8);

/** Quality and name of the selected soldier, and a level that all soldiers share. */
const whoWith = (levelTitle: string) =>
  group(
    { left: 20, top: 16, ...untouched },
    {
      qualityView: part('QualityView', { width: 44, height: 44 }),
      nameTxt: label('place'),
      lvTitle: label('label', levelTitle),
      lvTxt: label('label'),
    },
    row({ gap: 10 }, 'qualityView', 'nameTxt', 'lvTitle', 'lvTxt'),
  );

/**
 * This skin and the next differ in their title and are chosen by name through `power`. A new name
 * has to be changed in those calls too.
 */
export const SoldierLevelPowerSkin = powerSkin('修炼战力');
export const SoldierBonePowerSkin = powerSkin('根骨战力');
/**
 * Puts the power at the top right, opposite the group that `whoWith` puts at the top left.
 */
const power = (skinName: string) => part('PowerNumView', { skinName, right: 20, top: 14, ...untouched });

/** Small icon of a buff next to the soldier's figure, with a lock and the star that unlocks the buff. */
export const SoldierBuffSkin = skin({
  width: 64,
  height: 64,
  parts: {
    buffIconItem: part('BuffIconItem', { skinName: 'BuffIconItem_skin1', ...whole }),
    lockGrp: group({ ...whole, ...untouched }, locked(28, -8), free),
    starGroup: group(
      { horizontalCenter: 0, bottom: 0, ...untouched },
      {
        starTxt: label('count', '', { fontSize: 21 }),
        starCom: part('StarItemBase2', { skinName: 'CompanionStarSkin' }),
      },
      row({}, 'starTxt', 'starCom'),
    ),
  },
  layout: free,
});

/** Scale that leaves room for four buffs below each other. */
const smaller = { scaleX: 0.86, scaleY: 0.86 } as const;
/**
 * Both lists of buffs share renderer and skin, while the caller chooses the direction: a column
 * beside the figure on the level page, a row in the star window. `props` comes last, so it can
 * also replace the values set here.
 */
const buffs = (layout: RowLayout | ColumnLayout, props: object = {}) =>
  list({ itemRenderer: 'ComAssistBuff', itemRendererSkinName: 'SoldierBuffSkin', layout, ...props });

/**
 * The left edge is tightly stacked. `selfBuff` starts at 110 and is 64 * 0.86 = 55 high, so it
 * ends at 165, just above `buffList` at 168. Four buffs with gaps of 2 take (4 * 64 + 3 * 2) *
 * 0.86 = 225 and end near 393. `battleBtn` and `haveBattledBtn` lie in the same corner, and no
 * state written here separates them; the view sets the visibility of the mark. `fullLevel_state`
 * follows the spread, so it replaces a state of that name from `activationStates`.
 */
export const SoldierUpLevelStackViewSkin = skin({
  parts: {
    ...commonPage,
    whoGrp: whoWith('等级'),
    powerNumView: power('SoldierLevelPowerSkin'),
    scoreGrp: group(
      { left: 20, top: 76, ...untouched },
      {
        scoreTitle: label('label', '资质', { fontSize: 20 }),
        scoreTxt: label('number', '', { fontSize: 22 }),
        potentialTitle: label('label', '潜力', { fontSize: 20 }),
        aBar1: part('MultProgressBar2', { skinName: 'PotentialBarSkin' }),
      },
      row({ gap: 8 }, 'scoreTitle', 'scoreTxt', 'potentialTitle', 'aBar1'),
    ),
    soldierEffectContainer: STAND,
    starList: starRow(),
    selfBuff: part('ComAssistBuff', { skinName: 'SoldierBuffSkin', left: 20, top: 110, ...smaller }),
    buffList: buffs(new ColumnLayout({ gap: 2 }), { left: 20, top: 168, ...smaller }),
    fetterList,
    skillBtn: aside('技能', 212),
    showBtn: aside('外观', 284),
    battleBtn: button('gold', '出战', { width: 100, right: 108, bottom: 26 }),
    haveBattledBtn: group(
      { right: 110, bottom: 38, ...untouched },
      { battledTxt: label('gainBright', '出战中') },
      row({ frame: 'pill', pad: [8, 18] }, 'battledTxt'),
    ),
    ...activationParts,
    autoCheckBox: check('材料不足时用元宝购买'),
    upStarBtn: button('jade', '升 星', { width: 140 }),
    upLevelBtn: button('jade', '修 炼'),
    autoUpLevelBtn: button('gold', '一键修炼'),
  },
  layout: pageLayout(
    [
      'soldierEffectContainer',
      'starList',
      'selfBuff',
      'buffList',
      'fetterList',
      'skillBtn',
      'showBtn',
      'battleBtn',
      'haveBattledBtn',
    ],
    'expBar',
    stepRow,
    row({ gap: 12 }, 'autoCheckBox', 'activatePowerTitle', 'activatePowerTxt'),
    row({ gap: 16 }, 'upStarBtn', fill('upLevelBtn', 2), fill('autoUpLevelBtn', 3), fill('activateBtn')),
  ),
  states: {
    ...activationStates(['autoCheckBox', 'upLevelBtn', 'autoUpLevelBtn']),
    // At the highest level, the experience bar stays visible and is full.
    fullLevel_state: {
      without: [
        'costView',
        'getLinkBtn',
        'autoCheckBox',
        'activatePowerTitle',
        'activatePowerTxt',
        'activateBtn',
        'upLevelBtn',
        'autoUpLevelBtn',
      ],
    },
  },
});

/**
 * Worn by `aBar1` of the level page. The margins of 3 leave 98 by 18 for the filled part.
 */
export const PotentialBarSkin = skin({
  width: 104,
  height: 24,
  frame: 'barNight',
  parts: {
    thumb: image('boss_hp_bar_1', { left: 3, right: 3, top: 3, bottom: 3 }),
    labelDisplay: label('bar', '', centred),
  },
  layout: free,
});

/**
 * Takes over all common parts except the link button, which the layout of the grade page has no
 * place for. Parts that are added to `commonPage` later appear in `bonePage` too, and then need a
 * place in that layout.
 */
const { getLinkBtn: _, ...bonePage } = commonPage;

/**
 * Each state leaves one kind of footer: the hint to activate a soldier first, the price with the
 * buttons, or the text for the highest grade. At the highest grade the experience bar goes away,
 * unlike on the level page. No state lists `notActiveImg`, because it concerns the selected
 * soldier, while the grade belongs to all; its visibility has to be set in code.
 */
export const SoldierBoneStackViewSkin = skin({
  parts: {
    ...bonePage,
    whoGrp: whoWith('根骨'),
    powerNumView: power('SoldierBonePowerSkin'),
    scoreGrp: group(
      { left: 20, top: 76, ...untouched },
      {
        scoreTitle: label('label', '资质', { fontSize: 20 }),
        scoreTxt: label('number', '', { fontSize: 22 }),
      },
      row({ gap: 8 }, 'scoreTitle', 'scoreTxt'),
    ),
    soldierEffectContainer: STAND,
    skillList: list({
      itemRenderer: 'SoldierSkillItem',
      itemRendererSkinName: 'SoldierSkillRowSkin',
      layout: new ColumnLayout({ gap: 2 }),
      left: 20,
      top: 108,
    }),
    notActiveImg: group(
      { horizontalCenter: 0, bottom: 20, ...untouched },
      { inactiveTxt: label('label', '尚未激活') },
      row({ frame: 'pill', pad: [8, 18] }, 'inactiveTxt'),
    ),
    autoCheckBox: check('材料不足时用元宝购买'),
    sleepTxt: label('strong', '激活任意佣兵后，方可淬炼根骨'),
    upLevelBtn: button('jade', '淬 骨'),
    autoUpLevelBtn: button('gold', '一键淬骨'),
  },
  layout: pageLayout(
    ['soldierEffectContainer', 'skillList', 'notActiveImg'],
    'expBar',
    row({ height: 72, gap: 12, pad: [0, 6] }, 'costView', space(), 'fullTxt', 'sleepTxt', space()),
    'autoCheckBox',
    row({ gap: 16 }, fill('upLevelBtn', 2), fill('autoUpLevelBtn', 3)),
  ),
  states: {
    notActive_state: {
      without: ['expBar', 'costView', 'fullTxt', 'autoCheckBox', 'upLevelBtn', 'autoUpLevelBtn'],
    },
    active_state: { without: ['fullTxt', 'sleepTxt'] },
    fullLevel_state: {
      without: ['expBar', 'costView', 'sleepTxt', 'autoCheckBox', 'upLevelBtn', 'autoUpLevelBtn'],
    },
  },
});

/**
 * The skills appear in a row and without a skin name for their renderer, unlike on the grade page,
 * which asks for the row form with the name beside the icon. The figure, name and power share one
 * layered area, and the attributes and skills follow below it.
 */
export const SoldierMainPropInfoWindowSkin = skin({
  ...dialog,
  parts: {
    ...propWindow,
    soldierEffectContainer: stand(550, 336, 0.8),
    skillGrp: group(
      { fillsWidth: true },
      {
        skillTitle: label('quiet', '技能'),
        skillList: list({ itemRenderer: 'SoldierSkillItem', layout: new RowLayout({ gap: 12 }) }),
      },
      column({ gap: 8, align: 'start' }, 'skillTitle', 'skillList'),
    ),
  },
  layout: sheet(
    { gap: 20 },
    layers({ height: 380 }, 'bgImg', 'rim', 'soldierEffectContainer', 'whoGrp', 'powerNumView'),
    'propList',
    'skillGrp',
  ),
});

/**
 * The buffs go into the slot `below` of the common layout, so the order of the other blocks stays
 * the same as in the star windows of other companions.
 */
export const SoldierUpStarWindowViewSkin = skin({
  ...dialog,
  parts: {
    ...starWindow,
    soldierEffectContainer: stand(550, 276, 0.8),
    buffTitle: label('quiet', '星级增益'),
    buffList: buffs(new RowLayout({ gap: 12 })),
  },
  layout: starWindowLayout('soldierEffectContainer', { below: [row({ gap: 16 }, 'buffTitle', 'buffList')] }),
  states: starWindowStates(),
});

/**
 * The height of 360 for the layers equals the height given to `stage`, so the two have to change
 * together. The text field has a fixed height of 150, which keeps the window the same size when
 * skills have descriptions of different length. Its padding takes 36 and its gap 10, which leaves
 * 104 for name and description.
 */
export const SoldierSkillWindowViewSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    ...stage(550, 360),
    whoGrp: who(16, 14),
    soldierEffectContainer: stand(550, 330, 0.8),
    skillList: list({ itemRenderer: 'SoldierSkillItem2', layout: new RowLayout({ gap: 12 }) }),
    skillNameTxt: label('heading'),
    descTxt: label('text', '', wrapped),
  },
  layout: sheet(
    { gap: 16 },
    layers({ height: 360 }, 'bgImg', 'rim', 'soldierEffectContainer', 'whoGrp'),
    row({ justify: 'center' }, 'skillList'),
    column({ frame: 'field', pad: 18, gap: 10, align: 'fill', height: 150 }, 'skillNameTxt', 'descTxt'),
  ),
});

/**
 * These tabs have no `funcId`. Whether the second one may be opened depends on the stars of the
 * soldier and isn't expressed here.
 */
export const ShowSoldierViewSkin = skin(
  tabWindowSkin({ label: '外观', type: 50107 }, { label: '灵蕴', type: 50108 }),
);

/**
 * The buff ends at 84 + 84 = 168, so its level at 174 stands 6 below it.
 */
const ownBuff = {
  selfBuff: part('ComAssistBuff', { skinName: 'PeriBuffSkin', left: 20, top: 84, width: 84, height: 84 }),
  buffLvTxt: label('label', '', { left: 20, top: 174, fontSize: 20, ...untouched }),
};

/**
 * Parts and layout have to match: the two names passed to the layout are the keys of `ownBuff`.
 * The states are the common ones, so these two parts stay in each of them unless code hides them.
 */
export const ShowSoldierStackSkin = skin({
  parts: { ...exteriorPage, ...ownBuff },
  layout: exteriorPageLayout('selfBuff', 'buffLvTxt'),
  states: exteriorPageStates,
});

/**
 * A function, so that the current and the next description each get a part of their own.
 */
const described = () => label('text', '', { wrap: true, fillsWidth: true, fontSize: 22, lineSpacing: 6 });

/**
 * The footer holds the parts of all three states, and each state takes out what doesn't apply.
 * Before activation the hint `sleepTxt` remains, in `normal` the price and the buttons, and at the
 * highest grade `fullTxt`. The experience bar is missing before activation and stays at the
 * highest grade.
 */
export const ShowSoldierBuffStackSkin = skin({
  parts: {
    ...exteriorStage,
    ...exteriorList,
    buffGrp: group(
      { horizontalCenter: 0, bottom: 30 },
      {
        selfBuff: part('ComAssistBuff', { skinName: 'PeriBuffSkin', width: 130, height: 130 }),
        buffNameTxt: label('place'),
        buffLvTxt: label('label'),
      },
      column({ gap: 8, align: 'center' }, 'selfBuff', 'buffNameTxt', 'buffLvTxt'),
    ),
    curTitle: label('strong', '当前效果'),
    curConditionTxt: label('quiet'),
    curDescTxt: described(),
    nextTitle: label('gain', '下一级'),
    nextConditionTxt: label('quiet'),
    nextDescTxt: described(),
    expBar: bar('barJade'),
    costView: part('CostView', { skinName: 'ItemCostSkin' }),
    fullTxt: label('strong', '已达最高'),
    sleepTxt: label('strong', '激活外观后方可提升'),
    upLevelBtn: button('jade', '升 阶', { width: 150 }),
    autoUpLevelBtn: button('gold', '一键升阶', { width: 180 }),
  },
  layout: exteriorLayout(
    ['buffGrp'],
    [
      row({ gap: 8 }, 'curTitle', 'curConditionTxt'),
      'curDescTxt',
      row({ gap: 8 }, 'nextTitle', 'nextConditionTxt'),
      'nextDescTxt',
      space(),
      'expBar',
    ],
    ['costView', 'fullTxt', 'sleepTxt', space(), 'upLevelBtn', 'autoUpLevelBtn'],
  ),
  states: {
    not_activation: { without: ['costView', 'fullTxt', 'expBar', 'upLevelBtn', 'autoUpLevelBtn'] },
    normal: { without: ['fullTxt', 'sleepTxt'] },
    full_lv: { without: ['costView', 'sleepTxt', 'upLevelBtn', 'autoUpLevelBtn'] },
  },
});
