import type { Tables } from '#data/tables';
import type * as Events from '#framework/events';
import type { Player } from '#player/Player';
import type { TimeLimitSubData } from './TimeLimitSubData';

// Types of activities. Each feature registers its own types, for example:
//
//   activityType(Activity.DISCOUNTS, {
//     record: (config, { index }) => new DiscountActivityData(config, index),
//     table: 'DiscountShopData',
//     operationPage: 'DynamicDiscountStackView',
//     timeLimitPage: 'DiscountActivityStackView',
//   });
//
// The requests and answers of an activity type are in the `requests.ts` of its feature, for example in
// `shops/requests.ts`. `sandbox/content/activities/running.ts` describes how to run an activity in the sandbox.

/**
 * Types of activities, as the server and the tables number them. The client uses the last three for activities with
 * another page.
 */
export const Activity = {
  TOTAL_TARGETS: 1,
  RANKING: 2,
  GROUP_PURCHASE: 3,
  WISHES: 4,
  ATTENDANCE: 5,
  DISPLAY: 6,
  DISCOUNTS: 7,
  ADVANCEMENT: 8,
  ALL_ADVANCEMENTS: 9,
  EXCHANGE: 10,
  ONE_YUAN_OFFERS: 11,
  SURPRISE_PACK: 12,
  SIGN_IN: 13,
  TURNTABLE: 14,
  FEEDBACK: 15,
  CYCLE_RECHARGE: 16,
  PLAN: 17,
  JACKPOT: 18,
  BOSSES: 19,
  SLOT_MACHINE: 20,
  SINGLE_RECHARGE: 21,
  WISH_DRAW: 22,
  BOARD_GAME: 23,
  SIGN_IN_WITH_TURNTABLE: 99_997,
  WHEEL: 99_998,
  LEVEL_GIFTS: 99_999,
} as const;

/**
 * Data of an activity: what it offers, and what the player has reached. Each activity type has its own record class.
 */
export interface ActivityRecord {
  /** Whether the record was built from an operator's configuration. */
  isDynamic?: boolean;
  hasReward(): boolean;
  hasSubReward(index: number): boolean;
  /** Called when the activity is removed. */
  onDestroy?(): void;
  /** Time at which the activity ends. Only set for types with `knowsEnd`. */
  endTime?: number;
  /** Seconds for which the result is shown after the end of the activity. */
  readonly showTime?: number;
}

/** Row of a table, or an operator's configuration. Operators can leave out any field or give it the wrong type. */
export type Config = Readonly<Record<string, any>>;

export interface ActivityType {
  /** Creates the record. `config` is empty if the activity has neither a table row nor a configuration. */
  record?(config: Config, entry: TimeLimitSubData): ActivityRecord;
  /** Table that configures the activities of this type. Operators' activities have their own configuration. */
  table?: keyof Tables;
  /** Returns another type for the activity, depending on its record. Undefined keeps the registered type. */
  realType?(record: any): number | undefined;
  /** Updates the record with the player's state, which the server sends in `items`. */
  applyState?(record: any, items: readonly any[], entry: TimeLimitSubData): void;
  /** Called when an operator's activity has been added. Requests the player's state. */
  arrives?(hall: Player['hall'], id: number): void;
  /** Whether the record needs `endTime`, because it has its own countdown. */
  knowsEnd?: boolean;
  /** Class name of the page in `DynamicActivityView`. */
  operationPage?: string;
  /** Class name of the page in `TimeLimitView`. */
  timeLimitPage?: string;
}

/**
 * Activities with recharges convert ingots to real money with this fixed rate. Prices use the server's rate instead,
 * see `PlatformUtils.transformToRMB`.
 */
export const INGOTS_PER_YUAN = 10;

const types = new Map<number, ActivityType>();

/**
 * Registers an activity type, or adds fields to a registered one. Record and pages are often registered in different
 * files.
 */
export function activityType(type: number, about: ActivityType): void {
  types.set(type, { ...types.get(type), ...about });
}

export const typeOf = (type: number): ActivityType | undefined => types.get(type);

const isRecord = (value: unknown): value is Config => !!value && typeof value === 'object';

/** Returns the objects of a configured list. Returns an empty list if the value isn't a list. */
export const rowsIn = (list: unknown): Config[] => (Array.isArray(list) ? list.filter(isRecord) : []);

/** Returns the numbers of a configured list. Returns an empty list if the value isn't a list. */
export const numbersIn = (list: unknown): number[] =>
  Array.isArray(list) ? list.map(value => Number(value) || 0) : [];

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.activitiesChanged]: undefined;
  }
}
