/**
 * Returns whether `value` is a number that differs from `former`. The server also sends values that haven't changed.
 */
export const isNewNumber = (value: unknown, former: number | undefined): value is number =>
  typeof value === 'number' && !Number.isNaN(value) && value !== former;
