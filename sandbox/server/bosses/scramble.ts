import { Feature } from '#data/features';
import { contended } from '../../content/bosses/scramble';
import { mapOf } from '../../content/stages';
import { did } from '../actions';
import { EXPERIENCE, exchange, type Goods, merged } from '../bag';
import { beginOf, now, onWindow, seconds, windowOf } from '../clock';
import { answer, keep, keepForAll, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import type { World } from '../core/World';
import { isOpenFor } from '../functions';
import { everybody, type Person, personById, personOf } from '../people';
import { spoils } from '../rooms/Battle';
import { away, enterMode } from '../rooms/modes';
import { codeOf, rowOf, rowsOf } from '../tables';
import { GOLD, pay, reward } from '../wallet';

type Player = Entity<'Player'>;

const HOUR = 3600;
/**
 * ID of an item that the holder of a boss gets every hour. Its amount depends on the boss. Of each other item in
 * `showRewardItem`, the holder gets one per hour.
 */
const IRON = 103;
const DUEL = 120;
/** Items that the player gets for each victory. */
const TROPHY = { id: 102, num: 2 };

interface Holding {
  readonly rid: number;
  readonly startTime: number;
  readonly time: number;
}

/** Current holder of each boss, by boss ID. */
const holdings = keepForAll('scramble', (): Record<number, Holding> => ({}));
interface Payment {
  readonly id: number;
  readonly num: number;
  /** Whether the player has become the holder of this boss. If so, the payment isn't refunded. */
  hasWon?: boolean;
  /** Whether the player's client has deleted the payment, so that the next challenge costs tokens again. */
  isForgotten?: boolean;
}
const kept = keep('scramble', () => ({
  /** Tokens that the player has paid for challenges. */
  paid: [] as Payment[],
  /** Unclaimed items from bosses that the player has held. */
  items: [] as Goods[],
}));

const costOf = (bossId: number): number => rowOf('ContendData', bossId)!.costItem!;

const ownerOf = (world: World, bossId: number): Person | undefined => {
  const holding = holdings({ world })[bossId];
  return holding && personById({ world }, holding.rid);
};

const recordOf = (world: World, bossId: number) => {
  const { startTime = 0, time = 0 } = holdings({ world })[bossId] ?? {};
  const owner = ownerOf(world, bossId);
  const { icon = 0, sex = 0, ability = 0 } = owner?.props ?? {};
  return {
    ...{ bossId, startTime, time, ability },
    ownerRid: owner?.rid ?? 0,
    ownerIcon: icon || sex,
    ownerName: owner?.name ?? '',
  };
};

function sendList(player: Player): void {
  release(player.world);
  const list = rowsOf('ContendData').map(({ id }) => recordOf(player.world, id));
  player.client.onScrambleBossList(list, kept(player).items);
}
/**
 * Marks the payments for a boss as forgotten, because the clients delete them when the boss is free again. Without
 * `bossId`, marks the payments for all bosses.
 */
function forgetPayments(world: World, bossId?: number): void {
  for (const player of world.players)
    for (const payment of kept(player).paid) if (!bossId || payment.id === bossId) payment.isForgotten = true;
}

/** Removes forgotten payments, and refunds them unless the player has become the holder of the boss. */
function payBack(player: Player): void {
  const own = kept(player);
  const tokens = own.paid.filter(({ isForgotten, hasWon }) => isForgotten && !hasWon);
  own.paid = own.paid.filter(({ isForgotten }) => !isForgotten);
  if (!tokens.length) return;
  reward(
    player,
    tokens.map(({ id, num }) => ({ id: costOf(id), num })),
  );
}

whenJoined(player => {
  // The client deletes all payments at login.
  for (const payment of kept(player).paid) payment.isForgotten = true;
  payBack(player);
  sendList(player);
  player.addLoopTimer(1, () => {
    release(player.world);
    // Waits until the player's fight is over, because the player may still win the boss.
    if (!away(player)) payBack(player);
  });
});

/**
 * Removes the holder of a boss. Gives the holder items for the time since the victory, or for the whole paid time if
 * the activity is over.
 */
function end(world: World, bossId: number, isOver = false): void {
  const all = holdings({ world });
  const { startTime, time } = all[bossId];
  const owner = ownerOf(world, bossId);
  delete all[bossId];
  if (!owner || owner.isMadeUp) return;
  const hours = (isOver ? time : Math.min(time, seconds({ world }) - startTime)) / HOUR;
  const {
    expDrop = 0,
    moneyDrop = 0,
    godClothesDrop = 0,
    showRewardItem = [],
  } = rowOf('ContendData', bossId)!;
  const goods = [
    { id: EXPERIENCE, num: expDrop * hours },
    { id: rowOf('MoneyListData', GOLD)?.itemId ?? 0, num: moneyDrop * hours },
    { id: IRON, num: Number(godClothesDrop) * hours },
    ...showRewardItem.filter(id => id !== IRON).map(id => ({ id, num: hours })),
  ].map(({ id, num }) => ({ id, num: Math.floor(num) }));
  const own = kept(owner);
  own.items = merged([...own.items, ...goods.filter(({ num }) => num > 0)]);
  owner.player?.client.onScrambleBossItemBox(own.items);
}

function release(world: World, isOver = false): void {
  for (const [id, { startTime, time }] of Object.entries(holdings({ world }))) {
    if (!isOver && startTime + time > seconds({ world })) continue;
    end(world, Number(id), isOver);
    forgetPayments(world, Number(id));
  }
}

onWindow(Feature.SCRAMBLE_BOSSES, {
  /** Gives half of the bosses to simulated players. */
  open(world) {
    const holders = Object.values(holdings({ world })).map(({ rid }) => rid);
    const people = everybody({ world })
      .filter(({ isMadeUp, rid }) => isMadeUp && !holders.includes(rid))
      .sort((one, other) => one.props.ability - other.props.ability);
    for (const { id, nominatePower = 0 } of rowsOf('ContendData').filter(({ id }) => id % 2 === 0)) {
      const index = people.findIndex(({ props }) => props.ability >= nominatePower);
      const [person] = index < 0 ? [] : people.splice(index, 1);
      if (person) take(world, id, person, 4 * HOUR, beginOf({ world }, Feature.SCRAMBLE_BOSSES));
    }
    // Waits 3 seconds, because the clients delete all holders shortly after the start of the activity.
    for (const player of world.players) player.addOnceTimer(3, () => sendList(player));
  },
  close(world) {
    release(world, true);
    forgetPayments(world);
  },
});

function take(
  world: World,
  bossId: number,
  person: Person,
  time: number,
  startTime = seconds({ world }),
): void {
  const all = holdings({ world });
  const former = Object.keys(all).filter(id => Number(id) === bossId || all[Number(id)].rid === person.rid);
  for (const id of former) {
    end(world, Number(id));
    if (Number(id) !== bossId) forgetPayments(world, Number(id));
  }
  all[bossId] = { rid: person.rid, startTime, time };
  const { ownerRid, ownerIcon, ownerName, ability } = recordOf(world, bossId);
  for (const { client } of world.players) {
    client.onScrambleBossIsScrambled(bossId, ownerRid, ownerIcon, ownerName, ability, startTime, time);
  }
}

/**
 * Called after a victory. The player becomes the holder, unless somebody else has become the holder during the fight or
 * the activity is over. Returns the items for the victory.
 */
function win(player: Player, bossId: number, beaten: Person | undefined, time: number): readonly Goods[] {
  const { world } = player;
  release(world);
  const owner = ownerOf(world, bossId);
  const isOver = !windowOf(player, Feature.SCRAMBLE_BOSSES, now(player));
  if (!isOver && (!owner || owner.rid === beaten?.rid)) {
    for (const payment of kept(player).paid) if (payment.id === bossId) payment.hasWon = true;
    take(world, bossId, personOf(player), time);
  } else player.client.onScrambleBossFail(codeOf(isOver ? 'scramble_boss_out_time' : 'scramble_taken'));
  did(player, 'scramble');
  return [TROPHY];
}

function challenge(player: Player, bossId: number, time: number): void {
  const { name, level, heroId, map } = contended[bossId - 1];
  const holder = ownerOf(player.world, bossId);
  const common = { map: mapOf(map), seconds: rowOf('ContendData', bossId)?.time ?? DUEL };
  if (holder) {
    enterMode(player, 'ScramblePkRoom', {
      ...common,
      name: `争夺 · ${name}`,
      rival: holder,
      won: ({ client }) => client.onPass(spoils(player, win(player, bossId, holder, time))),
    });
    return;
  }
  enterMode(player, 'ScrambleBossRoom', {
    ...common,
    name,
    props: { bossId },
    level,
    waves: [[2001, 2003]],
    boss: heroId,
    won: ({ client }) => client.onPass(spoils(player, win(player, bossId, undefined, time))),
    lost: ({ client }) => client.onFail([]),
  });
}

answer('Player', {
  reqScrambleBossList: sendList,
  reqScrambleBoss(player, bossId, option) {
    const { world, client } = player;
    release(world);
    if (!away(player)) payBack(player);
    const own = kept(player);
    const row = rowOf('ContendData', bossId);
    const wanted = row?.cost?.[option - 1];
    const payment = own.paid.find(({ id }) => id === bossId);
    const refusal =
      !row ||
      !wanted ||
      !isOpenFor(player, Feature.SCRAMBLE_BOSSES) ||
      !windowOf(player, Feature.SCRAMBLE_BOSSES)
        ? 'scramble_boss_out_time'
        : own.items.length
          ? 'scramble_need_claim'
          : ownerOf(world, bossId)?.rid === player.character.rid && 'bubble_point_not_pk_self';
    const price = payment || !wanted ? [] : [{ id: costOf(bossId), num: wanted.num }];
    const ret = away(player) || (refusal ? codeOf(refusal) : pay(player, price));
    client.onScrambleBoss(ret, bossId);
    if (ret) return;
    if (!payment) own.paid.push({ id: bossId, num: wanted!.num });
    // The time for which the player holds the boss depends on the tokens that were paid for the first challenge, even
    // if the player now chooses another option.
    const { time } = row!.cost!.findLast(({ num }) => num <= (payment ?? wanted!).num)!;
    challenge(player, bossId, time);
  },
  reqScrambleBossItemBox(player) {
    const own = kept(player);
    const ret = exchange(player, [], own.items);
    if (ret) player.client.onCommonRet(ret);
    else own.items = [];
    player.client.onScrambleBossItemBox(own.items);
  },
});
