/*
 * Tests how a loader answers its callbacks and how long it keeps files for an owner. The callbacks
 * append their arguments to a shared list, which is emptied before each test. The server can hold
 * back its answers, which allows a test to cancel loads while they are running. Loaded resources
 * outlive a single test, so the tests use new paths.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { runFrame } from '../core/frame';
import { GameLog } from '../core/log';
import { Loader } from './Loader';
import { LoadManager } from './LoadManager';
import { Resource } from './Resource';
import { TestServer } from './testServer';

let server: TestServer;
let heard: unknown[][];
/**
 * Not reset between tests, because a repeated path could refer to a resource that an earlier test
 * has loaded.
 */
let serial = 0;
const owner = {
  hashCode: 77,
  hear(...values: unknown[]) {
    heard.push(values);
  },
};

beforeEach(() => {
  vi.spyOn(GameLog, 'write').mockImplementation(() => {});
  heard = [];
  server = new TestServer({});
});
afterEach(() => {
  vi.unstubAllGlobals();
});

/** Creates a file with an unused path on the server. Returns the path. */
function file(content: object = {}): string {
  const path = `scene/${++serial}.json`;
  server.files[path] = content;
  return path;
}

test('`loadResByUrl` calls back once with the values, the data and the path', async () => {
  const loader = new Loader(() => {});
  const there = file({ mc: 1 });
  // The arguments after the load type are handed to the callback before the data and the path.
  loader.loadResByUrl(there, 0, owner.hear, owner, true, 'json', true, 'json');
  loader.loadResByUrl('scene/none.json', 0, owner.hear, owner, true, 'json', 5);
  await server.settled();
  expect(heard).toHaveLength(2);
  expect(heard).toContainEqual([true, 'json', { mc: 1 }, there]);
  expect(heard).toContainEqual([5, undefined, 'scene/none.json']);
  loader.loadResByUrl(there, 0, owner.hear, owner, false, 'json');
  // The file is already loaded and kept, so the callback has to run before `loadResByUrl` returns.
  expect(heard[2]).toEqual([{ mc: 1 }, there]);
});

test('a file that was requested with `keep` stays loaded until unload is called for its owner', async () => {
  const loader = new Loader(() => {});
  const mine = file();
  const theirs = file();
  const passing = file();
  loader.loadResByUrl(mine, 0, owner.hear, owner, true, 'json');
  // The loader keeps a file once per owner, however often it is requested, so a single `unload` is
  // enough to release it.
  loader.loadResByUrl(mine, 0, owner.hear, owner, true, 'json');
  loader.loadResByUrl(theirs, 0, owner.hear, { hashCode: 78 }, true, 'json');
  loader.loadResByUrl(passing, 0, owner.hear, owner, false, 'json');
  await server.settled();
  const left = () => {
    // With an infinite time limit and no exceptions, a resource survives only if something still
    // keeps it, no matter how recently it was used.
    Resource.freeUnused(Number.POSITIVE_INFINITY, new Set());
    return [mine, theirs, passing].map(path => !!Resource.contentAt(path, 'json'));
  };
  expect(left()).toEqual([true, true, false]);
  loader.unload(owner.hashCode);
  expect(left()).toEqual([false, true, false]);
});

test('`destroy` calls back without data for all running loads, before it returns', async () => {
  const loader = LoadManager.getManager('scene');
  const before = Resource.count;
  server.holdsBack = true;
  const first = file();
  const second = file();
  const next = file();
  // Works like a preloader: the last callback of the first group starts the next load.
  const wave = (...values: unknown[]) => {
    owner.hear(...values);
    // The second answer comes while `destroy` is still going through the jobs. A set also visits
    // entries added during its iteration, so the new load is cancelled as well.
    if (heard.length === 2) loader.loadResByUrl(next, 0, owner.hear, owner, true, 'json');
  };
  for (const path of [first, second]) loader.loadResByUrl(path, 0, wave, owner, true, 'json');
  await server.settled();
  loader.destroy('scene', owner.hashCode);
  const all = [first, second, next].map(path => [undefined, path]);
  // Checked without waiting, because the owner must have heard about the cancelled loads by the
  // time `destroy` returns. The late answers of the server must then add nothing.
  expect(heard).toEqual(all);
  await server.answer();
  expect(heard).toEqual(all);
  expect(LoadManager.getManager('scene')).not.toBe(loader);
  Resource.freeUnused(Number.POSITIVE_INFINITY, new Set());
  // Compared with the earlier count instead of 0, because other tests can leave resources behind.
  expect(Resource.count).toBe(before);
});

test('if a callback unloads an owner, this owner gets no data from the same file', async () => {
  const loader = new Loader(() => {});
  const path = file();
  const other = { hashCode: 78 };
  // The first callback cancels the second request for the same file. That owner hears undefined at
  // once and must not be called again with the data.
  loader.loadResByUrl(path, 0, () => loader.unload(owner.hashCode), other, true, 'json');
  loader.loadResByUrl(path, 0, owner.hear, owner, true, 'json');
  await server.settled();
  expect(heard).toEqual([[undefined, path]]);
});

test('the loading view is updated once a frame', async () => {
  const loader = new Loader(() => {});
  const setProgress = vi.fn();
  loader.showLoadingView = true;
  loader.loadingView = { setProgress };
  server.holdsBack = true;
  for (let i = 0; i < 3; i++) loader.loadResByUrl(file(), 0, owner.hear, owner, true, 'json');
  await server.settled();
  await server.answer(2);
  runFrame();
  await server.answer();
  runFrame();
  // The two files that arrive before the first frame cause one update, with 2 of 3 files loaded.
  // The third file causes the second update, at 100 percent.
  expect(setProgress.mock.calls).toEqual([
    [(2 / 3) * 100, 2, 3],
    [100, 3, 3],
  ]);
});
