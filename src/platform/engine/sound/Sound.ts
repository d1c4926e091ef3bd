import { classes } from '#platform/core/classes';
import { GameLog, guarded } from '#platform/core/log';
import { audioContext, fadeTo } from './audio';

export interface SoundOptions {
  /** Audio node that receives the sound. By default it is the speaker. */
  output?: AudioNode;
  /** Duration of the fade-in in seconds. */
  fade?: number;
  /** Called once at the end, even if the sound was muted or couldn't be played. Not called after `stop`. */
  onEnd?: () => unknown;
}

/** A loaded sound file. */
export class Sound {
  static readonly #made = new WeakMap<ArrayBuffer, Sound>();
  #decoded: Promise<AudioBuffer | undefined> | undefined;

  constructor(private readonly data: ArrayBuffer) {}

  /** Returns the sound for a file's content. It is decoded when it is first played, or by `decode`. */
  static of(data: ArrayBuffer): Sound {
    let sound = Sound.#made.get(data);
    if (!sound) {
      sound = new Sound(data);
      Sound.#made.set(data, sound);
    }
    return sound;
  }

  /** Plays the sound from `start` (in seconds), `loops` times. With 0 loops, it repeats forever. */
  play(start = 0, loops = 1, options: SoundOptions = {}): PlayingSound {
    return new PlayingSound(this.decode(), start, loops, options);
  }

  decode(): Promise<AudioBuffer | undefined> {
    // Uses a copy, because decoding makes the data unusable.
    this.#decoded ??= Promise.resolve(audioContext()?.decodeAudioData(this.data.slice(0))).catch(failure => {
      GameLog.warning("Can't decode a sound", failure);
      return undefined;
    });
    return this.#decoded;
  }
}

export class PlayingSound {
  #volume = 1;
  #stopped = false;
  #source: AudioBufferSourceNode | undefined;
  #gain: GainNode | undefined;
  #timer: ReturnType<typeof setTimeout> | undefined;

  constructor(
    decoded: Promise<AudioBuffer | undefined>,
    start: number,
    loops: number,
    private readonly options: SoundOptions,
  ) {
    void decoded.then(buffer => this.#begin(buffer, start, loops));
  }

  /** Unused in this project, but kept for extensions. */
  get volume(): number {
    return this.#volume;
  }
  set volume(value: number) {
    this.#volume = value;
    if (this.#gain) fadeTo(this.#gain, value);
  }

  stop(fade = 0): void {
    if (this.#stopped) return;
    this.#stopped = true;
    clearTimeout(this.#timer);
    if (!this.#gain) return;
    if (fade > 0) fadeTo(this.#gain, 0, fade);
    this.#source!.stop(this.#gain.context.currentTime + Math.max(0, fade));
  }

  #begin(buffer: AudioBuffer | undefined, start: number, loops: number): void {
    if (this.#stopped) return;
    const context = audioContext();
    if (!buffer || !context) {
      this.#end();
      return;
    }
    const gain = context.createGain();
    const source = context.createBufferSource();
    this.#gain = gain;
    this.#source = source;
    source.buffer = buffer;
    source.loop = loops !== 1;
    gain.gain.value = this.options.fade ? 0 : this.#volume;
    if (this.options.fade) fadeTo(gain, this.#volume, this.options.fade);
    source.connect(gain).connect(this.options.output ?? context.destination);
    source.onended = () => gain.disconnect();
    source.start(0, start);
    // Uses a timer, because `onended` isn't raised while the audio context is suspended.
    if (loops > 0) this.#timer = setTimeout(() => this.#end(), (buffer.duration * loops - start) * 1000);
  }

  #end(): void {
    this.stop();
    if (this.options.onEnd) guarded(this.options.onEnd, undefined);
  }
}

classes.register('core.Sound', Sound);
