import { State } from '#data/unitStates';
import { classes, isA } from '#platform/core/classes';
import type { PointLike } from '#platform/core/Random';
import { towards } from '#scene/steps';
import type { Role } from '../units/Role';
import { BaseAI } from './BaseAI';

/** AI of heroes and monsters. If the unit has a destination, it walks there before it attacks. */
export class BattleAI extends BaseAI {
  destPoint: PointLike | undefined;

  override onCreate(): void {
    super.onCreate();
    this.addListener('onDead', () => this.changeTarget(undefined));
  }

  override onDestroy(): void {
    super.onDestroy();
    this.clearDestPoint();
  }

  override reset(isEntering: boolean): void {
    super.reset(isEntering);
    if (isEntering) this.clearDestPoint();
  }

  setDestPoint(x: number, y: number): void {
    if (!this.owner.canMove) return;
    this.clearNextSkillInfo();
    this.changeTarget(undefined);
    this.destPoint = { x, y };
  }

  clearDestPoint(): void {
    this.destPoint = undefined;
  }

  /**
   * Copies the destination of `master`, the hero that the camera follows. So a hero that joins the fight
   * later walks to the same place.
   */
  copyMasterDest(master: (Role & { ai?: BattleAI }) | undefined): void {
    const { owner } = this;
    const dest = master?.ai?.destPoint;
    if (dest && master !== owner && owner.hold && owner.canMove) this.destPoint = dest;
  }

  override tick(_dt: number): void {
    if (!this.prepare()) return;
    if (this.destPoint && this.owner.canMove) this.moveToDestPoint(this.destPoint);
    else if (this.owner.state !== State.CHARGE) this.playNextAction();
  }

  private playNextAction(): void {
    const { owner } = this;
    const { nextSkillId } = owner.skill;
    // If the player has requested a skill, the avatar uses it first.
    if (nextSkillId && isA(owner, 'Avatar') && !owner.isTrans) {
      if (!owner.skill.canUseSkillId(nextSkillId)) return;
      owner.idle();
      owner.skill.useRealSkill(nextSkillId);
      return;
    }
    const plan = this.planned();
    if (plan) this.pursue(plan);
  }

  private moveToDestPoint({ x, y }: PointLike): void {
    const { owner } = this;
    if (owner.isStateLimitMove || (owner.state !== State.IDLE && owner.state !== State.RUN)) return;
    owner.move();
    if (x !== owner.x) owner.changeDirection(x > owner.x);
    if (x !== owner.x) this.step(towards(owner.x, x, owner.runSpeedx), owner.y);
    else if (y !== owner.y) this.step(owner.x, towards(owner.y, y, owner.runSpeedy));
    if (owner.x !== x || owner.y !== y) return;
    this.clearDestPoint();
    owner.idle();
  }
}

classes.register('com.BattleAI', BattleAI);
