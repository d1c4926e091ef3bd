import { beforeEach, expect, test } from 'vitest';
import { useTables } from '#data/testing';
import { runFrame } from '#platform/core/frame';
import { png, TestServer } from '#platform/resources/testServer';
import { MainRoom } from './MainRoom';
import { PreloadUtils } from './PreloadUtils';
import { makeEntity, registerEntities } from './testing';

const RES = 'resource/assets/res';

let server: TestServer;
let heard: unknown[];
const view = { setProgress: (percent: number) => heard.push(Math.round(percent)) };

beforeEach(() => {
  heard = [];
  server = new TestServer({});
});

test('`putSceneUrls` collects the files of everything that the units can launch, each file only once', () => {
  const bullet = (id: number, more: object) => ({ id, artNumber: id, hit: {}, bullets: [], ...more });
  useTables({
    BuffDataNew: [{ id: 1, name: '', effect: 1 }],
    BuffResData: [{ id: 1, buffEffectId: 3 }],
    // Bullet 1 launches bullet 2, which launches bullet 1 again.
    BulletDataNew: [
      bullet(1, { endBullets: [2], bullets: [{ buffId: 1, effect: 4 }] }),
      bullet(2, { endBullets: [1] }),
    ],
    CombatAI: [{ id: 1, skillList: [{ id: 1, skillId: 1 }] }],
    EffectResData: [1, 2, 3, 4, 5].map(id => ({ id, res: `fx${id}` })),
    HeroData: [{ id: 1, name: '', rarity: 1, guise: 1, ai: 1, skillList: [1] }],
    HeroResData: [{ id: 1, res: 'wolf' }],
    RoomData: [{ id: 1, roomName: 'MainRoom' }],
    SkillDataNew: [{ id: 1, name: '', levelList: [{ artNumber: 1 }, { artNumber: 1 }] }],
    SkillResData: [{ id: 1, attackAction: 'C_attack1', nameEffectId: 'storm', bullets: [{ bId: 1 }] }],
  });
  registerEntities({ MainRoom });
  const urls = PreloadUtils.putSceneUrls([], makeEntity('MainRoom'), 0, [1, 1, 99]);
  const names = urls.map(url => url.split('/').at(-1));
  expect(names.toSorted()).toEqual([
    'fx1.json',
    'fx2.json',
    'fx3.json',
    'fx4.json',
    'qiangdilaixi.json',
    'storm.json',
    'wolf.json',
  ]);
});

test('PreloadUtils loads the JSON files of figures, then their pictures, and calls the callback once', async () => {
  const files = {
    [`${RES}/a/wolf.json`]: { isNew: true, mc: { C_idle: {}, C_run: {} } },
    [`${RES}/a/C_idle.png`]: png(4, 4),
    [`${RES}/a/C_run.png`]: png(4, 4),
    [`${RES}/b/flame.json`]: { mc: { front: {}, back: {} } },
    [`${RES}/b/flame.png`]: png(4, 4),
  };
  Object.assign(server.files, files);
  const loader = new PreloadUtils();
  const descriptions = Object.keys(files).filter(path => path.endsWith('.json'));
  loader.preloadResource([...descriptions, `${RES}/none.json`], () => heard.push('all'), view);
  await server.settled();
  runFrame();
  expect(server.requests.slice(3).toSorted()).toEqual(
    Object.keys(files)
      .filter(path => path.endsWith('.png'))
      .toSorted(),
  );
  expect(heard.filter(word => word === 'all')).toHaveLength(1);
  expect(heard.at(-1)).toBe(100);
  loader.destroy();
});

test('the loading progress stays low until the pictures start to load', async () => {
  const mc = Object.fromEntries(Array.from({ length: 18 }, (_, action) => [`C_${action}`, {}]));
  const names = ['bear', 'boar'];
  for (const name of names) server.files[`${RES}/${name}/${name}.json`] = { isNew: true, mc };
  server.holdsBack = true;
  const loader = new PreloadUtils();
  loader.preloadResource(
    names.map(name => `${RES}/${name}/${name}.json`),
    undefined,
    view,
  );
  await server.settled();
  for (const _ of names) {
    await server.answer(1);
    runFrame();
  }
  expect(heard).toEqual([5, 5]);
  loader.destroy();
});

test('PreloadUtils calls the callback immediately if there are no files, and never after `unloadResource`', async () => {
  const loader = new PreloadUtils();
  loader.preloadResource([], () => heard.push('at once'));
  expect(heard).toEqual(['at once']);
  loader.preloadResource([`${RES}/late.json`], () => heard.push('late'));
  loader.unloadResource();
  await server.settled();
  expect(heard).toEqual(['at once']);
});
