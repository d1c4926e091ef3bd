import * as Events from '#framework/events';
import { PHE } from '#framework/messages/PHE';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { SoundUtils } from '#ui/SoundUtils';
import { int } from '../tables';
import { BaseActorStep } from './bases';

/** Shows a dialog line and plays the speaker's voice. The voice continues after the line has closed. */
export class PlotDialogStep extends BaseActorStep {
  /** Set if the player has skipped this line. All later lines of the script are then skipped, too. */
  isSkip = false;

  override start(): void {
    const before = this.script.getPrevSteps(this.index);
    if (before.some(step => step instanceof PlotDialogStep && step.isSkip)) this.#skipByPlayer();
    else super.start();
  }

  override operate(): void {
    super.operate(false);
    const { script, record } = this;
    const { taskState } = script;
    const endsTaskDialog = !!taskState && this.index === script.stepCount - 1;
    const maySkip = !endsTaskDialog && !script.forbidSkip && this.canSkip();
    App.dispatch(Events.dialogWanted, {
      actorId: this.actorId,
      text: PHE.format(record.text),
      actorPic: record.p_actorPic,
      actorName: record.p_actorName,
      side: int(record.p_side),
      duration: int(record.p_duration),
      callback: () => this.finish(),
      skipHandler: maySkip ? () => this.#skipByPlayer() : undefined,
      taskState,
    });
    if (record.p_dub) SoundUtils.playPlotSound(record.p_dub, this.hashCode);
  }

  override reset(): void {
    super.reset();
    this.isSkip = false;
  }

  protected override undo(): void {
    App.dispatch(Events.plotDialogClosed);
  }

  #skipByPlayer(): void {
    this.isSkip = true;
    this.skip();
  }
}

classes.register('PlotDialogStep', PlotDialogStep);
