/** The numbers decide one after the other; what is to come first the larger it is has a minus. */
export function ordered<T>(list: Iterable<T>, keysOf: (each: T) => readonly number[]): T[] {
  const keyed = Array.from(list, each => ({ each, keys: keysOf(each) }));
  const compare = (a: readonly number[], b: readonly number[]) => {
    const place = a.findIndex((key, index) => key !== b[index]);
    return place < 0 ? 0 : a[place] - b[place];
  };
  return keyed.sort((a, b) => compare(a.keys, b.keys)).map(({ each }) => each);
}
