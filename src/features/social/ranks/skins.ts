/*
 * Describes the look of the ranking window, of its tabs and of its list rows. Each skin declares
 * its parts by key, and its layout arranges them by the same keys as strings, so renaming a part
 * means changing both. The window's lists name their row renderers by string too. The picture at
 * the top places its contents by coordinates, while the lists below share the space that is left.
 */
import { ColumnLayout } from '#platform/kit/layout/BoxLayout';
import { button, frame, group, image, label, list, scroller, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { centred, panelBottomView, sheet } from '#ui/widgets/blocks';

/**
 * Height of the picture area. The tops of the background and of the figure are both derived from
 * it: 300 - 640 = -340 and 300 - 34 = 266. The figure therefore stays 606 below the top edge of
 * the background, on the pedestal, whatever height is set here.
 */
const PICTURE = 300;

/**
 * `firstGrp` has a fixed height, and the `fill` row with the two scrollers takes what it and the
 * bottom row leave. The tabs keep a width of 160, so a wider window only widens the ranking.
 */
export const RankingInterfaceSkin = skin({
  width: 710,
  height: 930,
  frame: 'paper',
  parts: {
    panelBottomView,
    firstGrp: group(
      { height: PICTURE, fillsWidth: true },
      {
        pictureGrp: group(
          { left: 4, right: 4, top: 4, bottom: 4, clipContent: true, ...untouched },
          {
            // Places the picture so that the figure stands on the pedestal in the middle of the picture.
            bgImg: image('', { horizontalCenter: 0, top: PICTURE - 640, width: 975, height: 728 }),
            shade: frame('dusk', whole),
            figure: group({ horizontalCenter: 0, top: PICTURE - 34, width: 0, height: 0 }),
          },
          free,
        ),
        rim: frame('portrait', { ...whole, ...untouched }),
        firstNameTxt: label('place', '', { left: 24, top: 18 }),
        noDataGroup: group(centred, { noDataTxt: label('place', '虚位以待') }, row({}, 'noDataTxt')),
        prizeGrp: group(
          { left: 18, bottom: 18 },
          {
            prizeTitle: label('label', '膜拜可得'),
            goldIcon: image('', { width: 36, height: 36 }),
            goldTxt: label('number', '', { fontSize: 22 }),
            expIcon: image('', { width: 36, height: 36 }),
            expTxt: label('number', '', { fontSize: 22 }),
          },
          column(
            { frame: 'tip', pad: 12, gap: 6, align: 'start' },
            'prizeTitle',
            row({ gap: 8 }, 'goldIcon', 'goldTxt'),
            row({ gap: 8 }, 'expIcon', 'expTxt'),
          ),
        ),
        buttonGrp: group(
          { right: 18, bottom: 18 },
          {
            worshipBtn: button('gold', '膜 拜', { width: 170 }),
            oneKeyBtn: button('jade', '一键膜拜', { width: 170 }),
          },
          column({ gap: 12 }, 'worshipBtn', 'oneKeyBtn'),
        ),
      },
      free,
    ),
    tabScroller: scroller(
      {
        tabList: list({
          itemRenderer: 'RankingInterfaceButtonView',
          // The space at the edges leaves room for the red points.
          layout: new ColumnLayout({ gap: 8, align: 'fill', pad: [12, 10, 0, 0] }),
        }),
      },
      { width: 160, fillsWidth: false },
    ),
    rankScroller: scroller({ rankList: list({ itemRenderer: 'RankingListItem', gap: 6 }) }),
    myRankTitle: label('text', '我的排名'),
    myRankTxt: label('strong', '', { fontSize: 28 }),
    backBtn: button('jade', '返 回', { width: 180 }),
  },
  layout: sheet(
    { pad: 22, foot: 24, gap: 14 },
    'firstGrp',
    fill(
      row(
        { gap: 12, align: 'fill' },
        'tabScroller',
        fill(layers({ frame: 'field' }, column({ pad: 8, align: 'fill' }, fill('rankScroller')))),
      ),
    ),
    row({ pad: [0, 8], gap: 12 }, 'myRankTitle', 'myRankTxt', space(), 'backBtn'),
  ),
});

/**
 * `up` is empty because the parts already describe the unselected tab. Selecting a tab only
 * exchanges the frame of `ground`.
 */
export const RankingTabSkin = skin({
  height: 72,
  parts: { ground: frame('row', whole), labelDisplay: label('strong') },
  layout: layers({}, 'ground', row({ justify: 'center', align: 'center' }, 'labelDisplay')),
  states: { up: {}, upAndSelected: { set: { ground: { frame: 'rowChosen' } } } },
});

/**
 * `placeImg` and `rankTxt` are centred in the same cell of 68 by 72, so they overlap if both are
 * visible. `space()` pushes the value to the right edge, however long the name is. State 2 only
 * fades `ground`, and `firstBg` keeps its full strength.
 */
export const RankingListItemSkin = skin({
  height: 76,
  parts: {
    ground: frame('row', whole),
    firstBg: frame('titleBar', whole),
    placeImg: image('', { width: 60, height: 60, ...centred }),
    rankTxt: label('strong', '', centred),
    nameTxt: label('strong'),
    vipGroup: group({}, { vipItem: part('VipItem') }, row({}, 'vipItem')),
    valueTxt: label('strong', '', { fontSize: 22 }),
  },
  layout: layers(
    {},
    'ground',
    'firstBg',
    row(
      { pad: [0, 18, 0, 8], gap: 12 },
      layers({ width: 68, height: 72 }, 'placeImg', 'rankTxt'),
      'nameTxt',
      'vipGroup',
      space(),
      'valueTxt',
    ),
  ),
  states: { 1: {}, 2: { set: { ground: { alpha: 0.6 } } } },
});
