import { button, frame, group, image, label, scroller, untouched, whole } from '#platform/kit/parts';
import { column, free, type PartSpecs, part, row, skin } from '#platform/kit/skin';
import { centred, rewards, stand } from '#ui/widgets/blocks';
import { leader } from './blocks';

// Skin parts of a team room with the stages of a chapter. `showTeamRoom` moves them. Each mode adds the lists of its
// stages and members.

const TOP = 86;
/** Width in pixels of the strip that shows the stages of the chapter. Three stages fit. */
const STAGES = 570;
/** Width of a button in pixels. It leaves room for a small button on each side of the row. */
const BUTTON_WIDTH = 156;
const buttonPlace = { y: 886, width: BUTTON_WIDTH } as const;
const arrow = (sign: string, place: { left?: number; right?: number }) =>
  part('Button', { skinName: 'PageButtonSkin', label: sign, top: 270, ...place });

export const teamRoom = { width: 730, height: 974 } as const;

export const roomHead = {
  panelBottomView: part('PanelBottomView', { skinName: 'PanelHeaderSkin', left: 0, right: 0, top: 0 }),
  paper: frame('paper', { left: 0, right: 0, top: TOP, bottom: 0 }),
  bgImg: image('', {
    left: 16,
    right: 16,
    top: TOP + 50,
    height: 340,
    fit: 'cover',
    alpha: 0.55,
    ...untouched,
  }),
  chapterNameTxt: label('heading', '', { left: 26, top: TOP + 14, fontSize: 26 }),
  helpGrp: group(
    { right: 26, top: TOP + 18, ...untouched },
    { helpTitle: label('quiet', '今日助战'), remainingTimesTxt: label('strong', '', { fontSize: 20 }) },
    row({ gap: 4 }, 'helpTitle', 'remainingTimesTxt'),
  ),
};

export const stageStrip = <const P extends PartSpecs>(stages: P) => ({
  leftBtn: arrow('‹', { left: 22 }),
  itemScroller: scroller(stages, { left: 80, top: 144, width: STAGES, height: 324 }),
  rightBtn: arrow('›', { right: 22 }),
});

/** Position of the selected stage's description. */
export const stageNote = { left: 22, right: 22, top: 488 } as const;

/** Name and rewards of the selected stage. */
export const stageInfo = <const P extends PartSpecs>(name: P) =>
  group(
    stageNote,
    { ...name, rewardList: rewards(7, { width: 552 }) },
    column(
      { frame: 'field', pad: [10, 16], gap: 10, align: 'start', height: 146 },
      ...Object.keys(name),
      'rewardList',
    ),
  );

export const gathering = <const P extends PartSpecs>(members: P, name: keyof P & string) =>
  group(
    { x: 22, y: 645, width: 686 },
    {
      ...members,
      chatGrp: group(
        { height: 226 },
        {
          chatPlugin: part('ChatPluginView', { ...whole, moduleType: 1 }),
          chatBg: group(
            { left: 0, right: 0, top: 0, height: 56, ...untouched },
            { chatTitle: label('quiet', '招募队友的消息，都会出现在这里', centred) },
            free,
          ),
        },
        free,
      ),
    },
    column({ gap: 7, align: 'fill' }, name, 'chatGrp'),
  );

export const stageRoomButtons = {
  createTeamBtn: button('gold', '创建队伍', { x: 288, ...buttonPlace }),
  sweepBtn: button('gold', '扫 荡', { x: 471, ...buttonPlace }),
  oneKeyMopUpBtn: button('jade', '一键扫荡', { x: 105, ...buttonPlace }),
  quitTeamBtn: button('dark', '离开队伍', { x: 288, ...buttonPlace }),
  challengeBtn: button('gold', '开始挑战', { x: 471, ...buttonPlace }),
};

const WIDTH = 180;

/** Card of a stage with its boss and rewards. */
export const stageCard = <const P extends PartSpecs>(more: P) =>
  ({
    width: WIDTH,
    height: 324,
    parts: {
      ground: frame('row', whole),
      figureGrp: group(
        { left: 4, right: 4, top: 4, height: 182, clipContent: true, ...untouched },
        { dungeonIcon: stand(WIDTH - 8, 176, 0.3) },
        free,
      ),
      dungeonNameTxt: label('strong', '', { horizontalCenter: 0, top: 190, fontSize: 22 }),
      rewardStaus: part('View', { skinName: 'UnderTownStatusSkin', horizontalCenter: 0, top: 218 }),
      itemList: rewards(2, { horizontalCenter: 0, top: 246, width: 152 }),
      flagImg: group(
        { horizontalCenter: 0, top: 90, ...untouched },
        { flagTxt: label('shout', '已完成', { fontSize: 36 }) },
        row({}, 'flagTxt'),
      ),
      ...more,
    },
    layout: free,
    states: { up: {}, upAndSelected: { set: { ground: { frame: 'rowChosen' } } } },
  }) as const;

/** Caption of the rewards, by the state of the stage. */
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

/** A member of a team of three, or a free place. */
export const BossBloodyPlayerItemSkin = skin({
  width: 222,
  height: 140,
  frame: 'row',
  parts: {
    memberGrp: group(
      whole,
      {
        playerIcon: part('PlayerHeadIcon', { left: 10, top: 10, scaleX: 0.8, scaleY: 0.8 }),
        leaderMarkGrp: leader({ left: 84, top: 8 }, 26),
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

/** Button that removes a member from the team. The touch area is larger than the visible frame. */
export const UnderTownKickSkin = skin({
  width: 80,
  height: 72,
  parts: {
    ground: frame('dark', { right: 8, bottom: 8, width: 64, height: 36 }),
    labelDisplay: label('small', '请离', { right: 21, bottom: 14 }),
  },
  layout: free,
});
