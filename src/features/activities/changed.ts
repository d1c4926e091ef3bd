/** Returns true for a number that differs from the former one. Servers repeat values that haven't changed. */
export const isNewNumber = (value: unknown, former: number | undefined): value is number =>
  typeof value === 'number' && !Number.isNaN(value) && value !== former;
