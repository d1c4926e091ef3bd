import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import type { ItemLike } from '#data/items';
import { Msg } from '#framework/messages/Msg';
import type { MmeRender } from '#platform/engine/animation/MmeRender';
import { RenderEvent } from '#platform/engine/animation/RenderEvent';
import type { Button } from '#platform/kit/Button';
import type { Group } from '#platform/kit/Group';
import { RenderUtils } from '#platform/views/RenderUtils';
import { ownRid } from '#scene/ownRid';
import { SceneManager } from '#scene/SceneManager';
import { UI } from '#ui/UI';
import { View } from '#ui/View';

export interface BattleResult {
  /** Entity ID of the room in which the battle took place. */
  sceneeid: number;
  sceneType: number;
  /** One of the values in `Outcome`. */
  result: number;
  dropItems?: ItemLike[];
  params?: ResultParams | null;
}

export interface ResultParams {
  oldrank?: number;
  rank?: number;
  name?: string;
  icon?: string | number;
  time?: number;
  star?: number;
  firstItems?: readonly ItemLike[];
  exp?: number;
  /** Groups of rewards. `type` is the position of the group's title in the message "boss_reward_title". */
  multiItems?: readonly { type: number; items: ItemLike[] }[];
  fairylandId?: number;
}

/** Length of the countdown in seconds. */
const COUNTDOWN = 5;

/**
 * Base class of the pages in the result window. Shows a title animation and a countdown. By default, the
 * player leaves the room at the end of the countdown.
 */
export abstract class ResultPanel extends View {
  /** Container for the title animation. The skins of all pages contain it. */
  declare readonly c_effect: Group;
  protected info: BattleResult | undefined;
  protected _time = COUNTDOWN;
  #effect: MmeRender | undefined;

  updateResult(info: BattleResult): void {
    this.stopCountdown();
    this.info = info;
    this.visible = true;
    this.updateIfReady();
  }

  /** Hides the page and stops its countdown. Called when the window closes. */
  forget(): void {
    this.stopCountdown();
    this.info = undefined;
    this.visible = false;
  }

  override get isReady(): boolean {
    return super.isReady && this.visible && !!this.info;
  }

  protected override removeUI(): void {
    this.#disposeEffect();
  }

  /**
   * Returns the state of the page's skin for this type of scene, as defined in RoomData. The default is "1".
   */
  protected stateOf(column: 'winState' | 'failState'): string {
    return Data.getItem('RoomData', this.info?.sceneType ?? 0)?.[column] || '1';
  }

  /** Plays the title animation once, then a second animation in a loop. */
  protected playEffect(isVictory: boolean): void {
    this.#disposeEffect();
    const name = isVictory ? 'shengli' : 'shibai';
    const url = ConstD.getUIEffect(`${name}jiesuan/`);
    const effect = RenderUtils.playUIEffect(this.c_effect, undefined, url, `${name}jiesuan`, 1);
    this.#effect = effect;
    effect?.addOnceListener(RenderEvent.RENDER_PLAY_END, () => {
      if (effect === this.#effect) effect.playAction(`${name}xunhuan`, 0, 0, true);
    });
  }

  #disposeEffect(): void {
    this.#effect?.dispose();
    this.#effect = undefined;
  }

  protected startCountdown(): void {
    this._time = COUNTDOWN;
    this.addCycle(1000, this.onSecond);
    this.showTime();
  }

  protected stopCountdown(): void {
    this.removeTask(this.hashCode);
  }

  protected onSecond(): void {
    if (!this.isReady) return;
    this._time--;
    this.showTime();
    if (this._time > 0) return;
    this.stopCountdown();
    this.onTimeUp();
  }

  protected showTime(): void {}

  protected onTimeUp(): void {
    this.quitBattleScene();
  }

  protected countOn(target: Button, message: string): void {
    target.label = Msg.getPHE(message, Math.max(0, this._time));
  }

  /** Leaves the room, if it still exists, and closes the window. */
  quitBattleScene(): void {
    if (!this.isReady) return;
    this.stopCountdown();
    const room = SceneManager.in.getRoom(this.info!.sceneeid);
    room?.getAgentByRid(ownRid())?.quit();
    UI.in.closeUI('BattleResultView');
  }
}
