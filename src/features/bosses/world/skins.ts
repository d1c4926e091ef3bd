/*
 * Describes the layout of the world boss windows and of the cells in their lists. Each skin
 * declares its parts by name and then arranges these names in `layout`, so a name has to match in
 * both places. The views use the same names as fields through `PartsOf`, and lists refer to their
 * cell views by the registered class name. Chests and reward lists are built from shared
 * constants, which keeps their sizes equal across windows.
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
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { centred, headed, header, panelBottomView, rewards, scenery, sheet } from '#ui/widgets/blocks';
import { place, placeRow, placeStates } from '#ui/widgets/places';

/**
 * Shared by labels whose text can take several lines: the unlock condition in the main window and
 * the description in the reward window.
 */
const wrapped = { wrap: true, fillsWidth: true, lineSpacing: 6 } as const;
const CHEST = 72;
/**
 * The picture is 72 - 8 = 64 units wide and high. Centred in its slot, it leaves a border of 4
 * units on each side.
 */
const chest = image('', { ...centred, width: CHEST - 8, height: CHEST - 8 });
/** Background of a reward chest. */
const chestSlot = frame('quality0', whole);
/**
 * Puts a chest on its background. Names are drawn in the given order, so the slot has to come
 * before the picture or it would cover it.
 */
const chestIn = (slot: string, name: string) => layers({ width: CHEST, height: CHEST }, slot, name);

/**
 * The window is 730 wide and its layout has a padding of 14 on both sides, which leaves 730 - 28 =
 * 702. Change this value together with either of them.
 */
const WIDTH = 702;
/**
 * Used for the scenery and for the layer that holds it, so the parts placed from the bottom or
 * right edge, such as `rankGrp` and `hpBar`, stay on the picture.
 */
const HEIGHT = 510;

/** Label that lies on the picture of the boss. */
const over = label('label', '', { fontSize: 20 });

/**
 * Several parts share a place because the view shows one of them at a time: `killedImg` and
 * `escapedImg`, `challengeGrp` and `lockTxt`, `challengeBtn` and `refreshTxt`. `figureGrp` has no
 * size, as it only marks the point where the figure is attached. The tab list has room for three
 * cells without scrolling: 3 * 140 + 2 * 8 = 436 of 440. The tabs always need a selection, since
 * the rest of the window describes the selected boss.
 */
export const WildBossViewSkin = skin({
  width: 730,
  height: 974,
  parts: {
    panelBottomView: header,
    ...scenery('', 379, WIDTH, HEIGHT),
    figureGrp: group({ left: 326, top: 404, width: 0, height: 0, ...untouched }),
    bossTabs: list({
      itemRenderer: 'WorldBossTabView',
      left: 14,
      top: 14,
      width: 132,
      height: 440,
      gap: 8,
      needSelection: true,
      virtual: false,
    }),
    propImg: image('', { right: 20, top: 18, width: 48, height: 48, ...untouched }),
    // In the lower corner, because some bosses hold their weapon above it.
    rankGrp: group(
      { right: 12, bottom: 12, width: 236 },
      {
        rankTitle: label('label', '伤害前三', { fontSize: 20 }),
        rankTxt1: over,
        rankTxt2: over,
        rankTxt3: over,
        damageRankBtn: button('dark', '伤害榜', { width: 150, height: 72 }),
      },
      column(
        { frame: 'tip', pad: [8, 12], gap: 3, align: 'start' },
        'rankTitle',
        'rankTxt1',
        'rankTxt2',
        'rankTxt3',
        row({ justify: 'center' }, 'damageRankBtn'),
      ),
    ),
    foldBtn: part('ToggleButton', { skinName: 'WildBossFoldSkin', right: 84, top: 6 }),
    timeGrp: group(
      { horizontalCenter: 0, top: 14, ...untouched },
      { remainTimeTxt: over },
      row({ frame: 'pill', pad: [6, 18] }, 'remainTimeTxt'),
    ),
    killedImg: group(
      { left: 290, top: 180, ...untouched },
      { killedTxt: label('shout', '已击败', { fontSize: 44 }) },
      row({}, 'killedTxt'),
    ),
    escapedImg: group(
      { left: 290, top: 180, ...untouched },
      { escapedTxt: label('shout', '已逃离', { fontSize: 44 }) },
      row({}, 'escapedTxt'),
    ),
    hpBar: bar('barRed', { left: 160, width: 280, bottom: 18, fillsWidth: false }),

    firstTitle: label('heading', '榜首奖励', { fontSize: 24 }),
    firstList: rewards(6, { width: 470 }),
    challengeGrp: group(
      { width: 200 },
      {
        countTxt: label('label', '', { fontSize: 20 }),
        challengeBtn: button('gold', '挑 战', { width: 200 }),
        refreshTxt: label('quiet'),
      },
      column(
        { gap: 6 },
        row({ frame: 'pill', pad: [4, 16], justify: 'center' }, 'countTxt'),
        'challengeBtn',
        'refreshTxt',
      ),
    ),
    lockTxt: label('lack', '', wrapped),

    levelTxt: label('strong', '', { fontSize: 20 }),
    curGrp: group({ width: CHEST, height: CHEST }, { curSlot: chestSlot, curBoxImg: chest }, free),
    nextSlot: chestSlot,
    nextBoxImg: chest,
    scoreBar: bar('barGold'),
    scoreTxt: label('quiet', '', { fontSize: 18 }),
    lookBtn: button('jade', '积分奖励', { width: 172 }),

    helpBtn: button('jade', '规则', { width: 130 }),
    rankBtn: button('jade', '排名奖励', { width: 172 }),
    scoreItem: group(
      {},
      { scoreItemImg: image('', { width: 44, height: 44 }), scoreItemTxt: label('strong') },
      row({ gap: 8 }, 'scoreItemImg', 'scoreItemTxt'),
    ),
  },
  layout: headed(
    6,
    { pad: 14, gap: 10 },
    layers(
      { height: HEIGHT },
      'scenery',
      'figureGrp',
      'rim',
      'bossTabs',
      'propImg',
      'rankGrp',
      'foldBtn',
      'timeGrp',
      'killedImg',
      'escapedImg',
      'hpBar',
    ),
    row(
      { frame: 'field', pad: [8, 14], gap: 10, height: 142 },
      fill(column({ align: 'start', gap: 6 }, 'firstTitle', 'firstList')),
      'challengeGrp',
      'lockTxt',
    ),
    row(
      { frame: 'field', pad: [6, 14], gap: 12, height: 110 },
      'curGrp',
      fill(column({ gap: 4, align: 'fill' }, 'levelTxt', 'scoreBar', 'scoreTxt')),
      chestIn('nextSlot', 'nextBoxImg'),
      'lookBtn',
    ),
    row({ gap: 14 }, 'helpBtn', 'rankBtn', space(), 'scoreItem'),
  ),
});

/** Button that hides or shows the ranking. */
export const WildBossFoldSkin = skin({
  width: 72,
  height: 72,
  parts: {
    ground: frame('round', { width: 60, height: 60, ...centred }),
    mark: label('dark', '榜', centred),
  },
  layout: free,
  states: { upAndSelected: { set: { mark: { style: 'gainBright' } } } },
});

/** Cell of a boss, with its portrait, name and state. */
export const WildBossTabViewSkin = skin({
  width: 132,
  height: 140,
  parts: {
    ground: frame('quality0', { left: 16, right: 16, top: 0, height: 100 }),
    headImg: image('', { left: 21, top: 5, width: 90, height: 90 }),
    rim: frame('portrait', { left: 16, right: 16, top: 0, height: 100 }),
    plate: frame('pill', { left: 14, right: 14, top: 102, height: 28 }),
    nameTxt: label('bright', '', { horizontalCenter: 0, top: 105, fontSize: 19 }),
    upImg: image('', { horizontalCenter: 0, top: 74, width: 92, height: 32, fit: 'contain', ...untouched }),
    downImg: image('', { horizontalCenter: 0, top: 74, width: 92, height: 32, fit: 'contain', ...untouched }),
  },
  layout: free,
  states: {
    up: { without: ['downImg'] },
    upAndSelected: { without: ['upImg'], set: { rim: { frame: 'portraitChosen' } } },
  },
});

/**
 * The height is fixed, so `fill` gives the scroller what the title and the bottom row leave. A
 * long ranking therefore scrolls, while the player's own rank stays in view. `space()` pushes the
 * damage to the right end of that row.
 */
export const WildBossDamageRankTipsSkin = skin({
  width: 560,
  height: 620,
  frame: 'paper',
  parts: {
    titleTxt: label('heading', '伤害排名', { fontSize: 32 }),
    scroller: scroller({ rankList: list({ itemRenderer: 'WorldBossDamageRankItemView', gap: 6 }) }),
    myTitle: label('label', '我的排名'),
    myRankTxt: label('label'),
    myHurtTxt: label('label'),
  },
  layout: column(
    { pad: 20, gap: 14, align: 'fill' },
    row({ justify: 'center' }, 'titleTxt'),
    fill('scroller'),
    row({ frame: 'tip', pad: [12, 18], gap: 14 }, 'myTitle', 'myRankTxt', space(), 'myHurtTxt'),
  ),
});

/**
 * The parts and states for the rank come from the shared `place` blocks, and this skin adds only
 * the damage at the end of the row. It sets no width, so the row can take that of its list.
 */
export const WildBossDamageRankItemSkin = skin({
  height: 66,
  parts: { ...place, hurtTxt: label('text', '', { fontSize: 20 }) },
  layout: placeRow('hurtTxt'),
  states: placeStates,
});

/**
 * Without a fixed height, the window grows with its list until the scroller reaches 760, and from
 * there the list scrolls. The padding leaves 680 - 2 * 28 = 624 units for the rows.
 */
export const WildBossRankRewardWindowSkin = skin({
  width: 680,
  frame: 'paper',
  parts: {
    panelBottomView,
    rewardScroller: scroller(
      { rewardList: list({ itemRenderer: 'WorldBossRankRewardItemView', gap: 8 }) },
      { maxHeight: 760 },
    ),
  },
  layout: sheet({ pad: 28, gap: 18 }, 'rewardScroller'),
});

/**
 * The row with the level and the score lies outside the scroller, so it stays visible while the
 * tiers move. Six tiers fit without scrolling, because 6 * 108 + 5 * 8 = 688 is below 700; a
 * seventh raises the height to 804.
 */
export const WildBossScoreRewardWindowSkin = skin({
  width: 680,
  frame: 'paper',
  parts: {
    panelBottomView,
    levelTxt: label('strong'),
    scoreTxt: label('strong'),
    tierScroller: scroller(
      { tierList: list({ itemRenderer: 'WorldBossScoreRewardItemView', gap: 8 }) },
      { maxHeight: 700 },
    ),
  },
  layout: sheet(
    { pad: 28, gap: 16 },
    row({ frame: 'field', pad: [12, 20], justify: 'between' }, 'levelTxt', 'scoreTxt'),
    'tierScroller',
  ),
});

/**
 * Spread into three skins below. The 2 matches `SHOWN_ITEMS`, the number of items that
 * `getShowItem` asks for, so change both together.
 */
const twoItems = { itemList: rewards(2, { width: 152 }) };

/**
 * `highlight` comes first in the layers and thus lies behind the content. It isn't part of the
 * row, so showing or hiding it moves nothing. `fill` gives the score the spare width, which keeps
 * the items and the button of all rows in line at the right.
 */
export const WildBossScoreRewardItemSkin = skin({
  height: 108,
  frame: 'row',
  parts: {
    highlight: frame('rowChosen', whole),
    boxSlot: chestSlot,
    boxImg: chest,
    scoreTxt: label('strong'),
    ...twoItems,
    lookBtn: button('jade', '查看', { width: 110 }),
  },
  layout: layers(
    {},
    'highlight',
    row({ pad: [10, 16], gap: 14 }, chestIn('boxSlot', 'boxImg'), fill('scoreTxt'), 'itemList', 'lookBtn'),
  ),
});

/**
 * The list isn't virtual, so it creates a cell for every plan at once and its content height
 * covers all of them. The view relies on this height when it scrolls to the player's plan. Five
 * rows take 5 * 104 + 4 * 8 = 552 units and fit into 600; six take 664 and scroll.
 */
export const WildBossScoreRewardTipsSkin = skin({
  width: 600,
  frame: 'paper',
  parts: {
    boxSlot: chestSlot,
    boxImg: chest,
    boxNameTxt: label('heading'),
    scoreTxt: label('strong'),
    planScroller: scroller(
      { planList: list({ itemRenderer: 'WorldBossScoreRewardTipItemView', gap: 8, virtual: false }) },
      { maxHeight: 600 },
    ),
  },
  layout: column(
    { pad: 26, gap: 16, align: 'fill' },
    row(
      { gap: 18 },
      chestIn('boxSlot', 'boxImg'),
      column({ align: 'start', gap: 4 }, 'boxNameTxt', 'scoreTxt'),
    ),
    'planScroller',
  ),
});

/**
 * `selectImg` fills the cell behind the content, so the view can switch it without a shift of the
 * texts. `lockTxt` has its place below the name and is empty for an unlocked reward.
 */
export const WildBossScoreRewardTipsItemSkin = skin({
  height: 104,
  frame: 'row',
  parts: {
    selectImg: frame('rowChosen', whole),
    nameTxt: label('strong'),
    lockTxt: label('lack', '', { fontSize: 18 }),
    ...twoItems,
  },
  layout: layers(
    {},
    'selectImg',
    row(
      { pad: [10, 18], gap: 14 },
      fill(column({ align: 'start', gap: 4 }, 'nameTxt', 'lockTxt')),
      'itemList',
    ),
  ),
});

/**
 * The height follows the content, because the description can wrap to more lines. `align` is added
 * after the spread of `wrapped`, so centring applies to this label and not to the other user of
 * the constant.
 */
export const WildBossGetRewardWindowSkin = skin({
  width: 560,
  frame: 'paper',
  parts: {
    panelBottomView,
    descTxt: label('text', '', { ...wrapped, align: 'center' }),
    ...twoItems,
    getBtn: button('gold', '领 取', { width: 240 }),
  },
  layout: sheet({ gap: 22, align: 'center' }, 'descTxt', row({ justify: 'center' }, 'itemList'), 'getBtn'),
});
