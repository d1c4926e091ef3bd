import type { Server } from 'node:http';
import { type Connect, createServer, createServerModuleRunner, type Plugin, type ViteDevServer } from 'vite';
import type { ModuleRunner } from 'vite/module-runner';
import { type GameServer, load, type Modules, oneLine } from './modules.ts';
import { resources } from './resources.ts';

/** Puts the sandbox behind the page's own port, for `npm start` and `npm run preview` alike. */
export function sandbox(): Plugin {
  let running: Sandbox | undefined;
  return {
    name: 'sandbox',
    apply: 'serve',
    configureServer(vite) {
      if (vite.httpServer) running = new Sandbox(vite, vite.httpServer as Server, vite.middlewares);
    },
    // Before the port opens; after a change to the configuration, once the old server has saved.
    buildStart: () => running?.refresh(),
    closeServer: () => running?.close(),

    async configurePreviewServer(preview) {
      const vite = await createServer({
        configFile: false,
        appType: 'custom',
        server: { middlewareMode: true, hmr: false, ws: false },
      });
      running = new Sandbox(vite, preview.httpServer as Server, preview.middlewares);
      await running.refresh();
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
  private game?: GameServer;
  private refreshing = Promise.resolve();
  private delay?: NodeJS.Timeout;

  constructor(
    readonly vite: ViteDevServer,
    private readonly http: Server,
    middlewares: Connect.Server,
  ) {
    this.runner = createServerModuleRunner(vite.environments.ssr, { hmr: false });
    middlewares.use(resources(this.runner, vite.environments.ssr.moduleGraph, this.log));
    middlewares.use((request, response, next) => {
      if (this.game?.handle) this.game.handle(request, response, next);
      else next();
    });
    vite.watcher.on('all', () => {
      // Several files are often saved at once, and Vite has to hear of them first.
      clearTimeout(this.delay);
      this.delay = setTimeout(() => this.refresh(), 100);
    });
  }

  /** Takes up what is new or changed; the game server starts anew with the state it saved. */
  refresh(): Promise<void> {
    this.refreshing = this.refreshing.then(async () => {
      const first = !this.loaded.server;
      let changed = false;
      for (const name of ['content', 'art', 'server'] as const) {
        let line = '';
        try {
          changed = (await this.take(name)) || changed;
        } catch (failure) {
          line = oneLine(failure);
        }
        if (line && line !== this.failures.get(name)) this.log(line);
        this.failures.set(name, line);
      }
      if (changed && !first) this.vite.ws.send({ type: 'full-reload' });
    });
    return this.refreshing;
  }

  async close(): Promise<void> {
    clearTimeout(this.delay);
    await this.refreshing;
    await this.game?.close();
    await this.runner.close();
  }

  private async take(name: keyof Modules): Promise<boolean> {
    const module = await load(this.runner, name);
    if (module === this.loaded[name]) return false;
    (this.loaded as Record<string, unknown>)[name] = module;
    if ('startServer' in module) {
      await this.game?.close();
      this.game = await module.startServer({
        http: this.http,
        folder: process.env.SANDBOX_STATE ?? '.sandbox/state',
        fresh: process.env.SANDBOX_FRESH === 'yes',
        log: this.log,
      });
      // A later start in this process goes on with what is there.
      delete process.env.SANDBOX_FRESH;
    }
    return true;
  }

  private readonly log = (line: string) => console.log(`sandbox: ${line}`);
}
