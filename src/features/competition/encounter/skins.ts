/*
 * Describes the look of the ladder's main window, its reward window, and the rows of the lists in
 * both. Each skin declares its elements in `parts`, and `layout` then arranges them by their keys,
 * so a renamed part must be renamed in both places. Labels with dynamic content start empty.
 */
import { button, group, label, list, scroller } from '#platform/kit/parts';
import { column, fill, part, row, skin, space } from '#platform/kit/skin';
import { headed, header, panelBottomView, rewards, sheet } from '#ui/widgets/blocks';
import { placeCell, placeMark } from '#ui/widgets/places';

/**
 * Shared by the window and the opponent row, so that a change of the caption applies to both.
 */
const quietPower = label('quiet', '战力');

/**
 * `enemyList` and `plusTimeTxt` belong to the scroller and the group that contain them. The main
 * layout therefore names just `enemyScroller` and `plusTimeGrp`.
 */
export const EncounterBattleStackViewSkin = skin({
  width: 730,
  height: 974,
  parts: {
    panelBottomView: header,
    rankTxt: label('heading', ''),
    powerTitle: quietPower,
    powerTxt: label('strong'),
    questionBtn: button('dark', '规则', { width: 104 }),
    rewardBtn: button('dark', '奖励', { width: 104 }),
    shopBtn: button('dark', '商店', { width: 104 }),
    shopBtn2: button('dark', '珍藏', { width: 104 }),
    enemyScroller: scroller({
      enemyList: list({
        itemRenderer: 'EncounterBattleEnemeyListItem',
        gap: 8,
        emptyText: '江湖榜上尚无对手',
      }),
    }),
    countTitle: label('quiet', '剩余挑战'),
    countTxt: label('strong', '', { fontSize: 30 }),
    addBtn: button('jade', '＋', { width: 72 }),
    plusTimeGrp: group({}, { plusTimeTxt: label('quiet') }, row({}, 'plusTimeTxt')),
    mopBtn: button('gold', '一键扫荡', { width: 220 }),
  },
  layout: headed(
    6,
    { pad: 16, gap: 12 },
    row(
      { gap: 10 },
      column({ align: 'start', gap: 2 }, 'rankTxt', row({ gap: 8 }, 'powerTitle', 'powerTxt')),
      space(),
      'questionBtn',
      'rewardBtn',
      'shopBtn',
      'shopBtn2',
    ),
    fill('enemyScroller'),
    row(
      { frame: 'field', pad: [10, 18], gap: 12, height: 92 },
      'countTitle',
      'countTxt',
      'addBtn',
      'plusTimeGrp',
      space(),
      'mopBtn',
    ),
  ),
});

/**
 * The list `enemyList` refers to this row with the same spelling, `Enemey`, so change both
 * together. The height of 146 minus a padding of 10 at the top and bottom leaves 126, enough for
 * the head icon of 110.
 */
export const EncounterBattleEnemeyListItemSkin = skin({
  height: 146,
  frame: 'row',
  parts: {
    headIcon: part('PlayerHeadIcon', { width: 110, height: 110 }),
    nameTxt: label('strong', '', { fontSize: 26 }),
    levelTxt: label('quiet'),
    powerTitle: quietPower,
    powerTxt: label('text'),
    rankTxt: label('heading', '', { fontSize: 26 }),
    challengeBtn: button('gold', '挑 战', { width: 140 }),
    mopBtn: button('jade', '扫 荡', { width: 140 }),
  },
  layout: row(
    { pad: [10, 16], gap: 16 },
    'headIcon',
    column(
      { align: 'start', gap: 6 },
      row({ gap: 12 }, 'nameTxt', 'levelTxt'),
      row({ gap: 8 }, 'powerTitle', 'powerTxt'),
    ),
    space(),
    'rankTxt',
    'challengeBtn',
    'mopBtn',
  ),
});

/**
 * Unlike the main window, this one uses the shared `panelBottomView` block and not `header`, and
 * has a paper frame. The list of rewards fills the space above the strip with the last settled
 * rank and the claim button.
 */
export const EncounterBattleRewardWindowSkin = skin({
  width: 680,
  height: 900,
  frame: 'paper',
  parts: {
    panelBottomView,
    rewardScroller: scroller({
      rewardList: list({ itemRenderer: 'EncounterBattleRewardListItem', gap: 6 }),
    }),
    rankTitle: label('quiet', '上次结算'),
    rankTxt: label('strong'),
    getBtn: button('gold', '领 取', { width: 220 }),
  },
  layout: sheet(
    { pad: 26, foot: 24, gap: 14 },
    fill('rewardScroller'),
    row({ frame: 'field', pad: [8, 18], gap: 12 }, 'rankTitle', 'rankTxt', space(), 'getBtn'),
  ),
});

/**
 * `placeMark` supplies the parts that `placeCell(130)` arranges, so keep or remove the two
 * together. `currentGrp` wraps its text in a badge of its own, which makes badge and text a single
 * element in the row.
 */
export const EncounterBattleRewardListItemSkin = skin({
  height: 92,
  frame: 'row',
  parts: {
    ...placeMark,
    currentGrp: group(
      {},
      { currentTxt: label('count', '上次') },
      row({ frame: 'badge', pad: [2, 10] }, 'currentTxt'),
    ),
    itemList: rewards(4, { width: 312 }),
  },
  layout: row({ pad: [6, 16], gap: 10 }, placeCell(130), 'currentGrp', space(), 'itemList'),
});
