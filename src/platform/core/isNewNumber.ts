/**
 * Returns whether `value` is a number that differs from `previous`. The server also sends values that haven't changed.
 */
export const isNewNumber = (value: unknown, previous: number | undefined): value is number =>
  typeof value === 'number' && !Number.isNaN(value) && value !== previous;
