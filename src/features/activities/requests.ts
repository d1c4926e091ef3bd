import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import type { Call, CallList, Handles } from '#platform/core/remote/calls';
import { hasRoom } from '#player/bag/hasRoom';
import type { Player } from '#player/Player';
import { type CostInfo, pay } from '#ui/common/pay';

// Most requests and answers of activities need no code of their own. Each of them is a row in its feature's
// `requests.ts`, from which the component gets a method of that name. `calls.ts` has the order of the arguments.

type Texts<L extends CallList, R extends 'hall' | 'client'> = L['spec'] extends { readonly [K in R]: infer T }
  ? T
  : unknown;
type Values<T> = T extends string ? Parameters<Call<T>> : never;

/** Component whose methods are built from the rows. */
export interface Requester {
  readonly hashCode: number;
  readonly owner: Player;
  /** Returns the record of the activity that the first arguments identify. */
  recordOf(...names: number[]): any;
  triggerRedTip(): void;
  addOnceTimer(seconds: number, run: () => unknown): number;
}

/** Price to pay before the request is sent. */
export interface Price extends CostInfo {
  /** Text after the question. */
  readonly actionMsg?: string;
  /** The question has no "Don't ask again". */
  readonly asksAlways?: boolean;
  /** Called after the player has agreed. The request is only sent if this returns true. */
  readonly isStillFine?: () => boolean;
}

/** Returns true to send the request, false after telling the reason, or a price to be paid first. */
type Ask<V extends readonly unknown[]> = (record: any, ...values: V) => boolean | undefined | Price;

export type Asks<L extends CallList> = {
  readonly [K in keyof Texts<L, 'hall'>]?: Ask<Values<Texts<L, 'hall'>[K]>>;
};

/** Requests as methods. They return true if the request was sent or waits for the player's consent. */
type Asking<L extends CallList> = {
  readonly [K in keyof Texts<L, 'hall'>]: (...values: Values<Texts<L, 'hall'>[K]>) => boolean;
};

/** Methods of a component for a list of calls. */
export type OperationsOf<L extends CallList> = Handles<L> & Asking<L>;

interface Answer<V extends readonly unknown[]> {
  /** Position of the error code. A code other than 0 is shown, and ends the handling. */
  readonly error?: number;
  /** Position of the activity's ID; 0 by default. */
  readonly id?: number;
  /** Updates the record. Returns false if nothing has changed. */
  change?(this: Requester, record: any, ...values: V): unknown;
  /** Event to raise after a change. */
  readonly event?: string | ((this: Requester, ...values: V) => readonly [code: string, data: unknown]);
  /** The event is raised without a change, too. */
  readonly isAlwaysHeard?: boolean;
  /** Called for each answer without an error. */
  heard?(this: Requester, ...values: V): unknown;
}

export type Answers<L extends CallList> = {
  readonly [K in keyof Texts<L, 'client'>]?: Answer<Values<Texts<L, 'client'>[K]>>;
};

type AnyTable = Readonly<Record<string, unknown>>;

/** Adds the methods to a component. Methods that the class has itself are kept. */
export function install(
  type: { prototype: any },
  asks: readonly AnyTable[],
  answers: readonly AnyTable[],
): void {
  const add = (name: string, operation: (this: Requester, ...values: any[]) => unknown) => {
    if (!Object.hasOwn(type.prototype, name)) type.prototype[name] = operation;
  };
  for (const [name, ask] of asks.flatMap(table => Object.entries(table))) {
    add(name, function (...values) {
      return request(this, name, ask as Ask<any[]>, values);
    });
  }
  for (const [name, answer] of answers.flatMap(table => Object.entries(table))) {
    add(name, function (...values) {
      hear(this, answer as Answer<any[]>, values);
    });
  }
}

function request(by: Requester, name: string, ask: Ask<any[]>, values: any[]): boolean {
  const record = by.recordOf(...values);
  const outcome = ask(record, ...values);
  // The activity has ended, but its window may still be open.
  if (!outcome) return record ? false : refuse('activity_over');
  const send = () => (by.owner.hall as any)[name](...values);
  if (outcome === true) send();
  else {
    const { actionMsg, asksAlways, isStillFine, ...cost } = outcome;
    const key = asksAlways ? undefined : name;
    pay(by, cost, { key, actionMsg }, () => (isStillFine?.() ?? true) && send());
  }
  return true;
}

function hear(by: Requester, answer: Answer<any[]>, values: any[]): void {
  const { error, id = 0, change, event, isAlwaysHeard, heard } = answer;
  const code = error === undefined ? 0 : values[error];
  if (isRefused(code)) return;
  const record = by.recordOf(...values.slice(id));
  const isChanged = !!record && change?.call(by, record, ...values) !== false;
  by.triggerRedTip();
  heard?.call(by, ...values);
  if (!event || !(isChanged || isAlwaysHeard)) return;
  const [raised, data] = typeof event === 'string' ? [event] : event.call(by, ...values);
  App.dispatch(raised, data);
}

// Shared by many rows

export const freely = () => true;
export const whenRoom = () => hasRoom();

export function refuse(msgId: string, ...values: unknown[]): false {
  Prompt.msgId(msgId, ...values);
  return false;
}

export const buying = (item: { itemColorName: string } | undefined): string =>
  Msg.getPHE('common_buy_something', item?.itemColorName ?? '');
