import { Feature } from '#data/features';
import { classes } from '#platform/core/classes';
import { NewFunction } from '#player/functions/NewFunction';
import { SettingManager } from '#player/SettingManager';
import type { BaseGuise } from '#scene/BaseGuise';
import { BATTLE_CHANNEL } from '#scene/constants';
import { SoundUtils } from '#ui/SoundUtils';
import { BareGuise } from './guises/BareGuise';

/** Returns whether the player's units use their skills automatically in scenes of this type. */
export const usesSkillsByItself = (sceneType: number): boolean =>
  NewFunction.isOpen(Feature.AUTOMATIC_SKILLS, false) &&
  (SettingManager.in?.getSkillAutoState(sceneType) ?? true);

/** Stops the battle sounds of a unit, bullet or effect. */
export const stopBattleSounds = (owner: number): void =>
  SoundUtils.stopSoundByHashCode(BATTLE_CHANNEL, owner);

/** Returns the class with this name, which displays a unit. If nothing is displayed, returns `BareGuise`. */
export function guiseOf(name: string): new () => BaseGuise {
  return classes.find<new () => BaseGuise>(name) ?? BareGuise;
}
