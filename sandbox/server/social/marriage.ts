import { Feature } from '#data/features';
import type { Goods } from '../bag';
import { eachDay, seconds } from '../clock';
import { answer, follow, keepForAll, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import type { World } from '../core/World';
import { command } from '../developer';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import { everybody, type Person, personById, personOf, question } from '../people';
import { codeOf, rowOf, rowsOf } from '../tables';
import { money, pay, priceFor, reward } from '../wallet';
import { areFriends, befriend } from './friends';
import { sendMail, writeIfAway } from './mail';

// Proposals, weddings and gifts of wedding guests. Players who are offline are informed at the next login.

type Player = Entity<'Player'>;

/** ID of the wedding type whose rewards each player can only get once. */
const ONCE = 100;

interface Proposal {
  readonly from: number;
  readonly to: number;
  readonly type: number;
  /** Price that the player has paid. It can contain ingots instead of bound ingots. */
  readonly paid?: readonly Goods[];
  /** Time of the proposal in seconds. */
  readonly at: number;
}
/** Seconds until a proposal expires. */
const PATIENCE = 86_400;

const register = keepForAll('marriages', () => ({
  proposals: [] as Proposal[],
  lastSN: 0,
  /** Player IDs of the simulated couples. */
  couples: [] as (readonly [number, number])[],
}));

export const mateOf = (player: Player): Person | undefined =>
  player.props.mateRid ? personById(player, player.props.mateRid) : undefined;

const kindOf = (type: number) => rowOf('MarryPriceData', type);
function priceOf(type: number): Goods {
  const { moneyType, num } = kindOf(type)!;
  return money(moneyType, num);
}

// Proposals

function refusalOf(from: Person, to: Person | undefined, type: number): string | undefined {
  if (!to || to === from || !kindOf(type) || !areFriends(from, to)) return 'marry_not_friends';
  if (!isOpenFor(from, Feature.FATE) || !isOpenFor(to, Feature.FATE)) return 'marry_not_grown';
  if (from.props.mateRid) return 'marry_already';
  return to.props.mateRid ? 'marry_other_already' : undefined;
}

/** Removes a proposal. Returns it, or undefined if there was none. */
function settle(world: World, from: number, to: number): Proposal | undefined {
  const kept = register({ world });
  const found = kept.proposals.find(each => each.from === from && each.to === to);
  kept.proposals = kept.proposals.filter(each => each !== found);
  return found;
}

function giveBack(from: Person, { type, paid = [priceOf(type)] }: Proposal): void {
  sendMail(from, {
    title: '聘礼退回',
    text: '此番心意未成，聘礼如数退回，请查收。',
    goods: paid,
  });
}

/** Declines a proposal, and returns the money to `from`. Notifies `from`, except if `from` is already married. */
function decline(from: Person, to: Person): void {
  const proposal = settle(from.world, from.rid, to.rid);
  if (!proposal) return;
  giveBack(from, proposal);
  if (!from.props.mateRid) from.player?.client.onBeRejectMarry(to.rid);
}

function accept(from: Person, to: Person): number {
  const proposal = settle(from.world, from.rid, to.rid);
  if (!proposal) return codeOf('marry_no_proposal');
  const refusal = refusalOf(from, to, proposal.type);
  if (refusal) {
    giveBack(from, proposal);
    return codeOf(refusal);
  }
  marry(from, to, proposal.type);
  return 0;
}

const askForHand = question(
  player =>
    register(player)
      .proposals.filter(({ from }) => from === player.character.rid)
      .map(({ to }) => personById(player, to)),
  (player, to, isAccepted) => {
    const me = personOf(player);
    if (!isAccepted || accept(me, to)) decline(me, to);
  },
);

function propose(player: Player, rid: number, type: number): number {
  const [me, to] = [personOf(player), personById(player, rid)];
  const refusal = refusalOf(me, to, type);
  if (refusal || !to) return codeOf(refusal!);
  const { proposals } = register(player);
  if (proposals.some(({ from }) => from === me.rid)) return codeOf('marry_asked_already');
  const paid = priceFor(player, [priceOf(type)]);
  const ret = pay(player, paid);
  if (ret) return ret;
  proposals.push({ from: me.rid, to: rid, type, paid, at: seconds(player) });
  to.player?.client.onBeProposeMarry(me.rid, me.name, type);
  askForHand(player, to);
  // A real player may answer much later, so a message confirms that the proposal was sent.
  if (!to.isMadeUp) player.client.onCommonRet(codeOf('marry_asked_already'));
  return 0;
}

/** Declines the player's expired proposals, so that the player can propose to somebody else. */
eachDay(player => {
  const me = personOf(player);
  for (const { from, to, at } of [...register(player).proposals]) {
    const isLate = from === me.rid && !(seconds(player) - at < PATIENCE);
    const asked = isLate && personById(player, to);
    if (asked) decline(me, asked);
  }
});

// Weddings

const lookOf = ({ rid, name, props }: Person) => ({
  mateRid: rid,
  mateName: name,
  mateIcon: props.icon,
  mateAvatarId: props.upAvatarId,
  mateWeaponId: props.battleweaponId,
  mateFashionId: props.battlefashionId,
});

/** Marries two players. Both get the level of the best house: the wedding's or one of their own. */
function unite(one: Person, other: Person, buildLevel: number): void {
  const level = Math.max(buildLevel, one.props.buildLevel, other.props.buildLevel);
  for (const [person, mate] of [
    [one, other],
    [other, one],
  ]) {
    const { buildGrade } = person.props;
    Object.assign(person.props, lookOf(mate), { buildLevel: level, buildGrade: Math.max(1, buildGrade) });
  }
}

function part(person: Person): void {
  Object.assign(person.props, {
    ...{ mateRid: 0, mateName: '', mateIcon: 0 },
    ...{ mateAvatarId: 0, mateWeaponId: 0, mateFashionId: 0 },
  });
}

/** Gives the rewards of a wedding type. Buying a house gives the rewards of the wedding type that includes it. */
export function endow(person: Person, type: number): void {
  const isRepeated = type === ONCE && (person.props.marryFlag & 1) > 0;
  if (type === ONCE) person.props.marryFlag |= 1;
  if (!isRepeated) reward(person, kindOf(type)?.dropId);
}

function marry(from: Person, to: Person, type: number): void {
  unite(from, to, kindOf(type)!.buildLevel);
  for (const [person, mate] of [
    [from, to],
    [to, from],
  ]) {
    endow(person, type);
    person.player?.client.onMarried(mate.rid, person === from, type);
    writeIfAway(person, { title: '喜结良缘', text: '从此携手江湖，风雨同舟。', fromName: mate.name });
  }
  // Declines all other proposals from or to the two players.
  for (const { from: asker, to: asked } of [...register(from).proposals]) {
    const isOver = [from.rid, to.rid].some(rid => rid === asker || rid === asked);
    const [by, other] = [personById(from, asker), personById(from, asked)];
    if (isOver && by && other) decline(by, other);
  }
  announce(from, to);
}

interface Wedding {
  readonly couple: readonly Person[];
  readonly guests: Set<number>;
}
const weddings = new WeakMap<World, Map<number, Wedding>>();

/** Announces a wedding to all players who have unlocked marriage. */
function announce(from: Person, to: Person, players: readonly Player[] = from.world.players): void {
  const { world } = from;
  const sn = ++register(from).lastSN;
  const known = weddings.get(world) ?? new Map<number, Wedding>();
  weddings.set(world, known.set(sn, { couple: [from, to], guests: new Set() }));
  for (const player of players) {
    const isGuest = ![from.rid, to.rid].includes(player.character.rid) && isOpenFor(player, Feature.FATE);
    if (isGuest) player.client.onMarryNotice(sn, from.rid, from.name, to.rid, to.name);
  }
}

function bless(player: Player, sn: number, giftId: number): number {
  const wedding = weddings.get(player.world)?.get(sn);
  const gift = rowOf('MarryGiftData', giftId);
  const { rid } = player.character;
  if (!wedding || !gift || wedding.guests.has(rid) || wedding.couple.some(each => each.rid === rid))
    return codeOf('marry_gift_given');
  const [one, other] = wedding.couple;
  if (one.props.mateRid !== other.rid) return codeOf('marry_wedding_over');
  const ret = pay(player, [money(gift.moneyType, gift.num)]);
  if (ret) return ret;
  wedding.guests.add(rid);
  for (const person of wedding.couple)
    sendMail(person, { title: '新婚贺礼', text: gift.name, goods: dropsOf(gift.dropId) });
  reward(player, gift.dropId1);
  return 0;
}

// Weddings of simulated players, and requests. The oldest couple separates before a new wedding, so that enough players
// stay single.

const WEDDING_EVERY = 1200;
const MOST_COUPLES = 3;
/** Minimum level of the players who see announcements of weddings between simulated players. */
const SETTLED = 50;

function marryStrangers(player: Player, guests: readonly Player[]): void {
  const { couples } = register(player);
  const free = everybody(player).filter(
    person => person.isMadeUp && person.isOnline && !person.props.mateRid && isOpenFor(person, Feature.FATE),
  );
  const at = seconds(player) % Math.max(1, free.length - 1);
  const [one, other] = free.slice(at, at + 2);
  if (!other) return;
  if (couples.length >= MOST_COUPLES)
    for (const rid of couples.shift()!) {
      const person = personById(player, rid);
      if (person) part(person);
    }
  couples.push([one.rid, other.rid]);
  unite(one, other, 1);
  announce(one, other, guests);
}

answer('Player', {
  proposeMarry: (player, rid, type) => player.client.onProposeMarry(propose(player, rid, type)),
  agreeMarry(player, rid) {
    const from = personById(player, rid);
    player.client.onAgreeMarry(from ? accept(from, personOf(player)) : codeOf('marry_no_proposal'));
  },
  rejectMarry(player, rid) {
    const from = personById(player, rid);
    if (from) decline(from, personOf(player));
  },
  wishMarry(player, sn, giftId) {
    const ret = bless(player, sn, giftId);
    if (ret) player.client.onCommonRet(ret);
  },
  divorce(player) {
    const mate = mateOf(player);
    if (!mate) return;
    part(personOf(player));
    part(mate);
    sendMail(mate, { title: '姻缘已解', text: '山高水长，各自珍重。', fromName: player.props.name });
  },
});

command('debug_marriage', player => {
  const me = personOf(player);
  const other = everybody(player).find(({ isMadeUp, props }) => isMadeUp && !props.mateRid);
  if (!other || player.props.mateRid) return;
  for (const [one, two] of [
    [me, other],
    [other, me],
  ]) {
    if (!areFriends(one, two)) befriend(one, two);
  }
  unite(me, other, 2);
});

/** Marries two simulated players, and announces the wedding only to the player. */
command('debug_wedding', player => marryStrangers(player, [player]));

/** Updates the player's name and looks in the mate's properties. */
function showToMate(player: Player): void {
  const mate = mateOf(player);
  if (mate) Object.assign(mate.props, lookOf(personOf(player)));
}
for (const name of ['name', 'icon', 'upAvatarId', 'battleweaponId', 'battlefashionId'] as const)
  follow(name, showToMate);

whenJoined(player => {
  const { rid } = player.character;
  for (const { from, to, type } of register(player).proposals) {
    const asker = personById(player, from);
    if (to === rid && asker) player.client.onBeProposeMarry(from, asker.name, type);
  }
  let rounds = 0;
  player.addLoopTimer(WEDDING_EVERY, () => {
    const { players } = player.world;
    if (players[0] === player)
      marryStrangers(
        player,
        players.filter(({ props }) => props.level >= SETTLED),
      );
    // Ends the timer after a few weddings. Otherwise, a player who was away for hours would have to close many windows.
    return ++rounds < MOST_COUPLES;
  });
}, 1);

/** Returns the wedding type that includes a house of this level. */
export const houseOf = (buildLevel: number) =>
  rowsOf('MarryPriceData').find(kind => kind.buildLevel === buildLevel);
