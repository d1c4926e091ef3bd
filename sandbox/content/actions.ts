import { Condition } from '#player/tasks/tables';

/** Types of task conditions that the client defines, by the name of the player's action. */
const known: Readonly<Record<string, number>> = { openScreen: Condition.OPEN_SCREEN };

/** Names of the actions that tables and the server use, by condition type. */
export const actionNames = new Map<number, string>();

/**
 * Returns the condition type for an action of the player. Use the same name in the table and on the server: `{
 * condType: action('feedPet'), condValue: 3 }` and `did(player, 'feedPet')`.
 */
export function action(name: string): number {
  let hash = 0;
  for (const char of name) hash = (hash * 31 + char.charCodeAt(0)) % 899_981;
  const type = known[name] ?? 100_000 + hash;
  actionNames.set(type, name);
  return type;
}
