import type { GrowthStep } from '#data/tables';

declare module '#data/tables' {
  interface HeroData {
    /** Short description. */
    intro?: string;
  }
}

/** Columns that the tables of all companions share. */
export interface CompanionRow {
  id: number;
  heroId: number;
  /** 1 if players can own the companion. */
  isStorage?: number;
  sortId?: number;
  name?: string;
  score?: number;
  effectRes?: string;
  head?: string;
  activationItem?: number;
  /** Item into which a spare activation item is broken down. */
  activationItem2?: number;
  /** Number of `activationItem2` for each spare activation item. */
  demolitionNum?: number;
  /** Count of `activationItem2` that also activates the companion; 0 for none. */
  costNum2?: number;
  starId?: number;
}

/** One step of a track. Attributes are IDs of EquipRandomAttData. */
export interface StarStep {
  /** Number of shown stars. */
  star?: number;
  consumeItem?: number;
  /** Experience that completes the step. */
  consumeNumber?: number;
  /** Number of items that one use costs. */
  singleUse?: number;
  /** Attributes that each use adds. */
  singleAttId?: number;
  /** Attributes of the completed step. */
  attId?: number;
}

/** One level. `id` is its number. */
export interface FeedingLevel {
  id: number;
  /** Experience that completes the level. */
  exp?: number;
  /** Experience from one feeding. */
  addExp?: number;
  /** Cost of one feeding. */
  consumeItem?: number;
  consumeNumber?: number;
  moneyType?: number;
  moneyNum?: number;
  /** Market entry that sells the item. */
  itemMarketId?: number;
  /** Attributes of the level, as a row of `EquipRandomAttData`. */
  addAttId?: number;
  /** Attributes for each `base` points of experience, as a row of `EquipRandomAttData`. */
  baseAttId?: number;
  base?: number;
}

/** Attributes of the levels and of their experience, for the check that no level gives less. */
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
