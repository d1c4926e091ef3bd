import { Texture } from 'pixi.js';
import { engineTime } from '../core/clock';
import { Listeners } from '../core/Listeners';
import { GameLog, guarded } from '../core/log';
import { fetchFile } from './fetchFile';
import { type Making, makers, type ResKind } from './makers';
import { Picture } from './Picture';
import { needsUpload, uploadAhead } from './uploads';

/** Receives the content, or undefined if the file can't be loaded. */
export type Arrival = (content: any) => unknown;

interface Waiting {
  readonly arrival: Arrival;
}

/** A running load of a file. The priority is the highest one of all requests for the file. */
interface Load {
  readonly abort: AbortController;
  priority: number;
  /** Functions that release the other files that the resource needs, for example the picture of a sprite sheet. */
  readonly parts: (() => void)[];
}

/** A picture counts as visible if it was drawn within the last `JUST_NOW` milliseconds. */
const JUST_NOW = 2000;

/** Milliseconds that small pictures stay longer than others, because windows with icons are often opened again. */
const ICONS_STAY = 600_000;

/** All known resources, by kind and path. */
const resources = new Map<string, Resource>();
/** Content of freed pictures that may still be visible. */
const freed = new WeakMap<Picture, unknown>();

function pictureOf(content: unknown): Picture | undefined {
  const texture = content instanceof Map ? content.values().next().value : content;
  return texture instanceof Texture && texture.source instanceof Picture ? texture.source : undefined;
}

/** Returns the picture of the content if it isn't on the graphics card yet. */
function pictureToUpload(content: unknown): Picture | undefined {
  const picture = pictureOf(content);
  return picture && needsUpload(picture) ? picture : undefined;
}

/**
 * A file that is loaded as a certain kind. All requests share the same load. A picture is uploaded to the graphics
 * card before the callbacks run, so that drawing it doesn't delay a frame.
 */
export class Resource {
  /** Listeners that are called for each file that can't be loaded. `url` in their argument is the path of the file. */
  static readonly errors = new Listeners();

  /** The loaded content, or undefined. */
  content: any = undefined;
  #usedAt = engineTime();
  /** Number of calls of `keep` that have not been released. */
  #keepers = 0;
  #load: Load | undefined;
  #parts: readonly (() => void)[] = [];
  #waiting: Waiting[] = [];
  /** Requests whose content is loaded, but whose callbacks haven't run yet. */
  #answered: Waiting[] = [];
  #picture: WeakRef<Picture> | undefined;

  private constructor(
    readonly path: string,
    readonly kind: ResKind,
    private readonly name: string,
  ) {}

  /** Returns the resource for a file, or creates it. */
  static at(path: string, kind: ResKind, name = ''): Resource {
    const key = `${kind} ${path}`;
    let resource = resources.get(key);
    if (!resource) {
      resource = new Resource(path, kind, name);
      resources.set(key, resource);
    }
    return resource;
  }

  static contentAt(path: string, kind: ResKind): any {
    return resources.get(`${kind} ${path}`)?.content;
  }

  /** Number of known resources. Used to find memory leaks. */
  static get count(): number {
    return resources.size;
  }

  /** Frees resources that are not kept and were not requested after `since`, unless their path is in `spared`. */
  static freeUnused(since: number, spared: ReadonlySet<string>): void {
    for (const [key, resource] of resources) {
      const usedAt = resource.#usedAt + (pictureOf(resource.content)?.isSmall ? ICONS_STAY : 0);
      if (usedAt <= since && !spared.has(resource.path)) resource.free();
      if (resource.#isGone) resources.delete(key);
    }
  }

  /** Uploads all pictures to a new WebGL context. Otherwise characters would flicker at the start of each action. */
  static uploadAll(): void {
    for (const { content } of resources.values()) {
      const picture = pictureToUpload(content);
      if (picture) void uploadAhead(picture, false);
    }
  }

  /**
   * Loads the file and calls back exactly once, before returning if the content is available. A file that failed
   * before is loaded again. The returned function cancels the request and calls back without content.
   */
  ask(arrival: Arrival, priority = 0): () => void {
    this.#usedAt = engineTime();
    if (this.content === undefined && !this.#load) {
      const shown = this.#stillShown();
      if (!pictureToUpload(shown)) this.#setContent(shown);
    }
    if (this.content !== undefined) {
      guarded(arrival, undefined, this.content);
      return () => {};
    }
    const waiting = { arrival };
    this.#waiting.push(waiting);
    if (this.#load) this.#load.priority = Math.max(this.#load.priority, priority);
    else void this.#start(priority);
    return () => this.#giveUp(waiting);
  }

  /** Works like `ask`, but also keeps the content until the returned function is called. */
  keep(arrival: Arrival = () => {}, priority = 0): () => void {
    this.#keepers++;
    const giveUp = this.ask(arrival, priority);
    let kept = true;
    return () => {
      if (!kept) return;
      kept = false;
      this.#keepers--;
      this.#usedAt = engineTime();
      giveUp();
    };
  }

  /**
   * Drops the content, unless it is kept. Pictures are not destroyed: a picture that is still visible remains usable,
   * and is reused if it is requested again.
   */
  free(): void {
    // Fonts stay, because texts can look them up by name at any time.
    if (this.#keepers || this.#load || this.kind === 'font') return;
    const picture = pictureOf(this.content);
    if (picture) {
      freed.set(picture, this.content);
      this.#picture = new WeakRef(picture);
      picture.autoGarbageCollect = true;
      // Removes a picture that isn't visible from the graphics card. PixiJS would only do so later.
      if (performance.now() - picture._gcLastUsed > JUST_NOW) picture.unload();
    }
    this.content = undefined;
    for (const release of this.#parts) release();
    this.#parts = [];
  }

  #setContent(content: unknown): void {
    this.content = content;
    const picture = pictureOf(content);
    if (picture) picture.autoGarbageCollect = false;
  }

  get #isGone(): boolean {
    return !this.#keepers && !this.#load && this.content === undefined && !this.#stillShown();
  }

  /** Returns the content if it was freed, but its picture still exists. */
  #stillShown(): unknown {
    const picture = this.#picture?.deref();
    return picture && !picture.destroyed ? freed.get(picture) : undefined;
  }

  #giveUp(waiting: Waiting): void {
    const list = [this.#waiting, this.#answered].find(each => each.includes(waiting));
    if (!list) return;
    list.splice(list.indexOf(waiting), 1);
    if (this.#load && !this.#waiting.length) {
      const { abort, parts } = this.#load;
      this.#load = undefined;
      abort.abort();
      for (const release of parts) release();
    }
    guarded(waiting.arrival, undefined, undefined);
  }

  async #start(priority: number): Promise<void> {
    const load: Load = { abort: new AbortController(), priority, parts: [] };
    this.#load = load;
    let content: unknown;
    let failure: unknown;
    try {
      content = this.#stillShown() ?? (await makers[this.kind](this.#making(load))) ?? undefined;
      const picture = pictureToUpload(content);
      if (picture) await uploadAhead(picture, false, load);
    } catch (reason) {
      failure = reason;
    }
    // The load was cancelled, and another one may have started.
    if (load !== this.#load) return;

    this.#load = undefined;
    this.#setContent(content);
    this.#usedAt = engineTime();
    this.#answered = this.#waiting;
    this.#waiting = [];
    if (content === undefined) {
      for (const release of load.parts) release();
      GameLog.warning(`Can't load ${this.path}`, failure);
      Resource.errors.emit([{ url: this.path }]);
    } else this.#parts = load.parts;
    while (this.#answered.length) guarded(this.#answered.shift()!.arrival, undefined, content);
  }

  #making(load: Load): Making {
    const { path, name } = this;
    return {
      path,
      name,
      read: as => fetchFile(path, load, load.abort, as),
      part: (path, kind) =>
        new Promise((resolve, reject) => {
          load.abort.signal.throwIfAborted();
          const arrived = (content: unknown) =>
            content === undefined
              ? reject(new Error(`Can't load ${path}, which ${this.path} needs`))
              : resolve(content);
          load.parts.push(Resource.at(path, kind).keep(arrived, load.priority));
        }),
    };
  }
}
