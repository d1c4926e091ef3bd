/** Height of a row in pixels. Units of the same side in the same row block each other's way. */
export const ROW = 30;
