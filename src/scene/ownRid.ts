import { use } from '#platform/core/classes';

/** Returns the role ID of the player on this device, or 0 before the login. */
export const ownRid = (): number => use('Player')?.rid ?? 0;
