/** Returns the arguments for a check. Each function in `params` is replaced by its result. */
export function valuesOf(params: readonly unknown[]): unknown[] {
  return params.map(value => (typeof value === 'function' ? value() : value));
}
