import type { MmeRender } from '../../platform/engine/animation/MmeRender';
import type { DisplayContainer } from '../../platform/engine/DisplayContainer';
import { RenderUtils } from '../../platform/views/RenderUtils';

/** Keeps the one effect that plays in a part of a screen. */
export class EffectSlot {
  #player: MmeRender | undefined = undefined;

  /** Nothing for an action ends what plays; the same one goes on. */
  show(holder: DisplayContainer | undefined, folder: string, action: string | undefined, loops = true): void {
    if (!holder || !action) {
      this.#player?.unload();
      return;
    }
    if (loops && this.#player?.url === folder && this.#player.getCurActionName() === action) return;
    this.#player = RenderUtils.playUIEffect(holder, this.#player, folder, action, 0, loops);
  }

  dispose(): void {
    this.#player?.dispose();
    this.#player = undefined;
  }
}
