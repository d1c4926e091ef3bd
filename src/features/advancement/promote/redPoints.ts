import { namedCodes } from '#ui/red/codes';

/** Every kind of red point is there once for each type of system. */
export const redCode = (kind: string, type: number): number => namedCodes[`PROMOTE_${kind}_${type}`] ?? 0;
