import { CurrencyConstD } from '#data/CurrencyConstD';
import { Player } from '#player/Player';
import { updateAbility } from '../server/attributes';
import type { Goods } from '../server/bag';
import type { World } from '../server/core/World';
import { rowOf, rowsOf } from '../server/tables';

type Owner = World['players'][number];

/** What a player owns at the server: items and money by the items that stand for it. */
export function goodsOf(player: Owner): Map<number, number> {
  const goods = new Map<number, number>();
  const { places } = player.character.areas.bag as { places: Record<number, { id: number; num: number }> };
  for (const { id, num } of Object.values(places)) goods.set(id, (goods.get(id) ?? 0) + num);
  for (const { itemId, propName } of rowsOf('MoneyListData'))
    goods.set(itemId, player.props[propName as 'gold']);
  return goods;
}

/** What has come, and below 0 what has gone. */
export function changesOf(before: ReadonlyMap<number, number>, after: ReadonlyMap<number, number>) {
  const ids = new Set([...before.keys(), ...after.keys()]);
  const changes = [...ids].map(id => [id, (after.get(id) ?? 0) - (before.get(id) ?? 0)] as const);
  return new Map(changes.filter(([, num]) => num));
}

const INGOTS = [1, 2].map(kind => rowOf('MoneyListData', kind)!.itemId);

/** Ingots stand in for bound ones, so both are one price. A prize may have brought some back. */
export function ingotsTaken(changes: ReadonlyMap<number, number>, prizes: readonly Goods[]): number {
  const come = (id: number) => prizes.reduce((sum, prize) => sum + (prize.id === id ? prize.num : 0), 0);
  return INGOTS.reduce((sum, id) => sum + Math.max(0, come(id) - (changes.get(id) ?? 0)), 0);
}

export function isNamed(amount: number, texts: readonly string[]): boolean {
  const ways = [String(amount), CurrencyConstD.formatMoney(amount), CurrencyConstD.formatMoney(amount, true)];
  return texts.some(text => ways.some(way => new RegExp(`(^|[^\\d.])${way}($|[^\\d万亿])`).test(text)));
}

/** On the screen, at the server, and as the server counts it anew. */
export function powersOf(player: Owner): [shown: number, kept: number, counted: number] {
  const kept = player.props.ability;
  updateAbility(player);
  return [Player.in?.ability ?? 0, kept, player.props.ability];
}
