/*
 * Runs ResManager against a test server that answers from a table of files, and checks the content
 * that callbacks receive, how often they run and which addresses are requested. Before each test
 * the modules are imported again and the config is loaded, because resources, groups and the load
 * queue live in module state. Tests about cancelling and priority hold the answers back, inspect
 * the requests, then let the server answer.
 */
import { Texture } from 'pixi.js';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { GlyphText } from '../engine/text/GlyphText';
import { png, TestServer } from './testServer';

const sheet = {
  meta: { image: 'common.png' },
  frames: {
    star: { frame: { x: 10, y: 0, w: 20, h: 8 } },
    'btn.up': { frame: { x: 0, y: 0, w: 5, h: 5 } },
  },
};
const font = `info face="numbers" size=20
common lineHeight=20 base=16
page id=0 file="numbers.png"
char id=55 x=0 y=0 width=12 height=18 xoffset=0 yoffset=0 xadvance=13 page=0
char id=56 x=12 y=0 width=30 height=18 xoffset=0 yoffset=0 xadvance=31 page=0`;

/**
 * "absent.png" and "hero/idle.png" are referred to but have no file, so their loads fail.
 * "nowhere" is not an item, so reading the config drops it from its group.
 */
const files = {
  'resource/default.res.json': {
    groups: {
      ui: ['common_json', 'face_png', 'absent_png'],
      tables: ['b_json', 'a_json'],
      unknown: ['nowhere'],
    },
    items: {
      common_json: { path: 'ui/common.json', kind: 'sheet' },
      face_png: 'ui/face.png',
      absent_png: 'ui/absent.png',
      a_json: 'a.json',
      b_json: 'b.json',
      tip_txt: 'tip.txt',
      click_mp3: 'click.mp3',
      font_damage_1_fnt: 'font/numbers.fnt',
      hero: 'hero/',
    },
    aliases: { bigStar: 'common_json#star' },
  },
  'resource/ui/common.json': sheet,
  'resource/ui/common.png': png(40, 10),
  'resource/ui/face.png': png(16, 12),
  'resource/a.json': { A: [1] },
  'resource/b.json': { B: [2] },
  'resource/tip.txt': ' as it stands ',
  'resource/click.mp3': 'sound',
  'resource/font/numbers.fnt': font,
  'resource/font/numbers.png': png(42, 18),
  'resource/hero/hero.json': { isNew: true, mc: { run: {}, idle: {} } },
  'resource/hero/run.png': png(4, 4),
};

let server: TestServer;
let ResManager: typeof import('./ResManager').ResManager;

beforeEach(async () => {
  // Imports the modules again, so that no resource is loaded yet.
  vi.resetModules();
  // A static import would keep the class from before the reset, along with its loaded resources.
  ({ ResManager } = await import('./ResManager'));
  (await import('../core/log')).GameLog.write = () => {};
  // The copy lets a test replace entries in `server.files` without changing `files` for the next
  // test.
  server = new TestServer({ ...files });
  await ResManager.loadConfig('default.res.json', 'resource/');
  server.requests = [];
});
afterEach(() => {
  vi.unstubAllGlobals();
});

const load = (name: string) => new Promise<any>(resolve => ResManager.load(name, resolve));

test('`load` converts each kind of file to a usable object', async () => {
  expect(await load('a_json')).toEqual({ A: [1] });
  expect(await load('tip_txt')).toBe(' as it stands ');
  expect((await load('click_mp3')).byteLength).toBe(5);
  // Sound bytes are converted on each read, not when they load. Until the Sound class is
  // available, `load` hands out the raw buffer, here the 5 bytes of "sound"; afterwards `content`
  // returns a playable object for the same bytes.
  await import('../engine/sound/Sound');
  expect(ResManager.content('click_mp3')).toHaveProperty('play');
  expect((await load('face_png')).width).toBe(16);
  for (const name of ['common_json#star', 'common_json.star', 'bigStar']) {
    expect(await load(name)).toMatchObject({ width: 20, height: 8, frame: { x: 10 } });
  }
  // The name is cut at the first "#", so the part keeps its dot.
  expect((await load('common_json#btn.up')).width).toBe(5);
});

test('a loaded bitmap font is available to texts by its name', async () => {
  const text = new GlyphText();
  text.font = 'font_damage_1_fnt';
  text.style.fontSize = 20;
  text.text = '78';
  const before = text.bounds.width;
  await load('font_damage_1_fnt');
  text.text = '788';
  // The last glyph counts with its width of 30, not its advance of 31. Precision -1 accepts a
  // difference of less than 5 from 74.
  expect(text.bounds.width).toBeCloseTo(13 + 31 + 30, -1);
  text.text = '78';
  expect(text.bounds.width).not.toBe(before);
});

test('loading an animation also loads its pictures, and ignores missing ones', async () => {
  expect(await load('hero')).toHaveProperty('mc.run');
  expect(server.requests.sort()).toEqual(
    ['hero.json', 'idle.png', 'run.png'].map(name => `resource/hero/${name}`),
  );
  const getTexture = vi.fn();
  // The animation already loaded this picture under the same path and kind, so the callback runs
  // before `loadUrl` returns and nothing is awaited.
  ResManager.loadUrl('resource/hero/run.png', getTexture);
  expect(getTexture).toHaveBeenCalledWith(expect.any(Texture), 'resource/hero/run.png');
});

test('several loads of a file share one request, and each calls back once', async () => {
  const heard: unknown[] = [];
  ResManager.load('face_png', content => heard.push(content));
  ResManager.loadUrl('resource/ui/face.png', content => heard.push(content));
  await server.settled();
  ResManager.load('face_png', content => heard.push(content));
  expect(heard).toEqual([expect.any(Texture), heard[0], heard[0]]);
  expect(ResManager.content('face_png')).toBe(heard[0]);
  expect(server.requests).toHaveLength(1);
});

test('`load` returns undefined for missing and invalid files, and requests them again in the next call', async () => {
  const errors: string[] = [];
  const note = ({ url }: { url: string }) => errors.push(url);
  ResManager.addListener('itemLoadError', note);
  Object.assign(server.files, {
    'resource/a.json': '{broken',
    'resource/ui/face.png': '<html>',
    'resource/ui/common.json': {},
  });
  for (const name of [
    'a_json',
    'face_png',
    'common_json#star',
    'absent_png',
    'common_json#none',
    'no such name',
  ]) {
    expect(await load(name), name).toBeUndefined();
  }
  expect(errors).toContain('resource/ui/absent.png');
  ResManager.removeListener('itemLoadError', note);

  // A failed resource keeps neither content nor a load, so the next call starts a new request.
  Object.assign(server.files, files, { 'resource/ui/absent.png': png(3, 3) });
  expect(await load('absent_png')).toBeInstanceOf(Texture);
  expect(await load('common_json#star')).toBeInstanceOf(Texture);
});

test('`loadGroup` resolves when each file is loaded or has failed, and keeps the files until `releaseGroup`', async () => {
  const steps: string[] = [];
  const reporter = { onProgress: (current: number, total: number) => steps.push(`${current}/${total}`) };
  await ResManager.loadGroup('ui', 0, reporter);
  // The missing picture counts as done. The sheet's own picture isn't an item of the group, so the
  // total is 3.
  expect(steps).toEqual(['1/3', '2/3', '3/3']);
  await ResManager.loadGroup('tables');
  expect(ResManager.groupItems('tables').map(item => [item.name, item.content])).toEqual([
    ['b_json', { B: [2] }],
    ['a_json', { A: [1] }],
  ]);
  await ResManager.loadGroup('no such group');

  ResManager.releaseGroup('tables');
  expect(ResManager.content('a_json')).toBeUndefined();
  expect(ResManager.content('face_png')).toBeInstanceOf(Texture);
});

test('`releaseGroup` cancels a group that is still loading', async () => {
  server.holdsBack = true;
  const ends = vi.fn();
  const progress = vi.fn();
  const loading = ResManager.loadGroup('ui', 0, { onProgress: progress }).then(ends);
  await server.settled();
  ResManager.releaseGroup('ui');
  await loading;
  server.holdsBack = false;
  await server.answer();
  expect(ends).toHaveBeenCalledOnce();
  // Releasing the group calls back each of the three pending requests without content, which also
  // resolves the promise.
  expect(progress).toHaveBeenCalledTimes(3);
  // The sheet was cancelled before its JSON arrived, so it never asked for its picture.
  expect(server.requests).not.toContain('resource/ui/common.png');
  expect(await load('common_json#star')).toBeInstanceOf(Texture);
});

test('at most ten files load at a time, starting with the highest priority', async () => {
  server.holdsBack = true;
  const name = (i: number) => `resource/${i}.txt`;
  for (let i = 0; i < 14; i++) ResManager.loadUrl(name(i), () => {});
  const urgent = ResManager.loadGroup('tables', 5);
  await server.settled();
  expect(server.requests).toHaveLength(ResManager.maxLoads);
  await server.answer(3);
  // Ten of the 14 files hold the slots. Three answers free three slots: the group with priority 5
  // takes two, ahead of the four that wait, and file 10 gets the third.
  expect(server.requests.slice(10)).toEqual(['resource/b.json', 'resource/a.json', name(10)]);
  server.holdsBack = false;
  await server.answer();
  await urgent;
  expect(server.requests).toHaveLength(16);
});

test('`fetchFiles` downloads files without creating resources', async () => {
  await ResManager.fetchFiles('ui');
  // The sheet's JSON isn't interpreted, so its picture isn't requested: three items make three
  // requests.
  expect([server.requests.length, ResManager.content('face_png')]).toEqual([3, undefined]);
});

test('the version controller provides the address of every file', async () => {
  await ResManager.setVersionController({
    init: async () => {},
    // Also applies to files that a resource asks for itself, such as the picture of a sheet.
    getVirtualUrl: path => (path.endsWith('common.png') ? 'resource/5f1d.png' : path),
  });
  server.files['resource/5f1d.png'] = png(40, 10);
  expect(await load('common_json#star')).toBeInstanceOf(Texture);
  expect(server.requests).toEqual(['resource/ui/common.json', 'resource/5f1d.png']);
});
