import type { TableRules } from '#data/tables';

declare module '#player/tables' {
  interface RuneData {
    /** Item ID of the runes that an upgrade uses up. Usually the same as `id`. */
    itemId: number;
    /** Number of runes required for the next level. The inlaid rune counts as one. */
    costNumber?: number;
    /** ID of the market offer for the rune. 0 for none. */
    marketId?: number;
  }
}

export const rules: TableRules = { refs: { RuneData: { itemId: 'ItemData' } } };
