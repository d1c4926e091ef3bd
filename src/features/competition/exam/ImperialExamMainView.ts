/*
 * Draws the exam window and the rows of its option list from the state that `ImperialExamCon`
 * holds. The views keep no copy of the exam: an event makes the window read that state again and
 * redraw just the parts that the event concerns. A tap on an option goes the other way, through
 * `#answer`, which sets `isAnswer` in the shared state and sends the answer to the server. The
 * text with the remaining time is the exception, because it also schedules its own next run.
 */
import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { DateUtils, SECOND } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import type { DisplayEvent } from '#platform/engine/events';
import type { Label } from '#platform/kit/Label';
import type { ItemTap } from '#platform/kit/List';
import type { PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { PanelView } from '#ui/PanelView';
import { UI } from '#ui/UI';
import { ImperialExamCon } from './ImperialExamCon';
import type { ImperialExamOptionInfo } from './ImperialExamQuestionInfo';
import type { ImperialExamMainViewSkin, ImperialExamOptionListItemSkin } from './skins';

/**
 * Four rows of 62 with three gaps of 4 take 260, which just fits beside the picture of the last
 * winner, 262 high. A larger number needs a change in the skin too.
 */
const SHOWN_RANKS = 4;

/**
 * Looks the state up at each use, so nothing stale is held. The result is undefined while there is
 * no controller, and callers must cope with that.
 */
const exam = () => ImperialExamCon.in?.imperialExamInfo;

/** Shows the rank and the score of the player. */
export function showOwnRank(view: { readonly myRankTxt: Label; readonly myScoreTxt: Label }): void {
  // A missing record and a rank of 0 both count as outside the ranking, because the server sends 0
  // for a player without a rank.
  const own = exam()?.myRankInfo;
  view.myRankTxt.markup = own?.rank
    ? Msg.getPHE('imperial_exam_my_rank', own.rank)
    : Msg.getPHE('imperial_exam_out_of_rank');
  // The formatted score is itself an argument of the second message, so the order of these two
  // steps matters.
  const score = Msg.getPHE('imperial_exam_score', own?.score ?? 0);
  view.myScoreTxt.markup = Msg.getPHE('imperial_exam_my_score', score);
}

/**
 * Merges with the class of the same name and gives it the parts of the skin as typed fields. A
 * part that is renamed in the skin then shows up as a type error in the class.
 */
export interface ImperialExamMainView extends PartsOf<typeof ImperialExamMainViewSkin> {}

/** Window of the exam, with the current question and the first players of the ranking. */
export class ImperialExamMainView extends PanelView {
  static override skin = 'ImperialExamMainViewSkin';
  override commands = [
    Events.examKnown,
    Events.examRankingChanged,
    Events.examPhaseChanged,
    Events.examQuestionChanged,
    Events.examChampionChanged,
    Events.rivalKnown,
    Events.examAnswered,
  ];

  /**
   * The server otherwise sends the ranking when a question ends, so a window that opens in between
   * has to ask for it.
   */
  protected override onOpen(): void {
    ImperialExamCon.in?.getExamRank();
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.rankLinkBtn, () => UI.in.openUI('ImperialExamRankView'));
    this.addL(this.optionList, 'itemTap', ({ data }: DisplayEvent<ItemTap<ImperialExamOptionInfo>>) =>
      this.#answer(data.item),
    );
  }

  override update(): void {
    this.#showLastFirst();
    this.#showRanks();
    this.#showQuestion();
    this.#showOptions();
    this.#showTime();
  }

  /**
   * Codes without a branch of their own end in the last one. `examAnswered`, for instance, passes
   * both inner conditions and redraws just the options.
   */
  override command(...[code]: Heard<this>): void {
    if (code === Events.examKnown) this.update();
    else if (code === Events.examRankingChanged) this.#showRanks();
    else if (code === Events.examChampionChanged || code === Events.rivalKnown) this.#showLastFirst();
    else {
      // A new phase also needs the options redrawn below, since the pause after a question reveals
      // which of them is right.
      if (code === Events.examPhaseChanged) this.#showTime();
      if (code === Events.examQuestionChanged) {
        // `#showOptions` clears the selection just when the player may answer. Clearing it here as
        // well keeps the mark of the former question from staying on a row of the new one.
        this.optionList.selectedIndex = -1;
        // Otherwise a tap that was meant for the former question would answer the new one.
        this.stage?.touch.ignore();
        this.#showQuestion();
      }
      this.#showOptions();
    }
  }

  #showLastFirst(): void {
    const { lastFirstAvatarId = 0, lastFirstName = '' } = exam() ?? {};
    const heroId = Data.getItem('AvatarData', lastFirstAvatarId)?.heroId ?? 0;
    // If one of the lookups finds nothing, `picture` is undefined and no resource name is built
    // from it.
    const picture = Data.getItem('HeroData', heroId)?.heroResCfg?.examRes;
    this.updateImage(this.lastFirstImg, picture ? ConstD.getExamHalfBustRes(picture) : undefined);
    this.lastFirstTxt.text = lastFirstName;
  }

  #showRanks(): void {
    // `slice` makes a copy, so the shared array keeps its full length for the window with the
    // complete ranking.
    this.rankInfoList.collection = exam()?.imperialExamRankInfoArr.slice(0, SHOWN_RANKS);
    showOwnRank(this);
  }

  #showQuestion(): void {
    const { curQuestionInfo: question, questionTotalNum } = exam() ?? {};
    // Without a question both labels are hidden and keep their old text, which is replaced before
    // they are shown again.
    this.questionOrderTxt.visible = this.questionContentTxt.visible = !!question;
    if (!question) return;
    this.questionOrderTxt.markup = Msg.getPHE('imperial_exam_order', question.order, questionTotalNum);
    this.questionContentTxt.text = question.content;
  }

  /** Shows the options. The option that the player has tapped stays selected until the next question. */
  #showOptions(): void {
    const question = exam()?.curQuestionInfo;
    const { optionList } = this;
    optionList.visible = !!question;
    const mayAnswer = !!exam()?.mayAnswer;
    optionList.touchChildren = optionList.touchEnabled = mayAnswer;
    // Skipped once the player can't answer any more. That is what keeps the tapped row marked
    // while the right answer is shown.
    if (mayAnswer) optionList.selectedIndex = -1;
    optionList.collection = question?.optionInfoArr ?? [];
  }

  #answer({ index }: ImperialExamOptionInfo): void {
    const info = exam();
    // Checked again although the list is closed to touch when no answer is allowed, because the
    // state can change between the last redraw and the tap.
    if (!info?.mayAnswer) return;
    // The option rows take this flag as the sign to show right or wrong. They judge from the local
    // question data, so they don't need the server's reply for it.
    info.isAnswer = true;
    ImperialExamCon.in?.examAnswer(info.order, index);
  }

  /** Shows the remaining time of the phase. At 0, the text stays until the next phase begins. */
  #showTime(): void {
    const info = exam();
    const state = info?.curState;
    // Comes before both ways out of the method, which runs from events as well as from the task
    // that it adds at its end.
    this.removeTask(this.hashCode);
    // The keys are the phase objects themselves, compared by identity. Without exam info all three
    // keys are undefined and fall together, so the test of `state` below is needed to keep an
    // undefined phase from finding a text. The closed phase has no entry and clears the label.
    const texts = new Map<object | undefined, string>([
      [info?.state_Prepare, 'imperial_exam_prepare_msg'],
      [info?.state_Answer, 'imperial_exam_answer_msg'],
      [info?.state_Transition, 'imperial_exam_transition_msg'],
    ]);
    const text = state && texts.get(state);
    if (!text) {
      this.remainTimeTxt.text = '';
      return;
    }
    // A phase can outlast its time until the server starts the next one, so the difference may be
    // negative and is cut off at 0.
    const left = Math.max(0, state.endTime - DateUtils.serverNow);
    this.remainTimeTxt.markup = Msg.getPHE(text, Math.ceil(left / SECOND));
    // Runs again when the shown number has to change. With 4200 ms left the text says 5 and the
    // next run comes after 200 ms; with 4000 ms left the remainder is 0, so a full second is used
    // instead. At 0 nothing more is scheduled.
    if (left) this.addCycle(left % SECOND || SECOND, this.#showTime);
  }
}

export interface ImperialExamOptionListItem extends PartsOf<typeof ImperialExamOptionListItemSkin> {}

/**
 * Row with an option of a question. It is marked as right or wrong after the player has answered, and in the
 * pause after the question.
 */
export class ImperialExamOptionListItem extends ItemView<ImperialExamOptionInfo> {
  static override skin = 'ImperialExamOptionListItemSkin';

  override update(): void {
    const { data } = this;
    const info = exam();
    if (!data || !info) return;
    // The first option has the letter A.
    this.orderTxt.text = String.fromCharCode(64 + data.index);
    this.contentTxt.text = data.content;
    // Applies to the whole question and not just to the tapped option, so after an answer the
    // other rows get their marks too.
    const isTold = info.isAnswer || info.curState === info.state_Transition;
    this.rightImg.visible = isTold && data.isCorrect;
    this.wrongImg.visible = isTold && !data.isCorrect;
  }
}

classes.register('ImperialExamMainView', ImperialExamMainView);
// The skin of the main window names its row class by this string, so both must change together.
classes.register('ImperialExamOptionListItem', ImperialExamOptionListItem);
