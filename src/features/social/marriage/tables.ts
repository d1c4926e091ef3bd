import type { PropCfg } from '#data/PropUtils';
import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    MarryPriceData: MarryPriceRow[];
    MarryGiftData: MarryGiftRow[];
    MarryBuildData: MarryBuildRow[];
  }
}

/** A kind of wedding, and the house that belongs to it. */
export interface MarryPriceRow {
  id: number;
  name: string;
  moneyType: number;
  num: number;
  dropId?: number;
  showDropId?: number;
  buildLevel: number;
  buildRes: string;
  /** Pictures of words, in the list of weddings and in that of houses. */
  nameRes: string;
  descRes: string;
  buildNameRes: string;
  buildDescRes: string;
}

/** What guests give. The first three rows are offered. */
export interface MarryGiftRow {
  id: number;
  name: string;
  moneyType: number;
  num: number;
  dropId: number;
  dropId1?: number;
}

/** A grade of the house. There is always one with the id 1. */
export interface MarryBuildRow {
  id: number;
  name: string;
  /** Fills this grade. */
  exp: number;
  /** One feeding, the offer of the market that sells it, and the experience that it gives. */
  consumeItem: number;
  consumeNumber: number;
  itemMarketId: number;
  upgradeExp?: number;
  /** What each `baseAdd` of experience gives, and what the grade gives. */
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
