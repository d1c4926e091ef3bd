import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { ObjectPool } from '#platform/core/ObjectPool';
import type { PartsOf } from '#platform/kit/skin';
import { Layer } from '#platform/views/LayerManager';
import { UI } from '#ui/UI';
import { UIView } from '#ui/UIView';
import { FlyData } from '#ui/widgets/alerts/FlyData';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { Func } from './Func';
import { FuncFlyIcon } from './FuncFlyIcon';
import type { FuncInfo } from './FuncInfo';
import type { FuncNewWindowSkin } from './skins';
import { countSpecialWindow } from './specialWindows';

const STAY_MS = 3000;
const FLY_AFTER_MS = 1000;
const FLY_MS = 800;

export interface FuncNewWindow extends PartsOf<typeof FuncNewWindowSkin> {}

/**
 * Announces a game feature that has opened. The icon of the feature then flies to the control that opens the
 * feature's window.
 */
export class FuncNewWindow extends UIView<FuncInfo> {
  static override skin = 'FuncNewWindowSkin';
  override layerIndex = Layer.FLOAT_PROMPT;
  override centerOffsetV = UI.PANEL_COMMON_OFFSETV;
  readonly #rays = new EffectSlot();
  /** Latest flight of an icon that this window has started. */
  #flight: FlyData | undefined;

  protected override initUI(): void {
    this.c_effect.touchEnabled = this.c_effect.touchChildren = false;
  }

  protected override addUI(): void {
    super.addUI();
    this.#flight = undefined;
    this.addL(this, 'tap', this.playTween);
    countSpecialWindow(1);
    this.addCycle(STAY_MS, this.close, `${this.hashCode}_stay`);
  }

  override update(): void {
    const info = this.params;
    if (info) {
      this.iconGroup.visible = true;
      this.nameTxt.text = Msg.getPHE('sys_open_new_function', info.name);
      this.descriptionTxt.runs = info.story;
      this.updateImage(this.currencyIcon, ConstD.getOpenFunctionIcon(String(info.icon)));
      this.updateImage(this.titleIcon, ConstD.getOpenFunctionIcon(info.titleRes));
    }
    this.#rays.show(this.c_effect, ConstD.getUIEffect('common/shouyitisheng/'), 'shouyitisheng');
    this.addCycle(FLY_AFTER_MS, this.playTween);
  }

  playTween(): void {
    this.removeTask(this.hashCode);
    this.removeL(this, 'tap', this.playTween);
    const info = this.params;
    if (info?.flyTo) {
      this.#fly(info);
      return;
    }
    if (info) Func.in?.checkReqPlot(info.id);
    this.close();
  }

  /** Called when the icon lands. The window may have closed by then, or show the next game feature. */
  onTweenEnd(flight: FlyData, info: FuncInfo): void {
    ObjectPool.push(flight.target);
    flight.target = undefined;
    Func.in?.checkReqPlot(info.id);
    if (this.#flight === flight) this.close();
  }

  protected override removeUI(): void {
    countSpecialWindow(-1);
    // Clears texts and pictures, so that the next announcement doesn't start with them.
    this.nameTxt.text = '';
    this.descriptionTxt.runs = [];
    for (const image of [this.currencyIcon, this.titleIcon]) this.updateImage(image, '');
    this.#rays.dispose();
  }

  #fly(info: FuncInfo): void {
    const target = ObjectPool.pop(FuncFlyIcon);
    target.funcInfo = info;
    const { anchorX, anchorY } = target;
    const flight: FlyData = Object.assign(new FlyData(), {
      target,
      duration: FLY_MS,
      // The flying icon starts at the position of the window's own icon, which is hidden during the flight.
      fromPt: this.iconGroup.toGlobal({ x: anchorX, y: anchorY }),
      toUI: info.flyTo,
      onFinish: () => this.onTweenEnd(flight, info),
    });
    this.#flight = flight;
    this.iconGroup.visible = false;
    App.dispatch(Events.functionFlies, { data: flight, queue: 1 });
  }
}

classes.register('com.FuncNewWindow', FuncNewWindow);
