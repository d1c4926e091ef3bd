import { engineTime } from '#platform/core/clock';
import { present } from '#platform/core/remote/turns';
import { UI } from '#ui/UI';

/** Milliseconds. Who has tapped nothing for so long has gone, and his heroes go on without him. */
const STAYS = 30_000;

export const seesFight = () => UI.in.isFree && !UI.in.isOpen('HomeCityView');

/** Tells from now on whether the player uses a window, or looks around the city, and so misses what happens in the fight. */
export function watchPlayer(): () => boolean {
  let { count } = present;
  let since = engineTime();
  return () => {
    const isThere = seesFight();
    if (isThere || present.count !== count) since = engineTime();
    ({ count } = present);
    return !isThere && engineTime() - since < STAYS;
  };
}
