import { openTime } from './clock';
import { answer, greet } from './core/area';
import { sendFunctions } from './functions';

greet(player => {
  player.client.onSyncServerTimeInfo(openTime(player), 0);
  // Nothing is open before this.
  sendFunctions(player);
}, -1);

answer('Player', {
  /** Nobody has a rank yet, so there is nothing to win. */
  reqEncounterAward: ({ client }) => client.onReqEncounterAward(0, 0, false),
  /** The app went to the background, or came back. */
  syncActivate() {},
});
