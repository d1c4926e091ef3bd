import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { PlotStepBase } from '#platform/core/PlotStepBase';
import { int, isSet } from '../tables';
import { BasePlotStep } from './BasePlotStep';

/** Counters of battle pauses, by `p_type`. */
const PAUSES: Readonly<Record<number, 'battleWait' | 'battleSpecialWait' | undefined>> = {
  1: 'battleWait',
  2: 'battleSpecialWait',
};

/**
 * Base class for steps that end immediately. If such a step is skipped, it still does its work. If the script
 * is aborted, it doesn't.
 */
abstract class InstantStep extends BasePlotStep {
  protected abstract work(isSkipped: boolean): void;

  override operate(): void {
    super.operate();
    this.work(false);
  }

  protected override catchUp(): void {
    this.work(true);
  }
}

export class EndPauseStep extends InstantStep {
  protected work(): void {
    this.script.stopBattleWait(PAUSES[int(this.record.p_type)]);
  }
}

export class SpecificEventStep extends InstantStep {
  protected work(): void {
    App.dispatch(Events.plotEventRaised, { event: String(this.record.p_event ?? '') });
  }
}

/** Skips other running steps of the same script. */
export class SkipStepStep extends InstantStep {
  protected work(): void {
    const breakOff = isSet(this.record.p_break);
    for (const step of this.#targets) if (step?.operating && step !== this) step.skip(breakOff);
  }

  get #targets(): (PlotStepBase | undefined)[] {
    const { script } = this;
    const named = String(this.record.p_tag ?? '');
    if (named === '*') return script.getDoingSteps();
    // The default tag of a step is its number. So ">" skips the earlier steps that have no other tag.
    const tags =
      named === '>' ? Array.from({ length: this.index }, (_, index) => index + 1) : named.split(',');
    return tags.map(tag => script.getStepByTag(tag));
  }
}

/** Closes guides of the same script, which ends their steps. `p_flag` contains the kinds of guides. */
export class CloseGuideStep extends InstantStep {
  protected work(skip: boolean): void {
    App.dispatch(Events.guidesClosed, { flag: int(this.record.p_flag), script: this.script, skip });
  }
}

classes.register('EndPauseStep', EndPauseStep);
classes.register('SpecificEventStep', SpecificEventStep);
classes.register('SkipStepStep', SkipStepStep);
classes.register('CloseGuideStep', CloseGuideStep);
