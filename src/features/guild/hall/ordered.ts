/**
 * Sorts by the first number that `keysOf` returns, then by the second, and so on. Lower numbers come first, so a minus
 * sign reverses the order.
 */
export function ordered<T>(list: Iterable<T>, keysOf: (each: T) => readonly number[]): T[] {
  const keyed = Array.from(list, each => ({ each, keys: keysOf(each) }));
  const compare = (a: readonly number[], b: readonly number[]) => {
    const place = a.findIndex((key, index) => key !== b[index]);
    return place < 0 ? 0 : a[place] - b[place];
  };
  return keyed.sort((a, b) => compare(a.keys, b.keys)).map(({ each }) => each);
}
