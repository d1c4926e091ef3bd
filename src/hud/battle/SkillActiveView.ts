/*
 * Runs a timed announcement of the skill in `curActiveSkillId`. `update` puts the parts back to
 * their start, fills in the skill and starts a chain of tweens: after a pause `#fly` opens the
 * list and sends the icon to its place there, then `#land` reveals the skill and finally takes the
 * view off its parent. The steps pass on the skill's index and share `curActiveSkillId`, which
 * `SkillActiveItem` reads to keep the lock closed. Without interruption the run takes 2000 + 1500
 * + 2000 + 1000 = 6500 ms.
 */
import { ConstD } from '#data/ConstD';
import { Feature } from '#data/features';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { Tween } from '#platform/engine/tween/Tween';
import type { PartsOf } from '#platform/kit/skin';
import { NewFunction } from '#player/functions/NewFunction';
import { Player } from '#player/Player';
import { bottomInset } from '#ui/insets';
import { UI } from '#ui/UI';
import { View } from '#ui/View';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import type { SkillActiveItem } from './SkillActiveItem';
import type { SkillActiveViewSkin } from './skins';

/** Index of the page with the skills in `RoleView`. */
const SKILL_PAGE = 1;
const ABOVE_MENU = 107;

/** Position of the announced icon, before it moves into the list. */
const ICON = { x: 256, y: 78, scaleX: 1, scaleY: 1 };
// Distance, centre and scale of the icons in the list.
const ROW_STEP = 73;
/**
 * Half of the 63 pixels of an icon in the list. `ROW_STEP` is those 63 pixels plus the gap of 10.
 */
const ROW_MIDDLE = 31.5;
const ROW_SCALE = 0.6;

// Milliseconds for the steps of the animation.
const PAUSE = 2000;
const FLIGHT = 1500;
const GROWTH = 1000;

export interface SkillActiveView extends PartsOf<typeof SkillActiveViewSkin> {}

/**
 * Announces a new skill of the avatar. The icon then moves into the list of all skills, where the skill is
 * unlocked.
 */
export class SkillActiveView extends View {
  static override skin = 'SkillActiveViewSkin';
  readonly #rays = new EffectSlot();
  readonly #flash = new EffectSlot();

  constructor() {
    super();
    this.touchEnabled = false;
    this.left = this.right = this.top = this.bottom = 0;
  }

  protected override addUI(): void {
    super.addUI();
    this.skillItem.showTip = false;
    this.addL(this.listGroup, 'tap', this.#openSkills);
  }

  protected override onStageResize(): void {
    this.allGroup.bottom = ABOVE_MENU + bottomInset();
  }

  get #training() {
    return Player.in?.avatarTrain;
  }

  override update(): void {
    const { skillItem, listGroup, skillGroup, nameTxt, nextTxt, skillList } = this;
    // An update may arrive in the middle of the animation, so the old tweens end before the parts
    // are reset.
    Tween.stop(skillItem);
    Tween.stop(listGroup);
    skillGroup.visible = skillItem.visible = true;
    listGroup.visible = false;
    Object.assign(skillItem, ICON);
    const avatar = this.#training?.getAvatarInfo(Player.in?.upAvatarId ?? 0) as any;
    const skill = avatar?.getSkillInfo(this.#training?.curActiveSkillId);
    if (!skill) return;
    skillItem.data = skill;
    nameTxt.text = skill.skillCfg.name;
    this.#rays.show(this.bgEffect, ConstD.getSkillEffectUrl('jsjn'), 'idle');
    this.#flash.show(this.unlockEffect, ConstD.getSkillEffectUrl('jsjn_z'), 'idle');
    const skills: any[] = avatar.skillList;
    // Compares by identity, so `getSkillInfo` has to return the very object that `skillList`
    // contains.
    const index = skills.indexOf(skill);
    skillList.collection = skills;
    const next = skills[index + 1];
    nextTxt.text = next ? Msg.getPHE('hero_skill_active_next', next.skillCfg.name) : '';
    Tween.on(skillItem).wait(PAUSE).call(this.#fly, this, index);
  }

  #fly(index: number): void {
    const { skillGroup, skillItem, listGroup, skillList } = this;
    skillGroup.visible = false;
    listGroup.visible = true;
    listGroup.scaleX = listGroup.scaleY = 0;
    Tween.on(listGroup).to({ scaleX: 1, scaleY: 1 }, GROWTH);
    // The list group is still at scale 0 here. Subtracting its anchor gives the corner it has at
    // full size, which it reaches before the icon arrives. For index 2 the icon's centre ends 73 *
    // 2 + 31.5 = 177.5 pixels right of the list's left edge.
    const x = listGroup.x - listGroup.anchorX + skillList.x + ROW_STEP * index + ROW_MIDDLE;
    const y = listGroup.y - listGroup.anchorY + skillList.y + ROW_MIDDLE;
    Tween.on(skillItem)
      .to({ x, y, scaleX: ROW_SCALE, scaleY: ROW_SCALE }, FLIGHT)
      .call(this.#land, this, index);
  }

  #land(index: number): void {
    // Has to come before `updateLock`, which would otherwise still see a new skill and keep the
    // lock.
    if (this.#training) this.#training.curActiveSkillId = 0;
    this.skillItem.visible = false;
    (this.skillList.rendererAt(index) as SkillActiveItem | undefined)?.updateLock(true);
    Tween.on(this.listGroup)
      .wait(PAUSE)
      .to({ scaleX: 0, scaleY: 0 }, GROWTH)
      .call(() => this.parent?.removeChild(this));
  }

  #openSkills(): void {
    if (NewFunction.isOpen(Feature.AVATAR_TRAINING)) UI.in.openUI('RoleView', SKILL_PAGE);
  }

  /** Resets `curActiveSkillId`, so that an interrupted announcement isn't shown again. */
  protected override removeUI(): void {
    if (this.#training) this.#training.curActiveSkillId = 0;
    // Drops the pending callbacks, so that `#fly` or `#land` can't run on a removed view.
    Tween.stop(this.skillItem);
    Tween.stop(this.listGroup);
    this.#rays.dispose();
    this.#flash.dispose();
  }
}

classes.register('SkillActiveView', SkillActiveView);
