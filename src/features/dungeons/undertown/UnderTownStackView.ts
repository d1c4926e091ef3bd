/*
 * Shows the chapters of the undertown with their rewards and entry conditions, and counts down to
 * the next opening or closing. Each update selects the default chapter from Undertown, and a tap
 * selects another one unless the player has a team. The countdown runs by itself: when it reaches
 * zero, it looks up the schedule again and switches between the two texts. The gate passes the
 * selected chapter's ID to the room window.
 */
import { ConstD } from '#data/ConstD';
import { CronUtils } from '#data/CronUtils';
import { Data } from '#data/Data';
import { DropGroupUtils } from '#data/DropGroupUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import { DAY_SECONDS, DateUtils, HOUR_SECONDS } from '#platform/core/DateUtils';
import type { ItemTap } from '#platform/kit/List';
import { RowLayout } from '#platform/kit/layout/BoxLayout';
import type { PartsOf } from '#platform/kit/skin';
import { PagedStrip } from '#ui/common/PagedStrip';
import { RedManager } from '#ui/red/RedManager';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { show } from '#ui/widgets/show';
import type { UnderTownStackViewSkin } from './skins';
import { ALL_MOP_RED, MOP_RED, Undertown } from './Undertown';
import type { UndertownChapter } from './UndertownChapter';

const PORTAL = 'chuansongmen';
const PAGE = 4;
/** Milliseconds until the list has its full width, and can scroll to the selected chapter. */
const FILLING = 200;
const NONE = -1;

/**
 * Chooses coarser units for longer times. For example, 90,000 seconds is more than a day and gets
 * days and hours, while 7,200 seconds gets minutes too. Exactly one day still falls into the
 * second case.
 */
function timeLeft(seconds: number): string {
  let units = ['天', '小时', '##分', '##秒'];
  if (seconds > DAY_SECONDS) units = ['天', '#小时'];
  else if (seconds > HOUR_SECONDS) units = ['天', '#小时', '##分'];
  return DateUtils.formatTimespan(seconds, units);
}

export interface UnderTownStackView extends PartsOf<typeof UnderTownStackViewSkin> {}

/** Page with the chapters of the undertown. The gate opens the selected chapter. */
export class UnderTownStackView extends StackViewBase {
  static override skin = 'UnderTownStackViewSkin';
  override commands = [Events.undertownPassed];
  readonly #portal = new EffectSlot();
  #strip!: PagedStrip;
  /**
   * Position in the list, counted from 0. It is one less than the chapter's ID.
   */
  #index = NONE;
  /** Time of the undertown's next opening or closing, in server seconds. */
  #end = 0;

  protected override initUI(): void {
    this.itemList.layout = new RowLayout({ gap: 10 });
    this.#strip = new PagedStrip(this.itemScroller, this.itemList, [this.leftBtn, this.rightBtn]);
  }

  protected override addUI(): void {
    super.addUI();
    const { enterButton, helpBtn, leftBtn, rightBtn, itemList } = this;
    this.onTap(enterButton, () => UI.in.openUI('UnderTownRoomView', this.#chapter?.id));
    this.onTap(helpBtn, () =>
      UI.in.openUI('IntroductionView', { content: Msg.getContent('undertown_ruler') }),
    );
    this.onTap(leftBtn, () => this.#strip.turn(-1));
    this.onTap(rightBtn, () => this.#strip.turn(1));
    this.addL(itemList, 'itemTap', ({ data }) => this.#onItemListChange((data as ItemTap).index));
  }

  override update(): void {
    const undertown = Undertown.instance;
    if (!undertown) return;
    this.updateImage(this.bgImg, ConstD.getUnderTownBg());
    this.itemList.collection = undertown.dungeonsInfo;
    // Relies on dungeonsInfo being sorted and on IDs that run from 1 without gaps: chapter 2 is
    // then at position 1. The list must already be filled, because #showChapter reads the chapter
    // from it.
    this.itemList.selectedIndex = this.#index = undertown.getDefautChaId() - 1;
    this.#showRecord();
    this.#showChapter();
    this.after(FILLING, () => this.#strip.showEntry(this.#index, PAGE));
    this.#updateTime();
    this.#portal.show(this.effect, ConstD.getUIEffect(PORTAL), PORTAL);
    const { itemScroller, itemList, leftBtn, rightBtn } = this;
    RedManager.bindArrowRed(this.hashCode, itemScroller, itemList, leftBtn, rightBtn, {}, [
      MOP_RED,
      ALL_MOP_RED,
    ]);
  }

  /**
   * Updates only the record, so a new victory doesn't change which chapter is selected.
   */
  override command(): void {
    this.#showRecord();
  }

  protected override removeUI(): void {
    RedManager.unbindArrowRed(this.hashCode);
    this.#portal.dispose();
    this.#strip.stop();
    this.#index = NONE;
  }

  get #chapter(): UndertownChapter | undefined {
    return this.itemList.collection?.itemAt(this.#index);
  }

  #showRecord(): void {
    this.maxFloorNumTxt.text = Undertown.instance?.maxPassFloor ?? '';
  }

  #onItemListChange(index: number): void {
    // Tapping the chapter that is already selected is allowed even with a team. For another
    // chapter, the list's selection is put back.
    if (Undertown.instance?.undertownTeamInfo && index !== this.#index) {
      this.itemList.selectedIndex = this.#index;
      Prompt.msgId('team_dungeon_have_team_no_switch_dungeon');
      return;
    }
    this.#index = index;
    this.#showChapter();
  }

  #showChapter(): void {
    const chapter = this.#chapter;
    if (!chapter) return;
    const { canEnter } = chapter;
    const vipText = chapter.vipMsg();
    // The portal and its button need both conditions. A chapter can be locked and have a VIP text
    // at once, in which case the flag and the VIP text are both visible.
    const isFree = canEnter && !vipText;
    show(this.enterButton, isFree);
    this.effect.visible = isFree;
    this.flagImg.visible = !canEnter;
    this.vipGroup.visible = !!vipText;
    this.vipLabel.text = vipText;
    // The chapter's value goes through DropGroupUtils to get the items, unlike a dungeon's
    // showRewardItem, which the room window lists directly.
    this.rewardList.collection = chapter.showRewardItem
      ? DropGroupUtils.getAllDropItems(chapter.showRewardItem)
      : [];
  }

  // Time until the undertown opens or closes

  #updateTime(): void {
    const id = Data.getSystemParam('UNDERTOWN_CYCLE_WEEK_ID') ?? 0;
    const row = Data.getItem('CycleData', id);
    const start = row ? CronUtils.instance.getDefaultStartTime(id) : 0;
    this.timeInfo.text = Msg.getContent(start ? 'undertown_chall_time_text' : 'undertown_rela_time_text');
    // The start is in milliseconds and the duration in seconds. A start of 1,000,000 with a
    // duration of 600 gives an end of 1,600. A missing or zero duration counts as one second.
    if (start) this.#end = start / 1000 + (row?.duration || 1);
    else this.#end = row ? CronUtils.instance.getDefaultNextStartTime(id) / 1000 : 0;
    this.timeLab.text = timeLeft(this.#left);
    this.removeTask(this.hashCode);
    // With an end of 0 there is nothing to count down to, so no cycle starts.
    if (this.#end > 0) this.addCycle(1000, this.#updateEndTime);
  }

  /**
   * Whole seconds until #end, never negative. With #end at 1,000 and the server at 998,500
   * milliseconds, 1.5 is rounded down to 1.
   */
  get #left(): number {
    return Math.max(0, Math.floor(this.#end - DateUtils.serverNow / 1000));
  }

  #updateEndTime(): void {
    this.timeLab.text = timeLeft(this.#left);
    // The opening or closing has come, so the text and the next end are worked out anew.
    if (!this.#left) this.#updateTime();
  }
}

classes.register('UnderTownStackView', UnderTownStackView);
