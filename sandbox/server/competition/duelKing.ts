/*
 * Runs a ranked duel ladder in which a player challenges offered opponents and takes over a better
 * rank by winning. `sendRivals` stores the opponents and their ranks, `challengeKing` checks a
 * request against them and starts the fight, and `end` settles ranks, history, points and items.
 * The `Ladder` holds the ranks, while `kept` holds each player's offers, logs and reward progress.
 * Daily, weekly and seasonal steps refill duels and pay out what was not claimed.
 */
import type { Struct } from '#platform/core/remote/calls';
import { duels } from '../../content/competition/duelKing';
import { mapOf } from '../../content/stages';
import { did } from '../actions';
import type { Goods } from '../bag';
import { eachDay, eachWeek, seconds } from '../clock';
import { answer, follow, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import { type Person, personById, personOf } from '../people';
import { spoils } from '../rooms/Battle';
import { away, enterMode } from '../rooms/modes';
import { codeOf, paramOf, rowsOf } from '../tables';
import { sendUnclaimed } from '../unclaimed';
import { money, pay, reward } from '../wallet';
import { Ladder } from './Ladder';

type Player = Entity<'Player'>;

const SECONDS = paramOf('KING_ROOM_TIMEOUT')!;
const [WON, LOST] = [1, 2];
const [WON_POINTS, LOST_POINTS] = [5, 3];
const OPPONENTS = 5;
const SHOWN_RANKS = 50;
const MOST_LOGS = 30;

/**
 * Sorted by ID, where a lower ID means a higher grade. `gradeOf` relies on this order.
 */
const grades = rowsOf('StrongestKingData').toSorted((a, b) => a.id - b.id);
const lowest = grades.at(-1)!;
/**
 * Takes the first grade whose last rank isn't above the given one: with last ranks of 10 and 50,
 * rank 11 falls into the second grade. Ranks beyond all grades get the lowest. Rank 0, for a
 * player without a place, would match the highest grade, so callers have to rule it out first.
 */
const gradeOf = (rank: number) => grades.find(({ rankingMax = 0 }) => rankingMax >= rank) ?? lowest;
/** Returns the last rank of the next higher grade; 0 for the highest grade. */
const above = (id: number) => grades.find(grade => grade.id === id - 1)?.rankingMax ?? 0;

const ladder = new Ladder('duelKing');
/**
 * `maxRiseGrade` counts down from the lowest grade as promotion rewards are claimed, while
 * `maxPointGrade` counts up from 0. The two lists of offers are separate, so asking for one kind
 * of opponent doesn't cancel the other.
 */
const kept = keep('duelKing', () => ({
  offered: [] as number[],
  raising: [] as number[],
  /** Ranks of the offered opponents, by player ID. */
  places: {} as Record<number, number>,
  logs: [] as Struct<'KingLog'>[],
  ...{ lastRank: 0, lastDropId: 0, isGot: false },
  ...{ maxRiseGrade: lowest.id, point: 0, maxPointGrade: 0 },
}));

/**
 * Joins the ladder if the feature is open and shows the rank to the client. It also runs on level
 * changes, as a new level may open the feature.
 */
function showPlace(player: Player): void {
  if (isOpenFor(player, duels.funcId)) player.props.kingRank = ladder.join(player);
}
whenJoined(showPlace);
follow('level', showPlace);

function sendAwards(player: Player): void {
  const { lastRank, lastDropId, isGot, maxRiseGrade, point, maxPointGrade } = kept(player);
  player.client.onReqKingAward(lastRank, lastDropId, isGot, maxRiseGrade, 0, point, maxPointGrade);
}

// Opponents

function describe(person: Person): Struct<'KingInfo'> {
  const { rid: id, name, props } = person;
  const { ability, upAvatarId: avatarId, battleweaponId: weaponId, battlefashionId: fashionId } = props;
  return {
    ...{ id, name, ability, avatarId, weaponId, fashionId },
    rank: ladder.placeOf(person),
  };
}

/** Returns random opponents of a grade, sorted by rank. */
function draw(player: Player, gradeId: number): Person[] {
  const grade = grades.find(({ id }) => id === gradeId);
  // If the next higher grade ends at rank 10 and this one at 50, the list covers ranks 11 to 50.
  // An unknown grade gives no opponents.
  const all = grade ? ladder.list(player, above(gradeId) + 1, grade.rankingMax) : [];
  // Each person gets one random number before sorting, which makes the order a consistent shuffle.
  // The first five are kept and then put in order of rank.
  return all
    .filter(({ rid }) => rid !== player.props.rid)
    .map(person => ({ person, order: Math.random() }))
    .sort((a, b) => a.order - b.order)
    .slice(0, OPPONENTS)
    .map(({ person }) => person)
    .sort((a, b) => ladder.placeOf(a) - ladder.placeOf(b));
}

function mayRise(player: Player): boolean {
  const rank = ladder.placeOf(player);
  const { id, upgradeMin = 0 } = gradeOf(rank);
  // Only the top ranks of a grade may challenge the next one: if the higher grade ends at 10 and
  // `upgradeMin` is 5, these are ranks 11 to 15. The highest grade has nothing above it.
  return id > 1 && rank > 0 && rank - above(id) <= upgradeMin;
}

function sendRivals(player: Player, isRise: boolean): void {
  // Joins the ladder first, so that a newcomer has a rank before the grade is looked up.
  showPlace(player);
  const own = kept(player);
  const rank = ladder.placeOf(player);
  const { id } = gradeOf(rank);
  const list = !rank || (isRise && !mayRise(player)) ? [] : draw(player, isRise ? id - 1 : id);
  own[isRise ? 'raising' : 'offered'] = list.map(({ rid }) => rid);
  // Adds to the earlier ranks instead of replacing them, because opponents from the other list may
  // still be challenged.
  own.places = { ...own.places, ...ladder.placesOf(list) };
  player.client.onGetKingList(rank, isRise, list.map(describe));
}

// Duels

function note(person: Person, log: ReturnType<typeof kept>['logs'][number]): void {
  if (person.isMadeUp) return;
  const own = kept(person);
  // Stored for offline players too, who find it in their history later. Only the latest 30 entries
  // stay.
  own.logs = [...own.logs, log].slice(-MOST_LOGS);
  person.player?.client.onAddKingLog(log);
}

/**
 * Mails the unclaimed promotion rewards of a player who has fallen to a lower grade, because the window no longer
 * offers them.
 */
function sendRises(person: Person, former: number): void {
  const own = kept(person);
  const { id: reached } = gradeOf(former);
  // Nothing is due if the grade is unchanged, or if the rewards up to the former grade have been
  // claimed.
  if (gradeOf(ladder.placeOf(person)).id === reached || own.maxRiseGrade <= reached) return;
  // A player who fell from grade 3 with `maxRiseGrade` at 5 gets the rewards of grades 3 and 4.
  // Setting `maxRiseGrade` to 3 then keeps them from being claimed again.
  const due = grades.filter(({ id }) => id >= reached && id < own.maxRiseGrade);
  own.maxRiseGrade = reached;
  const goods = due.flatMap(({ upgradeGrade }) => dropsOf(upgradeGrade));
  sendUnclaimed(person, '王者之战晋级奖励', goods, '少侠此前的晋级奖励尚未领取，特此奉上。');
  if (person.player) sendAwards(person.player);
}

/**
 * Swaps the ranks after a victory, and adds the duel to the history of both players. Returns whether the challenger has
 * risen.
 */
function settle(challenger: Person, other: Person, isWon: boolean): boolean {
  const { rid, name } = challenger;
  // Built before `ladder.win`, so the log shows the ranks from before the swap. `sendRises` also
  // needs the opponent's former rank from here.
  const log = {
    ...{ rid, name, oname: other.name, result: isWon ? WON : LOST, time: seconds(challenger) },
    ...{ rank: ladder.placeOf(challenger), orank: ladder.placeOf(other) },
  };
  const hasRisen = isWon && ladder.win(challenger, other);
  if (hasRisen && !other.isMadeUp) sendRises(other, log.orank);
  for (const person of [challenger, other]) {
    note(person, log);
    if (person.player) showPlace(person.player);
  }
  return hasRisen;
}

/** Ends a duel. `place` is the opponent's rank at the start of the fight. */
function end(player: Player, rival: Person, isWon: boolean, place: number): void {
  // Read before `settle` changes the ladder, as the client is told both the old and the new rank.
  const former = ladder.placeOf(player);
  const hasRisen = settle(personOf(player), rival, isWon);
  // The opponent's rank has changed during the fight, so the victory brings no better rank.
  if (isWon && !hasRisen && place < former) player.client.onCommonRet(codeOf('ladder_rival_fallen'));
  // A defeat brings points as well: 3 instead of 5.
  kept(player).point += isWon ? WON_POINTS : LOST_POINTS;
  const items = spoils(player, dropsOf(isWon ? duels.victory : duels.defeat));
  const result = isWon ? WON : LOST;
  player.client.onKingEnd(rival.rid, 0, result, former, ladder.placeOf(player), items);
}

// Daily, weekly and seasonal resets, and requests

eachDay(player => {
  const { props } = player;
  // Refills the free duels and resets the number of purchases. Duels that were bought but not used
  // (`kingBuyCount`) carry over.
  Object.assign(props, { kingCount: paramOf('KING_CHALLENGE_FREE_COUNT')!, kingBuy: 0 });
  // If a simulated player has the next lower rank, that player challenges the real player.
  const rank = ladder.placeOf(player);
  const rival = rank ? ladder.at(player, rank + 1) : undefined;
  // Decided by ability without a fight, and the real player wins a tie. As `end` isn't involved,
  // this brings no points or items, but it is logged and may cost the player a rank.
  if (rival?.isMadeUp) settle(rival, personOf(player), rival.props.ability > props.ability);
});

const steps = () => paramOf('KING_BONUS_POINT_LIST')!;

/** Marks the next reward for points as claimed, if the player has enough points. Returns its drop group, or 0. */
function nextPoints(player: Player): number {
  const own = kept(player);
  // The first reward is at index 1, as `maxPointGrade` starts at 0. After the last one there is no
  // entry, so the required points become infinite and the result is 0.
  const { point = Number.POSITIVE_INFINITY, drop = 0 } = steps()[own.maxPointGrade + 1] ?? {};
  if (own.point < point) return 0;
  own.maxPointGrade++;
  return drop;
}

eachWeek(player => {
  const goods: Goods[] = [];
  // Claims one reward after another until `nextPoints` returns 0. This has to happen before the
  // points are reset below, or nothing would be left to claim.
  for (let drop = nextPoints(player); drop; drop = nextPoints(player)) goods.push(...dropsOf(drop));
  const text = '少侠此前的积分奖励尚未领取，特此奉上。';
  sendUnclaimed(player, '王者之战积分奖励', goods, text);
  Object.assign(kept(player), { point: 0, maxPointGrade: 0 });
  sendAwards(player);
});

const lateSeason = { title: '王者之战赛季奖励', text: '少侠上赛季的奖励尚未领取，特此奉上。' };
ladder.settleAt(duels.settlement, lateSeason, (person, lastRank) => {
  const own = kept(person);
  // Collects the previous season's unclaimed reward before the next line overwrites it. The ladder
  // receives these goods as the return value, along with the mail text in `lateSeason`.
  const left = own.isGot ? [] : dropsOf(own.lastDropId);
  Object.assign(own, { lastRank, lastDropId: gradeOf(lastRank).seasonAwards ?? 0, isGot: false });
  if (person.player) sendAwards(person.player);
  return left;
});

answer('Player', {
  getKingList: sendRivals,
  challengeKing(player, isRise, id) {
    const { props } = player;
    const own = kept(player);
    // Accepts only opponents from the stored offer. For a promotion duel the player's own rank is
    // checked again, because it may have changed since the list was sent.
    const isOffered = (isRise ? own.raising : own.offered).includes(id) && (!isRise || mayRise(player));
    const rival = isOffered ? personById(player, id) : undefined;
    // An opponent who has moved to another rank since the offer counts as gone, and the player
    // gets a new list.
    const isGone = !rival || ladder.placeOf(rival) !== own.places[id];
    const refusal = isGone
      ? 'duel_king_gone'
      : props.kingCount + props.kingBuyCount > 0
        ? ''
        : 'duel_king_count_not_enough';
    const ret = away(player) || (refusal ? codeOf(refusal) : 0);
    player.client.onChallengeKing(ret);
    if (isGone) sendRivals(player, isRise);
    if (ret || !rival) return;
    // Free duels are used before bought ones. The name of the counter is remembered, so that
    // `left` can give the duel back to the same one.
    const paid = props.kingCount > 0 ? 'kingCount' : 'kingBuyCount';
    props[paid]--;
    props.kingTimes++;
    did(player, 'duelKing');
    // The opponent may be moved by others during the fight, so `end` gets the rank from its start.
    const place = ladder.placeOf(rival);
    enterMode(player, 'KingRoom', {
      name: '王者之战',
      map: mapOf('storm'),
      rival,
      seconds: SECONDS,
      won: () => end(player, rival, true, place),
      lost: () => end(player, rival, false, place),
      left(hasSeen) {
        if (hasSeen) return;
        props[paid]++;
        props.kingTimes--;
      },
    });
  },
  buyKingCount(player, num) {
    const { props } = player;
    const price = paramOf('KING_COUNT_INGOT_NUM')![props.kingBuy + 1];
    // Despite its name, this tells whether a purchase is possible: one duel at a time, with a
    // price listed and the daily limit not reached. The price is still paid in the next line.
    const isFree = num === 1 && !!price && props.kingBuy < paramOf('KING_PURCHASE_MAX')!;
    const ret = isFree ? pay(player, [money(price.moneyType, price.num)]) : codeOf('sys_buy_times_fail');
    if (!ret) {
      // `kingBuy` counts the day's purchases and selects the next price, starting at index 1.
      // `kingBuyCount` is the stock of bought duels.
      props.kingBuy++;
      props.kingBuyCount++;
    }
    player.client.onBuyKingCount(ret);
  },
  getKingLog: player => player.client.onGetKingLog(kept(player).logs),
  getKingRankList: player =>
    player.client.onGetKingRankList(
      ladder.placeOf(player),
      ladder.list(player, 1, SHOWN_RANKS).map(describe),
    ),
  reqKingAward: sendAwards,
  getKingAward(player) {
    const own = kept(player);
    if (!own.lastDropId || own.isGot)
      return player.client.onGetKingAward(codeOf('duel_king_award_got'), 0, []);
    // Marked before the reward is given, so a repeated request is refused.
    own.isGot = true;
    player.client.onGetKingAward(0, own.lastDropId, reward(player, own.lastDropId));
  },
  getKingRiseAward(player) {
    const own = kept(player);
    const rank = ladder.placeOf(player);
    // One grade per request, in order: with `maxRiseGrade` at 5, the next reward is that of grade
    // 4, and the player must currently be in grade 4 or higher. The check for rank 0 is needed
    // because `gradeOf(0)` returns the highest grade.
    const next = grades.find(({ id }) => id === own.maxRiseGrade - 1);
    if (!next || !rank || gradeOf(rank).id > next.id)
      return player.client.onGetKingRiseAward(codeOf('duel_king_award_got'), 0, [], own.maxRiseGrade);
    own.maxRiseGrade = next.id;
    const drop = next.upgradeGrade ?? 0;
    player.client.onGetKingRiseAward(0, drop, reward(player, drop), next.id);
  },
  getPointAward(player) {
    const own = kept(player);
    // `nextPoints` already marks the reward as claimed, so it must be called just once per
    // request.
    const drop = nextPoints(player);
    const ret = drop ? 0 : codeOf('duel_king_award_got');
    player.client.onGetKingPointAward(ret, drop, drop ? reward(player, drop) : [], own.maxPointGrade);
  },
});
