/*
 * Defines a caster whose usual place is the horizontal centre of the camera's view.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Props } from '#platform/core/remote/calls';
import type { BaseGuise } from '#scene/BaseGuise';
import { guiseOf } from '../common';
import { ArrivingCaster } from './ArrivingCaster';

export interface Peri extends Omit<Props<'Peri'>, keyof ArrivingCaster> {}
export class Peri extends ArrivingCaster {
  protected override readonly kind = 'Peri';
  protected override readonly codes = { entered: Events.periEntered, left: Events.periLeft };

  override get guiseClass(): new () => BaseGuise {
    return guiseOf('GPeri');
  }

  protected override get rowId(): number {
    return this.periId;
  }

  /**
   * Half the width is rounded up: with `left` 100 and `width` 1335, the result is 100 + 668 = 768.
   * The unit must be in a scene.
   */
  protected override usualX(): number {
    const { left, width } = this.scene!.camera;
    return left + Math.ceil(width / 2);
  }
}

classes.register('com.Peri', Peri);
