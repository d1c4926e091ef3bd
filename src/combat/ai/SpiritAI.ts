import { Data } from '#data/Data';
import { State } from '#data/unitStates';
import { classes } from '#platform/core/classes';
import { towards } from '#scene/steps';
import { maskedRow, plain } from '../masked';
import type { Spirit } from '../units/Spirit';
import { BaseAI } from './BaseAI';

/** Distance between the spirit and the player's avatar, in pixels. */
export const BEHIND = 100;
/** Distance in pixels from the place behind the avatar within which the spirit stands still. */
const LEEWAY = 50;

/** AI of spirits. Fights while enemies are in view, otherwise follows the player's avatar. */
export class SpiritAI extends BaseAI {
  declare owner: Spirit;

  override ownAI(): number {
    const { fashionId, spiritId } = this.owner;
    const heroId = fashionId ? Data.getFashionHeroId(fashionId) : Data.getSpiritHeroId(spiritId);
    return plain(maskedRow('HeroData', heroId)?.ai);
  }

  override onSkillEnd(_event: unknown): void {
    this.changeTarget(undefined);
  }

  override tick(_dt: number): void {
    if (!this.prepare()) return;
    const { owner } = this;
    const plan = owner.scene?.hasEnemyInRange(owner, true) ? this.planned() : undefined;
    if (plan) this.pursue(plan);
    else if (!this.target) {
      if (this.canWalk()) this.#followAvatar();
    } else if (this.target.isDead) this.changeTarget(undefined);
  }

  protected override canCharge(): boolean {
    return false;
  }

  #followAvatar(): void {
    const { owner } = this;
    const avatar = owner.scene?.getPlayerAvatar(owner.prid);
    if (!avatar) return;
    const goalX = avatar.x + (avatar.right ? -BEHIND : BEHIND);
    const offX = goalX - owner.x;
    const offY = avatar.y - owner.y;
    // Near the avatar, the spirit is slower than the avatar. Otherwise, it would run back and forth.
    const change = Math.abs(offX) > BEHIND ? 2 : -2;
    const speed = (run: number) => Math.max(run + change, 1);

    if (Math.abs(offX) > LEEWAY) {
      owner.changeDirection(offX > 0);
      owner.move();
      this.step(towards(owner.x, goalX, speed(avatar.runSpeedx)), owner.y);
    } else if (Math.abs(offY) > LEEWAY) {
      owner.changeDirection(avatar.x > owner.x);
      owner.move();
      this.step(owner.x, towards(owner.y, avatar.y, speed(avatar.runSpeedy)));
    } else if (owner.state !== State.IDLE) {
      owner.changeDirection(avatar.right);
      owner.idle();
    }
  }
}

classes.register('com.SpiritAI', SpiritAI);
