import { Feature } from '#data/features';
import { floors } from '../../content/competition/battleground';
import { mapOf } from '../../content/stages';
import { type Standing, sendHome, type Town, townOf, visitTown } from '../cities/Town';
import { dateOf, eachMonth, type Here, monthNumber, now, onWindow, seconds, windowOf } from '../clock';
import { answer, keep, keepForAll } from '../core/area';
import type { Entity } from '../core/Entity';
import type { World } from '../core/World';
import { isOpenFor } from '../functions';
import { dropsOf } from '../items';
import { everybody, type Person, personOf } from '../people';
import { awardFor, type Ranking, ranking } from '../rankings';
import { spoils } from '../rooms/Battle';
import { away, enterMode } from '../rooms/modes';
import { sendMail } from '../social/mail';
import { codeOf, paramOf, rowOf } from '../tables';
import { sendUnclaimed } from '../unclaimed';
import { reward } from '../wallet';
import { fightOver } from './versus';

type Player = Entity<'Player'>;

/** Maximum duration of a fight, in seconds. */
const LASTS = 90;
const scores = ranking('battleground');
const months = ranking('battlegroundMonth');
const SHOWN = 20;
/** Points for a won duel, as a multiple of the points for a beast. */
const DUEL_WON = 2;
/** Points for a lost duel, as a multiple of the points for a beast. */
const DUEL_LOST = 0.25;
const ladder = Object.values(paramOf('TROUBLE_B_G_POINT_LIST')!).flatMap(step => step ?? []);

/** `since`: start of the activity in which the player won the current points. */
const visits = keep('battleground', () => ({ since: 0 }));

/**
 * Floor of the battleground that each city represents. A player who gains a level stays on the same floor until the
 * next visit.
 */
const fields = new WeakMap<Town, (typeof floors)[number]>();

const floorFor = ({ props }: Pick<Person, 'props'>) => floors.findLast(({ from }) => props.level >= from)!;
const floorOf = (player: Player) => fields.get(townOf(player)!) ?? floorFor(player);

function score(person: Person, points: number): void {
  const gained = Math.round(points);
  scores.add(person, gained);
  months.add(person, gained);
  if (!person.isMadeUp) person.props.TroubledBattleGroundPoint += gained;
}

/** Clears a ranking, and sets the points that simulated players will have at the end of the activity or month. */
function beginAnew(list: Ranking, world: World, best: number): void {
  list.clear({ world });
  const crowd = everybody({ world }).filter(
    person => person.isMadeUp && person.isOnline && isOpenFor(person, Feature.TROUBLED_BATTLEGROUND),
  );
  for (const [index, person] of crowd.slice(0, SHOWN - 4).entries()) {
    const beast = floorFor(person).integralNum;
    list.add(person, beast * Math.round(best / (index + 2) / beast));
  }
}

/** Returns how much of the activity or the month has passed, from 0 to 1. */
function shareOf(here: Here, list: Ranking): number {
  if (list === months) {
    const date = dateOf(here);
    return date.getDate() / new Date(date.getFullYear(), date.getMonth() + 1, 0).getDate();
  }
  const window = windowOf(here, Feature.TROUBLED_BATTLEGROUND);
  return window ? (now(here) - window.start) / (window.end - window.start) : 1;
}

/** Returns the ranking. The points of simulated players grow with time, in steps of one beast's points. */
function standings(here: Here, list: Ranking, share = shareOf(here, list)) {
  return list
    .list(here)
    .map(({ person, value }) => {
      const beast = floorFor(person).integralNum;
      return { person, value: person.isMadeUp ? beast * Math.round((value * share) / beast) : value };
    })
    .filter(({ value }) => value > 0)
    .sort((a, b) => b.value - a.value)
    .map((each, index) => ({ rank: index + 1, ...each }));
}

const MONTH = '{linkText:OPEN_PANEL:TroubledBattleMonthRankView;#1d8a4c}本月排名{/linkText}';
const sendPrizes = (world: World, list: Ranking, awardId: number, title: string) => {
  for (const { rank, person } of standings({ world }, list, 1).slice(0, SHOWN)) {
    const award = awardFor(awardId, rank)?.award;
    const text = `少侠位列第${rank}，特奉上奖励。${MONTH}`;
    if (award) sendMail(person, { title, text, goods: dropsOf(award) });
  }
};

/** Mails the rewards that players have earned with their points, but haven't claimed during the activity. */
function endScores(world: World): void {
  for (const person of everybody({ world })) {
    if (person.isMadeUp) continue;
    const { props } = person;
    const due = ladder
      .slice(props.TroubledBattleGroundAwardTimes)
      .filter(({ point }) => point <= props.TroubledBattleGroundPoint);
    if (!due.length) continue;
    props.TroubledBattleGroundAwardTimes += due.length;
    const text = '少侠在乱战战场所得的积分奖励尚未领取，特此奉上。';
    sendUnclaimed(
      person,
      '乱战战场积分奖励',
      due.flatMap(({ drop }) => dropsOf(drop)),
      text,
    );
  }
}

onWindow(Feature.TROUBLED_BATTLEGROUND, {
  open(world) {
    beginAnew(scores, world, 260);
    for (const player of world.players) begin(player);
  },
  close(world) {
    endScores(world);
    sendPrizes(world, scores, paramOf('TRO_BAT_GRO_AWARD_ID')!, '乱战战场排名奖励');
    for (const player of world.players) {
      const town = townOf(player);
      if (!town || !fields.has(town)) continue;
      sendHome(player);
      player.client.onCommonRet(codeOf('tro_bat_gro_over'));
    }
  },
});

/** Resets a player's points and rewards for a new activity. */
function begin(player: Player): void {
  const since = windowOf(player, Feature.TROUBLED_BATTLEGROUND)?.start ?? 0;
  const visit = visits(player);
  if (!since || visit.since === since) return;
  visit.since = since;
  player.props.TroubledBattleGroundPoint = 0;
  player.props.TroubledBattleGroundAwardTimes = 0;
}

/**
 * Number of the month to which the monthly ranking belongs. Its rewards are mailed as soon as a player is online in the
 * next month.
 */
const month = keepForAll('battlegroundMonth', () => ({ number: 0 }));
eachMonth(({ world }) => {
  const state = month({ world });
  const number = monthNumber({ world });
  if (state.number === number) return;
  if (state.number) {
    sendPrizes(world, months, paramOf('TRO_BAT_GRO_MON_AWARD_ID')!, '乱战战场本月奖励');
  }
  state.number = number;
  beginAnew(months, world, 2600);
});

/** Returns the duration of a fight in seconds. No fight lasts longer than the activity. */
const secondsFor = (here: Here): number =>
  Math.max(
    1,
    Math.min(
      LASTS,
      Math.floor((windowOf(here, Feature.TROUBLED_BATTLEGROUND)?.end ?? 0) / 1000) - seconds(here) - 1,
    ),
  );

function hunt(player: Player, standing: Standing): void {
  const floor = floorOf(player);
  enterMode(player, 'TroubledBattleNpcRoom', {
    props: { npcId: standing.npcId },
    name: rowOf('NpcData', standing.npcId)!.npcName!,
    map: mapOf(floor.map),
    level: player.props.level,
    waves: [[floor.monsters[standing.npcId % 2]]],
    seconds: secondsFor(player),
    won(room) {
      score(personOf(player), floor.integralNum);
      room.client.onPass(spoils(player, dropsOf(rowOf('ChaosBattlefieldData', floor.id)!.rewardDropId)));
      townOf(player)?.beaten(standing);
    },
  });
}

function meet(player: Player, other: Person): number {
  const town = townOf(player)!;
  const me = personOf(player);
  const { integralNum } = floorOf(player);
  fightOver(town, 'TroubledBattleGroundRoom', [[me], [other]], {
    name: '乱战',
    props: { srid: me.rid, trid: other.rid },
    seconds: secondsFor(player),
    sides: [1, 2],
    decided(isWon, hasFled) {
      // Gives no points if the activity has ended during the duel.
      if (!windowOf(town, Feature.TROUBLED_BATTLEGROUND)) return;
      score(isWon ? me : other, DUEL_WON * integralNum);
      if (!hasFled) score(isWon ? other : me, DUEL_LOST * integralNum);
    },
  });
  return 0;
}

answer('Player', {
  reqEnterTroubledBattleGround(player) {
    const isOpen =
      isOpenFor(player, Feature.TROUBLED_BATTLEGROUND) && windowOf(player, Feature.TROUBLED_BATTLEGROUND);
    const ret = away(player) || (isOpen ? 0 : codeOf('tro_bat_gro_closed'));
    player.client.onEnterTroubledBattleGround(ret, 0);
    if (ret) return;
    begin(player);
    const floor = floorFor(player);
    const field = visitTown(player, `battleground ${floor.id}`, {
      city: 'TroubledBattleGroundCity',
      agent: 'TroBatGroAgent',
      props: { cityId: 310 + floor.id, troBatGroId: floor.id },
      crowd: 12,
      comes: person => isOpenFor(person, Feature.TROUBLED_BATTLEGROUND),
      npcs: floor.guards.flatMap((npcId, index) =>
        [0, 1].map(row => ({ npcId, x: 300 + 500 * row + 230 * index, y: 1150 + 110 * ((row + index) % 2) })),
      ),
      fight: hunt,
      meet,
    });
    fields.set(field, floor);
  },
  reqTroubledBattleGroundAward(player) {
    const { props, client } = player;
    const next = ladder[props.TroubledBattleGroundAwardTimes];
    const refusal = !next
      ? 'tro_bat_gro_no_reward'
      : props.TroubledBattleGroundPoint < next.point
        ? 'tro_bat_gro_short'
        : '';
    if (refusal || !next) {
      client.onTroubledBattleGroundAward(codeOf(refusal), props.TroubledBattleGroundAwardTimes);
      return;
    }
    props.TroubledBattleGroundAwardTimes++;
    reward(player, next.drop);
    client.onTroubledBattleGroundAward(0, props.TroubledBattleGroundAwardTimes);
  },
  reqTroubledBattleGroundRank(player, type) {
    const list = [scores, months][type];
    if (!list) return;
    const places = standings(player, list);
    const own = places.find(({ person }) => person.character === player.character)?.rank ?? 0;
    const rows = places.slice(0, SHOWN).map(({ rank, person, value }) => ({
      ...{ rank, name: person.name, point: value },
      ...{ icon: person.props.icon, rid: person.rid },
    }));
    player.client.onTroubledBattleGroundRank(type, own, rows);
  },
});
