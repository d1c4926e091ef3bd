/*
 * Fills a list with the agents of an `RRoom` and draws a row for each of them. The `update` of a
 * row reads leader, damage share, name, icon and health, while a health event with the same `rid`
 * refreshes just the bar. The damage comes from the ranking in `Wanted`, the boss's maximum health
 * from the agent's scene.
 */
import * as Events from '#framework/events';
import { classes, isA, use } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import type { RoomAgent } from '#scene/agents/RoomAgent';
import { SceneManager } from '#scene/SceneManager';
import { ItemView } from '#ui/ItemView';
import { View } from '#ui/View';
import type { TeamStatusItemSkin, TeamStatusViewSkin } from './skins';

export interface TeamStatusView extends PartsOf<typeof TeamStatusViewSkin> {}

/** Lists the team members with their health and their damage to the boss. */
export class TeamStatusView extends View {
  static override skin = 'TeamStatusViewSkin';
  override commands = [Events.bossRankingChanged, Events.agentAdded];

  override update(): void {
    const room = SceneManager.in.room;
    // In another kind of room the list keeps its last content.
    if (isA(room, 'RRoom')) this.teamList.collection = room.agentList;
  }
}

export interface TeamStatusItem extends PartsOf<typeof TeamStatusItemSkin> {}

export class TeamStatusItem extends ItemView<RoomAgent> {
  static override skin = 'TeamStatusItemSkin';
  override commands = [Events.fightHealthChanged];

  override command(...[, data]: Heard<this>): void {
    if (data && data.rid === this.data?.rid) this.#showHp();
  }

  override update(): void {
    const agent = this.data;
    if (!agent) return;
    const wanted = use('Wanted');
    this.leaderIcon.visible = wanted?.currentTeam?.leaderRid === agent.rid;
    const hurt = wanted?.getRankInfo(agent.rid)?.hurt ?? 0;
    const boss = agent.scene?.monsterList.find(monster => monster.isBoss);
    // Without a boss the maximum is 0, and the row then shows 0% instead of dividing by zero.
    const maximum = boss?.props.gv('maxHp') || 0;
    this.damageTxt.text = `${maximum ? Math.trunc((hurt / maximum) * 100) : 0}%`;
    this.playerNameTxt.text = agent.name;
    this.playerIcon.data = agent.icon;
    this.#showHp();
  }

  /**
   * Needs `data`: `update` returns early without it, and `command` gets here just for a matching
   * `rid`.
   */
  #showHp(): void {
    this.hpBar.maximum = this.data.getProps('maxHp');
    this.hpBar.value = this.data.getProps('hp');
  }
}

classes.register('TeamStatusView', TeamStatusView);
classes.register('TeamStatusItem', TeamStatusItem);
