/*
 * Shows a picture, a name and an effect that follows the selection. Subclasses call `show` to fill
 * the tab; that call and later selection changes end in the same step, which reads `selected`.
 */
import { ConstD } from '#data/ConstD';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '../../ItemView';
import type { pictureTab } from '../blocks';
import { EffectSlot } from '../EffectSlot';

export interface GlowingTab extends PartsOf<typeof pictureTab> {}

/** Tab with a picture above its name, and an effect while the tab is selected. Its skin is `pictureTab`. */
export abstract class GlowingTab<T = unknown> extends ItemView<T> {
  readonly #glow = new EffectSlot();

  constructor() {
    super();
    this.touchChildren = false;
  }

  protected override onSelected(): void {
    // A selection that comes before the parts are ready isn't lost, because `show` reads
    // `selected` again.
    if (this.isReady) this.#showGlow();
  }

  protected show(icon: string | undefined, label = ''): void {
    this.updateImage(this.nameIcon, icon);
    this.labelDisplay.text = label;
    this.#showGlow();
  }

  #showGlow(): void {
    this.effect.scale.set(0.7);
    this.#glow.show(this.effect, ConstD.getUIEffect('guangquan02/'), this.selected ? 'idle' : undefined);
  }

  protected override removeUI(): void {
    this.#glow.dispose();
  }
}
