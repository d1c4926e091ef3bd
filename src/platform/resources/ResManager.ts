import { CConst } from '../core/CConst';
import { classes, use } from '../core/classes';
import type { Handler } from '../core/Listeners';
import { guarded } from '../core/log';
import { StringUtils } from '../core/StringUtils';
import { fetchFile, network, type VersionController } from './fetchFile';
import type { ResKind, Sheet } from './makers';
import { Resource } from './Resource';

/** What "default.res.json" holds. Paths count from the resource root. */
export interface ResConfig {
  /** Names of items, by group. */
  readonly groups: Readonly<Record<string, readonly string[]>>;
  /** A path alone serves where its ending tells the kind. */
  readonly items: Readonly<Record<string, string | { readonly path: string; readonly kind: ResKind }>>;
  /** Other names, above all short ones for parts of sheets: "star" for "ui_common_json#star". */
  readonly aliases?: Readonly<Record<string, string>>;
}

/** Behind all else. */
const LAST = -3;

/** What a path's ending tells; a folder is an animation. */
function kindOf(path: string): ResKind {
  const extension = StringUtils.getExt(path);
  if (path.endsWith('/')) return 'animation';
  return extension === 'fnt' ? 'font' : CConst.getLoadType(extension);
}

/** A resource that has a name. */
export class ResItem {
  constructor(
    readonly name: string,
    readonly path: string,
    readonly kind: ResKind,
  ) {}

  get resource(): Resource {
    return Resource.at(this.path, this.kind, this.name);
  }

  /** What is loaded now. */
  get content(): any {
    return inUse(Resource.contentAt(this.path, this.kind));
  }
}

/** A part of a sheet; a sound ready to play. */
function inUse(content: any, part?: string): any {
  if (part !== undefined) return (content as Sheet | undefined)?.get(part);
  return content instanceof ArrayBuffer ? (use('Sound')?.of(content) ?? content) : content;
}

/** Hears how many files of a group are done, the failed ones included. */
export interface LoadReporter {
  onProgress(current: number, total: number): void;
}

/** Loads files by name, by group and by address; each only once, however many ask. */
export class ResManager {
  /** Shows labelled pictures in place of missing ones. */
  static placeholders = false;

  private static items = new Map<string, ResItem>();
  private static aliases = new Map<string, string>();
  private static itemsOf = new Map<string, ResItem[]>();
  /** For each loaded group, what lets its files go. */
  private static readonly kept = new Map<string, (() => void)[]>();

  static get maxLoads(): number {
    return network.queue.limit;
  }
  static set maxLoads(value: number) {
    network.queue.limit = value;
  }

  /** It is asked for the address of every file from now on. The promise is the one of its `init`. */
  static setVersionController(controller: VersionController): Promise<unknown> {
    network.versions = controller;
    return controller.init();
  }

  static addListener(type: 'itemLoadError', fn: (event: { url: string }) => unknown, owner?: unknown): void;
  static addListener(_type: string, fn: Handler, owner?: unknown): void {
    Resource.errors.add(fn, owner);
  }

  static removeListener(
    type: 'itemLoadError',
    fn: (event: { url: string }) => unknown,
    owner?: unknown,
  ): void;
  static removeListener(_type: string, fn: Handler, owner?: unknown): void {
    Resource.errors.remove(fn, owner);
  }

  // Names

  /** Without the file nothing has a name; addresses still load. */
  static loadConfig(file: string, root = ''): Promise<void> {
    return new Promise(resolve => {
      Resource.at(root + file, 'json').ask(config => {
        if (config) guarded(ResManager.readConfig, undefined, config, root);
        resolve();
      });
    });
  }

  private static readConfig({ groups, items, aliases = {} }: ResConfig, root: string): void {
    ResManager.items = new Map(
      Object.entries(items).map(([name, item]) => {
        const { path, kind } = typeof item === 'string' ? { path: item, kind: kindOf(item) } : item;
        return [name, new ResItem(name, root + path, kind)];
      }),
    );
    ResManager.aliases = new Map(Object.entries(aliases));
    ResManager.itemsOf = new Map(
      Object.entries(groups).map(([group, names]) => [
        group,
        names.flatMap(name => ResManager.items.get(name) ?? []),
      ]),
    );
  }

  static has(name: string): boolean {
    return ResManager.find(name) !== undefined;
  }

  /** What a short name stands for, for example "ui_common_json#star". */
  static alias(name: string): string | undefined {
    return ResManager.aliases.get(name);
  }

  /** What is loaded now. */
  static content(name: string): any {
    const found = ResManager.find(name);
    return found && inUse(Resource.contentAt(found.item.path, found.item.kind), found.part);
  }

  /** Calls back once with the content and the name, at once when it is loaded; with nothing when there is none. */
  static load(
    name: string,
    fn: (content: any, name: string) => unknown,
    owner?: unknown,
    priority = 0,
  ): void {
    const found = ResManager.find(name);
    if (found) found.item.resource.ask(content => fn.call(owner, inUse(content, found.part), name), priority);
    else guarded(fn, owner, undefined, name);
  }

  /** The same by address. Without a kind its ending tells it. */
  static loadUrl(
    url: string,
    fn: (content: any, url: string) => unknown,
    owner?: unknown,
    kind: ResKind = kindOf(url),
    priority = 0,
  ): void {
    Resource.at(url, kind).ask(content => fn.call(owner, inUse(content), url), priority);
  }

  /** The item that a name leads to: of "sheet#part" and "sheet_json.part" the sheet, and the part beside it. */
  static find(name: string): { readonly item: ResItem; readonly part?: string } | undefined {
    const full = ResManager.aliases.get(name) ?? name;
    const whole = ResManager.items.get(full);
    if (whole) return { item: whole };
    for (const mark of ['#', '.']) {
      const end = full.indexOf(mark);
      const item = ResManager.items.get(full.slice(0, Math.max(end, 0)));
      if (item?.kind === 'sheet') return { item, part: full.slice(end + 1) };
    }
    return undefined;
  }

  // Groups

  static groups(): { readonly name: string; readonly items: readonly ResItem[] }[] {
    return Array.from(ResManager.itemsOf, ([name, items]) => ({ name, items }));
  }

  /** In their order; an item that could not be loaded has no content. */
  static groupItems(group: string): readonly ResItem[] {
    return ResManager.itemsOf.get(group) ?? [];
  }

  /** Ends when every file has arrived or failed. They stay until the group is released. */
  static loadGroup(name: string, priority = 0, reporter?: LoadReporter): Promise<void> {
    const items = ResManager.groupItems(name);
    const isKept = ResManager.kept.has(name);
    const releases: (() => void)[] = [];
    if (!isKept) ResManager.kept.set(name, releases);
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

  /** Whenever nothing else is to be loaded. It doesn't stay if nobody uses it. */
  static fetchAhead(group: string): void {
    for (const { resource } of ResManager.groupItems(group)) resource.ask(() => {}, -1);
  }

  /** Only brings the files nearer: the browser keeps them, and nothing is decoded that may never be seen. */
  static async fetchFiles(group: string): Promise<void> {
    const bring = ({ path }: { path: string }) =>
      fetchFile(path, { priority: LAST }, new AbortController(), all => all.blob()).catch(() => {});
    await Promise.all([...ResManager.groupItems(group)].map(bring));
  }

  /** Frees at once what nobody else holds. A load under way ends. */
  static releaseGroup(name: string): void {
    for (const release of ResManager.kept.get(name) ?? []) release();
    ResManager.kept.delete(name);
    for (const { resource } of ResManager.groupItems(name)) resource.free();
  }
}

classes.register('core.ResManager', ResManager);
