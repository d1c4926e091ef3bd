import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';

/** Calls `resolve`. If the player could use one of the chosen items, the player has to confirm first. */
export function askWanted<T extends { readonly itemColorName: string }>(
  chosen: readonly T[],
  isWanted: (item: T) => boolean,
  resolve: () => void,
): void {
  const wanted = new Set(chosen.filter(isWanted).map(({ itemColorName }) => itemColorName));
  if (!wanted.size) resolve();
  else Prompt.confirm(Msg.getPHE('resolve_wanted', [...wanted].join('、')), null, null, resolve);
}
