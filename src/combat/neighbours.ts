import { late } from '../data/late';
import { classes } from '../platform/core/classes';
import type { BaseGuise } from '../scene/BaseGuise';
import { BareGuise } from './guises/BareGuise';

/** What fights ask of players and their settings. Where there are none, all is shown and nobody holds a unit. */
interface LocalPlayer {
  readonly rid: number;
  readonly name: string;
  readonly partyName: string;
  readonly titleId: number;
  readonly level: number;
  isTrans: boolean;
  addHero(unit: object): void;
  delHero(unit: object): void;
}

export const localPlayer = () => late<LocalPlayer>('Player');

interface Settings {
  readonly performance: number;
  getSkillAutoState(sceneType: number): boolean;
}

const settings = () => late<Settings>('SettingManager');

/** 1 low, 2 middle, 3 high. */
export const performanceLevel = (): number => settings()?.performance ?? 3;

/** On weak devices the effects of others are hidden. They happen all the same. */
export const showsEffects = (prid: number): boolean =>
  prid && prid === localPlayer()?.rid ? performanceLevel() !== 1 : performanceLevel() === 3;

/** Whether the player's companions may use their skills by themselves in scenes of this type. */
export const usesSkillsByItself = (sceneType: number): boolean =>
  (late<{ isOpen(id: number, showMessage: boolean): boolean }>('NewFunction')?.isOpen(63010, false) ??
    true) &&
  (settings()?.getSkillAutoState(sceneType) ?? true);

interface Sounds {
  playBattleSound(name: string, owner: number): void;
  playVoice(name: string, owner: number): void;
  stopSoundByHashCode(channel: number, owner: number): void;
}

export const sounds = () => late<Sounds>('SoundUtils');

/** Ends the sounds of the fight that a unit, a bullet or an effect plays. */
export const stopBattleSounds = (owner: number): void => sounds()?.stopSoundByHashCode(6, owner);

/** The class that shows a unit; without any display the one that only counts its frames. */
export function guiseOf(name: string): new () => BaseGuise {
  return classes.find<new () => BaseGuise>(name) ?? BareGuise;
}
