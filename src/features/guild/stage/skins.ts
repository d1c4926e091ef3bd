/*
 * Describes the looks of the guild stage page, its cards and its rows. The names of the parts are
 * a contract: the layouts refer to them by string, and the views in `items.ts` use them as typed
 * members through `PartsOf`. Rename a part in all of these places together.
 */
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
import { member, openTeam, TEAM_BUTTONS, teamButtons } from '#player/teams/blocks';
import { rewards, stand } from '#ui/widgets/blocks';

/** Size of a stage's card, in pixels. The space between the arrows has the width of three cards with their gaps. */
const CARD = { width: 192, height: 300 } as const;
/**
 * Shared by the name, the reward text and the item list of a card, which each add their own `top`.
 */
const centred = { horizontalCenter: 0 } as const;

/**
 * The page puts `bgImg` behind a column of cards, counters, rewards, teams, check boxes and
 * buttons. The image is as high as a card, so it ends with the first row. `teamOrPlayerInfoList`
 * has no renderer here, unlike `dungeonInfoList`, because it can show teams or members.
 * `noTeamInfo` lies in the same layer group as the list and takes no space from it.
 */
export const GuildStageRoomStackViewSkin = skin({
  parts: {
    bgImg: image('', {
      left: 0,
      right: 0,
      top: 0,
      height: CARD.height,
      fit: 'cover',
      alpha: 0.55,
      ...untouched,
    }),
    leftBtn: part('Button', { skinName: 'PageButtonSkin', label: '‹' }),
    dungeonInfoScroller: scroller({
      dungeonInfoList: list({ itemRenderer: 'GuildStageItem', virtual: false }),
    }),
    rightBtn: part('Button', { skinName: 'PageButtonSkin', label: '›' }),
    dungeonNameTxt: label('heading', '', { fontSize: 26 }),
    incomeTitle: label('quiet', '剩余收益'),
    remainIncomeCount: label('strong', '', { fontSize: 20 }),
    helpTitle: label('quiet', '协助次数'),
    remainingTimesTxt: label('strong', '', { fontSize: 20 }),
    rewardTitle: label('strong', '通关奖励', { fontSize: 22 }),
    rewardList: rewards(7, { width: 552 }),
    teamScroller: scroller({ teamOrPlayerInfoList: list({ gap: 8 }) }),
    noTeamInfo: group(
      { horizontalCenter: 0, verticalCenter: 0, ...untouched },
      { noTeamTxt: label('quiet', '还没有队伍，不如自己来做队长') },
      row({}, 'noTeamTxt'),
    ),
    joinCheckBox: check('', { width: 230 }),
    switchCheckBox: check('', { width: 220 }),
    timeCheckBox: check('', { width: 220 }),
    ...teamButtons,
  },
  layout: layers(
    {},
    'bgImg',
    column(
      { gap: 10, align: 'fill' },
      row({ gap: 7, height: CARD.height }, 'leftBtn', fill('dungeonInfoScroller'), 'rightBtn'),
      row(
        { gap: 8, pad: [0, 6] },
        'dungeonNameTxt',
        space(),
        'incomeTitle',
        'remainIncomeCount',
        space(10),
        'helpTitle',
        'remainingTimesTxt',
      ),
      row({ frame: 'field', pad: [6, 12], gap: 12, height: 86 }, 'rewardTitle', fill('rewardList')),
      fill(layers({ frame: 'field' }, column({ pad: 8, align: 'fill' }, fill('teamScroller')), 'noTeamInfo')),
      row({ gap: 16, pad: [0, 6], height: 44 }, 'joinCheckBox', 'switchCheckBox', 'timeCheckBox'),
      TEAM_BUTTONS,
    ),
  ),
});

/**
 * Parts are placed by hand, so their `top` values depend on each other: the name is at 168, the
 * reward text at 196 and the items at 222, which leaves 78 of the 300 pixels for them. The item
 * list is 152 wide, which leaves 20 on each side of the card. Selecting the card only changes the
 * frame of `ground`.
 */
export const GuildStageItemSkin = skin({
  ...CARD,
  parts: {
    ground: frame('row', whole),
    bossGrp: stand(CARD.width, 162, 0.32),
    flagImg: image('', { ...untouched, visible: false }),
    nameTxt: label('strong', '', { ...centred, top: 168, fontSize: 22 }),
    rewardTxt: label('quiet', '', { ...centred, top: 196, fontSize: 18 }),
    itemList: rewards(2, { ...centred, top: 222, fillsWidth: false, width: 152 }),
  },
  layout: free,
  states: { up: {}, upAndSelected: { set: { ground: { frame: 'rowChosen' } } } },
});

/**
 * Uses the common skin for open teams. `GuildStageRoomItem` relies on its `joinBtn`, `roomNameTxt`
 * and `numTxt`.
 */
export const GuildStageRoomItemSkin = openTeam;
/** Low row, so that all three members of a team are visible at once. */
export const GuildStagePlayerItemSkin = skin({
  height: 58,
  frame: 'row',
  parts: {
    ...member,
    playerIcon: part('PlayerHeadIcon', { width: 48, height: 48 }),
    kickBtn: button('dark', '请 离', { width: 120, height: 52 }),
  },
  layout: row(
    { pad: [0, 14], gap: 14 },
    'playerIcon',
    'playerNameTxt',
    'leaderMarkGrp',
    space(),
    'lvTxt',
    'powerTxt',
    'kickBtn',
  ),
});
