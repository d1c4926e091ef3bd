import { existsSync } from 'node:fs';
import { parseArgs } from 'node:util';
import { createServer, type InlineConfig, preview } from 'vite';

const { values: options } = parseArgs({
  args: process.argv.slice(3),
  options: {
    port: { type: 'string' },
    /** Begin with an empty game server. */
    fresh: { type: 'boolean' },
    /** Serve what `npm run build` wrote into this folder. */
    built: { type: 'string' },
  },
});
if (options.fresh) process.env.SANDBOX_FRESH = 'yes';
if (options.built && !existsSync(options.built)) {
  console.log('Nothing is built yet: npm run build');
  process.exit(1);
}

const place = options.port ? { port: Number(options.port) } : {};
const config: InlineConfig = {
  logLevel: 'warn',
  // Under a test no page reloads because somebody saves a file.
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
      `The page as players get it, with a phone played around it: ${address}host.html`,
      `The controls and all figures, without a server: ${address}showroom.html`,
    ];
console.log(`
  ${pages.join('\n  ')}
  For developers, items, money, levels and troubles: ${address}sandbox
  Ctrl-C saves and ends.
`);

async function stop() {
  await server.close();
  process.exit();
}
process.once('SIGINT', stop);
// The browser tests start this as their child.
process.once('disconnect', stop);
