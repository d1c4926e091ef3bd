/*
 * Shows the mentor dungeon task by combining the player's counters with the settings in
 * `DailyTask`, where the claim buttons also send their requests. A change in the number of
 * monsters redraws the monster part, and the other events redraw the task part. Between events, a
 * cycle updates the countdown from `#nextRefresh`, which is asked for again when it has run out.
 */
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import { DateUtils, SECOND } from '#platform/core/DateUtils';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { bindDailyRed } from './bindDailyRed';
import { countColor } from './countColor';
import { DailyTask } from './DailyTask';
import { type DutyParts, showDungeonDuty } from './duty';
import { TAKEN } from './records';
import { Red } from './redPoints';
import type { DailySectStackViewSkin } from './skins';

export interface DailySectStackView extends PartsOf<typeof DailySectStackViewSkin>, DutyParts {}

/**
 * Page of the mentor dungeon. Shows how many monsters are there, how many fights the player has done today, and the
 * reward for these fights.
 */
export class DailySectStackView extends StackViewBase {
  static override skin = 'DailySectStackViewSkin';
  override commands = [
    Events.mentorDungeonNumChanged,
    Events.mentorDungeonStatusChanged,
    Events.mentorDungeonNpcNumChanged,
  ];
  /** Server time in milliseconds when the next monster appears; 0 if none follows. */
  #nextRefresh = 0;

  protected override addUI(): void {
    super.addUI();
    this.updateImage(this.bg, ConstD.getDailyActivityBg('ww_bg_1'));
    // `true` pays for the fights that are still missing; `false` on the next button claims without
    // paying.
    this.addL(this.oneKeyBtn, 'tap', () => DailyTask.instance?.receiveMentorDungeonRewards(true));
    this.addL(this.getRewardBtn, 'tap', () => DailyTask.instance?.receiveMentorDungeonRewards(false));
    this.addL(this.goBtn, 'tap', this.onGoToClick);
    this.addL(this.helpBtn, 'tap', () => UI.in.openUI('IntroductionView', { skinName: this.skinName }));
    this.regUI(this, 'RC-SM');
    this.regUI(this.goBtn, 'RC-SM-QWJSAN');
    this.regGuide('DailySectStackView.onGoToClick', this.onGoToClick);
    this.addCycle(SECOND, this.#showTime);
  }

  onGoToClick(): void {
    UI.in.openUI('DailySectChallengeWindowView');
  }

  override update(): void {
    // Must come before `#showMonsters`, which draws the countdown from this value.
    this.#nextRefresh = this.#askNextRefresh();
    this.#showMonsters();
    this.#showDuty();
    // The rewards are set only here, because the events of this page change counters and not the
    // list.
    this.itemList.collection = DailyTask.instance?.dailyMentorInfo.mentorDungeonRewards ?? [];
    bindDailyRed(this, this.getRewardBtn, Red.MENTOR_REWARD);
  }

  /**
   * The number of fights and the reward status both belong to the task part, so they share the
   * second branch.
   */
  override command(...[code]: Heard<this>): void {
    if (code === Events.mentorDungeonNpcNumChanged) this.#showMonsters();
    else this.#showDuty();
  }

  #askNextRefresh(): number {
    return DailyTask.instance?.dailyMentorInfo.nextRefreshTime() ?? 0;
  }

  #showTime(): void {
    // A time in the past counts as 0, so the countdown does not become negative.
    const left = Math.max(0, this.#nextRefresh - DateUtils.serverNow);
    // `left` is already calculated, so a new time shows up at the next call. While no monster
    // follows, the value stays 0 and each call asks again.
    if (!left) this.#nextRefresh = this.#askNextRefresh();
    // Parts of a second are cut off: 65,500 ms left gives 65.
    this.timeTxt.text = DateUtils.formatDigitTimespan(Math.trunc(left / SECOND));
  }

  #showMonsters(): void {
    const { mentorDungeonNpcNum = 0 } = Player.in ?? {};
    const max = DailyTask.instance?.dailyMentorInfo.mentorDungeonNpcMax ?? 0;
    this.enemyNumTxt.text = `${mentorDungeonNpcNum}/${max}`;
    this.enemyNumTxt.textColor = countColor(mentorDungeonNpcNum > 0);
    // The countdown is hidden when the dungeon is full: visible at 3/5, hidden at 5/5.
    this.timeTitle.visible = this.timeTxt.visible = mentorDungeonNpcNum < max;
    this.#showTime();
  }

  #showDuty(): void {
    const { mentorDungeonNum = 0, mentorDungeonStatus = 0 } = Player.in ?? {};
    const { mentorDungeonTaskNum: needed = 0, mentorDungeonTaskCost: price } =
      DailyTask.instance?.dailyMentorInfo ?? {};
    this.timesNumTxt.text = String(needed);
    showDungeonDuty(this, mentorDungeonNum, needed, mentorDungeonStatus === TAKEN, price);
  }
}

classes.register('DailySectStackView', DailySectStackView);
