/*
 * Opens the game as it runs on the host `wxgame` and follows two things there: which files it
 * requests from a `config` folder, and whether confirming a share leads to the reward window.
 */
import { expect, inject } from 'vitest';
import { photograph, sparePixels } from './sparePixels';
import { test } from './test';
import { Tourist } from './tour/Tourist';

test('on a mini-game host, the game loads its tables from an archive and gives a reward for sharing', async ({
  page,
}) => {
  const tables = new Set<string>();
  page.context().on('request', request => {
    const [, file] = /\/config\/(.+)/.exec(request.url()) ?? [];
    if (file) tables.add(file);
  });
  // Init scripts run only in documents that load afterwards, so this must come before the visit,
  // as must the request listener above.
  await sparePixels(page.context());
  const player = await Tourist.visit(page, inject('address'), 'wxgame');
  expect([...tables]).toEqual(['config.jpg']);

  await player.read(`classes.find('UI').in.openUI('TreasureChestView')`);
  await player.tap('TreasureChestView', 'page.inviteBtn');
  await page.click('.sandbox button[value=yes]');
  await player.tap('TreasureChestView', 'page.openBtn');
  await player.sees('GetRewardView');
  await photograph(page, '.sandbox/screens/share reward.png');
});
