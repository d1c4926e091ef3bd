/** Compares values from tables and server texts: 7 and "7" are equal. */
export function looseEqual(a: unknown, b: unknown): boolean {
  if (a === b) return true;
  return (
    (typeof a === 'number' && typeof b === 'string' && String(a) === b) ||
    (typeof a === 'string' && typeof b === 'number' && a === String(b))
  );
}
