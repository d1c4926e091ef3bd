// Which files come first. What a fight will need has 0, and what may never be seen less.

/** A curtain hides its place, and goes when it is there. */
export const AWAITED = 1;
/** Somebody looks at its place, as in a window. */
export const SHOWN = 2;
