/*
 * Shows a car driving along its lane, with name, effect and remaining time. `update` first ends
 * what the previous car left running, then starts a timer and an animation for the new one. The
 * animation writes its position back to the car's data, so a lane that is drawn again continues
 * where the car was.
 */
import { classes } from '#platform/core/classes';
import { SECOND } from '#platform/core/DateUtils';
import { Tween } from '#platform/engine/tween/Tween';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { UI } from '#ui/UI';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import type { BodyguardCarInfo } from './BodyguardCarInfo';
import { BodyguardData } from './BodyguardData';
import type { BodyguardCarIdleItemSkin } from './skins';

/**
 * Adds the types of the skin's parts, such as `item` and `timeTxt`, to the class.
 */
export interface BodyguardCarIdleItemView extends PartsOf<typeof BodyguardCarIdleItemSkin> {}

/** Lane of the road, with one car. The lane is empty when the car has arrived. */
export class BodyguardCarIdleItemView extends ItemView<BodyguardCarInfo> {
  static override skin = 'BodyguardCarIdleItemSkin';
  readonly #effect = new EffectSlot();

  protected override addUI(): void {
    super.addUI();
    this.addL(this.item, 'tap', () => UI.in.openUI('BodyguardRobCarView', this.data));
  }

  override update(): void {
    this.#stop();
    const { data } = this;
    this.item.visible = !!data && !data.isTimeOut;
    if (!data || data.isTimeOut) return;
    this.#effect.show(this.effect, data.effectUrl, 'idle_0');
    this.nameTxt.text = data.name;
    this.#showTime();
    this.addCycle(SECOND, this.#showTime);
    this.item.x = data.x;
    this.#drive(data);
  }

  #showTime(): void {
    this.timeTxt.text = this.data?.remainingTime ?? '';
  }

  /**
   * Moves the car to the end of the lane. Then the car starts again at the beginning of the lane, in a loop.
   */
  #drive(car: BodyguardCarInfo): void {
    const { item } = this;
    const end = this.width;
    const road = end + item.width;
    const onChange = () => {
      car.x = item.x;
    };
    // The first leg gets a share of the time, so that the speed matches the later laps. With a
    // lane of 750 and a car of 250, the road is 1000; from x = 250, the car needs (750 - 250) /
    // 1000, half the time.
    const time = BodyguardData._dartMoveSpeed;
    Tween.on(item, { onChange })
      .to({ x: end }, ((end - car.x) / road) * time)
      .call(() => {
        // A separate tween, because looping the first one would repeat the shortened leg.
        Tween.on(item, { loop: true, onChange }).set({ x: -item.width }).to({ x: end }, time);
      });
  }

  #stop(): void {
    Tween.stop(this.item);
    this.removeTask(this.hashCode);
    this.nameTxt.text = this.timeTxt.text = '';
    // Keeps the effect if another car follows, as `update` then shows that car's effect in the
    // same slot.
    if (!this.data || this.data.isTimeOut) this.#effect.dispose();
  }

  protected override removeUI(): void {
    Tween.stop(this.item);
    this.#effect.dispose();
  }
}

classes.register('BodyguardCarIdleItemView', BodyguardCarIdleItemView);
