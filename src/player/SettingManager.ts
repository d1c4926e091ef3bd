import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { pageSetting } from '#platform/core/bridge';
import { classes, use } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import { runFor } from '#platform/core/remote/answers';
import type { Handles } from '#platform/core/remote/calls';
import { StringUtils } from '#platform/core/StringUtils';
import { RenderUtils } from '#platform/views/RenderUtils';
import { SoundUtils } from '#ui/SoundUtils';
import { XingNengHelp } from '#ui/XingNengHelp';
import type { settingCalls } from './calls';
import { PlayerCom } from './PlayerCom';

/** Types of scenes in which skills aren't used automatically, unless the player has changed this setting. */
const BY_HAND: readonly number[] = [
  SceneType.MAIN_STAGE,
  SceneType.PLOT,
  SceneType.KING_HONOR_ROBOT,
  SceneType.KING_HONOR,
];
const ALL_CHANNELS = -1;
const MAX_PERFORMANCE = 3;

/** Settings that the server stores. */
interface Settings {
  isMute: boolean;
  isAutoResolve: boolean;
  /** Whether skills are used automatically, by the type of the scene. */
  isAutoReleaseSkill: Record<number, boolean>;
  /** Level of graphical detail, from 1 to 3. */
  performance: number;
}

/** Settings of the player. The server stores them, so they apply on all devices. */
export class SettingManager extends PlayerCom implements Handles<typeof settingCalls> {
  static in: SettingManager | undefined;

  private readonly _localSettingObj: Settings = {
    isMute: false,
    isAutoResolve: false,
    isAutoReleaseSkill: {},
    performance: 1,
  };
  /** Values that other features store on the server, by key. */
  private extraData = new Map<string, unknown>();

  override onCreate(): void {
    super.onCreate();
    const model = App.isWxGame && pageSetting('platform')?.getSystemInfo?.()?.model;
    if (model) RenderUtils.runtimeType = runtimeMode(model);
  }

  onPlayerSetup(
    isMute: boolean,
    isAutoResolve: boolean,
    autoSkills: readonly number[],
    handSkills: readonly number[],
    performance: number,
  ): void {
    const settings = this._localSettingObj;
    settings.isMute = isMute;
    // Keeps the sound off if the settings arrive while the game is in the background, for example after a
    // reconnection.
    SoundUtils.setMute(ALL_CHANNELS, isMute || App.isGameHide);
    // Automatic dismantling of equipment requires a month card.
    settings.isAutoResolve = isAutoResolve && this.owner.monthCard_m > 0;
    if (settings.isAutoResolve) use('ResolveCon')?.checkAutoResolve();
    for (const sceneType of autoSkills) settings.isAutoReleaseSkill[sceneType] = true;
    // Some servers send another value instead of this list.
    if (Array.isArray(handSkills))
      for (const sceneType of handSkills) settings.isAutoReleaseSkill[sceneType] = false;
    App.dispatch(Events.settingsSynced);
    settings.performance = limitPerformance(performance);
  }

  /**
   * Sends a changed setting. `text` is a record such as `{value:1}`. The server expects "=" instead of ":".
   */
  setPlayerSetup(key: keyof Settings, text: string): void {
    // The check box doesn't wait for the server, so that the player can undo a tap at once.
    runFor(undefined, () => this.owner.hall.setPlayerSetup(key, text.replaceAll(':', '=')));
  }

  get isMute(): boolean {
    return this._localSettingObj.isMute;
  }
  set isMute(isMute: boolean) {
    this.#send('isMute', { value: Number(isMute) });
    this._localSettingObj.isMute = isMute;
    SoundUtils.setMute(ALL_CHANNELS, isMute);
  }

  getSkillAutoState(sceneType: number): boolean {
    return this._localSettingObj.isAutoReleaseSkill[sceneType] ?? !BY_HAND.includes(sceneType);
  }

  setSkillAutoState(sceneType: number, isAuto: boolean): void {
    this._localSettingObj.isAutoReleaseSkill[sceneType] = isAuto;
    this.#send('isAutoReleaseSkill', { sceneType, value: Number(isAuto) });
    App.dispatch(Events.settingsSynced);
  }

  getIsAutoResolve(): boolean {
    return this._localSettingObj.isAutoResolve;
  }

  setIsAutoResolve(isAuto: boolean): void {
    this._localSettingObj.isAutoResolve = isAuto;
    this.#send('isAutoResolve', { value: Number(isAuto) });
    App.dispatch(Events.autoResolveChanged);
  }

  get performance(): number {
    return this._localSettingObj.performance || MAX_PERFORMANCE;
  }
  set performance(performance: number) {
    if (performance === this.performance) return;
    this._localSettingObj.performance = performance;
    this.#send('performance', { value: performance });
    XingNengHelp.ins.reset();
  }

  getExtraData<T = any>(key: string): T | undefined {
    return this.extraData.get(key) as T | undefined;
  }

  setExtraData(key: string, value: unknown): void {
    this.extraData.set(key, value);
    this.owner.hall.setExtraData(key, JSON.stringify(value));
  }

  /** Replaces all values of `extraData`. `text` is a record whose values are JSON texts. */
  onPlayerExtraData(text: string): void {
    const values = Object.entries(Functor.parse<Record<string, string>>(text) ?? {});
    this.extraData = new Map(values.map(([key, value]) => [key, Functor.parse(value)]));
  }

  #send(key: keyof Settings, record: object): void {
    this.setPlayerSetup(key, StringUtils.formatJson(record));
  }
}

/**
 * Returns the drawing mode of an iPhone: 1 for slow models, which draw no effects in windows, 2 for slightly
 * faster models, and undefined for all others. Returns 0 for other devices.
 */
export function runtimeMode(model: string): number | undefined {
  const [name = '', number = '', size = ''] = model.toLowerCase().split(' ');
  if (name !== 'iphone') return 0;
  const generation = number ? Number(number) : Number.NaN;
  if (generation < 7) return 1;
  if (generation === 7) return size === 'plus' ? 2 : 1;
  return undefined;
}

/** Limits the performance level to what the device can draw. */
function limitPerformance(performance: number): number {
  const mode = RenderUtils.runtimeType;
  if (mode === 1) return 1;
  return mode === 2 && performance === MAX_PERFORMANCE ? 2 : performance;
}

classes.register('com.SettingManager', SettingManager);
