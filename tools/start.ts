import { parseArgs } from 'node:util';
import { createServer } from 'vite';

const { values: options } = parseArgs({
  args: process.argv.slice(3),
  options: { port: { type: 'string' }, fresh: { type: 'boolean' } },
});
if (options.fresh) process.env.SANDBOX_FRESH = 'yes';

const server = await createServer({
  logLevel: 'warn',
  server: { port: options.port ? Number(options.port) : undefined },
});
await server.listen();
console.log(`\n  落霞  ${server.resolvedUrls?.local[0]}\n  Ctrl-C saves and ends.\n`);

async function stop() {
  await server.close();
  process.exit();
}
process.once('SIGINT', stop);
// The tests start this as their child.
process.once('disconnect', stop);
