import { use } from '#platform/core/classes';

/** The role of the player at this device; 0 before there is one. */
export const ownRid = (): number => use('Player')?.rid ?? 0;
