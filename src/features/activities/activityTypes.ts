import type { Tables } from '#data/tables';
import type { Player } from '#player/Player';
import type { TimeLimitSubData } from './TimeLimitSubData';

// What kinds of activities there are. A feature adds its kinds from its own folder, and nothing here changes:
//
//   activityType(7, {
//     record: (config, { index }) => new DiscountActivityData(config, index),
//     table: 'DiscountShopData',
//     operationPage: 'DynamicDiscountStackView',
//     timeLimitPage: 'DiscountActivityStackView',
//   });
//
// Its requests and answers stand in its `requests.ts`, like those of the shops. In the sandbox,
// `sandbox/content/activities/running.ts` tells how to have such an activity run.

/** What an activity is about: its offers, targets or prizes, and how far the player is. */
export interface ActivityRecord {
  /** Built from what an operator has configured. */
  isDynamic?: boolean;
  hasReward(): boolean;
  hasSubReward(index: number): boolean;
  /** When its activity is taken away. */
  onDestroy?(): void;
  /** Seconds for which a result shows behind the end. */
  readonly showTime?: number;
}

/** As operators write it, so anything may be missing or of another kind. */
export type Config = Readonly<Record<string, any>>;

export interface ActivityType {
  /** Without a row or a configuration `config` is empty. */
  record?(config: Config, entry: TimeLimitSubData): ActivityRecord;
  /** Has the rows of those activities that no operator configures. */
  table?: keyof Tables;
  /** Some are of a further kind by what their record says. */
  realType?(record: any): number | undefined;
  /** Takes what the server's list says about the player. */
  take?(record: any, items: readonly any[], entry: TimeLimitSubData): void;
  /** Asks for the player's share in one that an operator has opened. */
  arrives?(hall: Player['hall'], id: number): void;
  /** Its record counts down by itself. */
  knowsEnd?: boolean;
  /** Their pages in the two windows, by registered names. */
  operationPage?: string;
  timeLimitPage?: string;
}

const types = new Map<number, ActivityType>();

/** Several files may tell of one kind: its record, and its pages. */
export function activityType(type: number, about: ActivityType): void {
  types.set(type, { ...types.get(type), ...about });
}

export const typeOf = (type: number): ActivityType | undefined => types.get(type);

const isRecord = (value: unknown): value is Config => !!value && typeof value === 'object';

/** The records in a list of a configuration; none when it is no list. */
export const rowsIn = (list: unknown): Config[] => (Array.isArray(list) ? list.filter(isRecord) : []);

/** The numbers in one. */
export const numbersIn = (list: unknown): number[] =>
  Array.isArray(list) ? list.map(value => Number(value) || 0) : [];

declare module '#platform/core/App' {
  interface AppEvents {
    /** Activities came, went or have new times. */
    c411: undefined;
  }
}
