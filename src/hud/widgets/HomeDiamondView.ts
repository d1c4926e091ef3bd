/*
 * Previews the next diamond suit and leads to its window. `update` takes the state from
 * `DiamondCon` and switches between two displays: the diamonds that are still required, or a
 * picture as soon as `canActiveSuitInfo` is set. The halo and the red point belong to both.
 */
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { classes, use } from '#platform/core/classes';
import type { PartsOf } from '#platform/kit/skin';
import { UI } from '#ui/UI';
import { View } from '#ui/View';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { showPresses } from './pressing';
import type { HomeDiamondBtnSkin } from './skins';

/** Code of the button's red point. */
const RED = 30_118;

export interface HomeDiamondView extends PartsOf<typeof HomeDiamondBtnSkin> {}

/**
 * Button that opens the window for diamonds. Shows the colour and the minimum level of the diamonds that the
 * next diamond suit requires.
 */
export class HomeDiamondView extends View {
  static override skin = 'HomeDiamondBtnSkin';
  readonly #halo = new EffectSlot();
  override commands = [Events.nextSuitChanged, Events.readySuitChanged];

  constructor() {
    super();
    // The view itself receives the taps, because the listener in `addUI` is on the view and not on
    // its parts.
    this.touchChildren = false;
  }

  protected override addUI(): void {
    super.addUI();
    showPresses(this);
    this.addL(this, 'tap', this.buttonReleased);
    this.regUI(this, 'ZJ-YZTZAN');
    this.regGuide('HomeDiamondView.buttonReleased', this.buttonReleased);
  }

  override update(): void {
    const diamonds = use('DiamondCon');
    const { nextSuitInfo, canActiveSuitInfo } = diamonds?.get_sysInfo() ?? {};
    // Without a next suit, the previous display stays as it is.
    if (!diamonds || !nextSuitInfo) return;
    const { num, cfg } = nextSuitInfo;
    // With `num` 3 and no suit ready, the group is visible. Once a suit is ready, the group gives
    // way to `canActiveImg`.
    this.diamondGrp.visible = num > 0 && !canActiveSuitInfo;
    // With 0, the group is hidden, so its old icon and number don't matter.
    if (num) {
      this.repeatView.set_iconSource(diamonds.getStrOrIconByDQuality(cfg.color1 ?? 0, false));
      this.repeatView.set_curVal(num);
    }
    this.#halo.show(this.effect, ConstD.getUIEffect('guangquan02/'), 'idle');
    this.canActiveImg.visible = !!canActiveSuitInfo;
    this.bindItem(this, RED);
  }

  buttonReleased(): void {
    UI.in.openUI('DiamondMainView');
  }

  protected override removeUI(): void {
    this.#halo.dispose();
  }
}

classes.register('HomeDiamondView', HomeDiamondView);
