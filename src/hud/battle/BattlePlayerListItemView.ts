/*
 * Contains the two kinds of items for the list of players and NPCs: a row with a name and a
 * highlight, and a tab with a label. The highlight is set in two ways, by `update` from the last
 * target of the player's agent, and directly through `setMark`.
 */
import { classes, isA } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ownRid } from '#scene/ownRid';
import { SceneManager } from '#scene/SceneManager';
import { ItemView } from '#ui/ItemView';
import type { Tab_btn_skin5 } from '#ui/skins';
import type { BattlePlayerListItemSkin } from './skins';

export interface BattlePlayerListItemView extends PartsOf<typeof BattlePlayerListItemSkin> {}

/**
 * Row with the name of a player or an NPC. In the troubled battleground, the target that the player has last
 * selected is highlighted.
 */
export class BattlePlayerListItemView extends ItemView {
  static override skin = 'BattlePlayerListItemSkin';

  override update(): void {
    const target = this.data;
    if (!target) return;
    // An NPC's name comes from its configuration, a player's name from the agent.
    this.playerNameText.text = isA(target, 'Npc') ? target.npcCfg?.npcName : target.name;
    const city = SceneManager.in.city;
    const agent: any = city?.getAgentByRid(ownRid());
    // Outside the troubled battleground this is false, so a redraw removes the highlight there.
    this.setMark(isA(city, 'TroubledBattleGroundCity') && agent?.lastTarget === target);
  }

  /**
   * `BattlePlayerListView` also calls this after a tap, to move the highlight without redrawing
   * the rows.
   */
  setMark(isMarked: boolean): void {
    this.selectImg.visible = isMarked;
  }
}

export interface BattlePlayerListTabView extends PartsOf<typeof Tab_btn_skin5> {}

/**
 * Tab that shows the `label` of its data, or no text without data.
 */
export class BattlePlayerListTabView extends ItemView<{ label: string }> {
  static override skin = 'Tab_btn_skin5';

  override update(): void {
    this.labelDisplay.text = this.data?.label ?? '';
  }
}

classes.register('BattlePlayerListItemView', BattlePlayerListItemView);
classes.register('BattlePlayerListTabView', BattlePlayerListTabView);
