import { Feature } from '#data/features';
import type { Row } from '#data/tables';
import { sale as saleTime } from '../../content/shop/funds';
import { dayNumber, eachDay, windowOf } from '../clock';
import { answer, follow, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { codeOf, rowOf, rowsOf } from '../tables';
import { money, pay, reward } from '../wallet';
import { order, sendGoods, whenPaid } from './payment';

type Player = Entity<'Player'>;

const [OPEN, READY, TAKEN] = [0, 1, 2];

// Level fund. Players buy it for real money, and get a payout at certain levels.

const GOODS = 3;

const [levelFund] = rowsOf('LevelFundData');
const taken = keep('levelFund', () => ({ levels: [] as number[] }));

const payoutsOf = (player: Player) =>
  (levelFund.data ?? []).map(({ level = 0 }) => {
    const isReady = player.props.levelFundBought && player.props.level >= level;
    return { level, status: taken(player).levels.includes(level) ? TAKEN : isReady ? READY : OPEN };
  });

whenPaid(
  GOODS,
  player => {
    if (player.props.levelFundBought) return false;
    player.props.levelFundBought = true;
    player.client.onBuyLevelFund(0);
  },
  player => !player.props.levelFundBought && isOpenFor(player, Feature.LEVEL_FUND),
);
// Sends the products again, because the level fund is only for sale from a certain player level on.
follow('level', sendGoods);

// Investment funds and all requests. An investment fund pays out every day, from the day of the purchase on.

const NOT_FOR_SALE = 0;
const FOR_SALE = 1;
const BOUGHT = 2;

type Fund = Row<'InvestFundData'>;

/** Last purchase of each fund, by fund ID. */
const runs = keep(
  'investFunds',
  (): Record<
    number,
    {
      /** Number of the day on which the player bought the fund. */
      since: number;
      /** Start of the sale in which the player bought the fund, in milliseconds. */
      sale: number;
      /** Days whose payout was claimed, counted from the purchase. */
      taken: number[];
    }
  > => ({}),
);

/**
 * Returns the player's current purchase of a fund. The purchase ends when all payouts are claimed and a new sale has
 * started.
 */
function runOf(player: Player, { id, items = [] }: Fund) {
  const run = runs(player)[id];
  const sale = windowOf(player, saleTime.cycle);
  const isOver = run && run.taken.length >= items.length && sale && sale.start !== run.sale;
  return isOver ? undefined : run;
}

function stateOf(player: Player, fund: Fund) {
  const run = runOf(player, fund);
  const sale = windowOf(player, saleTime.cycle);
  const past = run ? dayNumber(player) - run.since + 1 : 0;
  return {
    id: fund.id,
    buyStatus: run ? BOUGHT : sale ? FOR_SALE : NOT_FOR_SALE,
    endTime: Math.floor((sale?.end ?? 0) / 1000),
    claimItems: (fund.items ?? []).map(({ day = 0 }) => ({
      day,
      status: run?.taken.includes(day) ? TAKEN : day <= past ? READY : OPEN,
    })),
  };
}

const statesOf = (player: Player) =>
  rowsOf('InvestFundData')
    .map(fund => stateOf(player, fund))
    .filter(({ buyStatus }) => buyStatus !== NOT_FOR_SALE);

const sendFunds = (player: Player) => player.client.onSyncInvestFundList(statesOf(player));

whenJoined(player => {
  player.client.onSyncLevelFund(payoutsOf(player));
  sendFunds(player);
});
eachDay(sendFunds);

answer('Player', {
  buyLevelFund(player) {
    const goods = rowsOf('ChargeData').find(({ type }) => type === GOODS);
    const ret = order(player, goods?.id ?? 0);
    if (ret) player.client.onBuyLevelFund(codeOf('fund_gone'));
  },
  getLevelFundList: player => player.client.onGetLevelFundList(payoutsOf(player)),
  claimLevelFund(player, level) {
    const { client } = player;
    const isReady = payoutsOf(player).some(payout => payout.level === level && payout.status === READY);
    if (!isReady) return client.onClaimLevelFund(codeOf('level_fund_not_claim'));
    taken(player).levels.push(level);
    const payout = levelFund.data?.find(each => each.level === level);
    client.claimLevelFundResult(level, reward(player, payout?.dropId));
  },

  getInvestFundList: player => player.client.onGetInvestFundList(statesOf(player)),
  buyInvestFund(player, id) {
    const { client, props } = player;
    const fund = rowOf('InvestFundData', id);
    const sale = windowOf(player, saleTime.cycle);
    const mayBuy = fund && sale && isOpenFor(player, fund.funcId ?? 0) && props.vipLevel >= (fund.vipLv ?? 0);
    if (!mayBuy || runOf(player, fund)) return client.onBuyInvestFund(codeOf('fund_gone'), id);
    const ret = pay(player, [money(fund.moneyType ?? 0, fund.price ?? 0)]);
    if (!ret) runs(player)[id] = { since: dayNumber(player), sale: sale.start, taken: [] };
    client.onBuyInvestFund(ret, id);
    // Sends the funds again, because the first payout is available immediately.
    if (!ret) sendFunds(player);
  },
  claimInvestFund(player, id, day) {
    const { client } = player;
    const fund = rowOf('InvestFundData', id);
    const isReady =
      fund && stateOf(player, fund).claimItems.some(each => each.day === day && each.status === READY);
    if (!isReady) return client.onClaimInvestFund(codeOf('invest_fund_claim_failure'));
    runs(player)[id].taken.push(day);
    const payout = fund.items?.find(each => each.day === day);
    client.claimInvestFundResult(id, day, reward(player, payout?.dropId));
    // After the last payout, the fund may be for sale again.
    if (!runOf(player, fund)) sendFunds(player);
  },
});
