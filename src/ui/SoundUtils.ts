import { ConstD } from '#data/ConstD';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import type { Handler } from '#platform/core/Listeners';
import { SoundPlayer } from '#platform/engine/sound/SoundPlayer';

/** Channels with their number, the maximum number of simultaneous sounds, and the folder of their files. */
const CHANNELS = {
  system: { id: 1, limit: 1, url: ConstD.getSystemSoundUrl },
  ui: { id: 2, limit: 2, url: ConstD.getUISoundUrl },
  music: { id: 3, limit: 1, url: ConstD.getBgmMusicUrl },
  plot: { id: 4, limit: 1, url: ConstD.getPlotSoundUrl },
  voice: { id: 5, limit: 1, url: ConstD.getRoleVoiceUrl },
  battle: { id: 6, limit: 3, url: ConstD.getBattleSoundUrl },
} as const;

type Channel = keyof typeof CHANNELS;
type Name = string | undefined;

/**
 * Plays sounds by name on six channels. Each sound has the number of an owner, by which it can be stopped.
 * Muted channels play nothing.
 */
export class SoundUtils {
  static readonly volumeRateConst = 0.4;
  static readonly #volumeMap = new Map<number, number>();
  static #volumeRate = 1;

  /** Not used by the client itself. */
  static playSystemSound(name: Name, owner: number, loop = false): void {
    play('system', name, owner, loop, true);
  }

  static playUISound(name: Name, owner: number, loop = false): void {
    play('ui', name, owner, loop, false);
  }

  static playBGM(name: Name, owner: number, loop = true, fade = 1): void {
    play('music', name, owner, loop, true, fade);
  }

  /** Loads music while a scene is loading, so that it doesn't delay the first frames. */
  static prepareBGM(name: Name): void {
    const { id, url } = CHANNELS.music;
    if (url(name) && !SoundUtils.getMute(id)) SoundPlayer.prepare(url(name));
  }

  /**
   * Plays the recording of a line in a plot. Without a recording, the callback runs at once. On a muted
   * channel, it never runs.
   */
  static playPlotSound(name: Name, owner: number, loop = false, fade = 0, callback?: Handler): void {
    if (!play('plot', name, owner, loop, true, fade, callback)) callback?.();
  }

  static playVoice(name: Name, owner: number): void {
    play('voice', name, owner, false, true);
  }

  static playBattleSound(name: Name, owner: number): void {
    if (CHANNELS.battle.url(name).includes('.')) play('battle', name, owner);
  }

  /** Not used by the client itself. */
  static stopSystemSound(name: Name, owner: number, fade = 0): void {
    stop('system', name, owner, fade);
  }

  /** Not used by the client itself. */
  static stopUISound(name: Name, owner: number, fade = 0): void {
    stop('ui', name, owner, fade);
  }

  static stopBGM(name: Name, owner: number, fade = 1): void {
    stop('music', name, owner, fade);
  }

  /** Not used by the client itself. */
  static stopPlotSound(name: Name, owner: number, fade = 0, callsBack = false): void {
    stop('plot', name, owner, fade, callsBack);
  }

  /** Not used by the client itself. */
  static stopVoice(name: Name, owner: number): void {
    stop('voice', name, owner);
  }

  /** Not used by the client itself. */
  static stopBattleSound(name: Name, owner: number): void {
    stop('battle', name, owner);
  }

  static stopSoundByHashCode(channel: number, owner: number): void {
    SoundPlayer.unregisterHashCodeSound(channel, owner);
  }

  /** Factor for the volumes of all channels. */
  static get volumeRate(): number {
    return SoundUtils.#volumeRate;
  }
  static set volumeRate(value: number) {
    if (value === SoundUtils.#volumeRate) return;
    SoundUtils.#volumeRate = value;
    for (const { id } of Object.values(CHANNELS)) SoundUtils.setVolume(id, SoundUtils.getVolume(id));
  }

  static getVolume(channel: number): number {
    return SoundUtils.#volumeMap.get(channel) ?? 1;
  }

  static setVolume(channel: number, volume: number): void {
    SoundUtils.#volumeMap.set(channel, volume);
    SoundPlayer.getPlayer(channel).setVolume(volume * SoundUtils.#volumeRate, undefined, 1);
  }

  static getMute(channel: number): boolean {
    return SoundPlayer.getPlayer(channel).mute;
  }

  /** Mutes a channel, or all channels if `channel` is negative. Muted music starts again with the next scene. */
  static setMute(channel = -1, mute = true, fade = 0.5): void {
    for (const { id } of Object.values(CHANNELS)) {
      if (channel < 0 || channel === id) SoundPlayer.getPlayer(id).setMute(mute, fade);
    }
    if (!mute && (channel < 0 || channel === CHANNELS.music.id)) use('SceneManager')?.playAllBGM();
  }

  static initialize(): void {
    App.addL(App.APPEVENT_PAUSE, SoundUtils.onAppPause);
    App.addL(App.APPEVENT_RESUME, SoundUtils.onAppResume);
    for (const { id, limit } of Object.values(CHANNELS)) SoundPlayer.setChannelLimitCount(id, limit);
  }

  /**
   * Mutes all sounds in the background. Some hosts don't report the return, so the next tap also restores the
   * sound.
   */
  static onAppPause(): void {
    App.stage?.addListener('tap', SoundUtils.onAppResume);
    SoundUtils.setMute(-1, true);
  }

  static onAppResume(): void {
    App.stage?.removeListener('tap', SoundUtils.onAppResume);
    SoundUtils.setMute(-1, Boolean(use('SettingManager')?.isMute));
  }
}

/** Returns false if the name has no file. */
function play(channel: Channel, name: Name, owner: number, ...options: unknown[]): boolean {
  const { id, url } = CHANNELS[channel];
  if (SoundUtils.getMute(id)) return true;
  const address = url(name);
  if (address) (SoundPlayer.registerSound as Handler)(id, address, owner, ...options);
  return Boolean(address);
}

function stop(channel: Channel, name: Name, owner: number, fade?: number, callsBack?: boolean): void {
  const { id, url } = CHANNELS[channel];
  const address = url(name);
  if (address) SoundPlayer.unregisterSound(id, address, owner, fade, callsBack);
}

classes.register('com.SoundUtils', SoundUtils);
