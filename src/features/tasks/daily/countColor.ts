// Colours of numbers: `SHORT` if a number is too low, `ENOUGH` if it is high enough.
const SHORT = 0xc00c0c;
const ENOUGH = 0x1a4b01;

export const countColor = (isEnough: boolean): number => (isEnough ? ENOUGH : SHORT);
