/*
 * Adds the car's quality, the possible loot and the number of robberies left to the opponent
 * window, and sends the robbery request. Cases that can be refused from the car's own data are
 * answered with a message instead of a request.
 */
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import type { BodyguardCarInfo } from './BodyguardCarInfo';
import { BodyguardCon } from './BodyguardCon';
import { OpponentView } from './OpponentView';
import type { BodyguardRobCarWindowViewSkin } from './skins';

/** Number of times that a car can be robbed. */
const MAX_ROBBERIES = 2;

export interface BodyguardRobCarView extends PartsOf<typeof BodyguardRobCarWindowViewSkin> {}

/** Window about the car of another player. It shows the reward for robbing the car. */
export class BodyguardRobCarView extends OpponentView<BodyguardCarInfo> {
  static override skin = 'BodyguardRobCarWindowViewSkin';

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.robBtn, this.#rob);
  }

  override update(): void {
    const data = BodyguardCon.in?.viewGetData();
    if (!this.params || !data) return;
    super.update();
    this.qualityItem.currentState = this.params.state;
    this.itemList.collection = data.getRobItemByType(this.params.type);
    this.timeNum.markup = data.robProgress;
  }

  #rob(): void {
    // Missing params give an ID of 0, which ends the method in the next line.
    const { rid = 0, svrId = 0, robTimes = 0 } = this.params ?? {};
    if (!rid) return;
    // The player's own car is on the road too, so it can be the one in this window. For other
    // cars, robTimes of 1 still allows a request, while 2 shows the message.
    if (rid === Player.in?.rid) Prompt.msgId('dart_car_rob_self');
    else if (robTimes >= MAX_ROBBERIES) Prompt.msgId('other_dart_car_is_max_robtimes');
    else BodyguardCon.in?.reqRobDartCar(rid, svrId);
  }
}

classes.register('BodyguardRobCarView', BodyguardRobCarView);
