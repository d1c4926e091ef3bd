import type { Words } from '../platform/core/words';

type Plain = Words<'c34 c41 c42 c43 c44 c131 c133 c134 c139 c148 c361'>;

declare module '../platform/core/App' {
  interface AppEvents extends Record<Plain, undefined> {
    c29: { rid: number; eid: number; now: number; old: number };
    c40: { rid: number; targetRid: number };
    c135: { wave: number };
    c136: { oldVal: number };
    c137: { oldVal: number };
    /** All damage that a guild has done to its boss, and the ranking of it. */
    c359: number;
    c360: readonly any[];
  }
}
