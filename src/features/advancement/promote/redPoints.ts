import { namedCodes } from '#ui/red/codes';

/** Returns the red point of a kind for one promotion type. */
export const redCode = (kind: string, type: number): number => namedCodes[`PROMOTE_${kind}_${type}`] ?? 0;
