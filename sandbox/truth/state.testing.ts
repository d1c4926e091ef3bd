/** Values of a player's data. The key is the path of the value. */
export type State = ReadonlyMap<string, string>;

/** Matches the paths of values that may differ, such as messages and times. */
const LOOSE = /\.(days|onlineTime|stay|filledShops|mail)\.|Time\b|\.time\b|\.since\b/;

/** Returns all values that a record contains. */
export function flat(value: unknown, path = '', found = new Map<string, string>()): Map<string, string> {
  if (typeof value === 'object' && value)
    for (const [key, each] of Object.entries(value)) flat(each, `${path}.${key}`, found);
  else if (!LOOSE.test(path)) found.set(path, String(value));
  return found;
}

/** Returns the paths of all values that differ between two states. */
export const differences = (one: State, other: State): string[] =>
  [...new Set([...one.keys(), ...other.keys()])].filter(path => one.get(path) !== other.get(path));
