import { ConstD } from '#data/ConstD';
import { classes } from '#platform/core/classes';
import type { MmeRender } from '#platform/engine/animation/MmeRender';
import type { Group } from '#platform/kit/Group';
import { RenderUtils } from '#platform/views/RenderUtils';
import { RedMarker } from './RedMarker';

/** Style of markers that show a pointing hand. */
export const HAND = 2;

/** Marker for the red points of `RedManager`: a dot, or a pointing hand. */
export class RedPointView extends RedMarker {
  declare effect: Group | undefined;
  #look = 1;
  #hand: MmeRender | undefined = undefined;

  get style(): number {
    return this.#look;
  }
  set style(value: number | undefined) {
    this.#look = value ?? 1;
    this.#point();
  }

  override get visible(): boolean {
    return super.visible;
  }
  override set visible(value: boolean) {
    if (value === super.visible) return;
    super.visible = value;
    this.#point();
  }

  override update(): void {
    this.#point();
  }

  protected override removeUI(): void {
    this.#hand?.dispose();
    this.#hand = undefined;
    super.removeUI();
  }

  #point(): void {
    if (this.#look !== HAND || !this.visible || !this.isEntered) {
      this.#hand?.unload();
      return;
    }
    const url = ConstD.getUIEffect('yindao_shou');
    this.#hand = RenderUtils.playUIEffect(this.effect, this.#hand, url, 'xiaoshouzhi', 0, true);
  }
}

classes.register('com.RedPointView', RedPointView);
