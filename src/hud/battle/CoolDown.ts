import { ConstD } from '#data/ConstD';
import { use } from '#platform/core/classes';
import { engineTime } from '#platform/core/clock';
import { Shape } from '#platform/engine/Shape';
import type { Component } from '#platform/kit/Component';
import type { GlyphLabel } from '#platform/kit/GlyphLabel';
import type { Group } from '#platform/kit/Group';
import type { Image } from '#platform/kit/Image';
import type { View } from '#ui/View';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { MaskCDItem } from '#ui/widgets/MaskCDItem';

interface Parts {
  /** Where the dark cover is cut out. */
  readonly cdItem: Component;
  readonly cdTxt: GlyphLabel;
  readonly cdIcon: Image;
  readonly effect: Group;
}

const PAUSE_CHECK = 250;

/** Buttons count by the clock, the fight by its steps: while it pauses, they have to wait with it. */
export function whilePaused(view: View, show: () => void): void {
  view.addCycle(PAUSE_CHECK, () => {
    if (use('SceneManager')?.room?.isPause) show();
  });
}

/** The look of a round button between two uses: a dark cover that shrinks, seconds, and a glow when it is ready. */
export class CoolDown {
  readonly #mask: MaskCDItem;
  readonly #shape = new Shape();
  readonly #ready = new EffectSlot();

  constructor(
    private readonly parts: Parts & { readonly width: number },
    private readonly glowScale: number,
  ) {
    parts.cdItem.addChild(this.#shape);
    this.#mask = new MaskCDItem(this.#shape, parts.width, parts.cdTxt, 0, '{$0}');
    parts.cdIcon.mask = this.#shape;
    this.end();
  }

  /** Milliseconds in all, and when it ends by the engine's clock. */
  show(total: number, endTime: number): void {
    const { cdIcon, effect } = this.parts;
    const left = endTime - engineTime();
    const isReady = left <= 0;
    cdIcon.visible = !isReady;
    if (isReady) this.#mask.end();
    else this.#mask.start(Math.max(total, left), endTime);
    effect.scaleX = effect.scaleY = this.glowScale;
    this.#ready.show(
      effect,
      ConstD.getSkillEffectUrl('jinengkuang'),
      isReady ? 'jinengkuang_xunhuan' : undefined,
    );
  }

  /** Neither cooling nor ready. */
  end(): void {
    this.#mask.end();
    this.parts.cdIcon.visible = false;
    this.#ready.show(this.parts.effect, '', undefined);
  }

  dispose(): void {
    this.end();
    this.#ready.dispose();
  }
}
