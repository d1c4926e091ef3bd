/** Returns the price of goods in yuan. `ChargeData` has prices in tenths of a yuan. */
export const yuanOf = ({ price }: { readonly price: number }): number => price / 10;
