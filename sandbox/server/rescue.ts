import { mapOf } from '../content/stages';
import { answer, keep } from './core/area';
import type { Entity } from './core/Entity';
import { battleOf, comesBack, goHome, spoils } from './rooms/Battle';
import { away, enterMode } from './rooms/modes';
import { codeOf, rowOf } from './tables';

type Player = Entity<'Player'>;

const MONEY = 13;
/** Who leaves or loses a story so often has seen enough of it. */
const CHANCES = 3;
/** Seconds that the fallen lie there. */
const LOST_FOR = 3;
const told = keep('storyRooms', () => ({ won: [] as number[], begun: {} as Record<number, number> }));

function begin(player: Player, roomId: number): void {
  const { begun } = told(player);
  begun[roomId] = (begun[roomId] ?? 0) + 1;
  enterMode(player, 'PlotRoom', {
    agent: 'PlotRoomAgent',
    props: { battleId: roomId },
    name: '落花琴声',
    map: mapOf('cherry'),
    level: Math.max(1, player.props.level - 4),
    waves: [
      [2010, 2010],
      [2005, 2010, 2005],
    ],
    boss: 3001,
    might: 0.6,
    seconds: 300,
    // It can be fought again, and pays once.
    won: room => {
      const { won } = told(player);
      const isNew = !won.includes(roomId);
      if (isNew) won.push(roomId);
      room.client.onPass(isNew ? spoils(player, [{ id: MONEY, num: 3000 }]) : []);
    },
    // The room isn't told: its story would go on as after a victory.
    lost(room) {
      player.client.onCommonRet(codeOf('story_lost'));
      player.addOnceTimer(LOST_FOR, () => battleOf(player)?.room === room && goHome(player));
    },
  });
}

answer('Player', {
  /** A story that is fought. The client asks once; whoever is in another fight then goes there from it. */
  reqEnterPlotRoom(player, roomId) {
    if (!rowOf('StoryGuidanceData', roomId)) return;
    if (away(player)) told(player).begun[roomId] ??= 0;
    else begin(player, roomId);
  },
});

// What was missed, left or lost comes again on the way home from the next fight.
comesBack(player => {
  const { won, begun } = told(player);
  const next = Object.keys(begun)
    .map(Number)
    .find(id => begun[id] < CHANCES && !won.includes(id));
  if (!next || battleOf(player)?.room.type.name === 'PlotRoom') return false;
  begin(player, next);
  return true;
});
