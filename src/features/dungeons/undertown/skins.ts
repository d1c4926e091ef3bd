/*
 * Describes the undertown's windows and list rows as data: the chapter window, the team room, and
 * the rows for dungeons, teams and chapters. Lists name their row by string, so an `itemRenderer`
 * must match a name registered in items.ts or rows.ts. The team room and its rows build on the
 * shared team skins and add only what differs.
 */
import { button, frame, group, image, label, list, scroller, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin } from '#platform/kit/skin';
import { openTeam } from '#player/teams/blocks';
import {
  gathering,
  roomHead,
  stageCard,
  stageInfo,
  stageRoomButtons,
  stageStrip,
  teamRoom,
} from '#player/teams/skins';
import { rewards } from '#ui/widgets/blocks';

const arrow = (label: string) => part('Button', { skinName: 'PageButtonSkin', label });

// Width in pixels of the list of chapters. Four chapters fit into the list.
const STRIP = 580;

/**
 * The picture area is 546 pixels high, and its parts place themselves by offsets. The chapter
 * strip (140) and the rewards (80) follow below with gaps of 12, so the column takes 546 + 12 +
 * 140 + 12 + 80 = 790 pixels.
 */
export const UnderTownStackViewSkin = skin({
  parts: {
    bgImg: image('', { left: 4, right: 4, top: 4, height: 538, fit: 'cover', ...untouched }),
    rim: frame('portrait', { left: 0, right: 0, top: 0, height: 546, ...untouched }),
    night: frame('nightfall', { left: 4, right: 4, top: 4, height: 120, ...untouched }),
    effect: group({ left: 347, top: 350, width: 0, height: 0, ...untouched }),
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
    // The undertown has no shop.
    shopBtn: part('Button', { skinName: 'ClosedButtonSkin', label: '商店\n未开', right: 14, top: 92 }),
    leftBtn: arrow('‹'),
    itemScroller: scroller(
      { itemList: list({ itemRenderer: 'UnderTownChaItem', virtual: false }) },
      { width: STRIP },
    ),
    rightBtn: arrow('›'),
    rewardTitle: label('strong', '章节奖励', { fontSize: 22 }),
    rewardList: rewards(7, { width: 552 }),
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

/**
 * `teamRoom` is spread first, so the `parts` and `layout` given here replace any that it has. That
 * is why the shared head, strip and buttons are spread into `parts` again. `shopBtn` stands last
 * and wins over a shared part of the same name.
 */
export const UnderTownRoomViewSkin = skin({
  ...teamRoom,
  parts: {
    ...roomHead,
    ...stageStrip({ itemList: list({ itemRenderer: 'UnderTownStageItem', virtual: false }) }),
    showGroup: stageInfo({ dungeonNameTxt: label('heading', '', { fontSize: 26 }) }),
    teamGroup: gathering(
      { memberList: list({ itemRenderer: 'UnderTownPlayerItem', height: 140, virtual: false }) },
      'memberList',
    ),
    ...stageRoomButtons,
    shopBtn: part('Button', { skinName: 'ClosedButtonSkin', label: '商店\n未开', left: 18, top: 886 }),
  },
  layout: free,
});

/**
 * UnderTownStageItem relies on the shared card for `dungeonIcon`, `dungeonNameTxt`, `rewardStaus`,
 * `itemList` and `flagImg`.
 */
export const UnderTownStageItemViewSkin = skin(stageCard({}));

/**
 * This is the shared skin object itself, so changes to `openTeam` show here too. UnderTownRoomItem
 * needs its `joinBtn`, `roomNameTxt` and `numTxt`.
 */
export const UnderTownRoomItemSkin = openTeam;

/**
 * The rim marks the chosen chapter, because state `up` leaves it out. Four rows of 135 pixels take
 * 540 of the strip's 580.
 */
export const UnderTownChaItemSkin = skin({
  width: 135,
  height: 138,
  parts: {
    ground: frame('picture', whole),
    rim: frame('portraitChosen', whole),
    icon: image('', { width: 84, height: 84 }),
    nameLab: label('label', '', { fontSize: 20 }),
  },
  layout: column({ pad: 10, gap: 6 }, 'icon', 'nameLab'),
  states: { up: { without: ['rim'] }, upAndSelected: {} },
});
