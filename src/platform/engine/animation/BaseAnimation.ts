import { classes } from '#platform/core/classes';

/** What the timed animations of the interface have in common. */
export class BaseAnimation {
  protected readonly _effectGrp: unknown[] = [];
  /** Durations are divided by it. */
  protected readonly _rate: number;

  constructor(rate?: number) {
    this._rate = rate || 1;
  }
}

classes.register('core.BaseAnimation', BaseAnimation);
