/** Vertical distance in pixels within which units of one side block each other. */
export const ROW = 30;
