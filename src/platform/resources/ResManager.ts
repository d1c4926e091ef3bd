import { CConst } from '../core/CConst';
import { classes, use } from '../core/classes';
import { guarded } from '../core/log';
import { StringUtils } from '../core/StringUtils';
import { fetchFile, network, type VersionController } from './fetchFile';
import type { ResKind, Sheet } from './makers';
import { Resource } from './Resource';

/** Content of "default.res.json". Paths are relative to the resource root. */
export interface ResConfig {
  /** Names of items, by group. */
  readonly groups: Readonly<Record<string, readonly string[]>>;
  /** Path and kind by name. The kind can be left out if it follows from the path's extension. */
  readonly items: Readonly<Record<string, string | { readonly path: string; readonly kind: ResKind }>>;
  /** Alternative names, mostly for parts of sprite sheets: "star" for "ui_common_json#star". */
  readonly aliases?: Readonly<Record<string, string>>;
}

/** Priority of files that load after all others. */
const LAST = -3;

/** Returns the kind of resource for a path. A folder is an animation. */
function kindOf(path: string): ResKind {
  const extension = StringUtils.getExt(path);
  if (path.endsWith('/')) return 'animation';
  return extension === 'fnt' ? 'font' : CConst.getLoadType(extension);
}

/** A resource with a name. */
export class ResItem {
  constructor(
    readonly name: string,
    readonly path: string,
    readonly kind: ResKind,
  ) {}

  get resource(): Resource {
    return Resource.at(this.path, this.kind, this.name);
  }

  /** The loaded content, or undefined. */
  get content(): any {
    return usable(Resource.contentAt(this.path, this.kind));
  }
}

/**
 * Converts loaded content for its users. Returns the given part of a sprite sheet, or a playable sound for the bytes of a
 * sound file. Other content stays unchanged.
 */
function usable(content: any, part?: string): any {
  if (part !== undefined) return (content as Sheet | undefined)?.get(part);
  return content instanceof ArrayBuffer ? (use('Sound')?.of(content) ?? content) : content;
}

type LoadErrorListener = (event: { url: string }) => unknown;

/** Receives the progress while a group is loading. Failed files count as done. */
export interface LoadReporter {
  onProgress(current: number, total: number): void;
}

/** Loads files by name, group and address. Simultaneous requests for a file share the same load. */
export class ResManager {
  /** If true, missing pictures are replaced by placeholders with their name. */
  static placeholders = false;

  static #items = new Map<string, ResItem>();
  static #aliases = new Map<string, string>();
  static #itemsOf = new Map<string, ResItem[]>();
  /** For each loaded group, functions that release its files. */
  static readonly #kept = new Map<string, (() => void)[]>();

  /** Maximum number of parallel loads. */
  static get maxLoads(): number {
    return network.queue.limit;
  }
  static set maxLoads(value: number) {
    network.queue.limit = value;
  }

  /** Sets the object that translates the address of every file. Returns the result of its `init`. */
  static setVersionController(controller: VersionController): Promise<unknown> {
    network.versions = controller;
    return controller.init();
  }

  /**
   * Listens to "itemLoadError", which is raised for each file that can't be loaded. Unused in this project, but kept for
   * extensions.
   */
  static addListener(_type: 'itemLoadError', fn: LoadErrorListener, owner?: unknown): void {
    Resource.errors.add(fn, owner);
  }

  /** Unused in this project, but kept for extensions. */
  static removeListener(_type: 'itemLoadError', fn: LoadErrorListener, owner?: unknown): void {
    Resource.errors.remove(fn, owner);
  }

  /** Loads the names of resources and groups. If the file is missing, files can only be loaded by address. */
  static loadConfig(file: string, root = ''): Promise<void> {
    return new Promise(resolve => {
      Resource.at(root + file, 'json').ask(config => {
        if (config) guarded(ResManager.#readConfig, undefined, config, root);
        resolve();
      });
    });
  }

  static #readConfig({ groups, items, aliases = {} }: ResConfig, root: string): void {
    ResManager.#items = new Map(
      Object.entries(items).map(([name, item]) => {
        const { path, kind } = typeof item === 'string' ? { path: item, kind: kindOf(item) } : item;
        return [name, new ResItem(name, root + path, kind)];
      }),
    );
    ResManager.#aliases = new Map(Object.entries(aliases));
    ResManager.#itemsOf = new Map(
      Object.entries(groups).map(([group, names]) => [
        group,
        names.flatMap(name => ResManager.#items.get(name) ?? []),
      ]),
    );
  }

  static has(name: string): boolean {
    return ResManager.find(name) !== undefined;
  }

  /** Returns the full name for an alias, for example "ui_common_json#star" for "star". */
  static alias(name: string): string | undefined {
    return ResManager.#aliases.get(name);
  }

  /** Returns the loaded content, or undefined. */
  static content(name: string): any {
    const found = ResManager.find(name);
    return found && usable(Resource.contentAt(found.item.path, found.item.kind), found.part);
  }

  /**
   * Loads a resource by name. Calls back exactly once, before returning if it is already loaded. The content is
   * undefined if the resource doesn't exist or can't be loaded.
   */
  static load(
    name: string,
    fn: (content: any, name: string) => unknown,
    owner?: unknown,
    priority = 0,
  ): void {
    const found = ResManager.find(name);
    if (found)
      found.item.resource.ask(content => fn.call(owner, usable(content, found.part), name), priority);
    else guarded(fn, owner, undefined, name);
  }

  /** Works like `load`, but with an address. By default, the kind follows from the extension. */
  static loadUrl(
    url: string,
    fn: (content: any, url: string) => unknown,
    owner?: unknown,
    kind: ResKind = kindOf(url),
    priority = 0,
  ): void {
    Resource.at(url, kind).ask(content => fn.call(owner, usable(content), url), priority);
  }

  /**
   * Finds the item for a name or alias. For "sheet#part" and "sheet.part", returns the sheet and the name of
   * the part.
   */
  static find(name: string): { readonly item: ResItem; readonly part?: string } | undefined {
    const full = ResManager.#aliases.get(name) ?? name;
    const whole = ResManager.#items.get(full);
    if (whole) return { item: whole };
    for (const mark of ['#', '.']) {
      const end = full.indexOf(mark);
      const item = ResManager.#items.get(full.slice(0, Math.max(end, 0)));
      if (item?.kind === 'sheet') return { item, part: full.slice(end + 1) };
    }
    return undefined;
  }

  static groups(): { readonly name: string; readonly items: readonly ResItem[] }[] {
    return Array.from(ResManager.#itemsOf, ([name, items]) => ({ name, items }));
  }

  /** Returns the items of a group in their configured order. */
  static groupItems(group: string): readonly ResItem[] {
    return ResManager.#itemsOf.get(group) ?? [];
  }

  /** Loads a group and keeps it until `releaseGroup`. Resolves when each file has been loaded or has failed. */
  static loadGroup(name: string, priority = 0, reporter?: LoadReporter): Promise<void> {
    const items = ResManager.groupItems(name);
    const isKept = ResManager.#kept.has(name);
    const releases: (() => void)[] = [];
    if (!isKept) ResManager.#kept.set(name, releases);
    return new Promise(resolve => {
      let done = 0;
      const arrived = () => {
        done++;
        if (reporter) guarded(reporter.onProgress, reporter, done, items.length);
        if (done === items.length) resolve();
      };
      for (const { resource } of items) {
        if (isKept) resource.ask(arrived, priority);
        else releases.push(resource.keep(arrived, priority));
      }
      if (!items.length) resolve();
    });
  }

  /**
   * Downloads a group into the browser's cache, with the lowest priority and without decoding the files. Ignores failures,
   * because the files are requested again when they are needed.
   */
  static async fetchFiles(group: string): Promise<void> {
    const bring = ({ path }: { path: string }) =>
      fetchFile(path, { priority: LAST }, new AbortController(), all => all.blob()).catch(() => {});
    await Promise.all(ResManager.groupItems(group).map(bring));
  }

  /** Cancels the loading of a group, and frees its files unless they are used elsewhere. */
  static releaseGroup(name: string): void {
    for (const release of ResManager.#kept.get(name) ?? []) release();
    ResManager.#kept.delete(name);
    for (const { resource } of ResManager.groupItems(name)) resource.free();
  }
}

classes.register('core.ResManager', ResManager);
