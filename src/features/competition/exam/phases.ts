import { Data } from '#data/Data';
import type { SystemParamData } from '#data/tables';
import { classes } from '#platform/core/classes';

/** Part of `ImperialExamInfo` that the phases change. */
interface Exam {
  order: number;
}

/**
 * Base class for the phases of the exam. A phase lasts until the next call from the server, even if its time
 * is over.
 */
export abstract class ImperialExamState_Base {
  /** Time when the phase has started, in server milliseconds. */
  startTime = 0;

  constructor(protected readonly exam: Exam) {}

  /** Name of the system parameter with the duration. Undefined for a phase without a duration. */
  protected readonly parameter: keyof SystemParamData | undefined;

  /** Duration of the phase in seconds. */
  get interval(): number {
    return this.parameter ? Number(Data.getSystemParam(this.parameter)) || 0 : 0;
  }
  get endTime(): number {
    return this.startTime + 1000 * this.interval;
  }

  onEnterState(startTime: number): void {
    this.startTime = startTime;
  }
  /** Does nothing in this project, but extensions can override it. */
  onExitState(): void {}
}

export class ImperialExamState_Close extends ImperialExamState_Base {
  /** Does nothing, because this phase has no start time. */
  override onEnterState(): void {}
}

export class ImperialExamState_Prepare extends ImperialExamState_Base {
  protected override readonly parameter = 'IMPERIAL_EXAM_PREPARE_TIME';

  override onEnterState(startTime: number): void {
    super.onEnterState(startTime);
    this.exam.order = 0;
  }
}

export class ImperialExamState_Answer extends ImperialExamState_Base {
  protected override readonly parameter = 'IMPERIAL_EXAM_ANSWER_TIME';
}

/** Pause after a question. The right answer is shown during the pause. */
export class ImperialExamState_Transition extends ImperialExamState_Base {
  protected override readonly parameter = 'IMPERIAL_EXAM_NEXT_TIME';
}

classes.register('ImperialExamState_Close', ImperialExamState_Close);
classes.register('ImperialExamState_Prepare', ImperialExamState_Prepare);
classes.register('ImperialExamState_Answer', ImperialExamState_Answer);
classes.register('ImperialExamState_Transition', ImperialExamState_Transition);
