/** Maximum length of a text in a request, in characters. */
const MOST_LETTERS = 20_000;
/** Maximum number of entries in a list of a request. */
const MOST_ROWS = 2000;

/** Returns whether all texts and lists in a client's arguments are short enough. */
export function isBounded(value: unknown): boolean {
  if (typeof value === 'string') return value.length <= MOST_LETTERS;
  if (Array.isArray(value)) return value.length <= MOST_ROWS && value.every(isBounded);
  if (typeof value !== 'object' || !value || ArrayBuffer.isView(value)) return true;
  return Object.values(value).every(isBounded);
}
