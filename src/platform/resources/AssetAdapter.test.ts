/*
 * Runs asset requests against a simulated server, from the call through the adapter or a theme to
 * the answer that the callback receives. Each test starts with a new server and a freshly loaded
 * configuration. The answers are collected in arrays, and waiting for the server to settle
 * separates those that need a request from those that come at once.
 */
import { Texture } from 'pixi.js';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Functor } from '../core/Functor';
import { GameLog } from '../core/log';
import './AssetAdapter';
import { assets } from './assets';
import { ResManager } from './ResManager';
import { Theme } from './Theme';
import { png, TestServer } from './testServer';

let server: TestServer;

beforeEach(async () => {
  vi.spyOn(GameLog, 'write').mockImplementation(() => {});
  server = new TestServer({
    'default.res.json': { groups: {}, items: { face_png: 'face.png', table_json: 'table.json' } },
    'face.png': png(8, 8),
    'bust/a b.png': png(4, 4),
    'table.json': { rows: [] },
    'default.thm.json': { skins: ['AlertSkin'], defaults: { SceneLoadingView: 'LoadingBarSkin' } },
  });
  await ResManager.loadConfig('default.res.json');
});
afterEach(() => {
  vi.unstubAllGlobals();
});

test('`getAsset` returns pictures by name and address, and undefined for other files', async () => {
  const heard: unknown[][] = [];
  const ask = (...sources: string[]) => {
    for (const source of sources) assets.getAsset(source, (...answer) => heard.push(answer), undefined);
  };
  // `table_json` is a configured name, but its content is no texture, so the adapter passes on
  // undefined. `missing` is no configured name and is therefore requested as the address of a
  // picture.
  ask('face_png', 'bust/a b.png', 'table_json', 'missing');
  await server.settled();
  expect(heard).toHaveLength(4);
  expect(heard).toContainEqual([undefined, 'table_json']);
  expect(heard).toContainEqual([undefined, 'missing']);
  ask('face_png', 'bust/a b.png');
  // Nothing is awaited after the second `ask`, so both pictures have to arrive before `getAsset`
  // returns. The first four answers are skipped.
  expect(heard.slice(4)).toEqual([
    [expect.any(Texture), 'face_png'],
    [expect.any(Texture), 'bust/a b.png'],
  ]);
  // The flag is static and would carry over into later tests, so it is reset at the end. Six
  // answers came before, which puts the placeholder at index 6.
  ResManager.placeholders = true;
  ask('missing');
  await server.settled();
  expect(heard[6]).toEqual([expect.any(Texture), 'missing']);
  ResManager.placeholders = false;
});

test('`getResByUrl` uses the given type or, without one, the type of the extension', async () => {
  const heard: unknown[][] = [];
  const hear = (...answer: unknown[]) => heard.push(answer);
  Functor.getResByUrl('table.json', hear);
  Functor.getResByUrl('table.json', hear, undefined, 'text');
  await server.settled();
  expect(heard).toHaveLength(2);
  expect(heard).toContainEqual([{ rows: [] }, 'table.json']);
  expect(heard).toContainEqual(['{"rows":[]}', 'table.json']);
});

test.each(['default.thm.json', 'default.thm.json', 'missing.thm.json'])(
  'the theme %s raises "complete" once',
  async address => {
    const complete = vi.fn();
    const theme = new Theme(address);
    // The listener is added after the constructor has returned, so the event must not be raised
    // during construction, even when the same address is used a second time.
    theme.addListener('complete', complete);
    await server.settled();
    expect(complete).toHaveBeenCalledOnce();
    const isThere = address.startsWith('default');
    expect(theme.skins).toEqual(isThere ? ['AlertSkin'] : []);
    expect(theme.defaultSkin('SceneLoadingView')).toBe(isThere ? 'LoadingBarSkin' : undefined);
  },
);
