import { spawn } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

/** `npm start` on a free port, with an empty state of its own. */
export async function startGame(...options: string[]) {
  const folder = mkdtempSync(join(tmpdir(), 'game-'));
  const child = spawn(process.execPath, ['tools/run.mjs', 'start', '--port', '0', ...options], {
    stdio: ['ignore', 'pipe', 'inherit', 'ipc'],
    env: { ...process.env, SANDBOX_STATE: folder, NODE_ENV: 'development', VITEST: undefined },
  });
  const ended = new Promise<void>(resolve => child.once('exit', () => resolve()));
  let output = '';
  const address = await new Promise<string>((resolve, reject) => {
    child.stdout?.on('data', text => {
      output += text;
      const found = /http:\S+/.exec(output);
      if (found) resolve(found[0]);
    });
    ended.then(() => reject(new Error(`The game did not start:\n${output}`)));
  });
  return {
    address,
    async stop() {
      child.disconnect();
      await ended;
      rmSync(folder, { recursive: true, force: true });
    },
  };
}
