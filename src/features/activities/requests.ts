import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { pauseTaps } from '#platform/core/remote/answers';
import type { Call, CallList, Handles } from '#platform/core/remote/calls';
import { hasRoom } from '#player/bag/hasRoom';
import type { Player } from '#player/Player';
import { type CostInfo, pay } from '#ui/common/pay';

// Creates the methods for requests and answers from the tables in each feature's `requests.ts`. Each key of a table is
// the name of a call. `calls.ts` defines the arguments of the calls.

type Texts<L extends CallList, R extends 'hall' | 'client'> = L['spec'] extends { readonly [K in R]: infer T }
  ? T
  : unknown;
type Values<T> = T extends string ? Parameters<Call<T>> : never;

/** Component to which `install` adds the methods for requests and answers. */
export interface Requester {
  readonly hashCode: number;
  readonly owner: Player;
  /**
   * Returns the record of an activity. Called with the arguments of the request or answer, which start with the
   * activity's ID.
   */
  recordOf(...values: number[]): any;
  triggerRedTip(): void;
  addOnceTimer(seconds: number, run: () => unknown): number;
}

/** Price that the player must pay before the request is sent. */
export interface Price extends CostInfo {
  /** Text that describes the purchase in the dialog that asks the player to pay. */
  readonly actionMsg?: string;
  /** Whether the dialog that asks the player to pay has no "Don't ask again" option. */
  readonly asksAlways?: boolean;
  /** Called after the player has agreed to pay. The request is only sent if this returns true. */
  readonly isStillPossible?: () => boolean;
}

/**
 * Checks a request before it is sent. Returns true to send the request, or a price that the player must pay first.
 * Returns false or undefined if the request isn't possible. Some checks then show the reason.
 */
type Check<V extends readonly unknown[]> = (record: any, ...values: V) => boolean | undefined | Price;

export type Checks<L extends CallList> = {
  readonly [K in keyof Texts<L, 'hall'>]?: Check<Values<Texts<L, 'hall'>[K]>>;
};

/** Request methods. They return true if the request was sent or the player is asked to pay. */
type RequestMethods<L extends CallList> = {
  readonly [K in keyof Texts<L, 'hall'>]: (...values: Values<Texts<L, 'hall'>[K]>) => boolean;
};

/** Request and answer methods for a list of calls. */
export type OperationsOf<L extends CallList> = Handles<L> & RequestMethods<L>;

interface Answer<V extends readonly unknown[]> {
  /**
   * Index of the argument with the error code. If the code isn't 0, the error is shown and the answer isn't handled
   * further.
   */
  readonly error?: number;
  /** Index of the argument with the activity's ID; 0 by default. */
  readonly id?: number;
  /** Updates the record. Returns false if the record hasn't changed. */
  change?(this: Requester, record: any, ...values: V): unknown;
  /** Event to raise after the record has changed. */
  readonly event?: string | ((this: Requester, ...values: V) => readonly [code: string, data: unknown]);
  /** Whether to raise the event even if the record hasn't changed. */
  readonly raisesAlways?: boolean;
  /** Called for each answer that has no error. */
  onAnswer?(this: Requester, ...values: V): unknown;
}

export type Answers<L extends CallList> = {
  readonly [K in keyof Texts<L, 'client'>]?: Answer<Values<Texts<L, 'client'>[K]>>;
};

type AnyTable = Readonly<Record<string, unknown>>;

/** Adds the methods from the tables to a component. Doesn't replace methods that the class defines. */
export function install(
  type: { prototype: any },
  checks: readonly AnyTable[],
  answers: readonly AnyTable[],
): void {
  const add = (name: string, operation: (this: Requester, ...values: any[]) => unknown) => {
    if (!Object.hasOwn(type.prototype, name)) type.prototype[name] = operation;
  };
  for (const [name, check] of checks.flatMap(table => Object.entries(table))) {
    add(name, function (...values) {
      return sendRequest(this, name, check as Check<any[]>, values);
    });
  }
  for (const [name, answer] of answers.flatMap(table => Object.entries(table))) {
    add(name, function (...values) {
      handleAnswer(this, answer as Answer<any[]>, values);
    });
  }
}

/**
 * Sends a request, or asks the player to pay. `agreed` is the price to which the player has agreed. If the price or the offer
 * has changed since, the player is asked again.
 */
function sendRequest(by: Requester, name: string, check: Check<any[]>, values: any[], agreed = ''): boolean {
  const record = by.recordOf(...values);
  const outcome = check(record, ...values);
  // If there is no record, the activity has ended while its window was open.
  if (!outcome) return record ? false : refuse('activity_over');
  const price = JSON.stringify(outcome);
  if (outcome === true || price === agreed) {
    if (agreed) pauseTaps();
    (by.owner.hall as any)[name](...values);
  } else {
    const { actionMsg, asksAlways, isStillPossible, ...cost } = outcome;
    const key = asksAlways ? undefined : name;
    pay(by, cost, { key, actionMsg }, () => {
      if (!isStillPossible || isStillPossible()) sendRequest(by, name, check, values, price);
    });
  }
  return true;
}

function handleAnswer(by: Requester, answer: Answer<any[]>, values: any[]): void {
  const { error, id = 0, change, event, raisesAlways, onAnswer } = answer;
  const code = error === undefined ? 0 : values[error];
  if (isRefused(code)) return;
  const record = by.recordOf(...values.slice(id));
  const isChanged = !!record && change?.call(by, record, ...values) !== false;
  by.triggerRedTip();
  onAnswer?.call(by, ...values);
  if (!event || !(isChanged || raisesAlways)) return;
  const [raised, data] = typeof event === 'string' ? [event] : event.call(by, ...values);
  App.dispatch(raised, data);
}

// Functions that the tables of several features use

export const always = () => true;
export const whenRoom = () => hasRoom();

export function refuse(msgId: string, ...values: unknown[]): false {
  Prompt.msgId(msgId, ...values);
  return false;
}

export const buying = (item?: { itemColorName: string }): string =>
  Msg.getPHE('common_buy_something', item?.itemColorName ?? '');
