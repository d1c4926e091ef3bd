import type { Server } from 'node:http';
import type { Connect } from 'vite';

export interface ServerOptions {
  /** HTTP server of the page. Vite also uses it for web sockets, with the protocols "vite-hmr" and "vite-ping". */
  http: Server;
  /** Folder of the saved state. */
  folder: string;
  /** True if the server must delete the saved state before it starts. */
  fresh: boolean;
  log(line: string): void;
}

export interface GameServer {
  /** Closes all connections and saves the state. */
  close(): Promise<void> | void;
  /** Answers HTTP requests. Calls `next` if the path doesn't belong to the game server. */
  handle?: Connect.NextHandleFunction;
}

/**
 * Number of characters at the start of an error's stack trace in which `oneLine` searches for the file. The stack trace
 * starts with the message, which can be long.
 */
const MOST_STACK = 5000;

/** Returns an error as a single line, with the file and the line of the code that caused it. */
export function oneLine(failure: unknown): string {
  const { message = String(failure), stack = '' } = (failure ?? {}) as Partial<Error>;
  const place = /^\s+at .*\/((?:sandbox|src)\/[^)]+)/m.exec(stack.slice(0, MOST_STACK))?.[1];
  const text = message
    .replace(/[\s\u2500-\u257f]+/g, ' ')
    .trim()
    .slice(0, 300);
  return place ? `${text} (${place})` : text;
}
