import type { Goods } from '../bag';
import type { Entity } from '../core/Entity';
import { rowsOf } from '../tables';

/** The VIP right to pass stages at once. */
export const mayPassAtOnce = ({ props }: Entity<'Player'>): boolean =>
  !!rowsOf('VipData').find(({ lv }) => lv === props.vipLevel)?.oneStage;

/** What several stages brought, with one stack for each item. */
export function merged(goods: readonly Goods[]): Goods[] {
  const sums = new Map<number, number>();
  for (const { id, num } of goods) sums.set(id, (sums.get(id) ?? 0) + num);
  return Array.from(sums, ([id, num]) => ({ id, num }));
}
