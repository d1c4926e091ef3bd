import type { StoryStep } from '#hud/plot/tables';
import { mapOf } from '../content/stages';
import { answer, keep } from './core/area';
import type { Entity } from './core/Entity';
import { forget } from './plot';
import { battleOf, goHome, spoils } from './rooms/Battle';
import { away, enterMode } from './rooms/modes';
import { codeOf, rowOf, rowsOf } from './tables';

type Player = Entity<'Player'>;

const MONEY = 13;
/** Number of attempts after which a lost story fight isn't offered again. */
const CHANCES = 3;
/** Seconds until the player leaves a lost fight. */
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
    // Only the first victory gives a reward.
    won: room => {
      const { won } = told(player);
      const isNew = !won.includes(roomId);
      if (isNew) won.push(roomId);
      room.client.onPass(isNew ? spoils(player, [{ id: MONEY, num: 3000 }]) : []);
    },
    left: () => callAgain(player, roomId),
    // Doesn't tell the client's room about the defeat, because the client would continue the story as after a victory.
    lost(room) {
      callAgain(player, roomId);
      player.client.onCommonRet(codeOf('story_lost'));
      player.addOnceTimer(LOST_FOR, () => battleOf(player)?.room === room && goHome(player));
    },
  });
}

/** Offers a story fight again at the player's next level. Called if the player has missed or lost the fight. */
function callAgain(player: Player, roomId: number): void {
  const { won, begun } = told(player);
  if (won.includes(roomId) || (begun[roomId] ?? 0) >= CHANCES) return;
  const leadsThere = ({ p_event }: StoryStep) => p_event === `QQJRJQFJ:${roomId}`;
  for (const { id, steps } of rowsOf('StoryData')) if (steps?.some(leadsThere)) forget(player, id);
}

answer('Player', {
  /** Starts the fight that belongs to a story. */
  reqEnterPlotRoom(player, roomId) {
    if (!rowOf('StoryGuidanceData', roomId)) return;
    // The player is in another fight, so the story is offered again. Waits a second, until the client has reported the
    // end of the current story.
    if (away(player) || battleOf(player)?.isAtStake) player.addOnceTimer(1, () => callAgain(player, roomId));
    else begin(player, roomId);
  },
});
