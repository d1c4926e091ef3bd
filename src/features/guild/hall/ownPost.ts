import { ConstD } from '#data/ConstD';
import type { Label } from '#platform/kit/Label';
import { Party } from './Party';

/** Shows the player's guild rank, and how much the player has donated. */
export function showOwnPost(parts: { readonly postTxt: Label; readonly donateTxt: Label }): void {
  const own = Party.in?.selfInfo;
  if (!own) return;
  parts.postTxt.markup = ConstD.getPartyPost(own.partyJob);
  parts.donateTxt.text = own.donate;
}
