import type { Server } from 'node:http';
import { join } from 'node:path';
import {
  type Connect,
  createServer,
  createServerModuleRunner,
  normalizePath,
  type Plugin,
  type ViteDevServer,
} from 'vite';
import type { ModuleRunner } from 'vite/module-runner';
import type { CachedArt } from './art/index.ts';
import { claimFolder } from './claim.ts';
import { type GameServer, oneLine } from './modules.ts';
import { type Resource, resources } from './resources.ts';
import { keepStrangersOut } from './strangers.ts';

/**
 * Number of seconds for which a browser may keep pictures and sounds of the finished build without asking the server
 * again.
 */
const KEPT = 14_400;

interface Modules {
  content: typeof import('./content/index.ts');
  art: typeof import('./art/index.ts');
  server: typeof import('./server/index.ts');
}

/** Vite plugin that runs the sandbox's server on the same port as the page, for `npm start` and `npm run preview`. */
export function sandbox(): Plugin {
  let running: Sandbox | undefined;
  return {
    name: 'sandbox',
    apply: 'serve',
    configureServer(vite) {
      if (!vite.httpServer) return;
      vite.middlewares.use(keepStrangersOut);
      running = new Sandbox(vite, vite.httpServer as Server);
      running.answer(vite.middlewares);
    },
    // Starts the game server before Vite opens the port. When Vite restarts after a change of its configuration, the
    // old game server has already saved its state, so the new one can load it.
    buildStart: () => running?.refresh(),
    closeServer: () => running?.close(),

    async configurePreviewServer(preview) {
      const vite = await createServer({
        configFile: false,
        appType: 'custom',
        logLevel: 'warn',
        cacheDir: 'node_modules/.vite/sandbox',
        optimizeDeps: { noDiscovery: true },
        server: { middlewareMode: true, hmr: false, ws: false, watch: null },
      });
      const sandbox = new Sandbox(vite, preview.httpServer as Server);
      running = sandbox;
      await sandbox.refresh();
      preview.middlewares.use((request, response, next) => {
        const hashed = /\.[\w-]{8}\.js$|\/[0-9a-f]{32}\.\w+$/.test(request.url ?? '');
        response.setHeader('Cache-Control', hashed ? 'public, max-age=31536000, immutable' : 'no-cache');
        next();
      });
      // Vite calls this function later, so that the files of the build have priority over those of the sandbox.
      return () => sandbox.answer(preview.middlewares, KEPT);
    },
    async closePreviewServer() {
      await running?.close();
      await running?.vite.close();
    },
  };
}

class Sandbox {
  readonly #runner: ModuleRunner;
  readonly #loaded: Partial<Modules> = {};
  readonly #failures = new Map<string, string>();
  #art?: CachedArt;
  #game?: GameServer;

  readonly #saved = new Set<string>();
  #delay?: NodeJS.Timeout;
  #refreshing = Promise.resolve();
  #isClosing = false;

  constructor(
    readonly vite: ViteDevServer,
    private readonly http: Server,
  ) {
    this.#runner = createServerModuleRunner(vite.environments.ssr, { hmr: false });
    vite.watcher.on('all', (_, file) => {
      this.#saved.add(file);
      // Waits a moment, because more files may change, and because Vite must notice the change first.
      clearTimeout(this.#delay);
      this.#delay = setTimeout(() => this.refresh(), 100);
    });
  }

  answer(middlewares: Connect.Server, keeps = 0): void {
    // Ignores errors while the server closes, because they come from pictures that are still being drawn.
    const log = (line: string) => this.#isClosing || this.#log(line);
    middlewares.use(resources(path => this.#find(path), log, keeps));
    middlewares.use((request, response, next) => {
      if (this.#game?.handle) this.#game.handle(request, response, next);
      else next();
    });
  }

  /** Loads the modules that are new or have changed. After a change, reloads the page in the browser. */
  refresh(): Promise<void> {
    this.#refreshing = this.#refreshing.then(async () => {
      const first = !this.#loaded.server;
      // Checks by the file names whether the drawing code has changed. The drawing code runs in worker threads, where
      // the module loader doesn't notice changes.
      const redraw = [...this.#saved].some(file => file.includes(join('sandbox', 'art')));
      // Each area of the game server registers itself when its module is loaded. After a change, all areas are loaded
      // again. Otherwise, the old version of an area would stay registered.
      const { moduleGraph } = this.vite.environments.ssr;
      if ([...this.#saved].some(file => moduleGraph.getModulesByFile(normalizePath(file))?.size))
        moduleGraph.onFileChange(normalizePath(join(this.vite.config.root, 'sandbox/server/core/area.ts')));
      this.#saved.clear();
      const changed = [
        await this.#take('content', () => {}),
        await this.#take('art', module => this.#hang(module), redraw),
        await this.#take('server', module => this.#serve(module)),
      ];
      if (changed.includes(true) && !first) this.vite.ws.send({ type: 'full-reload' });
    });
    return this.#refreshing;
  }

  async close(): Promise<void> {
    this.#isClosing = true;
    clearTimeout(this.#delay);
    // Closes the module loader first. Otherwise, a `refresh` that is still running would wait for several minutes for
    // modules from the closed server.
    await this.#runner.close();
    await this.#refreshing;
    await this.#game?.close();
    await this.#art?.close();
  }

  async #find(path: string): Promise<Resource | undefined> {
    const archive = this.#loaded.content?.archive(path);
    if (archive) return { type: 'application/zip', body: archive };
    const body = this.#loaded.content?.content(path);
    return body === undefined
      ? this.#art?.(this.#loaded.content?.spelled(path) ?? path)
      : { type: 'application/json; charset=utf-8', body };
  }

  /**
   * Loads a module and passes it to `use`. If this fails, writes one line to the console, and keeps the previous
   * version of the module.
   */
  async #take<N extends keyof Modules>(
    name: N,
    use: (module: Modules[N]) => Promise<void> | void,
    anyway = false,
  ): Promise<boolean> {
    try {
      // The result is the same object as before, unless the module or one of its imports has changed.
      const module: Modules[N] = await this.#runner.import(`/sandbox/${name}/index.ts`);
      this.#failures.delete(name);
      if (module === this.#loaded[name] && !anyway) return false;
      this.#loaded[name] = module;
      await use(module);
      return true;
    } catch (failure) {
      // Ignores the error if more files were saved in the meantime, because they may have caused it. The next call of
      // `refresh` loads them.
      if (this.#saved.size || this.#isClosing) return false;
      // Ends with an error if the game server can't start, for example because its saved state is unreadable.
      if (this.#loaded.server && !this.#game) throw failure;
      const line = oneLine(failure);
      if (line !== this.#failures.get(name)) this.#log(line);
      this.#failures.set(name, line);
      return false;
    }
  }

  async #hang({ cached }: Modules['art']): Promise<void> {
    await this.#art?.close();
    this.#art = cached('.sandbox/art');
  }

  /** Replaces the game server. The old server saves its state, and the new one loads it. */
  async #serve({ startServer }: Modules['server']): Promise<void> {
    await this.#game?.close();
    this.#game = await startServer({
      http: this.http,
      folder: await this.#stateFolder(process.env.SANDBOX_STATE ?? '.sandbox/state'),
      fresh: process.env.SANDBOX_FRESH === 'yes',
      log: this.#log,
    });
    delete process.env.SANDBOX_FRESH;
  }

  async #stateFolder(wanted: string): Promise<string> {
    const folder = await claimFolder(wanted);
    if (folder !== wanted && !this.#game)
      this.#log(`Another server is using ${wanted}. This one saves its players in ${folder}`);
    return folder;
  }

  readonly #log = (line: string) => console.log(`sandbox: ${line}`);
}
