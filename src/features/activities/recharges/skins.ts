/*
 * Describes the look of the recharge pages: the one with rounds, the ranking with its rows, and
 * the list of single recharges. Each skin declares named parts, and its layout then places them.
 * Where the layout refers to parts by name, a renamed part must be changed in both places. Where
 * the layout is `free`, the offsets and sizes on the parts themselves decide the position.
 */
import {
  button,
  frame,
  group,
  image,
  label,
  list,
  PLAQUE_TOP,
  plaque,
  scroller,
  tabs,
  untouched,
  whole,
} from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { bust, rewards, stage, takenMark } from '#ui/widgets/blocks';
import { pictured, picturedLayout } from '../pageSkins';

/**
 * Shared by the strips with the time and the totals, so that they keep the same padding on both
 * pages.
 */
const PILL = { frame: 'pill', pad: [5, 18], gap: 8 } as const;
/**
 * Common width of the buttons that take the same place at the bottom of the page with rounds.
 */
const way = { width: 190 };

// Recharges in cycles

const WIDTH = 656;
/**
 * Used both for the pictures from `stage` and for the height of the layers that contain them, so
 * the two stay equal.
 */
const STAGE = 250;
/**
 * The width of 656 is the page's 700 minus the padding of 22 on each side. It must be adapted if
 * either of them changes.
 */
const { bgImg, rim } = stage(WIDTH, STAGE, 560);

/**
 * The claim button, the limit button, the mark and the recharge group are centred in the same
 * layer of 72, so they cover each other if more than one is visible. The close button is outside
 * the padded column, because its negative offsets move it beyond the corner of the page.
 */
export const DynamicCycleRechargeViewSkin = skin({
  width: 700,
  frame: 'paper',
  parts: {
    titleTxt: label('title', '循环充值', untouched),
    bgImg,
    patronImg: bust('avatar_5', 236),
    rim,
    timeGrp: group(
      { right: 16, top: 14, ...untouched },
      { timeTxt: label('bright', '', { fontSize: 20 }) },
      row(PILL, 'timeTxt'),
    ),
    sumGrp: group(
      { left: 16, right: 16, bottom: 14, ...untouched },
      {
        totalTxt: label('bright', '', { fontSize: 22 }),
        circleNumTxt: label('bright', '', { fontSize: 22 }),
      },
      row(PILL, 'totalTxt', space(), 'circleNumTxt'),
    ),
    bar: part('MultProgressBar', { height: 34, slideDuration: 0, isOverToplimit: true }),
    quickBtn: button('jade', '充值', { width: 120 }),
    tabBar: tabs([], { itemRenderer: 'DynamicTabBtn', needSelection: false }),
    itemList: rewards(3),
    promptTxt: label('bright', '', { fontSize: 22 }),
    getBtn: button('gold', '领 取', way),
    limitBtn: button('grey', '已达上限', way),
    markImg: takenMark,
    rechargeGrp: group({}, { rechargeBtn: button('gold', '前往充值', way) }, row({}, 'rechargeBtn')),
    ruleTxt: label('quiet', '', { fillsWidth: true, lineSpacing: 6 }),
    closeBtn: button('close', '', { width: 72, right: -8, top: -30 }),
  },
  layout: layers(
    {},
    column(
      { pad: [PLAQUE_TOP, 22, 26, 22], gap: 14, align: 'fill' },
      row({ justify: 'center' }, plaque('titleTxt')),
      layers({ height: STAGE }, 'bgImg', 'patronImg', 'rim', 'timeGrp', 'sumGrp'),
      row({ gap: 14 }, fill('bar'), 'quickBtn'),
      column(
        { align: 'fill' },
        'tabBar',
        column(
          { frame: 'field', pad: [16, 18], align: 'center', justify: 'center', height: 130 },
          'itemList',
        ),
      ),
      row({ justify: 'center', frame: 'pill', height: 40 }, 'promptTxt'),
      layers(
        { height: 72 },
        ...['getBtn', 'limitBtn', 'markImg', 'rechargeGrp'].map(name => row({ justify: 'center' }, name)),
      ),
      'ruleTxt',
    ),
    'closeBtn',
  ),
});

// Ranking of players on all servers

const LIST = 640;
/**
 * Height of a row in the ranking. With the gap of 8, each row takes 150, so the list of 640 shows
 * four rows and the first 40 of a fifth.
 */
const ROW = 142;

/**
 * The positions depend on each other, as nothing here flows. In the height of 1010, the list ends
 * 130 above the bottom and is 640 high, so it begins at 240. The heading begins at 124, which
 * leaves 116 for the time and the rules before they reach the list. The player's own row ends 114
 * above the bottom, 16 below the list.
 */
export const DynamicFeedbackViewSkin = skin({
  width: 700,
  height: 1010,
  parts: {
    bgImg: image('', { ...whole, fit: 'cover', ...untouched }),
    shade: frame('dusk', { left: 0, right: 0, bottom: 0, height: 900, ...untouched }),
    rim: frame('portrait', { ...whole, ...untouched }),
    titleImg: image('', { horizontalCenter: 0, top: 30, ...untouched }),
    headGrp: group(
      { left: 24, right: 24, top: 124, ...untouched },
      {
        timetxt: label('bright', '', { fontSize: 22 }),
        ruleTxt: label('bright', '', { fillsWidth: true, fontSize: 20, lineSpacing: 4 }),
      },
      column({ gap: 10, align: 'fill' }, row({ justify: 'center' }, row(PILL, 'timetxt')), 'ruleTxt'),
    ),
    listScroller: scroller(
      { itemList: list({ itemRenderer: 'DynamicFeedbackItemView', gap: 8 }) },
      { left: 24, right: 24, bottom: 130, height: LIST },
    ),
    ownGrp: group(
      { left: 24, right: 24, bottom: 24, height: 90 },
      {
        myTitle: label('bright', '我的排名', { fontSize: 22 }),
        rankImg: image('', { width: 52, height: 52 }),
        rankTxt: label('number'),
        desctxt: label('bright', '', { fontSize: 22 }),
        goBtn: button('gold', '前往充值', { width: 180 }),
      },
      row(
        { frame: 'tip', pad: [0, 18], gap: 12 },
        'myTitle',
        layers({ width: 110, height: 60 }, row({}, 'rankImg'), row({}, 'rankTxt')),
        'desctxt',
        space(),
        'goBtn',
      ),
    ),
    closeBtn: button('close', '', { width: 72, right: -10, top: -26 }),
  },
  layout: free,
});

/**
 * The pictures are 6 lower than the row and start at 3, which leaves an equal margin above and
 * below. The pattern ends at 173, so the column's left padding of 186 keeps the texts and rewards
 * clear of it. `rankImg` and `rabkGrp` fill the same square and overlap if both are visible.
 */
export const DynamicFeedbackItemSkin = skin({
  height: ROW,
  frame: 'row',
  parts: {
    patternImg: image('', { left: 3, top: 3, width: 170, height: ROW - 6, fit: 'cover', ...untouched }),
    figureImg: image('', { left: 20, top: 3, width: 107, height: ROW - 6, ...untouched }),
    placeGrp: group(
      { left: 8, top: 78, width: 56, height: 56, ...untouched },
      {
        rankImg: image('', whole),
        rabkGrp: group(
          { ...whole },
          {
            disc: frame('round', whole),
            rankTxt: label('number', '', { horizontalCenter: 0, verticalCenter: 0, fontSize: 24 }),
          },
          free,
        ),
      },
      free,
    ),
    rankTextImg: image('', { width: 112, height: 38, fit: 'contain' }),
    playerNameTxt: label('strong', '', { fontSize: 22 }),
    serverTxt: label('quiet'),
    descTxt: label('text', '', { fontSize: 20 }),
    itemList: rewards(5),
  },
  layout: layers(
    {},
    'patternImg',
    'figureImg',
    'placeGrp',
    column(
      { pad: [8, 14, 8, 186], gap: 4, align: 'fill', justify: 'center' },
      row({ gap: 10, height: 32 }, 'rankTextImg', 'playerNameTxt', 'serverTxt', space(), 'descTxt'),
      row({}, 'itemList'),
    ),
  ),
});

// Single recharges

export const DynamicSingleRechargeViewSkin = skin({
  parts: {
    ...pictured,
    itemScroller: scroller({ itemList: list({ itemRenderer: 'DynamicSingleRechargeItem', gap: 10 }) }),
  },
  layout: picturedLayout('itemScroller'),
});
