import { use } from '#platform/core/classes';

/** Returns whether the player has joined a guild. `change` is the data of the event `partyIdChanged`. */
export function hasJoined(change: { readonly old: number } | undefined): boolean {
  const { partyId = 0 } = use('Player') ?? {};
  return partyId > 0 && partyId !== change?.old;
}
