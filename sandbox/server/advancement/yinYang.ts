/*
 * Raises the levels of the rows in "YinYangData" for a price, and turns them into hero attributes.
 * A request goes through `raise`, which stores the new level only after `pay` has returned 0. The
 * client then gets the result, and the ability is updated on success.
 */
import { Feature } from '#data/features';
import { addAttributes, listOf, updateAbility } from '../attributes';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { addUselessCheck, withMarket } from '../shop/market';
import { codeOf, rowOf, rowsOf } from '../tables';
import { pay } from '../wallet';
import { onDebugAdvancement } from './debugAdvancement';

type Player = Entity<'Player'>;

/** Levels by row ID in "YinYangData". Entries with level 0 are missing. */
const levels = keep('yinYang', (): Record<number, number> => ({}));

/**
 * Finds the entry by its `lv` field, not by its place in the list. No entry for the next level
 * means that the row is at its maximum.
 */
const levelOf = (id: number, lv: number) => rowOf('YinYangData', id)?.datas?.find(level => level.lv === lv);

addUselessCheck((player, itemId) => {
  const takers = rowsOf('YinYangData').filter(row =>
    row.datas?.some(({ cost }) => cost?.item?.some(({ id }) => id === itemId)),
  );
  return takers.length > 0 && takers.every(({ id }) => !levelOf(id, (levels(player)[id] ?? 0) + 1));
});

function send(player: Player): void {
  const known = levels(player);
  player.client.onLoadYinYangInfo(rowsOf('YinYangData').map(({ id }) => ({ id, lv: known[id] ?? 0 })));
  updateAbility(player);
}

whenJoined(send);
onDebugAdvancement(player => {
  for (const { id } of rowsOf('YinYangData')) levels(player)[id] = 7 * id;
  send(player);
});

function raise(player: Player, id: number, buys: boolean): number {
  const known = levels(player);
  const lv = known[id] ?? 0;
  if (!isOpenFor(player, Feature.YIN_YANG) || !levelOf(id, lv + 1)) return codeOf('common_max_lv');
  // The price is in the entry of the current level, so raising from 4 to 5 pays the cost listed
  // for 4. Without such a cost, the price list is empty. Inside the callback, `id` is the item's
  // ID and hides the row's ID.
  const price = (levelOf(id, lv)?.cost?.item ?? []).flatMap(({ id = 0, num = 0, itemMarketId }) => {
    const goods = { id, num };
    // `withMarket` gets each item separately, together with its own `itemMarketId`, and `flatMap`
    // joins the results into one price for a single payment.
    return buys ? withMarket(player, goods, itemMarketId) : [goods];
  });
  const ret = pay(player, price);
  if (!ret) known[id] = lv + 1;
  return ret;
}

answer('Player', {
  upYinYangLv(player, id, autoBuy) {
    const ret = raise(player, id, !!autoBuy);
    player.client.onUpYinYangLv(ret, id, autoBuy);
    if (!ret) updateAbility(player);
  },
});

// Only the entry of the current level counts, so attributes of lower levels aren't added to it.
// While the feature is closed, the levels are kept but give nothing.
addAttributes(player =>
  isOpenFor(player, Feature.YIN_YANG)
    ? Object.entries(levels(player)).flatMap(([id, lv]) => listOf(levelOf(Number(id), lv)?.attId))
    : [],
);
