import { use } from '#platform/core/classes';

/** What "c394" tells: the player has a guild now, and it is another one than before. */
export function hasJoined(change: { readonly old: number } | undefined): boolean {
  const { partyId = 0 } = use('Player') ?? {};
  return partyId > 0 && partyId !== change?.old;
}
