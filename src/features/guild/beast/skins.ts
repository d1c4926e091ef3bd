/*
 * Describes the look of the beast windows and their rows as data. Each skin defines its parts by
 * name and a layout that refers to these names as strings. The views derive their typed properties
 * from the same definitions through `PartsOf`, so renaming a part affects the skin, the layout and
 * the view. Pieces that several windows need, such as the progress column and the tier cell, are
 * defined once at the top.
 */
import { bar, button, group, label, list, scroller, untouched } from '#platform/kit/parts';
import { column, fill, layers, part, row, skin, space } from '#platform/kit/skin';
import { centred, panelBottomView, rewards, scenery, sheet, stand } from '#ui/widgets/blocks';
import { medal, place, placeCell, placeRow } from '#ui/widgets/places';

/**
 * For the progress texts, which can be longer than one line.
 */
const wrapped = { wrap: true, fillsWidth: true, lineSpacing: 6 } as const;
const title = (text: string) => label('heading', text, { fontSize: 26 });
/**
 * A function, so that each use gets a part of its own. The size repeats that of
 * `GuildBeastItemSkin`. The panel for the fight doesn't use it because it scales the cell: 110 ×
 * 0.7 = 77, which fits its row of 78.
 */
const tier = () => part('GuildBeastGoodsItemView', { width: 84, height: 110 });

/** Progress bar between the reward of the reached tier and the reward of the next tier. */
const progress = column(
  { frame: 'field', pad: [12, 16], gap: 8, align: 'fill' },
  'progressTxt',
  row({ gap: 12, height: 112 }, 'curItem', fill('demandBar'), 'nextItem'),
);

/**
 * Width of the scene with the beast. It equals the window's width without the padding on both
 * sides: 694 − 2 × 28 = 638. Change it together with these two values.
 */
const WIDTH = 638;
/**
 * Height of the scene. The figure's stand is 46 lower, 254, so it doesn't take up the full height.
 */
const HEIGHT = 300;

/**
 * The shared `progress` column refers to `progressTxt`, `curItem`, `demandBar` and `nextItem` by
 * name, so this skin has to define all four. `scenery` and `rim` in the layout come from the
 * spread `scenery(…)` parts, and `beastGrp` is listed between them.
 */
export const GuildBeastViewSkin = skin({
  width: 694,
  frame: 'paper',
  parts: {
    panelBottomView,
    ...scenery('', 230, WIDTH, HEIGHT),
    beastGrp: stand(WIDTH, HEIGHT - 46, 0.72),
    timeGrp: group(
      { horizontalCenter: 0, top: 14, ...untouched },
      { timeTitle: label('label', '剩余', { fontSize: 20 }), timeTxt: label('label', '', { fontSize: 20 }) },
      row({ frame: 'pill', pad: [6, 18], gap: 8 }, 'timeTitle', 'timeTxt'),
    ),
    rewardBtn: part('Button', { skinName: 'StageButtonSkin', label: '奖励', right: 14, top: 14 }),
    helpBtn: part('Button', { skinName: 'StageButtonSkin', label: '规则', right: 14, top: 100 }),
    progressTxt: label('text', '', { ...wrapped, fontSize: 22 }),
    curItem: tier(),
    demandBar: bar('barGold'),
    nextItem: tier(),
    rankTitle: title('伤害排名'),
    rankList: list({ itemRenderer: 'GuildBeastRankItemView', gap: 6, touchEnabled: false }),
    ownRankTitle: label('quiet', '我的排名'),
    ownRankTxt: label('strong', '', { fontSize: 22 }),
    ownHurtTxt: label('strong', '', { fontSize: 22 }),
    countTitle: label('quiet', '挑战次数'),
    countTxt: label('strong'),
    addBtn: part('Button', { skinName: 'StepButtonSkin', label: '＋', height: 72 }),
    challengeBtn: button('gold', '挑 战', { width: 220 }),
  },
  layout: sheet(
    { pad: 28, foot: 24, gap: 12 },
    layers({ height: HEIGHT }, 'scenery', 'beastGrp', 'rim', 'timeGrp', 'rewardBtn', 'helpBtn'),
    progress,
    'rankTitle',
    'rankList',
    row({ frame: 'field', pad: [8, 18], gap: 12 }, 'ownRankTitle', 'ownRankTxt', space(), 'ownHurtTxt'),
    row({ gap: 12 }, 'countTitle', 'countTxt', 'addBtn', space(), 'challengeBtn'),
  ),
});

/**
 * Adds the damage to the common parts of a ranking row. `placeRow` arranges those parts and needs
 * just the name of the additional one.
 */
export const GuildBeastListItemSkin = skin({
  height: 62,
  parts: { ...place, hurtTxt: label('text', '', { fontSize: 20 }) },
  layout: placeRow('hurtTxt'),
});

/** A damage tier. Shows the tier's first reward. */
export const GuildBeastItemSkin = skin({
  width: 84,
  height: 110,
  parts: {
    goodsItem: part('SingleItemView', { infoId: 3, left: 2, top: 0, width: 80, height: 80 }),
    levelTitle: label('text', '宝匣', { fontSize: 20 }),
    levelTxt: label('strong', '', { fontSize: 20 }),
  },
  layout: layers(
    {},
    'goodsItem',
    column({ justify: 'end', align: 'center' }, row({ gap: 2, justify: 'center' }, 'levelTitle', 'levelTxt')),
  ),
});

/**
 * The height is fixed, and `rankScroller` fills what the titles and the damage row leave over, so
 * a long list of places scrolls instead of enlarging the window. The damage row has 140 − 2 × 12 =
 * 116 inside, enough for tier cells with a height of 110. The arrangement of `damageList` is set
 * in `GuildBeastRewardView`.
 */
export const GuildBeastRewardWindowSkin = skin({
  width: 680,
  height: 820,
  frame: 'paper',
  parts: {
    panelBottomView,
    rankTitle: title('排名奖励'),
    rankScroller: scroller({ rankRewardList: list({ itemRenderer: 'GuildBeastRewardItemView', gap: 8 }) }),
    damageTitle: title('帮会伤害奖励'),
    damageList: list({ itemRenderer: 'GuildBeastGoodsItemView', virtual: false }),
  },
  layout: sheet(
    { pad: 28, gap: 14 },
    'rankTitle',
    fill('rankScroller'),
    'damageTitle',
    row({ frame: 'field', pad: [12, 14], height: 140 }, 'damageList'),
  ),
});

/**
 * The text of `rankTxt` isn't a mere placeholder: `GuildBeastRewardItemView` reads it at the start
 * and shows it for rewards that belong to several places. The layout itself names just `itemList`
 * and leaves the place to `placeCell()`.
 */
export const GuildBeastRewardItemSkin = skin({
  height: 96,
  frame: 'row',
  parts: {
    rankImg: medal(),
    rankTxt: label('strong', '其余', { ...centred, fontSize: 20 }),
    itemList: rewards(5, { width: 400 }),
  },
  layout: row({ pad: [8, 18], gap: 16 }, placeCell(), space(), 'itemList'),
});

/**
 * Like the main window, this skin uses `progress` and must define the four parts that it names.
 * The upper field is about the player, with `hurtBar` for the own share. The rest is about the
 * guild, with `demandBar` for the way to the next tier. `reachedItem` and `curItem` show the same
 * tier in two places.
 */
export const GuildBeastResultViewSkin = skin({
  width: 650,
  frame: 'paper',
  parts: {
    panelBottomView,
    rankTitle: label('quiet', '本次排名'),
    rankTxt: label('gain', '', { fontSize: 44 }),
    hurtTitle: label('quiet', '我的伤害'),
    hurtTxt: label('strong'),
    hurtBar: bar('barRed'),
    itemList: rewards(6),
    totalTxt: label('strong', '', { fontSize: 22 }),
    reachedTitle: label('quiet', '全帮已得'),
    progressTxt: label('text', '', { ...wrapped, fontSize: 22 }),
    reachedItem: tier(),
    curItem: tier(),
    demandBar: bar('barGold'),
    nextItem: tier(),
  },
  layout: sheet(
    { gap: 16 },
    row({ gap: 12, justify: 'center' }, 'rankTitle', 'rankTxt'),
    column(
      { frame: 'field', pad: [12, 16], gap: 8, align: 'fill' },
      row({ gap: 10 }, 'hurtTitle', 'hurtTxt'),
      'hurtBar',
      'itemList',
    ),
    row({ frame: 'field', pad: [12, 16], gap: 14 }, 'totalTxt', space(), 'reachedTitle', 'reachedItem'),
    progress,
  ),
});

/** Panel at the edge of the screen during a fight against the beast. */
export const GuildBeastHomeViewSkin = skin({
  width: 300,
  frame: 'tip',
  parts: {
    progressTxt: label('bright', '', { ...wrapped, fontSize: 18 }),
    demandBar: bar('barGold'),
    curItem: part('GuildBeastGoodsItemView', { width: 84, height: 110, scaleX: 0.7, scaleY: 0.7 }),
    nextItem: part('GuildBeastGoodsItemView', { width: 84, height: 110, scaleX: 0.7, scaleY: 0.7 }),
  },
  layout: column(
    { pad: [10, 14], gap: 8, align: 'fill' },
    'progressTxt',
    'demandBar',
    row({ height: 78, align: 'start' }, 'curItem', space(), 'nextItem'),
  ),
});
