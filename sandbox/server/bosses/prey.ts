import type { Props } from '#platform/core/remote/calls';
import { seconds, windowOf } from '../clock';
import { keepForAll } from '../core/area';
import type { Entity } from '../core/Entity';
import type { World } from '../core/World';
import { dropsOf } from '../items';
import { everybody, type Person } from '../people';
import { awardFor, type Place, ranking } from '../rankings';
import { OWN_SIDE } from '../rooms/Battle';
import { type Rank, SharedBattle, type SharedMode, type SharedRoom } from '../rooms/SharedBattle';
import { sendMail } from '../social/mail';
import { codeOf } from '../tables';

type Player = Entity<'Player'>;

// Bosses that all players of the server fight together. Each boss appears at fixed times. Between fights, the boss
// keeps its remaining health. When the boss dies or its time is over, the players get rewards by mail, according to
// their rank in the damage ranking.

export interface Hunt<C extends SharedRoom> {
  /** Unique key of the boss in the saved data. */
  readonly key: string;
  /** ID of the schedule that defines when the boss appears. */
  readonly cycleId: number;
  readonly room: C;
  readonly props?: Partial<Props<C>>;
  readonly name: string;
  readonly map: number;
  readonly heroId: number;
  readonly level: number;
  readonly health: number;
  readonly bossBuffs?: readonly number[];
  readonly fallen: SharedMode<C>['fallen'];
  /** Row ID in "RankAwardData" with the rewards for each rank. */
  readonly award: number;
  /** Drop group for the player who kills the boss. */
  readonly killerAward?: number;
  hurt?(by: Person, amount: number): void;
  /** Called when the boss has died. */
  felled(world: World): void;
  won(player: Player, room: Entity<C>): void;
  lost(player: Player, room: Entity<C>): void;
}

const rankOf = ({ rank, person, value }: Place): Rank => ({
  rid: person.rid,
  name: person.name,
  icon: person.props.icon,
  hurt: Math.round(value),
  allRank: rank,
});

/** Number of simulated players who attack the boss. */
const COMPANY = 6;
/** Damage that the strongest simulated player deals before the first fight, as a share of the full health. */
const FIRST_WOUNDS = 0.02;

/**
 * Seconds until simulated players have dealt the damage `FIRST_WOUNDS` once more. Applies while no real player is
 * fighting.
 */
const AGAIN = 900;
/** Share of the full health at which simulated players stop attacking while no real player is fighting. */
const LEFT = 0.4;

/** Seconds from leaving the room until the message about the mailed reward. */
const BACK = 3;

interface Wounds {
  hp: number;
  isPaid: boolean;
  since: number;
  /**
   * Time in seconds up to which the simulated players' damage was applied. 0 if they only fight together with real
   * players.
   */
  struck?: number;
}
const wounds = keepForAll('prey', (): Record<string, Wounds> => ({}));
const hunters = (world: World) =>
  everybody({ world }).filter(({ isMadeUp, isOnline }) => isMadeUp && isOnline);

export class Prey<C extends SharedRoom = SharedRoom> {
  readonly ranking;
  readonly #battles = new WeakMap<World, SharedBattle<C>>();
  /** Players who get a message about their mailed reward when they leave the room. */
  readonly #winners = new Set<Player>();

  constructor(private readonly hunt: Hunt<C>) {
    this.ranking = ranking(hunt.key);
  }

  #stateOf(world: World) {
    return (wounds({ world })[this.hunt.key] ??= { hp: 0, isPaid: true, since: 0 });
  }

  healthIn(world: World): number {
    this.#goOn(world);
    return this.#stateOf(world).hp;
  }

  /** Applies the damage that simulated players have dealt since the last call. */
  #goOn(world: World): void {
    const state = this.#stateOf(world);
    const lasts = seconds({ world }) - (state.struck || Number.POSITIVE_INFINITY);
    const isHunted = !state.isPaid && state.hp > LEFT * this.fullHealth && !this.#battles.has(world);
    if (lasts < 1 || !isHunted) return;
    state.struck = seconds({ world });
    const company = hunters(world).slice(0, COMPANY);
    for (let left = lasts; left > 0 && state.hp > LEFT * this.fullHealth; left -= AGAIN) {
      for (const [index, person] of company.entries()) {
        const wound = Math.round((Math.min(1, left / AGAIN) * this.fullHealth * FIRST_WOUNDS) / (index + 1));
        this.ranking.add(person, wound);
        state.hp -= wound;
      }
    }
  }

  /** Returns the time in seconds at which the boss last appeared. */
  sinceIn(world: World): number {
    return this.#stateOf(world).since;
  }

  get fullHealth(): number {
    return this.hunt.health;
  }

  /**
   * Returns the start and end of the current period in which the boss appears, in seconds. Both are 0 outside such a
   * period.
   */
  #hoursIn(world: World): { since: number; end: number } {
    const { start = 0, end = 0 } = windowOf({ world }, this.hunt.cycleId) ?? {};
    return { since: Math.floor(start / 1000), end: Math.floor(end / 1000) };
  }

  /**
   * Restores the boss's health, and clears the ranking. If `isReached` is true, simulated players attack the boss even
   * without real players.
   */
  appear(world: World, isReached = true): void {
    const state = this.#stateOf(world);
    this.ranking.clear({ world });
    const { since } = this.#hoursIn(world);
    // The first player may log in long after the boss has appeared. Simulated players have attacked since its
    // appearance.
    const struck = isReached ? since : 0;
    Object.assign(state, { hp: this.fullHealth, isPaid: false, since, struck });
    const first = isReached ? hunters(world).slice(0, COMPANY) : [];
    for (const [index, person] of first.entries()) {
      const wound = Math.round((this.fullHealth * FIRST_WOUNDS) / (index + 1));
      this.ranking.add(person, wound);
      state.hp -= wound;
    }
  }

  /** Removes the boss when its time is over, and mails the rewards. */
  leave(world: World): void {
    // Players in the room see a defeat. The message says that they still get their rewards by mail.
    for (const { client } of this.#placed(world)) client.onCommonRet(codeOf('hunt_over'));
    this.#battles.get(world)?.part();
    this.#pay(world);
  }

  /** Returns the players in the current fight who have damaged the boss. */
  #placed(world: World): Player[] {
    return (this.#battles.get(world)?.players ?? []).filter(player => this.ranking.placeOf(player));
  }

  #pay(world: World, killer?: Person): void {
    const state = this.#stateOf(world);
    if (state.isPaid) return;
    state.isPaid = true;
    const { name, award, killerAward } = this.hunt;
    for (const { rank, person } of this.ranking.list({ world }, Number.POSITIVE_INFINITY)) {
      const range = awardFor(award, rank);
      if (!range) continue;
      const text = `讨伐${name}，少侠伤害排名第${rank}，特奉上奖励。`;
      sendMail(person, { title: `${name}讨伐奖励`, text, goods: dropsOf(range.award) });
    }
    if (!killer || !killerAward) return;
    const text = `少侠给了${name}最后一击，威震江湖！`;
    sendMail(killer, { title: `${name}击杀奖励`, text, goods: dropsOf(killerAward) });
  }

  /** Lets a simulated player damage the boss while no fight is running. The boss can't die from this damage. */
  graze(by: Person): void {
    const state = this.#stateOf(by.world);
    const wound = Math.round(Math.min((this.fullHealth * FIRST_WOUNDS) / 20, state.hp / 2));
    if (this.#battles.has(by.world) || wound < 1) return;
    state.hp -= wound;
    this.ranking.add(by, wound);
    this.hunt.hurt?.(by, wound);
  }

  /**
   * Adds the player to the current fight, or starts a new one. `giveBack` is called if the challenge must be refunded.
   */
  fight(player: Player, giveBack?: () => void): void {
    const { world } = player;
    let battle = this.#battles.get(world);
    // A finished fight exists until the last player has closed the result. Other players can't join it.
    if (!battle?.isPlaying) {
      this.#battles.set(world, (battle = this.#begin(world)));
      for (const person of hunters(world).slice(0, COMPANY)) battle.join(person);
    }
    battle.join(player, OWN_SIDE, undefined, 0, giveBack);
  }

  #begin(world: World): SharedBattle<C> {
    this.#goOn(world);
    const { hunt } = this;
    const state = this.#stateOf(world);
    const battle: SharedBattle<C> = new SharedBattle(world, hunt.room, {
      // The client calculates the remaining time from `startTime`.
      props: { ...hunt.props, startTime: state.since } as object as Partial<Props<C>>,
      name: hunt.name,
      map: hunt.map,
      level: hunt.level,
      boss: hunt.heroId,
      health: { left: state.hp, full: this.fullHealth },
      bossBuffs: hunt.bossBuffs,
      fallen: hunt.fallen,
      // The time limit is one second later than the end of the boss's period, because `leave` ends the fight.
      seconds: this.#hoursIn(world).end - seconds({ world }) + 1,
      ranks: () => this.ranking.list({ world }).map(rankOf),
      hurt: (by, amount, left) => {
        state.hp = left;
        this.ranking.add(by, amount);
        hunt.hurt?.(by, amount);
        if (left > 0) return;
        for (const player of this.#placed(world)) this.#winners.add(player);
        this.#pay(world, by);
        hunt.felled(world);
      },
      won: (player, room) => hunt.won(player, room),
      lost: (player, room) => hunt.lost(player, room),
      gone: player => {
        if (!this.#winners.delete(player)) return;
        player.addOnceTimer(BACK, () => player.client.onCommonRet(codeOf('hunt_won')));
      },
      ended: () => {
        if (this.#battles.get(world) !== battle) return;
        this.#battles.delete(world);
        if (state.struck) state.struck = seconds({ world });
      },
    });
    return battle;
  }
}
