/*
 * Describes the look of the exam windows and of their list rows as data. The views find the parts
 * by their keys, and lists find their row classes by name, so these strings tie the skins to the
 * code. Parts and measures that several skins need are defined once and spread into each of them,
 * which keeps the two ranking lists and the column heads in step.
 */
import { button, frame, group, image, label, list, scroller, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { centred, dialog, digits, headed, header, panelBottomView, rewards, sheet } from '#ui/widgets/blocks';
import { place, placeRow, placeStates } from '#ui/widgets/places';

/**
 * Shared by the main window and the ranking window, because `showOwnRank` writes to these two
 * labels in both.
 */
const own = { myRankTxt: label('strong'), myScoreTxt: label('strong') } as const;
/**
 * Refers to the labels by their keys, so a skin that uses this row must also spread `own` into its
 * parts.
 */
const OWN = row({ frame: 'field', pad: [10, 18], justify: 'between' }, 'myRankTxt', 'myScoreTxt');

/**
 * The height also sets the room for the short ranking beside the picture. A smaller value would
 * cut off its fourth row.
 */
const BUST = { width: 196, height: 262 } as const;

/**
 * The blocks above the options have set heights or take what they need, and the option list fills
 * the rest. A taller block therefore leaves less room for the answers.
 */
export const ImperialExamMainViewSkin = skin({
  width: 730,
  height: 974,
  parts: {
    panelBottomView: header,
    championGrp: group(
      BUST,
      {
        ground: frame('quality0', whole),
        lastFirstImg: image('', { left: 5, right: 5, top: 5, bottom: 5 }),
        shade: frame('dusk', { left: 5, right: 5, bottom: 5, height: 90 }),
        rim: frame('portraitChosen', whole),
        lastFirstTitle: label('gainBright', '上届状元', { horizontalCenter: 0, bottom: 42, fontSize: 20 }),
        lastFirstTxt: label('label', '', { horizontalCenter: 0, bottom: 14 }),
      },
      free,
    ),
    rankInfoList: list({
      itemRenderer: 'ImperialExamRankListItem',
      virtual: false,
      gap: 4,
      emptyText: '榜上虚位以待',
    }),
    rankLinkBtn: button('jade', '榜单', { width: 130 }),
    ...own,
    questionOrderTxt: label('heading', '', { fontSize: 26 }),
    timeGrp: group(
      {},
      { remainTimeTxt: label('number', '', { fontSize: 24 }) },
      row({ frame: 'pill', pad: [4, 20] }, 'remainTimeTxt'),
    ),
    questionContentTxt: label('speech', '', { wrap: true, fillsWidth: true, fontSize: 27 }),
    optionList: list({ itemRenderer: 'ImperialExamOptionListItem', virtual: false, gap: 6 }),
  },
  layout: headed(
    6,
    { pad: 16, gap: 12 },
    row({ gap: 14, height: BUST.height }, 'championGrp', fill('rankInfoList')),
    row({ gap: 12 }, fill(OWN), 'rankLinkBtn'),
    row({ justify: 'between', height: 48 }, 'questionOrderTxt', 'timeGrp'),
    column({ frame: 'field', pad: 14, height: 112, align: 'fill' }, 'questionContentTxt'),
    fill('optionList'),
  ),
});

/**
 * `rightImg` and `wrongImg` lie in the same place, which works because the row shows at most one
 * of them. Their box keeps its width of 56 while both are hidden, so the text of the option
 * doesn't move when the marks appear. The selected state changes just the frame behind the row,
 * which marks the tapped option.
 */
export const ImperialExamOptionListItemSkin = skin({
  height: 74,
  parts: {
    ground: frame('row', whole),
    orderTxt: label('heading', '', { fontSize: 28 }),
    contentTxt: label('text'),
    rightImg: group(
      { width: 56, verticalCenter: 0 },
      { rightTxt: label('gain', '对') },
      row({ justify: 'center' }, 'rightTxt'),
    ),
    wrongImg: group(
      { width: 56, verticalCenter: 0 },
      { wrongTxt: label('lack', '错') },
      row({ justify: 'center' }, 'wrongTxt'),
    ),
  },
  layout: layers(
    {},
    'ground',
    row(
      { pad: [4, 22], gap: 18 },
      'orderTxt',
      fill('contentTxt'),
      layers({ width: 56, height: 60 }, 'rightImg', 'wrongImg'),
    ),
  ),
  states: { up: {}, upAndSelected: { set: { ground: { frame: 'rowChosen' } } } },
});

/** Picture with a title. Only the first three ranks have one. */
const title = (rank: number) => ({ set: { wordImg: { source: `imperialExam_word_rank_${rank}` } } });
/**
 * The states are named after the rank and pick the picture: state 2 shows
 * `imperialExam_word_rank_2`.
 */
export const ImperialExamWordSkin = skin({
  width: 64,
  height: 34,
  parts: { wordImg: image('', centred) },
  layout: free,
  states: { 1: title(1), 2: title(2), 3: title(3) },
});
/**
 * The entries after `...place` replace parts of the same name from there, so the order of the
 * spread matters.
 */
const examPlace = {
  ...place,
  rankImg: part('View', { skinName: 'ImperialExamWordSkin', ...centred, ...untouched }),
  scoreTxt: label('text', '', { fontSize: 20 }),
};

/**
 * Row of the short ranking. It has no `abilityTxt`, and the row class therefore stops after the
 * score.
 */
export const ImperialExamRankListItemSkin = skin({
  height: 62,
  parts: examPlace,
  layout: placeRow('scoreTxt'),
  states: placeStates,
});

/** Widths and alignment of the columns in the complete ranking. */
const [POWER, SCORE] = [
  { width: 110, align: 'right' },
  { width: 110, align: 'right' },
] as const;

/**
 * `scoreTxt` is defined again after the spread, to give it the fixed width and right alignment of
 * its column. The short row keeps the plain label.
 */
export const ImperialExamRankListViewSkin = skin({
  height: 66,
  parts: {
    ...examPlace,
    abilityTxt: label('text', '', { fontSize: 20, ...POWER }),
    scoreTxt: label('text', '', { fontSize: 20, ...SCORE }),
  },
  layout: placeRow('abilityTxt', 'scoreTxt'),
  states: placeStates,
});

/**
 * The two heads use the same `POWER` and `SCORE` as the rows, so a new width moves head and column
 * together. `space()` pushes them to the right, above the numbers. The side padding and the gap
 * are set here separately and have to be adjusted by hand if the rows change theirs.
 */
export const ImperialExamRankViewSkin = skin({
  width: 660,
  height: 860,
  frame: 'paper',
  parts: {
    panelBottomView,
    powerHead: label('quiet', '战力', POWER),
    scoreHead: label('quiet', '得分', SCORE),
    rankScroller: scroller({
      rankInfoList: list({ itemRenderer: 'ImperialExamRankListView', gap: 6, emptyText: '尚无人上榜' }),
    }),
    ...own,
  },
  layout: sheet(
    { pad: 24, gap: 16 },
    row({ pad: [0, 18], gap: 14 }, space(), 'powerHead', 'scoreHead'),
    fill('rankScroller'),
    OWN,
  ),
});

/**
 * The title above the items says that the rewards were sent by letter. The button thus claims
 * nothing and merely closes the window.
 */
export const ImperialExamResultViewSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    rankTitle: label('heading', '本次名次'),
    rankTxt: digits(),
    scoreTxt: label('strong'),
    rewardTitle: label('quiet', '奖励已随信奉上'),
    itemList: rewards(5),
    getBtn: button('gold', '知道了', { width: 260 }),
  },
  layout: sheet(
    { foot: 28, gap: 18, align: 'center' },
    'rankTitle',
    'rankTxt',
    'scoreTxt',
    column({ frame: 'field', pad: 16, gap: 10 }, 'rewardTitle', 'itemList'),
    'getBtn',
  ),
});
