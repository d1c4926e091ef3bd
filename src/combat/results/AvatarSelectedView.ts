import { Prompt } from '#framework/prompts/Prompt';
import { classes, isA } from '#platform/core/classes';
import type { TouchEvent } from '#platform/engine/events';
import type { PartsOf } from '#platform/kit/skin';
import type { CityAgent } from '#scene/agents/CityAgent';
import { ownRid } from '#scene/ownRid';
import type { Sprite } from '#scene/Sprite';
import { View } from '#ui/View';
import type { AvatarSelectedSkin } from '../skins';

/**
 * Buttons for a unit that the player has selected in a city. They challenge the unit or cancel the selection.
 */
export interface AvatarSelectedView extends PartsOf<typeof AvatarSelectedSkin> {}
export class AvatarSelectedView extends View {
  static override skin = 'AvatarSelectedSkin';
  owner: Sprite | undefined;

  constructor() {
    super();
    this.touchEnabled = false;
    this.visible = false;
  }

  initOwner(owner: Sprite): void {
    this.owner = owner;
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.challengeBtn, 'tap', event => this.#onButton(event, true));
    this.addL(this.cancleBtn, 'tap', event => this.#onButton(event, false));
  }

  /** Handles a tap on a button. Stops the event, because the player would otherwise walk to this place. */
  #onButton(event: TouchEvent, challenges: boolean): void {
    event.stop();
    const me = this.owner?.scene?.getAgentByRid(ownRid());
    if (!isA(me, 'CityAgent')) return;
    if (!challenges || this.#challenge(me)) me.clearLastTarget();
  }

  #challenge(me: CityAgent): boolean {
    const { owner } = this;
    if (!owner) return false;
    if (isA(owner, 'Npc')) return me.doNpc(owner.$eid);
    const other = owner as CityAgent;
    if (other.isDead || other.fighting) {
      Prompt.msgId(other.isDead ? 'battle_target_die' : 'boss_personal_fight');
      return false;
    }
    me.hall.doAgent(other.rid);
    return true;
  }
}

classes.register('com.AvatarSelectedView', AvatarSelectedView);
