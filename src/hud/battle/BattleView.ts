/*
 * Reads the player's main room and turns its state into a progress bar, a check box and two
 * buttons. A change of power refreshes just the bar and the glow, a change of the automatic
 * challenge just the check box, and a change of level everything, because the next chapter has a
 * level limit. `lastRound` of the room switches between two layouts: the bar before it is set, the
 * button for the next chapter after it. Taps open other views or write the shared flag in
 * `GameStatic`, from which the check box is filled.
 */
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { GameStatic } from '#ui/GameStatic';
import { mainRoom } from '#ui/ownRoomAgent';
import { UI } from '#ui/UI';
import { View } from '#ui/View';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import type { BattleViewSkin } from './skins';

/** `funcId` of the check box for automatic boss fights. */
const AUTO_CHALLENGE = 63_020;
/** Index of the page about levels in `StrongView`. */
const LEVELS = 1;
/** Milliseconds in which the progress bar moves from 0 to its maximum. */
const SLIDE = 600;

export interface BattleView extends PartsOf<typeof BattleViewSkin> {}

/**
 * Shows the progress until the player can challenge the boss of the main stage. After the last round, shows a
 * button for the next chapter.
 */
export class BattleView extends View {
  static override skin = 'BattleViewSkin';
  readonly #glow = new EffectSlot();
  override commands = [Events.roomPowerChanged, Events.autoChallengeChanged, Events.levelChanged];

  constructor() {
    super();
    this.touchEnabled = false;
  }

  protected override initUI(): void {
    this.challengeBar.slideDuration = SLIDE;
    // Rounding down keeps the label below 100% until the bar is full: 199 of 200 gives 99%. `|| 0`
    // turns the NaN of 0 / 0 into 0.
    this.challengeBar.labelFunction = (value, maximum) => `${Math.floor((value / maximum) * 100) || 0}%`;
  }

  protected override addUI(): void {
    super.addUI();
    const { challengeBtn, nextButton, autoChallCheck } = this;
    this.onTap(challengeBtn, () => UI.in.openUI('StageHelpView'));
    this.onTap(nextButton, this.#enterNextChapter);
    this.addL(autoChallCheck, 'change', () => this.setAutoChallenge(autoChallCheck.selected));
    this.bindSound(autoChallCheck);
    this.regFunc(autoChallCheck, AUTO_CHALLENGE);
    this.regUI(challengeBtn, 'ZJM-TZGQAN');
    this.regUI(autoChallCheck, 'ZDZDAN');
    this.regGuide('BattleView.autoFight', this.setAutoChallenge);
  }

  override update(): void {
    this.updateChallengeProgress();
    this.updateAutoChallenge();
    this.updateState();
  }

  override command(...[code]: Heard<this>): void {
    if (code === Events.roomPowerChanged) this.updateChallengeProgress();
    else if (code === Events.autoChallengeChanged) this.updateAutoChallenge();
    else this.update();
  }

  /** Guides call this method without an argument. */
  setAutoChallenge(on = true): void {
    GameStatic.isAutoChallange = on;
  }

  updateAutoChallenge(): void {
    this.autoChallCheck.selected = GameStatic.isAutoChallange;
  }

  get #next() {
    return Player.in?.stageHelp?.getNextChapterInfo();
  }

  /**
   * A level equal to the limit is enough: with a limit of 50, level 50 returns true and 49 false.
   * Without a chapter the result is false, and without a player the level counts as 0.
   */
  #isReached(chapter: { levelLimit: number } | undefined): boolean {
    return !!chapter && (Player.in?.level ?? 0) >= chapter.levelLimit;
  }

  updateChallengeProgress(): void {
    const room = mainRoom();
    if (!room) return;
    // After the last round the glow means that the next chapter's level limit is reached. The bar
    // keeps its values here because `updateState` hides it.
    if (room.lastRound) {
      this.#showGlow(this.#isReached(this.#next));
      return;
    }
    const { challengeBar } = this;
    // A boss power of 0 gives a maximum of 1 and a value of at most 0, so the bar stays empty and
    // doesn't glow. With a power of 80 against 50, the value is capped at 50, which equals the
    // maximum and turns the glow on.
    challengeBar.maximum = room.bossPower || 1;
    challengeBar.value = Math.min(room.power, room.bossPower);
    this.#showGlow(challengeBar.value >= challengeBar.maximum);
  }

  #showGlow(isShown: boolean): void {
    this.#glow.show(this.btnEffect, ConstD.getUIEffect('sweep/'), isShown ? 'sweep' : undefined);
  }

  updateState(): void {
    const { challengeBar, challengeBtn, autoChallCheck, nextButton, conditionText, btnEffect } = this;
    const room = mainRoom();
    // False without a room as well as after the last round. `challengeBtn` tests `lastRound`
    // directly instead, so it stays visible while there is no room, with an empty stage name.
    const hasNextRound = !!room && !room.lastRound;
    // The next chapter is looked up only after the last round. Before that `next` is undefined,
    // which hides both the button and its condition.
    const next = room?.lastRound ? this.#next : undefined;
    const isReached = this.#isReached(next);
    challengeBar.enabled = !!room?.isBoss;
    challengeBar.visible = autoChallCheck.visible = hasNextRound;
    challengeBtn.visible = !room?.lastRound;
    btnEffect.visible = !room?.lastRound || !!next;
    nextButton.visible = !!next;
    nextButton.nextStatus.visible = isReached;
    // With a limit of 40 and a player at level 38, the button is visible without its `nextStatus`,
    // and this text names the level. At level 40 the two swap.
    conditionText.visible = !!next && !isReached;
    if (next) conditionText.text = Msg.getPHE('seek_help_button_condition', next.levelLimit);
    challengeBtn.stageDesc.text = hasNextRound
      ? (Player.in?.stageHelp?.viewGetNextRoundStageName() ?? '')
      : '';
  }

  #enterNextChapter(): void {
    const next = this.#next;
    // `canEnter` decides first. If it refuses and there is a next chapter, the player is told the
    // level limit and sent to the page about levels. Without a next chapter the tap does nothing.
    if (Player.in?.stageHelp?.canEnter()) UI.in.openUI('StageMapView');
    else if (next) {
      Prompt.msgId('seek_help_next_prompt', next.levelLimit);
      UI.in.openUI('StrongView', LEVELS);
    }
  }

  protected override removeUI(): void {
    this.#glow.dispose();
  }
}

classes.register('BattleView', BattleView);
