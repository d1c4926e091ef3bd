/*
 * Runs a ranking contest in which players spend challenges to fight opponents placed near them on
 * a shared ladder. A request for the list stores the offered IDs and ranks, and a later challenge
 * is checked against them, so the list has to come first. The fight's callbacks then move the
 * ladder, hand out drops and refresh the ranks shown in the props. Challenges grow back with time
 * up to a daily cap, can be bought, and can be spent in bulk without a fight. A regular settlement
 * freezes each person's rank, and the claimable reward depends on that frozen rank.
 */
import type { Struct } from '#platform/core/remote/calls';
import { encounters } from '../../content/competition/encounter';
import { mapOf } from '../../content/stages';
import { did } from '../actions';
import { merged } from '../bag';
import { eachDay, seconds } from '../clock';
import { answer, follow, keep, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import { type Person, personById } from '../people';
import { awardFor } from '../rankings';
import { spoils } from '../rooms/Battle';
import { away, enterMode } from '../rooms/modes';
import { codeOf, paramOf, rowsOf } from '../tables';
import { INGOT, money, pay, reward } from '../wallet';
import { Ladder } from './Ladder';

type Player = Entity<'Player'>;

const SECONDS = paramOf('ENCOUNT_ROOM_TIMEOUT')!;
const [WON, LOST] = [1, 2];
/**
 * Differences between the player's rank and those of the offered opponents. Negative numbers stand for better ranks.
 */
const STEPS = [-8, -4, -2, -1, 1, 2, 3, 4, 5, 6];
/**
 * STEPS has ten entries although six are shown, because ranks without anybody are skipped. At rank
 * 20 the list is 12, 16, 18, 19, 21, 22. At rank 1 the four better steps find nobody, and the six
 * worse ones still fill the list with ranks 2 to 7.
 */
const SHOWN = 6;

const ladder = new Ladder('encounter');
/**
 * `offered` and `places` describe the last list sent and are replaced together. `lastRank` is the
 * rank at the last settlement, not the current one, and `isGot` tells whether its reward was
 * claimed.
 */
const kept = keep('encounter', () => ({
  offered: [] as number[],
  /** Ranks of the offered opponents, by player ID. */
  places: {} as Record<number, number>,
  ...{ lastRank: 0, isGot: false },
}));

/**
 * Puts the player on the ladder if necessary and copies the rank to the props. It does nothing
 * while the function is closed, which is why it runs again on a change of level and before each
 * list. An encounterRankCov of 0 counts as "no best rank yet".
 */
function showPlace(player: Player): void {
  if (!isOpenFor(player, encounters.funcId)) return;
  const { props } = player;
  props.encounterRank = ladder.join(player);
  // Best rank so far. Shop goods that require this rank stay available when the player's rank gets worse.
  props.encounterRankCov = Math.min(props.encounterRankCov || props.encounterRank, props.encounterRank);
}

// Challenges, which are restored over time

function regrow(player: Player): void {
  const { props } = player;
  const [now, free, pause] = [
    seconds(player),
    paramOf('ENCOUNTER_CHALLENGE_FREE_COUNT')!,
    paramOf('ENCOUNT_COUNT_TIME')!,
  ];
  // A player without a timestamp has never been here, so the count starts full.
  if (!props.encounterLastTime) Object.assign(props, { encounterCount: free, encounterLastTime: now });
  // Grants one challenge for each full pause that has passed, which also covers time spent
  // offline. The timestamp moves on by `pause` and not to `now`, so the rest isn't lost: with a
  // pause of 600 and 1500 seconds gone, two challenges are added and 300 seconds stay credited.
  while (
    props.encounterCount < free &&
    props.encounterRefreshCount < paramOf('ENCOUNT_REFLASH_COUNT')! &&
    now - props.encounterLastTime >= pause
  ) {
    props.encounterCount++;
    props.encounterRefreshCount++;
    props.encounterLastTime += pause;
  }
}

function spend(player: Player, num = 1): void {
  const { props } = player;
  // The timestamp stands still while the count is full. Without this restart, the old timestamp
  // would make regrow give the spent challenge back at once.
  if (props.encounterCount >= paramOf('ENCOUNTER_CHALLENGE_FREE_COUNT')!)
    props.encounterLastTime = seconds(player);
  props.encounterCount -= num;
  did(player, 'encounter', num);
}

eachDay(({ props }) => Object.assign(props, { encounterPurchase: 0, encounterRefreshCount: 0 }));
whenJoined(player => {
  regrow(player);
  showPlace(player);
  player.addLoopTimer(1, () => regrow(player));
});
// The function may open at a certain level, and the player then needs a place on the ladder
// without a new login.
follow('level', showPlace);

// Opponents and fights

function describe(person: Person): Struct<'EncounterInfo'> {
  const { rid, name, props } = person;
  const { icon, grade, level, ability } = props;
  return {
    ...{ rid, id: rid, name, icon, grade, level, ability },
    rank: ladder.placeOf(person),
  };
}

/**
 * Joins the ladder first, so that a new player already has a rank to measure from. The stored
 * ranks let challengeEncounter notice that an opponent has moved since the list was sent.
 */
function sendOpponents(player: Player): void {
  showPlace(player);
  const own = ladder.placeOf(player);
  const near = own ? STEPS.flatMap(step => ladder.at(player, own + step) ?? []).slice(0, SHOWN) : [];
  Object.assign(kept(player), { offered: near.map(({ rid }) => rid), places: ladder.placesOf(near) });
  player.client.onGetEncounterList(own, near.map(describe));
}

/** Ends a fight. `place` is the opponent's rank at the start of the fight. */
function end(player: Player, rival: Person, isWon: boolean, place: number): void {
  // Must be read before ladder.win, which can change the player's rank. The client gets both the
  // former and the new rank.
  const former = ladder.placeOf(player);
  const hasRisen = isWon && ladder.win(player, rival);
  // The opponent's rank has changed during the fight, so the victory brings no better rank.
  if (isWon && !hasRisen && place < former) player.client.onCommonRet(codeOf('ladder_rival_fallen'));
  showPlace(player);
  if (rival.player) showPlace(rival.player);
  const items = spoils(player, dropsOf(isWon ? encounters.victory : encounters.defeat));
  const result = isWon ? WON : LOST;
  player.client.onEncounterEnd(rival.rid, 0, result, former, ladder.placeOf(player), items);
}

/**
 * One sweep needs a good enough rank; several at once also need a VIP level whose row allows it.
 * Requiring `times` above 0 matters to spend, because a negative number would add challenges.
 */
const maySweep = ({ props }: Player, times: number): boolean =>
  times > 0 &&
  props.encounterRank > 0 &&
  props.encounterRank <= paramOf('ENCOUNTER_MOP_RANK')! &&
  (times === 1 || !!rowsOf('VipData').find(({ lv }) => lv === props.vipLevel)?.encounterMop);

// Regular rewards and requests

const prizeOf = (rank: number) => awardFor(encounters.awards, rank)?.award ?? 0;

/**
 * A prize of 0 means that the rank earns nothing, so the flag for a waiting reward stays off even
 * though `isGot` is false.
 */
function sendPrize(player: Player): void {
  const { lastRank, isGot } = kept(player);
  const prize = prizeOf(lastRank);
  Object.assign(player.props, { encounterLastRank: lastRank, encounterReward: !!prize && !isGot });
  player.client.onReqEncounterAward(lastRank, prize, isGot);
}

const latePrize = { title: '江湖榜奖励', text: '少侠上次结算的奖励尚未领取，特此奉上。' };
// Runs for persons, who may be offline, and not just for players. The unclaimed goods must be
// worked out before the assignment replaces `lastRank` and `isGot`, or the old reward would be
// computed from the new rank.
ladder.settleAt(encounters.settlement, latePrize, (person, lastRank) => {
  const own = kept(person);
  const left = own.isGot ? [] : dropsOf(prizeOf(own.lastRank));
  Object.assign(own, { lastRank, isGot: false });
  if (person.player) sendPrize(person.player);
  return left;
});

answer('Player', {
  reqEncounterAward: sendPrize,
  getEncounterList: sendOpponents,
  challengeEncounter(player, id) {
    const { offered, places } = kept(player);
    const rival = offered.includes(id) ? personById(player, id) : undefined;
    // An ID that wasn't in the last list and an opponent whose rank has changed are treated alike:
    // the client is told that the opponent is gone and gets a new list.
    const isGone = !rival || ladder.placeOf(rival) !== places[id];
    const refusal = isGone
      ? 'encounter_gone'
      : player.props.encounterCount > 0
        ? ''
        : 'encounter_not_challenge_count';
    // The code from away takes precedence over the refusals. The answer is sent in any case, and
    // the fight starts only with code 0.
    const ret = away(player) || (refusal ? codeOf(refusal) : 0);
    player.client.onChallengeEncounter(ret);
    if (isGone) sendOpponents(player);
    if (ret || !rival) return;
    spend(player);
    // Fixed now because others can move the rival during the fight. The function `end` compares
    // this rank with the player's own.
    const place = ladder.placeOf(rival);
    enterMode(player, 'EncounterRoom', {
      name: '江湖榜',
      map: mapOf('bamboo'),
      rival,
      seconds: SECONDS,
      won: () => end(player, rival, true, place),
      lost: () => end(player, rival, false, place),
      // The challenge was spent before the fight, so it's given back if the player leaves with
      // `hasSeen` false.
      left: hasSeen => void (player.props.encounterCount += hasSeen ? 0 : 1),
    });
  },
  reqMopEncounter(player, times) {
    const refusal = !maySweep(player, times)
      ? 'encounter_mop_rank_not_enough'
      : player.props.encounterCount < times && 'encounter_not_challenge_count';
    if (refusal) return player.client.onMopEncounter(codeOf(refusal), 0, []);
    spend(player, times);
    // Each sweep draws its own victory drops, and they're merged into a single reward. The ladder
    // isn't touched.
    const goods = Array.from({ length: times }, () => dropsOf(encounters.victory)).flat();
    player.client.onMopEncounter(0, times, reward(player, merged(goods)));
  },
  encounterBuyCount(player, num) {
    const { props, client } = player;
    const more = rowsOf('VipData').find(({ lv }) => lv === props.vipLevel)?.arenaBuyCount ?? 0;
    // Purchases are made one at a time. With a base limit of 5 and 2 more from the VIP row, the
    // seventh purchase is accepted and the eighth refused. A full count is refused too, so nobody
    // pays for a challenge above the free maximum.
    const refusal =
      num !== 1 || props.encounterPurchase >= more + (paramOf('ENCOUNTER_PURCHASE_MAX') ?? 0)
        ? 'arena_purchase_max'
        : props.encounterCount >= paramOf('ENCOUNTER_CHALLENGE_FREE_COUNT')! && 'arena_no_challenge_count';
    // The payment is tried only if nothing else speaks against the purchase. Its code is 0 on
    // success, and the counters change only then.
    const ret = refusal
      ? codeOf(refusal)
      : pay(player, [money(INGOT, paramOf('ENCOUNTER_COUNT_INGOT_NUM')!)]);
    if (!ret) {
      props.encounterPurchase++;
      props.encounterCount++;
    }
    client.onEncounterBuyCount(ret);
  },
  getEncounterAward(player) {
    const own = kept(player);
    // A reward that was already claimed and a rank without a reward both give 0 and get the same
    // refusal.
    const award = own.isGot ? 0 : prizeOf(own.lastRank);
    if (!award) return player.client.onGetEncounterAward(codeOf('encounter_award_got'), 0, []);
    own.isGot = true;
    player.props.encounterReward = false;
    player.client.onGetEncounterAward(0, award, reward(player, award));
  },
});
