/*
 * Declares the peri windows as data. In a skin, `parts` creates the components under their names,
 * `layout` places them by those names, and `states` removes or changes some of them. Parts common
 * to companions come from the shared skins and are spread in, so a later entry with the same key
 * replaces the shared one. Views such as `PeriUpStarWindowView` take their field types from these
 * objects, so renaming a part also means changing the layout, the states and the view.
 */
import { Feature } from '#data/features';
import { button, check, group, image, label, list, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, part, row, skin, space } from '#platform/kit/skin';
import { tabWindowSkin } from '#ui/tabWindowSkin';
import { dialog, lines, panelBottomView, sheet, wrapped } from '#ui/widgets/blocks';
import {
  activationParts,
  activationStates,
  battleBtn,
  commonPage,
  locked,
  pageLayout,
  propWindow,
  propWindowLayout,
  skillCell,
  stand,
  starRow,
  starWindow,
  starWindowLayout,
  starWindowStates,
  stepRow,
} from '../skins';

export const PeriMainViewSkin = skin(
  tabWindowSkin(
    { label: '修行', funcId: Feature.PERIS, type: 80001 },
    { label: '境界', funcId: Feature.PERI_BOUNDARIES, type: 80002 },
    { label: '法阵', funcId: 10071, type: 80299 },
    { label: '仙器', funcId: 10073, type: 80399 },
  ),
);

/**
 * The last row names the buttons of all states together, and `activationStates` gets the names of
 * the feeding controls and the star button to vary them. A renamed control must change in `parts`,
 * the row and the states. The buff's level text is placed by hand under its icon: the icon ends at
 * 112 + 84 = 196 and the text starts at 200, so moving one means moving the other.
 */
export const PeriUpLevelStackViewSkin = skin({
  parts: {
    ...commonPage,
    periEffectContainer: stand(694, 316),
    starList: starRow(),
    ...skillCell,
    battleBtn,
    selfBuff: part('ComAssistBuff', { skinName: 'PeriBuffSkin', left: 20, top: 112, width: 84, height: 84 }),
    buffLvTxt: label('label', '', { left: 20, top: 200, fontSize: 20, ...untouched }),
    ...activationParts,
    autoCheckBox: check('材料不足时用元宝购买'),
    upStarBtn: button('jade', '升 星', { width: 140 }),
    upLevelBtn: button('jade', '修 行'),
    autoUpLevelBtn: button('gold', '一键修行'),
  },
  layout: pageLayout(
    ['periEffectContainer', 'starList', 'selfBuff', 'buffLvTxt', 'skillIconItem', 'skillLvTxt', 'battleBtn'],
    'expBar',
    stepRow,
    row({ gap: 12 }, 'autoCheckBox', 'activatePowerTitle', 'activatePowerTxt'),
    row({ gap: 16 }, 'upStarBtn', fill('upLevelBtn', 2), fill('autoUpLevelBtn', 3), fill('activateBtn')),
  ),
  states: activationStates(['autoCheckBox', 'upLevelBtn', 'autoUpLevelBtn'], 'upStarBtn'),
});

/** Small icon of the buff next to the peri's figure. A locked buff has a lock. */
export const PeriBuffSkin = skin({
  width: 84,
  height: 84,
  parts: {
    buffIconItem: part('BuffIconItem', { skinName: 'BuffIconItem_skin1', ...whole }),
    lockGrp: group({ ...whole, ...untouched }, locked(40), free),
  },
  layout: free,
});

/**
 * Takes names of parts, not the parts themselves, and puts the texts in a column beside the icon.
 * The boundary page calls it twice, so the current and the next skill keep the same arrangement.
 */
const skill = (icon: string, ...texts: string[]) =>
  row({ gap: 12 }, icon, column({ gap: 4, align: 'start' }, ...texts));

/**
 * The slots are centred over the figure: 118 + 458 / 2 = 347, which is half of 694, so a change of
 * either width needs a new `left`. The states share one row at the bottom. An inactive peri shows
 * `sleepTxt` in place of the button, an active one shows the button, and at the highest boundary
 * both go, together with the cost and the preview of the next skill. Only that last state keeps
 * `fullTxt`.
 */
export const PeriBoundaryStackViewSkin = skin({
  parts: {
    ...commonPage,
    // Shows the score and the total power in two lines, because the boundaries' icons leave no room for one long line.
    scoreGrp: {
      ...commonPage.scoreGrp,
      layout: column(
        { gap: 2, align: 'start' },
        row({ gap: 8 }, 'scoreTitle', 'scoreTxt'),
        row({ gap: 8 }, 'totalTitle', 'totalPowerTxt'),
      ),
    },
    costView: part('CostView', { skinName: 'ItemCostSkin' }),
    periEffectContainer: stand(694, 316),
    slotList: list({
      itemRenderer: 'PeriBoundarySlotItem',
      left: 118,
      top: 66,
      width: 458,
      height: 300,
      virtual: false,
    }),
    curSkillIconItem: part('SkillIconItem', { skinName: 'CompanionSkillSkin', width: 76, height: 76 }),
    curSkillLvTxt: label('strong'),
    curSkillJjTxt: label('quiet'),
    towards: label('gain', '▶'),
    nextSkillIconItem: part('SkillIconItem', { skinName: 'CompanionSkillSkin', width: 76, height: 76 }),
    nextSkillLvTxt: label('gain'),
    nextSkillJjTxt: label('quiet'),
    sleepTxt: label('strong', '激活后方可突破境界'),
    upLevelBtn: button('gold', '一键突破', { width: 190 }),
  },
  layout: pageLayout(
    ['periEffectContainer', 'slotList'],
    'expBar',
    stepRow,
    row(
      { frame: 'field', height: 104, pad: [0, 14], gap: 18 },
      skill('curSkillIconItem', 'curSkillLvTxt', 'curSkillJjTxt'),
      'towards',
      skill('nextSkillIconItem', 'nextSkillLvTxt', 'nextSkillJjTxt'),
      space(),
      'sleepTxt',
      'upLevelBtn',
    ),
  ),
  states: {
    notActive_state: { without: ['expBar', 'fullTxt', 'upLevelBtn', 'costView', 'getLinkBtn'] },
    active_state: { without: ['fullTxt', 'sleepTxt'] },
    fullLevel_state: {
      without: [
        'expBar',
        'costView',
        'getLinkBtn',
        'sleepTxt',
        'upLevelBtn',
        'towards',
        'nextSkillIconItem',
        'nextSkillLvTxt',
        'nextSkillJjTxt',
      ],
    },
  },
});

/**
 * The icon has a margin of 5 on all sides: 5 + 80 + 5 = 90. A locked slot keeps its lock at full
 * strength over a dimmed icon, while an unlocked one only loses the lock.
 */
export const PeriBoundarySlotItemSkin = skin({
  width: 90,
  height: 90,
  parts: {
    iconImg: image('', { left: 5, top: 5, width: 80, height: 80 }),
    lock: image('icon_lock', { width: 36, height: 36, horizontalCenter: 0, verticalCenter: 0 }),
  },
  layout: free,
  states: { lock_state: { set: { iconImg: { alpha: 0.45 } } }, unlock_state: { without: ['lock'] } },
});

/**
 * `activeImg` and `notActiveImg` are labels in spite of their names. Both stand in the first row
 * and no state here removes either, so the code that uses the skin has to choose which one is
 * visible.
 */
export const PeriBoundarySlotInfoViewSkin = skin({
  width: 614,
  frame: 'night',
  parts: {
    panelBottomView,
    curSlotItem: part('PeriBoundarySlotItem', { width: 110, height: 110 }),
    nameImg1: image('', { width: 60, height: 60 }),
    nameImg2: image('', { width: 36, height: 36 }),
    nameImg3: image('', { width: 36, height: 36 }),
    activeImg: label('gainBright', '已突破'),
    notActiveImg: label('small', '尚未突破', { fontSize: 22 }),
    propTitle: label('label', '境界加成'),
    propList: lines(),
    lvOpenTxt2: label('bright'),
    lvOpenTxt3: label('bright'),
    skillNameTxt: label('bright', '', { bold: true }),
    descTxt: label('bright', '', wrapped),
  },
  layout: sheet(
    { gap: 18 },
    row({ gap: 20 }, 'curSlotItem', 'nameImg1', 'activeImg', 'notActiveImg'),
    'propTitle',
    'propList',
    row({ gap: 12 }, 'nameImg2', 'lvOpenTxt2'),
    row({ gap: 12 }, 'nameImg3', 'lvOpenTxt3'),
    column({ frame: 'tip', pad: 16, gap: 8, align: 'fill' }, 'skillNameTxt', 'descTxt'),
  ),
});

/**
 * A function, so that the current and the next buff get separate part objects. It asks for 64 ×
 * 64, smaller than the 84 × 84 that `PeriBuffSkin` declares for itself.
 */
const buff = () => part('ComAssistBuff', { skinName: 'PeriBuffSkin', width: 64, height: 64 });

/**
 * The buff of the current step joins the `now` side and that of the following step the `next`
 * side. The names on the `next` side are also passed to `starWindowStates`, so a part added to
 * that side belongs in both calls.
 */
export const PeriUpStarWindowViewSkin = skin({
  ...dialog,
  parts: {
    ...starWindow,
    periEffectContainer: stand(550, 296),
    selfBuff: buff(),
    curBuffLvTxt: label('text'),
    nextBuff: buff(),
    nextBuffLvTxt: label('gain'),
  },
  layout: starWindowLayout('periEffectContainer', {
    now: [row({ gap: 10 }, 'selfBuff', 'curBuffLvTxt')],
    next: [row({ gap: 10 }, 'nextBuff', 'nextBuffLvTxt')],
  }),
  states: starWindowStates('nextBuff', 'nextBuffLvTxt'),
});

/**
 * `periEffectContainer` is both a part and the name given to the layout, and the two must agree.
 */
export const PeriMainPropInfoWindowSkin = skin({
  ...dialog,
  parts: { ...propWindow, periEffectContainer: stand(550, 346) },
  layout: propWindowLayout('periEffectContainer'),
});
