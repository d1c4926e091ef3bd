import { Data } from '#data/Data';
import type { SystemParamData } from '#data/tables';
import { classes } from '#platform/core/classes';

/** Field of the exam that the phases change. */
interface Exam {
  order: number;
}

/** Base class of the exam's phases. A phase doesn't end by itself, but with the server's next call. */
export abstract class ImperialExamState_Base {
  /** Milliseconds of the server's clock. */
  startTime = 0;

  constructor(protected readonly exam: Exam) {}

  protected readonly length: keyof SystemParamData | undefined = undefined;

  /** Duration in seconds. */
  get interval(): number {
    return this.length ? Number(Data.getSystemParam(this.length)) || 0 : 0;
  }
  get endTime(): number {
    return this.startTime + 1000 * this.interval;
  }

  onEnterState(startTime: number): void {
    this.startTime = startTime;
  }
  onExitState(): void {}
}

export class ImperialExamState_Close extends ImperialExamState_Base {
  override onEnterState(): void {}
}

export class ImperialExamState_Prepare extends ImperialExamState_Base {
  protected override readonly length = 'IMPERIAL_EXAM_PREPARE_TIME';

  override onEnterState(startTime: number): void {
    super.onEnterState(startTime);
    this.exam.order = 0;
  }
}

export class ImperialExamState_Answer extends ImperialExamState_Base {
  protected override readonly length = 'IMPERIAL_EXAM_ANSWER_TIME';
}

/** Pause between questions, which shows the right answer. */
export class ImperialExamState_Transition extends ImperialExamState_Base {
  protected override readonly length = 'IMPERIAL_EXAM_NEXT_TIME';
}

classes.register('ImperialExamState_Close', ImperialExamState_Close);
classes.register('ImperialExamState_Prepare', ImperialExamState_Prepare);
classes.register('ImperialExamState_Answer', ImperialExamState_Answer);
classes.register('ImperialExamState_Transition', ImperialExamState_Transition);
