import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { tellRefusal } from '#framework/prompts/refusals';
import { App } from '#platform/core/App';
import { classes, type Of } from '#platform/core/classes';
import type { Props } from '#platform/core/remote/calls';
import type { Remote } from '#platform/core/remote/Mailbox';
import { UI } from '#ui/UI';
import { RCityAgent } from '../agents/CityAgent';
import type { BaseGuise } from '../BaseGuise';
import type { Goal } from '../cities/NormalAI';
import { SceneManager } from '../SceneManager';
import { CNode } from './CNode';
import { ThreeAI } from './ThreeAI';
import type { ThreeCity } from './ThreeCity';

export const LEADER = 1;
export const TEAM_SIZE = 3;
const NODE_VIEW = 'ThreeNodeView';
/** `attackType` of nodes that only the players of one camp can enter. */
const OWN_CAMP = 1;

/**
 * Player in the city of the three camps. The members of a team walk and fight together. The leader decides
 * where they go.
 */
export interface ThreeCityAgent extends Props<'ThreeCityAgent'> {}
export class ThreeCityAgent extends RCityAgent {
  declare readonly hall: Remote<'ThreeCityAgent', 'hall'>;
  declare scene: ThreeCity | undefined;
  declare guise: Of<'GThree'> | undefined;
  declare ai: ThreeAI;

  override get guiseClass(): new () => BaseGuise {
    return classes.find('GThree') ?? super.guiseClass;
  }
  protected override get aiClass(): typeof ThreeAI {
    return ThreeAI;
  }

  get isLeader(): boolean {
    return this.teamSlotId === LEADER;
  }
  get #isWaiting(): boolean {
    return this.nodeId === this.bornNodeId && !this.movingNodeId;
  }

  protected override onEnteredScene(): void {
    super.onEnteredScene();
    if (this.teamId) this.scene?.joinTeam(this, this.teamId);
  }

  protected override onLeftScene(): void {
    const { scene, teamId, nodeId } = this;
    if (teamId) scene?.quitTeam(this, teamId);
    super.onLeftScene();
    scene?.updateNodeGuardPelativePos(nodeId);
  }

  // Methods that are called when a property has changed

  #change(old: number, now: number) {
    return { rid: this.rid, eid: this.$eid, now, old };
  }

  on_teamId(old: number): void {
    const { scene, teamId } = this;
    if (old) scene?.quitTeam(this, old);
    if (teamId) scene?.joinTeam(this, teamId);
    for (const id of [old, teamId]) scene?.updateTeamPelativePos(id);
    App.dispatch(Events.campTeamChanged, this.#change(old, teamId));
  }

  override on_teamSlotId(old: number): void {
    super.on_teamSlotId(old);
    const { scene, teamId } = this;
    scene?.sortTeam(teamId);
    scene?.updateTeamPelativePos(teamId);
  }

  on_nodeId(old: number): void {
    for (const id of [this.nodeId, old]) this.#refreshNode(id);
    this.updatePelativePos();
    if (this.hold && this.nodeId && this.nodeId === this.bornNodeId) UI.in.openUI(NODE_VIEW);
    App.dispatch(Events.campNodeChanged, this.#change(old, this.nodeId));
  }

  /** Updates the figures at the node, because the team that guards it may have changed. */
  on_nodeExistTime(): void {
    if (this.nodeId !== this.bornNodeId) this.scene?.updateNodePelativePos(this.nodeId);
  }

  on_movingNodeId(old: number): void {
    const { nodeId, movingNodeId } = this;
    this.#refreshNode(nodeId);
    this.updatePelativePos();
    if (this.hold && !movingNodeId) this.scene?.hidePath();
    App.dispatch(Events.campWalkChanged, { ...this.#change(old, movingNodeId), nodeId });
  }

  #refreshNode(nodeId: number): void {
    const { scene } = this;
    if (!nodeId || !scene) return;
    if (this.hold) scene.onCollectionChange(nodeId);
    scene.updateNodeCollectionNum(nodeId);
    scene.updateNodeGuardPelativePos(nodeId);
  }

  on_point(old: number): void {
    App.dispatch(Events.campPointsChanged, this.#change(old, this.point));
  }

  on_side(): void {
    this.guise?.updateNameStyle();
  }

  // Display

  /** Always plays the idle action, because players in this city are shown as pictures. */
  override playAction(): void {
    super.playAction('C_idle');
  }

  updatePelativePos(): void {
    this.guise?.updatePelativePos();
  }

  protected override preRenderAction(dt: number): void {
    super.preRenderAction(dt);
    const { nodeId, bornNodeId, nodeExistTime, movingNodeId } = this;
    const isHolding = nodeId !== bornNodeId && nodeExistTime && !movingNodeId;
    if (this.hold && isHolding) this.scene?.updateCollectionProgress(nodeId);
  }

  protected override afterRenderAction(dt: number): void {
    super.afterRenderAction(dt);
    if (this.hold && this.movingNodeId) this.scene?.updatePath();
  }

  // Requests for teams. Each method returns whether the request was sent.

  #mayTeamUp(show: boolean): boolean {
    return SceneManager.in.checkCanCreateTeam(SceneType.THREE_CAMPS, show);
  }

  createTeam(show = true): boolean {
    if (!this.#mayTeamUp(show)) return false;
    let refusal = '';
    if (!this.#isWaiting) refusal = 'threecity_team_create_bron';
    else if (this.teamId) refusal = 'threecity_in_team';
    if (!passes(refusal, show)) return false;
    this.hall.createTeam();
    return true;
  }

  joinTeam(teamId: number, show = true): boolean {
    if (!this.#mayTeamUp(show)) return false;
    const team = this.scene?.getTeamById(teamId);
    let refusal = '';
    if (!this.#isWaiting) refusal = 'threecity_team_onlyborn_node';
    else if (this.teamId) refusal = 'threecity_team_exist';
    else if (!team) refusal = 'threecity_join_team_not_exist';
    else if (team.memberList.length >= TEAM_SIZE) refusal = 'threecity_join_team_max';
    if (!passes(refusal, show)) return false;
    this.hall.joinTeam(teamId);
    return true;
  }

  leaveTeam(show = true): boolean {
    if (!passes(this.teamId ? '' : 'threecity_join_team_not_exist', show)) return false;
    this.hall.leaveTeam();
    return true;
  }

  kickTeam(rid: number, show = true): boolean {
    const other = this.scene?.getAgentByRid(rid) as ThreeCityAgent | undefined;
    let refusal = '';
    if (!this.teamId) refusal = 'threecity_join_team_not_exist';
    else if (!this.isLeader) refusal = 'threecity_team_not_leader';
    else if (rid === this.rid) refusal = 'threecity_team_kick_self';
    else if (other?.teamId !== this.teamId) refusal = 'threecity_team_not_pos';
    if (!passes(refusal, show)) return false;
    this.hall.kickTeam(rid);
    return true;
  }

  // Walking

  /** Called when the player has tapped a node. */
  moveToNode(node: CNode): void {
    if (node.isBornNode) return;
    if (node.attackType === OWN_CAMP && node.camp !== this.side) {
      Prompt.msgId('threecity_camp_error');
      return;
    }
    if (this.nodeId === node.nodeId && !this.movingNodeId) return;
    const { x, y } = this.onAdjustPos(node.x, node.y);
    if (this.movingNodeId === node.nodeId && this.x === x && this.y === y) this.enterNode(node.nodeId);
    else this.moveToTarget(node);
  }

  moveToBornNode(): void {
    if (!this.#isWaiting) this.moveToTarget(this.scene?.getNodeById(this.bornNodeId));
  }

  /**
   * Walks to a node, and creates a team if the player has none. If the player is fighting or isn't the leader
   * of the team, shows a message instead. Ignores all targets except nodes.
   */
  override moveToTarget(node: Goal | undefined): void {
    if (!(node instanceof CNode)) return;
    if (!passes(this.fighting ? 'threecity_attack_is_fight' : '', true)) return;
    if (!this.teamId) this.createTeam();
    else if (!passes(this.isLeader ? '' : 'threecity_attack_not_leader', true)) return;
    this.#walkTo(node);
  }

  #walkTo(node: CNode): void {
    this.clearLastTarget();
    this.lastTarget = node;
    this.ai.moveToTarget(node);
  }

  /** Called when the server has moved the player, for example back to the starting node. Ends the current walk. */
  override onLocation(x: number, y: number, z: number, right: boolean): void {
    super.onLocation(x, y, z, right);
    this.ai.endWalk();
  }

  /** Reports to which node the team walks. Only the leader or a player without a team can report this. */
  movingNode(nodeId: number): void {
    if (this.hold && (!this.teamId || this.isLeader)) this.hall.movingNode(nodeId);
  }

  /**
   * Enters a node. If opponents guard the node, first opens a window that shows them, unless `direct` is set.
   * If allies guard the node, asks the player first.
   */
  enterNode(nodeId: number, direct = false, show = true): boolean {
    const { scene, side } = this;
    const node = scene?.getNodeById(nodeId);
    let refusal: string;
    if (!this.isLeader) refusal = 'threecity_attack_not_leader';
    else if (!node) refusal = 'threecity_attack_not_node';
    else if (this.movingNodeId !== nodeId) refusal = 'threecity_attack_node_moving';
    else refusal = this.#refusalAt(nodeId);
    if (!passes(refusal, show) || !node) return false;
    const enter = () => this.hall.enterNode(nodeId);
    const guards = node.isNeedAttack ? scene?.getGuardTeamByNode(nodeId) : undefined;
    if (node.attackType === OWN_CAMP) {
      if (node.camp === side) enter();
    } else if (!guards) enter();
    else if (guards.memberList[0].side === side) {
      const isFull = node.maxNum > 0 && node.teamNum >= node.maxNum;
      if (!passes(isFull ? 'threecity_attack_node_maxnum' : '', show)) return false;
      const labels = Msg.getContent('common_confirm_shi_fou');
      const areFriends = () => scene?.getGuardTeamByNode(nodeId)?.memberList[0].side === side;
      // Opponents may have taken the node before the player answers the question.
      const agree = () => (areFriends() ? enter() : this.enterNode(nodeId));
      Prompt.confirm(Msg.getContent('threecity_collection_confirm'), null, labels, agree);
    } else if (direct) enter();
    else UI.in.openUI(NODE_VIEW, { nodeId });
    return true;
  }

  #refusalAt(nodeId: number): string {
    const { scene, fighting } = this;
    if (fighting) return 'threecity_attack_is_fight';
    // The player can always enter the current node again.
    const isNear = nodeId === this.nodeId || scene?.getNodeById(this.nodeId)?.canAttactNode(nodeId);
    return scene?.threeCfg.isArbitrarilyAttack || isNear ? '' : 'threecity_attack_not_attack';
  }

  /**
   * Attacks the team that guards a node, without showing this team first. Unused in this project, but kept
   * for extensions.
   */
  snatchNode(nodeId: number, show = true): boolean {
    const node = this.scene?.getNodeById(nodeId);
    let refusal: string;
    if (!this.isLeader) refusal = 'threecity_attack_not_leader';
    else if (!node) refusal = 'threecity_attack_not_node';
    else refusal = this.#refusalAt(nodeId);
    if (!passes(refusal, show)) return false;
    const guards = this.scene?.getGuardTeamByNode(nodeId);
    if (!node?.isNeedAttack || !guards || guards.memberList[0].side === this.side) return false;
    this.hall.enterNode(nodeId);
    return true;
  }

  // Answers of the server

  onCreateTeam(error: number): void {
    tellRefusal(error);
    App.dispatch(Events.campTeamMade, { result: error });
  }

  onJoinTeam(error: number): void {
    tellRefusal(error);
  }

  onLeaveTeam(error: number): void {
    tellRefusal(error);
    if (!error) this.scene?.initCameraPosition();
    App.dispatch(Events.campTeamLeft, { result: error });
  }

  onKickTeam(error: number): void {
    tellRefusal(error);
  }

  /**
   * Called when the leader has removed this player from the team. Updates the team immediately, because the
   * properties change later.
   */
  onKickByLeader(_rid: number, teamId: number): void {
    const { scene } = this;
    scene?.quitTeam(this, teamId);
    scene?.initCameraPosition();
    scene?.updateTeamPelativePos(teamId);
  }

  onEnterNode(error: number): void {
    tellRefusal(error);
    if (!error && this.nodeId !== this.bornNodeId) UI.in.closeUI(NODE_VIEW);
    App.dispatch(Events.nodeEntered, { result: error });
  }

  onMovingNode(error: number): void {
    tellRefusal(error);
    if (!error) this.#onWalking();
  }

  onFollowLeader(nodeId: number): void {
    const node = this.scene?.getNodeById(nodeId);
    if (!node || !this.teamId || this.isLeader) return;
    this.#walkTo(node);
    this.#onWalking();
  }

  #onWalking(): void {
    const { scene } = this;
    if (this.hold) {
      scene?.onCollectionChange(this.nodeId);
      scene?.showPath();
    }
    this.updatePelativePos();
    UI.in.closeUI(NODE_VIEW);
  }
}

/**
 * Returns true if `refusal` is empty. Otherwise, `refusal` is the key of a message, which is shown if `show`
 * is set.
 */
function passes(refusal: string, show: boolean): boolean {
  if (refusal && show) Prompt.msgId(refusal);
  return !refusal;
}

classes.register('ThreeCityAgent', ThreeCityAgent);

interface AgentChange {
  rid: number;
  eid: number;
  now: number;
  old: number;
}
declare module '#platform/core/App' {
  interface AppEvents {
    [Events.campTeamChanged]: AgentChange;
    [Events.campNodeChanged]: AgentChange;
    [Events.campWalkChanged]: AgentChange & { nodeId: number };
    [Events.campPointsChanged]: AgentChange;
    [Events.nodeEntered]: { result: number };
    [Events.campTeamMade]: { result: number };
    [Events.campTeamLeft]: { result: number };
  }
}
