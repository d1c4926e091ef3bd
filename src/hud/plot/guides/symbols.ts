import { ConstD } from '#data/ConstD';
import { classes } from '#platform/core/classes';
import { StringUtils } from '#platform/core/StringUtils';
import { Ease } from '#platform/engine/tween/Ease';
import { Tween } from '#platform/engine/tween/Tween';
import type { PartsOf } from '#platform/kit/skin';
import { View } from '#ui/View';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import type { GuideArrowSkin, GuideBustHintSkin, GuideFocusRectSkin } from '../skins';
import { AROUND } from '../skins';
import { speakerOf } from '../speakerOf';

const CORNERS = 2;
const ZOOM = 4;
/** Height of the hand below its fingertip. */
const HAND_LENGTH = 100;
/** Position of the fingertip: pixels from the right edge, and vertical offset as a share of the height. */
const [FROM_RIGHT, FROM_MIDDLE] = [45, 0.2];

/** Base class for the symbols of guides. Not moved by the layout of its layer. */
export class GuideSymbol extends View {
  override autoDestroy = true;
  protected readonly sign = new EffectSlot();

  constructor() {
    super();
    this.inLayout = false;
  }

  protected override removeUI(): void {
    this.sign.dispose();
    super.removeUI();
  }
}

export interface FocusRect extends PartsOf<typeof GuideFocusRectSkin> {}

/** Frame with a hand. */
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

  /** Keeps the hand off the control's text. At the stage's lower edge, the hand comes from above. */
  fitHand(stageHeight: number): void {
    if (!this.isEntered) return;
    const isLow = this.y + this.height / 2 + HAND_LENGTH > stageHeight;
    const isHand = this.#halo !== CORNERS;
    this.effect.rotation = isLow ? -90 : 0;
    this.effect.horizontalCenter = isHand ? Math.max(0, this.width / 2 - FROM_RIGHT) : 0;
    this.effect.verticalCenter = isHand ? (isLow ? -FROM_MIDDLE : FROM_MIDDLE) * this.height : 0;
  }

  /** Shrinks the frame to its normal size. */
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

/** Hand with its fingertip at the view's position. */
export class Arrow extends GuideSymbol {
  static override skin = 'GuideArrowSkin';
  override touchBlocked = true;

  override update(): void {
    this.sign.show(this.effect, ConstD.getUIEffect('xiaoshouzhi02'), 'xiaoshouzhi');
  }
}

export interface BustHint extends PartsOf<typeof GuideBustHintSkin> {}

/** Text with the portrait of its speaker. */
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
    this.text.runs = StringUtils.textToRichText(this.#text);
    this.updateImage(this.img, this.#portrait && ConstD.getGuideBustRes(this.#portrait));
  }
}

classes.register('FocusRect', FocusRect);
classes.register('Arrow', Arrow);
classes.register('BustHint', BustHint);
