/*
 * Fills a single list with the units of the player's own agent. The base class calls `show` after
 * a unit was added, and only while a room exists.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { ownRid } from '#scene/ownRid';
import type { Room } from '#scene/Room';
import { BattleHpView } from './BattleHpView';
import type { BattleHpPveViewSkin } from './skins';

export interface BattleHpPveView extends PartsOf<typeof BattleHpPveViewSkin> {}

/** Shows the health of the player's avatar, soldier and goddess in a fight against monsters. */
export class BattleHpPveView extends BattleHpView {
  static override skin = 'BattleHpPveViewSkin';
  override commands = [Events.unitAdded];

  protected override show(room: Room): void {
    const agent = room.getAgentByRid(ownRid());
    // The list is empty as long as the room has no agent for the player.
    this.pvePlayerList.collection = agent?.getRoles(false) ?? [];
  }
}

classes.register('BattleHpPveView', BattleHpPveView);
