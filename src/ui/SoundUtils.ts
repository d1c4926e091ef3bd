import { ConstD } from '#data/ConstD';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import type { Handler } from '#platform/core/Listeners';
import { SoundPlayer } from '#platform/engine/sound/SoundPlayer';

/** Channels: ID, maximum number of simultaneous sounds, and function that returns the address of a sound. */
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
type Options = [loop?: boolean, replace?: boolean, fade?: number, callback?: Handler];

/**
 * Plays sounds by name on six channels. `owner` is the `hashCode` of the object that plays a sound. The same
 * number is needed to stop the sound. Muted channels play nothing.
 */
export class SoundUtils {
  static readonly volumeRateConst = 0.4;
  static readonly #volumeMap = new Map<number, number>();
  static #volumeRate = 1;

  /** Unused in this project, but kept for extensions. */
  static playSystemSound(name: Name, owner: number, loop = false): void {
    play('system', name, owner, loop, true);
  }

  static playUISound(name: Name, owner: number, loop = false): void {
    play('ui', name, owner, loop);
  }

  static playBGM(name: Name, owner: number, loop = true, fade = 1): void {
    play('music', name, owner, loop, true, fade);
  }

  /** Starts to load the music of a scene together with the scene, so that the music doesn't delay the first frames. */
  static prepareBGM(name: Name): void {
    const address = CHANNELS.music.url(name);
    if (address && !SoundUtils.getMute(CHANNELS.music.id)) SoundPlayer.prepare(address);
  }

  /**
   * Plays the recording of a spoken text in a plot, then calls `callback`. If there is no recording, `callback` is
   * called immediately. If the channel is muted, `callback` is never called.
   */
  static playPlotSound(name: Name, owner: number, loop = false, fade = 0, callback?: Handler): void {
    if (!play('plot', name, owner, loop, true, fade, callback)) callback?.();
  }

  static playVoice(name: Name, owner: number): void {
    play('voice', name, owner, false, true);
  }

  static playBattleSound(name: Name, owner: number): void {
    play('battle', name, owner);
  }

  /** Unused in this project, but kept for extensions. */
  static stopSystemSound(name: Name, owner: number, fade = 0): void {
    stop('system', name, owner, fade);
  }

  /** Unused in this project, but kept for extensions. */
  static stopUISound(name: Name, owner: number, fade = 0): void {
    stop('ui', name, owner, fade);
  }

  static stopBGM(name: Name, owner: number, fade = 1): void {
    stop('music', name, owner, fade);
  }

  /** Unused in this project, but kept for extensions. */
  static stopPlotSound(name: Name, owner: number, fade = 0, callsBack = false): void {
    stop('plot', name, owner, fade, callsBack);
  }

  /** Unused in this project, but kept for extensions. */
  static stopVoice(name: Name, owner: number): void {
    stop('voice', name, owner);
  }

  /** Unused in this project, but kept for extensions. */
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

  /**
   * Mutes or unmutes a channel, or all channels if `channel` is negative. When music is unmuted, the music of
   * the home city or of the current scene starts.
   */
  static setMute(channel = -1, mute = true, fade = 0.5): void {
    for (const { id } of Object.values(CHANNELS)) {
      if (channel < 0 || channel === id) SoundPlayer.getPlayer(id).setMute(mute, fade);
    }
    if (mute || (channel >= 0 && channel !== CHANNELS.music.id)) return;
    const city = use('UI')?.getUI('HomeCityView');
    if (city) city.playBGM();
    else use('SceneManager')?.playAllBGM();
  }

  static initialize(): void {
    App.addL(App.APPEVENT_PAUSE, SoundUtils.onAppPause);
    App.addL(App.APPEVENT_RESUME, SoundUtils.onAppResume);
    for (const { id, limit } of Object.values(CHANNELS)) SoundPlayer.setChannelLimitCount(id, limit);
  }

  /**
   * Mutes all sounds while the game is in the background. Some hosts don't report when the game returns, so
   * the next tap also switches the sounds on.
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

/** Plays a sound. Returns false if there is no sound file for the name, but always true if the channel is muted. */
function play(channel: Channel, name: Name, owner: number, ...options: Options): boolean {
  const { id, url } = CHANNELS[channel];
  if (SoundUtils.getMute(id)) return true;
  const address = url(name);
  if (address) SoundPlayer.registerSound(id, address, owner, ...options);
  return Boolean(address);
}

function stop(channel: Channel, name: Name, owner: number, fade?: number, callsBack?: boolean): void {
  const { id, url } = CHANNELS[channel];
  const address = url(name);
  if (address) SoundPlayer.unregisterSound(id, address, owner, fade, callsBack);
}

classes.register('com.SoundUtils', SoundUtils);
