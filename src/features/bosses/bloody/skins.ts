/*
 * Declares the screens for the bloody battle: the chapter list, the chapter window with its stage
 * cards, team rows and records, and the treasure box window. A `layout` places parts by their keys
 * in `parts`, so a renamed key must change in both places and in any `without` list. Item
 * renderers and nested skins are named by strings such as `'BossBloodyHeaderSkin'`, so those names
 * must change together too. The chapter window takes much of its content from the shared team
 * skins and adds its own lists, buttons and states.
 */
import { button, frame, group, image, label, list, scroller, untouched } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import {
  gathering,
  roomHead,
  stageCard,
  stageInfo,
  stageNote,
  stageRoomButtons,
  stageStrip,
  teamRoom,
} from '#player/teams/skins';
import { centred, panelBottomView, rewards, sheet } from '#ui/widgets/blocks';

// Chapters

export const BossBloodyBattleViewSkin = skin({
  parts: {
    introTxt: label('quiet', '三人同心，逐章讨伐；通关之后，每日皆可扫荡。'),
    shopBtn: button('jade', '血战商店', { width: 170 }),
    chapterScroller: scroller({ itemList: list({ itemRenderer: 'BossBloodyBattleItemView', gap: 10 }) }),
  },
  layout: column(
    { gap: 12, align: 'fill' },
    row({ justify: 'between', pad: [0, 6] }, 'introTxt', 'shopBtn'),
    fill('chapterScroller'),
  ),
});

/**
 * Side of the square that holds the portrait. The image is 116 - 10 = 106 wide and high, so when
 * both are centred the rim extends 5 beyond it on each side.
 */
const HEAD = 116;
/**
 * `passedImg`, `closedImg`, `awakeTxt` and `enterBtn` share the column at the right end, and this
 * skin declares no states to choose between them. Despite their names, `passedImg` and `closedImg`
 * are text labels.
 */
export const BossBloodyBattleItemViewSkin = skin({
  height: 160,
  frame: 'row',
  parts: {
    headImg: image('', { ...centred, width: HEAD - 10, height: HEAD - 10 }),
    rim: frame('portrait', { ...centred, width: HEAD, height: HEAD }),
    titleTxt: label('quiet'),
    chapterNameTxt: label('heading', '', { fontSize: 26 }),
    itemList: rewards(4, { width: 312 }),
    passedImg: label('gain', '已通关', { fontSize: 22 }),
    closedImg: label('quiet', '尚未开启', { fontSize: 22 }),
    awakeTxt: label('lack', '', { fontSize: 20 }),
    enterBtn: button('gold', '进 入', { width: 136 }),
  },
  layout: row(
    { pad: [0, 18], gap: 16 },
    layers({ width: HEAD, height: HEAD }, 'headImg', 'rim'),
    column({ align: 'start', gap: 6 }, row({ gap: 12 }, 'chapterNameTxt', 'titleTxt'), 'itemList'),
    space(),
    column({ gap: 6 }, 'passedImg', 'closedImg', 'awakeTxt', 'enterBtn'),
  ),
});

// Chapter window and treasure boxes

export const BossBloodyHeaderSkin = skin({
  height: 72,
  frame: 'titleBar',
  parts: {
    titleDisplay: label('title'),
    backBtn: button('dark', '返 回', { width: 110, height: 56 }),
    closeBtn: button('close', '', { width: 72 }),
  },
  layout: row({ pad: [0, 0, 0, 26], gap: 20 }, 'titleDisplay', space(), 'backBtn', 'closeBtn'),
});

/**
 * `teamRoom` is spread first, so `parts`, `layout` and `states` below replace its keys of the same
 * name instead of merging with them. Despite its name, `panelBottomView` is the header here,
 * pinned to the upper edge. The two states switch between the team and the records: `team_state`
 * drops only `recordGroup`, while `record_state` drops nine parts and keeps the header. A new part
 * that belongs to the team view must be added to `record_state`, or it stays visible beside the
 * records. `as const` keeps the part names as literal types.
 */
export const BossBloodyRoomViewSkin = skin({
  ...teamRoom,
  parts: {
    ...roomHead,
    panelBottomView: part('PanelBottomView', { skinName: 'BossBloodyHeaderSkin', left: 0, right: 0, top: 0 }),
    ...stageStrip({ dungeonInfoList: list({ itemRenderer: 'BossBloodyStageItemView', virtual: false }) }),
    showGroup: stageInfo({ stageNameTxt: label('heading', '', { fontSize: 26 }) }),
    teamGroup: gathering(
      {
        teamOrPlayerInfoList: list({ itemRenderer: 'BossBloodyPlayerItem', height: 140, virtual: false }),
      },
      'teamOrPlayerInfoList',
    ),
    ...stageRoomButtons,
    shopBtn: part('Button', { skinName: 'StageButtonSkin', label: '商店', right: 16, top: 886 }),
    recordBtn: part('Button', { skinName: 'StageButtonSkin', label: '战绩', left: 16, top: 886 }),
    recordGroup: group(
      { ...stageNote, height: 340 },
      { recordList: list({ itemRenderer: 'BossBloodyRecordView', gap: 12, virtual: false }) },
      column({ align: 'fill' }, 'recordList'),
    ),
  },
  layout: free,
  states: {
    team_state: { without: ['recordGroup'] },
    record_state: {
      without: [
        ...(['showGroup', 'teamGroup', 'recordBtn', 'shopBtn', 'createTeamBtn'] as const),
        ...(['sweepBtn', 'oneKeyMopUpBtn', 'quitTeamBtn', 'challengeBtn'] as const),
      ],
    },
  },
});

/**
 * The width of the reward list applies before scaling: 232 × 0.7 is about 162 on the card. The
 * list and `openBtn` start at nearly the same height, 252 and 246, so they overlap if both are
 * visible.
 */
export const BossBloodyStageItemViewSkin = skin(
  stageCard({
    itemList: rewards(3, { left: 9, top: 252, width: 232, scaleX: 0.7, scaleY: 0.7 }),
    openBtn: button('gold', '宝 匣', { horizontalCenter: 0, top: 246, width: 130 }),
  }),
);

/**
 * State 1 leaves the label for the first kill and state 2 the label for the fastest one. Without
 * either state, both labels take up room in the row.
 */
export const BossBloodyRecordViewSkin = skin({
  height: 150,
  frame: 'row',
  parts: {
    firstTxt: label('heading', '首杀', { fontSize: 30 }),
    fastestTxt: label('heading', '最快', { fontSize: 30 }),
    nameTxt: label('strong'),
    costTitle: label('quiet', '用时'),
    costTxt: label('text', '', { fontSize: 22 }),
    timeTxt: label('quiet'),
  },
  layout: row(
    { pad: [0, 28], gap: 28 },
    'firstTxt',
    'fastestTxt',
    column({ align: 'start', gap: 8 }, 'nameTxt', row({ gap: 8 }, 'costTitle', 'costTxt'), 'timeTxt'),
  ),
  states: { 1: { without: ['fastestTxt'] }, 2: { without: ['firstTxt'] } },
});

/**
 * `space()` takes up the free width, so the number and the button stay at the right end whatever
 * the length of the leader's name.
 */
export const BossBloodyRoomItemSkin = skin({
  height: 76,
  frame: 'row',
  parts: {
    leaderNameTxt: label('strong', '', { fontSize: 22 }),
    numTxt: label('quiet'),
    joinBtn: button('jade', '加 入', { width: 130, height: 64 }),
  },
  layout: row({ pad: [0, 16], gap: 16 }, 'leaderNameTxt', space(), 'numTxt', 'joinBtn'),
});

/**
 * The field around `itemList` has a fixed height, so the window doesn't change size with the
 * number of items. Its padding leaves 170 - 2 × 14 = 142 for the list.
 */
export const BossBloodyOpenBoxViewSkin = skin({
  width: 560,
  frame: 'paper',
  parts: {
    panelBottomView,
    boxImg: image('resource/assets/res/ui/rewardBox/bloody_4.png', { height: 140, ...untouched }),
    itemList: list({ itemRenderer: 'SingleItemView', virtual: false, fillsWidth: false }),
    costView: part('CostView', { skinName: 'CostLineSkin' }),
    openBtn: button('gold', '开 启', { width: 200 }),
  },
  layout: sheet(
    { pad: 26, foot: 28, gap: 18, align: 'center' },
    'boxImg',
    column({ frame: 'field', pad: 14, height: 170 }, 'itemList'),
    row({ gap: 24, justify: 'center' }, 'costView', 'openBtn'),
  ),
});
