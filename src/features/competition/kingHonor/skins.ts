/*
 * Describes the look of the king honor windows, their list rows and their cells as data. Each
 * `skin` names its parts and then arranges them by these names in `layout`, while `states` changes
 * or removes parts for a named state. The three large pages share the background section, the
 * header buttons and, in two of them, the line-up lists, so a change to a shared constant affects
 * several windows. Lists refer to their cells by registered name, and the views find their parts
 * by the keys used here.
 */
import { button, frame, group, image, label, list, scroller, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { centred, headed, header, panelBottomView, rewards, sheet } from '#ui/widgets/blocks';
import { place, placeCell, placeMark, placeRow, placeStates } from '#ui/widgets/places';

/**
 * The page layouts have a padding of 14 on both sides, which leaves 730 - 28 = 702 pixels, the
 * value of `WIDTH`. Change the three numbers together.
 */
const page = { width: 730, height: 974 } as const;

/** Width of a page in pixels. */
const WIDTH = 702;
/**
 * Section of the background picture, with a frame. `from` is the distance in pixels between the top of the
 * picture and the section.
 */
const ground = (height: number, from: number) => ({
  bgImg: image('', {
    left: (WIDTH - 750) / 2,
    top: -from,
    clipRect: { x: 28, y: from + 4, width: WIDTH - 8, height: height - 8 },
  }),
  rim: frame('portrait', whole),
});

/**
 * The keys are the ones that `bindHeaderButtons` reads from a page, so a renamed button must be
 * renamed there too.
 */
const ways = {
  helpBtn: button('dark', '规则', { width: 116 }),
  shopBtn: button('dark', '商店', { width: 116 }),
  rankBtn: button('dark', '排行', { width: 116 }),
  rewardPreBtn: button('dark', '奖励', { width: 116 }),
} as const;
/**
 * Refers to the buttons by name only, so a skin with this row must also spread `ways` into its
 * parts. The row takes 4 * 116 + 3 * 12 = 500 of the 702 pixels.
 */
const WAYS = row({ gap: 12, justify: 'center' }, 'helpBtn', 'shopBtn', 'rankBtn', 'rewardPreBtn');

/** Portrait of a player in a duel, in front of the background. */
const duellist = (who: string, side: object) =>
  image(`resource/assets/res/bust/${who}.png`, { bottom: 4, height: 380, ...side, ...untouched });

/**
 * `ground(500, 260)` moves the picture up by 260 and clips it from y = 264 with a height of 492.
 * The visible part thus runs from 4 to 496 in the section of 500, just inside the frame. The
 * layers go from back to front: the portraits cover the background, and the rim, the time and the
 * special reward lie above them.
 */
export const CrossServerHonorStackViewSkin = skin({
  ...page,
  parts: {
    panelBottomView: header,
    ...ground(500, 260),
    duellist: duellist('avatar_1', { horizontalCenter: -170 }),
    otherDuellist: duellist('avatar_2', { horizontalCenter: 40 }),
    timeGrp: group(
      { left: 18, bottom: 18, ...untouched },
      { timeTxt: label('bright', '', { fontSize: 22 }) },
      row({ frame: 'pill', pad: [6, 20] }, 'timeTxt'),
    ),
    specialGrp: group(
      { right: 20, top: 20, width: 190 },
      {
        specialItem: part('SingleItemView', { width: 92, height: 92 }),
        specialFlag: group(
          { width: 92, height: 92 },
          { claimTxt: label('gold', '可领取', { ...centred, fontSize: 20 }) },
          layers({ frame: 'portraitChosen' }, 'claimTxt'),
        ),
        redPrompt: frame('redPoint', { right: 0, top: 0, width: 22, height: 22, ...untouched }),
        specialTxt: label('bright', '', { fontSize: 20, bold: true, ground: 'night' }),
      },
      column(
        { frame: 'tip', pad: 12, gap: 6 },
        layers({ width: 92, height: 92 }, 'specialItem', 'specialFlag', 'redPrompt'),
        'specialTxt',
      ),
    ),
    ...ways,
    rewardTitle: label('heading', '获胜与排名可得', { fontSize: 26 }),
    rewardList: rewards(7, { width: 560 }),
    practiceBtn: button('jade', '练 习', { width: 220 }),
    challengeBtn: button('gold', '挑 战', { width: 260 }),
  },
  layout: headed(
    6,
    { pad: 14, gap: 14 },
    layers({ height: 500 }, 'bgImg', 'duellist', 'otherDuellist', 'rim', 'timeGrp', 'specialGrp'),
    WAYS,
    column({ frame: 'field', pad: [10, 18], gap: 6, align: 'start' }, 'rewardTitle', 'rewardList'),
    space(),
    row({ gap: 30, justify: 'center' }, 'practiceBtn', 'challengeBtn'),
  ),
});

/**
 * Size of a hero slot, used by both the list and its cell. Three slots and 20 extra pixels make
 * the list 668 wide, which still fits into the 702 of a page.
 */
const SLOT = { width: 216, height: 300 } as const;
/**
 * Side of a square helper cell. Three of them and 40 extra pixels make a list of 352.
 */
const HELPER = 104;
/**
 * Parts that the main page and the line-up page have in common. `LINE_UP` arranges them by their
 * keys.
 */
const lineUp = {
  heroList: list({
    itemRenderer: 'HonorHeroItemBtnView',
    virtual: false,
    fillsWidth: false,
    width: 3 * SLOT.width + 20,
    height: SLOT.height,
  }),
  helpBattleList: list({
    itemRenderer: 'HonorHelpBattleBtnView',
    virtual: false,
    fillsWidth: false,
    width: 3 * HELPER + 40,
    height: HELPER,
  }),
};
/**
 * The lists sit at the lower end of the stage. They take 300 + 14 + 104 = 418 pixels, or 458 with
 * the padding above and below.
 */
const LINE_UP = column({ pad: [20, 0], gap: 14, justify: 'end' }, 'heroList', 'helpBattleList');
/**
 * Height of the section behind the line-up, 480. The 458 pixels of `LINE_UP` must fit into it, so
 * check this value when a cell or gap grows.
 */
const STAGE = 3 * 150 + 30;

/**
 * `LINE_UP` is the last layer, so figures and cells lie in front of the background and its rim.
 * `space()` takes up the height that is left and keeps the two main buttons at the bottom of the
 * page.
 */
export const HonorStackViewSkin = skin({
  ...page,
  parts: {
    panelBottomView: header,
    ...ground(STAGE, 330),
    ...lineUp,
    ...ways,
    activityDesc: label('text', '', { wrap: true, fillsWidth: true, align: 'center', fontSize: 22 }),
    timesTitle: label('quiet', '剩余挑战'),
    currentWinTimes: label('strong', '', { fontSize: 32 }),
    scoreTitle: label('quiet', '积分'),
    scoreTxt: label('strong', '', { fontSize: 32 }),
    winTitle: label('quiet', '胜场'),
    totalWinTimes: label('strong', '', { fontSize: 32 }),
    exchangeBtn: button('jade', '更换阵容', { width: 220 }),
    matchBtn: button('gold', '匹 配', { width: 260 }),
  },
  layout: headed(
    6,
    { pad: 14, gap: 14 },
    layers({ height: STAGE }, 'bgImg', 'rim', LINE_UP),
    WAYS,
    column({ frame: 'field', pad: [10, 18] }, 'activityDesc'),
    row(
      { frame: 'field', pad: 10, justify: 'even' },
      column({ gap: 2 }, 'timesTitle', 'currentWinTimes'),
      column({ gap: 2 }, 'scoreTitle', 'scoreTxt'),
      column({ gap: 2 }, 'winTitle', 'totalWinTimes'),
    ),
    space(),
    row({ gap: 30, justify: 'center' }, 'exchangeBtn', 'matchBtn'),
  ),
});

/**
 * One skin serves both real line-ups and practice. Each state removes the button of the other, and
 * the centred row then holds a single button. Until a state is set, both buttons are present. The
 * list of companions takes the height that the other pages give to `space()`, so it shrinks first
 * when something above it grows.
 */
export const HonorLineUpViewSkin = skin({
  ...page,
  parts: {
    panelBottomView: header,
    ...ground(STAGE, 330),
    ...lineUp,
    ...ways,
    activityDesc: label('quiet', '', { wrap: true, fillsWidth: true, align: 'center' }),
    itemScroller: scroller({
      itemList: list({ itemRenderer: 'HonorHeroItemView', emptyText: '此位不必挑选' }),
    }),
    lockBtn: button('gold', '确认阵容', { width: 260 }),
    practiceBtn: button('gold', '开始练习', { width: 260 }),
  },
  layout: headed(
    6,
    { pad: 14, gap: 12 },
    layers({ height: STAGE }, 'bgImg', 'rim', LINE_UP),
    WAYS,
    'activityDesc',
    fill(column({ frame: 'field', pad: 8, align: 'fill' }, fill('itemScroller'))),
    row({ justify: 'center' }, 'lockBtn', 'practiceBtn'),
  ),
  states: { honor_state: { without: ['practiceBtn'] }, practice_state: { without: ['lockBtn'] } },
});

/**
 * States of a selectable cell. `up` keeps the basic look and `upAndSelected` only exchanges the
 * frame of the rim, so a skin that uses these states needs a part named `rim`.
 */
const chosen = { up: {}, upAndSelected: { set: { rim: { frame: 'portraitChosen' } } } } as const;

/**
 * `effect` has no size and serves as the point where the figure is placed. Its left is 216 / 2 -
 * 27 = 81 inside a group that starts 5 pixels outside the slot, so the point is at 76, which is 32
 * left of the slot's centre. The group clips the figure 5 pixels beyond each side.
 */
export const HonorHeroItemBtnViewSkin = skin({
  ...SLOT,
  parts: {
    rim: frame('portrait', whole),
    // The figure stands left of the centre, so that its weapon fits into the slot. Wings and weapons can cover the
    // frame, but not the next slot.
    standGrp: group(
      { ...whole, left: -5, right: -5, clipContent: true, ...untouched },
      { effect: group({ left: SLOT.width / 2 - 27, top: SLOT.height - 56, width: 0, height: 0 }) },
      free,
    ),
    nameTxt: label('label', '', { horizontalCenter: 0, bottom: 12 }),
  },
  layout: free,
  states: chosen,
});

/**
 * `addImg` is a label with a plus sign, not a picture. The view shows it for an empty slot. The
 * icon is inset by 6 on each side, which leaves 92 of the 104 pixels.
 */
export const HonorHelpBattleBtnViewSkin = skin({
  width: HELPER,
  height: HELPER,
  parts: {
    ground: frame('quality0', whole),
    iconImg: image('', { left: 6, right: 6, top: 6, bottom: 6 }),
    addImg: label('shout', '+', centred),
    rim: frame('portrait', whole),
  },
  layout: free,
  states: chosen,
});

/**
 * The text and its badge form one group, so the view hides both through `flag`.
 */
export const HonorHeroItemViewSkin = skin({
  width: 108,
  height: 142,
  parts: {
    item: part('ComBattleHeadItem', { ...untouched }),
    flag: group(
      { right: 2, top: 27, ...untouched },
      { freeTxt: label('count', '限免', { fontSize: 18 }) },
      row({ frame: 'badge', pad: [0, 6], height: 26 }, 'freeTxt'),
    ),
  },
  layout: free,
});

/**
 * The clipped background is 552 by 412 in a window of 560 by 420, which leaves a margin of 4 on
 * each side. State 1 removes the message that the opponent has gone, and state 2 removes the
 * animation instead. The waiting times remain in both states, and the column centres whatever is
 * left.
 */
export const HonorMatchViewSkin = skin({
  width: 560,
  height: 420,
  frame: 'night',
  parts: {
    bgImg: image('', {
      ...centred,
      clipRect: { x: 99, y: 244, width: 552, height: 412 },
      alpha: 0.5,
    }),
    titleTxt: label('title', '寻找对手'),
    effect: part('Animation', { source: 'preload_small_loading{0}', width: 100, height: 126 }),
    waitTitle: label('bright', '已等候'),
    waitTimeTxt: label('number'),
    expectedTitle: label('bright', '最多还需'),
    expectedTimeTxt: label('number'),
    goneTxt: label('lackBright', '对手已离开'),
  },
  layout: layers(
    {},
    'bgImg',
    column(
      { pad: 30, gap: 22, justify: 'center' },
      'titleTxt',
      'effect',
      row(
        { gap: 12, justify: 'center' },
        'waitTitle',
        'waitTimeTxt',
        space(20),
        'expectedTitle',
        'expectedTimeTxt',
      ),
      'goneTxt',
    ),
  ),
  states: { 1: { without: ['goneTxt'] }, 2: { without: ['effect'] } },
});

/**
 * Both sides of the duel use this description, so a change applies to red and blue alike. Three
 * cells of 230 take 690 of the 720 pixels.
 */
const heroes = list({ itemRenderer: 'HonorLoadHeroItem', virtual: false, width: 720, height: 300 });
/**
 * The width is 3 * `HELPER` + 40 written as a number, so it has to be adjusted by hand if `HELPER`
 * changes.
 */
const helpers = list({
  itemRenderer: 'HonorHelpBattleBtnView',
  virtual: false,
  fillsWidth: false,
  width: 352,
  height: HELPER,
});
const playerIcon = part('PlayerHeadIcon');

/**
 * The blue half mirrors the red one: the names and helpers are at the outer edges, and the two
 * hero lists face each other across `versusTxt`. The side padding of 15 leaves 750 - 30 = 720,
 * exactly the width of the hero lists.
 */
export const HonorMatchLoadViewSkin = skin({
  width: 750,
  height: 1206,
  parts: {
    // Higher than the view, so that it also fills tall screens.
    bgImg: image('', { left: 0, right: 0, top: -250, bottom: -250, fit: 'cover', ...untouched }),
    redPlayerIcon: playerIcon,
    redPlayerName: label('place'),
    redHeroList: heroes,
    redHelpItemList: helpers,
    versusTxt: label('shout', '对 决'),
    bluePlayerIcon: playerIcon,
    bluePlayerName: label('place'),
    blueHeroList: heroes,
    blueHelpItemList: helpers,
  },
  layout: layers(
    {},
    column(
      { pad: [70, 15], gap: 14, justify: 'center', align: 'fill' },
      row({ gap: 16 }, 'redPlayerIcon', 'redPlayerName', space(), 'redHelpItemList'),
      'redHeroList',
      row({ justify: 'center' }, 'versusTxt'),
      'blueHeroList',
      row({ gap: 16 }, 'bluePlayerIcon', 'bluePlayerName', space(), 'blueHelpItemList'),
    ),
  ),
});

/**
 * With a free layout, later parts cover earlier ones, so the order matters here. The shade has to
 * come after the portrait and before the name, which it sets off from the picture.
 */
export const HonorLoadHeroSkin = skin({
  width: 230,
  height: 300,
  frame: 'quality0',
  parts: {
    bustImg: image('', { left: 5, right: 5, top: 5, bottom: 5 }),
    shade: frame('dusk', { left: 5, right: 5, bottom: 5, height: 90 }),
    rim: frame('portrait', whole),
    qualityImg: image('', { left: 10, top: 10 }),
    nameTxt: label('label', '', { horizontalCenter: 0, bottom: 14 }),
  },
  layout: free,
});

/**
 * The player's own rank is outside the scroller, so it stays in view while the list moves.
 */
export const HonorRankViewSkin = skin({
  width: 660,
  height: 760,
  frame: 'paper',
  parts: {
    panelBottomView,
    rankScroller: scroller({
      rankList: list({ itemRenderer: 'HonorRankListItem', gap: 6, emptyText: '尚无人上榜' }),
    }),
    myTitle: label('label', '我的排名'),
    myRankTxt: label('number'),
    myWinTxt: label('label'),
    myTimeTxt: label('small'),
  },
  layout: sheet(
    { pad: 24, gap: 16 },
    fill('rankScroller'),
    row({ frame: 'tip', pad: [12, 18], gap: 14 }, 'myTitle', 'myRankTxt', space(), 'myWinTxt', 'myTimeTxt'),
  ),
});

/**
 * The parts, the row and the states for the place come from one set of helpers and belong
 * together. This skin only adds the wins and the time.
 */
export const HonorRankListItemSkin = skin({
  height: 66,
  parts: {
    ...place,
    winTxt: label('text', '', { fontSize: 20 }),
    timeTxt: label('quiet', '', { fontSize: 18 }),
  },
  layout: placeRow('winTxt', 'timeTxt'),
  states: placeStates,
});

/**
 * Both lists of the reward window use this description, so their rows look the same.
 */
const prizes = list({ itemRenderer: 'HonoRewardItem', gap: 6 });

/**
 * `guildRankList` holds the rewards for the ranking on the player's own server, and `rewardList`
 * those for all servers. Both scrollers are filled, so they share the height that the titles and
 * the button leave.
 */
export const HonorRewardViewSkin = skin({
  width: 680,
  height: 940,
  frame: 'paper',
  parts: {
    panelBottomView,
    ownTitle: label('heading', '本服排名', { fontSize: 26 }),
    ownScroller: scroller({ guildRankList: prizes }),
    allTitle: label('heading', '全服加赏', { fontSize: 26 }),
    allScroller: scroller({ rewardList: prizes }),
    backBtn: button('jade', '返 回', { width: 220 }),
  },
  layout: sheet(
    { pad: 28, foot: 24, gap: 10 },
    row({ justify: 'center' }, 'ownTitle'),
    fill('ownScroller'),
    row({ justify: 'center' }, 'allTitle'),
    fill('allScroller'),
    row({ justify: 'center' }, 'backBtn'),
  ),
});

/**
 * With 130 for the place, 392 for the rewards, two gaps of 14 and 36 of padding, a row needs 586
 * pixels. The reward window offers 680 - 2 * 28 = 624.
 */
export const HonoRewardItemSkin = skin({
  height: 88,
  frame: 'row',
  parts: {
    ...placeMark,
    itemList: rewards(5, { width: 392 }),
  },
  layout: row({ pad: [6, 18], gap: 14 }, placeCell(130), space(), 'itemList'),
});

/**
 * The record row only fills `nameTxt`, so the plus sign stays. Size and states repeat the values
 * of `SLOT` and `chosen`, and don't follow them when they change.
 */
export const HonorHeroBtnViewSkin = skin({
  width: 216,
  height: 300,
  parts: { rim: frame('portrait', whole), addTxt: label('shout', '+'), nameTxt: label('label') },
  layout: layers({}, 'rim', column({ pad: 12, justify: 'center' }, 'addTxt', 'nameTxt')),
  states: { up: {}, upAndSelected: { set: { rim: { frame: 'portraitChosen' } } } },
});
