import { use } from '#platform/core/classes';

/** Returns whether "c394" says that the player has joined a guild. */
export function hasJoined(change: { readonly old: number } | undefined): boolean {
  const { partyId = 0 } = use('Player') ?? {};
  return partyId > 0 && partyId !== change?.old;
}
