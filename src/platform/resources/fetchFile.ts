import { encodeAddress } from './encodeAddress';
import { LoadQueue, type Turn } from './LoadQueue';

/** Translates the paths of files to their addresses in the current version of the game. */
export interface VersionController {
  init(): Promise<unknown>;
  /** Returns the address from which the file with this path is loaded. */
  getVirtualUrl(path: string): string;
}

/** Milliseconds after which a load fails, so that the game can continue without the file. */
const PATIENCE = 90_000;

export const network: { readonly queue: LoadQueue; versions: VersionController | undefined } = {
  queue: new LoadQueue(10),
  versions: undefined,
};

/** Downloads a file when it is its turn in the queue. No cookies are sent to other servers. */
export function fetchFile<T>(
  path: string,
  turn: Turn,
  abort: AbortController,
  read: (response: Response) => Promise<T>,
): Promise<T> {
  return network.queue.run(turn, async () => {
    // Starting a request takes the browser a millisecond or more, so it is done after the current frame.
    await globalThis.scheduler?.postTask(() => {});
    abort.signal.throwIfAborted();
    const patience = setTimeout(() => abort.abort(new Error(`No answer within ${PATIENCE} ms`)), PATIENCE);
    try {
      const address = encodeAddress(network.versions?.getVirtualUrl(path) ?? path);
      const response = await fetch(address, { signal: abort.signal });
      if (!response.ok) throw new Error(`The server answered with status ${response.status}`);
      return await read(response);
    } finally {
      clearTimeout(patience);
    }
  });
}
