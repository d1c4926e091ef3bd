/*
 * Draws pictures off the main thread: each message names a path, and the reply repeats its id so
 * that the sender can match it to the request.
 */
import { fileURLToPath } from 'node:url';
import { parentPort } from 'node:worker_threads';
import { runnerImport } from 'vite';

// Node starts workers only from JavaScript. Vite loads the TypeScript modules.
const { module } = await runnerImport(fileURLToPath(new URL('./draw.ts', import.meta.url)), {
  configFile: false,
  logLevel: 'error',
});

parentPort.on('message', async ({ id, path }) => {
  try {
    const art = await module.draw(path);
    // A typed array is copied here, so the transfer detaches only the copy's buffer.
    const body = art && new Uint8Array(art.body);
    parentPort.postMessage({ id, type: art?.type, body }, body ? [body.buffer] : []);
  } catch (failure) {
    parentPort.postMessage({ id, failure: failure instanceof Error ? failure.stack : String(failure) });
  }
});
