/*
 * Holds a plot at one step until the condition chosen by `p_type` is met. Starting the step adds a
 * listener or a frame task, or checks at once whether the condition already holds. The event
 * methods compare the type first, so events for other types change nothing. All ways to a normal
 * end lead through `finish`, which removes what was added.
 */
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { TimerManager } from '#platform/core/TimerManager';
import { TaskCon } from '#player/tasks/TaskCon';
import { shownControl } from '../shownControl';
import { int, Wait } from '../tables';
import { BasePlotStep } from './BasePlotStep';
import { COMPANIONS, EVENT_WAITS } from './waits';

/** Event that ends a battle pause. The step then continues to wait. */
const RESUME = 'KSZD';

/**
 * Waits until a condition is met. `Plot` calls a method of this step after each event that can meet the
 * condition.
 */
export class WaitConditionStep extends BasePlotStep {
  get condType(): number {
    return int(this.record.p_type);
  }

  get condValue(): string {
    return String(this.record.p_value ?? '');
  }

  override operate(): void {
    super.operate(false);
    if (this.condType === Wait.TOUCH) App.stage.addListener('touchBegin', this.finish, this);
    else if (this.condType === Wait.CONTROL) TimerManager.addFrameTask(this.#lookForControl, this);
    else if (this.condType === Wait.TASK) this.onTaskCanSumbit();
    else if (this.condType === Wait.COMPANION) this.isAnyActive();
    else if (this.condType === Wait.EVENT) {
      // Without its own `hasCome`, an entry uses `holds` for this early check. An event without an
      // entry has neither, so the step waits for it.
      const { holds, hasCome = holds, pauses } = EVENT_WAITS.get(this.condValue) ?? {};
      if (hasCome?.()) this.#end(pauses);
    }
  }

  onSpecificEvent(event: string): void {
    if (this.condType !== Wait.EVENT || event !== this.condValue) return;
    const { holds, pauses } = EVENT_WAITS.get(event) ?? {};
    if (event === RESUME) this.script.stopBattleWait('battleWait');
    else if (!holds || holds()) this.#end(pauses);
  }

  onEnterBattleScene(): void {
    if (this.condType === Wait.SCENE) this.#end(true);
  }

  onTaskCanSumbit(): void {
    if (this.condType === Wait.TASK && TaskCon.in?.checkTaskCanSumbit(int(this.condValue))) this.finish();
  }

  isAnyActive(): void {
    if (this.condType === Wait.COMPANION && COMPANIONS.get(this.condValue)?.()) this.finish();
  }

  override finish(): void {
    // Comes first, because a remaining listener or frame task would call `finish` again at the
    // next touch or frame.
    this.undo();
    super.finish();
  }

  protected override undo(): void {
    if (this.condType === Wait.TOUCH) App.stage.removeListener('touchBegin', this.finish, this);
    else if (this.condType === Wait.CONTROL) TimerManager.removeTask(this.hashCode);
  }

  #lookForControl(): void {
    if (shownControl(this.condValue)) this.finish();
  }

  #end(pauses = false): void {
    // `finish` ignores a step that isn't running, so such a step must not pause the battle either.
    if (pauses && this.operating) this.script.beginBattleWait();
    this.finish();
  }
}

classes.register('WaitConditionStep', WaitConditionStep);
