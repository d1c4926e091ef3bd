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

/** Its files are by far the largest: whatever is to be seen loads before. */
export const MUSIC = -1;

/** Sounds of one sort, with a volume of their own and a limit to how many are heard at once. */
export class SoundChannel {
  limit = 1;
  mute = false;
  #volume = 1;
  #output: GainNode | undefined = undefined;
  /** The oldest first. */
  #entries: Entry[] = [];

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
    // Music that is asked for again goes on.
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

  /** Stops the sounds of an owner, or one of them; `tells` runs their end callbacks. */
  stop(owner: number, url?: string, fade = 0, tells = false): void {
    for (const entry of [...this.#entries]) {
      if (entry.owner === owner && (url === undefined || entry.url === url)) this.#stop(entry, fade, tells);
    }
  }

  #stop(entry: Entry, fade: number, tells: boolean): void {
    const index = this.#entries.indexOf(entry);
    if (index < 0) return;
    this.#entries.splice(index, 1);
    entry.playing?.stop(fade);
    entry.release?.();
    if (tells && entry.onEnd) guarded(entry.onEnd, undefined);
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
