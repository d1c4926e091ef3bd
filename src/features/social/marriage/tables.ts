import type { PropCfg } from '#data/PropUtils';
import type { TableRules } from '#data/tables';

declare module '#data/tables' {
  interface Tables {
    MarryPriceData: MarryPriceRow[];
    MarryGiftData: MarryGiftRow[];
    MarryBuildData: MarryBuildRow[];
  }
}

/** A kind of wedding, with the house that the couple gets. */
export interface MarryPriceRow {
  id: number;
  name: string;
  moneyType: number;
  /** Price of the proposal. */
  num: number;
  /** Reward that both players get. */
  dropId?: number;
  /** Drop group whose items are shown as the reward. */
  showDropId?: number;
  /** Level of the house, which determines the number of its attributes. */
  buildLevel: number;
  buildRes: string;
  /** Name of the image with the wedding's name. */
  nameRes: string;
  /** Name of the image with the wedding's description. */
  descRes: string;
  /** Name of the image with the house's name. */
  buildNameRes: string;
  /** Name of the image with the house's description. */
  buildDescRes: string;
}

/** A gift for a couple. The window about a wedding only offers the first three gifts of the table. */
export interface MarryGiftRow {
  id: number;
  name: string;
  moneyType: number;
  /** Price of the gift. */
  num: number;
  /** Items that the couple gets. */
  dropId: number;
  /** Items that the guest gets. */
  dropId1?: number;
}

/**
 * A grade of the house. The table must have a row with ID 1. The highest grade is one above the last row; `buildExp` is
 * then the `exp` of the last row.
 */
export interface MarryBuildRow {
  id: number;
  name: string;
  /** Experience that the next grade requires. */
  exp: number;
  /** ID of the item that an upgrade costs. */
  consumeItem: number;
  /** Number of items that an upgrade costs. */
  consumeNumber: number;
  /** ID of the market entry that sells the item `consumeItem`. */
  itemMarketId: number;
  /** Experience that the house gets for an upgrade. */
  upgradeExp?: number;
  /** Points of experience that give the attributes `base` once. */
  baseAdd?: number;
  /**
   * Attributes that the house gives for every `baseAdd` points of its experience. Only the first entries count, as many
   * as `buildLevel`.
   */
  base?: PropCfg[];
  /** Attributes that the house gives at this grade. Only the first entries count, as many as `buildGrade`. */
  upgrade?: PropCfg[];
}

export const rules: TableRules = {
  refs: {
    MarryPriceData: { dropId: 'DropGroupData', showDropId: 'DropGroupData' },
    MarryGiftData: { dropId: 'DropGroupData', dropId1: 'DropGroupData' },
    MarryBuildData: { consumeItem: 'ItemData' },
  },
};
