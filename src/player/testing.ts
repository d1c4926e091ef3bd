import { stub } from '#data/testing';
import { GameEntity } from '#platform/core/entity/GameEntity';
import type { BagItems } from './bag/BagItems';
import type { Item } from './items';
import type { Player } from './Player';

/** Request to the server, with its name and arguments. */
export type Request = readonly [name: string, ...values: unknown[]];

export type TestPlayer = Player & { readonly requests: Request[] };

/** Creates an object that has every method. Each call adds the name of the method and its arguments to `calls`. */
export const recording = (calls: unknown[]): object =>
  new Proxy(
    {},
    {
      get:
        (_, name) =>
        (...args: unknown[]) =>
          void calls.push([name, ...args]),
    },
  );

/** Creates a player for tests of a single feature. `requests` records the requests to the server. */
export function stubPlayer(values: Partial<Player> = {}): TestPlayer {
  const requests: Request[] = [];
  const hall = recording(requests);
  const player: TestPlayer = Object.assign(new GameEntity() as unknown as Player, {
    requests,
    hall,
    level: 1,
    grade: 0,
    planId: 0,
    exp: 0,
    ingot: 0,
    monthCard_m: 0,
    onAttPropChange() {},
    checkGradeLevelLimit: (level: number, grade: number) => player.level >= level && player.grade >= grade,
    checkCurrencyEnough: (_type: number, amount: number) => player.ingot >= amount,
    ...values,
  });
  stub('com.Player', { in: player });
  return player;
}

/**
 * Expected group of an item in each list of the bag, calculated from the item's row. Items without a group
 * aren't in the list.
 */
const GROUPS: Readonly<Record<string, (row: NonNullable<Item['itemCfg']>, item: Item) => unknown>> = {
  _itemIds: row => row.id,
  _itemTypes: row => row.type,
  _itemSubTypes: row => row.subType,
  _itemPageTypes: row => row.listType,
  _equipParts: row => row.equipPart,
  _useItems: row => row.remindUse && row.listType,
  _diamondItems: row => row.level && `${row.color1 ?? 0} ${row.level}`,
  _expireTimes: (row, item) => !!((row.existSeconds && item.extra?.gtime) || row.existTimeStamp),
};

/** Returns the names of the bag's lists whose content or order is wrong. */
export function wrongIndexes(bag: BagItems, inOrder: readonly Item[]): string[] {
  return Object.entries(GROUPS).flatMap(([name, groupOf]) => {
    const groups = new Map<unknown, number[]>();
    for (const item of inOrder) {
      const key = groupOf(item.itemCfg!, item);
      if (key) groups.set(key, [...(groups.get(key) ?? []), item.idx]);
    }
    const found = (bag as any).content[name].sorted.map((items: Item[]) =>
      items.map(({ idx }) => idx).join(),
    );
    const wanted = Array.from(groups.values(), places => places.join());
    return found.sort().join(' ') === wanted.sort().join(' ') ? [] : name;
  });
}
