/** Returns the arguments of a check. Functions are replaced by their result. */
export function valuesOf(params: readonly unknown[]): unknown[] {
  return params.map(value => (typeof value === 'function' ? value() : value));
}
