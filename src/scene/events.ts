import type { Struct } from '#platform/core/remote/calls';
import type { Words } from '#platform/core/words';
import type { Goal } from './cities/NormalAI';

type Plain = Words<'c34 c41 c42 c43 c44 c131 c133 c134 c139 c148 c361 c364'>;

declare module '#platform/core/App' {
  interface AppEvents extends Record<Plain, undefined> {
    /** A walk in a city has ended or was interrupted. */
    c21: { target: Goal | undefined };
    /** Health in a city, from 0 to 1. */
    c28: { rid: number; eid: number; now: number; old: number };
    c29: { rid: number; eid: number; now: number; old: number };
    c40: { rid: number; targetRid: number };
    c135: { wave: number };
    c136: { oldVal: number };
    c137: { oldVal: number };
    /** Total damage that a guild has done to its boss. */
    c359: number;
    /** Holder of an NPC, and its health from 0 to 1. */
    c185: { npcId: number; value: number };
    c186: { npcId: number; value: number };
    c360: readonly Struct<'RRoomRankInfo'>[];
    /** All of the player's heroes in a boss room are dead, or have received a buff of this kind. */
    c366: number | undefined;
  }
}
