/*
 * Describes the tower page, its ranking window and their rows as data: each skin names its parts,
 * and a layout arranges them. Skins and renderers refer to each other by name in strings, such as
 * 'DungeonTowerItem', so a new name has to be changed there too. The ranking on the page uses the
 * renderer of the window's rows, but gives it the narrow `DungeonTowerTopItemSkin`.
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
import { column, fill, free, layers, part, row, skin } from '#platform/kit/skin';
import { panelBottomView } from '#ui/widgets/blocks';
import { place, placeCell, placeMark } from '#ui/widgets/places';
import { rankList, rankWindow } from '../rankings';

/** Background of ranking rows with an odd rank. */
export const Bg_common_skin10 = skin({ parts: { ground: frame('row', whole) }, layout: free });
/** Background of ranking rows with an even rank. */
export const Bg_common_skin11 = skin({ parts: { ground: frame('field', whole) }, layout: free });

/**
 * Parts that both ranking rows share. One renderer fills rows of either skin, so these names have
 * to stay the same in both. Only the arrangement differs: the page stacks name and floor, the
 * window puts them side by side.
 */
const rankRow = {
  firstBg: place.firstBg,
  ...placeMark,
  nameLab: label('strong', '', { fontSize: 22 }),
  floor: label('strong', '', { fontSize: 20 }),
} as const;

/** Row of the ranking on the tower page. */
export const DungeonTowerTopItemSkin = skin({
  width: 236,
  height: 64,
  parts: rankRow,
  layout: layers(
    {},
    'firstBg',
    row({ gap: 8, pad: [4, 8] }, placeCell(), fill(column({ align: 'start', gap: 0 }, 'nameLab', 'floor'))),
  ),
});

/**
 * `bgCom` starts with the background for odd ranks, so rows with an even rank need their skin
 * changed to `Bg_common_skin11`.
 */
export const DungeonTowerRankItemSkin = skin({
  height: 68,
  parts: { bgCom: part('View', { skinName: 'Bg_common_skin10', ...whole }), ...rankRow },
  layout: layers(
    {},
    'bgCom',
    'firstBg',
    row({ gap: 16, pad: [8, 20] }, placeCell(), fill('nameLab'), 'floor'),
  ),
});

/**
 * Height of the picture area. The rim takes all 436 pixels. The picture starts at 4 and is 428
 * high, so it ends at 432 and leaves 4 pixels at the bottom too. The awards start 10 pixels below
 * the area, at 446.
 */
const PICTURE = 436;

/**
 * `specialGrp2` and `specialGrp3` overlap: both start at y = 668 and have their middle at x = 347
 * (217 + 130 and 147 + 200), so they are meant to be shown one at a time. `towerBg` is larger than
 * its group, which clips it: with `top` at -210, the rows from 210 to 638 of the image's 728 are
 * visible.
 */
export const DungeonTowerSkin = skin({
  parts: {
    pictureGrp: group(
      { left: 4, right: 4, top: 4, height: PICTURE - 8, clipContent: true, ...untouched },
      {
        towerBg: image('resource/assets/res/ui/role/tower_moon.png', {
          left: -145,
          top: -210,
          width: 975,
          height: 728,
        }),
        dusk: frame('dusk', { left: 0, right: 0, bottom: 0, height: 150 }),
      },
      free,
    ),
    pictureRim: frame('portrait', { left: 0, right: 0, top: 0, height: PICTURE, ...untouched }),
    guardTi: label('place', '', { left: 28, top: 20 }),
    roundList: list({
      left: 24,
      top: 72,
      width: 210,
      height: 300,
      itemRenderer: 'DungeonTowerItem',
      ...untouched,
    }),
    rankGrp: group(
      { right: 18, top: 18, width: 260 },
      {
        rankTitle: label('heading', '登塔榜', { fontSize: 26 }),
        rankList: list({
          itemRenderer: 'DungeonTowerRankItem',
          itemRendererSkinName: 'DungeonTowerTopItemSkin',
          ...untouched,
        }),
        rankLab: button('dark', '完整榜单', { width: 200, height: 72 }),
      },
      column({ frame: 'row', pad: 12, gap: 6 }, 'rankTitle', 'rankList', 'rankLab'),
    ),
    boxItem: part('Button', {
      icon: 'resource/assets/res/ui/rewardBox/tower_box.png',
      left: 262,
      top: 286,
      width: 110,
      height: 118,
    }),
    textGrp: group(
      { left: 28, top: 380, right: 28, ...untouched },
      { currentFloorTxt: label('number', '', { fontSize: 24 }), currentLvTxt: label('label') },
      row({ justify: 'between' }, 'currentFloorTxt', 'currentLvTxt'),
    ),
    awardGrp: group(
      { left: 0, right: 0, top: PICTURE + 10, height: 212 },
      {
        froolLab: label('strong'),
        froolList: list({ itemRenderer: 'SingleItemView', fillsWidth: false }),
      },
      column({ frame: 'field', pad: [12, 18], gap: 8, align: 'start' }, 'froolLab', 'froolList'),
    ),
    specialGrp2: group(
      { x: 217, y: 668, width: 260, height: 80 },
      { challageBtn: button('gold', '挑 战', { width: 260 }) },
      row({}, 'challageBtn'),
    ),
    specialGrp3: group(
      { x: 147, y: 668, width: 400, height: 110 },
      {
        stageTxt: label('gain', '', { fontSize: 20 }),
        oneStageBtn: button('gold', '一键登塔', { width: 260 }),
      },
      column({ gap: 4 }, 'oneStageBtn', 'stageTxt'),
    ),
    autoChallengeGrp: group(
      { left: 4, top: 672, width: 206 },
      { checkBox: check(''), autoInfo: label('quiet') },
      row({ height: 80, gap: 8 }, 'checkBox', 'autoInfo'),
    ),
    shopBtn: button('jade', '兑换商店', { right: 4, top: 672, width: 170 }),
  },
  layout: free,
});

/**
 * The player's own rank and floor are outside `rankScroller`, so they don't move with the list.
 * `myRank` starts with the text for a player without a rank and has to be replaced only if there
 * is one.
 */
export const DungeonTowerRankSkin = skin({
  width: 620,
  height: 820,
  frame: 'paper',
  parts: {
    panelBottomView,
    rankScroller: scroller({ rankList: rankList('DungeonTowerRankItem') }),
    myRankTitle: label('quiet', '我的排名'),
    myRank: label('strong', '未上榜'),
    myFloorTitle: label('quiet', '已达'),
    myFloor: label('strong'),
  },
  layout: rankWindow(fill('rankScroller'), ['myRankTitle', 'myRank'], ['myFloorTitle', 'myFloor']),
});

/**
 * Row of `roundList`, which has the same width of 210. Five rows need 270 of its 300 pixels,
 * without gaps. `up` is empty because it is the basic look, and selection changes only the frame
 * and the text style.
 */
export const DungeonTowerTowerItemSkin = skin({
  width: 210,
  height: 54,
  parts: { ground: frame('titleBar', whole), namtTxt: label('dark') },
  layout: row({ justify: 'center' }, 'namtTxt'),
  states: { up: {}, upAndSelected: { set: { ground: { frame: 'gold' }, namtTxt: { style: 'gold' } } } },
});
