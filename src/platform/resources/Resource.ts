import { Texture } from 'pixi.js';
import { engineTime } from '../core/clock';
import { Listeners } from '../core/Listeners';
import { GameLog, guarded } from '../core/log';
import { fetchFile } from './fetchFile';
import { type Making, makers, type ResKind } from './makers';
import { Picture } from './Picture';
import { needsUpload, uploadAhead } from './uploads';

/** Gets the content, or nothing when the file can't be had. */
export type Arrival = (content: any) => unknown;

interface Waiting {
  readonly arrival: Arrival;
}

/** An attempt to load. Its priority rises with that of the askers. */
interface Load {
  readonly abort: AbortController;
  priority: number;
  /** What lets go the other files that belong to this one. */
  readonly parts: (() => void)[];
}

/** Milliseconds since a picture was last drawn within which it counts as still on the screen. */
const JUST_NOW = 2000;

/** Icons are small, and windows with them are opened again and again: so much longer they stay. */
const ICONS_STAY = 600_000;

/** What somebody asked for lately. */
const shelf = new Map<string, Resource>();
/** What pictures belong to that may still be on the screen though nobody keeps their file. */
const freed = new WeakMap<Picture, unknown>();

function pictureOf(content: unknown): Picture | undefined {
  const texture = content instanceof Map ? content.values().next().value : content;
  return texture instanceof Texture && texture.source instanceof Picture ? texture.source : undefined;
}

/** The picture, while it isn't on the graphics card. */
function pictureToUpload(content: unknown): Picture | undefined {
  const picture = pictureOf(content);
  return picture && needsUpload(picture) ? picture : undefined;
}

/**
 * A file read as one kind: loaded once for all who ask, and kept while somebody wants it kept. A picture is on the
 * graphics card when it arrives, and stays there until it is freed: no frame has to wait for it.
 */
export class Resource {
  /** Hear the path of each file that can't be had. */
  static readonly errors = new Listeners();

  /** What is loaded now. */
  content: any = undefined;
  #usedAt = engineTime();
  #keepers = 0;
  #load: Load | undefined = undefined;
  #parts: readonly (() => void)[] = [];
  #waiting: Waiting[] = [];
  /** Those who are being told right now. */
  #told: Waiting[] = [];
  #picture: WeakRef<Picture> | undefined = undefined;

  private constructor(
    readonly path: string,
    readonly kind: ResKind,
    private readonly name: string,
  ) {}

  /** The one resource of this file, made when it is first asked for. */
  static at(path: string, kind: ResKind, name = ''): Resource {
    const key = `${kind} ${path}`;
    let resource = shelf.get(key);
    if (!resource) shelf.set(key, (resource = new Resource(path, kind, name)));
    return resource;
  }

  static contentAt(path: string, kind: ResKind): any {
    return shelf.get(`${kind} ${path}`)?.content;
  }

  /** How many files are known now, for whoever looks for a leak. */
  static get count(): number {
    return shelf.size;
  }

  /** Frees what nobody keeps and nobody has asked for since that time, but never the spared paths. */
  static freeUnused(since: number, spared: ReadonlySet<string>): void {
    for (const [key, resource] of shelf) {
      const usedAt = resource.#usedAt + (pictureOf(resource.content)?.isSmall ? ICONS_STAY : 0);
      if (usedAt <= since && !spared.has(resource.path)) resource.free();
      if (resource.#isGone) shelf.delete(key);
    }
  }

  /** For a new WebGL context. Left until they are drawn, figures would blink at the start of each action. */
  static uploadAll(): void {
    for (const { content } of shelf.values()) {
      const picture = pictureToUpload(content);
      if (picture) void uploadAhead(picture, false);
    }
  }

  /**
   * Calls back exactly once; at once when the content is here. A file that failed is asked for again. The
   * function returned gives up: then the callback hears at once that nothing comes.
   */
  ask(arrival: Arrival, priority = 0): () => void {
    this.#usedAt = engineTime();
    if (this.content === undefined && !this.#load) {
      const shown = this.#stillShown();
      if (!pictureToUpload(shown)) this.#take(shown);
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

  /** The same, and keeps the content until the function returned is called. */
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
   * Forgets the content unless somebody keeps it. Nothing is destroyed: a picture that is still on the screen
   * stays whole, and is found again when somebody asks for it.
   */
  free(): void {
    // Texts look for their font by its name, at any time.
    if (this.#keepers || this.#load || this.kind === 'font') return;
    const picture = pictureOf(this.content);
    if (picture) {
      freed.set(picture, this.content);
      this.#picture = new WeakRef(picture);
      picture.autoGarbageCollect = true;
      // The graphics card would hold it for another minute, and the pixels with it.
      if (performance.now() - picture._gcLastUsed > JUST_NOW) picture.unload();
    }
    this.content = undefined;
    for (const release of this.#parts) release();
    this.#parts = [];
  }

  #take(content: unknown): void {
    this.content = content;
    const picture = pictureOf(content);
    if (picture) picture.autoGarbageCollect = false;
  }

  get #isGone(): boolean {
    return !this.#keepers && !this.#load && this.content === undefined && !this.#stillShown();
  }

  #stillShown(): unknown {
    const picture = this.#picture?.deref();
    return picture && !picture.destroyed ? freed.get(picture) : undefined;
  }

  #giveUp(waiting: Waiting): void {
    const list = [this.#waiting, this.#told].find(each => each.includes(waiting));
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
    // Given up meanwhile, and perhaps asked for anew.
    if (load !== this.#load) return;

    this.#load = undefined;
    this.#take(content);
    this.#usedAt = engineTime();
    this.#told = this.#waiting;
    this.#waiting = [];
    if (content === undefined) {
      for (const release of load.parts) release();
      GameLog.warning(`Can't load ${this.path}`, failure);
      Resource.errors.emit([{ url: this.path }]);
    } else this.#parts = load.parts;
    while (this.#told.length) guarded(this.#told.shift()!.arrival, undefined, content);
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
            content === undefined ? reject(new Error(`It needs ${path}`)) : resolve(content);
          load.parts.push(Resource.at(path, kind).keep(arrived, load.priority));
        }),
    };
  }
}
