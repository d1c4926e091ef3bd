import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes, isA, use } from '#platform/core/classes';
import { DateUtils, SECOND } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { UI } from '#ui/UI';
import { View } from '#ui/View';
import type { ImperialExamRemindViewSkin } from './skins';

/** Class names of the exam's states, each with the ID of the message that shows the remaining seconds. */
const PHASES = [
  ['ImperialExamState_Prepare', 'imperial_exam_prepare_msg'],
  ['ImperialExamState_Answer', 'imperial_exam_answer_msg'],
  ['ImperialExamState_Transition', 'imperial_exam_transition_msg'],
] as const;

export interface ImperialExamRemindView extends PartsOf<typeof ImperialExamRemindViewSkin> {}

/** Shows the current question and the remaining time of the imperial exam. A tap opens the exam. */
export class ImperialExamRemindView extends View {
  static override skin = 'ImperialExamRemindViewSkin';
  override commands = [Events.examPhaseChanged, Events.examQuestionChanged];

  constructor() {
    super();
    this.touchChildren = false;
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this, 'tap', () => UI.in.openUI('ImperialExamMainView'));
  }

  override update(): void {
    this.#showQuestion();
    this.#showTime();
  }

  override command(...[code]: Heard<this>): void {
    if (code === Events.examQuestionChanged) this.#showQuestion();
    else this.#showTime();
  }

  #showQuestion(): void {
    const { curQuestionInfo, questionTotalNum } = use('ImperialExamCon')?.imperialExamInfo ?? {};
    this.questionOrderTxt.visible = !!curQuestionInfo;
    if (curQuestionInfo)
      this.questionOrderTxt.markup = Msg.getPHE(
        'imperial_exam_order',
        curQuestionInfo.order,
        questionTotalNum,
      );
  }

  /** Shows the remaining time of the exam's current state. Called every second until the time is 0. */
  #showTime(): void {
    const state = use('ImperialExamCon')?.imperialExamInfo.curState;
    this.removeTask(this.hashCode);
    if (!state || isA(state, 'ImperialExamState_Close')) return;
    const left = Math.max(0, state.endTime - DateUtils.serverNow);
    if (left) this.addCycle(left % SECOND || SECOND, () => this.#showTime());
    const seconds = Math.ceil(left / SECOND);
    const [, text] = PHASES.find(([name]) => isA(state, name)) ?? [];
    this.remainTimeTxt.markup = text ? Msg.getPHE(text, seconds) : '';
    this.remainTimeBar.maximum = state.interval;
    this.remainTimeBar.value = seconds;
  }
}

classes.register('ImperialExamRemindView', ImperialExamRemindView);
