import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { ArrayUtils } from '#platform/core/ArrayUtils';
import { classes } from '#platform/core/classes';
import { NumberUtils } from '#platform/core/NumberUtils';
import type { Props } from '#platform/core/remote/calls';
import { GameStatic } from '#ui/GameStatic';
import { UI } from '#ui/UI';
import { activityWindow } from '../cities/activityWindow';
import { RCity } from '../cities/RCity';
import { EntityTypeD } from '../EntityTypeD';
import { delist, enlist } from '../Scene';
import type { CNode } from './CNode';
import { runSpeed } from './ThreeAI';
import { TEAM_SIZE, type ThreeCityAgent } from './ThreeCityAgent';
import { ThreeMapView } from './ThreeMapView';
import type { AreaBattleData } from './tables';

/**
 * Distance between the player and the centre of the view at which the camera starts to follow, as a fraction
 * of the view's size.
 */
const FOLLOW_DISTANCE = 0.02;
const CAMPS = [1, 2, 3] as const;

export interface CampTeam {
  readonly teamId: number;
  readonly members: Map<number, ThreeCityAgent>;
  /** Members sorted by their place in the team. The first member is the leader. */
  readonly memberList: ThreeCityAgent[];
  /** Horizontal position of a waiting team, relative to the centre of the node where the team starts. */
  readonly bornRandomx: number;
  readonly bornRandomy: number;
}

export interface CampRank {
  readonly camp: number;
  point: number;
  time: number;
  rank: number;
}

/** City in which the teams of three camps fight for nodes on a map. */
export interface ThreeCity extends Props<'ThreeCity'> {}
export class ThreeCity extends RCity {
  declare mapView: ThreeMapView | undefined;
  threeCfg: Partial<AreaBattleData> = {};
  readonly cnodes = new Map<number, CNode>();
  readonly cnodeIds = new Map<number, CNode>();
  readonly cnodeList: CNode[] = [];
  readonly teams = new Map<number, CampTeam>();
  readonly teamList: CampTeam[] = [];
  rankList: CampRank[] = [];
  isFollowCamera = true;
  showingPath = false;

  override get mapClass(): typeof ThreeMapView {
    return ThreeMapView;
  }

  // Time of the activity

  override get isShowEndTime(): boolean {
    return true;
  }
  override getStartTime(): number {
    return activityWindow(this.threeCfg.activityId).start;
  }
  override getTimeout(): number {
    return activityWindow(this.threeCfg.activityId).duration;
  }

  // Life cycle

  override onCreate(): void {
    this.on_threeId();
    this.rankList = CAMPS.map(camp => ({ camp, point: 0, time: 0, rank: camp }));
    super.onCreate();
    this.updateRank();
  }

  on_threeId(): void {
    this.threeCfg = Data.getItem('AreaBattleData', this.threeId) ?? {};
  }

  override onEnteredMap(): void {
    super.onEnteredMap();
    GameStatic.activityId = this.threeCfg.activityId;
    for (const agent of this.agentList as ThreeCityAgent[]) agent.updatePelativePos();
  }

  override onDestroy(): void {
    super.onDestroy();
    UI.in.closeUI('ThreeNodeView');
    GameStatic.activityId = 0;
    for (const index of [this.cnodes, this.cnodeIds, this.teams]) index.clear();
    this.cnodeList.length = this.teamList.length = this.rankList.length = 0;
    this.threeCfg = {};
    this.showingPath = false;
    this.isFollowCamera = true;
  }

  /** Players can't win or lose the whole city, so these calls of the server have no effect. */
  onPass(): void {}
  onFail(): void {}

  // Camps

  on_campPoint1(): void {
    this.updateRank();
  }
  on_campPoint2(): void {
    this.updateRank();
  }
  on_campPoint3(): void {
    this.updateRank();
  }

  private updateRank(): void {
    const points = [this.campPoint1, this.campPoint2, this.campPoint3];
    const times = [this.campPointTime1, this.campPointTime2, this.campPointTime3];
    for (const row of this.rankList) {
      row.point = points[row.camp - 1] || 0;
      row.time = times[row.camp - 1] || 0;
    }
    this.rankList.sort((a, b) => b.point - a.point || a.time - b.time || a.camp - b.camp);
    this.rankList.forEach((row, index) => {
      row.rank = index + 1;
    });
    App.dispatch(Events.campRankingChanged);
  }

  // Nodes

  protected override createClientSprite(): void {
    super.createClientSprite();
    this.threeCfg.data?.forEach((_, index) => {
      EntityTypeD.createCNode(ConstD.getNodeExtraData(index + 1, this.$eid, this.threeId, this.cityId));
    });
    App.dispatch(Events.campNodesKnown);
  }

  addNode(node: CNode): void {
    enlist(node, this.cnodes, this.cnodeList);
    this.cnodeIds.set(node.nodeId, node);
  }

  removeNode(node: CNode): void {
    if (delist(node, this.cnodes, this.cnodeList)) this.cnodeIds.delete(node.nodeId);
  }

  getNodeById(nodeId: number): CNode | undefined {
    return this.cnodeIds.get(nodeId);
  }

  /** Unused in this project, but kept for extensions. */
  getNodeByEid(eid: number): CNode | undefined {
    return this.cnodes.get(eid);
  }

  /** Unused in this project, but kept for extensions. */
  isBornNode(nodeId: number): boolean {
    const { camp1, camp2, camp3 } = this.threeCfg;
    return [camp1, camp2, camp3].includes(nodeId);
  }

  /**
   * Returns the way between two nodes. It only contains the target, because all nodes are directly connected.
   */
  getMovePath(from: number, to: number): CNode[] | undefined {
    const target = this.getNodeById(to);
    return this.getNodeById(from) && target ? [target] : undefined;
  }

  updateNodeCollectionNum(nodeId: number): void {
    this.getNodeById(nodeId)?.guise?.updateCollectionNum();
  }

  onCollectionChange(nodeId: number): void {
    this.getNodeById(nodeId)?.guise?.onCollectionChange();
  }

  updateCollectionProgress(nodeId: number): void {
    this.getNodeById(nodeId)?.guise?.updateCollectionProgress();
  }

  // Teams

  joinTeam(agent: ThreeCityAgent, teamId: number): void {
    let team = this.teams.get(teamId);
    const isCreate = !team;
    if (!team) {
      const bornRandomx = Math.trunc(NumberUtils.rand(-100, 100));
      const bornRandomy = Math.trunc(NumberUtils.rand(-50, 50));
      team = { teamId, members: new Map(), memberList: [], bornRandomx, bornRandomy };
      this.teams.set(teamId, team);
      ArrayUtils.bisectInsert(this.teamList, team, 'teamId');
    }
    if (team.members.has(agent.$eid)) return;
    team.members.set(agent.$eid, agent);
    team.memberList.push(agent);
    this.sortTeam(teamId);
    const nowIsFull = team.memberList.length === TEAM_SIZE;
    App.dispatch(Events.campTeamJoined, { teamId, eid: agent.$eid, isCreate, nowIsFull });
  }

  quitTeam(agent: ThreeCityAgent, teamId: number): void {
    const team = this.teams.get(teamId);
    if (!team?.members.delete(agent.$eid)) return;
    const { memberList } = team;
    const oldIsFull = memberList.length === TEAM_SIZE;
    memberList.splice(memberList.indexOf(agent), 1);
    const isDisband = !memberList.length;
    if (isDisband) {
      this.teams.delete(teamId);
      this.teamList.splice(this.teamList.indexOf(team), 1);
    }
    // The former member and the rest of the team can be at different nodes.
    for (const { nodeId } of [agent, ...memberList]) this.updateNodeCollectionNum(nodeId);
    App.dispatch(Events.campTeamQuit, { teamId, eid: agent.$eid, isDisband, oldIsFull });
  }

  sortTeam(teamId: number): void {
    // A new member has no place in the team until the next update. Sorts the member last, so that the member
    // doesn't become the leader.
    const placeOf = ({ teamSlotId }: ThreeCityAgent) => teamSlotId || TEAM_SIZE + 1;
    this.teams.get(teamId)?.memberList.sort((a, b) => placeOf(a) - placeOf(b));
  }

  /** Unused in this project, but kept for extensions. */
  hasTeam(teamId: number): boolean {
    return this.teams.has(teamId);
  }

  getTeamById(teamId: number): CampTeam | undefined {
    return this.teams.get(teamId);
  }

  getTeamLeader(teamId: number): ThreeCityAgent | undefined {
    return this.teams.get(teamId)?.memberList[0];
  }

  #teamsAt(nodeId: number): CampTeam[] {
    return this.teamList.filter(({ memberList: [leader] }) => standsOn(leader, nodeId));
  }

  getTeamNumByNode(nodeId: number): number {
    return this.#teamsAt(nodeId).length;
  }

  /** Returns the teams at a node that have a free place. */
  getTeamsByNode(nodeId: number): CampTeam[] {
    return this.#teamsAt(nodeId).filter(({ memberList }) => memberList.length < TEAM_SIZE);
  }

  /** Returns the team that guards the node, which is the team that has been there for the longest time. */
  getGuardTeamByNode(nodeId: number): CampTeam | undefined {
    const since = ({ memberList }: CampTeam) => memberList[0].nodeExistTime;
    return this.#teamsAt(nodeId).reduce<CampTeam | undefined>(
      (first, team) => (first && since(first) <= since(team) ? first : team),
      undefined,
    );
  }

  updateTeamPelativePos(teamId: number): void {
    for (const agent of this.teams.get(teamId)?.memberList ?? []) agent.updatePelativePos();
  }

  updateNodeGuardPelativePos(nodeId: number): void {
    for (const agent of this.getGuardTeamByNode(nodeId)?.memberList ?? []) agent.updatePelativePos();
  }

  updateNodePelativePos(nodeId: number): void {
    for (const agent of this.agentList as ThreeCityAgent[]) {
      if (standsOn(agent, nodeId)) agent.updatePelativePos();
    }
  }

  // Path of the current walk

  showPath(): void {
    this.showingPath = true;
    this.mapView?.showPath();
  }

  updatePath(): void {
    if (this.showingPath) this.mapView?.updatePath();
  }

  hidePath(): void {
    if (!this.showingPath) return;
    this.showingPath = false;
    this.mapView?.hidePath();
  }

  // Camera. In this city, it also moves vertically.

  override initSceneLock(): void {
    this.lockLeft = 0;
    this.lockRight = this.mapWidth;
  }

  override initCameraPosition(): void {
    const { camera, master, mapHeight, offsety } = this;
    if (!camera || !master) return;
    this.#look(master.x - App.desginWidth / 2, master.y - (mapHeight - offsety) / 2);
  }

  override onCameraRender(): void {
    const { camera, master, mapWidth, lockScreen } = this;
    if (!this.isSceneOpen || !this.isFollowCamera || !master) return;
    const x = follow(camera.x, camera.width, master.x);
    const y = follow(camera.y, camera.height, master.y);
    this.#place(lockScreen ? NumberUtils.limit(x, 0, mapWidth - camera.width) : x, y);
  }

  moveCamera(dx: number, dy: number): void {
    this.changeFollowCamera(false);
    this.#look(this.camera.x + dx, this.camera.y + dy);
  }

  changeFollowCamera(flag: boolean): void {
    if (flag === this.isFollowCamera) return;
    this.isFollowCamera = flag;
    if (flag) this.initCameraPosition();
    App.dispatch(Events.campCameraChanged);
  }

  #look(x: number, y: number): void {
    this.#place(NumberUtils.limit(x, this.lockLeft, this.lockRight - App.desginWidth), y);
  }

  #place(x: number, y: number): void {
    const { offsety } = this;
    this.camera.set(x, NumberUtils.limit(y, 0, offsety), App.desginWidth, this.mapHeight - offsety);
  }
}

const standsOn = (agent: ThreeCityAgent, nodeId: number): boolean =>
  agent.nodeId === nodeId && !agent.movingNodeId;

/** Returns the next position of the camera on one axis. */
function follow(from: number, size: number, target: number): number {
  const ahead = target - (from + size / 2);
  const beyond = Math.max(0, Math.abs(ahead) - FOLLOW_DISTANCE * size);
  return from + Math.sign(ahead) * Math.min(beyond, runSpeed());
}

classes.register('ThreeCity', ThreeCity);
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.campCameraChanged]: undefined;
    [Events.campTeamJoined]: { teamId: number; eid: number; isCreate: boolean; nowIsFull: boolean };
    [Events.campTeamQuit]: { teamId: number; eid: number; isDisband: boolean; oldIsFull: boolean };
    [Events.campRankingChanged]: undefined;
    [Events.campNodesKnown]: undefined;
  }
}
