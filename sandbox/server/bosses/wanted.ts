import { Feature } from '#data/features';
import type { Struct } from '#platform/core/remote/calls';
import { boardKinds, orderKinds } from '../../content/bosses/wanted';
import { worldBosses } from '../../content/bosses/world';
import { mapOf } from '../../content/stages';
import { did } from '../actions';
import type { Goods } from '../bag';
import { eachDay, eachWeek, seconds, windowOf } from '../clock';
import { answer, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { command } from '../developer';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import { type Person, summaryOf } from '../people';
import { itemInfos, spoils } from '../rooms/Battle';
import { SharedBattle } from '../rooms/SharedBattle';
import { type Team, TeamRoom } from '../rooms/teams';
import { codeOf, paramOf, rowOf, rowsOf } from '../tables';
import { sendUnclaimed } from '../unclaimed';
import { money, pay, reward } from '../wallet';

type Player = Entity<'Player'>;
interface Order {
  readonly id: number;
  readonly idx: number;
  readonly bossId: number;
  readonly expiry: number;
  readonly price?: readonly Goods[];
}

const FREE = 1;
/** Seconds until the player can take the next free wanted order. */
const FREE_EVERY = 7200;
/** Seconds until a wanted order expires. */
const LASTS = 2 * 86_400;
/** Seconds from a won hunt until the player can start the next one. */
const REST = 30;
const SECONDS = 240;
/** Seconds from joining a team until a simulated member is ready. */
const READY_AFTER = 2;

const kept = keep('wantedOrders', () => ({
  lastIdx: 0,
  orders: [] as Order[],
  bought: {} as Record<number, number>,
  freeAt: 0,
  /** Number of rewarded hunts in the current day or week, by the kind of their wanted order. */
  used: {} as Record<number, number>,
}));

const kindOf = (id: number) => rowOf('RewardTokenData', id)!;
const usedOf = (of: Parameters<typeof kept>[0], id: number): number => kept(of).used[id] ?? 0;

const sendUses = (player: Player) =>
  player.client.onSyncRewardTokenUseTimes(
    rowsOf('RewardTokenData').map(({ id }) => ({ id, num: usedOf(player, id) })),
  );

/** Sends the wanted orders on sale. The kind of the free order is only known after the player has taken the order. */
function sendBoard(player: Player): void {
  const { bought, freeAt } = kept(player);
  player.client.onSyncTokenShopList(
    rowsOf('RewardTokenShopData').map(({ id }) => ({
      id,
      itemId: kindOf(boardKinds[id] || 1).itemId,
      buyNum: bought[id] ?? 0,
      endTime: boardKinds[id] ? 0 : freeAt,
    })),
  );
}

whenJoined(player => {
  sendBoard(player);
  player.client.onSyncRewardTokenList(kept(player).orders);
  sendUses(player);
});

/**
 * Resets the number of hunts for the kinds of wanted orders with this `resetType` (1: daily, 2: weekly), and removes
 * expired orders.
 */
function renew(player: Player, resetType: number): void {
  const { used, orders } = kept(player);
  for (const order of orders) if (order.expiry <= seconds(player)) lapse(player, order);
  const over = rowsOf('RewardTokenData').filter(row => row.resetType === resetType && used[row.id]);
  for (const { id } of over) delete used[id];
  if (!over.length) return;
  sendUses(player);
  player.client.onResetTokenUseTimes(resetType);
}
eachDay(player => {
  kept(player).bought = {};
  sendBoard(player);
  renew(player, 1);
});
eachWeek(player => renew(player, 2));

/** Gives the player a wanted order of this kind, for a random boss. Returns the index of the order. */
export function giveOrder(player: Player, kindId: number, price: readonly Goods[] = []): number {
  const own = kept(player);
  const { items } = kindOf(kindId);
  const { bossId } = items[Math.floor(Math.random() * items.length)];
  const order = { id: kindId, idx: ++own.lastIdx, bossId, expiry: seconds(player) + LASTS };
  own.orders.push({ ...order, price });
  player.client.onAddRewardToken(order.idx, order);
  return order.idx;
}

command('debug_orders', player => {
  for (const { id } of rowsOf('RewardTokenData')) giveOrder(player, id);
});

function forget(of: Player | Person, idx: number): void {
  const own = kept(of);
  own.orders = own.orders.filter(order => order.idx !== idx);
  const player = 'client' in of ? of : of.player;
  player?.client.onDelRewardToken(idx);
}

/** Removes an expired wanted order. Refunds its price if the player had already used up the hunts of this kind. */
function lapse(player: Player, { id, idx, price = [] }: Order): void {
  forget(player, idx);
  const text = '这张悬赏令到期之前，讨伐次数已经用尽，所付的钱财随信退还。';
  if (usedOf(player, id) >= kindOf(id).playNum!) sendUnclaimed(player, '悬赏令退款', price, text);
}

/**
 * Returns the kind of wanted order that a player gets for free: the best kind that needs no team and is unlocked at the
 * player's level. Prefers kinds whose hunts aren't used up.
 */
function suiting(player: Player): number {
  const kinds = orderKinds.flatMap(({ level, personMin, playNum }, index) =>
    personMin === 1 && level <= player.props.level ? { id: index + 1, playNum } : [],
  );
  const left = kinds.filter(({ id, playNum }) => usedOf(player, id) < playNum);
  return (left.at(-1) ?? kinds.at(-1))?.id ?? 1;
}

// Teams, hunts and requests

const memberOf = (team: Team<Order>, person: Person) => ({
  info: summaryOf(person),
  status: Number(person === team.leader || team.ready.has(person.rid)),
});

const recordOf = (team: Team<Order>) => ({
  teamId: team.id,
  tokenId: team.place.id,
  idx: team.place.idx,
  bossId: team.place.bossId,
  leaderRid: team.leader.rid,
  status: Number(team.isFighting),
  svrId: team.leader.character.svrId,
  members: team.members.map(person => memberOf(team, person)),
});

function setReady(team: Team<Order>, rid: number, isReady: boolean): void {
  if (isReady) team.ready.add(rid);
  else team.ready.delete(rid);
  for (const { client } of team.players) client.onOfferRewardSetReadyStatus(team.id, rid, Number(isReady));
}

const teams = new TeamRoom<Order>({
  most: 4,
  refuses: (player, { id }) =>
    (!isOpenFor(player, Feature.WANTED_ORDERS) && 'activity_not_open') ||
    (usedOf(player, id) >= (kindOf(id).playNum ?? 0) && 'wanted_no_plays'),
  hinders: team =>
    (team.members.length < (kindOf(team.place.id).personMin ?? 1) && 'wanted_few_members') ||
    (team.members.some(({ rid }) => rid !== team.leader.rid && !team.ready.has(rid)) && 'wanted_not_ready'),
  came(team, person) {
    if (!person.isMadeUp) return;
    team.leader.player?.addOnceTimer(READY_AFTER, () => {
      if (team.has(person.rid)) setReady(team, person.rid, true);
    });
  },
  joined: ({ client }, person, team) => client.onOfferRewardAnotherJoin(team.id, memberOf(team, person)),
  left: ({ client }, rid, team) => client.onOfferRewardAnotherLeave(team.id, rid),
  dissolved: ({ client }, team) => client.onOfferRewardTeamDissolve(team.id),
  expelled: ({ client }, team) => client.onOfferRewardBeKickedOut(team.id),
  saysEnd: true,
  invited: ({ client }, { id, place }, by) =>
    client.onOfferRewardBeInvite(id, place.id, place.bossId, summaryOf(by)),
  begin: hunt,
});

/** Wanted orders whose hunt is still running. Their owners may have left the fight. */
const hunted = new WeakSet<Order>();

function count(person: Person, id: number): void {
  kept(person).used[id] = usedOf(person, id) + 1;
  if (person.player) sendUses(person.player);
}

function hunt(team: Team<Order>): void {
  const { place, leader } = team;
  const { id, bossId, idx } = place;
  const { level, map, personMin } = orderKinds[id - 1];
  const boss = kindOf(id).items.find(each => each.bossId === bossId)!;
  const isDouble = !!windowOf(leader, Number(paramOf('OFFER_DROP_DOUBLE_CYCLE')));
  const goods = dropsOf(boss.dropId).map(each => ({ ...each, num: each.num * (isDouble ? 2 : 1) }));
  /**
   * Rewards of all members. Each client shows the whole list, so the first call of `won` computes it for all members.
   */
  let prizes: Struct<'RewardTokenPrize'>[] = [];
  const members = [...team.members];
  const isHere = ({ player }: Person) => !!player && battle.players.includes(player);
  const share = (person: Person) => {
    const { rid, player, isMadeUp } = person;
    if (!player || !isHere(person)) return { rid, items: isMadeUp ? itemInfos(goods) : [] };
    count(person, id);
    player.props.offerRewardCD = seconds(player) + REST;
    did(player, 'wantedOrder');
    return { rid, items: spoils(player, goods) };
  };
  /**
   * Called if the leader has left before the victory. Mails the reward, because the victory uses up the leader's
   * wanted order.
   */
  const sendShare = () => {
    count(leader, id);
    const text = `少侠离开之后，队友击败了${boss.bossName}。悬赏令已经用去，属于少侠的奖励随信奉上。`;
    sendUnclaimed(leader, '悬赏讨伐', goods, text);
  };
  const battle = new SharedBattle(leader.world, 'OfferRewardRoom', {
    name: `悬赏 · ${boss.bossName}`,
    map: mapOf(map),
    level,
    boss: worldBosses.find(({ guiseId }) => guiseId === bossId)!.heroId,
    // A team of the required size can win. Each further member makes the fight easier.
    might: 1.5 * personMin,
    seconds: SECONDS,
    isTeam: true,
    leaderRid: leader.rid,
    won({ client }) {
      if (!prizes.length) {
        prizes = members.map(share);
        forget(leader, idx);
        if (!isHere(leader)) sendShare();
        // Waits until all members have received the result. Members in the room then leave the team without a message;
        // the others are told that the team was dissolved.
        queueMicrotask(() => {
          const { players } = team;
          teams.end(team);
          for (const player of players) {
            if (battle.players.includes(player)) player.client.onOfferRewardLeaveTeam(0);
            else player.client.onOfferRewardTeamDissolve(team.id);
          }
        });
      }
      client.onOfferRewardBattleOver(team.id, id, bossId, true, prizes);
    },
    lost({ client }) {
      const nothing = members.map(({ rid }) => ({ rid, items: [] }));
      client.onOfferRewardBattleOver(team.id, id, bossId, false, nothing);
    },
    /** Keeps the team, so that it can try again after a defeat. */
    ended() {
      hunted.delete(place);
      teams.rest(team);
    },
  });
  hunted.add(place);
  for (const member of members) battle.join(member);
}

/**
 * Creates a team for one of the player's wanted orders. If the player already leads a team for this order, sends that
 * team again.
 */
function publish(player: Player, idx: number): number {
  const own = teams.teamOf(player);
  const order = kept(player).orders.find(each => each.idx === idx);
  const ret =
    !order || order.expiry <= seconds(player)
      ? codeOf('wanted_order_gone')
      : player.props.offerRewardCD > seconds(player)
        ? codeOf('wanted_cooling')
        : own?.place.idx === idx && own.leader.rid === player.character.rid
          ? 0
          : hunted.has(order)
            ? codeOf('team_member_busy')
            : teams.create(player, order);
  const team = teams.teamOf(player);
  if (!ret && team) player.client.onOfferRewardCreateTeam(0, idx, [recordOf(team)]);
  return ret;
}

answer('Player', {
  buyRewardToken(player, id) {
    const own = kept(player);
    const entry = rowOf('RewardTokenShopData', id);
    const isFree = entry?.buyType === FREE;
    const isThere = isFree ? own.freeAt <= seconds(player) : (own.bought[id] ?? 0) < (entry?.buyNum ?? 0);
    const price = entry && !isFree ? [money(entry.moneyType!, entry.moneyNum!)] : [];
    const kind = boardKinds[id] || suiting(player);
    const refusal =
      !entry || !isOpenFor(player, Feature.WANTED_ORDERS)
        ? 'activity_not_open'
        : !isThere && (isFree ? 'wanted_not_yet' : 'sys_buy_times_fail');
    const ret = refusal ? codeOf(refusal) : pay(player, price);
    if (ret || !entry) return player.client.onBuyRewardToken(ret, id, 0);
    own.bought[id] = (own.bought[id] ?? 0) + 1;
    if (isFree) own.freeAt = seconds(player) + FREE_EVERY;
    if (entry.presentItemId) reward(player, [{ id: entry.presentItemId, num: 1 }]);
    player.client.onBuyRewardToken(0, id, isFree ? own.freeAt : 0);
    giveOrder(player, kind, price);
  },
  useRewardToken: (player, idx) => player.client.onUseRewardToken(idx, publish(player, idx)),
  reqRewardTokenCreateTeam(player, idx) {
    const ret = publish(player, idx);
    if (ret) player.client.onOfferRewardCreateTeam(ret, idx, []);
  },
  delRewardToken(player, idx) {
    const order = kept(player).orders.find(each => each.idx === idx);
    // The client's clock may be up to one second ahead.
    if (order && order.expiry <= seconds(player) + 1) lapse(player, order);
  },
  reqRewardTokenJoinTeam(player, teamId) {
    const team = teams.open(player.world).find(({ id }) => id === teamId);
    const ret = teams.join(player, team);
    player.client.onOfferRewardJoinTeam(ret, ret ? [] : [recordOf(team!)]);
  },
  reqRewardTokenLeaveTeam: player => player.client.onOfferRewardLeaveTeam(teams.leave(player)),
  reqRewardTokenKickSomeoneOut(player, rid) {
    const team = teams.teamOf(player);
    const ret = teams.expel(player, rid);
    if (ret) player.client.onCommonRet(ret);
    else player.client.onOfferRewardKickAnotherOut(0, rid, team!.id);
  },
  setRewardTokenReadyStatus(player, status) {
    const team = teams.teamOf(player);
    if (team && !team.isFighting) setReady(team, player.character.rid, status === 1);
  },
  reqRewardTokenStartDungeon: player => player.client.onOfferRewardStartDungeon(teams.start(player)),
  rewardTokenInvitePlayer: (player, rid) =>
    player.client.onOfferRewardInvitePlayer(teams.invite(player, rid)),
  rewardTokenRejectInvite(player, teamId) {
    const team = teams.open(player.world).find(({ id }) => id === teamId);
    team?.leader.player?.client.onOfferRewardBeRejectInvite();
  },
  sendRewardTokenInviteMsg(player, channel, _rid, ability, text) {
    const team = teams.teamOf(player);
    if (!team) return;
    const { id: tokenId, bossId } = team.place;
    const type = paramOf('OFFER_REWARD_ACTIVITY_ID');
    teams.call(player, channel, ability, text, { type, tokenId, bossId, teamId: team.id });
  },
});
