import { Feature } from '#data/features';
import { crossBosses } from '../../content/bosses/cross';
import { mapOf } from '../../content/stages';
import { did } from '../actions';
import { type Town, townOf, visitTown } from '../cities/Town';
import { onWindow, seconds, windowOf } from '../clock';
import { fightOver } from '../competition/versus';
import type { Thing } from '../core/Audience';
import { answer, keepForAll } from '../core/area';
import type { Entity } from '../core/Entity';
import type { Character, World } from '../core/World';
import { isOpenFor } from '../functions';
import { guildOf, guildsIn, personsOf } from '../guild/guilds';
import { dropsOf } from '../items';
import { type Person, personOf } from '../people';
import { ranking } from '../rankings';
import { goHome } from '../rooms/Battle';
import { away } from '../rooms/modes';
import { sendMail } from '../social/mail';
import { codeOf, paramOf, rowOf } from '../tables';
import { money, pay } from '../wallet';
import { Prey } from './prey';

type Player = Entity<'Player'>;

const PAID = 1;
const SHOWN = 50;
const DUEL = 90;
const CROWD = 12;
const FALLS = 1;
const BRIEF = 3;
/** Seconds between two attacks by simulated players. */
const STRIKES = 5;
const terms = rowOf('CrossBossData', paramOf('CROSS_BOSS_ID'))!;
const RELIVE = terms.reliveCd!;
/** Seconds by which the client's clock may be ahead of the server's. */
const TOLERANCE = 1;

interface PartyRow {
  readonly partyId: number;
  readonly partyName: string;
  readonly hurt: number;
}
const state = keepForAll('crossBoss', () => ({
  /** False while the activity is running. */
  isOver: true,
  /** Guild ranking of the last activity. */
  last: [] as PartyRow[],
  /** Damage by guild ID. It stays with the guild when a member leaves. */
  guilds: {} as Record<number, number>,
}));
const hurts = ranking('crossBoss');
const towns = new WeakMap<World, Town>();
/**
 * Time in seconds at which each dead character can revive for free. It also applies to players who leave the city or
 * log out.
 */
const falls = new WeakMap<Character, number>();

const startOf = (world: World): number =>
  Math.floor((windowOf({ world }, Feature.CROSS_SERVER_BOSS)?.start ?? 0) / 1000);

// Guard and boss

const preys = crossBosses.map((boss, index) => {
  const { npcId, name, heroId, level, health } = boss;
  const isLast = index > 0;
  const award = isLast ? terms.showBossReward! : terms.showGuardReward!;
  const prey: Prey<'CrossBossRoom'> = new Prey<'CrossBossRoom'>({
    ...{
      key: `crossBoss${npcId}`,
      cycleId: Feature.CROSS_SERVER_BOSS,
      room: 'CrossBossRoom',
      props: { npcId },
      name,
      map: mapOf('storm'),
    },
    ...{ heroId, level, health, fallen: 'lose', award },
    killerAward: isLast ? terms.killerDropId : undefined,
    hurt(by, amount) {
      hurts.add(by, amount);
      const { guilds } = state(by);
      const { partyId } = by.props;
      if (partyId) guilds[partyId] = (guilds[partyId] ?? 0) + amount;
      towns.get(by.world)?.showHealth(npcId, prey.healthIn(by.world) / health);
    },
    felled(world) {
      const town = towns.get(world);
      // Removes the boss one second later, so that players see its empty health bar.
      town?.addOnceTimer(FALLS, () => town.beaten(boss));
      if (isLast) decide(world);
    },
    won: (_, { client }) => client.onPass([]),
    lost(player, { client }) {
      client.onFail();
      layDown(personOf(player));
    },
  });
  return { boss, prey };
});
const [guard] = preys;

onWindow(Feature.CROSS_SERVER_BOSS, {
  open(world) {
    Object.assign(state({ world }), { isOver: false, guilds: {} });
    hurts.clear({ world });
    for (const { prey } of preys) {
      // Simulated players only damage the bosses while a real player is in the city.
      prey.appear(world, false);
    }
  },
  close(world) {
    for (const { prey } of preys) prey.leave(world);
    decide(world, BRIEF);
  },
});

function partyRows(world: World): PartyRow[] {
  const { guilds } = state({ world });
  return guildsIn({ world })
    .map(({ id, name }) => ({ partyId: id, partyName: name, hurt: guilds[id] ?? 0 }))
    .filter(({ hurt }) => hurt > 0)
    .sort((a, b) => b.hurt - a.hurt);
}

/** Ends the activity: rewards the guilds, and sends all players home after `stay` seconds. */
function decide(world: World, stay = terms.exitCountdown!): void {
  const own = state({ world });
  if (own.isOver) return;
  own.isOver = true;
  own.last = partyRows(world);
  for (const [index, { partyId }] of own.last.entries()) {
    const place = index + 1;
    const range = terms.items!.find(({ startRank, endRank }) => startRank <= place && place <= endRank);
    const guild = guildsIn({ world }).find(({ id }) => id === partyId);
    if (!range || !guild) continue;
    const text = `贵帮在${terms.name}一役中伤害排名第${place}，特奉上奖励。`;
    for (const person of personsOf({ world }, guild)) {
      sendMail(person, { title: `${terms.name}帮会奖励`, text, goods: dropsOf(range.dropId) });
    }
  }
  const town = towns.get(world);
  if (!town) return;
  // Revives all players for free.
  for (const { agent } of town.figures) standUp(agent);
  // Players who know that the activity is over. Players in a fight are told when they are back in the city.
  const told = new Set<Player>();
  let isClosed = false;
  const look = () => {
    for (const player of town.players) {
      if (town.isAway(player)) continue;
      if (!told.has(player)) player.client.onCommonRet(codeOf('cross_boss_over'));
      told.add(player);
      if (isClosed) goHome(player);
    }
  };
  look();
  town.addLoopTimer(1, look);
  town.addOnceTimer(stay, () => {
    isClosed = true;
  });
}

// Death and revival

function standUp({ props }: Thing<'CityAgent'>): void {
  props.isDead = false;
  props.reliveTime = 0;
}

function layDown(person: Person): void {
  if (state(person).isOver) return;
  const town = towns.get(person.world);
  const agent = town?.figures.find(figure => figure.person.rid === person.rid)?.agent;
  const end = seconds(person) + RELIVE;
  falls.set(person.character, end);
  if (!town || !agent) return;
  agent.props.reliveTime = end;
  agent.props.isDead = true;
  if (person.isMadeUp) town.addOnceTimer(RELIVE, () => (agent.props.isDead = false));
}

// City and requests

function refusalOf(player: Player): string {
  const { world } = player;
  if (!isOpenFor(player, Feature.CROSS_SERVER_BOSS) || !windowOf(player, Feature.CROSS_SERVER_BOSS))
    return 'activity_hall_not_in_cycle';
  if ((guildOf(player)?.level ?? 0) < Number(terms.partyLevel)) return 'cross_boss_party_level_limit';
  if (state({ world }).isOver) return 'cross_boss_over';
  return (falls.get(player.character) ?? 0) > seconds(player) ? 'cross_boss_fallen' : '';
}

/** Returns 0 if the player can fight now, or an error code. */
function mayNotFight(player: Player): number {
  const { world } = player;
  const isEarly = seconds(player) < startOf(world) + terms.startCountdowns!;
  const refusal = state({ world }).isOver
    ? 'cross_boss_over'
    : isEarly
      ? 'cross_boss_activity_no_start'
      : townOf(player)?.agentOf(player)?.props.isDead && 'battle_you_die';
  return refusal ? codeOf(refusal) : 0;
}

function meet(player: Player, other: Person): number {
  const town = townOf(player)!;
  const own = personOf(player);
  const isDown = town.figures.find(({ person }) => person === other)?.agent.props.isDead;
  const ret = mayNotFight(player) || (isDown ? codeOf('battle_target_die') : 0);
  if (ret) return ret;
  fightOver(town, 'PKRoom', [[own], [other]], {
    name: '狭路相逢',
    props: { srid: own.rid, trid: other.rid },
    seconds: DUEL,
    sides: [1, 2],
    decided: isWon => layDown(isWon ? other : own),
  });
  return 0;
}

/** Lets a random simulated player damage the guard, or the boss if the guard is dead. */
function strike({ world, figures }: Town): void {
  const isOpen = !state({ world }).isOver && seconds({ world }) >= startOf(world) + terms.startCountdowns!;
  const hunters = figures.filter(({ person }) => person.isMadeUp);
  const hunter = hunters[Math.floor(Math.random() * hunters.length)];
  const target = preys.find(({ prey }) => prey.healthIn(world) > 0);
  if (isOpen && hunter) target?.prey.graze(hunter.person);
}

const rankRow = (person: Person, rank: number, hurt: number) => {
  const { name, grade, level, icon, sex, vipLevel, ability, partyId, partyName } = person.props;
  const { svrId } = person.character;
  return {
    ...{ rid: person.rid, rank, svrId, hurt },
    ...{ name, grade, level, icon: icon || sex, vipLevel, ability },
    partyId,
    partyName,
  };
};

/**
 * Adds a rank to each row of the guild ranking. `rid` is the player's ID in the row of the player's guild, and 0 in all
 * other rows.
 */
const partyRanks = ({ props, character }: Player, rows: readonly PartyRow[]) =>
  rows.map((row, index) => ({
    ...row,
    rid: row.partyId === props.partyId ? character.rid : 0,
    rank: index + 1,
    svrId: character.svrId,
  }));

answer('Player', {
  reqEnterCrossBossCity(player) {
    const { world, client } = player;
    const refusal = refusalOf(player);
    const ret = away(player) || (refusal ? codeOf(refusal) : 0);
    client.onReqEnterCrossBossCity(ret);
    if (ret) return;
    did(player, 'crossBoss');
    visitTown(player, 'crossBoss', {
      city: 'CrossBossCity',
      props: { cityId: terms.cityId, activityStartTime: startOf(world) },
      crowd: CROWD,
      npcs: preys.flatMap(({ boss, prey }) => (prey.healthIn(world) > 0 ? boss : [])),
      // A whole day, so that dead bosses don't reappear during the activity.
      respawn: 24 * 3600,
      opened(town) {
        towns.set(world, town);
        for (const { boss, prey } of preys) town.showHealth(boss.npcId, prey.healthIn(world) / boss.health);
        town.addLoopTimer(STRIKES, () => strike(town));
      },
      fight(visitor, { npcId }) {
        const found = preys.find(({ boss }) => boss.npcId === npcId)!;
        const refusal =
          found !== guard && guard.prey.healthIn(world) > 0
            ? 'cross_boss_guard_lives'
            : // The dead boss stays visible for a moment.
              found.prey.healthIn(world) <= 0 && 'battle_target_die';
        const code = mayNotFight(visitor) || (refusal ? codeOf(refusal) : 0);
        if (!code) found.prey.fight(visitor);
        return code;
      },
      meet,
    });
  },
  reliveCrossBoss(player, kind) {
    const town = towns.get(player.world);
    const agent = town === townOf(player) ? town?.agentOf(player) : undefined;
    const isDue = agent && seconds(player) >= agent.props.reliveTime - TOLERANCE;
    const ret = !agent?.props.isDead
      ? codeOf('cross_boss_standing')
      : kind === PAID
        ? pay(player, [money(terms.moneyType!, terms.money!)])
        : isDue
          ? 0
          : codeOf('cross_boss_lying');
    if (!ret && agent) {
      falls.delete(player.character);
      standUp(agent);
    }
    player.client.onReliveCrossBoss(ret);
  },
  getCrossBossPlayerRankList(player) {
    const list = hurts.list(player, SHOWN).map(({ rank, person, value }) => rankRow(person, rank, value));
    player.client.onGetCrossBossPlayerRankList(list);
  },
  getCrossBossPartyRankList: player =>
    player.client.onGetCrossBossPartyRankList(partyRanks(player, partyRows(player.world))),
  getCrossBossLastPartyRankList: player =>
    player.client.onGetCrossBossLastPartyRankList(partyRanks(player, state(player).last)),
  getCrossBossPlayerDetailInfo(player, _svrId, rid) {
    const found = hurts.list(player, SHOWN).find(({ person }) => person.rid === rid);
    const guild = partyRows(player.world).find(({ partyId }) => partyId === found?.person.props.partyId);
    const { person, rank = 0, value = 0 } = found ?? {};
    player.client.onGetCrossBossPlayerDetailInfo(
      person ? [{ ...rankRow(person, rank, value), totalHurt: guild?.hurt ?? value }] : [],
    );
  },
});
