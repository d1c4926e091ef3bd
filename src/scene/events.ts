import type * as Events from '#framework/events';
import type { Struct } from '#platform/core/remote/calls';
import type { Goal } from './cities/NormalAI';

declare module '#platform/core/App' {
  interface AppEvents {
    [Events.roomTimeChanged]: undefined;
    [Events.cityAgentAdded]: undefined;
    [Events.cityAgentRemoved]: undefined;
    [Events.npcAdded]: undefined;
    [Events.npcRemoved]: undefined;
    [Events.roomPowerChanged]: undefined;
    [Events.bossCalled]: undefined;
    [Events.mapEntered]: undefined;
    [Events.unitAdded]: undefined;
    [Events.nextStageLoaded]: undefined;
    [Events.teamLoading]: undefined;
    [Events.bossOwnerChanged]: undefined;
    [Events.walkEnded]: { target: Goal | undefined };
    /** `now` and `old` are the health as a fraction of the maximum, from 0 to 1. */
    [Events.cityHealthChanged]: { rid: number; eid: number; now: number; old: number };
    [Events.teamSlotChanged]: { rid: number; eid: number; now: number; old: number };
    [Events.targetChanged]: { rid: number; targetRid: number };
    [Events.waveChanged]: { wave: number };
    [Events.monstersCounted]: { oldVal: number };
    [Events.monstersKilled]: { oldVal: number };
    /** Total damage that the guild has caused. */
    [Events.guildDamageChanged]: number;
    /** `value` is the role ID of the player who is collecting something from the NPC, or 0. */
    [Events.npcHolderChanged]: { npcId: number; value: number };
    /** `value` is the health as a fraction of the maximum, from 0 to 1. */
    [Events.npcHealthChanged]: { npcId: number; value: number };
    [Events.bossRankingChanged]: readonly Struct<'RRoomRankInfo'>[];
    /**
     * Kind of the buff that the player has bought. Undefined if the event was raised because a hero has died.
     */
    [Events.bossRoomChanged]: number | undefined;
  }
}
