import { classes } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import { callAhead } from '#platform/core/frame';
import { GameLog, guarded } from '#platform/core/log';
import { Multiton } from './Multiton';

type Method<A extends unknown[] = any[]> = ((...args: A) => unknown) | null | undefined;

export interface QueueItem {
  readonly method: NonNullable<Method>;
  readonly args: unknown[];
  /** True if the queue waits after this call until `next` is called. */
  readonly async: boolean;
}

interface PriorCallItem {
  readonly priority: number;
  readonly method: NonNullable<Method>;
  readonly args: unknown[];
}

/**
 * Runs calls one after another, so that pop-ups, plots, guides and flying rewards don't overlap. Each queue has a name.
 * `get` creates the queue if it doesn't exist.
 */
export class CallQueue {
  private readonly queue: QueueItem[] = [];
  #current: QueueItem | undefined;
  #priorCalls: PriorCallItem[] = [];
  #waitId = 0;

  constructor(key: string) {
    Multiton.set(this, key);
  }

  static get(key: string): CallQueue {
    return Multiton.get(CallQueue, key);
  }

  /** Number of waiting calls, plus the current one. */
  get length(): number {
    return this.queue.length + (this.#current ? 1 : 0);
  }

  get callingItem(): QueueItem | undefined {
    return this.#current;
  }

  /** Unused in this project, but kept for extensions. */
  get callingMethod(): QueueItem['method'] | undefined {
    return this.#current?.method;
  }

  /** Unused in this project, but kept for extensions. */
  get priorCallNum(): number {
    return this.#priorCalls.length;
  }

  add<A extends unknown[]>(method: Method<A>, ...args: A): void {
    this.append(method, args, false);
  }

  /** Adds a call after which the queue waits. Call `next` when the work of the call has ended. */
  addAsync<A extends unknown[]>(method: Method<A>, ...args: A): void {
    this.append(method, args, true);
  }

  /** Starts the next call. With `now`, the call starts immediately, otherwise between two frames. */
  next(now = false): void {
    const item = this.queue.shift();
    this.#current = item;
    if (!item) return;
    if (now) this.process(item);
    else this.#ahead(item, () => this.process(item));
  }

  /** Unused in this project, but kept for extensions. */
  getQueueItem(index: number): QueueItem | undefined {
    return this.queue[index];
  }

  /**
   * Removes the waiting calls. With `current`, the queue doesn't wait for the running call either, so the next added
   * call starts immediately.
   */
  clear(current = false): void {
    this.queue.length = 0;
    if (current) this.#current = undefined;
  }

  process(item: QueueItem): void {
    let holds = item.async;
    try {
      item.method(...item.args);
    } catch (failure) {
      GameLog.error(failure);
      // A call that has thrown an exception won't call `next`.
      holds = false;
    }
    if (!holds && this.#current === item) this.#ahead(item, () => this.next(true));
  }

  /** Calls `go` between two frames, unless the queue was cleared or has moved on before. */
  #ahead(item: QueueItem, go: () => void): void {
    callAhead(() => {
      if (this.#current === item) go();
    });
  }

  /** Collects calls. When no call was added for `wait` milliseconds, runs them all, highest priority first. */
  priorCall<A extends unknown[]>(priority: number, wait: number, method: Method<A>, ...args: A): void {
    if (!method) return;
    this.#priorCalls.push({ priority, method, args });
    clearTimeout(this.#waitId);
    this.#waitId = Functor.delay(() => this.checkPriorCalls(), wait);
  }

  /** Works like `priorCall`, but adds the calls to the queue instead of running them. */
  priorAdd<A extends unknown[]>(priority: number, wait: number, method: Method<A>, ...args: A): void {
    this.priorCall(priority, wait, () => this.add(method, ...args));
  }

  priorAddAsync<A extends unknown[]>(priority: number, wait: number, method: Method<A>, ...args: A): void {
    this.priorCall(priority, wait, () => this.addAsync(method, ...args));
  }

  /** Unused in this project, but kept for extensions. */
  clearPriorCalls(): void {
    this.#priorCalls = [];
  }

  checkPriorCalls(): void {
    clearTimeout(this.#waitId);
    this.#waitId = 0;
    const calls = this.#priorCalls.sort((a, b) => b.priority - a.priority);
    this.#priorCalls = [];
    for (const { method, args } of calls) guarded(method, undefined, ...args);
  }

  private append(method: Method, args: unknown[], async: boolean): void {
    if (!method) return;
    this.queue.push({ method, args, async });
    if (!this.#current) this.next(true);
  }
}

classes.register('com.CallQueue', CallQueue);
