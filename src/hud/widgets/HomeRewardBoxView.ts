import { ConstD } from '#data/ConstD';
import { CronTriggerUtils } from '#data/CronTriggerUtils';
import * as Events from '#framework/events';
import { classes, use } from '#platform/core/classes';
import { DateUtils, HOUR_SECONDS } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import { RenderEvent } from '#platform/engine/animation/RenderEvent';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { UI } from '#ui/UI';
import { View } from '#ui/View';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { showPresses } from './pressing';
import type { HomeRewardBoxViewSkin } from './skins';

/**
 * Hours after which the picture of the reward box changes, counted from the time when the player last emptied
 * the box.
 */
const STAGES = [1, 3, 12];
/** Prefix of the animation's name, by the ID of the box. */
const EFFECTS: Readonly<Record<number, string>> = { 1: 'diji-', 2: 'gaojie-' };
/** Name of the animation for new rewards in the box. */
const GAIN = 'jibixishou';
/** Returns the folder with an animation of the reward box. */
const folderOf = (action = '') => ConstD.getUIEffect(`rewardBox/${action}/`);

export interface HomeRewardBoxView extends PartsOf<typeof HomeRewardBoxViewSkin> {}

/** Button that opens the reward box. Its picture shows how full the box is. */
export class HomeRewardBoxView extends View {
  static override skin = 'HomeRewardBoxViewSkin';
  readonly #fullness = new EffectSlot();
  readonly #gain = new EffectSlot();
  #isGaining = false;
  #nextHour = 0;
  override commands = [Events.treasureBowlKnown, Events.treasureBowlWorn, Events.treasureBowlFilled];

  protected override addUI(): void {
    super.addUI();
    showPresses(this, this.rect);
    this.addL(this.rect, 'tap', this.buttonReleased);
    this.regUI(this, 'ZD-BX');
    this.regGuide('HomeRewardBoxView.buttonReleased', this.buttonReleased);
  }

  get #id(): number {
    return use('RewardBoxCon')?.get_curInfo().id ?? 0;
  }

  override update(): void {
    const id = this.#id;
    const last = Player.in?.rewardBoxLastTime ?? 0;
    const hours = (DateUtils.serverNow / 1000 - last) / HOUR_SECONDS;
    const stage = 1 + STAGES.filter(from => hours >= from).length;
    this.updateImage(this.boxImg, id ? ConstD.getRewardBoxIcon(`${id}_${stage}`) : '');
    this.titleTxt.visible = !!id;
    const isPlain = id === 1 && stage === 1;
    const action = EFFECTS[id] && !isPlain ? `${EFFECTS[id]}${stage}` : undefined;
    this.#fullness.show(this.effect, folderOf(action), action);
    this.#waitUntil((HOUR_SECONDS * (Math.floor(hours) + 1) + last) * 1000);
  }

  override command(...[code, data]: Heard<this>): void {
    this.update();
    if (code === Events.treasureBowlFilled && data.isAdd) this.#playGain();
  }

  #waitUntil(time: number): void {
    CronTriggerUtils.removeTriggerAbsoluteTime(this.#nextHour, this.update, this);
    this.#nextHour = time;
    // The last argument is the delay in seconds. The default would be 1.
    CronTriggerUtils.registerTriggerAbsoluteTime(time, this.update, this, 0);
  }

  #playGain(): void {
    if (this.#isGaining) return;
    const player = this.#gain.show(this.effect1, folderOf(GAIN), GAIN, false);
    if (!player) return;
    this.#isGaining = true;
    player.addOnceListener(RenderEvent.RENDER_PLAY_END, () => {
      this.#isGaining = false;
      player.unload();
    });
  }

  buttonReleased(): void {
    if (this.#id) UI.in.openUI('TreasureBowlWindowView');
  }

  protected override removeUI(): void {
    this.#fullness.dispose();
    this.#gain.dispose();
    this.#isGaining = false;
    CronTriggerUtils.removeTriggerAbsoluteTime(this.#nextHour, this.update, this);
  }
}

classes.register('HomeRewardBoxView', HomeRewardBoxView);
