/** Longest text and list in a request. */
const [MOST_LETTERS, MOST_ROWS] = [20_000, 2000];

/** Checks the length of all texts and lists in a client's arguments. */
export function isBounded(value: unknown): boolean {
  if (typeof value === 'string') return value.length <= MOST_LETTERS;
  if (Array.isArray(value)) return value.length <= MOST_ROWS && value.every(isBounded);
  if (typeof value !== 'object' || !value || ArrayBuffer.isView(value)) return true;
  return Object.values(value).every(isBounded);
}
