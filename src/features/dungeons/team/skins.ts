/*
 * Describes the parts and layout of the team dungeon page, its dungeon list and its cells. A skin
 * names its parts, and the layout places them by these names. The views take their fields from the
 * same names through `PartsOf`, so renaming a part also affects the view that uses it. Blocks
 * shared with other team pages supply the buttons and the cells for teams and members.
 */
import { check, frame, image, label, list, scroller, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { openTeam, TEAM_BUTTONS, teamButtons, teamMember } from '#player/teams/blocks';
import { rewards, stand } from '#ui/widgets/blocks';

/**
 * `infoList` sits inside `infoScroller`, but the view reads it as a field of its own. The
 * empty-list text is layered over the scroller, and the view shows it only without a team and
 * without open teams.
 */
export const TeamDungeonMainViewSkin = skin({
  parts: {
    bgImg: image('', { left: 0, right: 0, top: 0, height: 286, fit: 'cover', alpha: 0.55, ...untouched }),
    tweenListView: part('TweenListView', { skinName: 'TeamDungeonListSkin' }),
    rewardTitle: label('strong', '通关奖励', { fontSize: 22 }),
    rewardList: rewards(7, { width: 552 }),
    dungeonNameTxt: label('heading', '', { fontSize: 26 }),
    descTxt: label('quiet'),
    infoScroller: scroller({ infoList: list({ gap: 8 }) }),
    noTeamInfo: label('quiet', '还没有队伍，不如自己来做队长', { horizontalCenter: 0, verticalCenter: 0 }),
    remainingTimesTxt: label('text', '', { fontSize: 20 }),
    joinCheckBox: check('', { width: 230 }),
    switchCheckBox: check('', { width: 184 }),
    timeCheckBox: check('', { width: 168 }),
    ...teamButtons,
  },
  layout: layers(
    {},
    'bgImg',
    column(
      { gap: 10, align: 'fill' },
      'tweenListView',
      row({ frame: 'field', pad: [6, 12], gap: 12, height: 86 }, 'rewardTitle', fill('rewardList')),
      row({ gap: 12, pad: [0, 6] }, 'dungeonNameTxt', space(), 'descTxt'),
      fill(layers({ frame: 'field' }, column({ pad: 8, align: 'fill' }, fill('infoScroller')), 'noTeamInfo')),
      row(
        { gap: 16, pad: [0, 6], height: 44 },
        'joinCheckBox',
        'switchCheckBox',
        'timeCheckBox',
        space(),
        'remainingTimesTxt',
      ),
      TEAM_BUTTONS,
    ),
  ),
});

/**
 * Used by `tweenListView` through its skin name. The height equals that of the cells, 290.
 */
export const TeamDungeonListSkin = skin({
  height: 290,
  parts: {
    leftBtn: part('Button', { skinName: 'PageButtonSkin', label: '‹' }),
    scroller: scroller(
      { itemList: list({ itemRenderer: 'TeamDungeonStageItemView' }) },
      { canScrollH: false },
    ),
    rightBtn: part('Button', { skinName: 'PageButtonSkin', label: '›' }),
  },
  layout: row({ gap: 10 }, 'leftBtn', fill('scroller'), 'rightBtn'),
});

/**
 * Shared by the cell and its figure, so that both stay equally wide.
 */
const WIDTH = 285;

/**
 * The parts have fixed positions. The rewards end 10 from the right edge and are 152 wide, so they
 * begin at 285 - 10 - 152 = 123, which leaves 111 for the texts that start at 12.
 */
export const TeamDungeonStageItemViewSkin = skin({
  width: WIDTH,
  height: 290,
  parts: {
    ground: frame('row', whole),
    dungeonIcon: stand(WIDTH, 196, 0.4),
    dungeonNameTxt: label('strong', '', { left: 12, top: 212, fontSize: 22 }),
    rewardNameTxt: label('quiet', '', { left: 12, top: 244, fontSize: 18 }),
    itemList: rewards(2, { right: 10, top: 208, width: 152 }),
  },
  layout: free,
  states: { up: {}, upAndSelected: { set: { ground: { frame: 'rowChosen' } } } },
});

/**
 * `TeamDungeonRoomItem` relies on the part names of this shared block, such as `joinBtn` and
 * `numTxt`.
 */
export const TeamDungeonRoomItemSkin = openTeam;
export const TeamDungeonPlayerItemSkin = teamMember;
