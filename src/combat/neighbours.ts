import { classes, use } from '#platform/core/classes';
import type { BaseGuise } from '#scene/BaseGuise';
import { BareGuise } from './guises/BareGuise';

// What fights ask of the player's settings. Where there are none, all is shown.

/** 1 low, 2 middle, 3 high. */
export const performanceLevel = (): number => use('SettingManager')?.performance ?? 3;

/** On weak devices the effects of others are hidden. They happen all the same. */
export const showsEffects = (prid: number): boolean =>
  prid && prid === use('Player')?.rid ? performanceLevel() !== 1 : performanceLevel() === 3;

/** Whether the player's companions may use their skills by themselves in scenes of this type. */
export const usesSkillsByItself = (sceneType: number): boolean =>
  (use('NewFunction')?.isOpen(63010, false) ?? true) &&
  (use('SettingManager')?.getSkillAutoState(sceneType) ?? true);

/** Ends the sounds of the fight that a unit, a bullet or an effect plays. */
export const stopBattleSounds = (owner: number): void => use('SoundUtils')?.stopSoundByHashCode(6, owner);

/** The class that shows a unit; without any display the one that only counts its frames. */
export function guiseOf(name: string): new () => BaseGuise {
  return classes.find<new () => BaseGuise>(name) ?? BareGuise;
}
