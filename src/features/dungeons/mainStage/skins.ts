/*
 * Describes the windows and list items of the main stage as data: each skin has named parts and a
 * layout that arranges them. The views get these parts as properties through `PartsOf`, so
 * renaming a part also means changing its view. Layouts and item renderers refer to parts and
 * classes by strings, which have to match the names in `parts` and in `classes.register`. A few
 * constants and helpers hold what several windows have in common.
 */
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
import { fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { panelBottomView, rewards, sheet } from '#ui/widgets/blocks';
import { medal, place, placeRow } from '#ui/widgets/places';
import { rankHead, rankList, rankStripes, rankTable, rankValue, rankWindow } from '../rankings';
import { MAP } from './chapterPlaces';

/**
 * Chapters, portrait and hand share `placeGroup`, so the coordinates from `StageHelpCon` fit all
 * three without conversion. The group starts `MAP.top` below the edge of the map to leave room for
 * the portrait. For the chapter at y = 14, the portrait is at 14 - 43 = -29 in the group, which is
 * 60 - 29 = 31 on the map. The map is far wider than the window and scrolls only sideways.
 */
export const StageMapViewSkin = skin({
  width: 690,
  frame: 'paper',
  parts: {
    panelBottomView,
    mapFrame: group(
      { fillsWidth: true, height: MAP.height },
      {
        mapScroller: scroller(
          {
            mapGroup: group(
              {},
              {
                landImg: image('', { width: MAP.width, height: MAP.height }),
                placeGroup: group(
                  { top: MAP.top, bottom: 0, width: MAP.width },
                  {
                    chapterList: list({ itemRenderer: 'StageMapItemView', ...whole }),
                    headIcon: part('LordHeadIcon', {
                      ...untouched,
                      skinName: 'HomeHeadSkin',
                      width: 64,
                      height: 64,
                    }),
                    // The hand points at the chapter from above. From below, it would cover the chapter's
                    // name.
                    handEffect: group({ ...untouched, rotation: -90 }),
                  },
                  free,
                ),
              },
              free,
            ),
          },
          { ...whole, canScrollV: false, bounce: false },
        ),
        mapEdge: frame('portrait', { ...whole, ...untouched }),
      },
      free,
    ),
    closeBtn: button('jade', '返 回', { width: 260 }),
  },
  layout: sheet({ pad: 22, foot: 26, gap: 18, align: 'center' }, 'mapFrame', 'closeBtn'),
});

/**
 * `SIGN_MIDDLE` depends on the size of `signImg`, not of the whole item: half of 156 x 128 is (78,
 * 64). If the sign changes its size, that constant has to follow, or the hand no longer points at
 * the middle.
 */
export const StageMapItemViewSkin = skin({
  width: 156,
  height: 140,
  parts: {
    signImg: image('stage_map_sign', { left: 0, top: 0, width: 156, height: 128 }),
    // Leaves space below the name, so that the player's portrait above a lower chapter doesn't cover the
    // name.
    nameBg: frame('pill', { left: 8, right: 8, bottom: 12, height: 40 }),
    nameTxt: label('label', '', { horizontalCenter: 0, bottom: 17 }),
    passedImg: image('stage_map_passed', { right: 0, top: 8, width: 52, height: 52 }),
  },
  layout: free,
});

/**
 * Shared by the four small windows below, so a change here affects them all.
 */
const chapterWindow = { width: 560, frame: 'paper' } as const;
/**
 * Used by the three windows below that show the name of a chapter or round.
 */
const nameTxt = label('heading', '', { fontSize: 44 });
/**
 * Arranges the name above a framed row with the given parts. A skin that uses it must have a part
 * `nameTxt` in addition to the parts in `lines`.
 */
const told = (...lines: string[]) =>
  sheet(
    { foot: 36, gap: 26, align: 'center' },
    'nameTxt',
    row({ frame: 'field', pad: [22, 20], justify: 'center' }, ...lines),
  );

/**
 * Both texts stand in the same row, and `StageMapWindowView` shows or hides each of them by the
 * chapter's flags.
 */
export const StageMapWindowViewSkin = skin({
  ...chapterWindow,
  parts: {
    panelBottomView,
    nameTxt,
    current: label('strong', '少侠正在此地历练'),
    passed: label('gain', '此地妖患已平'),
  },
  layout: told('current', 'passed'),
});

export const StageHelpFailWindowViewSkin = skin({
  ...chapterWindow,
  parts: { panelBottomView, nameTxt, conditionTxt: label('text', '', { align: 'center', lineSpacing: 12 }) },
  layout: told('conditionTxt'),
});

/**
 * The width is that of the window without its padding: 690 - 2 * 22 = 646. `bossGrp` stands at
 * half of it, 323. The background is 750 wide and starts at -52, so it extends 52 pixels beyond
 * both sides and is clipped there. Change these numbers together.
 */
const PICTURE = { width: 646, height: 400 } as const;

/**
 * Puts a medal in front of a player's name. Both arguments are names of parts in the surrounding
 * group, not texts.
 */
const best = (medalPart: string, name: string) =>
  row({ gap: 6 }, layers({ width: 32, height: 32 }, medalPart), name);
const bestName = label('text', '', { fontSize: 18, lineSpacing: 4 });

/**
 * The last row has a fixed height, so the window keeps its size when `#showButtons` swaps the
 * buttons for `unableTxt`. That text starts hidden and outside the layout. `bossGrp` has no size
 * of its own and just marks the point where the boss effect is attached. `rewards(5)` corresponds
 * to `MAX_REWARDS` in `StageHelpCon`.
 */
export const StageHelpViewSkin = skin({
  width: 690,
  frame: 'paper',
  parts: {
    panelBottomView,
    pictureGrp: group(
      { ...PICTURE, clipContent: true },
      {
        bgImg: image('', { left: -52, top: -130, width: 750, height: 560 }),
        nightfall: frame('nightfall', { left: 0, right: 0, top: 0, height: 110 }),
        dusk: frame('dusk', { left: 0, right: 0, bottom: 0, height: 90 }),
        bossGrp: group({ left: 323, top: 350, width: 0, height: 0, ...untouched }),
        nameTxt: label('place', '', { left: 24, top: 16 }),
        powerTxt: label('number', '', { right: 24, top: 20, fontSize: 22 }),
        rim: frame('portrait', { ...whole, ...untouched }),
      },
      free,
    ),
    rankGrp1: group({}, { medal1: medal(0.58, 1), rankTxt1: bestName }, best('medal1', 'rankTxt1')),
    rankGrp2: group({}, { medal2: medal(0.58, 2), rankTxt2: bestName }, best('medal2', 'rankTxt2')),
    rankGrp3: group({}, { medal3: medal(0.58, 3), rankTxt3: bestName }, best('medal3', 'rankTxt3')),
    rankBtn: button('dark', '关卡榜', { width: 130 }),
    chapterTitle: label('strong', '章节奖励'),
    rewardBar: bar('barGold', { height: 30 }),
    rewardItem: part('SingleItemView', { infoId: 3, width: 80, height: 80 }),
    roundTitle: label('strong', '本关奖励'),
    rewardList: rewards(5),
    seekTitle: label('quiet', '今日求助'),
    seekHelpTxt: label('strong'),
    handTitle: label('quiet', '今日援手'),
    giveHandTxt: label('strong'),
    helpBtn: button('jade', '求 助', { width: 220 }),
    challengeBtn: button('gold', '挑战首领', { width: 260 }),
    unableTxt: label('lack', '击败更多妖怪，首领才会现身', { visible: false, inLayout: false }),
  },
  layout: sheet(
    { pad: 22, foot: 26, gap: 14 },
    row({}, 'pictureGrp'),
    row(
      { frame: 'field', pad: [4, 14], gap: 8, height: 80 },
      fill('rankGrp1'),
      fill('rankGrp2'),
      fill('rankGrp3'),
      'rankBtn',
    ),
    row({ frame: 'field', pad: [8, 18], gap: 16 }, 'chapterTitle', fill('rewardBar'), 'rewardItem'),
    row({ frame: 'field', pad: [10, 18], gap: 16 }, 'roundTitle', fill('rewardList')),
    row({ gap: 8, pad: [0, 18] }, 'seekTitle', 'seekHelpTxt', space(), 'handTitle', 'giveHandTxt'),
    row({ gap: 24, justify: 'center', height: 76 }, 'unableTxt', 'helpBtn', 'challengeBtn'),
  ),
});

/**
 * `guildBtn` sends the request to the guild, `worldBtn` to all players.
 */
export const StageHelpWindowViewSkin = skin({
  ...chapterWindow,
  parts: {
    panelBottomView,
    hintTxt: label('text', '请其他侠士助你一臂之力。'),
    guildBtn: button('jade', '帮会求助', { width: 220 }),
    worldBtn: button('gold', '世界求助', { width: 220 }),
  },
  layout: sheet(
    { foot: 36, gap: 30, align: 'center' },
    'hintTxt',
    row({ gap: 28, justify: 'center' }, 'guildBtn', 'worldBtn'),
  ),
});

/**
 * The widths 110 and 70 and the order of the two values match `powerHead` and `stageHead` in
 * `StageHelpRankViewSkin`. Change them in both skins, or the columns no longer stand below their
 * headings.
 */
export const StageHelpRanItemViewSkin = skin({
  height: 68,
  parts: {
    ...place,
    powerTxt: rankValue(110),
    stageTxt: rankValue(70),
  },
  layout: placeRow('powerTxt', 'stageTxt'),
  states: rankStripes,
});

/**
 * The table takes the upper part. The two pairs after it are a title and a value each, for the
 * player's own rank and stage, which `StageHelpRankView` fills separately from the list.
 */
export const StageHelpRankViewSkin = skin({
  width: 640,
  height: 868,
  frame: 'paper',
  parts: {
    panelBottomView,
    powerHead: rankHead('战力', 110),
    stageHead: rankHead('关卡', 70),
    rankScroller: scroller({ rankList: rankList('StageHelpRanItemView') }),
    rankTitle: label('quiet', '我的排名'),
    myRankTxt: label('strong'),
    stageTitle: label('quiet', '已通关卡'),
    myStageTxt: label('strong'),
  },
  layout: rankWindow(
    rankTable('rankScroller', 'powerHead', 'stageHead'),
    ['rankTitle', 'myRankTxt'],
    ['stageTitle', 'myStageTxt'],
  ),
});

/**
 * The button has no label here, because `StageMapReceiveWindow` writes the countdown into it. The
 * list doesn't fill the width, so that a few rewards stay centered.
 */
export const StageMapReceiveWindowViewSkin = skin({
  ...chapterWindow,
  parts: {
    panelBottomView,
    nameTxt,
    itemList: list({ itemRenderer: 'SingleItemView', fillsWidth: false, virtual: false }),
    sureBtn: button('gold', '', { width: 300 }),
  },
  layout: sheet({ foot: 36, gap: 24, align: 'center' }, 'nameTxt', 'itemList', 'sureBtn'),
});
