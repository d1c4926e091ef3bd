import { answer } from '../core/area';
import type { Entity } from '../core/Entity';
import { addFinishedUpgrades } from '../shop/market';
import { codeOf } from '../tables';
import { money, NAMED_ELSEWHERE, pay, reward } from '../wallet';
import { type Activity, operationOf, ownIn, runningOf } from './running';
import { noteWin, winsOf } from './wins';

// Draws among prizes that the player has selected

type Player = Entity<'Player'>;
interface Wish {
  readonly index: number;
  readonly rewardQuality: number;
  readonly itemId: number;
  readonly itemNum: number;
}

const WISHES = 22;
const MANY = 10;
/** Weight of a prize in the draw, by its quality. */
const CHANCES = [0, 12, 5, 1];

const stateIn = (player: Player, activity: Activity) =>
  ownIn(player, activity, () => ({ count: 0, chosen: [] as number[] }));

const wishesLeft = (player: Player, activity: Activity): number => {
  const { limitNum } = activity.config;
  return limitNum > 0 ? limitNum - stateIn(player, activity).count : MANY;
};
addFinishedUpgrades(player =>
  runningOf(player, WISHES).map(activity => [
    activity.config.cost.item[0].id,
    wishesLeft(player, activity) <= 0,
  ]),
);

const wishesOf = ({ config }: Activity): readonly Wish[] => config.datas;
const goodsOf = ({ itemId, itemNum }: Wish) => ({ id: itemId, num: itemNum });

function draw(wishes: readonly Wish[]): Wish {
  let left = Math.random() * wishes.reduce((sum, { rewardQuality }) => sum + CHANCES[rewardQuality], 0);
  return wishes.find(({ rewardQuality }) => (left -= CHANCES[rewardQuality]) < 0) ?? wishes[0];
}

/** Returns whether the player has selected the required number of prizes of each quality, and none twice. */
function isWhole({ config }: Activity, chosen: readonly Wish[], indexes: readonly number[]): boolean {
  const limits: readonly number[] = config.chooseLimitNum;
  return (
    chosen.length === indexes.length &&
    new Set(indexes).size === indexes.length &&
    limits.every((limit, at) => chosen.filter(wish => wish.rewardQuality === at + 1).length === limit)
  );
}

const logOf = (player: Player, activity: Activity) =>
  winsOf(player, activity.run, wishesOf(activity).map(goodsOf));

answer('Player', {
  getWishDrawOperInfo(player, id) {
    const activity = operationOf(player, WISHES, id);
    if (!activity) return;
    const { count, chosen } = stateIn(player, activity);
    player.client.onGetWishDrawOperInfo(id, count, chosen);
  },
  startWishDrawOper(player, id, times) {
    const activity = operationOf(player, WISHES, id);
    if (!activity) return;
    const { cost } = activity.config;
    const state = stateIn(player, activity);
    const wishes = wishesOf(activity).filter(({ index }) => state.chosen.includes(index));
    const left = wishesLeft(player, activity);
    const isOver = (times !== 1 && times !== MANY) || left <= 0;
    const refusal = !wishes.length
      ? 'tip_wishdraw_needchoose'
      : isOver
        ? 'wish_draw_over'
        : left < times && 'wish_draw_few';
    const [{ id: itemId, num }] = cost.item;
    const ret = refusal ? codeOf(refusal) : pay(player, [{ id: itemId, num: num * times }]);
    if (ret) return player.client.onStartWishDrawOper(ret, id, []);
    state.count += times;
    logOf(player, activity);
    const results = Array.from({ length: times }, () => {
      const won = goodsOf(draw(wishes));
      noteWin(player, activity.run, { Items: [won] });
      return { itemArr: reward(player, [won], NAMED_ELSEWHERE) };
    });
    player.client.onStartWishDrawOper(0, id, results);
  },
  getWishDrawOperHistory(player, id) {
    const activity = operationOf(player, WISHES, id);
    if (!activity) return;
    const lines = logOf(player, activity).map(({ name, time, Items: [{ id: itemId, num }] }) => ({
      name,
      time,
      itemId: Number(itemId),
      num,
    }));
    player.client.onGetWishDrawOperHistory(id, lines);
  },
  changeWishDrawRewards(player, id, indexes) {
    const activity = operationOf(player, WISHES, id);
    if (!activity) return;
    const state = stateIn(player, activity);
    const chosen = wishesOf(activity).filter(({ index }) => indexes.includes(index));
    const price = state.chosen.length ? activity.config.changeCost?.money?.slice(0, 1) : undefined;
    const costs = (price ?? []).map(({ moneyType, num }: { moneyType: number; num: number }) =>
      money(moneyType, num),
    );
    const refusal = !isWhole(activity, chosen, indexes)
      ? 'tip_wishdraw_unmet'
      : wishesLeft(player, activity) <= 0 && 'wish_draw_over';
    const ret = refusal ? codeOf(refusal) : pay(player, costs);
    if (!ret) state.chosen = [...indexes];
    player.client.onChangeWishDrawRewards(ret, id, state.chosen);
  },
});
