import { namedCodes } from '#ui/red/codes';

/** Returns the code of a red point, by its kind and the promotion type. */
export const redCode = (kind: string, type: number): number => namedCodes[`PROMOTE_${kind}_${type}`] ?? 0;
