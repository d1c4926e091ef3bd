/*
 * Describes the parts and the layout of the window with the seats, its cells, the list of records
 * and the online notice. The view classes take their part types from these skins and use nested
 * parts directly, such as `playerNameTxt` inside `lowerGrp`, so a part can't be renamed here
 * alone. The window places its parts freely around a few shared positions, while the rows arrange
 * theirs one after another. Parts whose content depends on the game start empty and are filled by
 * the views.
 */
import { button, check, frame, group, image, label, list, scroller, untouched } from '#platform/kit/parts';
import { column, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { centred, panelBottomView, rewards, sheet } from '#ui/widgets/blocks';
import { medal } from '#ui/widgets/places';

/** Horizontal position of the overlord's figure and title, in pixels. */
const MIDDLE = 365;
/**
 * Vertical position of the point at which the overlord's figure is placed. The description starts
 * 10 pixels below it.
 */
const FEET = 540;
/**
 * Vertical position where the panel with the seats begins. The shade ends exactly here, from 392
 * to 592, and the portrait frame ends 8 pixels higher, at 72 + 512 = 584.
 */
const BELOW = 592;

/**
 * Shared by three skins, so that the holder's icon and badge have the same names and size wherever
 * a holder is shown.
 */
const holder = {
  playerIcon: part('PlayerHeadIcon', { width: 84, height: 84 }),
  vipItem: part('VipItem'),
} as const;

/**
 * The groups for the remaining time and for the announcement both start hidden, because the view
 * decides which of them applies once it knows the times. The figure and the title are groups
 * without a size, so that their content is positioned from a single point. `titleEffect` has no
 * `top`, since the view hands it to `bob`.
 */
export const KingFightMainViewSkin = skin({
  width: 730,
  height: 974,
  parts: {
    bgImg: image('', { left: -10, top: 72, clipRect: { x: 10, y: 0, width: 730, height: 560 } }),
    shade: frame('dusk', { left: 0, right: 0, top: BELOW - 200, height: 200 }),
    panelBottomView: part('PanelBottomView', { skinName: 'PanelHeaderSkin', left: 0, right: 0, top: 0 }),
    noDataGroup: group(
      { horizontalCenter: 0, top: 380, ...untouched },
      { noDataTxt: label('shout', '虚位以待') },
      row({}, 'noDataTxt'),
    ),
    headImg: frame('portrait', { left: 0, right: 0, top: 72, height: BELOW - 80, ...untouched }),
    rolePic: group({ left: MIDDLE, top: FEET, width: 0, height: 0, ...untouched }),
    titleEffect: group({ left: MIDDLE, width: 0, height: 0, ...untouched }),
    timeGroup: group(
      { left: 16, top: 88, visible: false },
      { remainingTimeTitleTxt: label('bright', '', { fontSize: 20 }), remainingTimeTxt: label('number') },
      column({ frame: 'pill', pad: [8, 22], gap: 2 }, 'remainingTimeTitleTxt', 'remainingTimeTxt'),
    ),
    rankGroup: group(
      { right: 16, top: 88 },
      { myRankTitle: label('bright', '我的席位', { fontSize: 20 }), myRankNumTxt: label('number') },
      column({ frame: 'pill', pad: [8, 22], gap: 2 }, 'myRankTitle', 'myRankNumTxt'),
    ),
    noOpenGroup: group(
      { horizontalCenter: 0, top: 88, visible: false },
      { noOpenTitle: label('number', '争霸将启'), openTime: label('bright') },
      column({ frame: 'pill', pad: [8, 30], gap: 2 }, 'noOpenTitle', 'openTime'),
    ),
    descTxt: label('label', '', { horizontalCenter: 0, top: FEET + 10, fontSize: 20 }),
    lowerGrp: group(
      { left: 0, right: 0, top: BELOW, bottom: 0 },
      {
        firstImg: medal(1, 1),
        ...holder,
        playerNameTxt: label('strong'),
        firstItemList: rewards(3, { width: 232 }),
        challengeBtn: button('gold', '', { width: 132 }),
        itemList: list({ itemRenderer: 'OverLordItemView', gap: 6, virtual: false }),
        dataGroup: group({}, { recordTxt: label('text') }, row({}, 'recordTxt')),
        recordBtn: button('jade', '战 报', { width: 130 }),
      },
      column(
        { frame: 'paper', pad: [12, 16], gap: 8, align: 'fill' },
        row(
          { frame: 'rowChosen', pad: [4, 10], gap: 10, height: 88 },
          layers({ width: 60, height: 60 }, 'firstImg'),
          'playerIcon',
          column({ align: 'start', gap: 4 }, 'playerNameTxt', 'vipItem'),
          space(),
          'firstItemList',
          'challengeBtn',
        ),
        'itemList',
        row({ gap: 12 }, 'dataGroup', space(), 'recordBtn'),
      ),
    ),
  },
  layout: free,
});

/**
 * Matches the row of the first seat in the main window: height 88, the same padding and gap,
 * rewards 232 wide and a button 132 wide. A change to one of them has to be made in both, or the
 * columns no longer line up.
 */
export const KingFightItemViewSkin = skin({
  height: 88,
  frame: 'row',
  parts: {
    headImg: medal(1),
    rankTxt: label('gold', '', { ...centred, visible: false }),
    playerNameTxt: label('strong'),
    ...holder,
    itemList: rewards(3, { width: 232 }),
    challengeBtn: button('gold', '', { width: 132 }),
  },
  layout: row(
    { pad: [4, 10], gap: 10 },
    layers({ width: 60, height: 60 }, 'headImg', 'rankTxt'),
    'playerIcon',
    column({ align: 'start', gap: 4 }, 'playerNameTxt', 'vipItem'),
    space(),
    'itemList',
    'challengeBtn',
  ),
});

/**
 * The window grows with its records until the list is 680 pixels high, and the list scrolls from
 * there on. Without records, it shows a short text instead.
 */
export const KingFightRecordViewSkin = skin({
  width: 680,
  frame: 'paper',
  parts: {
    panelBottomView,
    recordScroller: scroller(
      { itemList: list({ itemRenderer: 'OverLordRecordItemView', gap: 6, emptyText: '尚无战报' }) },
      { maxHeight: 680 },
    ),
  },
  layout: sheet({ pad: 24, gap: 16 }, 'recordScroller'),
});

/**
 * Has the same size as the container for the notices, 460 by 320. The title is centred at 460 / 2
 * = 230, and the background starts at 130, which leaves room for the title above it.
 */
export const OnlineMsgTipsSkin = skin({
  width: 460,
  height: 320,
  parts: {
    ground: frame('tip', { left: 0, right: 0, top: 130, bottom: 0 }),
    titleEffect: group({ left: 230, width: 0, height: 0, ...untouched }),
    infoGrp: group(
      { horizontalCenter: 0, top: 172 },
      { ...holder, desxTxt: label('number'), onlineTxt: label('bright', '上线了') },
      row({ gap: 12 }, 'playerIcon', column({ align: 'start', gap: 4 }, 'desxTxt', 'vipItem'), 'onlineTxt'),
    ),
    checkBox: check('不再提示', { horizontalCenter: 0, bottom: 10, textStyle: 'bright' }),
  },
  layout: free,
});

/**
 * Has no fixed height, because the text of a record wraps and can take several lines.
 */
export const KingFightRecordItemSkin = skin({
  frame: 'row',
  parts: { descTxt: label('text', '', { wrap: true, fillsWidth: true }) },
  layout: column({ pad: [16, 20], align: 'fill' }, 'descTxt'),
});
