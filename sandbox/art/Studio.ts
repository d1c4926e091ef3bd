import { Worker } from 'node:worker_threads';
import type { Art } from './draw';
import { hashOf } from './random';

interface Job {
  path: string;
  done(art: Art | undefined): void;
  failed(failure: Error): void;
}

interface Desk {
  worker: Worker;
  jobs: Map<number, Job>;
}

/**
 * Draws pictures and sounds in several worker threads, so that the game server isn't blocked. The threads end when no
 * drawing was requested for `patience` milliseconds.
 */
export class Studio {
  readonly #desks: (Desk | undefined)[];
  #last = 0;
  #idle?: NodeJS.Timeout;

  constructor(
    size = 3,
    private readonly patience = 30_000,
  ) {
    this.#desks = Array.from({ length: size });
  }

  draw(path: string): Promise<Art | undefined> {
    clearTimeout(this.#idle);
    const desk = this.#deskFor(path);
    return new Promise((done, failed) => {
      const id = ++this.#last;
      desk.jobs.set(id, { path, done, failed });
      desk.worker.postMessage({ id, path });
    });
  }

  /** Starts all threads before the first request, because starting a thread takes a moment. */
  prepare(): void {
    for (let place = 0; place < this.#desks.length; place++) this.#desks[place] ??= this.#open(place);
    this.#rest();
  }

  async close(): Promise<void> {
    clearTimeout(this.#idle);
    const open = this.#desks.map(desk => desk?.worker);
    // Removes the threads from the list before they end, so that later requests start new ones.
    this.#desks.fill(undefined);
    await Promise.all(open.map(worker => worker?.terminate()));
  }

  #rest(): void {
    clearTimeout(this.#idle);
    this.#idle = setTimeout(() => this.close(), this.patience).unref();
  }

  /**
   * Returns the thread that draws a path. All files of an animation or map folder use the same thread, because this
   * thread caches the drawing from which the files are cut. Other files use the thread with the fewest jobs.
   */
  #deskFor(path: string): Desk {
    const [, folder, file] =
      /\/(?:map|hero|fashion|node|effect|animator)\/(?:.*\/)?([^/]+)\/[^/]+$|\/map\/([^/]+)_min/.exec(path) ??
      [];
    const set = folder ?? file;
    let place = set ? hashOf(set) % this.#desks.length : 0;
    if (!set)
      for (let i = 1; i < this.#desks.length; i++)
        if ((this.#desks[i]?.jobs.size ?? 0) < (this.#desks[place]?.jobs.size ?? 0)) place = i;
    return (this.#desks[place] ??= this.#open(place));
  }

  #open(place: number): Desk {
    const worker = new Worker(new URL('./worker.mjs', import.meta.url));
    const desk: Desk = { worker, jobs: new Map() };
    // Allows the process to end although the thread is running.
    worker.unref();
    worker.on('message', ({ id, type, body, failure }) => {
      const job = desk.jobs.get(id);
      desk.jobs.delete(id);
      if (failure) job?.failed(new Error(`Drawing ${job.path} failed: ${failure}`));
      else job?.done(body && { type, body: Buffer.from(body.buffer) });
      if (this.#desks.every(other => !other?.jobs.size)) this.#rest();
    });
    const leave = (failure: Error) => {
      if (this.#desks[place] === desk) this.#desks[place] = undefined;
      for (const job of desk.jobs.values()) job.failed(failure);
      desk.jobs.clear();
    };
    worker.on('error', leave);
    worker.on('exit', () => leave(new Error('The drawing thread has ended before it answered')));
    return desk;
  }
}
