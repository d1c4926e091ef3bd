/*
 * Builds the skins for the window of opening goals, for the row of one step and for the tab of one
 * group. The keys in `parts` are the names that the view classes fill, and `layout` places the
 * parts by the same names, so a part must be renamed in all these places together. Renderers are
 * given as strings that must match a registered name.
 */
import { ColumnLayout } from '#platform/kit/layout/BoxLayout';
import { frame, group, image, label, list, scroller, tabs, untouched, whole } from '#platform/kit/parts';
import { column, fill, layers, row, skin, space } from '#platform/kit/skin';
import { CLAIM, claimable, header, pill, rewards } from '#ui/widgets/blocks';

/**
 * The steps get the rest of the width: 730 less 2 × 18 padding, this 150 and the gap of 12 leaves
 * 532.
 */
const SIDE = 150;

/**
 * Both tab bars start empty, because `ServerOpenView` fills them and sets the selected index
 * itself.
 */
export const OpenServerActivityViewSkin = skin({
  width: 730,
  height: 1014,
  parts: {
    panelBottomView: header,
    groupBar: tabs([], { itemRenderer: 'ServerOpenTabBarRender', needSelection: false }),
    bannerImg: image('', untouched),
    timeGrp: pill({
      timeTitle: label('label', '剩余时间', { fontSize: 20 }),
      timeTxt: label('bright', '', { fontSize: 20 }),
    }),
    sideBar: tabs([], {
      itemRenderer: 'ServerOpenSubTabBarRender',
      needSelection: false,
      layout: new ColumnLayout({ gap: 8, align: 'fill' }),
      width: SIDE,
    }),
    progressGrp: group(
      untouched,
      { descTxt: label('quiet', '', { fontSize: 22 }), valueTxt: label('strong') },
      row({ frame: 'field', pad: [6, 16], gap: 10 }, 'descTxt', 'valueTxt', space()),
    ),
    itemScroller: scroller({ itemList: list({ itemRenderer: 'ServerOpenListItemRender', gap: 8 }) }),
  },
  layout: column(
    {},
    'panelBottomView',
    row({ pad: [10, 14] }, 'groupBar', space()),
    fill(
      column(
        { frame: 'paper', pad: 18, gap: 12, align: 'fill' },
        layers(
          { height: 210 },
          fill('bannerImg'),
          column({ justify: 'end', align: 'start', pad: 12 }, 'timeGrp'),
        ),
        fill(
          row(
            { gap: 12, align: 'fill' },
            column({ align: 'fill' }, 'sideBar', space()),
            fill(column({ gap: 10, align: 'fill' }, 'progressGrp', fill('itemScroller'))),
          ),
        ),
      ),
    ),
  ),
});

/**
 * Of the 532 pixels for a row, 2 × 14 padding, 352 for the rewards and the gap of 10 leave 142 for
 * the claim parts.
 */
export const OpenServerActivityItemViewSkin = skin({
  height: 142,
  frame: 'row',
  parts: {
    titleTxt: label('strong', '', { fontSize: 22 }),
    itemList: rewards(4, { width: 352 }),
    ...claimable(),
  },
  layout: row(
    { pad: [0, 14], gap: 10 },
    fill(column({ gap: 8, align: 'start' }, 'titleTxt', 'itemList')),
    CLAIM,
  ),
});

/**
 * `dayTxt` is an image in spite of its name. Selection changes only the frame of `ground`.
 */
export const OpenServerTab2ViewSkin = skin({
  width: 160,
  height: 72,
  parts: { ground: frame('tab', whole), dayTxt: image() },
  layout: row({ justify: 'center' }, 'dayTxt'),
  // The golden text in `dayTxt` is only readable on a dark background.
  states: { up: {}, upAndSelected: { set: { ground: { frame: 'badge' } } } },
});
