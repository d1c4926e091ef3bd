import type { TableRules } from '#data/tables';

declare module '#player/tables' {
  interface RuneData {
    itemId: number;
    /** So many of the rune make the next one, the one in its slot among them. */
    costNumber?: number;
    /** The offer of the market that sells the rune. */
    marketId?: number;
  }
}

export const rules: TableRules = { refs: { RuneData: { itemId: 'ItemData' } } };
