/*
 * Describes the looks of the ranking pages, their list rows and the ranking windows as data: each
 * skin names its parts, arranges them in a layout and can change them by state. The three pages
 * share `rankPage`, which builds the winner's picture, the list and the footer, and each adds its
 * own buttons or fields. The views find parts and states by these names, so a name changed here
 * must also change in the code that uses it. Renderers and nested skins are given as strings,
 * which must match the registered names.
 */
import type { Image } from '#platform/kit/Image';
import { button, frame, group, image, label, list, scroller, untouched, whole } from '#platform/kit/parts';
import {
  column,
  fill,
  free,
  type LayoutSpec,
  layers,
  type PartSpecs,
  type PartsOf,
  part,
  row,
  skin,
  space,
} from '#platform/kit/skin';
import { aside, centred, panelBottomView, pill, rewards, sheet, takenMark } from '#ui/widgets/blocks';

// Ranking pages

const head = {
  playerIcon: part('PlayerHeadIcon'),
  headImg: part('View', { skinName: 'RankRimSkin', ...whole, ...untouched }),
};
/**
 * `headImg` comes after `playerIcon`, so the rim lies over the portrait. List rows and the
 * holder's panel on the picture both use this block, which expects the two parts of `head` beside
 * it.
 */
const rimmedHead = layers({ width: 84, height: 84 }, 'playerIcon', 'headImg');

/** Coloured frame around a player's portrait. The state is the player's place in the ranking. */
export const RankRimSkin = skin({
  parts: { rim: frame('portraitChosen', whole) },
  layout: free,
  states: {
    1: {},
    2: { set: { rim: { frame: 'portraitSilver' } } },
    3: { set: { rim: { frame: 'portrait' } } },
  },
});

/**
 * The medal and the number share one box of 68 by 72 pixels, and each state removes one of them.
 * `other` also removes the rim, because `RankRimSkin` has states only for places 1 to 3.
 */
export const RankActivityItemSkin = skin({
  frame: 'row',
  parts: {
    rankImg: part('View', { skinName: 'RankMedalSkin', ...centred }),
    rankNumTxt: label('strong', '', { fontSize: 20, ...centred }),
    ...head,
    playerNameTxt: label('strong', '', { fontSize: 22 }),
    powerNameTxt: label('text', '', { fontSize: 20 }),
    demandTxt: label('quiet', '', { fontSize: 18 }),
    itemList: rewards(3, { width: 232 }),
  },
  layout: row(
    { pad: [12, 10], gap: 10 },
    layers({ width: 68, height: 72 }, 'rankImg', 'rankNumTxt'),
    rimmedHead,
    fill(column({ gap: 2, align: 'start' }, 'playerNameTxt', 'powerNameTxt', 'demandTxt')),
    'itemList',
  ),
  states: { topThree: { without: ['rankNumTxt'] }, other: { without: ['rankImg', 'headImg'] } },
});

/**
 * Height of the winner's picture, used both for `firstGrp` and for the layers around it, so that
 * the two stay equal. `pictureGrp` is inset by 4 pixels on each side and clips its content, which
 * leaves 332 pixels. A background with `top` -300 therefore shows its rows from 300 to 632.
 */
const PICTURE = 340;

/**
 * Parts of a ranking page, with a picture of the winner. `behind` adds parts behind the winner's figure, `more` adds
 * parts in front of it.
 */
const rankPage = <const P extends PartSpecs, const B extends PartSpecs>(
  itemRenderer: 'RankActivityItemView' | 'DynamicRankItem',
  picture: Partial<Image>,
  behind: B,
  more: P,
) => ({
  firstGrp: group(
    { height: PICTURE, fillsWidth: true },
    {
      pictureGrp: group(
        { left: 4, right: 4, top: 4, bottom: 4, clipContent: true, ...untouched },
        {
          bgImg: image('', picture),
          shade: frame('dusk', whole),
          ...behind,
          rolePic: group({ left: 464, top: 306, width: 0, height: 0, scaleX: 0.8, scaleY: 0.8 }),
          noDataGroup: group(
            { left: 388, top: 170, width: 200 },
            { noDataTxt: label('place', '虚位以待') },
            row({ justify: 'center' }, 'noDataTxt'),
          ),
        },
        free,
      ),
      rim: frame('portrait', { ...whole, touchEnabled: false }),
      rankNameTxt: label('place', '', { left: 24, top: 18 }),
      holderGrp: group(
        { left: 18, bottom: 18 },
        {
          ...head,
          playerNameTxt: label('label', '', { fontSize: 24 }),
          powerNameTxt: label('number', '', { fontSize: 22 }),
          demandTxt: label('small'),
          firstItemList: rewards(4, { width: 312 }),
        },
        column(
          { frame: 'tip', pad: 14, gap: 12, align: 'start' },
          row(
            { gap: 14 },
            rimmedHead,
            column({ gap: 2, align: 'start' }, 'playerNameTxt', 'powerNameTxt', 'demandTxt'),
          ),
          'firstItemList',
        ),
      ),
      ...more,
    },
    free,
  ),
  dayNameTxt: label('quiet'),
  timeGrp: pill({
    remainingTimeTitleTxt: label('small', '', { fontSize: 20 }),
    remainingTimeTxt: label('gainBright', '', { fontSize: 22 }),
  }),
  itemScroller: scroller({ itemList: list({ itemRenderer, gap: 8 }) }),
  myRankTitle: label('text', '我的排名：', { fontSize: 22 }),
  myRankNumTxt: label('strong', '', { fontSize: 22 }),
  myValueTxt: label('text', '', { fontSize: 22 }),
  commonBtn: button('gold', '', { width: 180 }),
});

/** The background picture is moved up, so that the winner's figure stands on the pedestal in this picture. */
const common = rankPage('RankActivityItemView', { left: 0, top: -300, width: 975, height: 728 }, {}, {});

/**
 * Parts that the pages have in common, derived from `common` so that the type follows the skin.
 * `common` adds nothing through `behind` or `more`, so extra parts such as `entryBtn` aren't
 * included.
 */
export type RankPageParts = PartsOf<{ parts: typeof common }>;

/** Picture of the winner. The remaining time is at the top, `right` pixels from the right edge. */
const first = (right: number) =>
  layers({ height: PICTURE }, fill('firstGrp'), column({ align: 'end', pad: [14, right] }, 'timeGrp'));

/**
 * Layout of the pages that have a second button beside `commonBtn`. `secondButton` is the name of
 * a part, which the skin must add to `common`. The list fills the height that the other rows
 * leave, and `space()` pushes both buttons to the end of the footer, away from the player's own
 * rank and value.
 */
const rankLayout = (secondButton: string, ...between: LayoutSpec[]) =>
  column(
    { gap: 10, align: 'fill' },
    first(14),
    row({ pad: [0, 6] }, 'dayNameTxt'),
    ...between,
    fill('itemScroller'),
    row(
      { gap: 12, height: 76 },
      column({ pad: [0, 6], gap: 4, align: 'start' }, row({}, 'myRankTitle', 'myRankNumTxt'), 'myValueTxt'),
      space(),
      secondButton,
      'commonBtn',
    ),
  );

/**
 * Adds only `entryBtn` to the shared parts. A change to `common` or `rankLayout` also changes
 * `RevelationRankStackViewSkin`.
 */
export const RankActivityStackViewSkin = skin({
  parts: { ...common, entryBtn: button('jade', '惊喜特惠', { width: 180 }) },
  layout: rankLayout('entryBtn'),
});

/**
 * Differs from the skin above only in its second button, so the part has its own name here and the
 * layout receives this name.
 */
export const RevelationRankStackViewSkin = skin({
  parts: { ...common, exchangeBtn: button('jade', '兑 换', { width: 180 }) },
  layout: rankLayout('exchangeBtn'),
});

/**
 * A function rather than a constant, so that each effect container gets a group of its own. The
 * group has the same `left` as `rolePic`, 464, but its origin is 38 pixels higher, at 268 instead
 * of 306.
 */
const shine = () => group({ left: 464, top: 268, scaleX: 0.7, scaleY: 0.7, ...untouched });

/**
 * Page with a row for a point reward between the rules and the list. Both shine groups go in as
 * `behind`, so they are drawn over the background and the shade but under the winner's figure. The
 * name and power of the winner and the two side buttons go in as `more`, in front of the picture.
 * This page doesn't use `rankLayout`, because its footer has no second button and its header also
 * holds the rules. The background is moved up by 547 pixels, so rows 547 to 879 of its 1170 are
 * visible.
 */
export const DynamicRankStackViewSkin = skin({
  parts: {
    ...rankPage(
      'DynamicRankItem',
      { left: 0, top: -547, width: 975, height: 1170 },
      { effectContainer2: shine(), effectContainer3: shine() },
      {
        roleGrp: group(
          { left: 24, top: 66 },
          { firstPlayerNameTxt: label('label'), powerNumView: part('PowerNumView') },
          row({ gap: 14 }, 'firstPlayerNameTxt', 'powerNumView'),
        ),
        helpBtn: aside('说明', 14),
        entryBtn: aside('特惠', 96),
      },
    ),
    ruelTxt: label('quiet', '', { wrap: true, fillsWidth: true }),
    singleItemView: part('SingleItemView', { infoId: 3, width: 64, height: 64 }),
    effectContainer1: group({ left: 32, top: 32, scaleX: 0.6, scaleY: 0.6, ...untouched }),
    valTxt: label('text', '', { fontSize: 22 }),
    rewardBtn: button('jade', '全部奖励', { width: 170 }),
    getBtn: button('gold', '领 取', { width: 124 }),
    haveGetImg: takenMark,
  },
  layout: column(
    { gap: 10, align: 'fill' },
    first(108),
    row({ gap: 12, pad: [0, 6] }, 'dayNameTxt', fill('ruelTxt')),
    row(
      { frame: 'field', pad: [6, 12], gap: 12 },
      layers({ width: 64, height: 64 }, 'singleItemView', 'effectContainer1'),
      fill(column({ align: 'start' }, 'valTxt')),
      'rewardBtn',
      layers({ width: 124, height: 72 }, 'getBtn', 'haveGetImg'),
    ),
    fill('itemScroller'),
    row(
      { gap: 12, height: 76 },
      column({ pad: [0, 6], gap: 4, align: 'start' }, row({}, 'myRankTitle', 'myRankNumTxt'), 'myValueTxt'),
      space(),
      'commonBtn',
    ),
  ),
});

// Rewards for points

export const DynamicRankRewardTipsSkin = skin({
  parts: {
    scroller: scroller(
      { dataGrp: list({ itemRenderer: 'DynamicRankRewardItem', gap: 8, emptyText: '此榜没有积分奖励' }) },
      { height: 560 },
    ),
  },
});

/**
 * One row for a point reward. The title fills the space between the item and the mark for a
 * claimed reward, so the mark stays at the end of the row whatever the length of the title.
 */
export const DynamicRankRewardItemSkin = skin({
  height: 96,
  frame: 'row',
  parts: {
    item: part('SingleItemView', { infoId: 3, width: 72, height: 72 }),
    titleTxt: label('strong', '', { fontSize: 22 }),
    haveGetImg: takenMark,
  },
  layout: row({ pad: [0, 16], gap: 16 }, 'item', fill(column({ align: 'start' }, 'titleTxt')), 'haveGetImg'),
});

// Windows with the whole ranking and with the result

const RANK_WIDTH = 84;
/**
 * Used only in the rows, since the window's header has no title for this column. In `state_2` the
 * fixed columns take 84 + 190 + 150 = 424 pixels, and the name gets what remains after the gaps
 * and the padding. In `state_1` the name also gets the space of this column.
 */
const TIME_WIDTH = 190;
/**
 * Shared by the header and the rows, like `RANK_WIDTH`, so that each title stays centred over its
 * column.
 */
const VALUE_WIDTH = 150;

/**
 * The header row and the list rows must use the same padding and gap, [0, 12] and 12, or the
 * titles no longer line up with the columns. The header stands outside the scroller, so it stays
 * in place while the list moves.
 */
export const RankActivityWindowSkin = skin({
  width: 690,
  frame: 'paper',
  parts: {
    panelBottomView,
    rankTitle: label('quiet', '名次', { width: RANK_WIDTH, align: 'center' }),
    nameTitle: label('quiet', '侠名'),
    valueTypeTxt: label('quiet', '', { width: VALUE_WIDTH, align: 'center' }),
    itemScroller: scroller(
      { itemList: list({ itemRenderer: 'RankActivityWindowItem', emptyText: '暂无人上榜' }) },
      { height: 600 },
    ),
    ownTitle: label('text', '我的排名：', { fontSize: 22 }),
    rankNumTxt: label('strong', '', { fontSize: 22 }),
    refreshTxt: label('quiet'),
  },
  layout: sheet(
    { pad: 28, gap: 14 },
    row({ pad: [0, 12], gap: 12 }, 'rankTitle', fill('nameTitle'), 'valueTypeTxt'),
    'itemScroller',
    row({}, 'ownTitle', 'rankNumTxt', space(), 'refreshTxt'),
  ),
});

/**
 * The three backgrounds fill the whole row and lie on top of each other; the item's code decides
 * which of them are visible. `firstBg` comes last of the three, so it covers the alternating ones
 * on the first place. The code reads `rankImg` and `rankNumTxt` directly although they are inside
 * `rankGroup`, so part names must be unique across all levels of the skin.
 */
export const RankActivityWindowItemSkin = skin({
  height: 72,
  parts: {
    bg_1: frame('row', whole),
    bg_2: frame('field', whole),
    firstBg: frame('titleBar', whole),
    rankGroup: group(
      { width: RANK_WIDTH, height: 68 },
      {
        rankImg: part('View', { skinName: 'RankMedalSkin', ...centred }),
        rankNumTxt: label('strong', '', centred),
      },
      free,
    ),
    nameTxt: label('strong', '', { fontSize: 22 }),
    timeTxt: label('text', '', { fontSize: 18, width: TIME_WIDTH, align: 'center' }),
    valueTxt: label('strong', '', { fontSize: 22, width: VALUE_WIDTH, align: 'center' }),
  },
  layout: layers(
    {},
    'bg_1',
    'bg_2',
    'firstBg',
    row(
      { pad: [0, 12], gap: 12 },
      'rankGroup',
      fill(column({ align: 'start' }, 'nameTxt')),
      'timeTxt',
      'valueTxt',
    ),
  ),
  states: { state_1: { without: ['timeTxt'] }, state_2: {} },
});

/**
 * Window with the final ranking: the activity's name, the player's own place, and a scrolling list
 * of 460 pixels below them.
 */
export const RankActivityResultTipsSkin = skin({
  width: 560,
  frame: 'night',
  parts: {
    panelBottomView,
    nameTxt: label('place'),
    ownTitle: label('bright', '我的名次'),
    rankTxt: label('number'),
    scroller: scroller({ itemList: list({ itemRenderer: 'RankActivityResultItemView' }) }, { height: 460 }),
  },
  layout: sheet(
    { gap: 16, align: 'center' },
    'nameTxt',
    row({ gap: 14, justify: 'center' }, 'ownTitle', 'rankTxt'),
    'scroller',
  ),
});

/**
 * A fixed padding instead of centring makes the lines start at the same position, even if the
 * names differ in length.
 */
export const RankActivityResultItemSkin = skin({
  height: 52,
  parts: { labelDisplay: label('bright') },
  layout: row({ pad: [0, 0, 0, 182] }, 'labelDisplay'),
});
