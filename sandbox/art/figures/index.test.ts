import { describe, expect, it, vi } from 'vitest';
import { figureArt } from './index';
import type { Description } from './sheet';

const at = (folder: string, file: string) => `assets/res/${folder}/${file}`;
const nameOf = (folder: string) => folder.split('/').pop()!;

async function description(folder: string): Promise<Description> {
  const art = await figureArt(at(folder, `${nameOf(folder)}.json`));
  return JSON.parse(art!.body.toString());
}

const ground = ['C_idle', 'C_run', 'C_charge', 'C_entry', 'C_exeunt'];
const attacks = [1, 2, 3, 4, 5, 6].flatMap(i => [`C_attack${i}`, `C_skill${i}`]);
const hurt = [
  'C_defence',
  'D_behit1',
  'D_behit2',
  'D_land',
  'D_stand_air',
  'D_air_up_behit',
  'D_air_down_behit',
];
const fighter = [...ground, ...attacks, ...hurt, 'D_air_idle', 'D_air_land', 'D_land_stand'];

const kinds: Record<string, { actions: string[]; points?: string[] }> = {
  'hero/avatar_1': { actions: fighter, points: ['D_HPSite'] },
  'hero/soldier_2': { actions: fighter, points: ['D_HPSite'] },
  'hero/goddess_1': { actions: fighter, points: ['D_HPSite'] },
  'hero/trans_1': { actions: fighter, points: ['D_HPSite'] },
  'hero/wolf_3': { actions: fighter, points: ['D_HPSite'] },
  'hero/10086': { actions: fighter, points: ['D_HPSite'] },
  'hero/pet_1': { actions: fighter, points: ['D_HPSite'] },
  'fashion/robe_2_nv': { actions: fighter, points: ['D_HPSite'] },
  'fashion/weapon_spear_nan': { actions: fighter },
  'effect/slash_fire': { actions: ['front'] },
  'effect/great_pillar_fire': { actions: ['front', 'back'] },
  'effect/heal': { actions: ['front', 'back'] },
  'effect/buff_shield': { actions: ['front'] },
  'effect/halo_4': { actions: ['idle'] },
  'effect/title_7': { actions: ['idle', 'titlePic', 'titlePic1'], points: ['D_HPSite'] },
  'effect/boss_effect_select': { actions: ['C_idle'] },
  'effect/boss_effect_mark': { actions: ['boss'] },
  'effect/droplight': { actions: ['q1', 'q7'] },
  'effect/bodyguard/car_2': { actions: ['idle_0'] },
  'ui/effect/shenglijiesuan': { actions: ['shenglijiesuan', 'shenglixunhuan'] },
  'ui/effect/effect_ability/zlts': { actions: ['2', '3', '4'] },
  'ui/effect/round/qiangdilaixi': { actions: ['qiangdilaixi'] },
  'ui/effect/jinglianchuxian  chixu': { actions: ['jinglianchuxian', 'jinglianchixu'] },
  'ui/effect/nobody_drew_this': { actions: ['nobody_drew_this', 'idle'] },
  'node/camp_2': { actions: ['C_idle'], points: ['P_look', 'P_collection', 'P_player1'] },
  'animator/soldier_2': { actions: ['idle', 'C_idle'] },
};

describe('figureArt', () => {
  it.each(Object.entries(kinds))(
    '%s: contains all actions, events and points of its kind, with frames inside the sheets',
    async (folder, needs) => {
      const { mc, isNew } = await description(folder);
      expect(Object.keys(mc)).toEqual(expect.arrayContaining(needs.actions));
      for (const [action, { frames, points = {} }] of Object.entries(mc)) {
        expect(Object.keys(points)).toEqual(expect.arrayContaining(needs.points ?? []));
        const sheet = await figureArt(at(folder, `${isNew ? action : nameOf(folder)}.png`));
        const [width, height] = [sheet!.body.readUInt32BE(16), sheet!.body.readUInt32BE(20)];
        expect(Math.max(width, height)).toBeLessThanOrEqual(2048);
        expect(frames.length).toBeGreaterThan(0);
        for (const { cut, hold, move } of frames) {
          const [x, y, wide, high] = cut;
          expect(x >= 0 && y >= 0 && x + wide <= width && y + high <= height).toBe(true);
          // The game applies the movement of a frame in each tick, so a frame with a movement may last only one tick.
          expect(move ? hold : 1).toBe(1);
        }
      }
    },
  );

  it('gives attacks and effects the events that trigger hits in fights', async () => {
    const events = async (folder: string, action: string) =>
      (await description(folder)).mc[action].frames
        .flatMap(frame => frame.events ?? [])
        .map(([name]) => name);
    for (const folder of ['hero/avatar_1', 'hero/wolf_1', 'hero/boss_dragon_1'])
      for (const action of attacks) expect(await events(folder, action)).toContain('bullet');
    const forces =
      'slash stab claw hit ball wave rain burst heal pillar fire ice thunder wind earth poison 31';
    for (const name of forces.split(' ')) expect(await events(`effect/${name}`, 'front')).toContain('hit');
    expect(await events('effect/egg_1', 'fuhua')).toContain('hit');
  });

  it('draws weapons and clothes with the same frame durations as the person who wears them', async () => {
    const [body, ...others] = await Promise.all(
      ['hero/avatar_1', 'fashion/robe_3_nan', 'fashion/weapon_fan', 'fashion/weapon_axe_nv'].map(description),
    );
    const holds = ({ mc }: Description, action: string) => mc[action].frames.map(frame => frame.hold);
    for (const other of others)
      for (const action of fighter) expect(holds(other, action)).toEqual(holds(body!, action));
  });

  it('draws the same picture for the same name, and a different picture for another name', async () => {
    const idle = async (draw: typeof figureArt, name: string) =>
      (await draw(at(`hero/${name}`, 'C_idle.png')))!.body;
    const first = await idle(figureArt, 'soldier_1');
    vi.resetModules();
    const again = await import('./index');
    expect((await idle(again.figureArt, 'soldier_1')).equals(first)).toBe(true);
    expect((await idle(figureArt, 'soldier_2')).equals(first)).toBe(false);
  });

  it.each([
    '',
    'assets/res/hero/wolf.json',
    'assets/res/hero/wolf/fox.json',
    'assets/res/hero/wolf/C_nothing.png',
    'assets/res/hero/wolf/constructor.png',
    'assets/res/hero/wolf/__proto__.png',
    'assets/res/hero/../wolf/wolf.json',
    'assets/res/hero/..%2f/..%2f.json',
    'assets/res/hero/a\\b/a\\b.json',
    'assets/res/hero/a\0/a\0.json',
    `assets/res/hero/${'a'.repeat(300)}/${'a'.repeat(300)}.json`,
    'assets/res/bust/wolf/wolf.json',
    '/etc/passwd',
  ])('returns undefined for the path %j', async path => {
    expect(await figureArt(path)).toBeUndefined();
  });
});
