/** The arguments of a check: functions among them are asked at each call. */
export function valuesOf(params: readonly unknown[]): unknown[] {
  return params.map(value => (typeof value === 'function' ? value() : value));
}
