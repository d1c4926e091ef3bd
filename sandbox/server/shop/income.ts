import { talentRates } from '../advancement/talents';
import { EXPERIENCE, type Goods } from '../bag';
import { eachDay, seconds, tellTime } from '../clock';
import { learningOf } from '../companions/spirits';
import { answer, follow, keep, whenJoined, whenLeft } from '../core/area';
import type { Entity } from '../core/Entity';
import { incomeOf } from '../stage';
import { codeOf, paramOf, rowsOf } from '../tables';
import { canPay, GOLD, money, pay, reward } from '../wallet';
import { cardRates } from './monthCard';

type Player = Entity<'Player'>;

const MINUTE = 60;
/** An exchange of vouchers or ingots gives as much gold as the player earns in this number of minutes. */
const EXCHANGE_MINUTES = 240;
/** Minimum offline time for a reward, in seconds. */
const SHORTEST = 10 * MINUTE;
/** Offline minutes after which the player gets one more item. */
const FIND_MINUTES = 30;
const FINDS = [101, 102, 201];

const rightsOf = ({ props }: Player) => rowsOf('VipData').find(({ lv = 0 }) => lv === props.vipLevel);

/** Returns the bonuses on the idle income. 0.1 stands for 10%. */
export function idleRates(player: Player, card = cardRates(player)) {
  const talents = talentRates(player);
  return { gold: card.gold + talents.gold, exp: card.exp + talents.exp + learningOf(player) };
}

// Exchange of vouchers or ingots for gold

const goldOf = (player: Player) =>
  Math.floor(EXCHANGE_MINUTES * incomeOf(player).moneyPreHour * (1 + cardRates(player).gold));
const sendRate = (player: Player) => player.client.onExcGoldInfo(GOLD, goldOf(player));

const cost = paramOf('MONEY_CONVERSION_COST')!;
const vouchers: Goods[] = Object.values(cost.item ?? {});
const price: Goods[] = Object.values(cost.money ?? {}).map(({ moneyType, num }) => money(moneyType, num));

eachDay(({ props }) => {
  props.moneyConverTimes = 0;
});
whenJoined(sendRate, 1);
for (const name of ['maxRoundId', 'monthCard_m'] as const) follow(name, sendRate);

answer('Player', {
  reqExcGoldInfo: sendRate,
  reqMoneyConversion(player) {
    const { client, props } = player;
    const isFree = canPay(player, vouchers);
    const isUsedUp = !isFree && props.moneyConverTimes >= (rightsOf(player)?.moneyConverTimes ?? 0);
    const ret = isUsedUp ? codeOf('round_not_exc_num_up_vip') : pay(player, isFree ? vouchers : price);
    if (ret) return client.onMoneyConversion(ret, 0, 0, props.moneyConverTimes);
    if (!isFree) props.moneyConverTimes++;
    const gold = goldOf(player);
    reward(player, [money(GOLD, gold)]);
    client.onMoneyConversion(0, GOLD, gold, props.moneyConverTimes);
  },
});

// Offline rewards

const away = keep('away', () => ({ since: 0, cardEnd: 0 }));
/** Time of each client's last heartbeat, in milliseconds. */
const heard = new WeakMap<Player, number>();
/** Maximum milliseconds between two heartbeats of a running game. Clients send one every ten seconds. */
const SILENCE = 30_000;
/** Players whose game is in the background. Their heartbeats don't count as playing. */
const hidden = new WeakSet<Player>();

function noteHere(player: Player): void {
  Object.assign(away(player), { since: seconds(player), cardEnd: player.props.monthCard_m });
}

function hear(player: Player): void {
  if (hidden.has(player)) return;
  // Uses the machine's clock, because developers can move the server's clock.
  const last = heard.get(player) ?? 0;
  heard.set(player, Date.now());
  if (Date.now() - last < SILENCE) noteHere(player);
}
whenLeft(hear);

answer('Gateway', {
  heartBeat({ player }) {
    if (player) hear(player);
  },
});

answer('Player', {
  /** Called when the game goes to the background or comes back. */
  syncActivate(player, isActive) {
    if (!isActive) {
      hear(player);
      hidden.add(player);
      return;
    }
    hidden.delete(player);
    // Sends the server's time again, because the device's clock may have been changed in the background.
    tellTime(player.session);
    payForAway(player);
  },
});

whenJoined(payForAway, 2);

function payForAway(player: Player): void {
  const { since, cardEnd } = away(player);
  heard.set(player, Date.now());
  noteHere(player);
  const gone = seconds(player) - since;
  if (!since || gone < SHORTEST) return;
  const paid = Math.min(gone, paramOf('ROUND_OFFLINE_REWARD_MAX_TIME')!);
  const { time = 0, ratio = 0 } = paramOf('ROUND_OFLINE_REWARD_DAMP')!;
  const wholeTime = time + (rightsOf(player)?.addOfflineTime ?? 0);
  const minutesOf = (span: number) => {
    const whole = Math.min(span, wholeTime);
    return (whole + ratio * (span - whole)) / MINUTE;
  };
  const minutes = minutesOf(paid);
  const { moneyPreHour, ExpPreHour } = incomeOf(player);
  // The month card's bonus only counts until the card has expired.
  const withCard = minutesOf(Math.min(paid, Math.max(0, cardEnd - since)));
  const rates = idleRates(player, cardRates(player, withCard / minutes));
  const gold = Math.floor(minutes * moneyPreHour * (1 + rates.gold));
  const exp = Math.floor(minutes * ExpPreHour * (1 + rates.exp));
  const count = Math.floor(minutes / FIND_MINUTES);
  const finds = FINDS.flatMap((id, place) => {
    const num = Math.floor((count + FINDS.length - 1 - place) / FINDS.length);
    return num > 0 ? { id, num } : [];
  });
  const items = reward(player, [money(GOLD, gold), { id: EXPERIENCE, num: exp }, ...finds]).slice(2);
  player.client.onOfflineRewards(0, gone, gold, exp, items);
}
