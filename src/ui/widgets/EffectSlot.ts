import type { MmeRender } from '#platform/engine/animation/MmeRender';
import { RenderEvent } from '#platform/engine/animation/RenderEvent';
import type { DisplayContainer } from '#platform/engine/DisplayContainer';
import { RenderUtils } from '#platform/views/RenderUtils';

/** Shows a single effect in a window. A new effect replaces the previous one. */
export class EffectSlot {
  #player: MmeRender | undefined;

  /**
   * Plays an effect. Without an action, the current effect ends. If the same looping action is already
   * playing, it continues.
   */
  show(
    holder: DisplayContainer | undefined,
    folder: string,
    action: string | undefined,
    loops = true,
  ): MmeRender | undefined {
    const player = this.#player;
    if (!holder || !action) player?.unload();
    else if (!loops || player?.url !== folder || player.getCurActionName() !== action)
      this.#player = RenderUtils.playUIEffect(holder, player, folder, action, 0, loops);
    return this.#player;
  }

  /** Ends the current effect. Returns its player, if there is one. */
  hide(): MmeRender | undefined {
    this.#player?.unload();
    return this.#player;
  }

  /** Plays an action once. Then hides the effect, because its last picture would stay visible. */
  playOnce(holder: DisplayContainer | undefined, folder: string, action: string): void {
    const player = this.show(holder, folder, action, false);
    player?.addOnceListener(RenderEvent.RENDER_PLAY_END, player.unload, player);
  }

  dispose(): void {
    this.#player?.dispose();
    this.#player = undefined;
  }
}
