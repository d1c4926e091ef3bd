import type { PropCfg } from '#data/PropUtils';
import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    MarryPriceData: MarryPriceRow[];
    MarryGiftData: MarryGiftRow[];
    MarryBuildData: MarryBuildRow[];
  }
}

/** Wedding kind and its house. */
export interface MarryPriceRow {
  id: number;
  name: string;
  moneyType: number;
  num: number;
  dropId?: number;
  showDropId?: number;
  buildLevel: number;
  buildRes: string;
  /** Picture with the name of the wedding. */
  nameRes: string;
  /** Picture with the description of the wedding. */
  descRes: string;
  /** Picture with the name of the house. */
  buildNameRes: string;
  /** Picture with the description of the house. */
  buildDescRes: string;
}

/** Gift for a couple. The first three rows are offered. */
export interface MarryGiftRow {
  id: number;
  name: string;
  moneyType: number;
  num: number;
  dropId: number;
  dropId1?: number;
}

/** Grade of the house. A row with ID 1 is required. */
export interface MarryBuildRow {
  id: number;
  name: string;
  /** Experience required for the next grade. */
  exp: number;
  /** Item that an upgrade costs. */
  consumeItem: number;
  /** Number of items that an upgrade costs. */
  consumeNumber: number;
  /** Market goods that sell the item. */
  itemMarketId: number;
  /** Experience that an upgrade adds. */
  upgradeExp?: number;
  baseAdd?: number;
  /** Attributes for each `baseAdd` points of experience. */
  base?: PropCfg[];
  /** Attributes of the grade. */
  upgrade?: PropCfg[];
}

export const rules: TableRules = {
  refs: {
    MarryPriceData: { dropId: 'DropGroupData', showDropId: 'DropGroupData' },
    MarryGiftData: { dropId: 'DropGroupData', dropId1: 'DropGroupData' },
    MarryBuildData: { consumeItem: 'ItemData' },
  },
};
