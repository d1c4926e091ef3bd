/*
 * Defines a caster that takes over the avatar's position and direction and, when it appears,
 * starts buffs on a living avatar. Its header and saved level both follow the current level of its
 * `aoyiSkillId` skill.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Props } from '#platform/core/remote/calls';
import type { BaseGuise } from '#scene/BaseGuise';
import { guiseOf } from '../common';
import { AddType } from '../Skill';
import { Caster } from './Caster';

/** Stoic, which appears at the position of the player's avatar. */
export interface Stoic extends Omit<Props<'Stoic'>, keyof Caster> {}
export class Stoic extends Caster {
  protected override readonly kind = 'Stoic';
  protected override readonly codes = { entered: Events.stoicEntered, left: Events.stoicLeft };

  override get guiseClass(): new () => BaseGuise {
    return guiseOf('GStoic');
  }

  protected override get rowId(): number {
    return this.stoicId;
  }

  /** Returns the picture of the stoic's head, which depends on the skill level. */
  override get header(): string {
    // With a parent header of `abc` and skill level 3, the result is `abc3`.
    return this.heroResCfg ? `${super.header}${this.skill.getSkillLevel(this.aoyiSkillId)}` : '';
  }

  protected override get savedLevel(): number {
    return this.skill.getSkillLevel(this.aoyiSkillId);
  }

  protected override takePlace(): void {
    const { avatar } = this;
    // Only x, y and the direction come from the avatar. The stoic keeps its own `z`.
    if (avatar) this.onClientLocation(avatar.x, avatar.y, this.z, avatar.right);
  }

  protected override onAppear(): void {
    const { avatar } = this;
    // The buffs come from the avatar's skill component, not from the stoic's own.
    if (avatar && !avatar.isDead) avatar.skill.applySelfBuffList(AddType.STOIC);
  }
}

classes.register('com.Stoic', Stoic);
