/*
 * Covers a skill icon with a lock while the skill is locked or still being announced, and plays an
 * effect on the icon when `SkillActiveView` calls `updateLock(true)`.
 */
import { ConstD } from '#data/ConstD';
import { classes } from '#platform/core/classes';
import { Group } from '#platform/kit/Group';
import { Player } from '#player/Player';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { SkillIconItem2 } from '#ui/widgets/icons/SkillIconItem';

/** Centre of the icon in pixels. */
const MIDDLE = 32;

/** Skill in the list of `SkillActiveView`. A new skill looks locked until the animation has ended. */
export class SkillActiveItem extends SkillIconItem2 {
  readonly #flash = new EffectSlot();
  #holder: Group | undefined;

  override update(): void {
    super.update();
    this.updateLock();
  }

  updateLock(playEffect = false): void {
    if (!this.isReady || !this.data) return;
    // While `curActiveSkillId` still names this skill, the lock stays even if `isUnlock` is
    // already true, so the caller has to reset that ID first.
    const isNew = this.data.skillId === Player.in?.avatarTrain?.curActiveSkillId;
    if (this.lockGrp) this.lockGrp.visible = isNew || this.data.isUnlock === false;
    if (!playEffect) return;
    // The holder is created for the first effect and reused for later ones.
    if (!this.#holder) {
      this.#holder = new Group();
      this.#holder.x = this.#holder.y = MIDDLE;
      this.addChild(this.#holder);
    }
    const name = 'zhuangbeiyangchengtexiao';
    this.#flash.playOnce(this.#holder, ConstD.getUIEffect(`${name}/`), name);
  }

  protected override removeUI(): void {
    this.#flash.dispose();
  }
}

classes.register('SkillActiveItem', SkillActiveItem);
