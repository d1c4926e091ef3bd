/*
 * Describes the parts and the layout of the ranking windows, their rows and the two panels. The
 * names of the parts tie everything together: the layouts refer to them as strings, and the views
 * use them as fields, so renaming a part means changing its layout and its view too.
 */
import { button, group, label, list, scroller, untouched } from '#platform/kit/parts';
import { column, fill, layers, part, row, skin, space } from '#platform/kit/skin';
import { panelBottomView, rewards, sheet } from '#ui/widgets/blocks';

/**
 * Shared by both ranking windows. The renderer and its skin are given by name and looked up in
 * other modules.
 */
const ranks = scroller({
  rankList: list({
    itemRenderer: 'TroubledBattleRankItemView',
    itemRendererSkinName: 'TroubledBattleRankItemSkin',
    gap: 8,
  }),
});
const own = { ownTitle: label('quiet', '我的排名'), ownRankTxt: label('strong') };
/**
 * Refers to `rankScroller` by name, so a skin that uses this block has to define that part.
 */
const listed = fill(column({ frame: 'field', pad: 10, align: 'fill' }, fill('rankScroller')));

export const TroubledBattlefieldScoreRankViewSkin = skin({
  width: 690,
  height: 940,
  frame: 'paper',
  parts: { panelBottomView: part('PanelBottomView'), rankScroller: ranks, ...own },
  layout: sheet(
    { pad: 26, gap: 16 },
    listed,
    row({ frame: 'field', pad: [14, 22], gap: 14 }, 'ownTitle', 'ownRankTxt'),
  ),
});

/**
 * Has 40 pixels more height than the other window, for the extra row with the first player.
 * `space()` separates the player's own rank from the points at the other end of the row.
 */
export const TroubledBattlefieldMonthRankViewSkin = skin({
  width: 690,
  height: 980,
  frame: 'paper',
  parts: {
    panelBottomView,
    championIcon: part('PlayerHeadIcon'),
    championTitle: label('heading', '本月魁首'),
    championTxt: label('strong'),
    rankScroller: ranks,
    ...own,
    ownPointTitle: label('quiet', '本月积分'),
    ownPointTxt: label('strong'),
  },
  layout: sheet(
    { pad: 26, gap: 16 },
    row(
      { frame: 'field', pad: [14, 22], gap: 20, height: 116 },
      'championIcon',
      column({ align: 'start', gap: 6 }, 'championTitle', 'championTxt'),
    ),
    listed,
    row(
      { frame: 'field', pad: [14, 22], gap: 14 },
      'ownTitle',
      'ownRankTxt',
      space(),
      'ownPointTitle',
      'ownPointTxt',
    ),
  ),
});

/**
 * The rank and the items have fixed widths. With gaps and padding they take 92 + 312 + 20 + 28 =
 * 452 pixels, and the column with name and score fills the rest.
 */
export const TroubledBattleRankItemSkin = skin({
  height: 92,
  frame: 'row',
  parts: {
    rankTxt: label('strong', '', { width: 92 }),
    nameTxt: label('text', '', { fontSize: 22 }),
    scoreTxt: label('gain', '', { fontSize: 20 }),
    itemList: rewards(4, { width: 312 }),
  },
  layout: row(
    { pad: [8, 14], gap: 10 },
    'rankTxt',
    fill(column({ align: 'start', gap: 4 }, 'nameTxt', 'scoreTxt')),
    'itemList',
  ),
});

export const HomeBossFloorViewSkin = skin({
  parts: {
    mainGroup: group(
      {},
      { floorTitle: label('label', '层数'), floorTxt: label('number') },
      row({ frame: 'pill', pad: [6, 20], gap: 10 }, 'floorTitle', 'floorTxt'),
    ),
    helpBtn: button('dark', '规则', { width: 110 }),
  },
  layout: row({ gap: 10 }, 'mainGroup', 'helpBtn'),
});

const line = { fontSize: 19, lineSpacing: 8 } as const;

/**
 * Kept apart from the skin because the scale and the centre of the glow are computed from it. The
 * scale is 286 / 310 ≈ 0.92 across and 138 / 92 = 1.5 down, so a new size carries over to the
 * effect.
 */
const PANEL = { width: 286, height: 138 } as const;
/** Scale of the glow effect, which was drawn for a panel of 310 × 92 pixels. */
const glow = { scaleX: PANEL.width / 310, scaleY: PANEL.height / 92 } as const;

/**
 * `taskEffect` has no size of its own: it is a point at the centre of the panel, (143, 69), to
 * which the view attaches the glow. The three labels start empty and are filled by
 * `TroubledBattleReward`.
 */
export const TroubledBattleRewardSkin = skin({
  ...PANEL,
  frame: 'tip',
  parts: {
    taskEffect: group({
      left: PANEL.width / 2,
      top: PANEL.height / 2,
      width: 0,
      height: 0,
      ...glow,
      ...untouched,
    }),
    labelDisplay: label('label', '', line),
    pointDesc: label('small', '', line),
    itemDesc: label('small', '', line),
  },
  layout: layers(
    {},
    'taskEffect',
    column({ pad: [12, 16], gap: 6, align: 'start' }, 'labelDisplay', 'pointDesc', 'itemDesc'),
  ),
});
