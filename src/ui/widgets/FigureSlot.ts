import { ConstD } from '#data/ConstD';
import type { Animator } from '#platform/engine/animation/Animator';
import type { DisplayContainer } from '#platform/engine/DisplayContainer';
import { RenderUtils } from '#platform/views/RenderUtils';

/** Shows a single animated figure in a window. A new figure replaces the previous one. */
export class FigureSlot {
  #figure: Animator | undefined;

  /** Shows a figure. Without a name, the current figure is removed. */
  show(holder: DisplayContainer | undefined, name: string | undefined, action = 'idle'): void {
    if (!holder || !name) this.#figure?.unload();
    else
      this.#figure = RenderUtils.playAnimatorUrl(
        holder,
        this.#figure,
        name,
        name,
        action,
        ConstD.getAnimatorUrl(),
        true,
      );
  }

  dispose(): void {
    this.#figure?.destroy();
    this.#figure = undefined;
  }
}
