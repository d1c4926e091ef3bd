import { ConstD } from '#data/ConstD';
import { classes } from '#platform/core/classes';
import { Ease } from '#platform/engine/tween/Ease';
import { Tween } from '#platform/engine/tween/Tween';
import type { PartsOf } from '#platform/kit/skin';
import { View } from '#ui/View';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import type { GuideArrowSkin, GuideBustHintSkin, GuideFocusRectSkin } from '../skins';
import { AROUND } from '../skins';
import { speakerOf } from '../speakerOf';

/** Value of `halo` that shows corners instead of a hand. */
const CORNERS = 2;
/** Size of the frame at the start of its animation, relative to its normal size. */
const ZOOM = 4;
/** Height of the part of the hand that is below the fingertip, in pixels. */
const HAND_LENGTH = 100;
// Position of the fingertip in the frame. `FROM_RIGHT` is the distance from the right edge in pixels. `FROM_MIDDLE`
// is the distance from the middle as a fraction of the height.
const FROM_RIGHT = 45;
const FROM_MIDDLE = 0.2;

/** Base class for the symbols of guides. The layout of the layer doesn't move these symbols. */
export class GuideSymbol extends View {
  override autoDestroy = true;
  protected readonly sign = new EffectSlot();

  constructor() {
    super();
    this.inLayout = false;
  }

  /** Does nothing, so that the player can follow a guide quickly. */
  override noteVisible(): void {}

  protected override removeUI(): void {
    this.sign.dispose();
  }
}

export interface FocusRect extends PartsOf<typeof GuideFocusRectSkin> {}

/** Frame around a control, with a hand that points at the control. */
export class FocusRect extends GuideSymbol {
  static override skin = 'GuideFocusRectSkin';
  override touchChildren = false;
  #halo = 0;

  override setSize(width: number, height = width): void {
    this.width = width;
    this.height = height;
  }

  setImage(halo: number): void {
    this.#halo = halo;
    this.update();
  }

  override update(): void {
    if (!this.isEntered) return;
    const action = this.#halo === CORNERS ? 'jujiao' : 'xiaoshouzhi';
    this.sign.show(this.effect, ConstD.getUIEffect('yindao_shou/'), action);
  }

  /**
   * Moves the hand to the right, so that the control's text stays visible. Near the lower edge of the screen,
   * turns the hand so that it stays on the screen.
   */
  fitHand(stageHeight: number): void {
    if (!this.isEntered) return;
    const isLow = this.y + this.height / 2 + HAND_LENGTH > stageHeight;
    this.effect.rotation = isLow ? -90 : 0;
    if (this.#halo === CORNERS) {
      this.effect.horizontalCenter = this.effect.verticalCenter = 0;
      return;
    }
    const fromMiddle = FROM_MIDDLE * this.height;
    this.effect.horizontalCenter = Math.max(0, this.width / 2 - FROM_RIGHT);
    this.effect.verticalCenter = isLow ? -fromMiddle : fromMiddle;
  }

  /** Shows a large frame and shrinks it to its normal size within `ms` milliseconds. */
  zoomIn(ms: number): void {
    const across = (this.width * (1 - ZOOM)) / 2;
    const down = (this.height * (1 - ZOOM)) / 2;
    Tween.on(this.bg)
      .set({ left: across, right: across, top: down, bottom: down, alpha: 0 })
      .to({ ...AROUND, alpha: 1 }, ms, Ease.quadOut);
  }

  protected override removeUI(): void {
    Tween.stop(this.bg);
    Object.assign(this.bg, AROUND, { alpha: 1 });
    super.removeUI();
  }
}

export interface Arrow extends PartsOf<typeof GuideArrowSkin> {}

/** Hand that points at a control. The fingertip is at the position of this view. */
export class Arrow extends GuideSymbol {
  static override skin = 'GuideArrowSkin';
  override touchBlocked = true;

  override update(): void {
    this.sign.show(this.effect, ConstD.getUIEffect('xiaoshouzhi02'), 'xiaoshouzhi');
  }
}

export interface BustHint extends PartsOf<typeof GuideBustHintSkin> {}

/** Box with the text of a guide and the portrait of the speaker. */
export class BustHint extends GuideSymbol {
  static override skin = 'GuideBustHintSkin';
  override touchBlocked = true;
  #text = '';
  #portrait = '';

  updateText(text: string, image: string | undefined, actor: number): void {
    this.#text = text;
    this.#portrait = image || speakerOf(actor).portrait;
    this.update();
  }

  override update(): void {
    if (!this.isEntered) return;
    this.text.markup = this.#text;
    this.updateImage(this.img, this.#portrait && ConstD.getGuideBustRes(this.#portrait));
  }
}

classes.register('FocusRect', FocusRect);
classes.register('Arrow', Arrow);
classes.register('BustHint', BustHint);
