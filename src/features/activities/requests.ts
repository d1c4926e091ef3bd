import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import type { Call, CallList, Handles } from '#platform/core/remote/calls';
import { hasRoom } from '#player/bag/hasRoom';
import type { Player } from '#player/Player';
import { type CostInfo, pay } from '#ui/common/pay';

// Activities ask and hear much, and nearly all of it goes one way. So each request and each answer is a row in the
// `requests.ts` of its feature, and its component gets an operation of that name. The order of their values stands
// in `calls.ts`.

type Texts<L extends CallList, R extends 'hall' | 'client'> = L['spec'] extends { readonly [K in R]: infer T }
  ? T
  : unknown;
type Values<T> = T extends string ? Parameters<Call<T>> : never;

/** The component that a row works for. */
export interface Requester {
  readonly hashCode: number;
  readonly owner: Player;
  /** The record of the activity that these values name first. */
  recordOf(...names: number[]): any;
  triggerRedTip(): void;
  addOnceTimer(seconds: number, run: () => unknown): number;
}

/** What must be paid before the request goes out. */
export interface Price extends CostInfo {
  /** Names the deed, behind the question. */
  readonly actionMsg?: string;
  /** The player is asked each time. */
  readonly asksAlways?: boolean;
  /** A last look, once he has agreed. */
  readonly isStillFine?: () => boolean;
}

/** Whether a request may go out: it says itself why not. What it costs is asked for first. */
type Ask<V extends readonly unknown[]> = (record: any, ...values: V) => boolean | undefined | Price;

export type Asks<L extends CallList> = {
  readonly [K in keyof Texts<L, 'hall'>]?: Ask<Values<Texts<L, 'hall'>[K]>>;
};

/** The operations that come from them. They tell whether the request went out, or waits for the player's word. */
type Asking<L extends CallList> = {
  readonly [K in keyof Texts<L, 'hall'>]: (...values: Values<Texts<L, 'hall'>[K]>) => boolean;
};

/** All that such a list of calls gives to its component. */
export type OperationsOf<L extends CallList> = Handles<L> & Asking<L>;

interface Answer<V extends readonly unknown[]> {
  /** The place of the code that refuses. It is shown, and nothing else happens. */
  readonly error?: number;
  /** The place of the activity's id. */
  readonly id?: number;
  /** What it changes; false when there was nothing to change. */
  change?(this: Requester, record: any, ...values: V): unknown;
  /** Raised when something has changed. */
  readonly event?: string | ((this: Requester, ...values: V) => readonly [code: string, data: unknown]);
  /** Raised also without such an activity. */
  readonly isAlwaysHeard?: boolean;
  /** What else follows, with or without one. */
  heard?(this: Requester, ...values: V): unknown;
}

export type Answers<L extends CallList> = {
  readonly [K in keyof Texts<L, 'client'>]?: Answer<Values<Texts<L, 'client'>[K]>>;
};

type AnyTable = Readonly<Record<string, unknown>>;

/** Gives a component its operations. Those that it has written out itself stay. */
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
  // Its window may still be open.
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

/** Asking for a red point again costs next to nothing, so every answer does. */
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

// What many rows say

export const freely = () => true;
export const whenRoom = () => hasRoom();

export function refuse(msgId: string, ...values: unknown[]): false {
  Prompt.msgId(msgId, ...values);
  return false;
}

export const buying = (item: { itemColorName: string } | undefined): string =>
  Msg.getPHE('common_buy_something', item?.itemColorName ?? '');
