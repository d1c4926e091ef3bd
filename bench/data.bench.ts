/*
 * Measures how long the tables take to load and how much time reads through `Data` cost. `grown`
 * enlarges the sandbox's tables and adds those in `fight`, all as one JSON text. `run` has to time
 * the loading first, because its last round leaves the tables in place for the reads.
 */
import { Data } from '#data/Data';
import { useTables } from '#data/testing';
import { content } from '../sandbox/content';

const SIZE = 5;
const READS = 50_000;

/**
 * Calls `row` with 1 to `count`, so IDs and levels start at 1: `cd` in `SkillDataNew` falls from
 * 7800 at level 1 to 6000 at level 10.
 */
const numbered = <R>(count: number, row: (id: number) => R) =>
  Array.from({ length: count }, (_, index) => row(index + 1));

/** Tables that the client reads in fights, with as many rows as in a large game. */
const fight = {
  HeroData: numbered(400, id => ({
    id,
    name: '剑侍',
    rarity: 1 + (id % 6),
    guise: id,
    skillList: [id, id + 1, id + 2],
    moveSpeedX: 4.25,
    batiProbability: 0.05,
  })),
  HeroResData: numbered(400, id => ({ id, bust: `hero_${id}` })),
  SkillDataNew: numbered(1500, id => ({
    id,
    actType: [0],
    levelList: numbered(10, level => ({
      artNumber: id,
      cd: 8000 - 200 * level,
      moveRateX: 1,
      depend: { hitType: 1, num: 5, offsetx: 40, offsety: 0, width: 200, height: 80 },
    })),
  })),
  SkillResData: numbered(1500, id => ({ id, bullets: [{ bId: id }], attackDistance: '200,60,0' })),
  BulletDataNew: numbered(1500, id => ({ id, moveRateX: 1, bullets: [{ buffId: id }] })),
  BuffDataNew: numbered(2500, id => ({
    id,
    effect: id,
    duration: numbered(10, level => 1000 * level),
    damage: { dependAttr: 'pa', dependRate: numbered(10, level => 1 + level / 10) },
  })),
  BuffResData: numbered(2500, id => ({ id })),
  ConstantData: numbered(200, lv => ({ lv, const: 1000 + 35.5 * lv })),
};

/**
 * Returns the tables as JSON. Each row of the sandbox's tables is repeated with different IDs, and the tables in
 * `fight` replace the sandbox's own.
 */
function grown(): string {
  const today: Record<string, object> = JSON.parse(content('resource/config/data.json')!);
  // The distance of 1e9 keeps the copies' IDs apart: row 7 also appears as 1000000007 and so on up
  // to 4000000007. Tables that aren't arrays stay as they are.
  const tables = Object.entries(today).map(([table, rows]) => [
    table,
    Array.isArray(rows)
      ? numbered(SIZE, time => rows.map(row => ({ ...row, id: row.id + (time - 1) * 1e9 }))).flat()
      : rows,
  ]);
  return JSON.stringify({ ...Object.fromEntries(tables), ...fight });
}

/** Returns the shortest time of many rounds in milliseconds. Other programs affect this value the least. */
function shortest(rounds: number, round: () => unknown): number {
  const times = numbered(rounds, () => {
    const start = performance.now();
    round();
    return performance.now() - start;
  });
  return Math.min(...times);
}

export async function run(): Promise<{ name: string; value: number; budget: number; unit: string }[]> {
  const file = grown();
  // Parses the text anew in each round, so the time includes `JSON.parse`.
  const load = shortest(15, () => useTables(JSON.parse(file)));

  let sum = 0;
  const read = shortest(40, () => {
    for (let i = 0; i < READS; i += 5) {
      // Stays within 1 to 397, so that each ID exists even in the tables with 400 rows.
      const id = 1 + (i % 397);
      sum += Data.getSpecialValue('HeroData_s', id, 'rarity')!;
      sum += Data.getSpecialValue('BuffDataNew_s', id, 'duration')!.length;
      sum += Data.getSpecialValue('HeroData_s', id, 'guise')!;
      sum += Data.getSpecialValue('BulletDataNew_s', id, 'id')!;
      sum += Data.getSpecialSkillLvItem(id, 1 + (i % 10)).cd!;
    }
  });
  // Also catches a missing number, since adding `undefined` makes the sum `NaN`.
  if (!sum) throw new Error('The reads returned nothing');
  // Reads that take 20 ms of each second use 2% of a core, hence `read / 10`.
  return [
    {
      name: `loading the tables, with ${SIZE} × the sample's rows`,
      value: load,
      budget: 200,
      unit: 'ms',
    },
    {
      name: `${READS.toLocaleString('en')} masked reads per second`,
      value: read / 10,
      budget: 2,
      unit: '% of a core',
    },
  ];
}
