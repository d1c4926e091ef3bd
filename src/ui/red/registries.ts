import type { Index } from './instances';
import type { RedNode } from './RedNode';

/**
 * Codes or red points to check after a change, by the ID or name of what has changed. A number and the same number as
 * text are the same key.
 */
export class Registry<T> {
  readonly #lists = new Map<string, Set<T>>();

  get keys(): string[] {
    return [...this.#lists.keys()];
  }

  add(key: Index, entry: T): void {
    const list = this.#lists.get(String(key));
    if (list) list.add(entry);
    else this.#lists.set(String(key), new Set([entry]));
  }

  get(key: Index): Iterable<T> {
    return this.#lists.get(String(key)) ?? [];
  }
}

/** Red points of a code by their index path. Used if the code has more than one red point. */
export type Instances = Map<string, RedNode>;

export const nodeMap = new Map<number, RedNode | Instances>();
/** Check functions of the features, by the code of the red point to which they are bound. */
export const functionMap = new Map<number, () => unknown>();
export const loginShowMap = new Map<number, () => unknown>();

/** Codes to check in the next call of `checkNode`. */
export const waitType = new Set<number>();
export const waitNode = new Set<RedNode>();

// Codes to check after a change, by the ID or name of what has changed.
export const itemSubtypeChange = new Registry<number>();
export const itemIdChange = new Registry<number>();
export const currencyChange = new Registry<number>();
export const funcIdChange = new Registry<number>();
export const propChange = new Registry<number>();

// Codes to check when the player's level, plan or task has changed.
export const levelLimitList = new Set<number>();
export const planIdChange = new Set<number>();
export const taskIdChange = new Set<number>();

// Red points to update, by the scene type, interval, level or item ID of the change.
export const battleMap = new Registry<RedNode>();
export const intervalMap = new Registry<RedNode>();
export const levelForNode = new Registry<RedNode>();
export const itemIdForNode = new Registry<RedNode>();

export function getNode(code: number, indices?: readonly Index[]): RedNode | Instances | undefined {
  const found = nodeMap.get(code);
  return indices?.length && found instanceof Map ? found.get(indices.join('_')) : found;
}

export function setNode(node: RedNode, code: number, indices: readonly Index[]): void {
  const found = nodeMap.get(code);
  if (!indices.length) nodeMap.set(code, node);
  else if (found instanceof Map) found.set(indices.join('_'), node);
  else nodeMap.set(code, new Map([[indices.join('_'), node]]));
}
