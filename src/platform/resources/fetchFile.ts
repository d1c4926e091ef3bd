import { encodeAddress } from './encodeAddress';
import { LoadQueue, type Turn } from './LoadQueue';

/** Knows under which name each file is published now. */
export interface VersionController {
  init(): Promise<unknown>;
  /** The address to load in place of this path. */
  getVirtualUrl(path: string): string;
}

/** Milliseconds after which a file counts as missing: what waits for it must go on. */
const PATIENCE = 90_000;

export const network: { readonly queue: LoadQueue; versions: VersionController | undefined } = {
  queue: new LoadQueue(10),
  versions: undefined,
};

/** Reads a file when its turn comes. Other servers get no cookies with the request. */
export function fetchFile<T>(
  path: string,
  turn: Turn,
  abort: AbortController,
  read: (response: Response) => Promise<T>,
): Promise<T> {
  return network.queue.run(turn, async () => {
    // Making a request takes the browser a millisecond or more: not within the frame that asks for the file.
    await globalThis.scheduler?.postTask(() => {});
    abort.signal.throwIfAborted();
    const patience = setTimeout(() => abort.abort(new Error('No answer in time')), PATIENCE);
    try {
      const address = encodeAddress(network.versions?.getVirtualUrl(path) ?? path);
      const response = await fetch(address, { signal: abort.signal });
      if (!response.ok) throw new Error(`Status ${response.status}`);
      return await read(response);
    } finally {
      clearTimeout(patience);
    }
  });
}
