import { Feature } from '#data/features';
import type { HeroRecruitData } from '#features/activities/draws/tables';
import { season } from '../../content/activities/draws';
import { countOf, type Goods, give, hasRoom } from '../bag';
import { beginOf, dayNumber, eachDay, type Here, TIME_ZONE, weekStart, windowOf } from '../clock';
import { answer, keep, keepForAll, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import type { World } from '../core/World';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import { everybody, onSimulatedPlayer, type Person, soFar } from '../people';
import { withMarket } from '../shop/market';
import { codeOf, rowOf, rowsOf } from '../tables';
import { sendUnclaimed } from '../unclaimed';
import { money, NAMED_ELSEWHERE, pay, reward } from '../wallet';

type Player = Entity<'Player'>;

const ALTAR = 2;
const DRAWS: Readonly<Record<number, number>> = { 1: 1, 2: 10, 3: 50 };
const [DAY, HOUR] = [86_400, 3600];
/** Lowest quality of the prizes that the log of draws shows. */
const FINE = 5;
const KEPT = 50;

const fresh = () => ({
  lucky: 0,
  total: 0,
  today: 0,
  /** Number of draws so far. The draw with the number `special.num` of `HeroRecruitData` gives a guaranteed prize. */
  special: 0,
  boxes: [] as number[],
  isFreeGone: false,
});
type State = ReturnType<typeof fresh>;

const draws = keep('draws', () => ({
  pools: {} as Record<number, State>,
  /**
   * Prizes in the storages of the altars, by storage number and position. The player hasn't moved them to the bag yet.
   */
  bags: {} as Record<number, Record<number, Goods>>,
  /** IDs of the score rewards that the player has claimed this week. */
  claimed: [] as number[],
}));
const stateIn = (player: Player, drawId: number): State => (draws(player).pools[drawId] ??= fresh());

/**
 * Returns the time in seconds until which the next draw is free: midnight if the altar's free draw of the day is
 * unused, otherwise −1.
 */
const freeUntil = (player: Player, { id, type }: HeroRecruitData): number =>
  type === ALTAR && !stateIn(player, id).isFreeGone ? (dayNumber(player) + 1) * DAY - TIME_ZONE * HOUR : -1;

function send(player: Player): void {
  const pools = rowsOf('HeroRecruitData').map(row => {
    const { lucky, total, today, special, boxes } = stateIn(player, row.id);
    return {
      ...{ drawId: row.id, cd: freeUntil(player, row), lucky, drawNum: total, dayDrawNum: today },
      ...{ specialDrawNum: special, first: total === 0, boxIds: boxes },
    };
  });
  player.client.onDrawInfos(pools, draws(player).claimed);
}

whenJoined(player => {
  const { props, client } = player;
  [props.altarEquipId, props.altarPetId, props.altarSoldierId, props.altarPeriId] = [1, 2, 3, 4];
  send(player);
  for (const { bagIndex } of rowsOf('HeroRecruitData')) {
    const held = Object.entries(draws(player).bags[bagIndex ?? 0] ?? {});
    if (bagIndex)
      client.onLoadRecruitBag(
        bagIndex,
        held.map(([idx, goods]) => ({ idx: Number(idx), extra: '', ...goods })),
      );
  }
  client.onDrawLogInfo(log(player).lines);
});
eachDay(player => {
  for (const state of Object.values(draws(player).pools))
    Object.assign(state, { today: 0, isFreeGone: false });
  send(player);
});
onSimulatedPlayer(({ props }, chance) => {
  // Score that a simulated player reaches in a week of draws.
  props.recruitScore = Math.floor(chance.range(0, 90));
});

// Log of draws

const log = keepForAll('drawLog', () => ({
  lines: [] as { rid: number; drawId: number; name: string; itemid: number; num: number }[],
}));

function note(player: Player, drawId: number, { id, num }: Goods): void {
  const { rid, name } = player.props;
  const { lines } = log(player);
  lines.push({ rid, drawId, name, itemid: id, num });
  lines.splice(0, lines.length - KEPT);
  for (const { client } of player.world.players) client.onDrawAddLog(0, rid, drawId, name, id, num);
}

// Draws and requests

/** Returns the weight of a prize in the draw. Prizes of higher quality are less likely. */
const weightOf = (id: number) => 3 ** (7 - (rowOf('ItemData', id)?.color ?? 1));

function prizeOf({ showItemId = [] }: HeroRecruitData): Goods {
  const total = showItemId.reduce((sum, id) => sum + weightOf(id), 0);
  let left = Math.random() * total;
  return { id: showItemId.find(id => (left -= weightOf(id)) < 0) ?? showItemId[0], num: 1 };
}

/**
 * Draws a prize. After a fixed number of draws, or with enough luck points, the player gets a guaranteed prize instead.
 */
function draw(row: HeroRecruitData, state: State): Goods {
  const { special, blessings, blessingsDrop = [] } = row;
  state.total++;
  state.today++;
  state.special++;
  if (blessings) state.lucky++;
  const milestone = blessingsDrop.find(({ value }) => value === state.lucky);
  if (state.lucky >= Math.max(0, ...blessingsDrop.map(({ value = 0 }) => value))) state.lucky = 0;
  const sure = state.special === special?.num ? special.dropId : milestone?.dropId;
  return dropsOf(sure)[0] ?? prizeOf(row);
}

const openIn = (here: Here, cycles: readonly number[] = []) => cycles.findIndex(id => windowOf(here, id));

/** Returns the row with the schedules of an altar. */
const altarOf = ({ id }: HeroRecruitData) => rowsOf('RecruitCycleData').find(row => row.recruitId === id);

function limitOf(player: Player, row: HeroRecruitData): number {
  const { timesCycleIdArr, timesArr = [] } = altarOf(row) ?? {};
  const place = openIn(player, timesCycleIdArr);
  return place < 0 ? (row.limitNum ?? 0) : timesArr[place];
}

/**
 * Returns the price of a draw. The price is in items, or in money if the player has too few items and the row of the
 * draw allows money. With `buys`, the player pays for missing items at their market price.
 */
function priceOf(player: Player, row: HeroRecruitData, kind: number, buys: boolean): Goods[] {
  const { normalCostItem: id = 0, normalCostType, itemMarketId } = row;
  const num = [row.normalCostItemNum, row.specialCostItemNum, row.superCostItemNum][kind - 1] ?? 0;
  if (!normalCostType || countOf(player, id) >= num)
    return buys ? withMarket(player, { id, num }, itemMarketId) : [{ id, num }];
  const coins = [row.normalCostNum, row.specialCostNum, row.superCostNum][kind - 1] ?? 0;
  const { discountCycleIdArr, discoutArr = [] } = altarOf(row) ?? {};
  return [money(normalCostType, coins * (discoutArr[openIn(player, discountCycleIdArr)] || 1))];
}

const isOpen = (player: Player, { openfunctionId }: HeroRecruitData) =>
  isOpenFor(player, Feature.DRAWS) && (!openfunctionId || isOpenFor(player, openfunctionId));

/** Checks the conditions of a draw, and charges for it. Returns 0 or an error code. */
function begin(player: Player, row: HeroRecruitData | undefined, kind: number, buys: boolean): number {
  const count = DRAWS[kind];
  // Players can only make 50 draws at once if the row contains a price for them.
  const isOffered = !!count && !(kind === 3 && !row?.superCostItemNum);
  if (!row || !isOffered || !isOpen(player, row)) return codeOf('common_no_get');
  const state = stateIn(player, row.id);
  const limit = limitOf(player, row);
  if (limit > 0 && state.today + count > limit) return codeOf('treasure_hunting_today_times_not_enough');
  // Prizes of an altar go into the altar's storage. Talismans go into the bag, which must have room for them.
  const fits = row.type === ALTAR || hasRoom(player, [{ id: row.showItemId?.[0] ?? 0, num: count }]);
  if (!fits) return codeOf('bag_no_room');
  if (kind === 1 && freeUntil(player, row) > 0) {
    state.isFreeGone = true;
    return 0;
  }
  return pay(player, priceOf(player, row, kind, buys));
}

/** Puts prizes into the storage of an altar. */
function store(player: Player, bagIndex: number, won: readonly Goods[]): void {
  const bag = (draws(player).bags[bagIndex] ??= {});
  const changes = won.map(({ id, num }) => {
    const [place] = Object.entries(bag).find(([, held]) => held.id === id) ?? [];
    const idx = place ? Number(place) : 1 + Math.max(0, ...Object.keys(bag).map(Number));
    bag[idx] = { id, num: num + (bag[idx]?.num ?? 0) };
    return { type: 1, idx, ...bag[idx], extra: '', fromId: 0 };
  });
  player.client.onRecruitBagChange(bagIndex, changes);
}

answer('Player', {
  drawCard(player, drawId, kind, autoBuy) {
    const row = rowOf('HeroRecruitData', drawId);
    const ret = begin(player, row, kind, autoBuy);
    if (ret || !row) {
      player.client.drawCardResult(ret, drawId, kind, 0, 0, 0, 0, autoBuy, [], [], 0);
      return;
    }
    const state = stateIn(player, drawId);
    const won = Array.from({ length: DRAWS[kind] }, () => draw(row, state));
    const gifts = dropsOf(row.giveDropId, won.length);
    const items = won.map(goods => ({ idx: 0, extra: '', ...goods }));
    if (row.type === ALTAR) {
      store(player, row.bagIndex ?? 0, won);
      player.props.recruitScore = (player.props.recruitScore ?? 0) + won.length;
    } else reward(player, won, NAMED_ELSEWHERE);
    for (const goods of won)
      if ((rowOf('ItemData', goods.id)?.color ?? 0) >= FINE) note(player, drawId, goods);
    const { total, today, lucky, special } = state;
    const cd = freeUntil(player, row);
    const given = gifts.length ? reward(player, gifts) : [];
    player.client.drawCardResult(0, drawId, kind, cd, total, today, lucky, autoBuy, items, given, special);
  },

  getBoxReward(player, drawId, index) {
    const { num, dropId } = rowOf('HeroRecruitData', drawId)?.boxAward?.[index - 1] ?? {};
    const state = stateIn(player, drawId);
    const isReady = !!num && state.total >= num && !state.boxes.includes(index);
    if (isReady) {
      state.boxes.push(index);
      reward(player, dropId);
    }
    player.client.onGetBoxReward(isReady ? 0 : codeOf('common_no_get'), drawId, index);
  },

  /** Moves items from an altar's storage to the bag, as many of each kind as the bag has room for. */
  putItemsInBag(player, bagIndex) {
    const bag = draws(player).bags[bagIndex] ?? {};
    const changes = Object.entries(bag).flatMap(([key, { id, num }]) => {
      let taken = num;
      while (taken && !hasRoom(player, [{ id, num: taken }])) taken--;
      if (!taken) return [];
      give(player, [{ id, num: taken }]);
      const [idx, rest] = [Number(key), num - taken];
      if (rest) bag[idx] = { id, num: rest };
      else delete bag[idx];
      return { type: rest && 1, idx, id, num: rest, extra: '', fromId: 0 };
    });
    player.client.onRecruitBagChange(bagIndex, changes);
    if (Object.keys(bag).length) player.client.onCommonRet(codeOf('bag_no_room'));
  },

  getDrawLogInfo: (player, drawId) =>
    player.client.onDrawLogInfo(log(player).lines.filter(line => line.drawId === drawId)),

  reqRecruitScoreReward(player, id) {
    const target = targetsDue(player).find(each => each.id === id);
    if (target) {
      draws(player).claimed.push(id);
      reward(player, target.rewardId);
    }
    const ret = target ? 0 : codeOf('treasure_rank_target_no_get');
    player.client.onRecruitScoreReward(ret, id, player.props.recruitScore ?? 0);
  },
});

// Recruiting score

const targetsDue = (of: Pick<Person, 'world' | 'character' | 'props'>) =>
  rowsOf('RecruitRewardData').filter(
    ({ id, integral }) => (of.props.recruitScore ?? 0) >= integral && !draws(of).claimed.includes(id),
  );

/** Time in seconds at which the current week of the recruiting score started. */
const gathering = keepForAll('recruitScores', world => ({ since: weekStart({ world }) }));
// Saves the start of the first week at the first login, even if no player opens the ranking.
whenJoined(player => void gathering(player));

export const scoreOf = (person: Person): number => {
  const { recruitScore = 0 } = person.props;
  return person.isMadeUp ? soFar(person, recruitScore, gathering(person).since) : recruitScore;
};

/** Resets all scores for a new week. Mails the rewards that players haven't claimed. */
export function beginScore(world: World): void {
  gathering({ world }).since = beginOf({ world }, season.cycle);
  for (const person of everybody({ world })) {
    if (person.isMadeUp) continue;
    const rest = targetsDue(person).flatMap(({ rewardId }) => dropsOf(rewardId));
    sendUnclaimed(person, '本周召唤积分', rest);
    draws(person).claimed = [];
    person.props.recruitScore = 0;
  }
}
