/*
 * Measures one step of a crowded fight, in time and in memory. Five heroes and 60 monsters with
 * very high health fight for 240 steps first, and then for 480 measured steps. The results are the
 * median time and the average growth of the heap per step.
 */
import { Battle } from '#combat/testing';
import { useTables } from '#data/testing';
import { content } from '../sandbox/content';
import { loadFrames } from '../sandbox/content/frames';

const MONSTERS = 60;
const STEPS = 24 * 20;
const props = (hp: number, pa: number) => [
  { name: 'baseHp', value: hp },
  { name: 'basePa', value: pa },
  { name: 'basePd', value: 60 },
];
/** Attributes of a hero with enough health to survive the whole benchmark. */
const HERO = props(1e7, 200);
const MONSTER = props(1e7, 60);

export async function run(): Promise<{ name: string; value: number; budget: number; unit: string }[]> {
  const frames = await loadFrames();
  useTables(JSON.parse(content('resource/config/data.json')!));
  const heroes = [1, 2, 11, 12, 1].map((heroId, index) => ({
    kind: index === 2 || index === 3 ? ('Soldier' as const) : ('Avatar' as const),
    heroId,
    props: HERO,
  }));
  const battle = new Battle(1, heroes, { roundMap: 1 }, frames);
  // Spreads the monsters out: index 1 gets the position 258,1147 and index 6 gets 298,1132.
  battle.send(
    Array.from({ length: MONSTERS }, (_, index) => ({
      monsterId: 2001 + (index % 10),
      pos: `${250 + 8 * index},${1110 + ((37 * index) % 200)}`,
      isRelative: true,
      props: MONSTER,
    })),
  );
  battle.step(24 * 10);
  const { heroList, monsterList } = battle.room;
  // Fewer fighters would make the steps look too cheap.
  if (heroList.length !== 5 || monsterList.length !== MONSTERS)
    throw new Error(
      `Expected 5 heroes and ${MONSTERS} monsters, found ${heroList.length} and ${monsterList.length}`,
    );

  const times: number[] = [];
  let made = 0;
  for (let i = 0; i < STEPS; i++) {
    const heap = process.memoryUsage().heapUsed;
    const start = performance.now();
    battle.step();
    times.push(performance.now() - start);
    // A garbage collection can make the difference negative. Such a step counts as 0, so that it
    // doesn't cancel the growth of other steps.
    made += Math.max(0, process.memoryUsage().heapUsed - heap);
  }
  battle.end();
  times.sort((a, b) => a - b);
  return [
    {
      name: `a step of a fight with 5 heroes and ${MONSTERS} monsters`,
      value: times[STEPS >> 1],
      budget: 2,
      unit: 'ms',
    },
    { name: '  new objects', value: made / STEPS / 1024, budget: 50, unit: 'KB' },
  ];
}
