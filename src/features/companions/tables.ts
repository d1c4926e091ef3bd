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
  /** Item into which a spare activation item is broken down, and its count. */
  activationItem2?: number;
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
  /** Experience that completes the step, and items that one use takes. */
  consumeNumber?: number;
  singleUse?: number;
  /** Attributes that each use adds, and those of the step. */
  singleAttId?: number;
  attId?: number;
}

/** One level. `id` is its number. */
export interface FeedingLevel {
  id: number;
  /** Experience that completes the level, and experience from one feeding. */
  exp?: number;
  addExp?: number;
  /** Cost of one feeding. */
  consumeItem?: number;
  consumeNumber?: number;
  moneyType?: number;
  moneyNum?: number;
  /** Market entry that sells the item. */
  itemMarketId?: number;
  /** Attributes of the level, and those that each `base` experience adds: IDs of EquipRandomAttData. */
  addAttId?: number;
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
