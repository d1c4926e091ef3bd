import { use } from '#platform/core/classes';
import { ownRid } from './ownRid';

export const PerformanceLevel = { LOW: 1, MEDIUM: 2, HIGH: 3 } as const;

/** Returns the performance level that the player has selected. */
export const performanceLevel = (): number => use('SettingManager')?.performance ?? PerformanceLevel.HIGH;

/** Returns whether the effects of a player's units are visible. Hidden effects still trigger their events. */
export const showsEffects = (prid: number): boolean =>
  prid && prid === ownRid()
    ? performanceLevel() !== PerformanceLevel.LOW
    : performanceLevel() === PerformanceLevel.HIGH;
