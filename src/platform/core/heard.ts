import type { AppEvents, EventCode } from './App';

type Event<C extends string> = C extends EventCode ? [code: C, data: AppEvents[C]] : [code: C, data: unknown];

/**
 * Parameters of the method `command`: the code and the data of an event in `commands`. After a comparison of the code,
 * the compiler knows the type of the data. If `commands` contains strings such as `'wished'`, it needs `as const`.
 */
export type Heard<T extends { readonly commands: readonly string[] }> = Event<T['commands'][number]>;

/** Codes of the events with data of type `D`, for base classes whose subclasses have different `commands`. */
export type EventWith<D> = { [C in EventCode]: AppEvents[C] extends D ? C : never }[EventCode];
