import { use } from '#platform/core/classes';

/** Whether the bag has room for what a request may bring. A full one says so itself. */
export const hasRoom = (hint = true, pages?: readonly number[]): boolean =>
  use('BagItems')?.checkAllCapability(hint, pages) ?? true;
