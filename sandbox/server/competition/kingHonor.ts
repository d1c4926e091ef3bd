import { Feature } from '#data/features';
import { season } from '../../content/competition/kingHonor';
import { mapOf } from '../../content/stages';
import { did } from '../actions';
import { beginOf, eachDay, now, onWindow, seconds, weekStart, windowOf } from '../clock';
import { periStars } from '../companions/peris';
import { petStars } from '../companions/pets';
import { soldierStars } from '../companions/soldiers';
import { stoicLevel } from '../companions/stoics';
import { mayFightAs } from '../companions/warSpirits';
import { answer, keep, keepForAll, whenJoined, whenLeft } from '../core/area';
import type { Entity } from '../core/Entity';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import { alike, everybody, onSimulatedPlayer, type Person, personOf, profileOf, soFar } from '../people';
import { awardFor, type Place, ranking } from '../rankings';
import { spoils } from '../rooms/Battle';
import { away, enterMode } from '../rooms/modes';
import { SharedBattle } from '../rooms/SharedBattle';
import { type Leader, whenRenewed, withChoices } from '../rooms/Team';
import { sendMail } from '../social/mail';
import { codeOf, paramOf, rowsOf } from '../tables';
import { sendUnclaimed } from '../unclaimed';
import { reward } from '../wallet';

type Player = Entity<'Player'>;
/** IDs of the soldier, war spirit, pet, peri and stoic, then the level whose look the stoic has. */
type LineUp = [number, number, number, number, number, number];

const CHALLENGES = 5;
const SECONDS = 120;
/** Seconds for which both players see the line-ups before the fight. */
const GREETING = 2;
const SHOWN_RANKS = 50;
const WON = 20;
const LOST = -10;
/** Minimum level of simulated opponents. */
const LOWEST = 30;

const kept = keep('kingHonor', () => ({
  lineUp: undefined as LineUp | undefined,
  ...{ score: 0, wins: 0, since: 0, battles: 0, awarded: 0 },
}));
/** `since`: start of the season, in seconds. */
const thisSeason = keepForAll('kingHonorSeason', world => ({ since: weekStart({ world }) }));
whenJoined(player => void thisSeason(player));

/** Number of duels that each simulated player wins in a week. */
const zeal = new WeakMap<Person, number>();
onSimulatedPlayer((person, chance) => {
  const { level } = person.props;
  if (level >= LOWEST) zeal.set(person, 1 + Math.round((level / 4) * chance.range(0.5, 1)));
});

// Ranking

/** Returns a person's results. The results of simulated players grow with time. */
function resultsOf(person: Person) {
  const own = kept(person);
  const { since } = thisSeason(person);
  const wins = soFar(person, zeal.get(person) ?? 0, since);
  return {
    score: Math.max(0, own.score + WON * wins),
    winTimes: own.wins + wins,
    time: own.since || since,
    battleTimes: own.battles,
    awardTimes: own.awarded,
  };
}

const scores = ranking('kingHonor', person => resultsOf(person).score);

const recordOf = (person: Person, rank: number) => ({ rank, name: person.name, ...resultsOf(person) });

function sendRanks(player: Player): void {
  const list = scores.list(player, SHOWN_RANKS).map(({ person, rank }) => recordOf(person, rank));
  player.client.onKingHonorRank(recordOf(personOf(player), scores.placeOf(player)), list);
}

onWindow(season.cycle, {
  close(world) {
    for (const place of scores.list({ world })) pay(place);
    for (const person of everybody({ world })) {
      const own = kept(person);
      if (!person.isMadeUp) sendAwards(person);
      const score = person.isMadeUp ? 0 : Math.floor(own.score / 2);
      Object.assign(own, { score, wins: 0, battles: 0, awarded: 0 });
    }
    thisSeason({ world }).since = beginOf({ world }, season.cycle);
    for (const player of world.players) sendRanks(player);
  },
});

/** Mails the unclaimed rewards that a player has earned by the number of battles. */
function sendAwards(person: Person): void {
  const { battles, awarded } = kept(person);
  const goods = Object.values(paramOf('KING_HONOR_TIMES_AWARD')!)
    .filter(({ times }) => times > awarded && times <= battles)
    .flatMap(({ dropId }) => dropsOf(dropId));
  const text = '少侠上赛季的参战奖励尚未领取，特此奉上。';
  sendUnclaimed(person, '王者荣誉参战奖励', goods, text);
}

function pay({ rank, person }: Place): void {
  const row = awardFor(season.awards, rank);
  if (!row) return;
  const goods = [...dropsOf(row.award), ...dropsOf(row.allAward)];
  sendMail(person, { title: '王者荣誉赛季奖励', text: `少侠本赛季名列第${rank}，特奉上奖励。`, goods });
}

// Line-up

/**
 * Returns whether the player may use all companions of a line-up. The player must own each companion, or the game must
 * lend it in the current period.
 */
function isAllowed(player: Player, [soldier, warSpirit, pet, peri, stoic, look]: LineUp): boolean {
  const free = rowsOf('GloryKingsData').find(({ cycleId }) => windowOf(player, cycleId));
  const has = (id: number, lent: number[] | undefined, isOwn: boolean) =>
    !id || isOwn || !!lent?.includes(id);
  const highest = Math.max(
    stoicLevel(player, stoic),
    free?.freeArmorGuiseId?.includes(stoic) ? free.freeArmorLv! : 0,
  );
  return (
    has(soldier, free?.freeSoliderId, soldierStars(player, soldier) !== undefined) &&
    has(warSpirit, free?.freeWarSpiritId, mayFightAs(player, warSpirit)) &&
    has(pet, free?.freePetId, petStars(player, pet) !== undefined) &&
    has(peri, free?.freeSpiritId, periStars(player, peri) !== undefined) &&
    (!stoic || (look >= 0 && look <= highest))
  );
}

/** Returns the saved line-up. Empty slots are filled with the companions that are currently in battle. */
function lineUpOf(leader: Leader): LineUp {
  const { upSoldierId, battleWarSpiritId, upPetId, upPeriId, upStoicId } = leader.props;
  const [soldier, warSpirit, pet, peri, stoic, look] = kept(leader).lineUp ?? [0, 0, 0, 0, 0, 0];
  return [
    soldier || upSoldierId,
    warSpirit || battleWarSpiritId,
    pet || upPetId,
    peri || upPeriId,
    ...(stoic ? ([stoic, look] as const) : ([upStoicId, upStoicId ? 1 : 0] as const)),
  ];
}

/** Saves a line-up. Returns 0, or an error code if the line-up isn't allowed. */
function setLineUp(player: Player, lineUp: LineUp): number {
  if (!isAllowed(player, lineUp)) return codeOf('king_honor_locked_member');
  kept(player).lineUp = lineUp;
  return 0;
}

/** Returns whether all five slots of a line-up are filled. */
const isWhole = (lineUp: LineUp): boolean => lineUp.slice(0, 5).every(id => id > 0);

function fightersOf(player: Player, lineUp = lineUpOf(player)) {
  const [upSoldierId, battleWarSpiritId, upPetId, upPeriId, upStoicId, look] = lineUp;
  return withChoices(player, { upSoldierId, battleWarSpiritId, upPetId, upPeriId, upStoicId }, look);
}

// Sends the line-up. The client must already know the companions, because it checks the line-up against them.
const tellLineUp = (player: Player) => player.client.onLoadKingHonor(...lineUpOf(player));
whenJoined(tellLineUp, 4);
// Sends the line-up again when the player's companions change, because a new companion may fill an empty slot.
whenRenewed(player => {
  const { lineUp } = kept(player);
  if (!lineUp || !isWhole(lineUp)) tellLineUp(player);
});
eachDay(({ props }) => {
  props.kingHonorTimes = CHALLENGES;
});

// Matches and requests

/** Players who wait for an opponent, with the time at which they joined the queue. */
const waiting = new Map<Player, number>();
/** Milliseconds after which a player who hasn't asked for a simulated opponent is removed from the queue. */
const PATIENCE = 35_000;
const pairs = new Map<Player, Player | Person>();
/** Line-up with which each player has joined the queue. The fight uses it even if its companions are no longer lent. */
const entered = new WeakMap<Player, LineUp>();

function tellOpponent(player: Player, other: Person): void {
  const { name, icon, upAvatarId: avatarId } = other.props;
  const [soliderId, warSpiritId, petId, spiritId, armorGuiseId, btLv] =
    (other.player && entered.get(other.player)) ?? lineUpOf(other);
  const btImgId = other.isMadeUp ? profileOf(other).stoic.imgId : btLv;
  player.client.onKingHonorMatchingEnd({
    ...{ name, icon, avatarId, soliderId, warSpiritId, petId, spiritId, armorGuiseId, btImgId },
  });
}

function pair(player: Player, other: Player | Person): void {
  waiting.delete(player);
  pairs.set(player, other);
  tellOpponent(player, 'client' in other ? personOf(other) : other);
}

function part(player: Player): void {
  waiting.delete(player);
  const other = pairs.get(player);
  pairs.delete(player);
  if (!other || !('client' in other)) return;
  pairs.delete(other);
  other.client.onKingHonorPlayerOffline(player.props.rid);
}
whenLeft(part);

/** Subtracts challenges from the player's remaining ones. A negative `num` refunds them. */
function count(player: Player, num = 1): void {
  const { props } = player;
  props.kingHonorTimes -= num;
  props.kingHonorTotalTimes += num;
  kept(player).battles += num;
  if (num > 0) did(player, 'kingHonor');
}

function note(person: Person, isWon: boolean): void {
  const own = kept(person);
  own.score = Math.max(0, own.score + (isWon ? WON : LOST));
  own.since = seconds(person);
  if (isWon) own.wins++;
}

function duel(one: Player, other: Player): void {
  if (pairs.get(one) !== other) return;
  // One of the two players can't fight now, for example because another fight has started.
  if (away(one) || away(other)) {
    for (const player of [one, other]) part(player);
    one.client.onKingHonorPlayerOffline(other.props.rid);
    return;
  }
  const end = (player: Player, isWon: boolean) => note(personOf(player), isWon);
  const battle = new SharedBattle(one.world, 'KingHonorRoom', {
    props: { srid: one.props.rid, trid: other.props.rid, camp1side: 1, camp2side: 2 },
    name: '王者对决',
    map: mapOf('sunset'),
    seconds: SECONDS,
    isTeam: true,
    won(player, { client }) {
      end(player, true);
      // The result window of this room shows no rewards, so a separate message shows them.
      reward(player, dropsOf(season.victory));
      client.onPass([]);
    },
    lost(player, { client }) {
      end(player, false);
      client.onFail();
    },
    left(player, hasSeen) {
      if (hasSeen) end(player, false);
      else count(player, -1);
    },
  });
  for (const [index, player] of [one, other].entries()) {
    pairs.delete(player);
    count(player);
    battle.join(player, index + 1, fightersOf(player, entered.get(player)));
  }
}

function fightRobot(player: Player, other: Person, isPractice: boolean): void {
  const lineUp = isPractice ? undefined : entered.get(player);
  const note = (isWon: boolean) => !isPractice && noteBoth(player, other, isWon);
  enterMode(player, 'KingHonorRobRoom', {
    props: { isPractice },
    agent: 'KingHonRobRoomAgent',
    name: isPractice ? '练习' : '王者对决',
    map: mapOf('sunset'),
    rival: other,
    leader: fightersOf(player, lineUp),
    seconds: SECONDS,
    won({ client }) {
      note(true);
      client.onPass(isPractice ? [] : spoils(player, dropsOf(season.victory)));
    },
    lost({ client }) {
      note(false);
      client.onFail();
    },
    left(hasSeen) {
      if (hasSeen) note(false);
      else if (!isPractice) count(player, -1);
    },
  });
}

function noteBoth(player: Player, other: Person, isWon: boolean): void {
  note(personOf(player), isWon);
  note(other, !isWon);
}

/** Returns a simulated player of similar power. */
function robotFor(player: Player): Person {
  const suitable = everybody(player).filter(({ isMadeUp, props }) => isMadeUp && props.level >= LOWEST);
  return alike(suitable, player.props.ability)[Math.floor(5 * Math.random())];
}

answer('Player', {
  reqKingHonorRank: sendRanks,
  reqUpdateKingHonor(player, ...lineUp) {
    const ret = setLineUp(player, lineUp);
    player.client.onUpdateKingHonor(ret, ...lineUpOf(player));
  },
  reqApplyKingHonor(player, ...lineUp) {
    const refusal =
      !isOpenFor(player, Feature.KING_HONOR) || !windowOf(player, paramOf('KING_HONOR_CYCLE_ID')!)
        ? 'activity_hall_not_in_cycle'
        : player.props.kingHonorTimes > 0
          ? ''
          : 'common_chal_times_not_enough';
    const ret =
      away(player) ||
      (refusal ? codeOf(refusal) : setLineUp(player, lineUp)) ||
      (isWhole(lineUpOf(player)) ? 0 : codeOf('king_honor_no_enough_member'));
    player.client.onApplyKingHonor(ret, ...lineUpOf(player));
    if (ret || pairs.has(player)) return;
    entered.set(player, lineUpOf(player));
    for (const [each, since] of waiting)
      if (away(each) || now(each) - since >= PATIENCE) waiting.delete(each);
    const other = [...waiting.keys()].find(each => each !== player && each.world === player.world);
    if (!other) return void waiting.set(player, now(player));
    pair(player, other);
    pair(other, player);
    player.addOnceTimer(GREETING, () => duel(player, other));
  },
  reqKingHonorRobet(player) {
    if (!waiting.has(player)) return;
    const other = robotFor(player);
    pair(player, other);
    player.addOnceTimer(GREETING, () => {
      if (pairs.get(player) !== other) return;
      pairs.delete(player);
      if (away(player)) return player.client.onKingHonorPlayerOffline(other.rid);
      count(player);
      fightRobot(player, other, false);
    });
  },
  reqKingHonorPractice(player, ...lineUp) {
    const refusal =
      isWhole(lineUp) && isOpenFor(player, Feature.KING_HONOR) ? 0 : codeOf('king_honor_no_enough_member');
    const ret = away(player) || refusal || setLineUp(player, lineUp);
    player.client.onKingHonorPractice(ret, ...lineUpOf(player));
    if (ret) return;
    player.props.kingHonorPracticeTimes++;
    fightRobot(player, robotFor(player), true);
  },
  reqKingHonorTimesAward(player, step) {
    const own = kept(player);
    const steps = paramOf('KING_HONOR_TIMES_AWARD')!;
    const { times, dropId } = steps[step] ?? {};
    const isNext = (steps[step - 1]?.times ?? 0) === own.awarded;
    if (!times || !isNext || own.battles < times) {
      return player.client.onKingHonorTimesAward(codeOf('king_honor_award_taken'), step, 0);
    }
    own.awarded = times;
    reward(player, dropId);
    player.client.onKingHonorTimesAward(0, step, times);
  },
});
