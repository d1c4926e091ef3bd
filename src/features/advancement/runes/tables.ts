import type { TableRules } from '#data/tables';

declare module '#player/tables' {
  interface RuneData {
    itemId: number;
    /** Copies required for the next level, including the inlaid one. */
    costNumber?: number;
    /** Market offer of the rune. 0 for none. */
    marketId?: number;
  }
}

export const rules: TableRules = { refs: { RuneData: { itemId: 'ItemData' } } };
