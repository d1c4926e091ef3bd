/*
 * Checks with real processes and real sockets that servers never share a state folder. Child
 * servers claim folders and are killed, then this process claims the same folders itself.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { claimFolder } from './claim';

/**
 * The interval keeps the child alive after its claim, because the socket that holds the claim is
 * unreferenced and would let the process end.
 */
const SERVER = `
  import { runnerImport } from 'vite';
  const { module } = await runnerImport('./sandbox/claim.ts');
  process.stdout.write(await module.claimFolder(process.argv[1]));
  setInterval(() => {}, 1000);`;

test('gives each server its own folder, and reuses the folder of a server that was killed', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'state-'));
  const start = async () => {
    const child = spawn(process.execPath, ['--input-type=module', '-e', SERVER, folder]);
    const [claimed] = await once(child.stdout, 'data');
    const kill = async () => {
      child.kill('SIGKILL');
      await once(child, 'exit');
    };
    return { claimed: String(claimed), kill };
  };
  const first = await start();
  const second = await start();
  expect([first.claimed, second.claimed]).toEqual([folder, `${folder}-2`]);
  await first.kill();
  await second.kill();
  // Claims folders three times at the same moment, as three new servers would.
  const heirs = await Promise.all(
    Array.from({ length: 3 }, () => {
      // Clearing the map makes each call search anew instead of returning the promise of the call
      // before it.
      (globalThis as { claimedFolders?: unknown }).claimedFolders = undefined;
      return claimFolder(folder);
    }),
  );
  expect(heirs.toSorted()).toEqual([folder, `${folder}-2`, `${folder}-3`]);
  (globalThis as { claimedFolders?: unknown }).claimedFolders = undefined;
  // This process still holds the first three folders, so the search ends at "-4". The second call
  // finds that promise in the map.
  expect([await claimFolder(folder), await claimFolder(folder)]).toEqual([`${folder}-4`, `${folder}-4`]);
  rmSync(folder, { recursive: true });
});
