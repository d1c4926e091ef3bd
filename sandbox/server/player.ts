import { openTime } from './clock';
import { greet } from './core/area';
import { sendFunctions } from './functions';

greet(player => {
  player.client.onSyncServerTimeInfo(openTime(player), 0);
  // Nothing is open before this.
  sendFunctions(player);
}, -1);
