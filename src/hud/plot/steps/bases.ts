import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Pointing } from '../events';
import { int } from '../tables';
import { BasePlotStep } from './BasePlotStep';

/** Value of `hideMethod`. The guide ends when the control at which it is shown disappears. */
const END = 1;
/** Value of `hideMethod`. The script restarts when the control at which the guide is shown disappears. */
const RESTART = 2;

export class BaseActorStep extends BasePlotStep {
  /** ID of the speaker in `HeroData`. 0 means the player. */
  get actorId(): number {
    return int(this.record.actor);
  }
}

/** Base class for steps that show a guide at a control. The step ends when the guide is closed. */
export class BaseGuideStep extends BasePlotStep {
  get relateUI(): string {
    return this.record.p_ui ?? '';
  }

  get hideMethod(): number {
    return int(this.record.p_hide);
  }

  /** Called when the control at which the guide is shown has disappeared. Returns whether the guide ends. */
  onHideCallback(): boolean {
    if (this.hideMethod === RESTART) this.script.start(true);
    return this.hideMethod === END;
  }

  protected get pointing(): Pointing {
    const { relateUI, script, index } = this;
    return { relateUI, script, index, onHide: () => this.onHideCallback(), callback: () => this.finish() };
  }

  protected override undo(): void {
    App.dispatch(Events.guideStepClosed, { script: this.script, index: this.index });
  }
}

/** Unused in this project, but kept for extensions. */
export class BaseMapStep extends BasePlotStep {
  get sceneMapId(): number {
    return int(this.record.p_map);
  }
}

classes.register('BaseActorStep', BaseActorStep);
classes.register('BaseGuideStep', BaseGuideStep);
classes.register('BaseMapStep', BaseMapStep);
