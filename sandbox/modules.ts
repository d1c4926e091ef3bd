import type { Server } from 'node:http';
import type { Connect } from 'vite';
import type { ModuleRunner } from 'vite/module-runner';

/** What sandbox/NAME/index.ts exports, by NAME. */
export interface Modules {
  server: { startServer(options: ServerOptions): Promise<GameServer> | GameServer };
  /** For paths such as "resource/default.res.json"; nothing where it has none. */
  content: { content(path: string): Promise<Served> | Served };
  art: { art(path: string): Promise<Served> | Served };
}

export type Served = Uint8Array | string | undefined;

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

/** Gives the newest form of a module: it is evaluated again only after a change to it or to what it imports. */
export function load<N extends keyof Modules>(runner: ModuleRunner, name: N): Promise<Modules[N]> {
  return runner.import(`/sandbox/${name}/index.ts`);
}

export function oneLine(failure: unknown): string {
  const { message = String(failure), stack = '' } = failure as Error;
  const place = stack.split('\n').find(line => /(sandbox|src)\//.test(line) && line.trim().startsWith('at '));
  return `${message.split('\n')[0]} ${place?.trim() ?? ''}`.trim();
}
