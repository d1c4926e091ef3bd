import { wholePercent } from '#features/advancement/rewardBox/income';
import { rewardBoxes } from '#sandbox/content/advancement/rewardBox';
import { addAttributes, listOf, updateAbility } from '../attributes';
import { EXPERIENCE, findCosts, type Goods, merged, NO_ITEM, take } from '../bag';
import { seconds } from '../clock';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { idleRates } from '../shop/income';
import { addUselessCheck } from '../shop/market';
import { incomeOf } from '../stage';
import { codeOf, rowOf } from '../tables';
import { money, reward } from '../wallet';
import { onDebugAdvancement } from './debugAdvancement';

type Player = Entity<'Player'>;

const REWARD_BOX = 1002;
const MINUTE = 60;
const MOST_MINUTES = 24 * 60;
/** Minutes until the box contains the next item. */
const FIND_MINUTES = 20;
/** Seconds between two checks for new items. */
const LOOK = 10;
const LEVEL_TOO_LOW = 509;

const boxes = keep('rewardBox', () => ({ id: 0, level: 1, finds: [] as Goods[] }));

const idOf = (item: number) => 1 + rewardBoxes.findIndex(({ itemId }) => itemId === item);
/** The player can't use boxes that are worse than the current one. */
addUselessCheck((player, itemId) => idOf(itemId) > 0 && idOf(itemId) < boxes(player).id);

const minutesOf = (player: Player) =>
  Math.min(Math.floor((seconds(player) - player.props.rewardBoxLastTime) / MINUTE), MOST_MINUTES);

/**
 * Returns the items in the box, including those found since the last call. The player's plan stage (`planId`) defines
 * which kinds of items can be found.
 */
function withNew(player: Player, finds: readonly Goods[]): Goods[] {
  const all = rewardBoxes[boxes(player).id - 1]?.finds ?? [];
  const kinds = all.filter(([planId]) => planId <= player.props.planId);
  const known = finds.reduce((sum, { num }) => sum + num, 0);
  const count = kinds.length && Math.floor(minutesOf(player) / FIND_MINUTES) - known;
  const found = Array.from({ length: Math.max(0, count) }, (_, place) => {
    const [, id] = kinds[(known + place) % kinds.length];
    return { id, num: 1 };
  });
  return merged([...finds, ...found]);
}

function sendFinds(player: Player): void {
  player.client.onRewardBoxBag(boxes(player).finds.map((each, idx) => ({ ...each, idx, extra: '' })));
}

/** Adds the items found since the last call to the box, and sends them. */
function fill(player: Player): void {
  const box = boxes(player);
  if (!box.id) return;
  const former = box.finds;
  const found = withNew(player, former);
  box.finds = found;
  const changes = found.flatMap(({ id, num }, idx) => {
    const mod = num - (former[idx]?.num ?? 0);
    return mod > 0 ? { idx, type: former[idx] ? 2 : 1, id, num, extra: '', fromId: 0, mod } : [];
  });
  if (changes.length) player.client.onRewardBoxBagChange(changes);
}

function send(player: Player): void {
  const { id, level } = boxes(player);
  player.client.onLoadRewardBox(id, level);
  sendFinds(player);
  fill(player);
  updateAbility(player);
}
whenJoined(player => {
  send(player);
  player.addLoopTimer(LOOK, () => fill(player));
});
onDebugAdvancement(player => {
  Object.assign(boxes(player), { id: 1, level: 12 });
  player.props.rewardBoxLastTime = seconds(player) - 200 * MINUTE;
  reward(player, [{ id: rewardBoxes[1].itemId, num: 5 }]);
  send(player);
});

answer('Player', {
  reqLevelUpRewardBox(player, id) {
    const box = boxes(player);
    const row = rowOf('RewardBoxData', id);
    const isWorn = id === box.id;
    const item = rowOf('ItemData', row?.itemId);
    const num = isWorn ? row?.costNum : 1;
    if (!row || !num || id < box.id || !isOpenFor(player, REWARD_BOX) || !findCosts(player, row.itemId, num))
      return player.client.onLevelUpRewardBox(NO_ITEM, id);
    if (!isWorn && player.props.level < (item?.equipConditionLevel ?? 0))
      return player.client.onLevelUpRewardBox(LEVEL_TOO_LOW, id);
    take(player, row.itemId, num);
    if (!box.id) player.props.rewardBoxLastTime = seconds(player);
    if (isWorn) box.level++;
    else {
      box.id = id;
      // The better box contains other kinds of items. They replace the items of the previous box.
      box.finds = withNew(player, []);
      sendFinds(player);
    }
    player.client.onLevelUpRewardBox(0, id);
    // The better box keeps the level of the previous box. Sends the level separately, because `onLevelUpRewardBox`
    // doesn't contain it.
    if (!isWorn) player.client.onLoadRewardBox(id, box.level);
    updateAbility(player);
  },

  /** Gives the player the idle income since the last request, and the items in the reward box. */
  reqGetRewardBox(player) {
    const box = boxes(player);
    const row = rowOf('RewardBoxData', box.id);
    const minutes = minutesOf(player);
    if (!row || minutes < 1) {
      const ret = codeOf('welfarehall_daily_benefits_online_time_not_enough');
      return player.client.onGetRewardBox(ret, 0, 0, 0);
    }
    fill(player);
    const profit = Math.min(box.level, row.profitMaxLv ?? 1) * (row.profit ?? 0);
    const { moneyPreHour, ExpPreHour, moneyPreHour1, moneyType, moneyType1 } = incomeOf(player);
    const sum = (base: number, share: number) => Math.floor(base * (wholePercent(share) + 1) * minutes);
    const rates = idleRates(player);
    const gold = sum(moneyPreHour, profit + rates.gold);
    const exp = sum(ExpPreHour, profit + rates.exp);
    const more = sum(moneyPreHour1, profit);
    const goods = [
      money(moneyType, gold),
      { id: EXPERIENCE, num: exp },
      money(moneyType1, more),
      ...box.finds,
    ];
    box.finds = [];
    player.props.rewardBoxLastTime = seconds(player);
    player.client.onRewardBoxBag([]);
    reward(player, goods);
    player.client.onGetRewardBox(0, gold, exp, more);
  },
});

addAttributes(player => {
  const { id, level } = boxes(player);
  return isOpenFor(player, REWARD_BOX) ? listOf(rowOf('RewardBoxData', id)?.attribute, level) : [];
});
