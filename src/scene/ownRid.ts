import { use } from '#platform/core/classes';

/** Role ID of this client's player; 0 before the login. */
export const ownRid = (): number => use('Player')?.rid ?? 0;
