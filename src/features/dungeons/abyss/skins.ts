/*
 * Describes the layouts of the abyss page, its two kinds of cells, the reward window and the
 * ranking. The views find their skins by name and take the types of their parts from these
 * constants, so renaming a part also affects the view that uses it. Texts that are empty here are
 * filled while the program runs.
 */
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
} from '#platform/kit/parts';
import { column, fill, free, part, row, skin } from '#platform/kit/skin';
import { panelBottomView, sheet } from '#ui/widgets/blocks';
import { place, placeRow } from '#ui/widgets/places';
import { rankHead, rankList, rankStripes, rankTable, rankValue, rankWindow } from '../rankings';

/**
 * Height of the picture's rim. The picture is 8 pixels lower and starts 4 pixels further down,
 * which leaves an even border of 4 pixels. The awards start 10 pixels below the rim, at 410.
 */
const PICTURE = 400;

/**
 * Three cells take 648 of the 666 pixels of `itemList`, and the grid shares out the other 18.
 * `kingPic` has no size of its own: it is only the point where the boss is placed, at half of the
 * width (108 of 216). The flag for the next stage and the mark for a passed one occupy the same
 * place at the top.
 */
export const DungeonAbyssItem1ViewSkin = skin({
  width: 216,
  height: 300,
  parts: {
    kingPic: group({ left: 108, top: 236, width: 0, height: 0, ...untouched }),
    curFlag: group(
      { horizontalCenter: 0, top: 0, ...untouched },
      { curTxt: label('gold', '待挑战', { fontSize: 20 }) },
      row({ frame: 'gold', pad: [4, 14] }, 'curTxt'),
    ),
    markImg: group(
      { horizontalCenter: 0, top: 0, ...untouched },
      { markTxt: label('gainBright', '已通关', { fontSize: 20 }) },
      row({ frame: 'pill', pad: [4, 14] }, 'markTxt'),
    ),
    nameGrp: group(
      { horizontalCenter: 0, bottom: 0, ...untouched },
      { floorNameTxt: label('label', '', { fontSize: 20 }) },
      row({ frame: 'pill', pad: [6, 16] }, 'floorNameTxt'),
    ),
  },
  layout: free,
});

/**
 * Three cells of 170 pixels fill the 510 pixels of `rewardItemList` exactly, so change both widths
 * together. The mark for a claimed award starts at 26 and so lies over the icon, which ends at 88.
 */
export const DungeonAbyssItem2ViewSkin = skin({
  width: 170,
  height: 128,
  parts: {
    item: part('SingleItemView', { horizontalCenter: 0, top: 0, width: 88, height: 88 }),
    receivedImg: group(
      { horizontalCenter: 0, top: 26, ...untouched },
      { receivedTxt: label('gainBright', '已领取', { fontSize: 18 }) },
      row({ frame: 'pill', pad: [4, 10] }, 'receivedTxt'),
    ),
    floorNameTxt: label('quiet', '', { horizontalCenter: 0, bottom: 0, fontSize: 18 }),
  },
  layout: free,
});

/**
 * Parts have fixed places, so some overlap on purpose. The stages end at 388, inside the picture
 * of 400. The background is larger than its group, which clips it. `challengeBtn` and
 * `specialGrp3` share the bottom right corner, and the view shows one of them at a time.
 * `oneStageGrp` is placed by `x` and `y`, because the view moves it up and down from `y` 0. The
 * row of `promptGroup` has a fixed height of 60, so hiding the prompt doesn't shift the rows above
 * it. An arrow and its gap take 78 pixels, and the bar is indented by 84.
 */
export const DungeonAbyssStackViewSkin = skin({
  parts: {
    pictureGrp: group(
      { left: 4, right: 4, top: 4, height: PICTURE - 8, clipContent: true, ...untouched },
      {
        abyssBg: image('resource/assets/res/ui/role/abyss_lava.png', {
          left: -145,
          top: -310,
          width: 975,
          height: 728,
        }),
        dawn: frame('nightfall', { left: 0, right: 0, top: 0, height: 110 }),
      },
      free,
    ),
    pictureRim: frame('portrait', { left: 0, right: 0, top: 0, height: PICTURE, ...untouched }),
    headGrp: group(
      { left: 24, right: 24, top: 14 },
      {
        bestTitle: label('label', '最深'),
        maxFloorTxt: label('number', '', { fontSize: 24 }),
        difficultyTitle: label('label', '难度'),
        difficultyTxt: label('number', '', { fontSize: 24 }),
        lookBtn: button('dark', '排行榜', { width: 130 }),
      },
      row(
        { justify: 'between' },
        row({ gap: 8 }, 'bestTitle', 'maxFloorTxt'),
        row({ gap: 8 }, 'difficultyTitle', 'difficultyTxt'),
        'lookBtn',
      ),
    ),
    itemList: list({
      left: 14,
      top: 88,
      width: 666,
      height: 300,
      itemRenderer: 'DungeonAbyssItem1View',
      virtual: false,
      ...untouched,
    }),
    awardGrp: group(
      { left: 0, right: 0, top: PICTURE + 10, height: 276 },
      {
        leftBtn: button('dark', '◀', { width: 72 }),
        rightBtn: button('dark', '▶', { width: 72 }),
        rewardItemList: list({
          itemRenderer: 'DungeonAbyssItem2View',
          width: 510,
          fillsWidth: false,
          virtual: false,
        }),
        bar: bar('barGold', { height: 18 }),
        promptGroup: group(
          {},
          {
            specialItem: part('SingleItemView', { infoId: 3, width: 56, height: 56 }),
            descTxt: label('text', '', { fontSize: 20 }),
          },
          row({ gap: 12 }, 'specialItem', 'descTxt'),
        ),
      },
      column(
        { frame: 'field', pad: [10, 14], gap: 8, align: 'fill' },
        row({ gap: 6, justify: 'center' }, 'leftBtn', 'rewardItemList', 'rightBtn'),
        row({ pad: [0, 84] }, fill('bar')),
        row({ height: 60, justify: 'center' }, 'promptGroup'),
      ),
    ),
    autoFightCheck: check('', { left: 4, bottom: 18 }),
    oneKeySweepBtn: button('jade', '一键扫荡', { left: 252, bottom: 4, width: 180 }),
    challengeBtn: button('gold', '挑 战', { right: 4, bottom: 4, width: 230 }),
    specialGrp3: group(
      { left: 0, right: 4, bottom: 4, height: 72, touchEnabled: false },
      {
        stageTxt: label('gain', '', { left: 4, top: 22, fontSize: 20 }),
        oneStageGrp: group(
          { x: 460, y: 0, width: 230, height: 72 },
          { oneStageBtn: button('gold', '一键通关', { width: 230 }) },
          row({}, 'oneStageBtn'),
        ),
      },
      free,
    ),
  },
  layout: free,
});

/**
 * The window grows with its items until the scroller reaches 460 pixels; after that the items
 * scroll. The button has no caption here, so the view must set one.
 */
export const DungeonAbyssRewardViewSkin = skin({
  width: 560,
  frame: 'paper',
  parts: {
    panelBottomView,
    subTitle: label('heading', '', { fontSize: 28 }),
    itemScroller: scroller(
      { itemList: list({ itemRenderer: 'SingleItemView' }) },
      { maxHeight: 460, fillsWidth: false },
    ),
    receivedImg: label('gain', '已领取'),
    sureBtn: button('gold', '', { width: 260 }),
  },
  layout: sheet(
    { pad: 26, foot: 30, gap: 18, align: 'center' },
    'subTitle',
    'itemScroller',
    'receivedImg',
    'sureBtn',
  ),
});

/**
 * The widths 100 and 130 must match those of `powerHead` and `floorHead` in the ranking window, or
 * the values won't stand under their headings.
 */
export const DungeonAbyssRankItemSkin = skin({
  height: 68,
  parts: {
    ...place,
    powerTxt: rankValue(100),
    segmentTxt: rankValue(130),
  },
  layout: placeRow('powerTxt', 'segmentTxt'),
  states: rankStripes,
});

/**
 * Puts the table above two pairs of title and value for the player's own place and deepest stage.
 * The stage reads 0 until the view sets it.
 */
export const DungeonAbyssRankViewSkin = skin({
  width: 640,
  height: 868,
  frame: 'paper',
  parts: {
    panelBottomView,
    powerHead: rankHead('战力', 100),
    floorHead: rankHead('层数', 130),
    rankScroller: scroller({ itemList: rankList('DungeonAbyssRankItem') }),
    myRankTitle: label('quiet', '我的排名'),
    myRankTxt: label('strong'),
    floorTitle: label('quiet', '最深'),
    floorTxt: label('strong', '0'),
  },
  layout: rankWindow(
    rankTable('rankScroller', 'powerHead', 'floorHead'),
    ['myRankTitle', 'myRankTxt'],
    ['floorTitle', 'floorTxt'],
  ),
});
