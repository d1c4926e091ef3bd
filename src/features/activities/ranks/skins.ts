import { button, frame, group, image, label, list, scroller, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, layers, type PartsOf, part, row, skin, space } from '#platform/kit/skin';
import { banner, rewards } from '#ui/widgets/blocks';

const centred = { horizontalCenter: 0, verticalCenter: 0 } as const;

// Activities that rank players

const head = {
  playerIcon: part('PlayerHeadIcon'),
  headImg: part('View', { skinName: 'RankRimSkin', ...whole, ...untouched }),
};
const rimmedHead = layers({ width: 84, height: 84 }, 'playerIcon', 'headImg');

/** A rim in the metal of the place. */
export const RankRimSkin = skin({
  parts: { rim: frame('portraitChosen', whole) },
  layout: free,
  states: {
    1: {},
    2: { set: { rim: { frame: 'portraitSilver' } } },
    3: { set: { rim: { frame: 'portrait' } } },
  },
});

export const RankActivityItemSkin = skin({
  frame: 'row',
  parts: {
    rankImg: part('View', { skinName: 'RankMedalSkin', ...centred }),
    rankNumTxt: label('strong', '', { fontSize: 20, ...centred }),
    ...head,
    playerNameTxt: label('strong', '', { fontSize: 22 }),
    powerNameTxt: label('text', '', { fontSize: 20 }),
    demandTxt: label('quiet', '', { fontSize: 18 }),
    itemList: rewards(3, { width: 232, fillsWidth: false }),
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

const PICTURE = 340;

/** The first place stands in a picture, with his name and rewards at his side. */
const rankPage = {
  firstGrp: group(
    { height: PICTURE, fillsWidth: true },
    {
      pictureGrp: group(
        { left: 4, right: 4, top: 4, bottom: 4, clipContent: true, ...untouched },
        {
          // So large that the stand in its middle comes to lie below the figure.
          bgImg: image('', { left: 0, top: -300, width: 975, height: 728 }),
          shade: frame('dusk', whole),
          rolePic: group({ left: 488, top: 306, width: 0, height: 0, scaleX: 0.8, scaleY: 0.8 }),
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
          firstItemList: rewards(4, { width: 312, fillsWidth: false }),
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
    },
    free,
  ),
  dayNameTxt: label('quiet'),
  remainingTimeTitleTxt: label('small', '', { fontSize: 20 }),
  remainingTimeTxt: label('gainBright', '', { fontSize: 22 }),
  itemScroller: scroller({ itemList: list({ itemRenderer: 'RankActivityItemView', gap: 8 }) }),
  myRankTitle: label('text', '我的排名：', { fontSize: 22 }),
  myRankNumTxt: label('strong', '', { fontSize: 22 }),
  myValueTxt: label('text', '', { fontSize: 22 }),
  commonBtn: button('gold', '', { width: 180 }),
};

export type RankPageParts = PartsOf<{ parts: typeof rankPage }>;

const rankLayout = (secondButton: string) =>
  column(
    { gap: 10, align: 'fill' },
    banner(PICTURE, 'firstGrp', 'remainingTimeTitleTxt', 'remainingTimeTxt'),
    row({ pad: [0, 6] }, 'dayNameTxt'),
    fill('itemScroller'),
    row(
      { gap: 12, height: 76 },
      column({ pad: [0, 6], gap: 4, align: 'start' }, row({}, 'myRankTitle', 'myRankNumTxt'), 'myValueTxt'),
      space(),
      secondButton,
      'commonBtn',
    ),
  );

export const RankActivityStackViewSkin = skin({
  parts: { ...rankPage, entryBtn: button('jade', '惊喜特惠', { width: 180 }) },
  layout: rankLayout('entryBtn'),
});

export const RevelationRankStackViewSkin = skin({
  parts: { ...rankPage, exchangeBtn: button('jade', '积分兑换', { width: 180 }) },
  layout: rankLayout('exchangeBtn'),
});
