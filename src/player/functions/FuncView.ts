/*
 * Shows the next announced feature as an icon that floats above a pedestal, and opens `FuncWindow`
 * with the same data on a tap. Each `update` asks `Func` for the feature again and starts the
 * pedestal effect and the floating, and `removeUI` ends both.
 */
import { ConstD } from '#data/ConstD';
import { classes } from '#platform/core/classes';
import { Ease } from '#platform/engine/tween/Ease';
import { Tween } from '#platform/engine/tween/Tween';
import type { PartsOf } from '#platform/kit/skin';
import { UI } from '#ui/UI';
import { View } from '#ui/View';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { Func } from './Func';
import type { FuncInfo } from './FuncInfo';
import type { FuncViewSkin } from './skins';

export interface FuncView extends PartsOf<typeof FuncViewSkin> {}

/**
 * Announcement of the next game feature, shown above the scene. The main interface shows and hides this view.
 */
export class FuncView extends View {
  static override skin = 'FuncViewSkin';
  #info: FuncInfo | undefined;
  readonly #pedestal = new EffectSlot();

  constructor() {
    super();
    this.touchEnabled = false;
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.funcBtnGroup, 'tap', this.onFuncClick);
    this.addL(this.txtGroup, 'tap', this.onFuncClick);
  }

  override update(): void {
    this.#info = Func.in?.getForeshowInNormal();
    // Without a next feature, the former pictures and text stay as they are, but `onFuncClick`
    // does nothing because `#info` is empty.
    if (this.#info) {
      this.updateImage(this.currencyIcon, ConstD.getOpenFunctionIcon(String(this.#info.icon)));
      this.updateImage(this.currencyNameIcon, ConstD.getOpenFunctionIcon(this.#info.titleRes));
      this.conditionTxt.text = this.#info.unOpenShowDes;
    }
    this.#pedestal.show(this.effectContainer, ConstD.getUIEffect('dizuo/'), 'dizuo');
    this.#float();
  }

  onFuncClick(): void {
    if (this.#info) UI.in.openUI('FuncWindow', this.#info);
  }

  protected override removeUI(): void {
    // The tween loops without end, so it would go on moving the group after the view is removed.
    Tween.stop(this.funcBtnGroup);
    this.#pedestal.dispose();
  }

  #float(): void {
    // `update` can run many times, and each run would otherwise add another loop on the same
    // group.
    Tween.stop(this.funcBtnGroup);
    // One round takes 1000 ms and ends at the `y` where it began, so the loop repeats without a
    // jump.
    Tween.on(this.funcBtnGroup, { loop: true })
      .set({ y: 0 })
      .to({ y: 5 }, 500, Ease.quadInOut)
      .to({ y: 0 }, 500, Ease.quadInOut);
  }
}

classes.register('com.FuncView', FuncView);
