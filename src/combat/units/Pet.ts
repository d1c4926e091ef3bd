/*
 * Defines a caster whose usual place is just outside the view, on the side that the caller passes
 * in. It also reports used skills to the server and redraws its halo or title when the replicated
 * values behind them change.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Props } from '#platform/core/remote/calls';
import type { BaseGuise } from '#scene/BaseGuise';
import { guiseOf } from '../common';
import { ArrivingCaster } from './ArrivingCaster';

/** Distance in pixels between the edge of the view and the place outside the view where the pet appears. */
const BEYOND = 100;

export interface Pet extends Omit<Props<'Pet'>, keyof ArrivingCaster> {}
export class Pet extends ArrivingCaster {
  protected override readonly kind = 'Pet';
  protected override readonly codes = { entered: Events.petEntered, left: Events.petLeft };

  override get guiseClass(): new () => BaseGuise {
    return guiseOf('GPet');
  }

  protected override get rowId(): number {
    return this.petId;
  }

  /**
   * With a view from 400 to 1734, the result is 300 on the left and 1834 on the right.
   */
  protected override usualX(isLeft: boolean): number {
    const { left, right } = this.scene!.camera;
    return isLeft ? left - BEYOND : right + BEYOND;
  }

  override synUseSkill(time: number, skillId: number): void {
    // The same condition decides in `Role.preRenderAction` whether damage is reported.
    if (this.hold || this.robatIsOwnerPlayer) this.hall.synUseSkill(time, skillId);
  }

  on_jlLevel(): void {
    this.guise?.updateHaloEffect();
  }
  on_jlImgId(): void {
    this.guise?.updateHaloEffect();
  }
  on_wxLevel(): void {
    this.updateTitle();
  }
  on_wxImgId(): void {
    this.updateTitle();
  }
}

classes.register('com.Pet', Pet);
