import { openTime } from './clock';
import { answer, greet } from './core/area';
import { sendFunctions } from './functions';

greet(player => {
  player.client.onSyncServerTimeInfo(openTime(player), 0);
  // Nothing is open before this.
  sendFunctions(player);
}, -1);

answer('Player', {
  /** The app went to the background, or came back. */
  syncActivate() {},
});
