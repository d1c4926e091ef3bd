import { classes } from '#platform/core/classes';
import type { Handler } from '#platform/core/Listeners';
import { Resource } from '#platform/resources/Resource';
import { audioContext } from './audio';
import { Sound } from './Sound';
import { MUSIC, SoundChannel } from './SoundChannel';

/** Plays sound files in numbered channels, for owners who can stop them. */
export class SoundPlayer {
  private static readonly channels = new Map<number, SoundChannel>();

  /** Once, at the start: from then on the first touch gives sound. */
  static initialize(): void {
    audioContext();
  }

  /** Loads and decodes a sound that will play soon. The end of decoding a piece of music takes several frames. */
  static prepare(url: string): void {
    Resource.at(url, 'sound').ask(data => data && Sound.of(data).decode(), MUSIC);
  }

  static getPlayer(channel: number): SoundChannel {
    let player = SoundPlayer.channels.get(channel);
    if (!player) SoundPlayer.channels.set(channel, (player = new SoundChannel()));
    return player;
  }

  static setChannelLimitCount(channel: number, count: number): void {
    SoundPlayer.getPlayer(channel).limit = count;
  }

  /**
   * On a full channel `replace` drops the oldest sound; without it the new one is skipped. `fade` is the time, in
   * seconds, in which the one comes and the other goes. The callback hears the end of a sound, also of a missing one.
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

  /** With `tells` the end callback runs all the same. */
  static unregisterSound(channel: number, url: string, owner: number, fade = 0, tells = false): void {
    SoundPlayer.getPlayer(channel).stop(owner, url, fade, tells);
  }

  static unregisterHashCodeSound(channel: number, owner: number): void {
    SoundPlayer.getPlayer(channel).stop(owner);
  }
}

classes.register('core.SoundPlayer', SoundPlayer);
