/*
 * Describes the windows, list cells and reward pages of the duel ladder as data: a skin names its
 * parts, usually places them in `layout`, and may change them by state. The strings in a layout
 * are keys of `parts`, so a renamed part must change in both, and in the view that uses it. Labels
 * with an empty text wait for a view to fill them. Shared parts and helpers come before the skins
 * that use them, because the skins read these constants while the module loads.
 */
import {
  button,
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
import { centred, claimable, header, panelBottomView, rewards, sheet } from '#ui/widgets/blocks';
import { place, placeRow, placeStates } from '#ui/widgets/places';

const power = label('small', '战力');

/** Container without a size. It is the point on which a figure stands. */
const standing = (width: number, height: number) =>
  group({ left: width / 2, top: height, width: 0, height: 0, ...untouched });

/**
 * Shared by the main window and the window with opponents of the next grade. `bindChallenges`,
 * `showChallenges` and `countDown` use `countTxt`, `addBtn` and `reflashBtn` by these names.
 * `countDown` appends the seconds left to the text of `reflashBtn`, for example "(5)"; the fixed
 * width keeps the row from shifting meanwhile.
 */
const challenges = {
  countTitle: label('quiet', '剩余挑战'),
  countTxt: label('strong', '', { fontSize: 30 }),
  addBtn: button('jade', '＋', { width: 72 }),
  reflashBtn: button('jade', '刷新', { width: 170 }),
} as const;

// Main window

const SIDE = 186;
const way = (text: string) => part('Button', { skinName: 'StageButtonSkin', label: text });

/**
 * The middle row is tight: padding 10, the left column of 186, a gap of 18, the list of 500 and
 * padding 10 make 724 of 730, so a wider `SIDE` or list needs a wider window. The `space()` before
 * `footGrp` takes the height left over and keeps that panel at the bottom.
 */
export const DuelKingMainViewSkin = skin({
  width: 730,
  height: 974,
  parts: {
    panelBottomView: header,
    bgImg: image('', { left: 0, top: 72, clipRect: { x: 0, y: 0, width: 730, height: 900 } }),
    shade: frame('dusk', { left: 0, right: 0, bottom: 0, height: 300 }),
    leaderGrp: group(
      { width: SIDE, height: 270, ...untouched },
      {
        leaderGround: frame('tip', whole),
        leaderTitle: label('number', '全服榜首', { left: 12, top: 6, fontSize: 20 }),
        // Left of the centre, so that a long weapon stays inside the frame.
        leaderPic: standing(SIDE - 34, 204),
        leaderName: label('label', '', { horizontalCenter: 0, bottom: 36, fontSize: 20 }),
        leaderPower: label('number', '', { horizontalCenter: 0, bottom: 8, fontSize: 20 }),
      },
      free,
    ),
    standGrp: group(
      { width: SIDE, ...untouched },
      {
        guardImg: image('', { width: 92, height: 92 }),
        guardTxt: label('place', '', { fontSize: 28 }),
        rankTitle: label('small', '段位排名'),
        rankTxt: label('number', '', { fontSize: 32 }),
      },
      column(
        { frame: 'tip', pad: 10, gap: 2 },
        'guardImg',
        'guardTxt',
        row({ gap: 8 }, 'rankTitle', 'rankTxt'),
      ),
    ),
    helpBtn: way('规则'),
    rankBtn: way('排行'),
    recordBtn: way('战报'),
    rewardBtn: way('奖励'),
    shopBtn: way('商店'),
    enemyList: list({
      itemRenderer: 'DuelKingMainItemView',
      virtual: false,
      fillsWidth: false,
      width: 500,
      height: 752,
    }),
    footGrp: group(
      { fillsWidth: true },
      {
        ...challenges,
        timeTitle: label('quiet', '赛季结算'),
        timeTxt: label('strong'),
        riseTxt: label('quiet'),
        challengeBtn: button('gold', '晋级挑战', { width: 170 }),
      },
      column(
        { frame: 'paper', pad: [12, 18, 16, 18], gap: 2, align: 'fill' },
        row({ gap: 10 }, 'countTitle', 'countTxt', 'addBtn', space(), 'reflashBtn', 'challengeBtn'),
        row({ gap: 8 }, 'timeTitle', 'timeTxt', space(), 'riseTxt'),
      ),
    ),
  },
  layout: layers(
    {},
    'bgImg',
    'shade',
    column(
      { align: 'fill' },
      'panelBottomView',
      row(
        { pad: [16, 10, 0, 10], gap: 18, align: 'start' },
        column(
          { gap: 8 },
          'leaderGrp',
          'standGrp',
          row({ gap: 6 }, 'helpBtn', 'rankBtn'),
          row({ gap: 6 }, 'recordBtn', 'rewardBtn'),
          'shopBtn',
        ),
        'enemyList',
      ),
      space(),
      'footGrp',
    ),
  ),
  // In state `king`, the player has the highest grade and can't challenge a higher one.
  states: { normal: {}, king: { set: { challengeBtn: { style: 'grey' } } } },
});

/**
 * Parts that both kinds of opponent cell share. The figure stands 6 to the left of the centre and
 * 2 above the top edge of `ground`: in a cell of 230 by 230 at 109, 142, with `ground` from 144.
 * Rank and name sit 56 and 30 above the bottom, which leaves room for the power line that each
 * cell adds at 6.
 */
const opponent = (width: number, height: number) =>
  ({
    ground: frame('tip', { left: 0, right: 0, bottom: 0, height: 86 }),
    rolePic: standing(width - 12, height - 88),
    rankGrp: group(
      { horizontalCenter: 0, bottom: 56, ...untouched },
      { rankTitle: label('small', '排名'), rankTxt: label('number', '', { fontSize: 22 }) },
      row({ gap: 6 }, 'rankTitle', 'rankTxt'),
    ),
    nameTxt: label('label', '', { horizontalCenter: 0, bottom: 30, fontSize: 20 }),
  }) as const;

/**
 * The list in the main window is 500 by 752, so a cell of this size stays inside it only at
 * positions up to 270, 522.
 */
const PLACE = { width: 230, height: 230 } as const;

export const DuelKingMainItemViewSkin = skin({
  ...PLACE,
  parts: {
    ...opponent(PLACE.width, PLACE.height),
    powerGrp: group(
      { horizontalCenter: 0, bottom: 6 },
      { powerTitle: power, powerTxt: label('small') },
      row({ gap: 6 }, 'powerTitle', 'powerTxt'),
    ),
  },
  layout: free,
});

// Opponents of the next grade

const RIVAL = { width: 204, height: 270 } as const;

/**
 * `fill` gives the scroller the height that the hint and the lower row leave. With 30 of padding
 * on both sides, 640 remain for the list, enough for three cells of 204 side by side (612) but not
 * for four.
 */
export const DuelKingChallengeWindowSkin = skin({
  width: 700,
  height: 800,
  frame: 'paper',
  parts: {
    panelBottomView,
    enemyScroller: scroller({
      enemyList: list({ itemRenderer: 'DuelKingChallengeItem', places: 6, emptyText: '暂无可挑战的对手' }),
    }),
    hintTxt: label('quiet', '点击对手即可挑战'),
    ...challenges,
  },
  layout: sheet(
    { pad: 30, foot: 24, gap: 16 },
    row({ justify: 'center' }, 'hintTxt'),
    fill('enemyScroller'),
    row({ frame: 'field', pad: [8, 18], gap: 12 }, 'countTitle', 'countTxt', 'addBtn', space(), 'reflashBtn'),
  ),
});

/**
 * `back` and `roleImg` are listed before the shared parts so that they lie behind the figure and
 * the texts.
 */
export const DuelKingChallengeItemSkin = skin({
  ...RIVAL,
  parts: {
    back: frame('quality0', whole),
    roleImg: image('resource/assets/res/icon/item/duel.png', {
      horizontalCenter: 0,
      top: 40,
      width: 110,
      height: 110,
    }),
    ...opponent(RIVAL.width, RIVAL.height),
    guardTxt: label('label', '', { left: 12, top: 10, fontSize: 20 }),
    powerGrp: group(
      { horizontalCenter: 0, bottom: 6, ...untouched },
      { powerTitle: label('small', '战力'), powerTxt: label('small') },
      row({ gap: 6 }, 'powerTitle', 'powerTxt'),
    ),
  },
  layout: free,
});

// Ranking

export const DuelKingRankViewSkin = skin({
  width: 680,
  height: 900,
  frame: 'paper',
  parts: {
    panelBottomView,
    rankScroller: scroller({
      rankList: list({ itemRenderer: 'DuelKingRankListItem', gap: 6, emptyText: '尚无人上榜' }),
    }),
    myTitle: label('label', '我的段位'),
    myRankTxt: label('number'),
  },
  layout: sheet(
    { pad: 24, gap: 16 },
    fill('rankScroller'),
    row({ frame: 'tip', pad: [12, 18], gap: 14 }, 'myTitle', space(), 'myRankTxt'),
  ),
});

export const DuelKingRankListItemSkin = skin({
  height: 70,
  parts: {
    ...place,
    powerTxt: label('text', '', { fontSize: 20 }),
    segmentTxt: label('text', '', { fontSize: 20 }),
    guardImg: image('', { width: 52, height: 52 }),
  },
  layout: placeRow('powerTxt', 'guardImg', 'segmentTxt'),
  states: placeStates,
});

// List of the player's duels

const mark = (text: string, textColor: number) => ({ set: { markTxt: { text, textColor } } });
/**
 * State 1 is a victory and 2 a defeat, as in `result` of `onKingEnd`. `result` of a `KingLog` is
 * different: it tells whether the challenger won, so it gives the player's own outcome only
 * together with who made the challenge.
 */
export const DuelKingResultSkin = skin({
  width: 60,
  height: 60,
  parts: { markTxt: label('heading', '', { fontSize: 40 }) },
  layout: row({ justify: 'center' }, 'markTxt'),
  states: { 1: mark('胜', 0x1d8a4c), 2: mark('负', 0xc0392b) },
});

/**
 * Has no height of its own: the window grows with the number of duels until the scroller reaches
 * 760, and then the list scrolls.
 */
export const DuelKingRecordViewSkin = skin({
  width: 680,
  frame: 'paper',
  parts: {
    panelBottomView,
    recordScroller: scroller(
      { recordList: list({ itemRenderer: 'DuelKingRecordListItem', gap: 6, emptyText: '尚无战报' }) },
      { maxHeight: 760 },
    ),
  },
  layout: sheet({ pad: 24, gap: 16 }, 'recordScroller'),
});

/**
 * The states tell who made the challenge, not who won, although `DuelKingResultSkin` uses the same
 * numbers. State 1 leaves the name followed by `toYouTxt`, for a duel in which the player was
 * challenged; state 2 leaves `challengedTxt` followed by the name, for one that the player
 * started.
 */
export const DuelKingRecordListItemSkin = skin({
  height: 104,
  parts: {
    ground: frame('row', whole),
    resultImg: part('View', { skinName: 'DuelKingResultSkin' }),
    challengedTxt: label('quiet', '你挑战了'),
    nameTxt: label('strong'),
    /** Text after the challenger's name: "has challenged you". */
    toYouTxt: label('quiet', '挑战了你'),
    descTxt: label('text', '', { fontSize: 20 }),
    timeTxt: label('quiet', '', { fontSize: 18 }),
  },
  layout: layers(
    {},
    'ground',
    row(
      { pad: [10, 18], gap: 16 },
      'resultImg',
      column({ align: 'start', gap: 6 }, row({ gap: 10 }, 'challengedTxt', 'nameTxt', 'toYouTxt'), 'descTxt'),
      space(),
      'timeTxt',
    ),
  ),
  states: { 1: { without: ['challengedTxt'] }, 2: { without: ['toYouTxt'] } },
});

// Rewards

export const DuelKingSettlementViewSkin = skin({
  parts: {
    tabBar: tabs(
      [
        { label: '晋级奖励', type: 23_304 },
        { label: '积分奖励', type: 23_303 },
        { label: '赛季奖励', type: 23_306 },
      ],
      { itemRenderer: 'TabBarItem2', needSelection: false },
    ),
    viewStack: group(),
  },
});

/**
 * Builds the three reward pages, which differ only in the cell they use. All have `awardScroller`
 * and `awardList`, so code that fills one page fits the others.
 */
const prizes = (itemRenderer: 'DuelKingSettlementItem' | 'DuelKingAwardItem' | 'DuelKingScoreRankItem') =>
  skin({
    parts: { awardScroller: scroller({ awardList: list({ itemRenderer, gap: 8 }) }) },
    layout: column({}, fill('awardScroller')),
  });
export const DuelKingSettlementStackViewSkin = prizes('DuelKingSettlementItem');
export const DuelKingAwardStackViewSkin = prizes('DuelKingAwardItem');
export const DuelKingScoreStackViewSkin = prizes('DuelKingScoreRankItem');

const goods = { itemList: rewards(4, { width: 312 }) };
const { getBtn, receivedImg } = claimable();
const taking = { getBtn, receivedImg } as const;
/**
 * The button and the mark for a claimed reward lie in the same box of fixed size. One can take the
 * place of the other without moving the items beside them.
 */
const TAKING = layers({ width: 124, height: 72 }, 'getBtn', 'receivedImg');

/**
 * Both states show a grade with its items and differ only in the hint: `segment_state` keeps the
 * text for a reward that can be claimed once the grade is reached, `preview_state` says that it
 * can be claimed when the season is settled.
 */
export const DuelKingSettlementItemSkin = skin({
  height: 116,
  frame: 'row',
  parts: {
    guardImg: image('', { width: 76, height: 76 }),
    guardTxt: label('strong'),
    hintTxt: label('quiet', '到达可领', { fontSize: 18 }),
    ...goods,
    ...taking,
  },
  layout: row(
    { pad: [10, 16], gap: 12 },
    'guardImg',
    column({ align: 'start', gap: 4 }, 'guardTxt', 'hintTxt'),
    space(),
    'itemList',
    TAKING,
  ),
  states: { segment_state: {}, preview_state: { set: { hintTxt: { text: '结算可领' } } } },
});

export const DuelKingScoreRankItemSkin = skin({
  height: 100,
  frame: 'row',
  parts: {
    pointTitle: label('quiet', '积分'),
    pointTxt: label('strong', '', { ...centred }),
    ...goods,
    ...taking,
  },
  layout: row(
    { pad: [10, 18], gap: 12 },
    column({ align: 'start' }, 'pointTitle', 'pointTxt'),
    space(),
    'itemList',
    TAKING,
  ),
});
