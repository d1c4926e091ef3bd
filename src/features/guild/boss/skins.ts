/*
 * Describes the look of the tower's window and of one tab in its list of floors. Each skin first
 * declares its parts under names, and `layout` then arranges them by those names, so a renamed
 * part must be renamed in both places. The constants tie the two skins together: a tab has the
 * same size in its own skin as in the scroller that holds it, and the column beside the tabs is
 * dimensioned to match them.
 */
import { button, frame, group, label, list, scroller, untouched, whole } from '#platform/kit/parts';
import { column, fill, layers, part, row, skin, space } from '#platform/kit/skin';
import { header, rewards, stage, stand } from '#ui/widgets/blocks';

/** Size of a floor's tab, in pixels. Ten tabs with the gaps between them are as high as the visible list. */
const TAB = { width: 190, height: 80 } as const;
/**
 * Vertical space between two tabs, in pixels.
 */
const GAP = 6;
/**
 * 10 * (80 + 6) = 860. The column to the right of the tabs has the same height: 448 + 88 + 132 +
 * 76 + 76 for its five blocks, plus four gaps of 10. A change to one side needs a matching change
 * to the other.
 */
const PAGE = 10 * (TAB.height + GAP);
/**
 * Width left for the picture of the boss: 730 for the window, minus 2 * 14 padding, 190 for the
 * tabs and a gap of 10.
 */
const WIDTH = 502;
/**
 * Height of the picture. The boss itself gets 448 - 132 = 316 of it.
 */
const HEIGHT = 448;
/**
 * Makes the small captions that lie over the picture, all in one font size.
 */
const over = (text = '') => label('label', text, { fontSize: 20 });

/**
 * `bgImg` and `rim` appear in the layout but not by name among the parts, because they come from
 * the spread `stage(...)`. In `layers`, the parts share one area of the picture's height. The row
 * with the two records is laid out there as a row, while the groups, the winner's head and the
 * record button carry their own distances from the edges. Each group also arranges its inner parts
 * itself, so the layout names just the group.
 */
export const GuildBossViewSkin = skin({
  width: 730,
  height: 974,
  parts: {
    panelBottomView: header,
    tabScroller: scroller(
      { tabList: list({ itemRenderer: 'GuildBossTabItemView', gap: GAP, virtual: false }) },
      { width: TAB.width, height: PAGE, fillsWidth: false, canScrollH: false },
    ),
    // The platform stands above the first winner and the button in the lower corners.
    ...stage(WIDTH, HEIGHT, 180),
    bossGrp: stand(WIDTH, HEIGHT - 132, 0.64),
    ownTitle: over('我的最高'),
    ownMaxTxt: label('number', '', { fontSize: 22 }),
    guildTitle: over('帮会最高'),
    guildMaxTxt: label('number', '', { fontSize: 22 }),
    reductionGrp: group(
      { right: 14, top: 56, ...untouched },
      { reductionTitle: over('首领属性'), reductionTxt: label('gainBright', '', { fontSize: 22 }) },
      row({ frame: 'pill', pad: [4, 16], gap: 8 }, 'reductionTitle', 'reductionTxt'),
    ),
    clearedImg: group(
      { horizontalCenter: 0, top: 150, ...untouched },
      { clearedTxt: label('shout', '已通关', { fontSize: 46 }) },
      row({}, 'clearedTxt'),
    ),
    firstHead: part('PlayerHeadIcon', { left: 14, bottom: 14 }),
    firstGrp: group(
      { left: 104, bottom: 14, ...untouched },
      { firstTitle: over('首杀'), firstNameTxt: label('bright') },
      column({ frame: 'pill', pad: [6, 16], align: 'start', gap: 4 }, 'firstTitle', 'firstNameTxt'),
    ),
    recordBtn: button('dark', '通关记录', { right: 14, bottom: 14, width: 164 }),

    passTitle: label('strong', '通关奖励', { fontSize: 22 }),
    passList: rewards(4, { width: 312 }),
    killTitle: label('strong', '首杀奖励', { fontSize: 22 }),
    killList: list({ fillsWidth: false }),
    progressGrp: group(
      {},
      {
        progressItem: part('SingleItemView', { infoId: 3, width: 66, height: 66 }),
        progressTxt: label('text', '', { fontSize: 20, wrap: true, width: 380 }),
      },
      row({ gap: 14, height: 76 }, 'progressItem', 'progressTxt'),
    ),
    helpBtn: button('jade', '规则', { width: 110 }),
    timeTitle: label('quiet', '重置'),
    timeTxt: label('strong', '', { fontSize: 20 }),
    stateTxt: label('strong', '', { fontSize: 22 }),
    mopBtn: button('jade', '扫 荡', { width: 190 }),
    challengeBtn: button('gold', '挑 战', { width: 190 }),
  },
  layout: column(
    {},
    'panelBottomView',
    space(6),
    fill(
      row(
        { frame: 'paper', pad: [14, 14], gap: 10, align: 'start' },
        'tabScroller',
        fill(
          column(
            { gap: 10, align: 'fill' },
            layers(
              { height: HEIGHT },
              'bgImg',
              'bossGrp',
              'rim',
              row(
                { pad: [12, 16], gap: 8, align: 'start' },
                'ownTitle',
                'ownMaxTxt',
                space(),
                'guildTitle',
                'guildMaxTxt',
              ),
              'reductionGrp',
              'clearedImg',
              'firstHead',
              'firstGrp',
              'recordBtn',
            ),
            row({ frame: 'field', pad: [6, 14], gap: 14, height: 88 }, 'passTitle', 'passList'),
            row({ frame: 'field', pad: [6, 14], gap: 14, height: 132 }, 'killTitle', 'killList'),
            'progressGrp',
            row(
              { gap: 10, height: 76 },
              'helpBtn',
              column({ align: 'start', gap: 2 }, 'timeTitle', 'timeTxt'),
              space(),
              'stateTxt',
              'mopBtn',
              'challengeBtn',
            ),
          ),
        ),
      ),
    ),
  ),
});

/**
 * Takes its size from `TAB`, so it stays in step with the scroller. The label is 174 wide, which
 * leaves 8 pixels on either side of a centred tab text. Selecting a tab swaps the frame of
 * `ground` and nothing else.
 */
export const GuildBossTabItemViewSkin = skin({
  ...TAB,
  parts: {
    ground: frame('row', whole),
    clearedBg: frame('veil', { ...whole, ...untouched }),
    labelDisplay: label('strong', '', { fontSize: 20, width: 174, align: 'center' }),
    clearedTxt: label('gain', '已通关', { fontSize: 18 }),
    reductionImg: group(
      untouched,
      { reductionTxt: label('gain', '', { fontSize: 18 }) },
      row({}, 'reductionTxt'),
    ),
  },
  layout: layers(
    {},
    'ground',
    'clearedBg',
    column({ gap: 8, justify: 'center' }, 'labelDisplay', 'clearedTxt', 'reductionImg'),
  ),
  states: { up: {}, upAndSelected: { set: { ground: { frame: 'rowChosen' } } } },
});
