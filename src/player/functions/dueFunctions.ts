/**
 * Functions that are open and wait for their celebration, each with its window. Until then their icons have nothing on the
 * road to fly to.
 */
export const dueFunctions = new Map<number, string>();
