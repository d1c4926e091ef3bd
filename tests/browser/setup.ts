import { spawn } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import type { TestProject } from 'vitest/node';
import { findChromium } from '../../tools/chromium';

declare module 'vitest' {
  interface ProvidedContext {
    /** Where the game runs; empty without a browser. */
    address: string;
    browser: string;
  }
}

/** One game, with a state of its own, and one browser serve all tests. */
export default async function setup({ provide }: TestProject) {
  const executablePath = findChromium();
  if (!executablePath) {
    provide('address', '');
    provide('browser', '');
    return;
  }
  const [game, browser] = await Promise.all([startGame(), chromium.launchServer({ executablePath })]);
  provide('address', game.address);
  provide('browser', browser.wsEndpoint());
  return () => Promise.all([game.stop(), browser.close()]);
}

async function startGame() {
  const folder = mkdtempSync(join(tmpdir(), 'game-'));
  const child = spawn(process.execPath, ['tools/run.mjs', 'start', '--port', '0'], {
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
