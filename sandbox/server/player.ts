import { openTime } from './clock';
import { greet } from './core/area';
import { sendFunctions } from './functions';

greet(player => {
  player.client.onSyncServerTimeInfo(openTime(player), 0);
  // Must come first, because other greetings depend on open functions.
  sendFunctions(player);
}, -1);
