import { mapOf } from '../content/stages';
import { answer, keep } from './core/area';
import { spoils } from './rooms/Battle';
import { away, enterMode } from './rooms/modes';
import { rowOf } from './tables';

const MONEY = 13;
const told = keep('storyRooms', () => ({ won: [] as number[] }));

answer('Player', {
  /** A story that is fought. */
  reqEnterPlotRoom(player, roomId) {
    if (!rowOf('StoryGuidanceData', roomId) || away(player)) return;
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
    });
  },
});
