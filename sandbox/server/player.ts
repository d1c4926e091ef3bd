import { openTime } from './clock';
import { greet } from './core/area';
import { sendFunctions } from './functions';

greet(player => {
  player.client.onSyncServerTimeInfo(openTime(player), 0);
  // Other greetings depend on the unlocked functions, so these are sent first.
  sendFunctions(player);
}, -1);
