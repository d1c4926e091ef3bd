/*
 * Adds the events of fights to the app's event map, which assigns to each event key the type of
 * its data; `undefined` stands for an event without data. Contains only types, so it has no effect
 * at run time.
 */
import type * as Events from '#framework/events';
import type { Combo } from './Combo';

/**
 * Extends the existing `AppEvents` interface instead of replacing the module, because the imports
 * above make this file a module itself. The keys must be constants with a literal or unique symbol
 * type, otherwise the compiler rejects them here.
 */
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.heroDied]: { eid: number; rid: number };
    [Events.comboGrew]: { combo: Combo };
    [Events.comboEnded]: undefined;
    [Events.skillUsed]: { skillId: number; eid: number };
    [Events.transformWaitChanged]: { eid: number; rid: number };
    [Events.transformKindChanged]: { eid: number; rid: number };
    [Events.transformed]: { eid: number; rid: number };
    [Events.serverSkillsChanged]: { eid: number; rid: number };
    [Events.skillCooling]: { eid: number; skillId: number };
    [Events.petEntered]: { eid: number };
    [Events.petLeft]: { eid: number };
    [Events.spiritEntered]: { eid: number };
    [Events.spiritLeft]: { eid: number };
    [Events.periEntered]: { eid: number };
    [Events.periLeft]: { eid: number };
    [Events.stoicEntered]: { eid: number };
    [Events.stoicLeft]: { eid: number };
    [Events.avatarEntered]: { eid: number };
    [Events.avatarLeft]: { eid: number };
    [Events.bossRageChanged]: undefined;
  }
}
