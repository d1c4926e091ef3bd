import type { AppEvents } from './App';
import type { Classes } from './classes';

/** The events that reach the `command` of a class: `npm run check` lists them in `src/classes.d.ts`. */
// biome-ignore lint/suspicious/noEmptyInterface: filled from elsewhere
export interface Heard {}

type Hearer = keyof Heard & keyof Classes;

/** What its `command` takes. */
type Wanted<K extends Hearer> = Classes[K] extends abstract new (
  ...args: any
) => { command(code: any, data: infer D): unknown }
  ? NonNullable<D>
  : never;
type Carried<K extends Hearer> = NonNullable<AppEvents[Heard[K]]>;
type FieldOf<E, F> = E extends unknown ? (F extends keyof E ? E[F] : never) : never;

/** What none of the events carries. Each may carry other fields, so one that fits is enough. */
type Lacking<W, E> = [Extract<E, W>] extends [never]
  ? W extends object
    ? {
        [F in keyof W]-?: [FieldOf<E, F>] extends [never] ? F : [FieldOf<E, F>] extends [W[F]] ? never : F;
      }[keyof W]
    : W
  : never;

type Misheard = {
  [K in Hearer]: [Lacking<Wanted<K>, Carried<K>>] extends [never]
    ? never
    : `${K}.command: ${Lacking<Wanted<K>, Carried<K>> & string}`;
}[Hearer];

true satisfies [Misheard] extends [never] ? true : { 'No event of its commands carries this': Misheard };
