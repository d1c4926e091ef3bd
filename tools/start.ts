import { existsSync } from 'node:fs';
import { parseArgs } from 'node:util';
import { createServer, type InlineConfig, preview } from 'vite';

const { values: options } = parseArgs({
  args: process.argv.slice(3),
  options: {
    port: { type: 'string' },
    /** Deletes all saved players before the start. */
    fresh: { type: 'boolean' },
    /** Folder of a build. If it is given, the server provides this build instead of the source code. */
    built: { type: 'string' },
  },
});
if (options.fresh) process.env.SANDBOX_FRESH = 'yes';
if (options.built && !existsSync(options.built)) {
  console.log(`${options.built} doesn't exist. Run npm run build first`);
  process.exit(1);
}

const place = options.port ? { port: Number(options.port) } : {};
const config: InlineConfig = {
  logLevel: 'warn',
  // Tests run without hot reloading.
  server: process.connected ? { ...place, watch: { ignored: ['**'] } } : place,
  preview: place,
  build: { outDir: options.built },
};
const start = async () => (options.built ? preview(config) : (await createServer(config)).listen());
const server = await start().catch((failure: Error) => {
  console.log(failure.message);
  process.exit(1);
});
const address = server.resolvedUrls?.local[0];
const pages = options.built
  ? [`落霞  ${address}host.html`]
  : [
      `落霞  ${address}`,
      `The page for players, with a simulated phone: ${address}host.html`,
      `All controls and figures, without a server: ${address}showroom.html`,
    ];
console.log(`
  ${pages.join('\n  ')}
  Items, money, levels and errors for developers: ${address}sandbox
  Press Ctrl-C to save and quit.
`);

async function stop() {
  await server.close();
  process.exit();
}
process.once('SIGINT', stop);
// The browser tests start this command as a child process. When the tests end, the server stops, too.
process.once('disconnect', stop);
