import { ConstD } from '#data/ConstD';
import { engineTime } from '#platform/core/clock';
import { Shape } from '#platform/engine/Shape';
import type { Component } from '#platform/kit/Component';
import type { GlyphLabel } from '#platform/kit/GlyphLabel';
import type { Group } from '#platform/kit/Group';
import type { Image } from '#platform/kit/Image';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { MaskCDItem } from '#ui/widgets/MaskCDItem';

interface Parts {
  /** Component to which the mask of `cdIcon` is added. */
  readonly cdItem: Component;
  readonly cdTxt: GlyphLabel;
  readonly cdIcon: Image;
  readonly effect: Group;
}

/**
 * Shows the cooldown of a skill on its button. A dark cover shrinks while the seconds count down. The button
 * glows when the skill is ready.
 */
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

  /**
   * `total` is the whole cooldown in milliseconds. If `total` is 0, the remaining time replaces it. `endTime` is the end
   * of the cooldown in milliseconds of the engine's clock. The cover stays full while more than `total` remains.
   */
  show(total: number, endTime: number): void {
    const { cdIcon, effect } = this.parts;
    const left = endTime - engineTime();
    const isReady = left <= 0;
    cdIcon.visible = !isReady;
    if (isReady) this.#mask.end();
    else this.#mask.start(total || left, endTime);
    effect.scaleX = effect.scaleY = this.glowScale;
    this.#ready.show(
      effect,
      ConstD.getSkillEffectUrl('jinengkuang'),
      isReady ? 'jinengkuang_xunhuan' : undefined,
    );
  }

  /** Removes the dark cover and the glow from the skill button. */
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
