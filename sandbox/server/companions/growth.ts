import type { Prop } from '#data/PropUtils';
import type { FeedingLevel, StarStep } from '#features/companions/tables';
import { listOf } from '../attributes';
import type { Goods } from '../bag';
import type { Entity } from '../core/Entity';
import { withMarket } from '../shop/market';
import { codeOf } from '../tables';
import { money, pay, refusalOf } from '../wallet';

type Player = Entity<'Player'>;

/** Progress in upgrades: the current level, and the experience towards the next one. */
export interface Track {
  lv: number;
  exp: number;
}

/** One upgrade step. It costs `price` and gives `gain` experience. The level is complete at `need` experience. */
interface Step {
  readonly price: readonly Goods[];
  /** ID of the market offer for the first item of the price. */
  readonly marketId?: number;
  readonly gain: number;
  readonly need: number;
}

/** Options of an upgrade request. */
export interface Reach {
  /** Maximum number of steps. By default, all steps up to the next level. */
  readonly most?: number;
  /** Whether to buy missing items in the market. */
  readonly buys?: boolean;
}

/**
 * Takes upgrade steps until the next level is reached, or the player can't pay any more. Returns 0, or an error code if
 * not even one step was possible.
 */
function climb(
  player: Player,
  track: Track,
  stepAt: (lv: number) => Step | undefined,
  { most = Number.POSITIVE_INFINITY, buys = false }: Reach = {},
): number {
  let used: Goods[] = [];
  let bill: Goods[] = [];
  let steps = 0;
  let refusal = 0;
  const first = track.lv;
  for (; steps < most && track.lv === first; steps++) {
    const step = stepAt(track.lv);
    if (!step?.gain || !stepAt(track.lv + 1)) {
      refusal = codeOf('common_max_lv');
      break;
    }
    const all = sum([...used, ...step.price]);
    const [food, ...rest] = all;
    const price = buys && step.marketId ? sum([...withMarket(player, food, step.marketId), ...rest]) : all;
    refusal = refusalOf(player, price);
    if (refusal) break;
    used = all;
    bill = price;
    track.exp += step.gain;
    if (track.exp < step.need) continue;
    track.exp -= step.need;
    track.lv++;
  }
  if (!stepAt(track.lv + 1)) track.exp = 0;
  return steps ? pay(player, bill) : refusal;
}

function sum(goods: readonly Goods[]): Goods[] {
  const sums = new Map<number, number>();
  for (const { id, num } of goods) sums.set(id, (sums.get(id) ?? 0) + num);
  return Array.from(sums, ([id, num]) => ({ id, num }));
}

/** Upgrades a companion with food. Takes as many steps as `reach` allows. */
export function feed(
  player: Player,
  track: Track,
  rowAt: (lv: number) => FeedingLevel | undefined,
  reach?: Reach,
): number {
  return climb(
    player,
    track,
    lv => {
      const row = rowAt(lv);
      if (!row) return undefined;
      const { consumeItem = 0, consumeNumber = 0, moneyType, moneyNum = 0, addExp = 0, exp = 0 } = row;
      const price = [{ id: consumeItem, num: consumeNumber }];
      if (moneyType) price.push(money(moneyType, moneyNum));
      return { price, marketId: row.itemMarketId, gain: addExp, need: exp };
    },
    reach,
  );
}

/** Upgrades a companion's stars, or another value whose levels are defined by `steps`. */
export function raiseSteps(player: Player, track: Track, steps: readonly StarStep[] = []): number {
  return climb(player, track, lv => {
    const step = steps[lv - 1];
    if (!step) return undefined;
    const { consumeItem = 0, singleUse = 0, consumeNumber = 0 } = step;
    return { price: [{ id: consumeItem, num: singleUse }], gain: singleUse, need: consumeNumber };
  });
}

export function giftsOf({ lv, exp }: Track, steps: readonly StarStep[] = []): Prop[] {
  const step = steps[lv - 1];
  return [...listOf(step?.attId), ...listOf(step?.singleAttId, exp / (step?.singleUse || 1))];
}
