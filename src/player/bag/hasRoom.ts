import { use } from '#platform/core/classes';

/** Returns whether the bag has room for new items. With `hint`, shows a warning if it hasn't. */
export const hasRoom = (hint = true, pages?: readonly number[]): boolean =>
  use('BagItems')?.checkAllCapability(hint, pages) ?? true;
