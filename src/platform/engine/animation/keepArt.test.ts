/*
 * Loads animation folders from a test server and checks which files are requested, how textures
 * are shared and what remains after a release. `keepArt` returns at once with a promise for the
 * art and a function to release it. The tests cover complete loading, overlapping users of one
 * folder and descriptions that can't be used.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { GameLog } from '#platform/core/log';
import { png, TestServer } from '#platform/resources/testServer';
import { keepArt } from './keepArt';
import { action } from './testArt';

const mc = { 'C idle': action(3, { 1: { cut: [0, 0, 20, 40] } }), C_run: action(2) };
const sheet = png(60, 40);
/**
 * Gives each test its own folder. Art is shared by folder, so a reused name could be answered
 * without a request.
 */
let serial = 0;

beforeEach(() => void vi.spyOn(GameLog, 'write').mockImplementation(() => {}));
afterEach(() => void vi.unstubAllGlobals());

// With `isNew`, each action has its own sheet, and an unknown action loads none. Otherwise a
// single sheet, named like the folder, serves all actions.
test.each([
  { isNew: true, action: 'C_run', sheets: ['C_run'] },
  { isNew: true, action: undefined, sheets: ['C idle', 'C_run'] },
  { isNew: true, action: 'unknown', sheets: [] },
  { isNew: false, action: 'C_run', sheets: ['wo lf'] },
  { isNew: false, action: undefined, sheets: ['wo lf'] },
])('`keepArt` loads $sheets for the action $action (`isNew`: $isNew)', async ({ isNew, action, sheets }) => {
  const folder = `hero${++serial}/wo lf`;
  const files = { [`${folder}/wo lf.json`]: { isNew, mc }, ...pictures(folder, sheets) };
  const server = new TestServer(files);
  // The folder can end with a slash.
  const art = await keepArt(`${folder}/`, action).art;
  // The order counts too: the description comes first, then the sheets.
  expect(server.requests).toEqual(Object.keys(files));
  expect(art?.clip('C_run')?.frames.every(frame => frame.texture)).toBe(sheets.length > 0);
});

test('several calls of `keepArt` for the same folder share their textures', async () => {
  const folder = `hero${++serial}/wolf`;
  const server = new TestServer({
    [`${folder}/wolf.json`]: { isNew: true, mc },
    ...pictures(folder, ['C idle']),
  });
  const first = keepArt(folder, 'C idle');
  const [art, other] = await Promise.all([first.art, keepArt(folder, 'C idle').art]);
  expect(server.requests.length).toBe(2);
  expect(art).toBe(other);
  const textures = art!.clip('C idle')!.frames.map(frame => frame.texture);
  expect(new Set(textures).size).toBe(2);
  // The second call still holds the folder, so the third one must get the same textures.
  first.release();
  await keepArt(folder, 'C idle').art;
  expect(art!.clip('C idle')!.frames.map(frame => frame.texture)).toEqual(textures);
});

test('releasing a folder while it is loading does not affect other users of the folder', async () => {
  const folder = `hero${++serial}/wolf`;
  const server = new TestServer({
    [`${folder}/wolf.json`]: { isNew: true, mc },
    ...pictures(folder, ['C_run']),
  });
  server.holdsBack = true;
  const early = keepArt(folder, 'C_run');
  const late = keepArt(folder, 'C_run');
  const patient = keepArt(folder, 'C_run');
  await server.settled();
  // One user leaves before the first answer and one between the two answers. Both get undefined,
  // while the third still receives its pictures.
  early.release();
  await server.answer();
  late.release();
  await server.answer();
  expect([await early.art, await late.art]).toEqual([undefined, undefined]);
  expect((await patient.art)?.clip('C_run')?.frames[0].texture?.frame.width).toBe(20);
});

// The first case has no file at all; the others are valid JSON of the wrong shape. The promise
// must resolve in each case.
test.each([
  undefined,
  { mc: { C_idle: {} } },
  { mc: { C_idle: { frames: [{ hold: 2 }] } } },
  'text',
  [],
  { mc: 5 },
])('`keepArt` finds no actions in the invalid description %j', async description => {
  const folder = `hero${++serial}/none`;
  new TestServer(description ? { [`${folder}/none.json`]: description } : {});
  const art = await keepArt(folder, 'C_idle').art;
  expect(art?.clip('C_idle')).toBeUndefined();
});

function pictures(folder: string, names: string[]): Record<string, Uint8Array> {
  return Object.fromEntries(names.map(name => [`${folder}/${name}.png`, sheet]));
}
