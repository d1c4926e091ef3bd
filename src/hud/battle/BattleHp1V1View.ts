import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { classes, use } from '#platform/core/classes';
import type { Image } from '#platform/kit/Image';
import type { PartsOf } from '#platform/kit/skin';
import type { RoomAgent } from '#scene/agents/RoomAgent';
import type { Room } from '#scene/Room';
import { BattleHpView } from './BattleHpView';
import { sidesOf } from './sides';
import type { BattleHp1V1ViewSkin } from './skins';

/**
 * Returns the element of the player's soldier. 0 means that the player has no soldier, or that the soldier
 * has no element.
 */
export const elementOf = (agent: RoomAgent): number =>
  use('SoldierCon')?.sysInfo.getInfoById(agent.soldierId)?.type ?? 0;

export interface BattleHp1V1View extends PartsOf<typeof BattleHp1V1ViewSkin> {}

/** Shows the health of each avatar, soldier and goddess in a fight between two players. */
export class BattleHp1V1View extends BattleHpView {
  static override skin = 'BattleHp1V1ViewSkin';
  override commands = [Events.unitAdded];

  protected override show(room: Room): void {
    const [left, right] = sidesOf(room, 'FRoom').map(side => room.getSideAgents(side)[0]);
    this.leftNameTxt.text = left?.name ?? '';
    this.rightNameTxt.text = right?.name ?? '';
    this.leftPlayerList.collection = left?.getRoles(false) ?? [];
    this.rightPlayerList.collection = right?.getRoles(false) ?? [];
    this.#showElement(this.leftPropImg, left);
    this.#showElement(this.rightPropImg, right);
  }

  #showElement(image: Image, agent: RoomAgent | undefined): void {
    const type = agent ? elementOf(agent) : 0;
    image.visible = type > 0;
    if (type) this.updateImage(image, ConstD.getElementUrl(type));
  }
}

classes.register('BattleHp1V1View', BattleHp1V1View);
