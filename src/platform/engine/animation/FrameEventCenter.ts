import { classes } from '#platform/core/classes';
import { type Handler, Listeners } from '#platform/core/Listeners';
import type { FrameEvents } from './FrameEvent';

type Values<E extends string> = E extends keyof FrameEvents ? FrameEvents[E] : any[];

/**
 * Passes events of animations to their listeners. Events are raised while a scene is being updated, so handlers can
 * remove themselves, each other, and the object that raised the event.
 */
export class FrameEventCenter {
  static #handlers = new WeakMap<object, Map<string, Listeners>>();
  /** Proxies by source object. The handlers of a proxy also receive the events of its source. */
  static readonly #proxies = new WeakMap<object, object>();

  static addEventHandler<E extends string>(
    target: object,
    event: E,
    fn: (...values: Values<E>) => unknown,
    owner?: unknown,
  ): void {
    let events = FrameEventCenter.#handlers.get(target);
    if (!events) {
      events = new Map();
      FrameEventCenter.#handlers.set(target, events);
    }
    let listeners = events.get(event);
    if (!listeners) {
      listeners = new Listeners();
      events.set(event, listeners);
    }
    listeners.add(fn as Handler, owner);
  }

  static removeEventHandler<E extends string>(
    target: object,
    event: E,
    fn: (...values: Values<E>) => unknown,
    owner?: unknown,
  ): void {
    FrameEventCenter.#handlers
      .get(target)
      ?.get(event)
      ?.remove(fn as Handler, owner);
  }

  /** Calls all handlers of the target, then those of its proxy. */
  static executeHandler<E extends string>(target: object, event: E, ...values: Values<E>): void {
    FrameEventCenter.#handlers.get(target)?.get(event)?.emit(values);
    const proxy = FrameEventCenter.#proxies.get(target);
    if (proxy) FrameEventCenter.#handlers.get(proxy)?.get(event)?.emit(values);
  }

  /** Also calls the handlers of `proxy` for events of `source`. */
  static addEventProxy(source: object, proxy: object): void {
    FrameEventCenter.#proxies.set(source, proxy);
  }

  static removeEventProxy(source: object): void {
    FrameEventCenter.#proxies.delete(source);
  }

  static clearTargetEvent(target: object): void {
    for (const listeners of FrameEventCenter.#handlers.get(target)?.values() ?? []) listeners.clear();
  }

  /** Removes all handlers of all scenes. Unused in this project, but kept for extensions. */
  static dispose(): void {
    FrameEventCenter.#handlers = new WeakMap();
  }
}

classes.register('core.FrameEventCenter', FrameEventCenter);
