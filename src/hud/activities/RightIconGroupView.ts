import { classes } from '#platform/core/classes';
import { Tween } from '#platform/engine/tween/Tween';
import type { View } from '#ui/View';
import type { Step } from './IconGrid';
import { IconGroupViewBase } from './IconGroupViewBase';

/** Width of the group in pixels before its first layout. */
const WIDTH = 176;

/**
 * Group of icons at the right edge of the screen. The next reward for a recharge is shown above the last
 * icon.
 */
export class RightIconGroupView extends IconGroupViewBase {
  /** Distance in pixels between `rechargePreView` and the last icon. */
  Gap = 0;
  /** Distance in pixels between `rechargePreView` and the right edge. */
  Right = 5;
  rechargePreView: View | undefined;

  protected override initUI(): void {
    super.initUI();
    const type = classes.find('RechargePreView');
    if (type) this.rechargePreView = this.addChild(new type());
  }

  override initOpenActivities(): void {
    super.initOpenActivities();
    this.iconGroup.right = 0;
    const { rechargePreView } = this;
    if (!rechargePreView) return;
    rechargePreView.x = (this.width || WIDTH) - rechargePreView.width - this.Right;
    rechargePreView.y = this.caclPrePosition();
  }

  caclPrePosition(): number {
    const last = this.getPositionByIndex(Math.max(0, this.shownCount - 1));
    return (last?.y ?? 0) - (this.rechargePreView?.height ?? 0) - this.Gap;
  }

  preViewTween(): void {
    const { rechargePreView } = this;
    if (!rechargePreView) return;
    Tween.stop(rechargePreView);
    Tween.on(rechargePreView).to({ y: this.caclPrePosition() }, this.duration);
  }

  protected override runStep(step: Step, funcId: number, waits?: boolean): void {
    super.runStep(step, funcId, waits);
    this.preViewTween();
  }

  protected override removeUI(): void {
    if (this.rechargePreView) Tween.stop(this.rechargePreView);
    super.removeUI();
  }
}

classes.register('RightIconGroupView', RightIconGroupView);
