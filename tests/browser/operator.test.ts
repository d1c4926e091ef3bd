/*
 * Builds the client, serves it from a server that runs inside the test, and plays from the
 * creation of a role through one fight to level 2. The page's platform calls are answered by an
 * injected script. Progress is read from the client's own classes, then compared with what the
 * server has recorded.
 */
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect } from 'vitest';
import { GUILD, OperatorServer } from '../operator/OperatorServer';
import { build } from './startGame';
import { tap } from './tap';
import { test } from './test';

test('a server that was written from the generated description supports a login, a fight and a new level', async ({
  page,
}) => {
  const folder = mkdtempSync(join(tmpdir(), 'operator-'));
  const dist = await build(join(folder, 'dist'));
  const server = new OperatorServer(JSON.parse(readFileSync(`${dist}-needs.json`, 'utf8')), dist);
  try {
    const address = await server.start();
    const login = JSON.stringify({
      ...{ platform: 'yuanshan', channel: 'own', uid: '88', sex: 1, isAdult: 1, index_version: 'live' },
      serverlist_new: `${address}servers`,
    });
    // The timer lets `$nativeCall` return before its answer arrives. The script has to be added
    // before `goto`, because the page may call it while loading.
    await page.addInitScript(`
      globalThis.$nativeCall = name => setTimeout(() => {
        if (name === 'getServerData') $nativeAnswer('onGetServerData', ${JSON.stringify(login)});
        if (name === 'checkUpdate') $nativeAnswer('updateFinish', '0');
      });`);
    await page.goto(`${address}host.html`);
    await tap(page, 'createBtn');

    // Each killed wolf gives experience points.
    await page.waitForFunction(`window.classes?.find('com.Player')?.in?.exp === 60`);
    // Repeated requests for the same wolf would raise this count but not the experience points.
    expect(server.requests.filter(name => name === 'killMonster').length).toBe(3);
    await page.evaluate(`classes.find('UI').in.openUI('RoleView')`);
    await tap(page, 'upLevelBtn');
    await page.waitForFunction(`classes.find('com.Player').in.level === 2`);
    expect(await page.evaluate(`classes.find('com.Player').in.partyId`)).toBe(GUILD);
    expect([...server.missing]).toEqual([]);
  } finally {
    // The page leaves before the server stops, because a lost connection would be logged as an
    // error and fail the test.
    await page.goto('about:blank');
    server.stop();
    rmSync(folder, { recursive: true, force: true });
  }
});
