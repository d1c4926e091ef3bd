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

/** Seconds. What a build shows doesn't change while its server runs. */
const KEPT = 14_400;

interface Modules {
  content: typeof import('./content/index.ts');
  art: typeof import('./art/index.ts');
  server: typeof import('./server/index.ts');
}

/** Puts the sandbox behind the page's own port, for `npm start` and `npm run preview` alike. */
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
    // Before the port opens; after a change to the configuration, once the old server has saved.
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
      // After the files of the build.
      return () => sandbox.answer(preview.middlewares, KEPT);
    },
    async closePreviewServer() {
      await running?.close();
      await running?.vite.close();
    },
  };
}

class Sandbox {
  private readonly runner: ModuleRunner;
  private readonly loaded: Partial<Modules> = {};
  private readonly failures = new Map<string, string>();
  private art?: CachedArt;
  private game?: GameServer;

  private readonly saved = new Set<string>();
  private delay?: NodeJS.Timeout;
  private refreshing = Promise.resolve();
  private isClosing = false;

  constructor(
    readonly vite: ViteDevServer,
    private readonly http: Server,
  ) {
    this.runner = createServerModuleRunner(vite.environments.ssr, { hmr: false });
    vite.watcher.on('all', (_, file) => {
      this.saved.add(file);
      // Several files are often saved at once, and Vite has to hear of them first.
      clearTimeout(this.delay);
      this.delay = setTimeout(() => this.refresh(), 100);
    });
  }

  answer(middlewares: Connect.Server, keeps = 0): void {
    // Pictures that are being drawn when the server ends are no fault.
    const log = (line: string) => this.isClosing || this.log(line);
    middlewares.use(resources(path => this.find(path), log, keeps));
    middlewares.use((request, response, next) => {
      if (this.game?.handle) this.game.handle(request, response, next);
      else next();
    });
  }

  /** Takes up what is new or changed, then has the page do the same. */
  refresh(): Promise<void> {
    this.refreshing = this.refreshing.then(async () => {
      const first = !this.loaded.server;
      // The drawing code runs in threads, out of the module loader's sight.
      const redraw = [...this.saved].some(file => file.includes(join('sandbox', 'art')));
      // Areas enter themselves in lists: after a change to one, all do so again, or its former self would go on too.
      const { moduleGraph } = this.vite.environments.ssr;
      if ([...this.saved].some(file => moduleGraph.getModulesByFile(normalizePath(file))?.size))
        moduleGraph.onFileChange(normalizePath(join(this.vite.config.root, 'sandbox/server/core/area.ts')));
      this.saved.clear();
      const changed = [
        await this.take('content', () => {}),
        await this.take('art', module => this.hang(module), redraw),
        await this.take('server', module => this.serve(module)),
      ];
      if (changed.includes(true) && !first) this.vite.ws.send({ type: 'full-reload' });
    });
    return this.refreshing;
  }

  async close(): Promise<void> {
    this.isClosing = true;
    clearTimeout(this.delay);
    // A refresh would wait minutes for modules from a server that has closed.
    await this.runner.close();
    await this.refreshing;
    await this.game?.close();
    await this.art?.close();
  }

  private async find(path: string): Promise<Resource | undefined> {
    const archive = this.loaded.content?.archive(path);
    if (archive) return { type: 'application/zip', body: archive };
    const body = this.loaded.content?.content(path);
    return body === undefined
      ? this.art?.(this.loaded.content?.spelled(path) ?? path)
      : { type: 'application/json; charset=utf-8', body };
  }

  /** A module that can't be loaded costs one line, and the former one goes on. */
  private async take<N extends keyof Modules>(
    name: N,
    use: (module: Modules[N]) => Promise<void> | void,
    anyway = false,
  ): Promise<boolean> {
    try {
      // Evaluated again only after a change to it or to what it imports.
      const module: Modules[N] = await this.runner.import(`/sandbox/${name}/index.ts`);
      this.failures.delete(name);
      if (module === this.loaded[name] && !anyway) return false;
      this.loaded[name] = module;
      await use(module);
      return true;
    } catch (failure) {
      // Modules that were saved meanwhile may have met their former selves: the refresh that follows tells.
      if (this.saved.size || this.isClosing) return false;
      // The server's code is sound, but the server can't start, for example because its state is unreadable.
      if (this.loaded.server && !this.game) throw failure;
      const line = oneLine(failure);
      if (line !== this.failures.get(name)) this.log(line);
      this.failures.set(name, line);
      return false;
    }
  }

  private async hang({ cached }: Modules['art']): Promise<void> {
    await this.art?.close();
    this.art = cached('.sandbox/art');
  }

  /** The new game server goes on with the state that the old one saved. */
  private async serve({ startServer }: Modules['server']): Promise<void> {
    await this.game?.close();
    this.game = await startServer({
      http: this.http,
      folder: await this.stateFolder(process.env.SANDBOX_STATE ?? '.sandbox/state'),
      fresh: process.env.SANDBOX_FRESH === 'yes',
      log: this.log,
    });
    delete process.env.SANDBOX_FRESH;
  }

  private async stateFolder(wanted: string): Promise<string> {
    const folder = await claimFolder(wanted);
    if (folder !== wanted && !this.game)
      this.log(`Another server has its players in ${wanted}. Those of this one are in ${folder}`);
    return folder;
  }

  private readonly log = (line: string) => console.log(`sandbox: ${line}`);
}
