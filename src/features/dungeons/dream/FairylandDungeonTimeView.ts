/*
 * Shows the time left in a dream fight and marks where the second and third star are lost.
 * `update` reads the room and the end time from the scene manager, places the star icons and
 * starts a task that redraws every second. The task ends when the time runs out or the battle is
 * over.
 */
import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes, isA } from '#platform/core/classes';
import { DateUtils, SECOND } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { SceneManager } from '#scene/SceneManager';
import { View } from '#ui/View';
import { FairylandCon } from './FairylandCon';
import type { BattleDreamSkin } from './skins';

export interface FairylandDungeonTimeView extends PartsOf<typeof BattleDreamSkin> {}

/** Time bar of a dream fight. The player loses a star when the bar reaches a star icon. */
export class FairylandDungeonTimeView extends View {
  static override skin = 'BattleDreamSkin';
  /**
   * End of the fight in seconds of server time, kept for redraws in which the scene manager
   * reports 0.
   */
  #endTime = 0;
  override commands = [Events.battleOver];

  constructor() {
    super();
    this.touchEnabled = this.touchChildren = false;
  }

  override command(...[, { sceneType }]: Heard<this>): void {
    if (sceneType === SceneType.DREAM) this.removeTask(this.hashCode);
  }

  override update(): void {
    const scenes = SceneManager.in;
    if (!scenes.room) return;
    this.#endTime = scenes.getEndTime();
    this.stageTxt.text = scenes.room.name;
    this.#placeStars();
    if (this.#endTime > 0) this.addCycle(SECOND, this.#draw);
    else this.removeTask(this.hashCode);
    this.#draw();
  }

  #placeStars(): void {
    const room = SceneManager.in.room;
    if (!isA(room, 'FairylandRoom')) return;
    const { timeout, fairylandId } = room;
    const stage = FairylandCon.in?.getFairylandDungeonInfoByDungeonId(fairylandId);
    if (!stage || !timeout) return;
    const marks = [
      [this.star2, stage.starTime2],
      [this.star3, stage.timeLimit3],
    ] as const;
    // The bar shows the time left, so an icon sits where the bar ends once `passed` seconds are
    // gone. With a width of 300, a `timeout` of 60 and 40 seconds passed, this is 300 * 20 / 60 =
    // 100, less half the icon.
    for (const [mark, passed] of marks)
      mark.x = (this.barGrp.width * (timeout - passed)) / timeout - mark.width / 2;
  }

  #draw(): void {
    const scenes = SceneManager.in;
    const end = scenes.getEndTime() || this.#endTime;
    const left = Math.max(0, end - DateUtils.serverNow / SECOND);
    this.timeTxt.text = Msg.getPHE('common_time_unit_second', Math.floor(left));
    this.bar.maximum = scenes.room?.timeout ?? 0;
    this.bar.value = left;
    if (!left) this.removeTask(this.hashCode);
  }
}

classes.register('FairylandDungeonTimeView', FairylandDungeonTimeView);
