import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { SECOND } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import type { Button } from '#platform/kit/Button';
import type { Group } from '#platform/kit/Group';
import type { List } from '#platform/kit/List';
import type { PartsOf } from '#platform/kit/skin';
import type { CNode } from '#scene/camps/CNode';
import { TEAM_SIZE, type ThreeCityAgent } from '#scene/camps/ThreeCityAgent';
import { DialogView } from '#ui/DialogView';
import { show } from '#ui/widgets/show';
import { campCity, ownAgent } from './agents';
import type { ThreeNodeViewSkin } from './skins';

type Mode = 'team' | 'self' | 'guard';

export interface ThreeNodeView extends PartsOf<typeof ThreeNodeViewSkin> {}

/**
 * Window of a node in the city of the three camps. For the starting node of the player's camp, it lists the
 * teams that the player can join, or the members of the player's team. For any other node, it lists the
 * guards.
 */
export class ThreeNodeView extends DialogView<{ nodeId: number }> {
  static override skin = 'ThreeNodeViewSkin';
  override commands = [
    Events.campTeamJoined,
    Events.campTeamQuit,
    Events.campTeamChanged,
    Events.campWalkChanged,
    Events.campNodeChanged,
    Events.campNodesKnown,
    Events.nodeEntered,
    Events.campTeamMade,
    Events.campTeamLeft,
  ];
  #node: CNode | undefined;
  /** ID of the team whose members are listed. 0 if no members are listed. */
  #teamId = 0;
  #mode: Mode = 'team';

  protected override addUI(): void {
    super.addUI();
    const ask = (button: Button, request: () => boolean | undefined) =>
      this.onTap(button, () => {
        if (request()) button.enabled = false;
      });
    ask(this.createBtn, () => ownAgent()?.createTeam());
    ask(this.quitBtn, () => ownAgent()?.leaveTeam());
    ask(this.attackBtn, () => this.#node && ownAgent()?.enterNode(this.#node.nodeId, true));
    this.onTap(this.giveUpBtn, this.close);
    this.addCycle(SECOND, this.#followGuards);
  }

  /**
   * Updates the window if a different team guards the node now. `campNodeChanged` only reports teams that
   * arrive or leave, but the guards can also change when a team gets a new leader.
   */
  #followGuards(): void {
    if (this.#mode !== 'guard' || !this.#node) return;
    const { teamId = 0 } = campCity()?.getGuardTeamByNode(this.#node.nodeId) ?? {};
    if (teamId !== this.#teamId) this.update();
  }

  override update(): void {
    const city = campCity();
    const own = ownAgent();
    if (!city || !own) return;
    const node = city.getNodeById(this.params?.nodeId ?? own.bornNodeId);
    if (!node) return;
    this.#node = node;
    const team = node.isBornNode ? city.getTeamById(own.teamId) : city.getGuardTeamByNode(node.nodeId);
    if (!node.isBornNode) this.#mode = 'guard';
    else this.#mode = own.teamId ? 'self' : 'team';
    const { teamId = 0 } = team ?? {};
    this.#teamId = teamId;
    const members = team?.memberList ?? [];
    this.#show('team', this.teamGrp, this.teamList, this.createBtn, city.getTeamsByNode(node.nodeId));
    this.#show('self', this.selfGrp, this.selfList, this.quitBtn, members);
    this.#show('guard', this.guardGrp, this.guardList, this.attackBtn, members);
  }

  #show(mode: Mode, group: Group, list: List, button: Button, rows: readonly object[]): void {
    const isShown = mode === this.#mode;
    show(group, isShown);
    list.collection = isShown ? [...rows] : [];
    if (!isShown) return;
    button.enabled = true;
    this.titleTxt.text = Msg.getContent(`threecity_node_title_${mode}`);
    this.tipTxt.text = Msg.getContent(`threecity_node_tip_${mode}`);
  }

  override command(...heard: Heard<this>): void {
    const [code] = heard;
    if (code === Events.nodeEntered) this.attackBtn.enabled = true;
    else if (code === Events.campTeamMade) this.createBtn.enabled = true;
    else if (code === Events.campTeamLeft) this.quitBtn.enabled = true;
    else if (code === Events.campNodesKnown || (this.#node && this.#isAffected(...heard))) this.update();
  }

  /** Returns true if the event changes something that the window shows. */
  #isAffected(...[code, event]: Heard<this>): boolean {
    // Updates the window if the player has joined a team, left it, or was removed from it.
    if (code === Events.campTeamChanged) return event.eid === ownAgent()?.$eid;
    if (code === Events.campTeamJoined) {
      const { teamId, isCreate, nowIsFull } = event;
      if (ownAgent()?.teamId === teamId) return true;
      // Without a team, the window lists all teams that aren't full.
      return this.#teamId ? teamId === this.#teamId && !isCreate : isCreate || nowIsFull;
    }
    if (code === Events.campTeamQuit) {
      const { teamId, isDisband, oldIsFull } = event;
      if (ownAgent()?.teamId === teamId) return true;
      return this.#teamId ? teamId === this.#teamId : isDisband || oldIsFull;
    }
    if (code !== Events.campNodeChanged && code !== Events.campWalkChanged) return false;
    const agent = campCity()?.agents.get(event.eid) as ThreeCityAgent | undefined;
    const here = this.#node!.nodeId;
    if (!agent?.teamId || !agent.isLeader) return false;
    if (code === Events.campNodeChanged)
      return this.#mode !== 'self' && (event.now === here || event.old === here);
    if (event.nodeId !== here) return false;
    const isFull = campCity()?.getTeamById(agent.teamId)?.memberList.length === TEAM_SIZE;
    if (this.#mode === 'team') return !isFull;
    return this.#mode === 'guard' && event.now !== 0;
  }

  protected override removeUI(): void {
    this.#node = undefined;
  }
}

classes.register('ThreeNodeView', ThreeNodeView);
