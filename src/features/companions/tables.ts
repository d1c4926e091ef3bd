import type { GrowthStep } from '#data/tables';

declare module '#data/tables' {
  interface HeroData {
    /** A few words on who it is. */
    intro?: string;
  }
}

/** What the rows of all companions have; `head`, and the rest of how it looks, are names of pictures. */
export interface CompanionRow {
  id: number;
  heroId: number;
  /** 1 for those that players can have. */
  isStorage?: number;
  sortId?: number;
  name?: string;
  score?: number;
  effectRes?: string;
  head?: string;
  activationItem?: number;
  /** What one item too many is broken down into, and how many of it. */
  activationItem2?: number;
  demolitionNum?: number;
  /** How many of the second item wake it as well. */
  costNum2?: number;
  starId?: number;
}

/** What a step on a companion's way costs and gives: attributes are rows of EquipRandomAttData. */
export interface StarStep {
  /** As many stars are shown. */
  star?: number;
  consumeItem?: number;
  /** So many items fill the step, and so many go with each use. */
  consumeNumber?: number;
  singleUse?: number;
  /** What each use adds, and what the step gives. */
  singleAttId?: number;
  attId?: number;
}

/** A level of a companion, by its number. */
export interface FeedingLevel {
  id: number;
  /** What fills it, and how far one feeding leads. */
  exp?: number;
  addExp?: number;
  /** What a feeding costs. */
  consumeItem?: number;
  consumeNumber?: number;
  moneyType?: number;
  moneyNum?: number;
  /** The market's offer of the item. */
  itemMarketId?: number;
  /** What the level gives, and what each `base` of the experience inside it adds: rows of EquipRandomAttData. */
  addAttId?: number;
  baseAttId?: number;
  base?: number;
}

/** What the levels give, and the experience inside them. */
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
