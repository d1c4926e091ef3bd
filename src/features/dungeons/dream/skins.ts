/*
 * Describes the looks of the dream mode: the page with its cells, the window of a reward box, the
 * star ranking and the panel shown in a fight. The page is built from fixed bands on the area
 * given by `PAGE`, and the constants below keep the bands, the cells and the dotted path aligned.
 * Part names are a contract with the view classes, which read them as members through `PartsOf`.
 * Texts left empty here are filled by those classes.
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
  whole,
} from '#platform/kit/parts';
import { column, fill, free, part, row, skin, space } from '#platform/kit/skin';
import { panelBottomView, sheet } from '#ui/widgets/blocks';
import { place, placeRow } from '#ui/widgets/places';
import { PAGE } from '../hall/skins';
import { rankList, rankStripes, rankWindow } from '../rankings';
import { STAGE_PLACES } from './stagePlaces';

/**
 * Shared by the chapter cell, the scroller around it and the dotted path, so that a chapter
 * exactly fills the visible area.
 */
const CHAPTER = { width: PAGE.width, height: 330 } as const;
/**
 * Also used for `SHIFT`: a new width moves the dots along with the middle of the stage.
 */
const STAGE = { width: 110, height: 126 } as const;
/**
 * Height of the picture band. The bands below are counted from it: stars start at 412 + 6 = 418
 * and end at 518, rewards start at 522 and end at 668, just above the buttons at 673.
 */
const PICTURE = 412;

/**
 * Cell of a stage. The ring is 78 pixels wide and scaled by 92 / 78, so it appears 92 wide; the
 * left margin of 9 is half of the remaining 110 - 92 = 18. Selection changes only the frame of the
 * ring, so the other parts need no second state.
 */
export const DungeonDreamStageItemSkin = skin({
  ...STAGE,
  parts: {
    ring: frame('round', { left: 9, top: 2, width: 78, height: 78, scaleX: 92 / 78, scaleY: 92 / 78 }),
    numTxt: label('shout', '', { horizontalCenter: 0, top: 22, fontSize: 36 }),
    passedImg: group(
      { horizontalCenter: 0, top: 32, ...untouched },
      { passedTxt: label('gainBright', '已通关', { fontSize: 18 }) },
      row({ frame: 'pill', pad: [4, 10] }, 'passedTxt'),
    ),
    starGround: frame('pill', { horizontalCenter: 0, bottom: 0, width: 96, height: 32, ...untouched }),
    starList: list({
      itemRenderer: 'StarItemBase',
      virtual: false,
      horizontalCenter: 0,
      bottom: 0,
      ...untouched,
    }),
  },
  layout: free,
  states: { up: {}, upAndSelected: { set: { ring: { frame: 'roundChosen' } } } },
});

/**
 * The stages get their coordinates from `STAGE_PLACES` in DungeonDreamChapterItem, not from this
 * skin. `needSelection` goes with the selected index that the same class sets.
 */
export const DungeonDreamChapterItemSkin = skin({
  ...CHAPTER,
  parts: {
    stageList: list({ itemRenderer: 'DungeonDreamStageItem', virtual: false, needSelection: true, ...whole }),
  },
  layout: free,
});

/**
 * `boxImg` has no source because the cell chooses the picture by status. The star is a separate
 * label after the number, so the code sets only the number: 12 reads as 12★.
 */
export const DungeonDreamBoxItemSkin = skin({
  width: 96,
  height: 96,
  parts: {
    boxImg: image('', { horizontalCenter: 0, top: 0, width: 76, height: 72 }),
    numGrp: group(
      { horizontalCenter: 0, bottom: 0, ...untouched },
      { numTxt: label('number', '', { fontSize: 18 }), starTxt: label('number', '★', { fontSize: 16 }) },
      row({ frame: 'pill', pad: [2, 12], gap: 2 }, 'numTxt', 'starTxt'),
    ),
  },
  layout: free,
});

/** Horizontal and vertical distance from the corner of a stage to the dotted path, in pixels. */
const SHIFT = { x: STAGE.width / 2 - 37, y: 42 };
/**
 * Dots of the path between the stages. They are closer to the lower stage, because the stars of the upper one are in
 * the way. The second set, 750 pixels to the right, is visible while a chapter slides in.
 */
const dots = STAGE_PLACES.slice(1).flatMap(({ x, y }, index) =>
  (y < STAGE_PLACES[index].y ? [0.3, 0.39, 0.48] : [0.52, 0.61, 0.7]).flatMap(share =>
    [0, 750].map(copy => ({
      x: STAGE_PLACES[index].x * (1 - share) + x * share + SHIFT.x + copy,
      y: STAGE_PLACES[index].y * (1 - share) + y * share + SHIFT.y,
    })),
  ),
);
/**
 * Holds 30 dots: five gaps between six stages, three dots each, in two copies. `slice(1)` shifts
 * the index, so `STAGE_PLACES[index]` is the stage before `{ x, y }`. The first gap climbs from
 * (0, 198) to (62, 15), so its first share is 0.3: x = 18.6 + 18 = 36.6 and y = 138.6 + 4.5 + 42 =
 * 185.1, with the copy at x = 786.6. Inside the callback `place` is a dot and hides the imported
 * `place`.
 */
export const DungeonDreamWaySkin = skin({
  width: 1500,
  height: CHAPTER.height,
  parts: Object.fromEntries(
    dots.map((place, index) => [`dot${index}`, frame('barThin', { ...place, width: 16, height: 14 })]),
  ),
  layout: free,
});

/** Icon of a reward, with the item's name below. */
export const DungeonDreamRewardSkin = skin({ width: 84, height: 84, parts: {}, layout: free });

/**
 * Page of the dream mode. `arrowGrp` lies in a group that starts at 4, so its y of 74 gives 78,
 * the top of `chapterScroller`; moving one of them means moving the other, or the dots leave the
 * stages. The scroller has both directions switched off, so chapters change through code and not
 * by dragging. `challengeBtn`, `conditionTxt` and `oneStageGrp` share the lower right corner: on a
 * page 694 wide the button covers x 460 to 690 and the group 446 to 690, so they are alternatives
 * to each other.
 */
export const DungeonDreamViewSkin = skin({
  parts: {
    pictureGrp: group(
      { left: 4, right: 4, top: 4, height: PICTURE - 8, clipContent: true },
      {
        dreamBg: image('resource/assets/res/ui/role/dream_cherry.png', {
          left: -145,
          top: -190,
          width: 975,
          height: 728,
        }),
        nightfall: frame('nightfall', { left: 0, right: 0, top: 0, height: 100 }),
        arrowGrp: part('View', { skinName: 'DungeonDreamWaySkin', x: 26, y: 74, ...untouched }),
      },
      free,
    ),
    pictureRim: frame('portrait', { left: 0, right: 0, top: 0, height: PICTURE, ...untouched }),
    chapterScroller: scroller(
      { chapterList: list({ itemRenderer: 'DungeonDreamChapterItem', virtual: false }) },
      { left: 0, top: 78, ...CHAPTER, canScrollH: false, canScrollV: false },
    ),
    leftBtn: button('dark', '◀', { left: 10, top: 8, width: 72, height: 60 }),
    rightBtn: button('dark', '▶', { right: 10, top: 8, width: 72, height: 60 }),
    nameTxt: label('place', '', { horizontalCenter: 0, top: 24, ...untouched }),
    rankBtn: button('dark', '星榜', { right: 12, top: 322, width: 104 }),
    introBtn: button('dark', '说明', { right: 12, top: 242, width: 104 }),
    starGrp: group(
      { left: 0, right: 0, top: PICTURE + 6, height: 100 },
      {
        starTitle: label('strong', '星数'),
        starTotalTxt: label('gain'),
        starBar: bar('barGold', { height: 22 }),
        boxList: list({ itemRenderer: 'DungeonDreamBoxItem', virtual: false, fillsWidth: false }),
      },
      row(
        { frame: 'field', pad: [2, 16], gap: 18 },
        fill(column({ gap: 8, align: 'fill' }, row({ gap: 10 }, 'starTitle', 'starTotalTxt'), 'starBar')),
        'boxList',
      ),
    ),
    rewardGrp: group(
      { left: 0, right: 0, top: PICTURE + 110, height: 146 },
      {
        firstTitle: label('strong', '首通奖励', { fontSize: 20 }),
        firstPassImg: label('gain', '已领取', { fontSize: 20 }),
        firstList: list(),
        todayTitle: label('strong', '每日奖励', { fontSize: 20 }),
        todayPassImg: label('gain', '今日已通关', { fontSize: 20 }),
        todayList: list(),
      },
      row(
        { gap: 10, align: 'fill' },
        fill(
          column(
            { frame: 'field', pad: [4, 14], gap: 4, align: 'fill' },
            row({ gap: 10 }, 'firstTitle', space(), 'firstPassImg'),
            'firstList',
          ),
        ),
        fill(
          column(
            { frame: 'field', pad: [4, 14], gap: 4, align: 'fill' },
            row({ gap: 10 }, 'todayTitle', space(), 'todayPassImg'),
            'todayList',
          ),
        ),
      ),
    ),
    autoCheck: check('', { left: 4, top: 673 }),
    sweepBtn: button('jade', '一键扫荡', { left: 252, top: 673, width: 180 }),
    challengeBtn: button('gold', '挑 战', { right: 4, top: 673, width: 230 }),
    conditionTxt: label('lack', '', { right: 8, top: 695, fontSize: 22 }),
    oneStageGrp: group(
      { x: 446, y: 668, width: 244, height: 110 },
      {
        oneStageBtn: button('gold', '一键通关', { width: 230 }),
        oneStageTxt: label('gain', '', { fontSize: 20 }),
      },
      column({ gap: 4 }, 'oneStageBtn', 'oneStageTxt'),
    ),
  },
  layout: free,
});

/**
 * Opened by DungeonDreamBoxItem for boxes that are not ready to claim, so both for claimed ones
 * and for those short of stars. There are no states, so `claimedTxt` has to be switched by code.
 */
export const DungeonDreamBoxWindowSkin = skin({
  width: 560,
  frame: 'paper',
  parts: {
    panelBottomView,
    starTxt: label('text', '', { align: 'center' }),
    itemList: list({ itemRenderer: 'SingleItemView', fillsWidth: false, virtual: false }),
    claimedTxt: label('gain', '已领取'),
    closeBtn: button('jade', '关 闭', { width: 240 }),
  },
  layout: sheet(
    { pad: 30, foot: 32, gap: 20, align: 'center' },
    'starTxt',
    'itemList',
    'claimedTxt',
    'closeBtn',
  ),
});

/**
 * The shared ranking parts come from `place`, and `placeRow` puts `starTxt` in the same row. The
 * stripes are states, common to the rankings.
 */
export const DungeonDreamRankItemSkin = skin({
  height: 68,
  parts: {
    ...place,
    starTxt: label('strong', '', { fontSize: 20 }),
  },
  layout: placeRow('starTxt'),
  states: rankStripes,
});

/**
 * The ranking takes the height that is left, and the player's own rank and stars follow as pairs
 * of title and value.
 */
export const DungeonDreamRankViewSkin = skin({
  width: 620,
  height: 820,
  frame: 'paper',
  parts: {
    panelBottomView,
    rankScroller: scroller({ rankList: rankList('DungeonDreamRankItem') }),
    rankTitle: label('quiet', '我的排名'),
    myRankTxt: label('strong'),
    starTitle: label('quiet', '总星数'),
    myStarTxt: label('strong'),
  },
  layout: rankWindow(fill('rankScroller'), ['rankTitle', 'myRankTxt'], ['starTitle', 'myStarTxt']),
});

/**
 * Sets no horizontal position, so the marks lie on top of each other until code places them along
 * the bar. The text is centred in 60 pixels, so a mark points to its x + 30.
 */
const mark = (stars: string) => label('number', stars, { top: 0, width: 60, fontSize: 20, align: 'center' });

/** Panel of a dream fight. Star icons above the time bar show when a star is lost. */
export const BattleDreamSkin = skin({
  width: 316,
  parts: {
    stageTxt: label('label', '', { fontSize: 22 }),
    timeTxt: label('label', '', { fontSize: 22 }),
    barGrp: group(
      { width: 276, height: 46 },
      {
        bar: bar('barGold', { left: 0, right: 0, bottom: 0, height: 18, labelFunction: () => '' }),
        star2: mark('★★'),
        star3: mark('★★★'),
      },
      free,
    ),
  },
  layout: column(
    { frame: 'tip', pad: [10, 20, 14, 20], gap: 2 },
    row({ gap: 14 }, 'stageTxt', 'timeTxt'),
    'barGrp',
  ),
});
