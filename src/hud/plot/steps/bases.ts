import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Pointing } from '../events';
import { int } from '../tables';
import { BasePlotStep } from './BasePlotStep';

/** Actions after a guide's control has disappeared. By default, the guide waits until it is visible again. */
const END = 1;
const RESTART = 2;

export class BaseActorStep extends BasePlotStep {
  /** Row ID in `HeroData`. 0 for the player. */
  get actorId(): number {
    return int(this.record.actor);
  }
}

/** Shows a guide at a control. Ends when the guide is closed. */
export class BaseGuideStep extends BasePlotStep {
  get relateUI(): string {
    return this.record.p_ui ?? '';
  }

  get hideMethod(): number {
    return int(this.record.p_hide);
  }

  /** Called when the control has disappeared. Returns whether the guide ends. */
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

export class BaseMapStep extends BasePlotStep {
  get sceneMapId(): number {
    return int(this.record.p_map);
  }
}

classes.register('BaseActorStep', BaseActorStep);
classes.register('BaseGuideStep', BaseGuideStep);
classes.register('BaseMapStep', BaseMapStep);
