import { classes } from '#platform/core/classes';
import type { Handler } from '#platform/core/Listeners';
import { Resource } from '#platform/resources/Resource';
import { audioContext } from './audio';
import { Sound } from './Sound';
import { MUSIC, SoundChannel } from './SoundChannel';

/** Plays sound files in numbered channels. Each sound has an owner, which can stop it. */
export class SoundPlayer {
  static readonly #channels = new Map<number, SoundChannel>();

  /**
   * Prepares the audio output. Called at the start, so that the first touch can enable sound, as browsers
   * require.
   */
  static initialize(): void {
    audioContext();
  }

  /** Loads and decodes a sound in advance, because decoding music takes several frames. */
  static prepare(url: string): void {
    const decode = (data: ArrayBuffer | undefined) => {
      if (data) void Sound.of(data).decode();
    };
    Resource.at(url, 'sound').ask(decode, MUSIC);
  }

  static getPlayer(channel: number): SoundChannel {
    let player = SoundPlayer.#channels.get(channel);
    if (!player) {
      player = new SoundChannel();
      SoundPlayer.#channels.set(channel, player);
    }
    return player;
  }

  static setChannelLimitCount(channel: number, count: number): void {
    SoundPlayer.getPlayer(channel).limit = count;
  }

  /**
   * Plays a sound. If the channel is full and `replace` is true, the oldest sound stops. If `replace` is false, the new
   * sound is skipped. `fade` is the duration of the fade-in and fade-out in seconds. The callback runs at the end, even
   * if the file is missing.
   */
  static registerSound(
    channel: number,
    url: string,
    owner: number,
    loop = false,
    replace = false,
    fade = 0,
    endCallback?: Handler | null,
  ): void {
    SoundPlayer.getPlayer(channel).play(url, owner, loop, replace, fade, endCallback ?? undefined);
  }

  /** Stops a sound. With `callsBack`, its end callback is called. */
  static unregisterSound(channel: number, url: string, owner: number, fade = 0, callsBack = false): void {
    SoundPlayer.getPlayer(channel).stop(owner, url, fade, callsBack);
  }

  static unregisterHashCodeSound(channel: number, owner: number): void {
    SoundPlayer.getPlayer(channel).stop(owner);
  }
}

classes.register('core.SoundPlayer', SoundPlayer);
