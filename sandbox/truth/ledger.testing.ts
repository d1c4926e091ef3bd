import { CurrencyConstD } from '#data/CurrencyConstD';
import { Player } from '#player/Player';
import { updateAbility } from '../server/attributes';
import { EQUIPMENT_PAGE, exchange } from '../server/bag';
import type { Character, World } from '../server/core/World';
import { rowOf, rowsOf } from '../server/tables';

export type Owner = World['players'][number];
/** How much the player has gained or lost of each item. The key is the item's ID. Losses are negative. */
export type Changes = ReadonlyMap<number, number>;
const MOST_EQUIPMENT = 70;
type Places = Record<number, { id: number; num: number }>;

/** Returns how much of each item and each kind of money a player has on the server. The key is the item's ID. */
export function goodsOf(player: Owner): Map<number, number> {
  const goods = new Map<number, number>();
  const { places } = player.character.areas.bag as { places: Places };
  for (const { id, num } of Object.values(places)) goods.set(id, (goods.get(id) ?? 0) + num);
  for (const { itemId, propName } of rowsOf('MoneyListData'))
    goods.set(itemId, player.props[propName as 'gold']);
  return goods;
}

/**
 * Returns the data that the server saves for a player, as a text. Leaves out the time of the last contact, because it
 * changes without an action.
 */
export const keptOf = ({ character }: Owner): string =>
  JSON.stringify(character, (key, value) => (key === 'away' ? undefined : value));

/**
 * Removes equipment from the bag if there are more than 70 pieces. A full bag would show a message after each login.
 */
export function makeRoom(player: Owner): void {
  const { places } = player.character.areas.bag as { places: Places };
  const equipment = Object.entries(places).filter(
    ([, { id }]) => rowOf('ItemData', id)?.listType === EQUIPMENT_PAGE,
  );
  const rest = equipment.slice(MOST_EQUIPMENT).map(([idx, { num }]) => ({ idx: Number(idx), num }));
  if (rest.length) exchange(player, rest, []);
}

/**
 * Returns all amounts that differ between `before` and `after`. The difference is negative if `after` contains less.
 */
export function changesOf(before: Changes, after: Changes): Changes {
  const ids = new Set([...before.keys(), ...after.keys()]);
  const changes = [...ids].map(id => [id, (after.get(id) ?? 0) - (before.get(id) ?? 0)] as const);
  return new Map(changes.filter(([, num]) => num));
}

export const INGOTS = [1, 2].map(kind => rowOf('MoneyListData', kind)!.itemId);

/** Returns how many ingots the player has lost, including bound ingots. */
export const ingotsTaken = (changes: Changes): number =>
  INGOTS.reduce((sum, id) => sum + Math.max(0, -(changes.get(id) ?? 0)), 0);

export function isNamed(amount: number, texts: readonly string[]): boolean {
  const ways = [String(amount), CurrencyConstD.formatMoney(amount), CurrencyConstD.formatMoney(amount, true)];
  return texts.some(text => ways.some(way => new RegExp(`(^|[^\\d.])${way}($|[^\\d万亿])`).test(text)));
}

/**
 * Returns the player's power three times: as the client shows it, as the server has saved it, and as the server
 * calculates it now.
 */
export function powersOf(player: Owner): [shown: number, kept: number, counted: number] {
  const kept = player.props.ability;
  updateAbility(player);
  return [Player.in?.ability ?? 0, kept, player.props.ability];
}

/** Sets the money and the items of an offline character to the given cost, minus `lack`. */
export function limitGoods({ props, areas }: Character, cost: Changes, lack: number): void {
  const { places } = areas.bag as { places: Places };
  const money = new Map(rowsOf('MoneyListData').map(row => [row.itemId, row.propName as 'gold']));
  for (const [id, change] of cost) {
    let left = -change - lack;
    const name = money.get(id);
    if (name) props[name] = left;
    for (const [place, stack] of Object.entries(places)) {
      if (stack.id !== id) continue;
      stack.num = Math.min(stack.num, left);
      left -= stack.num;
      if (!stack.num) delete places[Number(place)];
    }
  }
}
