/*
 * Plays one animation and then removes itself from its parent. `update()` reads `old` and `now`,
 * which must be set before, picks the effects and starts the count. The end of the count starts
 * the second part, in which the difference slides in and everything fades out. `removeUI()` ends
 * the effects and the tweens of both containers.
 */
import { ConstD } from '#data/ConstD';
import { classes } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import { Ease } from '#platform/engine/tween/Ease';
import { Tween } from '#platform/engine/tween/Tween';
import type { PartsOf } from '#platform/kit/skin';
import { FontMerge } from '#ui/FontMerge';
import { View } from '#ui/View';
import { EffectSlot } from '../EffectSlot';
import type { FightPowerChangeItemSkin } from './skins';

/**
 * Effects for a power gain of at most `upTo`. `glow` starts with the animation, `burst` when the number has
 * reached the new power.
 */
const SHOWS: readonly { readonly upTo: number; readonly burst?: string; readonly glow?: string }[] = [
  { upTo: 0 },
  { upTo: 10_000, glow: '2' },
  { upTo: 100_000, burst: 'jxzz', glow: '2' },
  { upTo: 300_000, burst: 'bfzz', glow: '3' },
  { upTo: Number.POSITIVE_INFINITY, burst: 'kbks', glow: '4' },
];

const COUNT_MS = 1000;
const glyphs = (value: number) => FontMerge.getKey('ability_3', value);

export interface FightPowerChangeItem extends PartsOf<typeof FightPowerChangeItemSkin> {}

/**
 * Animation of a change in power. The number runs from the old to the new power. Then the difference appears above
 * the number.
 */
export class FightPowerChangeItem extends View {
  static override skin = 'FightPowerChangeItemSkin';
  old = 0;
  now = 0;
  readonly #glow = new EffectSlot();
  readonly #burst = new EffectSlot();

  override update(): void {
    const { old, now, changeContainer, c_text } = this;
    const change = now - old;
    // A change of 0 gets the same arrow as a loss.
    this.imgArrow.skinName = change > 0 ? 'Common_arrow_skin3' : 'Common_arrow_skin4';
    this.changeTxt.text = glyphs(Math.abs(change));
    changeContainer.visible = false;
    // Needs the new text from above, because its width decides how far to the left the slide
    // begins.
    changeContainer.x = -this.changeTxt.width;

    // Takes the first row that fits, so the rows must stay in ascending order. A gain of 10,000
    // has only a glow, 10,001 also a burst, and a loss matches the first row, without effects. The
    // infinite last row guarantees a match for every number.
    const { burst, glow } = SHOWS.find(({ upTo }) => change <= upTo)!;
    this.#glow.show(this.effect_2, ConstD.getUIEffect('effect_ability/zlts'), glow);
    const write = (value: number) => {
      c_text.text = glyphs(value);
    };
    write(old);
    Functor.countUp(c_text, old, now, COUNT_MS, write, this, () => this.#showChange(burst));
  }

  #showChange(burst: string | undefined): void {
    // If the view has left the stage by the end of the count, no new tweens or effects may start
    // after the cleanup.
    if (!this.stage) return;
    const { changeContainer, abilityContainer } = this;
    changeContainer.visible = true;
    Tween.on(changeContainer)
      .to({ x: (this.width - changeContainer.width) / 2 }, 500, Ease.backOut)
      .to({ alpha: 0 }, 1200);
    if (burst) this.#burst.show(this.effect_1, ConstD.getUIEffect(`effect_ability/${burst}`), 'idle', false);
    // Removes the view 1500 ms after the count has ended, about 2500 ms after `update()`.
    Tween.on(abilityContainer)
      .wait(1000)
      .to({ alpha: 0 }, 500)
      .call(() => this.parent?.removeChild(this));
  }

  protected override removeUI(): void {
    this.#glow.dispose();
    this.#burst.dispose();
    Tween.stop(this.changeContainer);
    Tween.stop(this.abilityContainer);
  }
}

classes.register('FightPowerChangeItem', FightPowerChangeItem);
