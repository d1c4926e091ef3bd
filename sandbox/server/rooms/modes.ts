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

// A mode that is fought in a room of the player's own: who comes, what is won, and its own rules.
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
// A duel has a `rival` in place of monsters: `enterMode(player, 'KingRoom', { name, map, rival: person, seconds, won })`.
//
// Just one of `won`, `lost` and `left` runs for a fight. Leaving, falling, the end of the time and a lost connection
// all lead back to the main stage by themselves. It counts for the day, and for the hours, in which it began.

type Player = Entity<'Player'>;
type LocalRoom = {
  [C in ClassName]: 'onKillMonster' extends keyof Calls<C, 'client'> ? C : never;
}[ClassName];

export interface Mode<C extends LocalRoom> extends Fight<C> {
  /** Of the boss, against what is usual. */
  readonly might?: number;
  /** Another player, whose heroes stand against the player's: who has felled them has won. */
  readonly rival?: Leader;
  /** Whose companions the player's are, where the mode has a line-up of its own. */
  readonly leader?: Leader;
  /** They fight beside the player; each real one of them has a room of his own. */
  readonly allies?: readonly Person[];
  readonly agent?: RobotAgent;
  /** Gives the reward, notes the progress, and tells the room. */
  won(room: Entity<C>): void;
  /** Without it the room is told, and nothing changes. */
  lost?(room: Entity<C>): void;
  /** The player has gone in the middle of it; what he hasn't seen costs him nothing. */
  left?(hasSeen: boolean): void;
}

const MONSTER = { baseHp: 0.4, basePa: 2.4, basePd: 0.4 };
const LEADER = { baseHp: 3, basePa: 3.6, basePd: 0.8 };

/** Seconds after which the fight begins for a client that still loads. */
const PATIENCE = 60;
/** And those in which a player who has won may do other things before he looks at the result. */
const STAYS = 900;

/** Duels stay where they begin. */
const ARENA = { wavePosType: 1, wavePos: '["1:0:750"]' };

interface Comrade {
  readonly agent: Entity<'LSRoomAgent'>;
  readonly team: Team;
}

class ModeBattle<C extends LocalRoom> extends Battle<C> {
  private wave = 0;
  private readonly waves: (readonly number[])[];
  private idle = 0;
  private readonly allies: Comrade[] = [];
  private rival: Comrade | undefined;
  private readonly fallen = new Set<number>();
  private readonly begun: number;

  constructor(
    player: Player,
    room: C,
    private readonly mode: Mode<C>,
  ) {
    const { props, name, map, seconds, waves = [], boss, agent, rival, leader } = mode;
    const fields = { name, roundMap: map, timeout: seconds, ...(rival && ARENA), ...props };
    super(player, room, fields as object as Partial<Props<C>>, agent);
    this.begun = now(player);
    this.waves = boss ? [...waves, [boss]] : [...waves];
    const strength = rival ? TOUGH : {};
    this.begin(this.nextGroup(), [...new Set(this.waves.flat())], [], leader, strength);
    for (const ally of mode.allies ?? []) {
      this.allies.push(this.summon(ally, OWN_SIDE, this.allies.length + 2));
    }
    if (rival) this.rival = this.summon(rival, THEIR_SIDE, 1, strength);
  }

  private summon(who: Leader, side: number, teamSlotId: number, strength = {}): Comrade {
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
    for (const { agent, team } of [...this.allies, ...(this.rival ? [this.rival] : [])]) {
      team.end();
      this.player.session.remove(agent);
    }
    super.end();
  }

  /** The others fight on. */
  override fall(agentEid: number): void {
    if (agentEid !== this.rival?.agent.eid) this.fallen.add(agentEid);
    else this.settle(true);
    if (this.fallen.size > this.allies.length) this.fail();
  }

  private nextGroup(): any[] {
    const { level = 1, boss, might = 1 } = this.mode;
    const ids = this.waves[this.wave++] ?? [];
    const isBoss = !!boss && this.wave === this.waves.length;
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
    if (this.wave < this.waves.length) this.common.client.refreshMonster(this.nextGroup());
    else this.settle(true);
  }

  override fail(): void {
    this.settle(false);
  }

  /** Who gives up has lost: he sees it, and goes. */
  override giveUp(): void {
    this.settle(false);
  }

  private settle(isWon: boolean): void {
    if (!this.isPlaying) return;
    this.common.props.status = isWon ? PASSED : FAILED;
    if (isWon) asBegun(this.begun, () => this.mode.won(this.room));
    else if (this.mode.lost) this.mode.lost(this.room);
    else this.common.client.onFail();
    this.checkLevel();
  }

  override abandon(): void {
    if (this.isPlaying) this.mode.left?.(this.isReady);
  }

  protected override onSecond(): void {
    if (this.isPlaying && (this.isReady || this.idle > PATIENCE)) {
      this.idle = 0;
      this.isReady = true;
      this.countTime();
    } else if (++this.idle > STAYS && !this.isPlaying) goHome(this.player);
  }
}

// A victory counts for the day on which the fight began.
putsOffDay(player => {
  const battle = battleOf(player);
  return battle instanceof ModeBattle && battle.isPlaying;
});

/** Why the player can't begin a fight just now: the code of a message, or 0. */
export function away(player: Player): number {
  const battle = battleOf(player);
  const isFree = battle && !(battle instanceof ModeBattle && battle.isPlaying);
  return isFree ? 0 : codeOf('round_in_other_dungeon');
}

/** The same for who sweeps: he does so beside any fight but one for the same prize. */
export function awayFor(player: Player, room: LocalRoom): number {
  return battleOf(player)?.roomName === room ? away(player) : 0;
}

/** Whether the player is in no fight of his own, nor looks at what he has won there. */
export const hasLeft = (player: Player): boolean =>
  !away(player) && !(battleOf(player) instanceof ModeBattle);

/** Seconds that he has for what he has brought home, until somebody made-up takes him along. */
const SETTLES = 10;

/** Whether others may take him along: he is on the road, and before no boss. */
export function mayBeCalled(player: Player, settles = SETTLES): boolean {
  const battle = battleOf(player);
  return !!battle && hasLeft(player) && !battle.isAtStake && seconds(player) - battle.since >= settles;
}

export function enterMode<C extends LocalRoom>(player: Player, room: C, mode: Mode<C>): void {
  enter(player, () => new ModeBattle(player, room, mode));
}
