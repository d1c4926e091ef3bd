/*
 * Describes the layout of the limited challenge screens: the main view, its round cells and discs,
 * and the ranking window with its rows. The view shows one group of five rounds at a time, so the
 * cells, the progress bar and the discs all take their positions from `ROUND` and `STRIP`. Change
 * those constants rather than single positions, or the three will no longer line up.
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
import { column, fill, free, layers, part, row, skin } from '#platform/kit/skin';
import { header, panelBottomView, rewards, sheet } from '#ui/widgets/blocks';
import { place, placeRow } from '#ui/widgets/places';
import { rankHead, rankList, rankStripes, rankTable, rankValue } from '../rankings';

/**
 * The width is what remains of the view's 730 pixels after the padding of 18 on both sides: 730 -
 * 36 = 694.
 */
const PICTURE = { width: 694, height: 500 } as const;
/** Width of a round's cell in pixels. */
const ROUND = 104;
/** Width in pixels of the visible part of the list, which shows one group of five rounds. */
const STRIP = 5 * ROUND;

/**
 * The ring is hidden until the cell is selected, and then also changes its frame. It leaves 5
 * pixels free on each side of the cell, (104 - 94) / 2, and the item leaves 8, so the ring shows
 * around the item.
 */
export const LimitedChallengeRoundItemSkin = skin({
  width: ROUND,
  height: 100,
  parts: {
    ring: frame('portrait', { horizontalCenter: 0, top: 3, width: 94, height: 94, visible: false }),
    item: part('SingleItemView', {
      infoId: 8,
      horizontalCenter: 0,
      top: 6,
      width: 88,
      height: 88,
      ...untouched,
    }),
    passedImg: group(
      { horizontalCenter: 0, top: 34, ...untouched },
      { passedTxt: label('gainBright', '已通关', { fontSize: 18 }) },
      row({ frame: 'pill', pad: [4, 8] }, 'passedTxt'),
    ),
  },
  layout: free,
  states: { up: {}, upAndSelected: { set: { ring: { frame: 'portraitChosen', visible: true } } } },
});

/**
 * The picture group clips its content, since `bgImg` is larger and starts outside it: it spans -28
 * to 722 across and -56 to 504 down, which covers 694 by 500. The round list can't be scrolled by
 * hand. `groupBar` runs from 52 to 468, the centres of the first and fifth cells. The discs are 40
 * wide, so their list starts 20 further left, at 32, to centre the first disc on 52. Bar and discs
 * share the vertical centre 22: 14 + 16 / 2 and 2 + 40 / 2.
 */
export const LimitedChallengeViewSkin = skin({
  width: 730,
  height: 974,
  parts: {
    panelBottomView: header,
    pictureGrp: group(
      { ...PICTURE, clipContent: true },
      {
        bgImg: image('', { left: -28, top: -56, width: 750, height: 560 }),
        dusk: frame('dusk', { left: 0, right: 0, bottom: 0, height: 100 }),
        figureGrp: group({ left: 330, top: 440, width: 0, height: 0, ...untouched }),
        timeGrp: group(
          { left: 18, top: 18, ...untouched },
          { timeTitle: label('small', '剩余'), timeTxt: label('number', '', { fontSize: 22 }) },
          row({ frame: 'pill', pad: [6, 16], gap: 8 }, 'timeTitle', 'timeTxt'),
        ),
        introBtn: button('dark', '说明', { right: 18, top: 18, width: 110 }),
        previewBtn: button('dark', '预 览', { right: 18, top: 98, width: 110 }),
        rankBtn: button('dark', '排 行', { right: 18, top: 178, width: 110 }),
        nameTxt: label('place', '', { left: 24, bottom: 16 }),
        rim: frame('portrait', { ...whole, ...untouched }),
      },
      free,
    ),
    leftBtn: button('dark', '◀', { width: 72 }),
    rightBtn: button('dark', '▶', { width: 72 }),
    roundScroller: scroller(
      { roundList: list({ itemRenderer: 'LimitedChallengeRoundItem', virtual: false }) },
      { width: STRIP, height: 100, fillsWidth: false, canScrollH: false, canScrollV: false },
    ),
    groupGrp: group(
      { width: STRIP, height: 44, ...untouched },
      {
        groupBar: bar('barGold', { left: ROUND / 2, right: ROUND / 2, top: 14, height: 16 }),
        roundNameList: list({
          itemRenderer: 'LimitedChallengeRoundNameItem',
          virtual: false,
          left: ROUND / 2 - 20,
          right: ROUND / 2 - 20,
          top: 2,
        }),
      },
      free,
    ),
    descTxt: label('text', '', { fontSize: 22, wrap: true, fillsWidth: true }),
    rewardTitle: label('strong', '通关奖励'),
    rewardList: rewards(3, { width: 250 }),
    challengeBtn: button('gold', '挑 战', { width: 220 }),
    haveKilledTxt: label('gain', '此关已通过'),
  },
  layout: column(
    { align: 'fill' },
    'panelBottomView',
    fill(
      column(
        { frame: 'paper', pad: 18, gap: 14, align: 'fill' },
        'pictureGrp',
        row({ gap: 10, justify: 'center' }, 'leftBtn', 'roundScroller', 'rightBtn'),
        row({ justify: 'center' }, 'groupGrp'),
        row({ frame: 'field', pad: [10, 18] }, fill('descTxt')),
        row(
          { frame: 'field', pad: [10, 18], gap: 14, justify: 'between', height: 104 },
          'rewardTitle',
          'rewardList',
          'haveKilledTxt',
          'challengeBtn',
        ),
      ),
    ),
  ),
});

/**
 * The 110 for the power column must equal the width of `powerHead` in
 * `LimitedChallengeWindowSkin`, or the values no longer stand under their heading.
 */
export const LimitedChallengeListItemSkin = skin({
  height: 68,
  parts: {
    ...place,
    powerTxt: rankValue(110),
  },
  layout: placeRow('powerTxt'),
  states: rankStripes,
});

/**
 * The table and the message for an empty ranking share one area as layers. The skin has no states,
 * so it doesn't choose between them itself.
 */
export const LimitedChallengeWindowSkin = skin({
  width: 620,
  height: 800,
  frame: 'paper',
  parts: {
    panelBottomView,
    powerHead: rankHead('战力', 110),
    rankScroller: scroller({ rankList: rankList('LimitedChallengeListItem') }),
    noDataImg: label('quiet', '尚无人通过此关', { fontSize: 24, horizontalCenter: 0, verticalCenter: 0 }),
  },
  layout: sheet({ pad: 24, gap: 16 }, fill(layers({}, rankTable('rankScroller', 'powerHead'), 'noDataImg'))),
});

/** Disc that shows whether the player has passed a round. State 1: passed, state 2: not passed. */
export const RoundMarkSkin = skin({
  width: 40,
  height: 40,
  parts: { disc: frame('round', whole) },
  layout: free,
  states: { 1: { set: { disc: { frame: 'roundChosen' } } }, 2: {} },
});
