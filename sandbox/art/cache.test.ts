/*
 * Tests `cached` with a fake painter and a temporary folder for each test, and `Studio` with a
 * real thread. Calling `close` before looking at the folder matters, because pictures are saved
 * after the answer was given. A second `cached` on the same folder plays the part of a restarted
 * server.
 */
import { mkdir, mkdtemp, readdir, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { cached } from './cache';
import { Studio } from './Studio';

let folder: string;
beforeEach(async () => {
  folder = await mkdtemp(join(tmpdir(), 'art-'));
});
afterEach(() => rm(folder, { recursive: true, force: true }));

/**
 * Pads the path to `size` bytes, so that tests can control how much space a picture needs.
 */
const painter = (size = 100) => ({
  draw: vi.fn(async (path: string) => ({ type: 'image/png', body: Buffer.from(path.padEnd(size, '\n')) })),
  prepare: vi.fn(),
  close: async () => {},
});

/**
 * Looks into the first entry of the folder, so it expects the version folder to be the only one.
 */
const files = async () => readdir(join(folder, (await readdir(folder))[0]));

test('draws each picture once, also for simultaneous requests, and finds it after a restart', async () => {
  const first = painter();
  const art = cached(folder, 1e6, first);
  const answers = await Promise.all(['a/b.png', 'a/b.png', 'resource/a/b.png', 'a/%62.png'].map(art));
  expect(first.draw).toHaveBeenCalledTimes(1);
  await art.close();
  // Unfinished drafts have dots in their names, so this also shows that none is left.
  expect(await files()).toEqual([expect.not.stringContaining('.')]);

  const second = painter();
  const again = await cached(folder, 1e6, second)('a/b.png');
  expect(second.draw).not.toHaveBeenCalled();
  expect(again).toEqual(answers[0]);
});

test('deletes the pictures that were unused for longest when the folder exceeds its limit', async () => {
  const studio = painter(1000);
  const art = cached(folder, 3500, studio);
  // A file needs 1,010 bytes with its type line, so three fit into 3,500. Reading `a` again makes
  // `b` the oldest; `d` then pushes out `b`, and `e` pushes out `c`.
  for (const name of ['a', 'b', 'c', 'a', 'd', 'e']) {
    await art(`${name}.png`);
    await art.close();
  }
  expect(await files()).toHaveLength(3);
  studio.draw.mockClear();
  for (const name of ['a', 'd', 'e']) await art(`${name}.png`);
  expect(studio.draw).not.toHaveBeenCalled();
});

test('deletes pictures that an older version of the drawing code has drawn, and keeps other files', async () => {
  // The name has 16 hexadecimal digits like a real version folder, which is what marks it for
  // deletion.
  await mkdir(join(folder, '0123456789abcdef'));
  await writeFile(join(folder, 'player.json'), '{}');
  const art = cached(folder, 1e6, painter());
  await art('a.png');
  await art.close();
  expect((await readdir(folder)).sort()).toEqual([expect.stringMatching(/^[\da-f]{16}$/), 'player.json']);
  expect(await readdir(folder)).not.toContain('0123456789abcdef');
});

test('refuses invalid paths without reading the disk or drawing', async () => {
  const studio = painter();
  const art = cached(folder, 1e6, studio);
  for (const path of ['../x.png', '/x.png', '%2e%2e/x.png', 'a'.repeat(1e6)])
    expect(await art(path)).toBeUndefined();
  expect(studio.draw).not.toHaveBeenCalled();
});

test('Studio draws in a thread, and rejects unfinished requests with a reason when it closes', async () => {
  const studio = new Studio(1);
  const art = await studio.draw('assets/res/ui/qt_3.png');
  // A WebP file has these four letters at bytes 8 to 11.
  expect([art?.type, art?.body.toString('latin1', 8, 12)]).toEqual(['image/webp', 'WEBP']);
  const open = studio.draw('assets/res/sound/music/login.mp3');
  // Expects the rejection before closing, so that it is handled when the thread ends.
  await Promise.all([expect(open).rejects.toThrow(/ended/), studio.close()]);
});
