import type { Props } from '#platform/core/remote/calls';
import type { AreaBattleData, AreaNode } from '#scene/camps/tables';
import type { Figure, Town } from '../cities/Town';
import { seconds, windowOf } from '../clock';
import type { Thing } from '../core/Audience';
import type { Entity } from '../core/Entity';
import type { Person } from '../people';
import { codeOf, rowOf } from '../tables';
import { reward } from '../wallet';
import { CAMPS, standingOf, type WarKind } from './campStandings';
import { fightOver } from './versus';

type Player = Entity<'Player'>;
type Agent = Thing<'ThreeCityAgent'>;

const [OWN_CAMP, CONTESTED] = [1, 2];
const TEAM_SIZE = 3;
/** Maximum distance between a player and the node that the player enters, in pixels. */
const NEAR = 60;
const BORDER = 4;
/** Points that a camp and each team member regularly get while they hold a node. Contested nodes give twice as many. */
const POINTS = 10;
/** Seconds until the next simulated member joins a player's team. */
const COMES = 4;
/** Seconds until a simulated member joins after the leader has expelled a member. */
const WAITS = 30;
/** Walking speed of the teams, in pixels per second. */
const PACE = 240;

interface Team {
  readonly id: number;
  /** The first member is the leader. */
  readonly members: Figure[];
  /** Members whom the leader has expelled. */
  readonly expelled: Set<Figure>;
  isFighting: boolean;
  /**
   * Time in seconds of the team's next automatic action: a simulated leader moves the team, or a simulated member joins
   * a real player's team.
   */
  next: number;
}

const propsOf = ({ agent }: Figure): Props<'ThreeCityAgent'> => (agent as unknown as Agent).props;

/** War of the three camps: teams, walks, fights and points. */
export class War {
  readonly #teams = new Map<number, Team>();
  #lastTeam = 0;
  readonly #row: AreaBattleData;

  constructor(
    readonly kind: WarKind,
    readonly town: Town,
  ) {
    this.#row = rowOf('AreaBattleData', kind.id)!;
    for (const figure of town.figures) {
      const mates = this.#teamsAt(propsOf(figure).bornNodeId).find(({ members }) => members.length < 2);
      if (mates && figure.person.rid % 3) this.#join(figure, mates);
      else this.#found(figure);
    }
    this.#tellPoints();
    town.addLoopTimer(1, () => town.world.attempt(this.#name, () => this.#onSecond()));
  }

  get #name(): string {
    return rowOf('OpenFunctionData', this.kind.funcId)!.name;
  }
  get #now(): number {
    return seconds(this.town);
  }
  /** Seconds until the war ends. */
  get #left(): number {
    return Math.floor((windowOf(this.town, this.kind.funcId)?.end ?? 0) / 1000) - this.#now;
  }
  get #standing() {
    return standingOf(this.town.world, this.kind);
  }

  figureOf(player: Player): Figure | undefined {
    return this.town.figures.find(({ person }) => person.character === player.character);
  }

  #node(id: number): AreaNode | undefined {
    return this.#row.data[id - 1];
  }

  // Teams

  teamOf(figure: Figure | undefined): Team | undefined {
    return figure && this.#teams.get(propsOf(figure).teamId);
  }

  #leads(figure: Figure): boolean {
    return this.teamOf(figure)?.members[0] === figure;
  }

  #isAtHome(figure: Figure): boolean {
    const { nodeId, bornNodeId, movingNodeId } = propsOf(figure);
    return nodeId === bornNodeId && !movingNodeId;
  }

  #found(figure: Figure): void {
    const id = ++this.#lastTeam;
    const rest = COMES + (figure.person.isMadeUp ? Math.random() * 20 : 0);
    this.#teams.set(id, {
      ...{ id, members: [], expelled: new Set() },
      ...{ isFighting: false, next: this.#now + rest },
    });
    this.#join(figure, this.#teams.get(id)!);
  }

  #join(figure: Figure, team: Team): void {
    team.members.push(figure);
    Object.assign(propsOf(figure), { teamSlotId: team.members.length, teamId: team.id });
  }

  create(figure: Figure): number {
    if (this.teamOf(figure)) return codeOf('threecity_in_team');
    if (!this.#isAtHome(figure)) return codeOf('threecity_team_create_bron');
    this.#found(figure);
    return 0;
  }

  ask(figure: Figure, teamId: number): number {
    const team = this.#teams.get(teamId);
    const leader = team?.members[0];
    if (this.teamOf(figure)) return codeOf('threecity_team_exist');
    if (!team || !leader) return codeOf('threecity_join_team_not_exist');
    if (team.members.length >= TEAM_SIZE) return codeOf('threecity_join_team_max');
    const isTogether = propsOf(leader).side === propsOf(figure).side && this.#isAtHome(leader);
    if (!isTogether || !this.#isAtHome(figure)) return codeOf('threecity_team_onlyborn_node');
    this.#join(figure, team);
    return 0;
  }

  /** Removes a player from the team, and moves the player to the starting node of the camp. */
  quit(figure: Figure): number {
    const team = this.teamOf(figure);
    if (!team) return codeOf('threecity_join_team_not_exist');
    if (team.isFighting) return codeOf('threecity_attack_is_fight');
    this.#dismiss(figure, team);
    this.#sendHome([figure]);
    return 0;
  }

  #dismiss(figure: Figure, team: Team): void {
    const wasLeader = team.members[0] === figure;
    team.members.splice(team.members.indexOf(figure), 1);
    // If the leader has left, the new leader is a real player if possible.
    if (wasLeader) team.members.sort((a, b) => Number(a.person.isMadeUp) - Number(b.person.isMadeUp));
    Object.assign(propsOf(figure), { teamId: 0, teamSlotId: 0 });
    team.members.forEach((member, index) => {
      propsOf(member).teamSlotId = index + 1;
    });
    if (!team.members.length) this.#teams.delete(team.id);
  }

  kick(figure: Figure, rid: number): number {
    const team = this.teamOf(figure);
    const other = team?.members.find(({ person }) => person.rid === rid);
    if (!team || !this.#leads(figure)) return codeOf('threecity_team_not_leader');
    if (!other || other === figure) return codeOf('threecity_team_not_pos');
    const { player } = other.person;
    const ret = this.quit(other);
    if (!ret) {
      team.expelled.add(other);
      team.next = this.#now + WAITS;
    }
    if (!ret && player) {
      this.#clientOf(player)?.onKickByLeader(figure.person.rid, team.id);
      player.client.onCommonRet(codeOf('wanted_kickout_team'));
    }
    return ret;
  }

  #clientOf(player: Player) {
    return (this.town.ownAgentOf(player) as unknown as Entity<'ThreeCityAgent'> | undefined)?.client;
  }

  /**
   * Called when a player has entered the city. Places the player on the starting node, and restores the points won
   * earlier in this war.
   */
  welcome(player: Player): void {
    const { own } = this.#standing;
    const figure = this.figureOf(player);
    if (!figure) return;
    const props = propsOf(figure);
    props.nodeId = props.bornNodeId;
    props.point = own[player.character.rid] ?? 0;
  }

  forget(player: Player): void {
    // Saves the time of the exit, because players must wait before they can enter again. Players who have lost the
    // connection can return immediately.
    if (this.town.world.sessions.has(player.session)) player.props[this.kind.quitTime] = this.#now;
    for (const team of this.#teams.values()) {
      const figure = team.members.find(({ person }) => person.character === player.character);
      if (figure) this.#dismiss(figure, team);
    }
  }

  // Walking

  #place(nodeId: number): { x: number; y: number } {
    const [x = 0, y = 0] = this.#node(nodeId)?.position ?? [];
    return { x, y };
  }

  #sendHome(figures: readonly Figure[]): void {
    for (const figure of figures) {
      const props = propsOf(figure);
      const { x, y } = this.#place(props.bornNodeId);
      Object.assign(figure, { x, y, goal: { x, y } });
      Object.assign(props, { movingNodeId: 0, nodeId: props.bornNodeId, nodeExistTime: this.#now });
      figure.agent.client.onLocation(x, y, 0, true);
    }
  }

  move(figure: Figure, nodeId: number): number {
    const team = this.teamOf(figure);
    const node = this.#node(nodeId);
    if (!node) return codeOf('threecity_attack_not_node');
    if (!team || !this.#leads(figure)) return codeOf('threecity_attack_not_leader');
    if (team.isFighting) return codeOf('threecity_attack_is_fight');
    if (!this.#mayStand(figure, nodeId)) return codeOf('threecity_camp_error');
    const { x, y } = this.#place(nodeId);
    const way = Math.max(...team.members.map(member => Math.hypot(member.x - x, member.y - y)));
    team.next = this.#now + way / PACE + 1;
    for (const member of team.members) {
      const { player } = member.person;
      Object.assign(propsOf(member), { movingNodeId: nodeId, movingNodeTime: this.#now });
      if (!player) this.town.walk(member, x, y);
      else if (member !== figure) this.#clientOf(player)?.onFollowLeader(nodeId);
    }
    return 0;
  }

  /** Returns whether a camp may enter a node. Starting nodes and `OWN_CAMP` nodes are only open to their own camp. */
  #mayStand(figure: Figure, nodeId: number): boolean {
    const { side, bornNodeId } = propsOf(figure);
    const isHome = nodeId <= CAMPS.length;
    const { attackType, camp } = this.#node(nodeId)!;
    return isHome ? nodeId === bornNodeId : attackType !== OWN_CAMP || camp === side;
  }

  // Nodes

  #teamsAt(nodeId: number): Team[] {
    return [...this.#teams.values()]
      .filter(({ members: [leader] }) => {
        const props = leader && propsOf(leader);
        return props?.nodeId === nodeId && !props.movingNodeId;
      })
      .sort((a, b) => propsOf(a.members[0]).nodeExistTime - propsOf(b.members[0]).nodeExistTime);
  }

  enter(figure: Figure, nodeId: number): number {
    const team = this.teamOf(figure);
    const node = this.#node(nodeId);
    const { nodeId: from, movingNodeId, side } = propsOf(figure);
    if (!team || !this.#leads(figure)) return codeOf('threecity_attack_not_leader');
    if (!node) return codeOf('threecity_attack_not_node');
    if (team.isFighting) return codeOf('threecity_attack_is_fight');
    if (!this.#mayStand(figure, nodeId)) return codeOf('threecity_camp_error');
    const isNear =
      this.#row.isArbitrarilyAttack || nodeId === from || this.#node(from)?.attackList?.includes(nodeId);
    if (!isNear) return codeOf('threecity_attack_not_attack');
    const { x, y } = this.#place(nodeId);
    const isThere = movingNodeId === nodeId && Math.hypot(figure.x - x, figure.y - y) <= NEAR;
    if (!isThere) return codeOf('threecity_attack_node_moving');
    const [guards, ...others] = this.#teamsAt(nodeId);
    if (node.attackType !== CONTESTED || !guards || propsOf(guards.members[0]).side === side) {
      const isFull = !!node.maxNum && !!guards && others.length + 1 >= node.maxNum;
      if (isFull) return codeOf('threecity_attack_node_maxnum');
      this.#settle(team, nodeId);
      return 0;
    }
    // The guards of a node can't be attacked while one of them is still reading the result of the last fight.
    const isAway = guards.members.some(({ person: { player } }) => player && this.town.isAway(player));
    if (guards.isFighting || isAway) return codeOf('battle_target_in_fighting');
    this.#fight(team, guards, nodeId);
    return 0;
  }

  #settle(team: Team, nodeId: number): void {
    for (const member of team.members) {
      const { x, y } = this.#place(nodeId);
      if (member.person.isMadeUp) Object.assign(member, { x, y });
      Object.assign(propsOf(member), { nodeId, nodeExistTime: this.#now, movingNodeId: 0 });
    }
    team.next = this.#now + 30 + Math.random() * 60;
  }

  #fight(team: Team, guards: Team, nodeId: number): void {
    const sideOf = ({ members: [leader] }: Team) => propsOf(leader).side;
    const sides = [sideOf(team), sideOf(guards)] as const;
    team.isFighting = guards.isFighting = true;
    const decided = (isWon: boolean) => {
      team.isFighting = guards.isFighting = false;
      const [winner, loser] = isWon ? [team, guards] : [guards, team];
      this.#sendHome(loser.members);
      loser.next = this.#now + 10 + Math.random() * 20;
      if (!isWon || !winner.members.length) return;
      // The other enemy teams also leave the node, except teams with real players. Those must be beaten in a new fight.
      const others = this.#teamsAt(nodeId).filter(each => sideOf(each) !== sideOf(winner));
      const rivals = others.filter(({ members }) => members.some(({ person }) => !person.isMadeUp));
      for (const other of others) if (!rivals.includes(other)) this.#sendHome(other.members);
      if (!rivals.length) this.#settle(winner, nodeId);
    };
    const people = [team, guards].map(({ members }) => members.map(({ person }) => person));
    if (people.flat().some(({ isMadeUp }) => !isMadeUp)) {
      fightOver(this.town, 'ThreeRoom', people as [Person[], Person[]], {
        name: this.#name,
        props: { threeId: this.kind.id },
        seconds: Math.max(1, Math.min(this.#row.battleTime ?? 120, this.#left - 1)),
        sides,
        decided,
      });
      return;
    }
    // Fights between simulated teams are decided by power and chance.
    const [strength, other] = people.map(all => all.reduce((sum, { props }) => sum + props.ability, 1));
    for (const { agent } of [...team.members, ...guards.members]) agent.props.fighting = true;
    this.town.addOnceTimer(6, () => {
      for (const { agent } of [...team.members, ...guards.members]) agent.props.fighting = false;
      decided(Math.random() < strength! / (strength! + other));
    });
  }

  // Updates once per second

  #onSecond(): void {
    const now = this.#now;
    this.#row.data.forEach((node, index) => {
      if (!node.timeDrop) return;
      for (const team of this.#teamsAt(index + 1)) {
        if (team.isFighting || now - propsOf(team.members[0]).nodeExistTime < (node.time ?? 1)) continue;
        this.#pay(team, node);
        for (const member of team.members) propsOf(member).nodeExistTime = now;
      }
    });
    for (const team of [...this.#teams.values()]) {
      const [leader] = team.members;
      if (!leader || team.isFighting || now < team.next) continue;
      if (leader.person.isMadeUp) this.#think(team);
      else this.#gather(team, leader);
    }
  }

  #pay({ members }: Team, node: AreaNode): void {
    const { points, times, own } = this.#standing;
    const { side } = propsOf(members[0]);
    const worth = node.attackType === CONTESTED ? 2 * POINTS : POINTS;
    points[side] = (points[side] ?? 0) + worth;
    times[side] = this.#now;
    for (const { person } of members) own[person.rid] = (own[person.rid] ?? 0) + worth;
    for (const member of members) {
      propsOf(member).point = own[member.person.rid];
      if (!member.person.isMadeUp) reward(member.person, node.timeDrop);
    }
    this.#tellPoints();
  }

  #tellPoints(): void {
    const props = this.town.city.props as Record<string, number>;
    const { points, times } = this.#standing;
    // The times must arrive before the points, because the client ranks the camps when it receives the points.
    for (const camp of CAMPS) props[`campPointTime${camp}`] = times[camp] ?? 0;
    queueMicrotask(() => {
      for (const camp of CAMPS) props[`campPoint${camp}`] = points[camp] ?? 0;
    });
  }

  /** Adds a simulated member to the team of a player who waits at the starting node. */
  #gather(team: Team, leader: Figure): void {
    if (team.members.length >= TEAM_SIZE || !this.#isAtHome(leader)) return;
    const { side } = propsOf(leader);
    const comrade = this.town.figures.find(figure => {
      const former = this.teamOf(figure);
      const isFree = !former?.isFighting && former?.members.every(({ person }) => person.isMadeUp) !== false;
      const isWanted = figure.person.isMadeUp && !team.expelled.has(figure);
      return isWanted && propsOf(figure).side === side && this.#isAtHome(figure) && isFree;
    });
    team.next = this.#now + COMES;
    if (!comrade) return;
    const former = this.teamOf(comrade);
    if (former) this.#dismiss(comrade, former);
    this.#join(comrade, team);
  }

  /** Lets the simulated leader of a team enter the node that the team has reached, or select the next node. */
  #think(team: Team): void {
    const leader = team.members[0];
    const { nodeId, movingNodeId } = propsOf(leader);
    team.next = this.#now + 8 + Math.random() * 20;
    // The team has reached the node to which it was walking.
    if (movingNodeId) {
      const { x, y } = this.#place(movingNodeId);
      Object.assign(leader, { x, y });
      if (this.enter(leader, movingNodeId)) this.#sendHome(team.members);
      return;
    }
    const near = this.#row.isArbitrarilyAttack
      ? this.#row.data.map((_, index) => index + 1)
      : (this.#node(nodeId)?.attackList ?? []);
    const goals = near.filter(id => id >= BORDER && id !== nodeId && this.#mayStand(leader, id));
    const goal = goals[Math.floor(Math.random() * goals.length)];
    if (goal) this.move(leader, goal);
  }
}
