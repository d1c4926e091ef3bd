import type { LoadType } from '../core/CConst';
import { callLater } from '../core/frame';
import type { Hashed } from '../core/hash';
import type { Handler } from '../core/Listeners';
import { Resource } from './Resource';

/** Shows how far the loading is. */
export interface LoadingView {
  setProgress(percent: number, loaded: number, total: number): void;
}

interface Job {
  readonly owner: number;
  giveUp(): void;
}

/** Loads files for its owners; one call frees all that an owner has loaded. */
export class Loader {
  showLoadingView = false;
  loadingView: LoadingView | undefined = undefined;
  /** So many files are asked for behind these: the bar leaves them their room. */
  coming = 0;
  readonly #jobs = new Set<Job>();
  /** By owner, what lets each file go. */
  readonly #kept = new Map<number, Map<Resource, () => void>>();
  #loaded = 0;
  #total = 0;
  #reporting = false;

  constructor(private readonly forget: (name: string) => void) {}

  /**
   * Calls back exactly once with the values, the data and the path, perhaps before it returns; without data when
   * the load failed or the owner has unloaded meanwhile. With `keep` the file stays until then.
   */
  loadResByUrl(
    path: string,
    priority: number,
    completion: Handler,
    owner: unknown,
    keep: boolean,
    loadType: LoadType,
    ...values: unknown[]
  ): void {
    const hash = (owner as Partial<Hashed> | undefined)?.hashCode ?? 0;
    const resource = Resource.at(path, loadType);
    if (keep) this.#keep(resource, hash);
    if (!this.#jobs.size && !this.#reporting) this.#loaded = this.#total = 0;
    this.#total++;
    // Whoever looks at a curtain waits for this, and for nothing else.
    const isAwaited = this.showLoadingView && !!this.loadingView;
    const job: Job = { owner: hash, giveUp: () => {} };
    this.#jobs.add(job);
    job.giveUp = resource.ask(data => {
      this.#jobs.delete(job);
      this.#loaded++;
      this.#report();
      completion.call(owner, ...values, data, path);
    }, priority + Number(isAwaited));
  }

  unload(ownerHash: number): void {
    // What the callbacks ask for meanwhile is given up as well.
    for (const job of this.#jobs) if (job.owner === ownerHash) job.giveUp();
    for (const release of this.#kept.get(ownerHash)?.values() ?? []) release();
    this.#kept.delete(ownerHash);
  }

  destroy(name: string, ownerHash: number): void {
    this.unload(ownerHash);
    this.forget(name);
  }

  #keep(resource: Resource, owner: number): void {
    let kept = this.#kept.get(owner);
    if (!kept) this.#kept.set(owner, (kept = new Map()));
    if (!kept.has(resource)) kept.set(resource, resource.keep());
  }

  /** Once a frame: many files may arrive in one. */
  #report(): void {
    if (this.#reporting || !this.showLoadingView) return;
    this.#reporting = true;
    callLater(() => {
      this.#reporting = false;
      if (!this.showLoadingView) return;
      const total = this.#total + this.coming;
      this.loadingView?.setProgress((this.#loaded / total) * 100, this.#loaded, total);
    });
  }
}
