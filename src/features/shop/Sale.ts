/** Whether an offer can be bought. `NONE` means that it isn't for sale. */
export const Sale = { NONE: 0, OPEN: 1, BOUGHT: 2 } as const;
