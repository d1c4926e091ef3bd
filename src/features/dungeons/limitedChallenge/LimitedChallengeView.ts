/*
 * Runs the window of one limited challenge: boss, countdown, rounds and the button to fight. The
 * view stores neither the challenge nor the selected round; both are read from TimeChallengeCon
 * whenever needed. Taps on rounds and arrows only change the selected round there, and `command`
 * redraws the affected parts when the event arrives. `update` draws everything, in an order where
 * the rounds come before the parts that depend on them.
 */
import { ConstD } from '#data/ConstD';
import { DropGroupUtils } from '#data/DropGroupUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes, use } from '#platform/core/classes';
import { DateUtils } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import { Ease } from '#platform/engine/tween/Ease';
import { Tween } from '#platform/engine/tween/Tween';
import type { ItemTap } from '#platform/kit/List';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import { setBtnEnabled } from '#ui/common/locks';
import { formatCycleTimeStr } from '#ui/common/texts';
import { PanelView } from '#ui/PanelView';
import { ITEM_TIP } from '#ui/Tips';
import { UI } from '#ui/UI';
import { FigureSlot } from '#ui/widgets/FigureSlot';
import { show } from '#ui/widgets/show';
import type { LimitedChallengeViewSkin } from './skins';
import { RED_POINTS, TimeChallengeCon } from './TimeChallengeCon';
import type { TimeChallengeInfo } from './TimeChallengeInfo';
import type { TimeChallengeRoundInfo } from './TimeChallengeRoundInfo';

/** Values of `heroType` for which the preview button shows a soldier. */
const SOLDIERS = [1, 3];
/** Duration of the slide from one group of rounds to another, in milliseconds. */
const CHANGE = 500;

interface Params {
  readonly id?: number | string;
  /** If true, the home city opens again when the window closes. */
  readonly closeShowCity?: boolean;
}

export interface LimitedChallengeView extends PartsOf<typeof LimitedChallengeViewSkin> {}

/** Window of a limited challenge, with its boss and its rounds in groups of five. */
export class LimitedChallengeView extends PanelView<Params> {
  static override skin = 'LimitedChallengeViewSkin';
  override commands = [Events.challengesKnown, Events.challengeRoundChanged, Events.challengeRoundPassed];
  readonly #figure = new FigureSlot();

  /**
   * Looked up on each access, so a challenge object replaced in the controller is picked up. It is
   * undefined without a controller, and callers must cope with that.
   */
  get #challenge(): TimeChallengeInfo | undefined {
    return TimeChallengeCon.in?.getTimeChallengeInfoById(this.params?.id);
  }

  get #round(): TimeChallengeRoundInfo | undefined {
    return this.#challenge?.curRoundInfo;
  }

  protected override initUI(): void {
    this.roundList.layout = new GridLayout({ rows: 1 });
    this.roundNameList.layout = new GridLayout({ rows: 1, justify: 'gaps' });
    this.groupBar.labelFunction = () => '';
  }

  protected override addUI(): void {
    super.addUI();
    // Back and close share one handler, because either may have to bring back the home city.
    this.panelBottomView.backHandler = this.panelBottomView.closeHandler = () => this.#leave();
    const { leftBtn, rightBtn, challengeBtn, rankBtn, previewBtn, introBtn } = this;
    this.onTap(leftBtn, () => this.#turn(-1));
    this.onTap(rightBtn, () => this.#turn(1));
    this.addL(this.roundList, 'itemTap', ({ data }) =>
      this.#challenge?.set_curRoundInfo((data as ItemTap<TimeChallengeRoundInfo>).item),
    );
    this.onTap(challengeBtn, this.#fight);
    this.onTap(rankBtn, () => {
      if (this.#round) UI.in.openUI('LimitedChallengeWindow', this.#round);
    });
    this.onTap(introBtn, () => UI.in.openUI('IntroductionView', { skinName: LimitedChallengeView.skin }));
    this.onTap(previewBtn, this.#preview);
  }

  override update(): void {
    const challenge = this.#challenge;
    if (!challenge) return;
    this.updateImage(this.bgImg, ConstD.getCommonImg('co_bg_5'));
    this.#showBoss(challenge);
    // Ends the countdown of an earlier `update`, which must not go on once the challenge is
    // closed.
    this.removeTask(this.hashCode);
    show(this.timeTitle, challenge.isOpen);
    if (challenge.isOpen) {
      this.#showTime();
      this.addCycle(1000, this.#showTime);
    } else this.timeTxt.text = Msg.getContent('activity_hall_not_in_cycle');
    this.#showRounds(challenge);
    this.#showGroup();
    this.#showArrows();
    this.#showRound();
    this.#showButton();
  }

  override command(...[code, data]: Heard<this>): void {
    // An event without an id concerns every challenge and passes; one with another challenge's id
    // is ignored.
    if (data?.id && data.id !== this.#challenge?.id) return;
    if (code === Events.challengesKnown) this.update();
    else if (code === Events.challengeRoundChanged) {
      this.roundList.selectedItem = this.#round;
      // Within one group the list stays where it is, and the bar and the arrows keep their values.
      if (data.isDivGroupIdChange) {
        this.#slide();
        this.#showGroup();
        this.#showArrows();
      }
      this.#showRound();
      this.#showButton();
    } else {
      // A passed round moves the bar and swaps the button for the text; the selection and the
      // description stay.
      this.#showGroup();
      this.#showButton();
    }
  }

  #leave(): void {
    this.close();
    if (this.params?.closeShowCity) UI.in.openUI('HomeCityView');
  }

  protected override removeUI(): void {
    this.#figure.dispose();
    // Stopping the slide also skips its final `call`, so the arrows have to be freed by hand.
    Tween.stop(this.roundList);
    this.#letTurn(true);
  }

  // Boss and remaining time

  #showBoss({ id, res, showItem }: TimeChallengeInfo): void {
    this.panelBottomView.titleIndex = id;
    this.#figure.show(this.figureGrp, res);
    // `update` may run again with other data, so a tip from before must be detached when there is
    // no item.
    if (showItem) this.attachTip(this.previewBtn, ITEM_TIP, showItem);
    else this.detachTip(this.previewBtn);
  }

  #preview(): void {
    const { showItemId, heroType, heroIllusionId } = this.#challenge ?? {};
    // With an item the button shows its tip, so no window opens. A missing `heroType` becomes 0,
    // which is not in `SOLDIERS`, and ends here too.
    if (showItemId || !SOLDIERS.includes(heroType ?? 0)) return;
    const soldierInfo = use('SoldierCon')?.sysInfo.getInfoById(heroIllusionId ?? 0);
    if (soldierInfo) UI.in.openUI('SoldierMainPropInfoWindow', { soldierInfo, isLookActive: true });
  }

  #showTime(): void {
    const seconds = ((this.#challenge?.endTime ?? 0) - DateUtils.serverNow) / 1000;
    // At the end the countdown removes itself and the last text stays until the next `update`.
    if (seconds > 0) this.timeTxt.text = formatCycleTimeStr(seconds);
    else this.removeTask(this.hashCode);
  }

  // Rounds and their groups

  #showRounds({ roundInfoArr }: TimeChallengeInfo): void {
    this.roundList.collection = roundInfoArr;
    if (!this.#round) return;
    this.roundList.selectedItem = this.#round;
    // `#place` needs the content width of the new collection, so the layout must be brought up to
    // date before scrolling.
    this.validateNow();
    this.#scroll();
    // Scrolls again in the next frame, when the list of rounds has its full width.
    this.later(() => {
      // The round may be gone by the next frame.
      if (this.#round) this.#scroll();
    });
  }

  get #place(): number {
    // Scroll position of the selected group; a group is as wide as the scroller and groups count
    // from 1. With a width of 500 group 3 starts at 1000, but a content width of 1200 limits it to
    // 700. The outer `Math.max` gives 0 if the content is narrower than the scroller.
    const { width } = this.roundScroller;
    const group = this.#round?.divGroupId ?? 1;
    return Math.max(0, Math.min((group - 1) * width, this.roundList.contentWidth - width));
  }

  #scroll(): void {
    // Jumps without animation. A slide under way would overwrite the position, so it is stopped
    // first and the arrows are freed in its place.
    Tween.stop(this.roundList);
    this.#letTurn(true);
    this.roundList.scrollH = this.#place;
  }

  #slide(): void {
    const { roundList } = this;
    Tween.stop(roundList);
    // Blocks the arrows for the 500 milliseconds of the slide, so that taps cannot start another
    // turn meanwhile.
    this.#letTurn(false);
    Tween.on(roundList)
      .to({ scrollH: this.#place }, CHANGE, Ease.quadInOut)
      .call(() => this.#letTurn(true));
  }

  #letTurn(isFree: boolean): void {
    this.leftBtn.touchEnabled = this.rightBtn.touchEnabled = isFree;
  }

  #groupBeside(step: number): readonly TimeChallengeRoundInfo[] {
    // Step 0 gives the selected group itself, -1 and 1 its neighbours. A missing group gives an
    // empty array, which `#turn` and `#showArrows` take as the end of the list.
    const group = (this.#round?.divGroupId ?? 0) + step;
    return this.#challenge?.getRoundInfoArrByDivGroupId(group) ?? [];
  }

  #turn(step: number): void {
    const [round] = this.#groupBeside(step);
    // The first round only supplies the group's number; the challenge decides which round of the
    // group becomes selected.
    if (round) this.#challenge?.set_defaultCurRoundInfo(round.divGroupId);
  }

  #showArrows(): void {
    setBtnEnabled(this.leftBtn, !!this.#groupBeside(-1).length);
    setBtnEnabled(this.rightBtn, !!this.#groupBeside(1).length);
  }

  #showGroup(): void {
    if (!this.#round) return;
    const rounds = this.#groupBeside(0);
    this.roundNameList.collection = rounds;
    const first = rounds.findIndex(({ isPass }) => !isPass);
    // The scale counts the gaps between rounds, and the value is the index of the last round
    // before the first unpassed one. With five rounds and two passed, `first` is 2, the maximum 4
    // and the value 1. With all five passed `first` is -1 and the value is 4, a full bar; with
    // none passed the value is -1.
    this.groupBar.maximum = rounds.length - 1;
    this.groupBar.value = (first < 0 ? rounds.length : first) - 1;
  }

  // Selected round

  #showRound(): void {
    const round = this.#round;
    if (!round) return;
    this.nameTxt.text = round.name;
    // The empty array clears the rewards of the round selected before.
    this.rewardList.collection = round.dropId ? DropGroupUtils.getAllDropItems(round.dropId) : [];
    // The `res` of a round is text with markup, while the `res` of a challenge goes to the boss
    // figure.
    this.descTxt.markup = round.res;
    this.rankBtn.visible = round.idRank;
  }

  #showButton(): void {
    const round = this.#round;
    if (!round) return;
    // Button and text exclude each other. A round not yet reached keeps the button, but disabled.
    show(this.challengeBtn, !round.isPass);
    show(this.haveKilledTxt, round.isPass);
    setBtnEnabled(this.challengeBtn, round.isReached);
    const code = RED_POINTS[round.timeChallengeInfo.id];
    // One button serves all rounds, so the red point is bound again for the round now selected.
    if (code) this.bindItem(this.challengeBtn, code, [round.id]);
  }

  #fight(): void {
    const round = this.#round;
    // Only sends the request; the window changes when `challengeRoundPassed` or another event
    // arrives.
    if (round) TimeChallengeCon.in?.reqChallengeLimitedTimeBoss(round.timeChallengeInfo.id, round.id);
  }
}

classes.register('LimitedChallengeView', LimitedChallengeView);
