import { classes } from '#platform/core/classes';

/** Base class of timed animations in the user interface. */
export class BaseAnimation {
  /** Unused in this project, but kept for extensions. */
  protected readonly _effectGrp: unknown[] = [];
  /** Speed of the animation: durations are divided by this value. */
  protected readonly _rate: number;

  constructor(rate?: number) {
    this._rate = rate || 1;
  }
}

classes.register('core.BaseAnimation', BaseAnimation);
