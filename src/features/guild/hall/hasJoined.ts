import { Player } from '#player/Player';

/** Returns whether the player has joined a guild. `change` is the data of the event `partyIdChanged`. */
export function hasJoined(change: { readonly old: number } | undefined): boolean {
  const { partyId = 0 } = Player.in ?? {};
  return partyId > 0 && partyId !== change?.old;
}
