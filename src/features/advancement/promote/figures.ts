import { ConstD } from '#data/ConstD';
import { Ease } from '#platform/engine/tween/Ease';
import type { Group } from '#platform/kit/Group';
import { CommonUtils } from '#ui/CommonUtils';
import { bob, stopBob } from '#ui/common/bob';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { FigureSlot } from '#ui/widgets/FigureSlot';
import { PERI, PLAYER, PromoteCon } from './PromoteCon';

/** True for the promotion types that show a peri and shorten its cooldowns. */
export const isOfPeri = (type: number): boolean => PERI.includes(type);
/** Promotion types whose effect floats up and down. */
const FLOATING = [3, 5, 7];

/** Figure of a promotion system: the player or a companion. */
export class PromoteFigure {
  readonly #figure = new FigureSlot();
  readonly #peri = new EffectSlot();

  /** Shows the figure for a promotion type. A peri is an effect and is shown in `periHolder`. */
  show(type: number, holder: Group | undefined, periHolder: Group | undefined, scale: number): void {
    const name = PromoteCon.in?.getResNameByType(type);
    if (isOfPeri(type)) {
      if (periHolder) this.#peri.show(periHolder, name ? ConstD.getSkillEffectUrl(name) : '', name);
    } else if (holder && PLAYER.includes(type)) {
      this.#figure.show(holder, undefined);
      CommonUtils.renderPlayer(holder, scale);
    } else if (holder) {
      CommonUtils.unloadPlayer(holder);
      holder.scale.set(scale);
      this.#figure.show(holder, name);
    }
  }

  dispose(holder: Group | undefined): void {
    CommonUtils.unrenderPlayer(holder);
    this.#figure.dispose();
    this.#peri.dispose();
  }
}

const SCALE = 1.45;

/** Effect that shows the appearance of a promotion system at a certain level. */
export class LevelEffect {
  readonly #effect = new EffectSlot();

  play(holder: Group, res: string): void {
    holder.scale.set(SCALE);
    this.#effect.show(holder, res ? ConstD.getSkillEffectUrl(res) : '', res && 'idle');
  }

  /** Places the effect at the height `ground`, or lets it float between `from` and `to`. */
  place(holder: Group, type: number, ground: number, from: number, to: number): void {
    stopBob(holder);
    if (FLOATING.includes(type)) bob(holder, from, to, Ease.quadInOut);
    else holder.y = ground;
  }

  dispose(holder: Group): void {
    stopBob(holder);
    this.#effect.dispose();
  }
}
