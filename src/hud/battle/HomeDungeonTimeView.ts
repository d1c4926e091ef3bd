/*
 * Counts down to an end time that `SceneManager` supplies, once per second, and stops at 0.
 * `update` stores the end time, decides what is visible and starts the cycle; `#showTime` draws
 * the text on each tick and removes the cycle when the time is over. A change of the room's time
 * runs `update` again, which restarts a countdown that has already ended.
 */
import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { DateUtils, SECOND } from '#platform/core/DateUtils';
import { callAhead } from '#platform/core/frame';
import type { PartsOf } from '#platform/kit/skin';
import { SceneManager } from '#scene/SceneManager';
import { colored } from '#ui/common/texts';
import { View } from '#ui/View';
import type { HomeGuildBossTaskViewSkin } from './skins';

const COLOR = '#FFDC1A';

export interface HomeDungeonTimeView extends PartsOf<typeof HomeGuildBossTaskViewSkin> {}

/** Shows the remaining time of a fight. In a city, shows the remaining time of the activity. */
export class HomeDungeonTimeView extends View {
  static override skin = 'HomeGuildBossTaskViewSkin';
  #endTime = 0;
  override commands = [Events.roomTimeChanged];

  constructor() {
    super();
    this.touchEnabled = this.touchChildren = false;
  }

  override command(): void {
    callAhead(this.update, this);
  }

  override update(): void {
    // Without this check, a call for a view that isn't entered would start the cycle.
    if (!this.isEntered) return;
    const scenes = SceneManager.in;
    this.#endTime = scenes.getEndTime();
    this.mainGroup.visible = !!(scenes.room ?? scenes.city)?.isShowEndTime;
    this.tipTxt.visible = scenes.sceneType === SceneType.THREE_CAMPS;
    // The cycle is added before the first drawing, so that `#showTime` can remove it at once if no
    // time is left.
    this.addCycle(SECOND, this.#showTime);
    this.#showTime();
  }

  #showTime(): void {
    const scenes = SceneManager.in;
    // In a room, the end time can change during the fight.
    const end = (scenes.room && scenes.getEndTime()) || this.#endTime;
    // The end time is in seconds, so the server's clock is converted first. With an end at 1000
    // and a clock at 940.5 seconds, 59 is shown. A time in the past gives 0, not a negative
    // number.
    const left = Math.max(0, Math.floor(end - DateUtils.serverNow / SECOND));
    const text = Msg.getPHE(scenes.room ? 'scene_battle_remaining_time' : 'scene_activity_remaining_time');
    const digits = colored(COLOR, DateUtils.formatDigitTimespan(left));
    this.remainTimeTxt.markup = text + digits;
    if (!left) this.removeTask(this.hashCode);
  }
}

classes.register('HomeDungeonTimeView', HomeDungeonTimeView);
