/** IDs of the slots for normal equipment. */
export const SLOTS = [1, 2, 3, 4, 5, 6, 7, 8];
