import { TimerOwner } from '#platform/core/entity/TimerOwner';
import type { Struct } from '#platform/core/remote/calls';
import { mapOf } from '../../content/stages';
import { Audience, type Thing } from '../core/Audience';
import { answer, whenLeft } from '../core/area';
import type { Entity } from '../core/Entity';
import type { Session } from '../core/Session';
import { command } from '../developer';
import { rowOf } from '../tables';
import { below, FAILED, goHome, leave, PASSED, PLAYING, whenLeaving } from './Battle';
import { figuresOf, Team, TOUGH } from './Team';

// Duel of two players in lockstep: the server sends numbered steps and the players' commands, and both clients
// calculate the same fight from them.

type Player = Entity<'Player'>;

/** Duration of one step of the duel in milliseconds. */
const STEP = 41;
/** Seconds to wait for the second client's report of an event. */
const PATIENCE = 5;
/** Seconds from the result until players who are still in the room are sent to the main stage. */
const LINGER = 20;

/** Types of commands. */
const [READY, GUISE, SKILL, TRANS, TRANS_BEGIN, TRANS_END] = [1, 2, 3, 4, 5, 6];

/** Start positions of both sides. The hero stands in front, the soldier behind. */
const BORN_POINTS = JSON.stringify(
  [180, 570].map((x, direction) => [
    { direction, x, y: 1195 },
    { direction, x: x + (direction ? 80 : -80), y: 1145 },
  ]),
);

const duels = new Map<Player, Duel>();

class Duel extends TimerOwner {
  readonly #audience: Audience;
  readonly #room: Thing<'FRoom'>;
  readonly #agents: Thing<'FRoomAgent'>[];
  readonly #teams: Team[];
  #commands: object[] = [];
  #steps = 0;
  /** Clients' reports of events, such as a death, by event name. */
  readonly #reports = new Map<
    string,
    {
      /** Number of times that the event was applied. */
      settled: number;
      /** Number of times that each client has reported the event. */
      by: Map<Session, number>;
    }
  >();
  #winner: Player | undefined;

  constructor(private readonly players: readonly Player[]) {
    super();
    this.#audience = new Audience(players.map(({ session }) => session));
    this.#room = this.#audience.create('FRoom', {
      name: '切磋',
      seed: 1 + below(200_000),
      status: PLAYING,
      roundMap: mapOf('moon'),
      wavePosType: 1,
      wavePos: '["1:0:750"]',
      wave: 1,
      bornPoint: BORN_POINTS,
      masterrid: players[0].props.rid,
      camp1side: 1,
      camp2side: 2,
    });
    const { eid } = this.#room;
    this.#agents = players.map(({ props: { rid, name, sex, job, level, icon } }, index) => {
      const agent = this.#audience.create('FRoomAgent', {
        ...{ rid, name, sex, job, level, icon },
        side: index + 1,
        teamSlotId: 1,
      });
      agent.client.enterScene(eid);
      return agent;
    });
    this.#room.client.onEnterMap([], figuresOf(players));
    this.#teams = players.map(
      (player, index) =>
        new Team(player, this.#audience, eid, { prid: player.props.rid, side: index + 1 }, TOUGH),
    );
    this.addLoopTimer(STEP / 1000, () => this.#step());
  }

  #step(): void {
    const commands = this.#commands.length ? JSON.stringify(this.#commands) : '';
    this.#commands = [];
    this.#room.client.onUpdateStep(++this.#steps, STEP, commands);
  }

  get #present(): readonly Player[] {
    return this.players.filter(player => duels.get(player) === this);
  }

  /** Applies an event when both clients have reported it, or 5 seconds after the first report. */
  #agree(session: Session, what: string, then: () => void): void {
    let report = this.#reports.get(what);
    if (!report) this.#reports.set(what, (report = { settled: 0, by: new Map() }));
    const { by } = report;
    const count = (by.get(session) ?? 0) + 1;
    by.set(session, count);
    const settle = () => {
      if (report.settled >= count) return;
      report.settled = count;
      then();
    };
    if (this.#present.every(player => (by.get(player.session) ?? 0) >= count)) settle();
    else this.addOnceTimer(PATIENCE, settle);
  }

  loaded(session: Session, type: number, eid = 0): void {
    this.#agree(session, `${type} ${eid}`, () =>
      this.#commands.push({ type, eid, ...(type === GUISE && { isValid: true }) }),
    );
  }

  /** Adds a command for a unit, if the unit belongs to the player. */
  ask(player: Player, type: number, eid: number, skillId = 0): void {
    if (this.#teams[this.players.indexOf(player)].has(eid)) this.#commands.push({ type, eid, skillId });
  }

  fallen(session: Session, rid: number): void {
    const loser = this.players.find(({ props }) => props.rid === rid);
    if (loser) this.#agree(session, `fallen ${rid}`, () => this.#decide(loser));
  }

  showProgress(session: Session, percent: number): void {
    const own = this.#agents[this.players.findIndex(player => player.session === session)];
    own.props.progress = Math.max(0, Math.min(100, percent));
    const list: Struct<'LoadProgress'>[] = session.world.schema.newArray('LoadProgress');
    list.push(...this.#agents.map(({ props: { rid, progress } }) => ({ rid, progress, leaderFlag: 0 })));
    this.#room.client.onLoadProgress(list);
  }

  #decide(loser: Player): void {
    if (this.#winner) return;
    this.#winner = this.players.find(player => player !== loser)!;
    for (const player of this.#present) {
      const room = this.#audience.copyFor(this.#room, player.session)!;
      room.props.status = player === loser ? FAILED : PASSED;
      if (player === loser) room.client.onFail();
      else room.client.onPass([]);
    }
    this.addOnceTimer(LINGER, () => this.#present.forEach(goHome));
  }

  /** Removes a player who has entered another place. If the duel is still running, the player loses it. */
  leave(player: Player): void {
    duels.delete(player);
    this.#decide(player);
    this.#audience.dismiss(player.session);
    if (!this.#present.length) this.endTimers();
  }
}

export function begin(players: readonly Player[]): void {
  const duel = new Duel(players);
  for (const player of players) {
    duels.set(player, duel);
    leave(player);
  }
}

/** Starts a duel between the player and any other connected player. */
command('debug_duel', player => {
  const other = player.world.players.find(each => each !== player && !duels.has(each));
  if (!other || duels.has(player)) return false;
  begin([player, other]);
});

whenLeaving(player => duels.get(player)?.leave(player));
whenLeft(player => duels.get(player)?.leave(player));

const fight = (entity: Entity, then: (duel: Duel, player: Player) => void): void => {
  const { player } = entity.session;
  const duel = player && duels.get(player);
  if (duel) then(duel, player);
};

answer('FRoomAgent', {
  ready() {},
  setProgress: (agent, percent) => fight(agent, duel => duel.showProgress(agent.session, percent)),
  sendMapReady: agent => fight(agent, duel => duel.loaded(agent.session, READY)),
  sendGuiseReady: (agent, eid) => fight(agent, duel => duel.loaded(agent.session, GUISE, eid)),
  sendTransBegin: (agent, eid) => fight(agent, duel => duel.loaded(agent.session, TRANS_BEGIN, eid)),
  sendTransEnd: (agent, eid) => fight(agent, duel => duel.loaded(agent.session, TRANS_END, eid)),
  heroDie: (agent, rid) => fight(agent, duel => duel.fallen(agent.session, rid)),
  quit: ({ session }) => session.player && goHome(session.player),
  giveUp: ({ session }) => session.player && goHome(session.player),
});

answer('Role', {
  sendUseSkill: (unit, skillId) => fight(unit, (duel, player) => duel.ask(player, SKILL, unit.eid, skillId)),
});

answer('Avatar', {
  synTrans(avatar) {
    if (rowOf('WarSpirit', avatar.props.transId)) {
      fight(avatar, (duel, player) => duel.ask(player, TRANS, avatar.eid));
    }
  },
});
