import type { Calls, ClassName, Props } from '#platform/core/remote/calls';
import { asBegun, now, putsOffDay, seconds } from '../clock';
import type { Entity } from '../core/Entity';
import type { Person } from '../people';
import { codeOf } from '../tables';
import {
  Battle,
  BOSS_PLACE,
  battleOf,
  below,
  enter,
  FAILED,
  type Fight,
  goHome,
  OWN_SIDE,
  PASSED,
  PLACES,
  type RobotAgent,
  THEIR_SIDE,
} from './Battle';
import { type Leader, Team, TOUGH } from './Team';

// Fights of a single player. Each mode defines its monsters, rewards and rules:
//
//   answer('Player', {
//     challengeEverydayTower(player) {
//       const floor = nextFloor(player);
//       const ret = away(player) || (floor ? 0 : codeOf('common_have_pass'));
//       player.client.onChallengeEverydayTower(ret);
//       if (ret) return;
//       enterMode(player, 'TowerRoom', {
//         props: { towerId: floor.id },
//         name: '试炼塔', map: mapOf('moon'), level: 20, waves: [[2001, 2002], [2006]], boss: 2106, seconds: 90,
//         won(room) {
//           player.props.maxTowerId = floor.id;
//           room.client.onPass(spoils(player, dropsOf(floor.firstAward)), floor.exp);
//         },
//       });
//     },
//   });
//
// Duels have a `rival` and no monsters: `enterMode(player, 'KingRoom', { name, map, rival: person, seconds, won })`.
//
// Each fight calls exactly one of `won`, `lost` and `left`. Then the player returns to the main stage. If a fight ends
// after midnight, a victory counts for the day on which the fight started.

type Player = Entity<'Player'>;
type LocalRoom = {
  [C in ClassName]: 'onKillMonster' extends keyof Calls<C, 'client'> ? C : never;
}[ClassName];

export interface Mode<C extends LocalRoom> extends Fight<C> {
  /** Factor for the boss's health and attack. */
  readonly might?: number;
  /** Opponent of a duel. */
  readonly rival?: Leader;
  /** Copy of the player with other companions, if this mode has its own line-up. */
  readonly leader?: Leader;
  /** Allies on the player's side. If an ally is a real player, that player fights in a separate room. */
  readonly allies?: readonly Person[];
  readonly agent?: RobotAgent;
  /** Called after a victory. Gives the reward, saves the progress and notifies the room. */
  won(room: Entity<C>): void;
  /** Called after a defeat. By default, only the room is notified. */
  lost?(room: Entity<C>): void;
  /**
   * Called when the player leaves before the end. If `hasSeen` is true, the player had loaded the room, so nothing is
   * refunded.
   */
  left?(hasSeen: boolean): void;
}

const MONSTER = { baseHp: 0.4, basePa: 2.4, basePd: 0.4 };
const LEADER = { baseHp: 3, basePa: 3.6, basePd: 0.8 };

/** Maximum loading time in seconds. Then the fight starts even if the client is still loading. */
const PATIENCE = 60;
/** Seconds from the end of a fight until the player is sent to the main stage. */
const STAYS = 900;

/** Room properties for duels, in which the view doesn't scroll. */
const ARENA = { wavePosType: 1, wavePos: '["1:0:750"]' };

interface Comrade {
  readonly agent: Entity<'LSRoomAgent'>;
  readonly team: Team;
}

class ModeBattle<C extends LocalRoom> extends Battle<C> {
  #wave = 0;
  readonly #waves: (readonly number[])[];
  #idle = 0;
  readonly #allies: Comrade[] = [];
  private rival: Comrade | undefined;
  readonly #fallen = new Set<number>();
  readonly #begun: number;

  constructor(
    player: Player,
    room: C,
    private readonly mode: Mode<C>,
  ) {
    const { props, name, map, seconds, waves = [], boss, agent, rival, allies = [], leader } = mode;
    const fields = { name, roundMap: map, timeout: seconds, ...(rival && ARENA), ...props };
    super(player, room, fields as object as Partial<Props<C>>, agent);
    this.#begun = now(player);
    this.#waves = boss ? [...waves, [boss]] : [...waves];
    const strength = rival ? TOUGH : {};
    const others = rival ? [...allies, rival] : allies;
    this.begin(this.#nextGroup(), [...new Set(this.#waves.flat())], { leader, others, strength });
    for (const ally of allies) {
      this.#allies.push(this.#summon(ally, OWN_SIDE, this.#allies.length + 2));
    }
    if (rival) this.rival = this.#summon(rival, THEIR_SIDE, 1, strength);
  }

  #summon(who: Leader, side: number, teamSlotId: number, strength = {}): Comrade {
    const { session } = this.player;
    const { rid, name, sex, job, level, icon } = who.props;
    const agent = session.create('LSRoomAgent', {
      ...{ rid, name, sex, job, level, icon },
      side,
      teamSlotId,
    });
    agent.client.openScene(this.room.eid);
    const team = new Team(who, session, this.room.eid, { prid: rid, side }, strength);
    return { agent, team };
  }

  override end(): void {
    for (const { agent, team } of [...this.#allies, ...(this.rival ? [this.rival] : [])]) {
      team.end();
      this.player.session.remove(agent);
    }
    super.end();
  }

  /**
   * Called when all heroes of an agent have died. The player loses if all allies are dead, too. In a duel, the player
   * wins if the rival's heroes are dead.
   */
  override fall(agentEid: number): void {
    if (agentEid !== this.rival?.agent.eid) this.#fallen.add(agentEid);
    else this.#settle(true);
    if (this.#fallen.size > this.#allies.length) this.fail();
  }

  #nextGroup(): any[] {
    const { level = 1, boss, might = 1 } = this.mode;
    const ids = this.#waves[this.#wave++] ?? [];
    const isBoss = !!boss && this.#wave === this.#waves.length;
    const rates = isBoss
      ? { ...LEADER, baseHp: LEADER.baseHp * might, basePa: LEADER.basePa * might }
      : MONSTER;
    return this.listOf(
      'MonsterSpawn',
      ids.map((id, index) => {
        const [x, y] = PLACES[index % PLACES.length];
        return this.spawn(
          id,
          level,
          rates,
          isBoss ? BOSS_PLACE : `${x + below(50)},${y - below(30)}`,
          isBoss,
        );
      }),
    );
  }

  protected override onKilled(): void {
    if (this.monsters.size) return;
    if (this.#wave < this.#waves.length) this.common.client.refreshMonster(this.#nextGroup());
    else this.#settle(true);
  }

  override fail(): void {
    this.#settle(false);
  }

  /** Called when the player gives up. This is a defeat, so the result window opens. */
  override giveUp(): void {
    this.#settle(false);
  }

  #settle(isWon: boolean): void {
    if (!this.isPlaying) return;
    this.common.props.status = isWon ? PASSED : FAILED;
    if (isWon) asBegun(this.#begun, () => this.mode.won(this.room));
    else if (this.mode.lost) this.mode.lost(this.room);
    else this.common.client.onFail();
    this.checkLevel();
  }

  override abandon(): void {
    if (this.isPlaying) this.mode.left?.(this.isReady);
  }

  protected override onSecond(): void {
    if (this.isPlaying && (this.isReady || this.#idle > PATIENCE)) {
      this.#idle = 0;
      this.isReady = true;
      this.countTime();
    } else if (++this.#idle > STAYS && !this.isPlaying) goHome(this.player);
  }
}

// The daily reset waits until the player's fight is over.
putsOffDay(player => {
  const battle = battleOf(player);
  return battle instanceof ModeBattle && battle.isPlaying;
});

/** Returns 0 if the player can start a fight now, or an error code. */
export function away(player: Player): number {
  const battle = battleOf(player);
  const isFree = battle && !(battle instanceof ModeBattle && battle.isPlaying);
  return isFree ? 0 : codeOf('round_in_other_dungeon');
}

/**
 * Returns 0 if the player can sweep this mode now. Returns an error code while the player fights in the mode's room.
 */
export function awayFor(player: Player, room: LocalRoom): number {
  return battleOf(player)?.roomName === room ? away(player) : 0;
}

/** Returns whether the player is neither in a fight nor on a result window. */
export const hasLeft = (player: Player): boolean =>
  !away(player) && !(battleOf(player) instanceof ModeBattle);

/** Seconds for which a simulated leader doesn't start a fight after the player has returned to the main stage. */
const SETTLES = 10;

/**
 * Returns whether a team leader can start a fight with the player. The player must be on the main stage, and not fight
 * its boss.
 */
export function mayBeCalled(player: Player, settles = SETTLES): boolean {
  const battle = battleOf(player);
  return !!battle && hasLeft(player) && !battle.isAtStake && seconds(player) - battle.since >= settles;
}

export function enterMode<C extends LocalRoom>(player: Player, room: C, mode: Mode<C>): void {
  enter(player, () => new ModeBattle(player, room, mode));
}
