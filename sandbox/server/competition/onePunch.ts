import { FIGHTS } from '#features/competition/onePunch/bracket';
import { tournament } from '../../content/competition/onePunch';
import { did } from '../actions';
import { openTime, seconds } from '../clock';
import { answer, keepForAll, whenJoined } from '../core/area';
import type { Entity } from '../core/Entity';
import type { World } from '../core/World';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import { everybody, type Person, personById } from '../people';
import { sendMail } from '../social/mail';
import { codeOf, rowOf, rowsOf } from '../tables';
import { money, pay } from '../wallet';

type Player = Entity<'Player'>;

const HOUR = 3600;
const [APPLY, SCORE, MATCHES, FINAL, OVER] = [1, 2, 3, 6, 7];
const ROUNDS = 6;
const [WON, LOST] = [3, 1];
/** Maximum payout of a bet, as a multiple of the stake. */
const MOST = 10;
const PLACES = 16;
/** Numbers of the first matches of the eight best fighters, the best one first. */
const SEEDS = [1, 2, 6, 5, 7, 8, 4, 3];
/** Minimum level of simulated fighters. */
const LOWEST = 30;
const DAYS_PER_TIER = 7;

interface Fighter {
  readonly rid: number;
  score: number;
  mathId: number;
  isWin: boolean;
}

/**
 * State of the tournament. A new tournament starts every hour. At each request, `current` runs the stages that are due.
 */
const kept = keepForAll('onePunch', () => ({
  ...{ hour: 0, stage: 0 },
  fighters: [] as Fighter[],
  records: {} as Record<number, { name: string; oname: string; result: boolean }[]>,
  bets: {} as Record<number, { orid: number; betId: number }>,
}));
type Tournament = ReturnType<typeof kept>;

function current(world: World): Tournament {
  const state = kept({ world });
  const now = seconds({ world });
  const hour = Math.floor(now / HOUR);
  if (state.hour !== hour) {
    while (state.stage > 0 && state.stage < OVER) advance(world, state);
    begin(world, state, hour);
  }
  const due = tournament.starts.findLastIndex(minute => now % HOUR >= 60 * minute) + 1;
  while (state.stage < due) advance(world, state);
  return state;
}

function begin(world: World, state: Tournament, hour: number): void {
  const comes = ({ isMadeUp, props, rid }: Person) =>
    isMadeUp && props.level >= LOWEST && (rid + hour) % 5 > 0;
  const fighters = everybody({ world }).filter(comes).map(enlist);
  Object.assign(state, { hour, stage: APPLY, fighters, records: {}, bets: {} });
}
const enlist = ({ rid }: { readonly rid: number }): Fighter => ({ rid, score: 0, mathId: 0, isWin: false });

function advance(world: World, state: Tournament): void {
  if (state.stage === APPLY) scoreAll(world, state);
  else if (state.stage === SCORE) seed(state);
  else fightOut(world, state);
  state.stage++;
}

const powerOf = (world: World, { rid }: Fighter) =>
  Math.max(1, personById({ world }, rid)?.props.ability ?? 0);

/** Returns the chance that `one` wins. Each fighter's damage is random: 0.6 to 1.4 times the fighter's power. */
function chanceOf(world: World, one: Fighter, other: Fighter): number {
  const ratio = powerOf(world, other) / powerOf(world, one);
  const chances = Array.from({ length: 80 }, (_, step) => {
    const needed = ratio * (0.605 + step / 100);
    return Math.max(0, Math.min(1, (1.4 - needed) / 0.8));
  });
  return chances.reduce((sum, chance) => sum + chance) / chances.length;
}
const beats = (world: World, one: Fighter, other: Fighter) => Math.random() < chanceOf(world, one, other);

/** Arranges the fighters in a random circle. Each fighter fights the next three and the previous three fighters. */
function scoreAll(world: World, { fighters, records }: Tournament): void {
  const seats = new Map(fighters.map(fighter => [fighter, Math.random()]));
  const ring = fighters.toSorted((a, b) => seats.get(a)! - seats.get(b)!);
  const note = (one: Fighter, other: Fighter, result: boolean) => {
    one.score += result ? WON : LOST;
    const [person, opponent] = [personById({ world }, one.rid), personById({ world }, other.rid)];
    if (!person || person.isMadeUp || !opponent) return;
    (records[one.rid] ??= []).push({ name: person.name, oname: opponent.name, result });
  };
  for (let step = 1; step <= ROUNDS / 2; step++) {
    for (const [index, one] of ring.entries()) {
      const other = ring[(index + step) % ring.length];
      const isWon = beats(world, one, other);
      note(one, other, isWon);
      note(other, one, !isWon);
    }
  }
  // If two fighters have the same points, the stronger one is first.
  fighters.sort((a, b) => b.score - a.score || powerOf(world, b) - powerOf(world, a));
}

/** Pairs the 1st fighter with the 16th, the 2nd with the 15th, and so on, so that the best fighters meet late. */
function seed({ fighters }: Tournament): void {
  for (const [index, fighter] of fighters.slice(0, PLACES).entries()) {
    fighter.mathId = SEEDS[Math.min(index, PLACES - 1 - index)];
    fighter.isWin = true;
  }
}

function fightOut(world: World, state: Tournament): void {
  const { stage, fighters } = state;
  /** Payout of a bet as a multiple of the stake, by the winner's ID. */
  const odds = new Map<number, number>();
  for (const matches of FIGHTS[stage]) {
    const [one, other] = fighters.filter(({ mathId, isWin }) => isWin && matches.includes(mathId));
    if (!one || !other) continue;
    const chance = chanceOf(world, one, other);
    const isWon = Math.random() < chance;
    const loser = isWon ? other : one;
    odds.set(isWon ? one.rid : other.rid, Math.min(MOST, 1 / (isWon ? chance : 1 - chance)));
    loser.isWin = false;
    award(world, loser, stage - MATCHES);
  }
  if (stage === FINAL)
    for (const fighter of fighters) if (fighter.isWin) award(world, fighter, OVER - MATCHES);
  payBets(world, state, odds);
}

function award(world: World, { rid }: Fighter, place: number): void {
  const person = personById({ world }, rid);
  const { name, drop } = tournament.prizes[place];
  if (person && !person.isMadeUp)
    sendMail(person, {
      title: '武道会奖励',
      text: `少侠在武道会上荣获${name}，特奉上奖励。`,
      goods: dropsOf(drop),
    });
}

/** Pays the bets on winners, and tells the other players that they have lost. Unlikely victories pay more. */
function payBets(world: World, state: Tournament, odds: ReadonlyMap<number, number>): void {
  for (const [rid, { orid, betId }] of Object.entries(state.bets)) {
    const person = personById({ world }, Number(rid));
    const stake = rowOf('PunchScheduleData', state.stage)?.consume?.[betId - 1];
    const times = odds.get(orid);
    if (!person || !stake) continue;
    const title = '武道会押注';
    if (!times) {
      sendMail(person, { title, text: '胜败乃兵家常事，少侠所押之人惜败。' });
      continue;
    }
    // Pays at least 1 more than the stake.
    const goods = [money(stake.type, Math.max(stake.num + 1, Math.round(times * stake.num)))];
    sendMail(person, { title, text: '少侠慧眼识英雄，所押之人已经得胜。', goods });
  }
  state.bets = {};
}

function tierOf(player: Player): number {
  const days = (seconds(player) - openTime(player) / 1000) / (24 * HOUR);
  return Math.min(rowsOf('PunchHegemonyData').length, 1 + Math.floor(Math.max(0, days) / DAYS_PER_TIER));
}

/** Tournament stage that each player's client shows. */
const seen = new WeakMap<Player, number>();

function send(player: Player): void {
  const { stage, fighters, records, bets } = current(player.world);
  seen.set(player, stage);
  const { rid: own } = player.props;
  const players = fighters.flatMap(fighter => {
    const person = personById({ world: player.world }, fighter.rid);
    if (!person) return [];
    const { level, ability, upAvatarId: avatarId, icon } = person.props;
    return { ...fighter, name: person.name, level, ability, avatarId, icon };
  });
  player.client.onFighterMathInfo(
    stage,
    tierOf(player),
    players,
    records[own] ?? [],
    bets[own] ?? { orid: 0, betId: 0 },
  );
}
whenJoined(send);

answer('Player', {
  reqFighterMathInfo: send,
  reqApplyFighterMath(player) {
    const { stage, fighters } = current(player.world);
    const { rid } = player.props;
    const refusal =
      stage !== APPLY || !isOpenFor(player, tournament.funcId)
        ? 'fighter_math_apply_cycle_err'
        : fighters.some(fighter => fighter.rid === rid) && 'fighter_math_has_applied';
    if (!refusal) {
      fighters.push(enlist({ rid }));
      did(player, 'onePunch');
    }
    player.client.onApplyFighterMath(refusal ? codeOf(refusal) : 0);
  },
  reqBookmakeFighterMath(player, orid, betId) {
    const { stage, fighters, bets } = current(player.world);
    const { rid } = player.props;
    const stake = rowOf('PunchScheduleData', stage)?.consume?.[betId - 1];
    const refusal =
      stage < MATCHES || stage > FINAL || !stake || !isOpenFor(player, tournament.funcId)
        ? 'fighter_math_bookmake_cycle_err'
        : bets[rid]
          ? 'fighter_math_has_bookmake'
          : seen.get(player) !== stage
            ? 'fighter_math_round_over'
            : !fighters.some(fighter => fighter.rid === orid && fighter.isWin) &&
              'fighter_math_bookmake_orid_err';
    // The client still shows the previous round, so the server sends the current round.
    if (refusal === 'fighter_math_round_over') send(player);
    const ret = refusal ? codeOf(refusal) : pay(player, [money(stake!.type, stake!.num)]);
    if (!ret) bets[rid] = { orid, betId };
    player.client.onBookmakeFighterMath(ret, orid, betId);
  },
});
