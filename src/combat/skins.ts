/*
 * Describes how fight elements look: health bars, floating damage text, speech bubbles, small
 * buttons and the windows with battle results. A skin names its parts and refers to these names
 * again in its layout and in the `without` lists of its states, so renaming a part means changing
 * all of these places. Pieces such as the title area, the rank row and the reward group are
 * defined once and used by several result windows, so a change to them shows up in each of these
 * windows.
 */
import { bar, button, frame, group, image, label, list, scroller, untouched } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import type { FrameName } from '#platform/kit/style';
import { centred } from '#ui/widgets/blocks';

// Skins of elements that are shown above units

const life = (frameName: FrameName) =>
  skin({
    width: 81,
    height: 9,
    frame: 'lifeBack',
    parts: { thumb: frame(frameName, { left: 1, top: 1, bottom: 1 }) },
    layout: free,
  });

/**
 * The thumb is tied to the left, top and bottom edges with a margin of 1, which makes it 9 - 1 - 1
 * = 7 high. Its right edge stays open, because its length has to vary with health.
 */
export const HeroHpBarSkin = life('lifeOwn');
export const OtherHpBarSkin = life('lifeFriend');
export const MonsterHpBarSkin = life('lifeFoe');
/**
 * Looks the same as `OtherHpBarSkin`, but comes from its own call of `life`, so either can get
 * another frame without affecting the other.
 */
export const GuildHpBarSkin = life('lifeFriend');

/**
 * The fixed box with centring in both directions keeps the middle of the text in place, whatever
 * its length.
 */
export const HurtFloatTextSkin = skin({
  width: 228,
  height: 110,
  parts: { txt: part('GlyphLabel', { font: 'font_damage_1_fnt' }) },
  layout: column({ justify: 'center', align: 'center' }, 'txt'),
});

/** Speech bubble. There is space below it for the title of a boss. */
export const RoleDialogViewSkin = skin({
  parts: { talkLab: label('bright', '', { wrap: true }) },
  layout: column({}, row({ frame: 'tip', pad: [10, 16] }, 'talkLab'), space(60)),
});

/**
 * The size is given to both the skin and the bar, so that the bar covers the skin exactly. Change
 * both pairs of numbers together.
 */
const progress = (style: FrameName) =>
  skin({ width: 120, height: 26, parts: { bar: bar(style, { width: 120, height: 26 }) } });

export const AvatarCollectionSkin = progress('barJade');
export const ThreeCollectionSkin = progress('barGold');

export const AvatarSelectedSkin = skin({
  parts: {
    challengeBtn: button('gold', '切磋', { width: 132 }),
    cancleBtn: button('dark', '取消', { width: 132 }),
  },
  layout: row({ gap: 12 }, 'challengeBtn', 'cancleBtn'),
});

// Battle results

const items = () => list({ itemRenderer: 'SingleItemView', virtual: false, fillsWidth: false });
/**
 * The first argument selects the style, and the second is the text.
 */
const heading = (text: string) => label('label', text);

/** Title animation above the window. */
const c_effect = group({ width: 0, height: 0, ...untouched });
/**
 * `c_effect` has no size, so this column reserves the height of 230 above the window. Centring
 * puts the group's origin in the middle: at 320, 115 in a window that is 640 wide. The column
 * refers to the group by name, so a skin that uses `word` must also list `c_effect` in its parts.
 */
const word = column({ align: 'center', justify: 'center', height: 230 }, 'c_effect');

/**
 * Both arrows have a place in the row, and no state here picks one, so that choice is left to the
 * code that fills the group.
 */
const ranks = group(
  {},
  {
    bestRank: label('number'),
    currentRank: label('number'),
    deltaRank: label('number'),
    up: label('gainBright', '▲'),
    down: label('lack', '▼'),
    bestRankTxt: heading('此前总排名'),
    currentRankTxt: heading('当前总排名'),
  },
  row(
    { gap: 14, justify: 'center' },
    'bestRankTxt',
    'bestRank',
    space(20),
    'currentRankTxt',
    'currentRank',
    'up',
    'down',
    'deltaRank',
  ),
);

const itemGroup = group(
  {},
  { itemTitle: heading('获得奖励'), itemList: items() },
  column({ gap: 14, align: 'center' }, 'itemTitle', 'itemList'),
);

/**
 * Each state lists what is removed, not what is shown. States 1, 3 and 4 keep `itemGroup`, 2 keeps
 * `rankGroup` and `itemGroup`, 5 keeps `timeGroup` and `totalItemGroup`, 6 keeps
 * `multiRewardScroller`, and 7 keeps `totalItemGroup`. A new group appears in every state until it
 * is added to these lists. `waitTxt` and the buttons are in none of them, so no state removes
 * them.
 */
export const BattleWinViewSkin = skin({
  width: 640,
  parts: {
    c_effect,
    rankGroup: ranks,
    timeGroup: group(
      {},
      {
        starList: list({ itemRenderer: 'StarItemBase', virtual: false, fillsWidth: false }),
        timeTxt: label('bright'),
      },
      column({ gap: 10, align: 'center' }, 'starList', 'timeTxt'),
    ),
    itemGroup,
    totalItemGroup: group(
      {},
      {
        firstPassGroup: group(
          {},
          { firstPassTitle: heading('首通奖励'), itemFirstList: items() },
          column({ gap: 14, align: 'center' }, 'firstPassTitle', 'itemFirstList'),
        ),
        todayPassGroup: group(
          {},
          { todayPassTitle: heading('通关奖励'), passItemList: items() },
          column({ gap: 14, align: 'center' }, 'todayPassTitle', 'passItemList'),
        ),
      },
      column({ gap: 22, align: 'fill' }, 'firstPassGroup', 'todayPassGroup'),
    ),
    multiRewardScroller: scroller(
      { multiRewardList: list({ itemRenderer: 'BattleResultItemView1', gap: 16 }) },
      { maxHeight: 420 },
    ),
    waitTxt: label('bright', '正在准备下一场…'),
    sureBtn: button('jade', '', { width: 250 }),
    nextBtn: button('gold', '', { width: 250 }),
  },
  layout: column(
    { align: 'fill' },
    word,
    column(
      { frame: 'night', pad: [34, 30], gap: 26, align: 'center' },
      'rankGroup',
      'timeGroup',
      'itemGroup',
      'totalItemGroup',
      'multiRewardScroller',
      'waitTxt',
      row({ gap: 24, justify: 'center' }, 'sureBtn', 'nextBtn'),
    ),
  ),
  states: {
    1: { without: ['rankGroup', 'timeGroup', 'totalItemGroup', 'multiRewardScroller'] },
    2: { without: ['timeGroup', 'totalItemGroup', 'multiRewardScroller'] },
    3: { without: ['rankGroup', 'timeGroup', 'totalItemGroup', 'multiRewardScroller'] },
    4: { without: ['rankGroup', 'timeGroup', 'totalItemGroup', 'multiRewardScroller'] },
    5: { without: ['rankGroup', 'itemGroup', 'multiRewardScroller'] },
    6: { without: ['rankGroup', 'timeGroup', 'itemGroup', 'totalItemGroup'] },
    7: { without: ['rankGroup', 'timeGroup', 'itemGroup', 'multiRewardScroller'] },
  },
});

/**
 * State 1 keeps `strongerGroup`, 2 keeps `rankGroup` and `itemGroup`, and 3 keeps `ownerGroup`.
 * The close button remains in all three.
 */
export const BattleFailViewSkin = skin({
  width: 640,
  parts: {
    c_effect,
    strongerGroup: group(
      {},
      {
        strongerTitle: heading('想要变得更强？'),
        strongerScroller: scroller(
          { strongerList: list({ itemRenderer: 'FailStrongerItem', gap: 10 }) },
          // The height shows half of the fifth row, so that players see that they can scroll.
          { maxHeight: 420 },
        ),
      },
      column({ gap: 16, align: 'fill' }, 'strongerTitle', 'strongerScroller'),
    ),
    rankGroup: ranks,
    itemGroup,
    ownerGroup: group(
      {},
      { headIcon: image('', { width: 110, height: 110 }), playerNameTxt: label('bright') },
      column({ gap: 14, align: 'center' }, 'headIcon', 'playerNameTxt'),
    ),
    closeBtn: button('gold', '', { width: 280 }),
  },
  layout: column(
    { align: 'fill' },
    word,
    column(
      { frame: 'night', pad: [34, 30], gap: 26, align: 'center' },
      'strongerGroup',
      'rankGroup',
      'itemGroup',
      'ownerGroup',
      'closeBtn',
    ),
  ),
  states: {
    1: { without: ['rankGroup', 'itemGroup', 'ownerGroup'] },
    2: { without: ['strongerGroup', 'ownerGroup'] },
    3: { without: ['strongerGroup', 'rankGroup', 'itemGroup'] },
  },
});

/**
 * The scroller has a fixed height instead of a maximum, so the window doesn't shrink when there
 * are few members. The side padding of 24 leaves 640 - 48 = 592, enough for rows with a width of
 * 580.
 */
export const BattleWantdResultViewSkin = skin({
  width: 640,
  parts: {
    c_effect,
    memberScroller: scroller(
      { memberList: list({ itemRenderer: 'BattleWantdResultItem', gap: 12 }) },
      { height: 520 },
    ),
    getBtn: button('gold', '', { width: 280 }),
  },
  layout: column(
    { align: 'fill' },
    word,
    column({ frame: 'night', pad: [34, 24], gap: 26, align: 'center' }, 'memberScroller', 'getBtn'),
  ),
});

/**
 * The three views get the same centred placement and therefore overlap. There are no states here,
 * so the code that uses the skin decides which view is visible.
 */
export const BattleResultViewSkin = skin({
  width: 640,
  height: 980,
  parts: {
    winView: part('BattleWinView', centred),
    failView: part('BattleFailView', centred),
    wantedView: part('BattleWantdResultView', centred),
  },
  layout: free,
});

/**
 * The two icons lie over opposite corners of the head, so both can be visible at once. `fill`
 * gives the column beside the head the remaining width: 580 - 28 padding - 84 head - 16 gap = 452.
 * `damageBar` has no width of its own and is stretched to this.
 */
export const BattleWantdResultItemSkin = skin({
  width: 580,
  frame: 'row',
  parts: {
    playerHeadIcon: image('', { width: 84, height: 84 }),
    leaderIcon: label('label', '队长', { top: 0, left: 0 }),
    failIcon: label('lack', '阵亡', { bottom: 0, right: 0 }),
    nameTxt: label('strong'),
    damageBar: bar('barRed', { height: 26 }),
    damageNumTxt: label('quiet'),
    itemList: items(),
  },
  layout: column(
    { pad: 14, gap: 12, align: 'fill' },
    row(
      { gap: 16 },
      layers({}, 'playerHeadIcon', 'leaderIcon', 'failIcon'),
      fill(column({ gap: 8, align: 'fill' }, 'nameTxt', 'damageBar', 'damageNumTxt')),
    ),
    'itemList',
  ),
});

/**
 * Has no height, so that it can grow with the list of rewards.
 */
export const BattleResultItemSkin1 = skin({
  width: 560,
  parts: { titleTxt: heading(''), itemList: items() },
  layout: column({ gap: 12, align: 'center' }, 'titleTxt', 'itemList'),
});

/**
 * The height of 84 is 64 for the icon plus 10 of padding above and below. The scroller in
 * `BattleFailViewSkin` relies on it: four rows with gaps of 10 take 376 of its 420, which leaves
 * 44 for the fifth. `space()` without a size takes up the free width and pushes `goTxt` to the
 * right.
 */
export const FailStrongerItemSkin = skin({
  width: 560,
  height: 84,
  frame: 'titleBar',
  parts: {
    iconImg: image('', { width: 64, height: 64 }),
    titleImg: image(),
    goTxt: label('gainBright', '前往'),
  },
  layout: row({ pad: [10, 24], gap: 20 }, 'iconImg', 'titleImg', space(), 'goTxt'),
});

// City of the three camps

export const Btn_look_info_skin1 = skin({
  width: 48,
  height: 48,
  parts: { iconDisplay: image('home_help', { width: 48, height: 48, ...untouched }) },
  layout: free,
});
