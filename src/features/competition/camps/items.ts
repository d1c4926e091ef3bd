/*
 * Draws the rows of the lists in `ThreeNodeView`: teams to join, members of the player's team, and
 * guards. A row compares the team ID or `eid` of an event with its own data and ignores events
 * about others. `ThreeOtherPlayerItem` takes the name, level and leader icon from
 * `ThreePlayerItem` and adds the health bar. The button handlers just pass a request to the
 * player's own agent and don't change the row themselves.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { EventWith, Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import type { CampTeam } from '#scene/camps/ThreeCity';
import { LEADER, TEAM_SIZE, type ThreeCityAgent } from '#scene/camps/ThreeCityAgent';
import { ItemView } from '#ui/ItemView';
import { showHead } from '#ui/widgets/icons/showHead';
import { show } from '#ui/widgets/show';
import { campCity, ownAgent } from './agents';
import type { ThreeOtherPlayerItemSkin, ThreePlayerItemSkin, ThreeTeamItemSkin } from './skins';

export interface ThreeTeamItem extends PartsOf<typeof ThreeTeamItemSkin> {}

/** Row of a team that has a free place. */
export class ThreeTeamItem extends ItemView<CampTeam> {
  static override skin = 'ThreeTeamItemSkin';
  override commands = [Events.campTeamJoined, Events.campTeamQuit];

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.joinBtn, () => {
      if (this.data) ownAgent()?.joinTeam(this.data.teamId);
    });
  }

  override command(...[code, event]: Heard<this>): void {
    // A team that is created or disbanded changes the list itself, and `ThreeNodeView` rebuilds
    // that. The row handles the rest, such as a third player who joins a team of two.
    const isNewOrGone = code === Events.campTeamJoined ? event.isCreate : event.isDisband;
    if (event.teamId === this.data?.teamId && !isNewOrGone) this.update();
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    // The first member counts as the leader. With an empty list, the name is blank and the head
    // icon isn't updated.
    const [leader] = data.memberList;
    this.nameTxt.text = leader?.name ?? '';
    this.numTxt.text = Msg.getPHE('threecity_team_num', data.memberList.length, TEAM_SIZE);
    if (leader) showHead(this.headIcon, leader);
  }
}

export interface ThreePlayerItem extends PartsOf<typeof ThreePlayerItemSkin> {}

/** Row of a member of the player's team. */
export class ThreePlayerItem extends ItemView<ThreeCityAgent> {
  static override skin = 'ThreePlayerItemSkin';
  /**
   * The type is wider than these two events so that a subclass can listen to others, as long as
   * they carry an `eid` for `command` to compare.
   */
  override commands: EventWith<{ eid: number }>[] = [Events.teamSlotChanged, Events.campTeamChanged];

  protected override addUI(): void {
    super.addUI();
    // Only the rows of the player's own team have a button that removes a member.
    if (this.kickBtn)
      this.onTap(this.kickBtn, () => {
        if (this.data) ownAgent()?.kickTeam(this.data.rid);
      });
  }

  override command(...[, { eid }]: Heard<this>): void {
    if (eid === this.data?.$eid) this.showMarks();
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    showHead(this.headIcon, data);
    this.nameTxt.text = data.name;
    this.levelTxt.text = Msg.getPHE('threecity_player_lv', data.level);
    this.abilityTxt.text = Msg.getPHE('threecity_player_ability', data.ability);
    this.showMarks();
  }

  /**
   * Without a team, the slot says nothing, so `teamId` is tested first. The button that removes a
   * member stays hidden on the leader's own row. The guard skin has no such button, hence the
   * early return.
   */
  protected showMarks(): void {
    const { teamId = 0, teamSlotId } = this.data ?? {};
    const isLeader = !!teamId && teamSlotId === LEADER;
    this.leaderIcon.visible = isLeader;
    if (!this.kickBtn) return;
    const leads = !!teamId && campCity()?.getTeamLeader(teamId)?.hold;
    show(this.kickBtn, !isLeader && !!leads);
  }
}

export interface ThreeOtherPlayerItem extends PartsOf<typeof ThreeOtherPlayerItemSkin> {}

/** Row of a guard at a node, with the guard's health. */
export class ThreeOtherPlayerItem extends ThreePlayerItem {
  static override skin = 'ThreeOtherPlayerItemSkin';
  /**
   * Replaces the list of the parent class, so the parent's two events must be repeated here for
   * the leader icon to stay current.
   */
  override commands = [Events.cityHealthChanged, Events.teamSlotChanged, Events.campTeamChanged];

  protected override initUI(): void {
    // Rounds up, so that a guard with 0.4 percent of health left shows 1 and not 0.
    this.hpBar.labelFunction = value => Msg.getPHE('threecity_hp_msg', Math.ceil(value));
  }

  override command(...heard: Heard<this>): void {
    const [code, event] = heard;
    if (code !== Events.cityHealthChanged) super.command(...heard);
    else if (event.eid === this.data?.$eid) this.#showHealth();
  }

  override update(): void {
    super.update();
    if (this.data) this.#showHealth();
  }

  #showHealth(): void {
    // `hpRate` is a fraction: 0.5 becomes 50. A row without data shows 0.
    this.hpBar.value = 100 * (this.data?.hpRate ?? 0);
  }
}

classes.register('ThreeTeamItem', ThreeTeamItem);
classes.register('ThreePlayerItem', ThreePlayerItem);
classes.register('ThreeOtherPlayerItem', ThreeOtherPlayerItem);
