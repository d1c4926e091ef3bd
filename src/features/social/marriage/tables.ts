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
  /** Pictures with name and description, for the lists of weddings and houses. */
  nameRes: string;
  descRes: string;
  buildNameRes: string;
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
  /** Item and count of one grade-up, the market goods that sell the item, and the experience gained. */
  consumeItem: number;
  consumeNumber: number;
  itemMarketId: number;
  upgradeExp?: number;
  /** Attributes per `baseAdd` experience, and those of the grade. */
  baseAdd?: number;
  base?: PropCfg[];
  upgrade?: PropCfg[];
}

export const rules: TableRules = {
  refs: {
    MarryPriceData: { dropId: 'DropGroupData', showDropId: 'DropGroupData' },
    MarryGiftData: { dropId: 'DropGroupData', dropId1: 'DropGroupData' },
    MarryBuildData: { consumeItem: 'ItemData' },
  },
};
