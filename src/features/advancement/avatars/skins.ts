/*
 * Describes the look of the avatar's training page and of its exterior window, together with the
 * cells for skills and buffs. A skin declares named parts, and its layout places them by these
 * names. The view classes use the parts as properties of the same names, and the lists find their
 * cell skins by a string, so a renamed part or skin must be changed in those places too.
 */
import { ColumnLayout, RowLayout } from '#platform/kit/layout/BoxLayout';
import { bar, button, frame, group, image, label, list, tabs, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { header, lines, PAGE_WIDTH, stage, stand } from '#ui/widgets/blocks';
import { exteriorPage, exteriorPageStates, wornPageLayout } from '#ui/widgets/exteriors/skins';

/**
 * Height of the picture area. The background parts from `stage` and the layers of the page layout
 * both use it and must agree.
 */
const STAGE = 344;
/**
 * Distance that the dark strip `dusk` keeps from the left, right and top edges of the picture
 * area.
 */
const EDGE = 4;

/** Cell of a skill. The skills are in a row below the avatar's picture. */
export const AvatarSkillSkin = skin({
  width: 88,
  height: 88,
  parts: {
    icon: image('', { left: 6, top: 0, width: 76, height: 76 }),
    lockGrp: group(
      { left: 6, top: 0, width: 76, height: 76, ...untouched },
      {
        shade: frame('roundShade', { width: 76, height: 76 }),
        lock: image('icon_lock', { width: 36, height: 36, horizontalCenter: 0, verticalCenter: 0 }),
      },
      free,
    ),
    lvGrp: group(
      { horizontalCenter: 0, bottom: 0, ...untouched },
      { lvTxt: label('count', '', { fontSize: 18 }) },
      row({ frame: 'pill', pad: [0, 8] }, 'lvTxt'),
    ),
  },
  layout: free,
});

/**
 * Cell of a buff. The buffs are in a column over the avatar's picture. Each cell shows the grade that unlocks
 * the buff.
 */
export const AvatarBuffSkin = skin({
  width: 72,
  height: 72,
  parts: {
    buffIconItem: part('BuffIconItem', { skinName: 'BuffIconItem_skin1', ...whole }),
    lockGrp: group(
      { ...whole, ...untouched },
      { shade: frame('iconCover', { ...whole, alpha: 0.55 }) },
      free,
    ),
    unlockDescTxt: label('bar', '', { horizontalCenter: 0, bottom: 6, ...untouched }),
  },
  layout: free,
});

/**
 * Skin of `AvatarTrainStackView`. `pSkillList` holds the buffs and `skillList` the skills.
 * `upGroup` and `levelMax` are alternatives: the view shows the costs and buttons below the last
 * grade, and the text about the completed avatar at the last grade. Both rows are 80 high.
 */
export const RoleUpLevelStackViewSkin = skin({
  parts: {
    ...stage(PAGE_WIDTH, STAGE, 190),
    dusk: frame('nightfall', { left: EDGE, right: EDGE, top: EDGE, height: 96, ...untouched }),
    standGrp: group(stand(PAGE_WIDTH, 316).props, { effect: group({ width: 0, height: 0 }) }, free),
    gradeGrp: group(
      { left: 20, top: 16, ...untouched },
      {
        gradeTitle: label('place', '化身'),
        lvTxt: label('number', '', { fontSize: 34 }),
        gradeUnit: label('label', '阶'),
      },
      row({ gap: 8 }, 'gradeTitle', 'lvTxt', 'gradeUnit'),
    ),
    powerNumView: part('PowerNumView', { horizontalCenter: 0, top: 14, ...untouched }),
    pSkillList: list({
      itemRenderer: 'ComAssistBuff',
      itemRendererSkinName: 'AvatarBuffSkin',
      layout: new ColumnLayout({ gap: 4 }),
      right: 16,
      top: 22,
    }),
    skillList: list({
      itemRenderer: 'SkillIconItem',
      itemRendererSkinName: 'AvatarSkillSkin',
      layout: new RowLayout({ gap: 18 }),
    }),
    currentTxt: label('strong'),
    currentPropList: lines(),
    arrow: label('gain', '▶'),
    nextTxt: label('gain'),
    nextTxtPropList: lines(),
    expBar: bar('barJade'),
    levelMax: group({}, { maxTxt: label('strong', '化身已臻圆满') }, row({ height: 80 }, 'maxTxt')),
    upGroup: group(
      { fillsWidth: true },
      {
        costView: part('CostView', { skinName: 'MaterialCostSkin' }),
        getLabBtn: button('jade', '获取', { width: 110 }),
        upLevelBtn: button('gold', '一键修炼', { width: 190 }),
      },
      row({ height: 80, gap: 12 }, 'costView', space(), 'getLabBtn', 'upLevelBtn'),
    ),
  },
  layout: column(
    { gap: 12, align: 'fill' },
    layers({ height: STAGE }, 'bgImg', 'dusk', 'rim', 'standGrp', 'gradeGrp', 'powerNumView', 'pSkillList'),
    row({ frame: 'field', pad: [8, 0], justify: 'center' }, 'skillList'),
    row(
      { gap: 12, align: 'fill' },
      fill(column({ frame: 'field', pad: 12, gap: 4, align: 'start' }, 'currentTxt', 'currentPropList')),
      'arrow',
      fill(column({ frame: 'field', pad: 12, gap: 4, align: 'start' }, 'nextTxt', 'nextTxtPropList')),
    ),
    'expBar',
    'upGroup',
    row({ justify: 'center' }, 'levelMax'),
  ),
});

/**
 * Takes the cancel button out of the shared parts to add it again as `canclePreBtn`. Without the
 * split, the spread of `page` would add the same button under both names. `ExteriorMainView` maps
 * the name back for the board.
 */
const { cancelPreBtn: canclePreBtn, ...page } = exteriorPage;

/**
 * Skin of `ExteriorMainView`. The view reads `exteriorType` from the selected tab and sends it to
 * the server as the type, so 1 must stay the weapons and 2 the fashions. `wornPageLayout` receives
 * the preview buttons by name, which is how the renamed button gets into the shared layout.
 */
export const ShowViewSkin = skin({
  width: 730,
  height: 974,
  parts: {
    panelBottomView: header,
    tabBar: tabs(
      [
        { label: '兵器', type: 31_421, exteriorType: 1 },
        { label: '时装', type: 31_422, exteriorType: 2 },
      ],
      { itemRenderer: 'TabBarItem1' },
    ),
    ...page,
    canclePreBtn,
  },
  layout: column(
    {},
    'panelBottomView',
    space(12),
    row({ pad: [0, 12] }, fill('tabBar')),
    fill(
      column({ frame: 'paper', pad: 18, align: 'fill' }, fill(wornPageLayout('previewBtn', 'canclePreBtn'))),
    ),
  ),
  states: exteriorPageStates,
});
