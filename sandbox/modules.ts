import type { Server } from 'node:http';
import type { Connect } from 'vite';

export interface ServerOptions {
  /** The page's HTTP server. Vite uses its sockets too, with the protocols "vite-hmr" and "vite-ping". */
  http: Server;
  /** Folder of the saved state. */
  folder: string;
  /** Deletes the saved state first. */
  fresh: boolean;
  log(line: string): void;
}

export interface GameServer {
  /** Closes all connections and saves the state. */
  close(): Promise<void> | void;
  /** Handles HTTP requests. Calls `next` for unknown paths. */
  handle?: Connect.NextHandleFunction;
}

/** Searched part of the stack, because the message at its start can be long. */
const MOST_STACK = 5000;

/** Formats an error as one line with its place in the code. */
export function oneLine(failure: unknown): string {
  const { message = String(failure), stack = '' } = (failure ?? {}) as Partial<Error>;
  const place = /^\s+at .*\/((?:sandbox|src)\/[^)]+)/m.exec(stack.slice(0, MOST_STACK))?.[1];
  const text = message
    .replace(/[\s\u2500-\u257f]+/g, ' ')
    .trim()
    .slice(0, 300);
  return place ? `${text} (${place})` : text;
}
