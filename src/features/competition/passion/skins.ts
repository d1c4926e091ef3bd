/*
 * Describes the windows, rows and panels of passion chat as data. In each skin, `parts` creates
 * the named elements and `layout` arranges them by the same names. The view classes take their
 * fields from these parts through `PartsOf`, so renaming a part also means changing its layout and
 * the view that uses it. Strings such as `itemRenderer` refer to classes or rows that are
 * registered under that name elsewhere.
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
  tabs,
  untouched,
  whole,
} from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { centred, panelBottomView, rewards, sheet } from '#ui/widgets/blocks';

// Seats on the map

const seat = (x: number, y: number) =>
  part('PassionChatPlayerItem', { left: x - 80, top: y - 60, width: 160, height: 120 });

/** Seats in the scene. Their positions don't overlap the chat or the exit button. */
export const PassChatSceneViewSkin = skin({
  parts: {
    // The seats are far enough apart to show the names of the players.
    playeritem0: seat(-205, -25),
    playeritem1: seat(55, -25),
    playeritem2: seat(-335, 85),
    playeritem3: seat(-75, 95),
    playeritem4: seat(185, 85),
  },
  layout: free,
});

/**
 * Anchor without a size. The view adds an effect or a figure to it, which is then placed relative
 * to this point. `props` is spread last, so a caller can override the defaults.
 */
const spot = (props: object) => group({ width: 0, height: 0, ...untouched, ...props });

/**
 * Has the same size as the area that `seat` reserves on the map, and the view uses this width and
 * height as limits for taps. Both anchors stand at 80, the middle of the width, with the figure 8
 * lower than the halo. The view shows `plusBtn` only on a free seat and `boxGrp` only on the
 * player's own seat. In `boxGrp`, the icon, the gap and the bar take 40 + 4 + 94 = 138 of the 140
 * available.
 */
export const PassionChatPlayerItemSkin = skin({
  width: 160,
  height: 120,
  parts: {
    haloGrp: spot({ left: 80, top: 76 }),
    plusBtn: group(
      { width: 72, height: 72, ...centred },
      { plusRound: frame('round', whole), plusTxt: label('label', '入座', centred) },
      free,
    ),
    figureGrp: spot({ left: 80, top: 84 }),
    boxGrp: group(
      { left: 10, top: 100, width: 140, ...untouched },
      {
        boxIcon: part('SingleItemView', { infoId: 3, width: 40, height: 40 }),
        boxBar: bar('barGold', { width: 94, fillsWidth: false }),
      },
      row({ gap: 4 }, 'boxIcon', 'boxBar'),
    ),
  },
  layout: free,
});

// Window for challenging a player

export const PassionChatChallengeWindowViewSkin = skin({
  width: 600,
  frame: 'paper',
  parts: {
    panelBottomView,
    headIcon: part('PlayerHeadIcon'),
    nameTxt: label('strong'),
    vipItem: part('VipItem'),
    levelTxt: label('quiet'),
    partyTitle: label('quiet', '帮会'),
    partyTxt: label('text'),
    powerTitle: label('quiet', '战力'),
    abilityTxt: label('strong'),
    heroList: list({ itemRenderer: 'HeroJobItemView', virtual: false, gap: 10 }),
    challengeBtn: button('gold', '挑 战', { width: 260 }),
  },
  layout: sheet(
    { pad: 30, gap: 18 },
    row(
      { frame: 'field', pad: [16, 20], gap: 18 },
      'headIcon',
      column(
        { align: 'start', gap: 6 },
        row({ gap: 12 }, 'nameTxt', 'vipItem', 'levelTxt'),
        row({ gap: 10 }, 'partyTitle', 'partyTxt'),
        row({ gap: 10 }, 'powerTitle', 'abilityTxt'),
      ),
    ),
    'heroList',
    row({ justify: 'center' }, 'challengeBtn'),
  ),
});

/**
 * The sizes depend on each other: the layers of 84 and the padding of 10 above and below add up to
 * the height of 104. The head is 72 wide and starts at 6, which leaves an even border of 6 inside
 * the quality frame. The name takes the free space, so the flag stands at the right edge.
 */
export const HeroJobItemViewSkin = skin({
  height: 104,
  frame: 'row',
  parts: {
    qualityImg: frame('quality1', whole),
    headImg: image('', { left: 6, top: 6, width: 72, height: 72 }),
    flagImg: image(''),
    nameTxt: label('strong'),
  },
  layout: row(
    { pad: [10, 18], gap: 16 },
    layers({ width: 84, height: 84 }, 'qualityImg', 'headImg'),
    fill('nameTxt'),
    'flagImg',
  ),
});

// Panel on the main interface

const glow = group({ ...untouched, width: 0, height: 0, top: 12 });
/** Row with a title and a progress bar. An effect glows at the end of the bar, without covering texts. */
const gain = (title: string, barName: string, glowName: string) =>
  row({ gap: 26 }, title, layers({ width: 232, height: 24 }, barName, glowName));

/**
 * Each bar is 232 by 24, and `gain` reserves the same area for the bar together with its glow, so
 * these sizes must change together. The glow's `top` of 12 is half the height of the bar, and the
 * view sets its `x` from the progress. The order of the tabs must match `PLAYERS` and `LINES` in
 * the view. `playerGrp` is a group of its own because `foldBtn` folds only this part and leaves
 * the rest of the panel in place.
 */
export const PassionChatMainViewSkin = skin({
  width: 726,
  parts: {
    gainGrp: group(
      { touchEnabled: false },
      {
        lineTxt: label('label', '', { fontSize: 20 }),
        boxTxt: label('label', '', { fontSize: 20 }),
        expTitle: label('label', '经验', { fontSize: 18 }),
        expBar: bar('barJade', { width: 232, height: 24, fillsWidth: false }),
        expGlow: glow,
        moneyTitle: label('label', '金币', { fontSize: 18 }),
        moneyBar: bar('barGold', { width: 232, height: 24, fillsWidth: false }),
        moneyGlow: glow,
      },
      column(
        { frame: 'tip', pad: [12, 16], gap: 8, align: 'start' },
        row({ gap: 24 }, 'lineTxt', 'boxTxt'),
        gain('expTitle', 'expBar', 'expGlow'),
        gain('moneyTitle', 'moneyBar', 'moneyGlow'),
      ),
    ),
    helpBtn: button('dark', '规则', { width: 104 }),
    rankBtn: button('dark', '宝箱录', { width: 124 }),
    previewBtn: button('dark', '奖励', { width: 104 }),
    foldBtn: part('ToggleButton', { skinName: 'FoldBtnSkin' }),
    playerGrp: group(
      { width: 240, height: 330 },
      {
        tabBar: tabs([{ label: '玩家' }, { label: '分线' }], { itemRenderer: 'PassionSceneTab' }),
        playerScroller: scroller({ playerList: list() }, { height: 240 }),
      },
      column({ frame: 'tip', pad: 10, gap: 8, align: 'fill' }, 'tabBar', 'playerScroller'),
    ),
    hideBox: check('隐藏他人', { textStyle: 'label', height: 60 }),
    refuseBox: check('拒绝切磋', { textStyle: 'label', height: 60 }),
  },
  layout: column(
    { gap: 8, align: 'start' },
    row({ gap: 10, align: 'start' }, 'gainGrp', column({ gap: 6, align: 'start' }, 'hideBox', 'refuseBox')),
    row({ gap: 8 }, 'foldBtn', 'helpBtn', 'rankBtn', 'previewBtn'),
    'playerGrp',
  ),
});

// Opened boxes and their contents

export const PassionChatRankViewSkin = skin({
  width: 660,
  frame: 'paper',
  parts: {
    panelBottomView,
    rankScroller: scroller(
      {
        rankList: list({
          itemRenderer: 'PassionChatRankItem',
          emptyText: '还没有人开启宝箱',
          virtual: false,
        }),
      },
      { maxHeight: 680 },
    ),
  },
  layout: sheet({ pad: 26, gap: 18 }, column({ frame: 'field', pad: 14, align: 'fill' }, 'rankScroller')),
});

/**
 * No height is set, so a row grows with its wrapped text. An entry can name many items and need
 * several lines.
 */
export const PassionChatRankItemSkin = skin({
  parts: { contentTxt: label('text', '', { wrap: true, fillsWidth: true, fontSize: 21, lineSpacing: 6 }) },
  layout: column({ pad: [8, 6], align: 'fill' }, 'contentTxt'),
});

/**
 * The tabs stand for usual and doubled rewards, in the same order as `rewardType` 1 and 2 of
 * `BubblePointReward`. Tab indexes start at 0, so the two numberings differ by one.
 */
export const PassionChatRewardWindowSkin = skin({
  width: 690,
  frame: 'paper',
  parts: {
    panelBottomView,
    tabBar: tabs([{ label: '平日' }, { label: '双倍' }], { itemRenderer: 'PassionChatRewardTab' }),
    rewardScroller: scroller(
      { rewardList: list({ itemRenderer: 'PassionChatRewardItem', gap: 8 }) },
      { maxHeight: 720 },
    ),
  },
  layout: sheet({ pad: 26, gap: 14 }, 'tabBar', 'rewardScroller'),
});

/**
 * `space()` takes up the room between the two parts, which keeps the items at the right edge
 * however long the text about the levels is.
 */
export const PassionChatRewardItemSkin = skin({
  height: 104,
  frame: 'row',
  parts: { levelTxt: label('strong'), itemList: rewards(5, { width: 392 }) },
  layout: row({ pad: [12, 18], gap: 14 }, 'levelTxt', space(), 'itemList'),
});
