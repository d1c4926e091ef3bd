import { classes } from '../core/classes';
import { addTick } from '../core/frame';
import { ResManager } from './ResManager';
import { Resource } from './Resource';

interface Use {
  /** How often each owner uses it: a view may show one picture in several places. */
  readonly owners: Map<number, number>;
  readonly releases: (() => void)[];
}

/** Milliseconds after which unused things go, and between two looks for them. */
const PATIENCE = 30_000;
const INTERVAL = 10_000;

/** Counts who uses which pictures and groups, and frees what has been without a user for a while. */
export class GCManager {
  /** Groups that are never freed. */
  static readonly residents: readonly string[] = [
    'preload',
    'ui_common',
    'att_currency01',
    'op01',
    'ui_homeCity',
  ];
  private static readonly uses = new Map<string, Use>();
  private static lastLook = 0;

  /** The source is a group, a name or a picture's address. It is loaded if it isn't yet, and stays. */
  static use(owner: number, source: unknown): void {
    if (typeof source !== 'string' || !source) return;
    let use = GCManager.uses.get(source);
    if (!use) {
      GCManager.uses.set(source, (use = { owners: new Map(), releases: [] }));
      for (const resource of resourcesOf(source)) use.releases.push(resource.keep());
    }
    use.owners.set(owner, (use.owners.get(owner) ?? 0) + 1);
  }

  /** Does nothing for an owner that doesn't use it. */
  static unuse(owner: number, source: unknown): void {
    const use = GCManager.uses.get(source as string);
    const times = use?.owners.get(owner);
    if (!use || !times) return;
    if (times > 1) use.owners.set(owner, times - 1);
    else use.owners.delete(owner);
    if (use.owners.size) return;
    GCManager.uses.delete(source as string);
    for (const release of use.releases) release();
  }

  static update(now: number): void {
    if (now - GCManager.lastLook < INTERVAL) return;
    GCManager.lastLook = now;
    const residents = GCManager.residents.flatMap(group => ResManager.groupItems(group));
    Resource.freeUnused(now - PATIENCE, new Set(residents.map(({ path }) => path)));
  }
}

function resourcesOf(source: string) {
  const group = ResManager.groupItems(source);
  if (group.length) return group.map(({ resource }) => resource);
  const known = ResManager.find(source);
  if (known) return [known.item.resource];
  // A bare word is a group or a name that the configuration lacks.
  return /[./]/.test(source) ? [Resource.at(source, 'image')] : [];
}

addTick(GCManager.update);

classes.register('core.GCManager', GCManager);
