/*
 * Fills one list for each team with the agents on that side of the room. The base class calls
 * `show` after an agent was added, and only while a room exists.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import type { Room } from '#scene/Room';
import { BattleHpView } from './BattleHpView';
import { sidesOf } from './sides';
import type { BattleHp3V3ViewSkin } from './skins';

export interface BattleHp3V3View extends PartsOf<typeof BattleHp3V3ViewSkin> {}

/** Shows the players of both teams and their health. */
export class BattleHp3V3View extends BattleHpView {
  static override skin = 'BattleHp3V3ViewSkin';
  override commands = [Events.agentAdded];

  protected override show(room: Room): void {
    const [left, right] = sidesOf(room, 'FRoom', 'ThreeRoom');
    // The lists hold the agents themselves, so changes in health need no new collection here.
    this.leftList.collection = room.getSideAgents(left);
    this.rightList.collection = room.getSideAgents(right);
  }
}

classes.register('BattleHp3V3View', BattleHp3V3View);
