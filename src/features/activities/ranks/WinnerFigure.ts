/*
 * Draws the winner of a ranking into one container, in one of two ways. If the rewards contain a
 * whole-figure exterior, `show` plays the animation of this figure; otherwise it renders the
 * player with a weapon and clothes. Each call of `show` clears whichever way it doesn't use, so
 * the same object can show one winner after another. `release` ends both.
 */
import { ConstD } from '#data/ConstD';
import type { Animator } from '#platform/engine/animation/Animator';
import type { DisplayContainer } from '#platform/engine/DisplayContainer';
import { RenderUtils } from '#platform/views/RenderUtils';
import { Player } from '#player/Player';
import { CommonUtils } from '#ui/CommonUtils';
import type { SparseItems } from '../itemsOf';
import type { RankRow } from './rankPlaces';

// Types of the avatar's exteriors.
const WEAPON = 1;
const FASHION = 2;
const WHOLE_FIGURE = 4;

const SCALE = 0.8;

/** Shows the player on the first place, with the weapon and the clothes from the reward for this place. */
export class WinnerFigure {
  #animator: Animator | undefined;

  constructor(private readonly holder: DisplayContainer) {}

  show({ rid, upAvatarId, battleweaponId, battlefashionId }: RankRow, rewards: SparseItems): void {
    const { holder } = this;
    const training = Player.in?.avatarTrain;
    // `rewards` can have holes. `map` keeps them and `find` visits them as undefined, so `won`
    // needs `each?.type`.
    const exteriors = rewards.map(item => item && training?.getItemMap(item.id));
    const won = (type: number): number | undefined => exteriors.find(each => each?.type === type)?.id;
    const whole = rid && won(WHOLE_FIGURE);
    if (whole) {
      const name = training?.getExteriorInfo(whole)?.dragonBones ?? '';
      const root = ConstD.getAnimatorUrl();
      this.#animator = RenderUtils.playAnimatorUrl(holder, this.#animator, name, name, 'idle', root, true);
    } else this.#dropAnimator();
    if (whole || !rid) CommonUtils.unloadPlayer(holder);
    else {
      // Each exterior falls back on its own: if the rewards contain a weapon but no clothes, the
      // clothes are still those in `battlefashionId`.
      const weapon = won(WEAPON) ?? battleweaponId;
      const fashion = won(FASHION) ?? battlefashionId;
      CommonUtils.renderPlayer(holder, SCALE, upAvatarId, weapon, fashion);
    }
  }

  release(): void {
    this.#dropAnimator();
    CommonUtils.unrenderPlayer(this.holder);
  }

  /**
   * Also clears the field, so that a later call doesn't destroy the same animator twice.
   */
  #dropAnimator(): void {
    this.#animator?.destroy();
    this.#animator = undefined;
  }
}
