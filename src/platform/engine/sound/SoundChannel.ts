import type { Handler } from '#platform/core/Listeners';
import { guarded } from '#platform/core/log';
import { Resource } from '#platform/resources/Resource';
import { audioContext, fadeTo } from './audio';
import { type PlayingSound, Sound } from './Sound';

interface Entry {
  readonly url: string;
  readonly owner: number;
  readonly loop: boolean;
  readonly onEnd: Handler | undefined;
  playing?: PlayingSound;
  release?: () => void;
}

/** Loading priority of music. It is low, because music files are large and pictures are more important. */
export const MUSIC = -1;

/** A group of sounds with a common volume and a maximum number of simultaneous sounds. */
export class SoundChannel {
  /** Maximum number of simultaneous sounds. */
  limit = 1;
  mute = false;
  #volume = 1;
  #output: GainNode | undefined;
  /** Current sounds, starting with the oldest. */
  #entries: Entry[] = [];

  /** Changes the volume of all sounds in the channel within `seconds`. `_sound` is ignored. */
  setVolume(volume: number, _sound?: undefined, seconds = 0): void {
    this.#volume = volume;
    this.#apply(seconds);
  }

  setMute(flag: boolean, seconds = 0.5): void {
    this.mute = flag;
    this.#apply(seconds);
  }

  play(
    url: string,
    owner: number,
    loop: boolean,
    replace: boolean,
    fade: number,
    onEnd: Handler | undefined,
  ): void {
    // Music that is already playing continues.
    if (loop && this.#entries.some(entry => entry.loop && entry.url === url && entry.owner === owner)) return;
    if (this.#entries.length >= this.limit) {
      if (!replace) return;
      this.#stop(this.#entries[0], fade, true);
    }
    const entry: Entry = { url, owner, loop, onEnd };
    this.#entries.push(entry);
    entry.release = Resource.at(url, 'sound').keep(
      (data: ArrayBuffer | undefined) => {
        if (!this.#entries.includes(entry)) return;
        if (!data) {
          this.#stop(entry, 0, true);
          return;
        }
        entry.playing = Sound.of(data).play(0, loop ? 0 : 1, {
          output: this.#ensureOutput(),
          fade,
          onEnd: () => this.#stop(entry, 0, true),
        });
      },
      loop ? MUSIC : 0,
    );
  }

  /**
   * Stops all sounds of an owner, or only the one with the given address. With `callsBack`, their `onEnd` is called.
   */
  stop(owner: number, url?: string, fade = 0, callsBack = false): void {
    for (const entry of [...this.#entries]) {
      if (entry.owner === owner && (url === undefined || entry.url === url))
        this.#stop(entry, fade, callsBack);
    }
  }

  #stop(entry: Entry, fade: number, callsBack: boolean): void {
    const index = this.#entries.indexOf(entry);
    if (index < 0) return;
    this.#entries.splice(index, 1);
    entry.playing?.stop(fade);
    entry.release?.();
    if (callsBack && entry.onEnd) guarded(entry.onEnd, undefined);
  }

  #ensureOutput(): GainNode | undefined {
    const context = audioContext();
    if (!this.#output && context) {
      this.#output = context.createGain();
      this.#output.connect(context.destination);
      this.#apply(0);
    }
    return this.#output;
  }

  #apply(seconds: number): void {
    if (this.#output) fadeTo(this.#output, this.mute ? 0 : this.#volume, seconds);
  }
}
