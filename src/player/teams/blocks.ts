/*
 * Builds the buttons and rows that team pages share. Parts and layouts are separate constants: a
 * layout refers to its parts by their keys, and `skin` joins the two. Renaming a key therefore
 * means changing the layout strings too.
 */
import { button, group, label, untouched } from '#platform/kit/parts';
import { column, part, row, skin, space } from '#platform/kit/skin';

// Skin parts shared by all pages with teams.

const buttonSize = { width: 190 } as const;
export const teamButtons = {
  quitTeamBtn: button('dark', '离开队伍', buttonSize),
  createTeamBtn: button('jade', '创建队伍', buttonSize),
  quickJoinBtn: button('gold', '快速加入', buttonSize),
  challengeBtn: button('gold', '开始挑战', buttonSize),
} as const;
/**
 * Takes the names from `teamButtons`, so the order of its keys is the order in the row.
 */
export const TEAM_BUTTONS = row({ gap: 24, justify: 'center' }, ...Object.keys(teamButtons));

/** Row of a team that the player can join. */
export const openTeam = skin({
  height: 76,
  frame: 'row',
  parts: {
    roomNameTxt: label('strong', '', { fontSize: 22 }),
    numTxt: label('quiet'),
    joinBtn: button('jade', '加 入', { width: 130, height: 64 }),
  },
  layout: row({ pad: [0, 16], gap: 16 }, 'roomNameTxt', space(), 'numTxt', 'joinBtn'),
});

/** Badge of the team's leader. */
export const leader = (place: { left?: number; top?: number } = {}, height = 28) =>
  group(
    { ...place, ...untouched },
    { leaderMark: label('small', '队长') },
    row({ frame: 'badge', pad: [0, 8], height }, 'leaderMark'),
  );

/** Skin parts of a team member's row. */
export const member = {
  playerIcon: part('PlayerHeadIcon', { scaleX: 0.9, scaleY: 0.9 }),
  leaderMarkGrp: leader(),
  playerNameTxt: label('strong', '', { fontSize: 22 }),
  lvTxt: label('quiet'),
  powerTxt: label('quiet'),
  kickBtn: button('dark', '请 离', { width: 120 }),
} as const;
/**
 * Nests two rows in a column: name and leader badge above, level and power below.
 */
export const MEMBER = row(
  { pad: [0, 14], gap: 14 },
  'playerIcon',
  column(
    { gap: 6, align: 'start' },
    row({ gap: 10 }, 'playerNameTxt', 'leaderMarkGrp'),
    row({ gap: 18 }, 'lvTxt', 'powerTxt'),
  ),
  space(),
  'kickBtn',
);
/**
 * Has no `inviteBtn` or `memberGrp`, which `TeamMemberItem` uses, so that class needs a skin that
 * adds them.
 */
export const teamMember = skin({ height: 92, frame: 'row', parts: member, layout: MEMBER });
