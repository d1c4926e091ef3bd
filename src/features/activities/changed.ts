/** Whether a value is a number, and another one than before: servers repeat themselves, and nobody need hear of that. */
export const isNewNumber = (value: unknown, former: number | undefined): value is number =>
  typeof value === 'number' && !Number.isNaN(value) && value !== former;
