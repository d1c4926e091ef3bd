/*
 * Checks when resources are freed, by simulating minutes with explicit frame times instead of
 * waiting. The modules are imported anew before each test, so use counts and loaded resources in
 * static fields don't carry over. A test uses and releases sources, lets the server settle, runs
 * later frames and then looks at what is still loaded.
 */
import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import type { Texture } from 'pixi.js';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { png, TestServer } from './testServer';

/**
 * Longer than both the 30 seconds of patience and the 10 seconds between searches in `GCManager`,
 * so one such step is enough to free an unused group.
 */
const LATER = 60_000;

let server: TestServer;
let core: typeof import('../core/frame') & typeof import('../core/clock');
/**
 * Destructuring an empty object only declares the variables with their types. They are undefined
 * until `beforeEach` assigns the newly imported classes.
 */
let { ResManager, GCManager, Resource } = {} as typeof import('./ResManager') &
  typeof import('./GCManager') &
  typeof import('./Resource');
let minutes: number;

beforeEach(async () => {
  // Has to come before the imports below, which would otherwise return the modules of the previous
  // test.
  vi.resetModules();
  core = { ...(await import('../core/frame')), ...(await import('../core/clock')) };
  ({ ResManager } = await import('./ResManager'));
  ({ GCManager } = await import('./GCManager'));
  ({ Resource } = await import('./Resource'));
  (await import('../core/log')).GameLog.write = () => {};
  minutes = 0;
  server = new TestServer({
    'default.res.json': {
      groups: { ui_shop: ['shop_json', 'price_json'], ui_common: ['common_json'] },
      items: { shop_json: 'shop.json', price_json: 'price.json', common_json: 'common.json' },
    },
    'shop.json': { open: 1 },
    'price.json': { ingot: 2 },
    'common.json': {},
    'star.png': png(8, 8),
  });
  await ResManager.loadConfig('default.res.json');
});
afterEach(() => {
  vi.unstubAllGlobals();
});

/** Runs a frame one minute after the previous one. */
function later(): void {
  core.runFrame(core.engineTime() + ++minutes * LATER);
}

test('a resource group is freed some time after its last use has ended', async () => {
  GCManager.use(1, 'ui_shop');
  GCManager.use(2, 'ui_shop');
  GCManager.use(2, 'ui_shop');
  await server.settled();
  GCManager.unuse(1, 'ui_shop');
  // Owner 1 has no use left, so this call must not take one from owner 2. Owner 2 goes from two
  // uses to one in the next line, which still keeps the group.
  GCManager.unuse(1, 'ui_shop');
  GCManager.unuse(2, 'ui_shop');
  later();
  expect(ResManager.content('shop_json')).toEqual({ open: 1 });
  GCManager.unuse(2, 'ui_shop');
  core.runFrame();
  expect(ResManager.content('shop_json')).toEqual({ open: 1 });
  later();
  expect(ResManager.content('shop_json')).toBeUndefined();
});

test('resident resource groups are never freed', async () => {
  GCManager.use(1, 'ui_common');
  await server.settled();
  GCManager.unuse(1, 'ui_common');
  // One minute would free an ordinary group, but `ui_common` is listed in `GCManager.residents`.
  later();
  expect(ResManager.content('common_json')).toEqual({});
});

test('small pictures are freed after ten minutes without use', async () => {
  GCManager.use(1, 'star.png');
  await server.settled();
  GCManager.unuse(1, 'star.png');
  const isThere = () => !!Resource.contentAt('star.png', 'image');
  later();
  expect(isThere()).toBe(true);
  while (minutes < 11) later();
  expect(isThere()).toBe(false);
});

test('a freed picture that is still visible remains usable, and is reused without a request', async () => {
  const load = () => new Promise<Texture>(resolve => ResManager.loadUrl('star.png', resolve));
  // This reference stands for a picture on the screen. The second load must return the same
  // object, with only one request for both loads.
  const shown = await load();
  while (minutes < 11) later();
  expect(shown.source.resource).toBeTruthy();
  expect(await load()).toBe(shown);
  expect(server.requests.filter(path => path === 'star.png')).toHaveLength(1);
});

test('no resources are left after 1,000 loads and releases', async () => {
  setFlagsFromString('--expose-gc');
  // The flag affects contexts created after it was set, so `gc` is fetched from a new one.
  const collect: () => void = runInNewContext('gc');
  for (let i = 0; i < 1000; i++) {
    const path = `${i}.${['png', 'json', 'txt'][i % 3]}`;
    // Multiples of 7 get no file, so failed loads are covered too. The quoted text is valid both
    // as JSON and as plain text.
    if (i % 7) server.files[path] = i % 3 ? '"text"' : png(2, 2);
    GCManager.use(i, path);
    ResManager.loadUrl(path, () => {});
    if (i % 2) GCManager.unuse(i, path);
    // In every 50th pass the source is released after its load has ended, in the others without
    // waiting.
    if (i % 50 === 0) await server.settled();
    if (!(i % 2)) GCManager.unuse(i, path);
  }
  await server.settled();
  while (minutes < 11) later();
  await server.settled();
  collect();
  later();
  expect(Resource.count).toBe(0);
});
