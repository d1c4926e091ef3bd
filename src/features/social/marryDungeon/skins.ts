/*
 * Describes the look of the marriage dungeon's page and its rows as data. In each skin, `parts`
 * creates the named elements and `layout` arranges them by these names, or leaves them at their
 * own coordinates if it is `free`. The row classes derive their fields from these skins through
 * `PartsOf`, so a renamed part also has to be renamed in the class that uses it. An `itemRenderer`
 * has to match the name under which the row is registered.
 */
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import {
  button,
  check,
  frame,
  group,
  image,
  label,
  list,
  scroller,
  untouched,
  whole,
} from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { MEMBER, member, openTeam, TEAM_BUTTONS, teamButtons } from '#player/teams/blocks';
import { aside, PAGE_WIDTH, rewards, stage } from '#ui/widgets/blocks';

/**
 * Height of the picture and of the layers above it, which have to agree. Six masks in three
 * columns make two rows: 2 * 84 + 12 = 180. Less the padding of 16 and 14 and the gap of 10, this
 * leaves 44 for the prompt.
 */
const STAGE = 264;

/**
 * The team list is in `fill`, so it takes the height that the other rows leave. It has no
 * `itemRenderer` here, unlike `stageList` and `btnList`.
 */
export const FateStageStackViewSkin = skin({
  parts: {
    bg_2: stage(PAGE_WIDTH, STAGE, 500).bgImg,
    rim: frame('portrait', whole),
    helpBtn: aside('说明', 14),
    stageList: list({
      itemRenderer: 'FateStageItem',
      layout: new GridLayout({ columns: 3, gap: 12 }),
      virtual: false,
    }),
    promptGrp: group(
      { ...untouched },
      { promptFlag: label('bright') },
      row({ frame: 'pill', pad: [8, 20] }, 'promptFlag'),
    ),
    ruleTxt: label('quiet', '六只灵猴，只有一只是真身。队长选定即开战'),
    btnList: list({
      itemRenderer: 'FateStageBtnView',
      layout: new RowLayout({ gap: 24 }),
      fillsWidth: false,
    }),
    timeNumTitle: label('quiet', '今日奖励次数'),
    timeNumTxt: label('strong'),
    rewardList: rewards(5, { width: 400 }),
    bg_1: label('quiet', '与伴侣同往，或等有缘之人'),
    teamScroller: scroller({ teamOrPlayerInfoList: list({ gap: 8 }) }),
    joinCheckBox: check('', { width: 260 }),
    timeCheckBox: check('', { width: 260 }),
    ...teamButtons,
  },
  layout: column(
    { gap: 8, align: 'fill' },
    layers(
      { height: STAGE },
      'bg_2',
      'rim',
      column({ pad: [16, 110, 14, 24], gap: 10 }, 'stageList', 'promptGrp'),
      'helpBtn',
    ),
    row({ justify: 'center' }, 'ruleTxt'),
    row({ justify: 'center' }, 'btnList'),
    row(
      { frame: 'field', pad: [6, 12], gap: 12, height: 86 },
      column({ gap: 4, align: 'start' }, 'timeNumTitle', 'timeNumTxt'),
      space(),
      'rewardList',
    ),
    fill(
      column(
        { frame: 'field', pad: 8, gap: 4, align: 'fill' },
        fill('teamScroller'),
        row({ justify: 'center' }, 'bg_1'),
      ),
    ),
    row({ gap: 16, pad: [0, 6], height: 44 }, 'joinCheckBox', 'timeCheckBox'),
    TEAM_BUTTONS,
  ),
});

/** A mask to select. Shows a monkey, and a hand if this is the right mask. */
export const FateStageItemSkin = skin({
  width: 176,
  height: 84,
  frame: 'dark',
  parts: {
    headImg: image('resource/assets/res/icon/item/monkey.png', {
      left: 10,
      verticalCenter: 0,
      width: 60,
      height: 60,
    }),
    nameTxt: label('number', '', { horizontalCenter: 34, verticalCenter: 0, fontSize: 26 }),
    promptFlag: group(
      { right: 2, top: -4, ...untouched },
      { rightTxt: label('small', '真身') },
      row({ frame: 'badge', pad: [0, 8], height: 28 }, 'rightTxt'),
    ),
    handGroup: group({ left: 44, top: 36, width: 0, height: 0, ...untouched }),
  },
  layout: free,
});

/**
 * The same object as the shared skin `openTeam`, so a change there also changes this row.
 * `FateStageRoomItem` needs its parts `joinBtn`, `numTxt` and `roomNameTxt`.
 */
export const FateStageRoomItemSkin = openTeam;

/**
 * `teamGrp` and `inviteBtn` overlap, so the view must show just one of them. `playerIcon` comes
 * after the spread and therefore wins over a part of that name in `member`.
 */
export const FateStagePlayerItemSkin = skin({
  height: 72,
  frame: 'row',
  parts: {
    teamGrp: group(
      whole,
      { ...member, playerIcon: part('PlayerHeadIcon', { width: 56, height: 56 }) },
      MEMBER,
    ),
    inviteBtn: button('gold', '邀请伴侣', { width: 220, height: 64, horizontalCenter: 0, verticalCenter: 0 }),
  },
  layout: free,
});

/**
 * The unusual spelling `SKin` is also in the string in `recordRow`, so both have to change
 * together. Selecting the button only swaps the frame of `ground`.
 */
export const FateStageBtnViewSKin = skin({
  width: 78,
  height: 78,
  parts: { ground: frame('round', whole), numTxt: label('number') },
  layout: row({ justify: 'center' }, 'numTxt'),
  states: { up: {}, upAndSelected: { set: { ground: { frame: 'roundChosen' } } } },
});
