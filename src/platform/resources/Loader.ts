import type { LoadType } from '../core/CConst';
import { callLater } from '../core/frame';
import type { Hashed } from '../core/hash';
import type { Handler } from '../core/Listeners';
import { Resource } from './Resource';

/** Shows the progress of loading. */
export interface LoadingView {
  setProgress(percent: number, loaded: number, total: number): void;
}

interface Job {
  readonly owner: number;
  /** Cancels the load and calls back without data. */
  giveUp(): void;
}

/** Loads files for several owners. `unload` releases all files of an owner. */
export class Loader {
  showLoadingView = false;
  loadingView: LoadingView | undefined;
  /** Number of files that will be requested later. The progress bar already includes them. */
  coming = 0;
  readonly #jobs = new Set<Job>();
  /** For each owner, functions that release the kept files. */
  readonly #kept = new Map<number, Map<Resource, () => void>>();
  #loaded = 0;
  #total = 0;
  #reporting = false;

  constructor(private readonly forget: (name: string) => void) {}

  /**
   * Loads a file. Calls back exactly once, possibly before returning, with `values`, the data and the path. The data
   * is undefined if loading failed or was cancelled by `unload`. With `keep`, the file stays loaded until `unload`.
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
    // Files get a higher priority while the player sees a loading screen.
    const urgency = this.showLoadingView && this.loadingView ? priority + 1 : priority;
    const job: Job = { owner: hash, giveUp: () => {} };
    this.#jobs.add(job);
    job.giveUp = resource.ask(data => {
      this.#jobs.delete(job);
      this.#loaded++;
      this.#report();
      completion.call(owner, ...values, data, path);
    }, urgency);
  }

  /** Cancels all loads of an owner and releases its files. */
  unload(ownerHash: number): void {
    // The loop also cancels loads that the callbacks start.
    for (const job of this.#jobs) if (job.owner === ownerHash) job.giveUp();
    for (const release of this.#kept.get(ownerHash)?.values() ?? []) release();
    this.#kept.delete(ownerHash);
  }

  /** Unloads the owner's files and removes this loader from `LoadManager`. */
  destroy(name: string, ownerHash: number): void {
    this.unload(ownerHash);
    this.forget(name);
  }

  #keep(resource: Resource, owner: number): void {
    let kept = this.#kept.get(owner);
    if (!kept) {
      kept = new Map();
      this.#kept.set(owner, kept);
    }
    if (!kept.has(resource)) kept.set(resource, resource.keep());
  }

  /** Updates the loading view once a frame, because many files can arrive in the same frame. */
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
