import { execFile, spawn } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { START_TIME } from '../startTime';

const environment = (more: NodeJS.ProcessEnv) => ({ ...process.env, VITEST: undefined, ...more });

/** Matches the errors that the page logs while the server is down. */
export const NO_SERVER = /^(WebSocket connection|Failed to load resource|Can't load)/;

/**
 * Starts the game on a free port, without saved players, and with the server's clock at `START_TIME`. With `built`,
 * builds the client first and serves the build.
 */
export async function startGame({ built = false } = {}) {
  const folder = mkdtempSync(join(tmpdir(), 'game-'));
  const options = built ? ['--built', await build(join(folder, 'dist'))] : [];
  /** Error messages of the game server. */
  const log: string[] = [];
  let server = await serve(folder, '0', options, log);
  const { address } = server;
  await fetch(`${address}sandbox/clock?time=${START_TIME}`, { method: 'POST' });
  return {
    address,
    log,
    /** Ends the server, runs `meanwhile`, and starts a new server with the same address and the saved state. */
    async restart(meanwhile: () => Promise<void>) {
      await server.end();
      await meanwhile();
      server = await serve(folder, new URL(address).port, options, log);
    },
    async stop() {
      await server.end();
      rmSync(folder, { recursive: true, force: true });
    },
  };
}

export async function build(folder: string): Promise<string> {
  const command = ['node_modules/vite/bin/vite.js', 'build', '--outDir', folder, '--bypass-lock'];
  await promisify(execFile)(process.execPath, command, {
    env: environment({ NODE_ENV: 'production', DEVELOPER_PAGE: 'yes' }),
  });
  return folder;
}

async function serve(state: string, port: string, options: readonly string[], log: string[]) {
  const child = spawn(process.execPath, ['tools/run.mjs', 'start', '--port', port, ...options], {
    stdio: ['ignore', 'pipe', 'inherit', 'ipc'],
    env: environment({ SANDBOX_STATE: state, NODE_ENV: 'development' }),
  });
  const ended = new Promise<void>(resolve => child.once('exit', () => resolve()));
  let output = '';
  const address = await new Promise<string>((resolve, reject) => {
    child.stdout?.on('data', text => {
      output += text;
      log.push(...(String(text).match(/^sandbox: .*/gm) ?? []));
      const found = /http:\S+/.exec(output);
      if (found) resolve(`${new URL(found[0]).origin}/`);
    });
    ended.then(() => reject(new Error(`The game did not start:\n${output}`)));
  });
  return {
    address,
    end(): Promise<void> {
      if (child.connected) child.disconnect();
      return ended;
    },
  };
}
