import type { Server } from 'node:http';
import type { Connect } from 'vite';

export interface ServerOptions {
  /** The page's own server. Its socket upgrades of the protocols "vite-hmr" and "vite-ping" are not the game's. */
  http: Server;
  /** The state lives here and survives a restart. */
  folder: string;
  /** Begin with nothing. */
  fresh: boolean;
  log(line: string): void;
}

export interface GameServer {
  /** Ends its connections and saves. */
  close(): Promise<void> | void;
  /** Plain HTTP requests; those that aren't its own go on by `next()`. */
  handle?: Connect.NextHandleFunction;
}

/** Letters in which the place must stand: the text before it may be anybody's. */
const MOST_STACK = 5000;

/** What failed and where, without the frames and drawings of a compiler's message. */
export function oneLine(failure: unknown): string {
  const { message = String(failure), stack = '' } = (failure ?? {}) as Partial<Error>;
  const place = /^\s+at .*\/((?:sandbox|src)\/[^)]+)/m.exec(stack.slice(0, MOST_STACK))?.[1];
  const text = message
    .replace(/[\s\u2500-\u257f]+/g, ' ')
    .trim()
    .slice(0, 300);
  return place ? `${text} (${place})` : text;
}
