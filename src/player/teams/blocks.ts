import { button, group, label, untouched } from '#platform/kit/parts';
import { column, part, row, skin, space } from '#platform/kit/skin';

// Skins of the rows that all pages with teams have.

/** A team that waits for members. */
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

/** Somebody in the player's team. */
export const teamMember = skin({
  height: 92,
  frame: 'row',
  parts: {
    playerIcon: part('PlayerHeadIcon', { scaleX: 0.9, scaleY: 0.9 }),
    leaderMarkGrp: group(
      { ...untouched },
      { leaderMark: label('small', '队长') },
      row({ frame: 'badge', pad: [0, 8], height: 28 }, 'leaderMark'),
    ),
    playerNameTxt: label('strong', '', { fontSize: 22 }),
    lvTxt: label('quiet'),
    powerTxt: label('quiet'),
    kickBtn: button('dark', '请 离', { width: 120 }),
  },
  layout: row(
    { pad: [0, 14], gap: 14 },
    'playerIcon',
    column(
      { gap: 6, align: 'start' },
      row({ gap: 10 }, 'playerNameTxt', 'leaderMarkGrp'),
      row({ gap: 18 }, 'lvTxt', 'powerTxt'),
    ),
    space(),
    'kickBtn',
  ),
});
