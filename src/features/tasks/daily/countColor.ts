/** Colours of counts that are too low and of those that suffice. */
const [SHORT, ENOUGH] = [0xc00c0c, 0x1a4b01];
export const countColor = (isEnough: boolean): number => (isEnough ? ENOUGH : SHORT);
