import { classes } from '../core/classes';
import { addTick } from '../core/frame';
import { ResManager } from './ResManager';
import { Resource } from './Resource';

interface Use {
  /** Number of uses by each owner, because a view can show a picture in several places. */
  readonly owners: Map<number, number>;
  /** Functions that release the resources. */
  readonly releases: (() => void)[];
}

/** Milliseconds after which unused resources are freed. */
const PATIENCE = 30_000;
/** Milliseconds between two searches for unused resources. */
const INTERVAL = 10_000;

/** Counts the users of pictures and resource groups, and frees resources that have been unused for a while. */
export class GCManager {
  /** Resource groups that are never freed. */
  static readonly residents: readonly string[] = [
    'preload',
    'ui_common',
    'att_currency01',
    'op01',
    'ui_homeCity',
  ];
  static readonly #uses = new Map<string, Use>();
  static #lastUpdate = 0;

  /**
   * Loads a resource group, a single resource by name or a picture by address, and keeps it until `unuse` is called.
   */
  static use(owner: number, source: unknown): void {
    if (typeof source !== 'string' || !source) return;
    let use = GCManager.#uses.get(source);
    if (!use) {
      use = { owners: new Map(), releases: resourcesOf(source).map(resource => resource.keep()) };
      GCManager.#uses.set(source, use);
    }
    use.owners.set(owner, (use.owners.get(owner) ?? 0) + 1);
  }

  /** Ends one use of the source by this owner. Has no effect if the owner doesn't use it. */
  static unuse(owner: number, source: unknown): void {
    const use = GCManager.#uses.get(source as string);
    const times = use?.owners.get(owner);
    if (!use || !times) return;
    if (times > 1) use.owners.set(owner, times - 1);
    else use.owners.delete(owner);
    if (use.owners.size) return;
    GCManager.#uses.delete(source as string);
    for (const release of use.releases) release();
  }

  /** Frees unused resources. */
  static update(now: number): void {
    if (now - GCManager.#lastUpdate < INTERVAL) return;
    GCManager.#lastUpdate = now;
    const residents = GCManager.residents.flatMap(group => ResManager.groupItems(group));
    Resource.freeUnused(now - PATIENCE, new Set(residents.map(({ path }) => path)));
  }
}

function resourcesOf(source: string): Resource[] {
  const group = ResManager.groupItems(source);
  if (group.length) return group.map(({ resource }) => resource);
  const known = ResManager.find(source);
  if (known) return [known.item.resource];
  // A source without "." and "/" is no address, but a group or name that isn't configured.
  return /[./]/.test(source) ? [Resource.at(source, 'image')] : [];
}

addTick(GCManager.update);

classes.register('core.GCManager', GCManager);
