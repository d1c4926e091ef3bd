import { openTime } from './clock';
import { whenJoined } from './core/area';
import { sendFunctions } from './functions';

whenJoined(player => {
  player.client.onSyncServerTimeInfo(openTime(player), 0);
  // Sends the unlocked features first, because most of the other initial data depends on them.
  sendFunctions(player);
}, -1);
