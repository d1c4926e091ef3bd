import { Condition } from '#features/tasks/main/tables';

/** The only one that the client knows, too. */
const known: Readonly<Record<string, number>> = { openScreen: Condition.OPEN_SCREEN };

/**
 * The condition that asks for a deed. Whoever tells of it on the server and whoever asks for it in a row need only
 * agree on its name: `{ condType: deed('feedPet'), condValue: 3 }` and `did(player, 'feedPet')`.
 */
export function deed(name: string): number {
  let hash = 0;
  for (const char of name) hash = (hash * 31 + char.charCodeAt(0)) % 899_981;
  return known[name] ?? 100_000 + hash;
}
