/** How near to one another units of one side stand before they share a row. */
export const ROW = 30;
