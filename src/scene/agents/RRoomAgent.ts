/*
 * Reports a player's loading progress, page visibility and death of heroes to the server, and
 * passes on changed properties as events or calls to the room. Entering a scene may add app
 * listeners, and `#isFollowingApp` tells the leaving step whether there are any to remove.
 * `progress` keeps the last reported value, against which `setProgress` compares the next one.
 */
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, isA } from '#platform/core/classes';
import type { Props } from '#platform/core/remote/calls';
import type { Remote } from '#platform/core/remote/Mailbox';
import { ownRid } from '../ownRid';
import { SceneManager } from '../SceneManager';
import { RoomAgent } from './RoomAgent';

/** Highest loading progress in percent that is reported before the map is ready. */
const LOADING_LIMIT = 90;
const tens = (percent: number) => Math.trunc(percent / 10);

/** Agent for rooms that several players share. */
export interface RRoomAgent extends Props<'RRoomAgent'> {}
export class RRoomAgent extends RoomAgent {
  declare readonly hall: Remote<'RRoomAgent', 'hall'>;
  #isFollowingApp = false;

  on_timeout(): void {
    App.dispatch(Events.roomTimeChanged);
  }

  on_isActivate(): void {
    if (isA(this.scene, 'RRoom')) this.scene.onActivateChange(this.rid, this.isActivate);
  }

  on_targetRid(): void {
    const target = this.targetRid ? this.scene?.getAgentByRid(this.targetRid) : undefined;
    // In an SBossRoom, a robot that has become the target may strike back at this player. With a
    // `targetRid` of 0, nobody is looked up, but the event is still raised.
    if (isA(this.scene, 'SBossRoom') && isA(target, 'RSRoomAgent')) target.robotBeatBack(this.rid);
    App.dispatch(Events.targetChanged, { rid: this.rid, targetRid: this.targetRid });
  }

  protected override onEnteredScene(): void {
    super.onEnteredScene();
    const isPvp = this.scene && SceneManager.in.isPvpScene(this.scene.sceneType);
    if (!isPvp || !this.hold || App.isWxGameOrQQGame) return;
    this.#isFollowingApp = true;
    App.addL(App.APPEVENT_PAUSE, this.#onPause, this);
    App.addL(App.APPEVENT_RESUME, this.#onResume, this);
    // If the app is already hidden on entry, the new listener has missed that pause, so it is
    // reported at once.
    if (App.isGameHide) this.#onPause();
  }

  protected override onLeftScene(): void {
    super.onLeftScene();
    if (!this.#isFollowingApp) return;
    this.#isFollowingApp = false;
    App.removeL(App.APPEVENT_PAUSE, this.#onPause, this);
    App.removeL(App.APPEVENT_RESUME, this.#onResume, this);
  }

  #onPause(): void {
    this.hall.syncActivate(false);
  }

  #onResume(): void {
    this.hall.syncActivate(true);
  }

  /**
   * Reports the loading progress to the server each time it passes a multiple of ten percent. `isDone` is set
   * when the map is ready.
   */
  setProgress(percent: number, isDone = false): void {
    const shown = isDone ? percent : Math.min(percent, LOADING_LIMIT);
    // Drops values that don't rise or stay within the same ten: after 12.5, 18 is skipped, while
    // 55 is sent.
    if (shown <= this.progress || tens(shown) === tens(this.progress)) return;
    this.progress = shown;
    this.hall.setProgress(Math.floor(shown));
  }

  attackAnother(rid: number): void {
    this.hall.attackAnother(rid);
  }

  override allHeroDie(rid: number): void {
    if (!this.hold || rid !== ownRid()) return;
    const killer = isA(this.scene, 'RRoom') ? this.scene.casterEidMap.get(rid) : undefined;
    // Sends 0 for both IDs if no killer is recorded or the scene isn't an RRoom.
    this.hall.heroDie(killer?.rid ?? 0, killer?.eid ?? 0);
  }
}

classes.register('RRoomAgent', RRoomAgent);
