/*
 * Displays the dream chapters and passes the player's actions on to `FairylandCon`, which holds
 * the current stage. Chapter, stars, boxes and buttons are all derived from that stage. `update`
 * redraws the whole page and jumps to the chapter, while `command` redraws just the parts that an
 * event concerns and slides to a new chapter. The tweens, the lock on the arrows and the listener
 * of the automatic challenge outlive a single call, so `removeUI` has to undo them.
 */
import { SceneType } from '#data/scenes';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import { Ease } from '#platform/engine/tween/Ease';
import { Tween } from '#platform/engine/tween/Tween';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import { bob, stopBob } from '#ui/common/bob';
import { setBtnEnabled } from '#ui/common/locks';
import { RedManager } from '#ui/red/RedManager';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { GoodsItem_Base } from '#ui/widgets/icons/GoodsItem_Base';
import { listRewards } from '#ui/widgets/listRewards';
import { show } from '#ui/widgets/show';
import { TAB_CORNER } from '#ui/widgets/tabs/TabBarItem2';
import { ARROW_RED, CHALLENGE_RED, FairylandCon, RED_POINT, SWEEP_RED } from './FairylandCon';
import type { FairylandDungeonInfo } from './FairylandDungeonInfo';
import type { DungeonDreamViewSkin } from './skins';

const SHOWN_REWARDS = 3;
/** Duration of the slide from one chapter to another, in milliseconds. */
const CHANGE = 500;
/**
 * Horizontal positions of the dotted path, in pixels. The path moves from one to the other when the page
 * slides to another chapter.
 */
const WAY = { left: 26, right: -724 };
/** Highest position of the button that moves up and down, in pixels from the top of the page. */
const UPPER = 668;
/** Lowest position of the button that moves up and down, in pixels from the top of the page. */
const LOWER = 678;

export interface DungeonDreamView extends PartsOf<typeof DungeonDreamViewSkin> {}

/**
 * Dream page with the chapters in a scrolling strip, the reward boxes of the current chapter, and the current
 * stage.
 */
export class DungeonDreamView extends StackViewBase {
  static override skin = 'DungeonDreamViewSkin';
  override commands = [
    Events.dreamsKnown,
    Events.dreamStageChanged,
    Events.dreamStarsChanged,
    Events.dreamStagePassed,
    Events.dreamStageDone,
    Events.sceneLeft,
    Events.levelChanged,
  ];

  get #con(): FairylandCon | undefined {
    return FairylandCon.in;
  }

  get #stage(): FairylandDungeonInfo | undefined {
    return this.#con?.curFairylandDungeonInfo;
  }

  protected override initUI(): void {
    this.chapterList.layout = new GridLayout({ rows: 1 });
    this.boxList.layout = new GridLayout({ rows: 1, gap: 10 });
    for (const list of [this.firstList, this.todayList]) {
      listRewards(list, SHOWN_REWARDS);
      list.itemRendererSkinName = 'DungeonDreamRewardSkin';
      list.params = GoodsItem_Base.LIST_STYLE_1;
    }
    // Blanks the bar's own text, because `starTotalTxt` shows the numbers.
    this.starBar.labelFunction = () => '';
    const { labelDisplay } = this.autoCheck;
    if (labelDisplay) Object.assign(labelDisplay, { textColor: 0x86310c, fontSize: 20 });
  }

  protected override onShow(): void {
    RedManager.onOpen(RED_POINT, false);
  }

  protected override addUI(): void {
    super.addUI();
    const { leftBtn, rightBtn, challengeBtn, sweepBtn } = this;
    const skinName = DungeonDreamView.skin;
    this.onTap(this.introBtn, () => UI.in.openUI('IntroductionView', { skinName }));
    this.onTap(leftBtn, () => this.#turn('preFairylandChapterInfo'));
    this.onTap(rightBtn, () => this.#turn('nextFairylandChapterInfo'));
    this.onTap(this.rankBtn, () => UI.in.openUI('DungeonDreamRankView'));
    this.onTap(sweepBtn, () => this.#con?.reqMopUpFairylandDungeon());
    this.addL(this.oneStageBtn, 'tap', () => this.#con?.reqAutoPassFairylandDungeon());
    this.onTap(challengeBtn, this.#challenge);
    this.addL(this.autoCheck, 'change', () => this.#con?.set_isAutoChallenge(this.autoCheck.selected));
    // Must be paired with the `close` in `removeUI`, which passes the same function and the same
    // `this`. A private method is one function for all instances, so the two references are equal.
    this.#con?.autoChallenge.open(this.#showAuto, this);
    this.regUI(this, 'FB-HJFB');
    this.regUI(challengeBtn, 'FB-HJFB-TZAN');
    this.regGuide('DungeonDreamView.onChallenge', this.#challenge);
  }

  override update(): void {
    const con = this.#con;
    if (!con) return;
    this.chapterList.collection = con.fairylandChapterInfoArr;
    // Lays out the strip before the scroll, because `#place` reads the measured widths.
    this.validateNow();
    this.#scroll();
    // Scrolls again in the next frame, when the list of chapters has its full width.
    this.later(this.#scroll);
    this.#showArrows();
    this.#showStage();
    this.#showStars();
    this.#showBoxes();
    this.#showButtons();
    this.regRed(this.sweepBtn, SWEEP_RED, con.checkCanMopDungeon, con, undefined, ...TAB_CORNER);
    this.regRed(this.challengeBtn, CHALLENGE_RED, con.checkTodayPass, con, undefined, ...TAB_CORNER);
  }

  /**
   * A scene that was left matters only if it was the dream scene. A new stage in the same chapter
   * leaves the strip, arrows, stars and boxes alone; only a change of chapter redraws them.
   */
  override command(...[code, data]: Heard<this>): void {
    if (code === Events.dreamsKnown || (code === Events.sceneLeft && data.sceneType === SceneType.DREAM))
      this.update();
    else if (code === Events.dreamStageChanged) {
      if (data.isChapterChange) {
        this.#slide();
        this.#showArrows();
        this.#showStars();
        this.#showBoxes();
      }
      this.#showStage();
      this.#showButtons();
    } else if (code === Events.dreamStarsChanged) this.#showStars();
    else if (code === Events.dreamStagePassed || code === Events.dreamStageDone) this.#showStamps();
    else if (code === Events.levelChanged) this.#showButtons();
  }

  protected override removeUI(): void {
    this.#con?.set_isAutoChallenge(false);
    this.#con?.autoChallenge.close(this.#showAuto, this);
    // Stopping the strip's tween keeps its final callback from running, so the arrows must be
    // released here or they would stay locked.
    this.#letTurn(true);
    for (const part of [this.chapterList, this.arrowGrp]) Tween.stop(part);
    // The tween may have been stopped halfway, so the dotted path is put back at its starting
    // position.
    this.arrowGrp.x = WAY.left;
    stopBob(this.oneStageGrp);
  }

  // Chapters

  #turn(to: 'preFairylandChapterInfo' | 'nextFairylandChapterInfo'): void {
    // Only chooses the stage in the controller. The strip moves in `command`, when
    // `dreamStageChanged` reports a change of chapter. At either end of the chapters there is no
    // neighbour and nothing happens.
    const chapter = this.#stage?.fairylandChapterInfo[to];
    if (chapter) this.#con?.set_defaultCurFairylandDungeonInfo(chapter);
  }

  /** Scroll position of the current chapter. */
  get #place(): number {
    const { width } = this.chapterScroller;
    const chapters = this.#con!.fairylandChapterInfoArr;
    const index = this.#stage ? chapters.indexOf(this.#stage.fairylandChapterInfo) : 0;
    // Keeps the position within the strip. With a width of 600 and three chapters, index 2 gives
    // 1200, which is also the highest position, 1800 - 600. If the content measures only 600 so
    // far, the result is 0, which is why `update` scrolls again a frame later. An index of -1 for
    // an unknown chapter also ends at 0.
    return Math.max(0, Math.min(index * width, this.chapterList.contentWidth - width));
  }

  #scroll(): void {
    // A slide in progress would overwrite the position set below. Its callback is lost with it, so
    // the arrows are released by hand.
    Tween.stop(this.chapterList);
    this.#letTurn(true);
    this.chapterList.scrollH = this.#place;
  }

  #slide(): void {
    const { chapterList, arrowGrp } = this;
    const from = chapterList.scrollH;
    const to = this.#place;
    // The path follows the direction of the strip. From 0 to 600 it goes from 26 to -724, and from
    // 600 back to 0 it goes from -724 to 26.
    const [start, end] = to < from ? [WAY.right, WAY.left] : [WAY.left, WAY.right];
    for (const part of [chapterList, arrowGrp]) Tween.stop(part);
    // Locks both arrows during the slide, so that a tap cannot turn to a further chapter before
    // this one has arrived.
    this.#letTurn(false);
    Tween.on(chapterList)
      .to({ scrollH: to }, CHANGE, Ease.quadInOut)
      .call(() => this.#letTurn(true));
    // The path may rest at either end after the last slide, so it is first set to the start of
    // this one. Two slides forward in a row both run from 26 to -724.
    Tween.on(arrowGrp).set({ x: start }).to({ x: end }, CHANGE, Ease.quadInOut);
  }

  #letTurn(isFree: boolean): void {
    this.leftBtn.touchEnabled = this.rightBtn.touchEnabled = isFree;
  }

  #showArrows(): void {
    const con = this.#con;
    const stage = this.#stage;
    if (!con || !stage) return;
    const { preFairylandChapterInfo: before, nextFairylandChapterInfo: behind } = stage.fairylandChapterInfo;
    setBtnEnabled(this.leftBtn, !!before);
    setBtnEnabled(this.rightBtn, !!behind);
    // The neighbouring chapter is passed as an argument of the check, so the red points have to be
    // registered again after each change of chapter.
    this.regRed(this.leftBtn, ARROW_RED, con.checkLeftArrowRedPoint, con, [before], 'T');
    this.regRed(this.rightBtn, ARROW_RED, con.checkRightArrowRedPoint, con, [behind], 'T');
  }

  #showStars(): void {
    const chapter = this.#stage?.fairylandChapterInfo;
    if (!chapter) return;
    // Takes the last box as the end of the bar, so the boxes must be ordered by rising star
    // counts. Boxes at 5, 10 and 15 stars give a maximum of 15; a chapter without boxes gives 0.
    const max = chapter.fairylandChapterBoxInfoArr.at(-1)?.num ?? 0;
    this.starBar.maximum = max;
    this.starBar.value = chapter.starNum;
    this.starTotalTxt.text = Msg.getPHE('common_progress_4', chapter.starNum, max);
  }

  #showBoxes(): void {
    const chapter = this.#stage?.fairylandChapterInfo;
    if (chapter) this.boxList.collection = chapter.fairylandChapterBoxInfoArr;
  }

  // Current stage and the automatic challenge

  #showStage(): void {
    const stage = this.#stage;
    if (!stage) return;
    this.nameTxt.text = stage.fullName;
    this.firstList.collection = stage.firstDropItemArr;
    this.todayList.collection = stage.dropItemArr;
    // Returns both lists to their start, so a new stage does not open at the scroll position of
    // the previous one.
    for (const list of [this.firstList, this.todayList]) list.scrollH = list.scrollV = 0;
    this.#showStamps();
  }

  /**
   * Kept apart from `#showStage`, so that passing a stage updates the two stamps without resetting
   * the reward lists.
   */
  #showStamps(): void {
    this.firstPassImg.visible = !!this.#stage?.isFinishedFirstPass;
    this.todayPassImg.visible = !!this.#stage?.isFinishedTodayPass;
  }

  /**
   * Serves both the button and the guide. Without a controller the result is false.
   */
  #challenge(): boolean {
    return !!this.#con?.challengeFairylandDungeon();
  }

  /**
   * Chooses between three cases, in this order: the level is too low and a condition is shown,
   * stages can be passed at once, or the stage is challenged normally.
   */
  #showButtons(): void {
    const con = this.#con;
    const stage = this.#stage;
    if (!con || !stage) return;
    show(this.conditionTxt, !stage.isLevelEnough);
    if (!stage.isLevelEnough) {
      const text = 'fairyland_can_challenge_before_reaching_limit';
      this.conditionTxt.text = Msg.getPHE(text, stage.levelLimitStr);
      this.challengeBtn.visible = this.oneStageBtn.visible = this.oneStageGrp.visible = false;
      return;
    }
    // A truthy result rules out passing at once. Otherwise `stageToPass` decides, and if it is
    // undefined the challenge button is shown.
    const next = con.reqMopUpFairylandDungeon(true) ? undefined : con.stageToPass;
    this.challengeBtn.visible = this.autoCheck.visible = !next;
    this.oneStageBtn.visible = this.oneStageGrp.visible = !!next;
    if (!next) {
      stopBob(this.oneStageGrp);
      return;
    }
    // The checkbox is hidden in this case, so the automatic challenge must not go on running
    // behind it.
    con.set_isAutoChallenge(false);
    bob(this.oneStageGrp, UPPER, LOWER, Ease.quadInOut);
    let last = next;
    // Walks to the first stage that cannot be passed at once, and the text names that stage. If
    // 2-3 and 2-4 can be passed but 2-5 cannot, starting from 2-3 ends at 2-5. The `!` relies on
    // `canPassAtOnce` being false for a stage without a successor.
    while (con.canPassAtOnce(last)) last = last.nextFairylandDungeonInfo!;
    const place = Msg.getPHE('fairyland_section_customs', last.section, last.customs);
    this.oneStageTxt.markup = Msg.getPHE('fairyland_stage_text', place);
  }

  /**
   * The controller owns the state and the checkbox mirrors it. While the challenge is on, the
   * label contains `left`, so it has to be set anew whenever that value changes.
   */
  #showAuto(): void {
    const isOn = !!this.#con?.isAutoChallenge;
    this.autoCheck.selected = isOn;
    this.autoCheck.label = isOn
      ? Msg.getPHE('common_auto_challenge_timer', this.#con!.autoChallenge.left)
      : Msg.getPHE('common_auto_challenge_checkbox_label');
  }
}

classes.register('DungeonDreamView', DungeonDreamView);
