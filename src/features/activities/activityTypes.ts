import type { Tables } from '#data/tables';
import type * as Events from '#framework/events';
import type { Player } from '#player/Player';
import type { TimeLimitSubData } from './TimeLimitSubData';

// Types of activities. Each feature registers its types, so that nothing here changes:
//
//   activityType(7, {
//     record: (config, { index }) => new DiscountActivityData(config, index),
//     table: 'DiscountShopData',
//     operationPage: 'DynamicDiscountStackView',
//     timeLimitPage: 'DiscountActivityStackView',
//   });
//
// The requests and answers of a type are in the `requests.ts` of its feature, as for the shops.
// `sandbox/content/activities/running.ts` describes how to run such an activity in the sandbox.

/** Offers, targets or prizes of an activity, with the player's progress. */
export interface ActivityRecord {
  /** True if the record was built from an operator's configuration. */
  isDynamic?: boolean;
  hasReward(): boolean;
  hasSubReward(index: number): boolean;
  /** Called when the activity is removed. */
  onDestroy?(): void;
  /** Seconds for which the result is shown after the end. */
  readonly showTime?: number;
}

/** Written by operators: any field may be missing or have the wrong type. */
export type Config = Readonly<Record<string, any>>;

export interface ActivityType {
  /** `config` is empty if there is neither a row nor a configuration. */
  record?(config: Config, entry: TimeLimitSubData): ActivityRecord;
  /** Table with the rows of activities that aren't configured by operators. */
  table?: keyof Tables;
  /** Returns another type for some records. */
  realType?(record: any): number | undefined;
  /** Applies the player's state from the server's list. */
  take?(record: any, items: readonly any[], entry: TimeLimitSubData): void;
  /** Requests the player's state when an operator's activity is added. */
  arrives?(hall: Player['hall'], id: number): void;
  /** The record has a countdown of its own, and needs `endTime`. */
  knowsEnd?: boolean;
  /** Class name of the page in `DynamicActivityView`. */
  operationPage?: string;
  /** Class name of the page in `TimeLimitView`. */
  timeLimitPage?: string;
}

const types = new Map<number, ActivityType>();

/** May be called several times for a type: the record and the pages are often in different files. */
export function activityType(type: number, about: ActivityType): void {
  types.set(type, { ...types.get(type), ...about });
}

export const typeOf = (type: number): ActivityType | undefined => types.get(type);

const isRecord = (value: unknown): value is Config => !!value && typeof value === 'object';

/** Returns the objects of a configured list, or none if the value isn't a list. */
export const rowsIn = (list: unknown): Config[] => (Array.isArray(list) ? list.filter(isRecord) : []);

/** Returns the numbers of a configured list. */
export const numbersIn = (list: unknown): number[] =>
  Array.isArray(list) ? list.map(value => Number(value) || 0) : [];

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.activitiesChanged]: undefined;
  }
}
