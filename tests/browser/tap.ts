import type { Page } from 'playwright-core';
import { type Place, readSight } from '../../sandbox/evening/sight';
import { until } from './openPage';

/**
 * Milliseconds for which a control must be visible before it is tapped. Questions that open by themselves ignore taps
 * for a second.
 */
export const REACTION = 1100;
/** Some controls always move a little. If a control moves by less than this number of pixels, it can be tapped. */
const DRIFT = 8;

type Find = () => Promise<Place | undefined>;

/**
 * Returns a function that returns the place of a control, but only after a player can have noticed the control there.
 */
export function noticed(find: Find): Find {
  let last: Place | undefined;
  let since = 0;
  return async () => {
    const place = await find();
    const rests = place && last && Math.hypot(place.x - last.x, place.y - last.y) < DRIFT;
    if (!rests) since = Date.now();
    last = place;
    return Date.now() - since >= REACTION ? place : undefined;
  };
}

/** Finds a control by its name, or by the name that guides use for it. Returns undefined if it can't be tapped. */
export const placeOf = async (page: Page, name: string): Promise<Place | undefined> =>
  (await page.evaluate(readSight))?.controls[name];

/** Waits until a control can be tapped, then taps it. `name` is the same as in `placeOf`. */
export async function tap(page: Page, name: string): Promise<void> {
  const { x, y } = await until(
    page,
    name,
    noticed(() => placeOf(page, name)),
  );
  await page.touchscreen.tap(x, y);
}
