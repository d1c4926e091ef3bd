import { Feature } from '#data/features';
import { classes } from '#platform/core/classes';
import { NewFunction } from '#player/functions/NewFunction';
import { Player } from '#player/Player';
import { SettingManager } from '#player/SettingManager';
import type { BaseGuise } from '#scene/BaseGuise';
import { SoundUtils } from '#ui/SoundUtils';
import { BareGuise } from './guises/BareGuise';

export const PerformanceLevel = { LOW: 1, MEDIUM: 2, HIGH: 3 } as const;

/** Returns the performance level that the player has selected. */
export const performanceLevel = (): number => SettingManager.in?.performance ?? PerformanceLevel.HIGH;

/** Returns whether the effects of a player's units are visible. Hidden effects still trigger their events. */
export const showsEffects = (prid: number): boolean =>
  prid && prid === Player.in?.rid
    ? performanceLevel() !== PerformanceLevel.LOW
    : performanceLevel() === PerformanceLevel.HIGH;

/** Returns whether the player's units use their skills automatically in scenes of this type. */
export const usesSkillsByItself = (sceneType: number): boolean =>
  NewFunction.isOpen(Feature.AUTOMATIC_SKILLS, false) &&
  (SettingManager.in?.getSkillAutoState(sceneType) ?? true);

/** Stops the battle sounds of a unit, bullet or effect. */
export const stopBattleSounds = (owner: number): void => SoundUtils.stopSoundByHashCode(6, owner);

/** Returns the class with this name, which displays a unit. If nothing is displayed, returns `BareGuise`. */
export function guiseOf(name: string): new () => BaseGuise {
  return classes.find<new () => BaseGuise>(name) ?? BareGuise;
}
