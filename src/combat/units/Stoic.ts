import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Props } from '#platform/core/remote/calls';
import type { BaseGuise } from '#scene/BaseGuise';
import { guiseOf } from '../neighbours';
import { Caster } from './Caster';

/** Buffs of the avatar that come with his stoic. */
const STOIC_BUFFS = 2;

/** The spirit of an armour, which rises where its bearer stands. */
export interface Stoic extends Omit<Props<'Stoic'>, keyof Caster> {}
export class Stoic extends Caster {
  protected override readonly kind = 'Stoic';
  protected override readonly codes = [Events.stoicEntered, Events.stoicLeft] as const;

  override get guiseClass(): new () => BaseGuise {
    return guiseOf('GStoic');
  }

  protected override get rowId(): number {
    return this.stoicId;
  }

  /** Each level has a picture of its own. */
  override get header(): string {
    return this.heroResCfg ? `${super.header}${this.skill.getSkillLevel(this.aoyiSkillId)}` : '';
  }

  protected override get savedLevel(): number {
    return this.skill.getSkillLevel(this.aoyiSkillId);
  }

  protected override takePlace(): void {
    const { avatar } = this;
    if (avatar) this.onClientLocation(avatar.x, avatar.y, this.z, avatar.right);
  }

  protected override onAppear(): void {
    const { avatar } = this;
    if (avatar && !avatar.isDead) avatar.skill.applySelfBuffList(STOIC_BUFFS);
  }
}

classes.register('com.Stoic', Stoic);
