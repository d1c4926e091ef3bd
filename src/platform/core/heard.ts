import type { AppEvents } from './App';
import type { Classes } from './classes';

/**
 * Names of the events for which the `command` method of each class is called. `npm run check` generates the members in
 * `src/classes.d.ts`.
 */
// biome-ignore lint/suspicious/noEmptyInterface: filled from elsewhere
export interface Heard {}

type Listener = keyof Heard & keyof Classes;

/** Type of the data that the `command` method of a class expects. */
type CommandData<K extends Listener> = Classes[K] extends abstract new (
  ...args: any
) => { command(code: any, data: infer D): unknown }
  ? NonNullable<D>
  : never;
type EventData<K extends Listener> = NonNullable<AppEvents[Heard[K]]>;
type FieldOf<E, F> = E extends unknown ? (F extends keyof E ? E[F] : never) : never;

/** Fields that the `command` method of a class expects, but that no event in `commands` provides with the same type. */
type MissingFields<W, E> = [Extract<E, W>] extends [never]
  ? W extends object
    ? {
        [F in keyof W]-?: [FieldOf<E, F>] extends [never] ? F : [FieldOf<E, F>] extends [W[F]] ? never : F;
      }[keyof W]
    : W
  : never;

type Mismatched = {
  [K in Listener]: [MissingFields<CommandData<K>, EventData<K>>] extends [never]
    ? never
    : `${K}.command: ${MissingFields<CommandData<K>, EventData<K>> & string}`;
}[Listener];

true satisfies [Mismatched] extends [never]
  ? true
  : { 'No event in `commands` provides this field': Mismatched };
