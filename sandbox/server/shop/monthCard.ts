import { lendGrids, sendCapacities } from '../bag';
import { dayNumber, dayOf, eachDay, seconds } from '../clock';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { dropsOf } from '../items';
import { codeOf, rowOf } from '../tables';
import { sendUnclaimed } from '../unclaimed';
import { reward } from '../wallet';
import { whenPaid } from './payment';

type Player = Entity<'Player'>;

const GOODS = 2;
const ID = 2;
const [NONE, READY, TAKEN] = [0, 1, 2];

const row = rowOf('MonthCardDatas', ID)!;
const hasCard = ({ props }: Player) => props.monthCard_m > 0;

const rebate = keep('monthCard', () => ({
  /** Whether the player has claimed the daily reward. Buying a new card gives no second reward on the same day. */
  isTaken: false,
  /** Number of the day to which `isTaken` belongs. */
  day: 0,
}));

/**
 * Returns the month card's bonuses on the income. `part` is the share of the time in which the player had a card, from
 * 0 to 1.
 */
export const cardRates = (player: Player, part = Number(hasCard(player))) => ({
  exp: part * (row.addExp ?? 0),
  gold: part * (row.addCoin ?? 0),
});

lendGrids(player => (hasCard(player) ? (row.addBag ?? 0) : 0));

/** Returns the last day for which the card gives a reward: the day before it expires. */
const lastDay = ({ props }: Player) => dayOf(props.monthCard_m) - 1;

function showRebate(player: Player): void {
  const isDue = hasCard(player) && dayNumber(player) <= lastDay(player);
  player.props.monthCardPrize_m = rebate(player).isTaken && hasCard(player) ? TAKEN : isDue ? READY : NONE;
}

/** Mails the unclaimed rewards for all days up to `until`. */
function sendRebates(player: Player, until: number): void {
  const { isTaken, day } = rebate(player);
  const last = Math.min(until, lastDay(player));
  const days = last - (day || last) + (isTaken ? 0 : 1);
  if (days <= 0) return;
  const text = `少侠的月卡尚有${days}日返利未领，特此奉上。`;
  sendUnclaimed(player, row.name ?? '', dropsOf(row.dailyAward, days), text);
}

/** Removes an expired card. Other functions only check whether `monthCard_m` is set. */
function checkEnd(player: Player): void {
  if (!hasCard(player) || player.props.monthCard_m > seconds(player)) return;
  sendRebates(player, dayNumber(player));
  player.props.monthCard_m = 0;
  showRebate(player);
  sendCapacities(player);
}

// Runs before most other `whenJoined` functions, because they depend on the month card.
whenJoined(player => {
  checkEnd(player);
  showRebate(player);
  player.addLoopTimer(1, () => checkEnd(player));
}, -1);

eachDay(player => {
  if (hasCard(player)) sendRebates(player, dayNumber(player) - 1);
  Object.assign(rebate(player), { isTaken: false, day: dayNumber(player) });
  showRebate(player);
});

whenPaid(GOODS, player => {
  const { props } = player;
  props.monthCard_m = Math.max(props.monthCard_m, seconds(player)) + (row.time ?? 0);
  showRebate(player);
  sendCapacities(player);
  reward(player, row.reward);
});

answer('Player', {
  getMonthCardPrize(player, kind) {
    checkEnd(player);
    if (kind !== ID || player.props.monthCardPrize_m !== READY)
      return player.client.onMonthCardPrize(codeOf('welfare_gone'), 0);
    rebate(player).isTaken = true;
    showRebate(player);
    reward(player, row.dailyAward);
    player.client.onMonthCardPrize(0, 0);
  },
});
