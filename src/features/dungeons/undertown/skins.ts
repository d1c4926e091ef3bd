import { button, frame, group, image, label, list, scroller, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { rewards, stand } from '#ui/widgets/blocks';

const centred = { horizontalCenter: 0, verticalCenter: 0 } as const;
const arrow = (label: string, place: { left?: number; right?: number; top?: number } = {}) =>
  part('Button', { skinName: 'PageButtonSkin', label, ...place });

// Four chapters fill the strip.
const STRIP = 580;

export const UnderTownStackViewSkin = skin({
  parts: {
    bgImg: image('', { left: 4, right: 4, top: 4, height: 538, ...untouched }),
    rim: frame('portrait', { left: 0, right: 0, top: 0, height: 546, ...untouched }),
    night: frame('nightfall', { left: 4, right: 4, top: 4, height: 120, ...untouched }),
    effect: group({ left: 347, top: 380, width: 0, height: 0, ...untouched }),
    recordGrp: group(
      { left: 18, top: 16, ...untouched },
      { recordTitle: label('label', '最远到达', { fontSize: 20 }), maxFloorNumTxt: label('label') },
      row({ frame: 'pill', pad: [4, 16], gap: 10 }, 'recordTitle', 'maxFloorNumTxt'),
    ),
    timeGrp: group(
      { left: 18, top: 64, ...untouched },
      { timeInfo: label('label', '', { fontSize: 20 }), timeLab: label('number', '', { fontSize: 20 }) },
      row({ frame: 'pill', pad: [4, 16], gap: 10 }, 'timeInfo', 'timeLab'),
    ),
    flagImg: group(
      { horizontalCenter: 0, top: 340, ...untouched },
      { flagTxt: label('shout', '尚未开启', { fontSize: 44 }) },
      row({}, 'flagTxt'),
    ),
    vipGroup: group(
      { horizontalCenter: 0, top: 412, ...untouched },
      { vipLabel: label('label') },
      row({ frame: 'badge', pad: [8, 20] }, 'vipLabel'),
    ),
    enterButton: button('gold', '进 入', { horizontalCenter: 0, top: 458, width: 220 }),
    helpBtn: part('Button', { skinName: 'StageButtonSkin', label: '规则', right: 14, top: 16 }),
    shopBtn: part('Button', {
      skinName: 'StageButtonSkin',
      label: '商店',
      right: 14,
      top: 92,
      visible: false,
    }),
    leftBtn: arrow('‹'),
    itemScroller: scroller(
      { itemList: list({ itemRenderer: 'UnderTownChaItem', virtual: false }) },
      { width: STRIP },
    ),
    rightBtn: arrow('›'),
    rewardTitle: label('strong', '章节奖励', { fontSize: 22 }),
    rewardList: rewards(7, { fillsWidth: false, width: 552 }),
  },
  layout: column(
    { gap: 12, align: 'fill' },
    layers(
      { height: 546 },
      'bgImg',
      'effect',
      'night',
      'rim',
      'recordGrp',
      'timeGrp',
      'flagImg',
      'vipGroup',
      'enterButton',
      'helpBtn',
      'shopBtn',
    ),
    row({ height: 140, justify: 'between' }, 'leftBtn', 'itemScroller', 'rightBtn'),
    row({ frame: 'field', pad: [4, 12], gap: 12, height: 80 }, 'rewardTitle', fill('rewardList')),
  ),
});

// The room of a team. The view moves its parts: with a team, its members stand above the chat.

const TOP = 86;
/** Three dungeons fill the strip. */
const STAGES = 570;
const DEED = 170;
const deed = { y: 886, width: DEED } as const;

export const UnderTownRoomViewSkin = skin({
  width: 730,
  height: 974,
  parts: {
    panelBottomView: part('PanelBottomView', { skinName: 'PanelHeaderSkin', left: 0, right: 0, top: 0 }),
    paper: frame('paper', { left: 0, right: 0, top: TOP, bottom: 0 }),
    bgImg: image('', { left: 16, right: 16, top: TOP + 50, height: 340, alpha: 0.55, ...untouched }),
    chapterNameTxt: label('heading', '', { left: 26, top: TOP + 14, fontSize: 26 }),
    helpGrp: group(
      { right: 26, top: TOP + 18, ...untouched },
      { helpTitle: label('quiet', '今日助战'), remainingTimesTxt: label('strong', '', { fontSize: 20 }) },
      row({ gap: 4 }, 'helpTitle', 'remainingTimesTxt'),
    ),
    leftBtn: arrow('‹', { left: 22, top: 270 }),
    itemScroller: scroller(
      { itemList: list({ itemRenderer: 'UnderTownStageItem', virtual: false }) },
      { left: 80, top: 144, width: STAGES, height: 324 },
    ),
    rightBtn: arrow('›', { right: 22, top: 270 }),
    showGroup: group(
      { left: 22, right: 22, top: 488 },
      {
        dungeonNameTxt: label('heading', '', { fontSize: 26 }),
        rewardList: rewards(7, { fillsWidth: false, width: 552 }),
      },
      column(
        { frame: 'field', pad: [10, 16], gap: 10, align: 'start', height: 146 },
        'dungeonNameTxt',
        'rewardList',
      ),
    ),
    teamGroup: group(
      { x: 22, y: 645, width: 686 },
      {
        memberList: list({ itemRenderer: 'UnderTownPlayerItem', height: 140, virtual: false }),
        chatGrp: group(
          { height: 226 },
          {
            chatPlugin: part('ChatPluginView', whole),
            chatBg: group(
              { left: 0, right: 0, top: 0, height: 56, ...untouched },
              { chatTitle: label('quiet', '招募队友的消息，都会出现在这里', centred) },
              free,
            ),
          },
          free,
        ),
      },
      column({ gap: 7, align: 'fill' }, 'memberList', 'chatGrp'),
    ),
    createTeamBtn: button('gold', '创建队伍', { x: 288, ...deed }),
    sweepBtn: button('gold', '扫 荡', { x: 471, ...deed }),
    oneKeyMopUpBtn: button('jade', '一键扫荡', { x: 105, ...deed }),
    quitTeamBtn: button('dark', '离开队伍', { x: 288, ...deed }),
    challengeBtn: button('gold', '开始挑战', { x: 471, ...deed }),
    shopBtn: button('jade', '商 店', { right: 22, top: 886, width: 80, visible: false }),
  },
  layout: free,
});

const WIDTH = 180;

export const UnderTownStageItemViewSkin = skin({
  width: WIDTH,
  height: 324,
  parts: {
    ground: frame('row', whole),
    dungeonIcon: stand(WIDTH, 182, 0.5),
    dungeonNameTxt: label('strong', '', { horizontalCenter: 0, top: 190, fontSize: 22 }),
    rewardStaus: part('View', { skinName: 'UnderTownStatusSkin', horizontalCenter: 0, top: 218 }),
    itemList: rewards(2, { horizontalCenter: 0, top: 246, fillsWidth: false, width: 152 } as object),
    flagImg: group(
      { horizontalCenter: 0, top: 90, ...untouched },
      { flagTxt: label('shout', '已完成', { fontSize: 36 }) },
      row({}, 'flagTxt'),
    ),
  },
  layout: free,
  states: { up: {}, upAndSelected: { set: { ground: { frame: 'rowChosen' } } } },
});

/** What the rewards below are for. */
export const UnderTownStatusSkin = skin({
  width: 160,
  height: 24,
  parts: {
    first: label('gain', '首通奖励', { ...centred, fontSize: 18 }),
    again: label('quiet', '通关奖励', { ...centred, fontSize: 18 }),
    locked: label('lack', '尚未开启', { ...centred, fontSize: 18 }),
  },
  layout: free,
  states: {
    1: { without: ['again', 'locked'] },
    2: { without: ['first', 'locked'] },
    3: { without: ['first', 'again'] },
  },
});

/** A member of a team of three, or a place for one. */
export const BossBloodyPlayerItemSkin = skin({
  width: 222,
  height: 140,
  parts: {
    ground: frame('row', whole),
    memberGrp: group(
      whole,
      {
        playerIcon: part('PlayerHeadIcon', { left: 10, top: 10, scaleX: 0.8, scaleY: 0.8 }),
        leaderMarkGrp: group(
          { left: 84, top: 8, ...untouched },
          { leaderMark: label('small', '队长') },
          row({ frame: 'badge', pad: [0, 8], height: 26 }, 'leaderMark'),
        ),
        levelTitle: label('quiet', '等级', { left: 84, top: 38, fontSize: 18 }),
        lvTxt: label('text', '', { left: 126, top: 38, fontSize: 18 }),
        powerTitle: label('quiet', '战力', { left: 84, top: 62, fontSize: 18 }),
        powerTxt: label('text', '', { left: 126, top: 62, fontSize: 18 }),
        playerNameTxt: label('strong', '', { left: 12, top: 98, fontSize: 20 }),
        kickBtn: part('Button', { skinName: 'UnderTownKickSkin', right: 0, bottom: 0 }),
      },
      free,
    ),
    inviteBtn: button('jade', '邀 请', { ...centred, width: 130 }),
  },
  layout: free,
});

/** Small, but as easy to hit as others. */
export const UnderTownKickSkin = skin({
  width: 80,
  height: 72,
  parts: {
    ground: frame('dark', { right: 8, bottom: 8, width: 64, height: 36 }),
    labelDisplay: label('small', '请离', { right: 21, bottom: 14 }),
  },
  layout: free,
});

export const UnderTownRoomItemSkin = skin({
  height: 76,
  parts: {
    ground: frame('row', whole),
    roomNameTxt: label('strong', '', { fontSize: 22 }),
    numTxt: label('quiet'),
    joinBtn: button('jade', '加 入', { width: 130, height: 64 }),
  },
  layout: layers({}, 'ground', row({ pad: [0, 16], gap: 16 }, 'roomNameTxt', space(), 'numTxt', 'joinBtn')),
});
