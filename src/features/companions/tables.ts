import type { GrowthStep } from '#data/tables';

declare module '#data/tables' {
  interface HeroData {
    /** Short description of the hero. */
    intro?: string;
  }
}

/** Columns that the tables of all companions have. */
export interface CompanionRow {
  id: number;
  heroId: number;
  /** 1 if players can own the companion, 0 if not. */
  isStorage?: number;
  sortId?: number;
  name?: string;
  score?: number;
  effectRes?: string;
  head?: string;
  /** ID of the item that unlocks the companion. */
  activationItem?: number;
  /** ID of the item that the player gets for an activation item that is no longer needed. */
  activationItem2?: number;
  /** Number of items `activationItem2` that the player gets for one activation item. */
  demolitionNum?: number;
  /**
   * Number of items `activationItem2` with which the player can activate a soldier instead; 0 if this isn't possible.
   * Other companions don't use this column.
   */
  costNum2?: number;
  starId?: number;
}

/** A step, such as a star. `singleAttId` and `attId` are IDs of rows in `EquipRandomAttData`. */
export interface StarStep {
  /** Number of stars that is shown at this step. */
  star?: number;
  consumeItem?: number;
  /** Experience that is needed at this step to reach the next one. */
  consumeNumber?: number;
  /**
   * Number of items `consumeItem` that are used up at a time. Each item gives 1 point of experience. A step can need
   * more items than this. With fewer items, the player can't raise the step.
   */
  singleUse?: number;
  /** ID of the attributes that each `singleUse` points of experience give. */
  singleAttId?: number;
  /** ID of the attributes that the companion has at the beginning of this step, including those of earlier steps. */
  attId?: number;
}

/** Row of a level that is reached by feeding: required experience, price and attributes. `id` is the level. */
export interface FeedingLevel {
  id: number;
  /** Experience that is needed at this level to reach the next one. */
  exp?: number;
  /** Experience that one feeding gives. */
  addExp?: number;
  /** ID of the item that a feeding costs. */
  consumeItem?: number;
  /** Number of items `consumeItem` that a feeding costs. */
  consumeNumber?: number;
  /** Type of the money that a feeding costs. */
  moneyType?: number;
  /** Amount of money that a feeding costs. */
  moneyNum?: number;
  /** ID of the market entry that sells the item `consumeItem`. */
  itemMarketId?: number;
  /** ID of the level's attributes in `EquipRandomAttData`. */
  addAttId?: number;
  /** ID of the attributes in `EquipRandomAttData` that each `base` points of experience give. */
  baseAttId?: number;
  base?: number;
}

/** Returns the attributes of each level, for the check that no level gives less than the previous one. */
export const levelSteps = (
  rows: readonly Pick<FeedingLevel, 'addAttId' | 'baseAttId' | 'base' | 'exp'>[] = [],
): GrowthStep[] =>
  rows.map(({ addAttId, baseAttId, base, exp = 0 }) => ({
    gives: [addAttId],
    within: base ? [baseAttId, exp / base] : undefined,
  }));

export const starSteps = (steps: readonly StarStep[] = []): GrowthStep[] =>
  steps.map(({ attId, singleAttId, singleUse = 1, consumeNumber = 0 }) => ({
    gives: [attId],
    within: [singleAttId, consumeNumber / singleUse],
  }));
