/*
 * Dismantles equipment into goods and experience, and turns activation items into other items.
 * Experience isn't stored here: functions registered with `whenResolved` receive it once the
 * exchange has succeeded.
 */
import { diamondOf, exchange, findCosts, give, NO_ITEM, stackAt } from '../bag';
import { answer } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import { rowOf, rowsOf } from '../tables';
import { onDebugAdvancement } from './debugAdvancement';

type Player = Entity<'Player'>;
type Learn = (player: Player, exp: number) => void;

const RESOLVING = 50_011;

const learners: Learn[] = [];
/** Registers a function that receives the experience from dismantled equipment. */
export function whenResolved(learn: Learn): void {
  learners.push(learn);
}

onDebugAdvancement(player => {
  give(
    player,
    [2001, 2002, 2013, 2024].map(id => ({ id, num: 3 })),
  );
});

answer('Player', {
  resolvedEquips(player, items) {
    // Adds up equal drops: 5 and 3 of the same item become one entry of 8.
    const gains = new Map<number, number>();
    for (const { idx, id, num } of items) {
      const row = rowOf('ItemData', id);
      const isThere = stackAt(player, idx)?.id === id && row?.decomposeDropId;
      if (!isThere || !isOpenFor(player, RESOLVING)) return player.client.onResolvedEquips(NO_ITEM, []);
      for (const drop of dropsOf(row.decomposeDropId, num))
        gains.set(drop.id, (gains.get(drop.id) ?? 0) + drop.num);
    }
    const goods = Array.from(gains, ([id, num]) => ({ id, num }));
    // This must be read before `exchange`, which takes the pieces out of their bag places. The
    // result is only used in the reply.
    const diamonds = items.flatMap(({ idx }) => diamondOf(stackAt(player, idx)));
    const ret = items.length ? exchange(player, items, goods) : NO_ITEM;
    // Two pieces worth 30 and one worth 50 give 110.
    const exp = items.reduce((sum, { id, num }) => sum + num * (rowOf('ItemData', id)?.decomposeExp ?? 0), 0);
    // Each learner receives the full amount, not a share.
    if (!ret && exp) for (const learn of learners) learn(player, exp);
    player.client.onResolvedEquips(
      ret,
      ret ? [] : [...goods, ...diamonds].map(each => ({ ...each, idx: 0, extra: '' })),
    );
  },
  /**
   * Exchanges activation items of a companion for other items, whose ID is `activationItem2`. Players do this with
   * activation items that they no longer need.
   */
  resolveActiveItem(player, id, num) {
    const companions = [...rowsOf('PetData'), ...rowsOf('SpiritData'), ...rowsOf('SoldierData')];
    // The first companion with this activation item decides, in the order pets, spirits, soldiers.
    const { activationItem2, demolitionNum = 0 } = companions.find(row => row.activationItem === id) ?? {};
    const costs = findCosts(player, id, num);
    // With a `demolitionNum` of 10, 3 activation items become 30 others. An unknown item or a lack
    // of costs is refused before anything changes.
    const ret =
      costs?.length && activationItem2
        ? exchange(player, costs, [{ id: activationItem2, num: num * demolitionNum }])
        : NO_ITEM;
    player.client.onResolveActiveItem(ret, id, num);
  },
});
