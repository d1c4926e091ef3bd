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
/** How far the hand reaches down from its fingertip. */
const HAND_LENGTH = 100;
/** It points so far from the right edge of a wide control, and so far from the middle of any, in parts of its height. */
const [FROM_RIGHT, FROM_MIDDLE] = [45, 0.2];

/** What a guide shows. It stands where it is put, whatever the layout of its layer. */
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

/** A frame with a hand in it. It takes touches as one piece. */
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

  /** The hand reaches out of the control and leaves its words to be read; at the stage's lower edge it comes from above. */
  fitHand(stageHeight: number): void {
    if (!this.isEntered) return;
    const isLow = this.y + this.height / 2 + HAND_LENGTH > stageHeight;
    const isHand = this.#halo !== CORNERS;
    this.effect.rotation = isLow ? -90 : 0;
    this.effect.horizontalCenter = isHand ? Math.max(0, this.width / 2 - FROM_RIGHT) : 0;
    this.effect.verticalCenter = isHand ? (isLow ? -FROM_MIDDLE : FROM_MIDDLE) * this.height : 0;
  }

  /** Its frame closes in from all sides. */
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

/** A hand whose fingertip is at its own place. */
export class Arrow extends GuideSymbol {
  static override skin = 'GuideArrowSkin';
  override touchBlocked = true;

  override update(): void {
    this.sign.show(this.effect, ConstD.getUIEffect('xiaoshouzhi02'), 'xiaoshouzhi');
  }
}

export interface BustHint extends PartsOf<typeof GuideBustHintSkin> {}

/** A few words, and who says them. */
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
