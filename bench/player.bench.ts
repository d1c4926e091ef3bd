/*
 * Measures two parts of the player code: refreshing the attributes of a hero, and handling a bag
 * with 2,000 items. The hero part links a `Growth` component to a `Unit`, then changes all plain
 * values and refreshes again in each round. The bag part fills one `BagItems` with generated
 * items, then sorts and searches them. Checks on the results make the run fail if the measured
 * work had no effect.
 */
import { Data } from '#data/Data';
import { useTables } from '#data/testing';
import { GameEntity } from '#platform/core/entity/GameEntity';
import { runFrame } from '#platform/core/frame';
import { GameService } from '#platform/core/remote/GameService';
import { BagItems } from '#player/bag/BagItems';
import { type AttEntry, type Hero, HeroCom } from '#player/HeroCom';
import { Props } from '#player/Props';
import { content } from '../sandbox/content';

const SLOTS = 300;
const LISTS = 60;
const ITEMS = 2000;

/**
 * Counts the reported attribute changes, so that `run` can tell whether the refreshes reached the
 * hero.
 */
class Unit extends GameEntity {
  readonly props = GameService.createGameCom(Props, this, true);
  told = 0;
  onAttPropChange(): void {
    this.told++;
  }
}

/** A component with as many attributes as all features of an experienced player have together. */
class Growth extends HeroCom {
  lists: AttEntry[][] = [];
  grade = 1;

  /**
   * Builds 60 lists of 5 entries. The values use `grade` at the time of this call, so a new grade
   * has no effect until the lists are built again.
   */
  override onPropsAdd(): void {
    const names = Data.getData('AttData').flatMap(({ type, name }) => (type === 2 ? name : []));
    this.lists = Array.from({ length: LISTS }, (_, list) =>
      Array.from({ length: SLOTS / LISTS }, (_, entry) => {
        const name = names[(list * 7 + entry * 3) % names.length];
        // Plain values grow with the grade: list 5 has 15 at grade 1 and 30 at grade 2. Names
        // ending in `Rate` keep a small fixed value.
        return { name, value: name.endsWith('Rate') ? 0.0012 : this.grade * (10 + list) };
      }),
    );
  }
  override onPropsDel(): void {
    this.lists = [];
  }
  override addProps(hero: Hero): void {
    for (const [id, list] of this.lists.entries())
      this.applyAttList(hero, 'Growth_id_{0}_lv_{1}', list, false, id);
  }
  /**
   * Must use the same name template and ids as `addProps`; only the flag differs.
   */
  override delProps(hero: Hero): void {
    for (const [id, list] of this.lists.entries())
      this.applyAttList(hero, 'Growth_id_{0}_lv_{1}', list, true, id);
  }
  override onPropsRefreshByFunc(): void {}
}

/** Returns the shortest time of many rounds in milliseconds. Other programs affect this value the least. */
function shortest(rounds: number, round: () => unknown): number {
  let best = Number.POSITIVE_INFINITY;
  for (let i = 0; i < rounds; i++) {
    const start = performance.now();
    round();
    best = Math.min(best, performance.now() - start);
  }
  return best;
}

export async function run(): Promise<{ name: string; value: number; budget: number; unit: string }[]> {
  useTables(JSON.parse(content('resource/config/data.json')!));

  const unit = new Unit();
  unit.props.initProps();
  const growth = new Growth();
  growth.refreshAllHero();
  growth.addHero(unit);
  const renewed = shortest(2000, () => {
    // Switches between 1 and 2, so that no round repeats the values of the previous one.
    growth.grade = 3 - growth.grade;
    growth.refreshAllHero();
    // Reads the attribute within the measured time, so any work that this read causes counts too.
    if (!unit.props.gv('ability')) throw new Error('The hero has no power');
    runFrame();
  });
  if (!unit.told) throw new Error('No change was reported');

  const rows = Data.getData('ItemData').filter(({ displayInBag, subType }) => displayInBag && subType !== 53);
  const items = Array.from({ length: ITEMS }, (_, index) => {
    // Starts again at the first row when the rows run out, so many items share an id. `idx` stays
    // unique.
    const row = rows[index % rows.length];
    return {
      idx: index + 1,
      id: row.id,
      num: 1,
      extra: row.type === 3 ? '{"bind":true,"fa":[100,200]}' : '',
    };
  });
  const bag = new BagItems();
  const load = shortest(50, () => bag.onLoadItems(0, items));
  const sort = shortest(50, () => bag.getDisplayItemsByPage(2, true));
  const scan = shortest(20, () => {
    // Loads the items again before each search, so this value includes the loading time that
    // `load` shows alone.
    bag.onLoadItems(0, items);
    if (!bag.getUselessEquips().length) throw new Error('The search found no useless items');
  });
  const count = ITEMS.toLocaleString('en');
  return [
    {
      name: `updating ${SLOTS} attribute slots of a hero`,
      value: renewed,
      budget: 0.5,
      unit: 'ms',
    },
    { name: `loading ${count} items into the bag`, value: load, budget: 16, unit: 'ms' },
    { name: `sorting the larger page of ${count} items`, value: sort, budget: 4, unit: 'ms' },
    { name: `loading ${count} items and finding useless ones`, value: scan, budget: 32, unit: 'ms' },
  ];
}
