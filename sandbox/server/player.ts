import { openTime } from './clock';
import { greet } from './core/area';
import { sendFunctions } from './functions';

greet(player => {
  player.client.onSyncServerTimeInfo(openTime(player), 0);
  // Most other greetings depend on the unlocked features, so the features are sent first.
  sendFunctions(player);
}, -1);
