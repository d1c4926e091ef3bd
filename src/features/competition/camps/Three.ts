/*
 * Decides whether the player may enter a war of the camps, sends the request and handles the
 * answer. Both request methods use `#mayEnter`, which goes through the table row, the waiting
 * time, the activity and the scene, and stops at the first obstacle. The request goes to the hall
 * after these checks have passed, and the answer returns through the matching `onEnter` method.
 * The red point has its own check, `checkCanEnter`, which runs again when a scene is left.
 */
import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Handles } from '#platform/core/remote/calls';
import { ActivityHallCon } from '#player/activities/ActivityHallCon';
import { NewFunction } from '#player/functions/NewFunction';
import { PlayerCom, type RedCheck } from '#player/PlayerCom';
import { ThreeCity } from '#scene/camps/ThreeCity';
import { SceneManager } from '#scene/SceneManager';
import type { campWarCalls } from './calls';

const RED = 20_603;
// IDs of the `AreaBattleData` rows: for the usual war of the three camps, and for the capture of the city.
const THREE = 1;
const CAPTURE = 2;

const isThere = () => SceneManager.in.city instanceof ThreeCity;

/** Component that lets the player enter the two kinds of war between the three camps. */
export class Three extends PlayerCom implements Handles<typeof campWarCalls> {
  protected override readonly redChecks: readonly RedCheck[] = [[RED, () => this.checkCanEnter()]];

  override onCreate(): void {
    super.onCreate();
    App.addL(Events.sceneLeft, this.triggerRedTip, this);
  }
  override onDestroy(): void {
    // Names the same function and context as `addL` in `onCreate`, so that this listener is the
    // one removed.
    App.removeL(Events.sceneLeft, this.triggerRedTip, this);
    super.onDestroy();
  }

  override triggerRedTip(): void {
    if (NewFunction.isOpen(Feature.CAMP_WARS)) super.triggerRedTip();
  }

  /**
   * Covers the usual war, not the capture. The waiting time isn't part of this check; `#mayEnter`
   * looks at it when the player asks to enter.
   */
  checkCanEnter(): boolean {
    return (
      !!ActivityHallCon.in?.getInfo_FuncId(Feature.CAMP_WARS)?.isInCycle &&
      !!Data.getItem('AreaBattleData', THREE) &&
      !isThere() &&
      SceneManager.in.checkCanCreateTeam(SceneType.THREE_CAMPS, false)
    );
  }

  // Requests and answers. A request method returns true if the request was sent.

  reqEnterThreeCity(show = true): boolean {
    const mayEnter = this.#mayEnter(THREE, this.owner.threeQuitTime, show);
    if (mayEnter) this.owner.hall.reqEnterThreeCity();
    return mayEnter;
  }

  reqEnterCaptureCity(show = true): boolean {
    const mayEnter = this.#mayEnter(CAPTURE, this.owner.captureQuitTime, show);
    if (mayEnter) this.owner.hall.reqEnterCaptureCity();
    return mayEnter;
  }

  #mayEnter(war: number, quitTime: number, show: boolean): boolean {
    // Returns false in any case, so that a check can report its reason and leave in one statement.
    // With `show` false, it says nothing.
    const refuse = (key: string, ...values: unknown[]) => {
      if (show) Prompt.msgId(key, ...values);
      return false;
    };
    const row = Data.getItem('AreaBattleData', war);
    if (!row) return refuse('threecity_area_data_error');
    // `serverNow` is in milliseconds, the other times are in seconds. With a quit time of 1000, a
    // wait of 60 and the server at 1,030,500 ms, 29.5 is left and the player reads 29. Less than
    // one second left rounds down to 0 and no longer blocks.
    const wait = Math.floor(quitTime + (row.waitTime ?? 0) - DateUtils.serverNow / 1000);
    if (wait > 0) return refuse('threecity_quit_wait', wait);
    const activity = ActivityHallCon.in?.getInfo_id(row.activityId);
    if (!activity) return refuse('threecity_activity_data_error');
    if (!activity.isInCycle) return refuse('threecity_not_open');
    if (isThere()) return refuse('threecity_is_in_city');
    const scenes = SceneManager.in;
    return (
      scenes.checkCanEnterScene(SceneType.THREE_CAMPS, show) &&
      scenes.checkCanCreateTeam(SceneType.THREE_CAMPS)
    );
  }

  /**
   * A `ret` other than 0 is the ID of the message to show; 0 means success.
   */
  onEnterThreeCity(ret: number, value: number): void {
    if (ret) Prompt.msgId(ret, value);
    else this.triggerRedTip();
  }

  onEnterCaptureCity(ret: number, value: number): void {
    if (ret) Prompt.msgId(ret, value);
  }
}

classes.register('com.Three', Three);
