/*
 * Shows the road page by page and leads the player through the escort: start, wait or pay to
 * finish, then claim. The window requests the cars when it opens and redraws from BodyguardData
 * when one of its events is heard. escortChanged redraws everything, the other events redraw the
 * cars. When the player's own car arrives, the window also offers the reward, and #offeredFor
 * remembers for which escort it did so.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import { SECOND } from '#platform/core/DateUtils';
import { callAhead } from '#platform/core/frame';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { Layer } from '#platform/views/LayerManager';
import { hasRoom } from '#player/bag/hasRoom';
import { Player } from '#player/Player';
import { setBtnEnabled } from '#ui/common/locks';
import { payMoney } from '#ui/common/pay';
import { bottomInset, topInset } from '#ui/insets';
import { UI } from '#ui/UI';
import { UIView } from '#ui/UIView';
import { show } from '#ui/widgets/show';
import { BodyguardCon, Red } from './BodyguardCon';
import type { BodyguardShowViewSkin } from './skins';

const REWARD = 'BodyguardProtectRewardView';

export interface BodyguardShowView extends PartsOf<typeof BodyguardShowViewSkin> {}

/** Window with a road on which all players' cars drive. Buttons control the player's own escort. */
export class BodyguardShowView extends UIView {
  static override skin = 'BodyguardShowViewSkin';
  override layerIndex = Layer.GROUND_PANEL;
  override modal = false;
  override isCenter = false;
  override commands = [Events.carsKnown, Events.escortChanged, Events.carsArrived];
  /** Start time of the escort for which the reward window was last opened. */
  #offeredFor = 0;

  constructor() {
    super();
    this.stretch();
  }

  protected override onOpen(): void {
    // Asks for the cars again at each opening, so the road doesn't depend on what was loaded
    // earlier.
    BodyguardCon.in?.reqDartCarList();
  }

  protected override addUI(): void {
    super.addUI();
    const skinName = BodyguardShowView.skin;
    this.onTap(this.recordBtn, () => UI.in.openUI('BodyguardRecordView'));
    this.onTap(this.infoBtn, () => UI.in.openUI('IntroductionView', { skinName }));
    this.onTap(this.goProtectBtn, () => UI.in.openUI('BodyguardMainView'));
    this.onTap(this.protectingBtn, () => Prompt.msgId('dart_car_is_start'));
    this.onTap(this.getRewardBtn, this.#offerReward);
    this.onTap(this.finishNow, this.#finishNow);
    // The steps need no check here, because getCarList keeps the page within the existing ones.
    this.onTap(this.leftBtn, () => this.#showCars(-1));
    this.onTap(this.rightBtn, () => this.#showCars(1));
    this.onTap(this.backBtn, this.close);
    this.bindItem(this.goProtectBtn, Red.PROTECT);
    this.bindItem(this.getRewardBtn, Red.REWARD);
    // An unclaimed reward may already be waiting when the window is built. Without this call, it
    // would be offered only after a tap or an arrival.
    this.#offerReward();
  }

  /**
   * Adds the insets of the screen to the fixed distances. With a bottom inset of 34, the road ends
   * 220 above the lower edge.
   */
  protected override onStageResize(): void {
    const below = bottomInset();
    this.recordBtn.top = 69 + topInset();
    this.headGrp.top = 66 + topInset();
    this.bgImg.bottom = 85 + below;
    this.footImg.height = 190 + below;
    this.carList.bottom = 186 + below;
    this.infoBtn.bottom = 255 + below;
    this.btnGrp.bottom = 115 + below;
  }

  override update(): void {
    this.#showProgress();
    this.#showButtons();
    // A step of 0 redraws the current page. If cars have left, the page may move back: with 5 cars
    // per page, index 2 becomes 1 when 10 cars remain.
    this.#showCars(0);
  }

  override command(...[code, data]: Heard<this>): void {
    if (code === Events.escortChanged) this.update();
    else this.#showCars(0);
    // Only carsArrived carries names, so the code must be compared first. Arrivals of other
    // players end here, after the road has been redrawn.
    if (code !== Events.carsArrived || !data.names.includes(Player.in?.name ?? '')) return;
    // If the bag is full, the reward can't be claimed. The reward window then opens only once, because it would
    // cover the windows in which the player can make room.
    const isFirst = BodyguardCon.in?.viewGetData()._startTime !== this.#offeredFor;
    if (isFirst || hasRoom(false)) callAhead(this.#offerReward, this);
    this.#showButtons();
  }

  /**
   * Opens the reward window only if no escort is running, a reward is unclaimed and this view is
   * on the stage. The start time is stored even if the reward window is already open, so that this
   * escort counts as offered.
   */
  #offerReward(): void {
    const escorts = BodyguardCon.in;
    const data = escorts?.viewGetData();
    if (!data || data.isProtecting || escorts?.isClaim || !this.stage) return;
    this.#offeredFor = data._startTime;
    if (!UI.in.isOpen(REWARD)) UI.in.openUI(REWARD);
  }

  /**
   * The price depends on the quality of the player's car. The request is a callback of the
   * payment, so a tap alone doesn't finish the escort.
   */
  #finishNow(): void {
    const escorts = BodyguardCon.in;
    const data = escorts?.viewGetData();
    if (!escorts || !data?.isProtecting) return;
    const { finishType, finishNum } = data.getCfgDataByType(Player.in?.dartCarType ?? 0);
    const price = { moneyType: finishType, num: finishNum };
    const actionMsg = Msg.getPHE('dart_car_finish_now');
    payMoney(this, price, { actionMsg }, () => escorts.reqFinishDartCarNow());
  }

  #showProgress(): void {
    const data = BodyguardCon.in?.viewGetData();
    if (!data) return;
    this.protectNum.runs = data.specialProtectProgress;
    this.robNum.runs = data.specialRobProgress;
  }

  /**
   * Exactly one of protectingBtn, goProtectBtn and getRewardBtn is visible. isClaim matters only
   * when no escort is running: true allows the next escort, false offers the reward.
   */
  #showButtons(): void {
    const escorts = BodyguardCon.in;
    if (!escorts) return;
    const { isProtecting } = escorts.viewGetData();
    for (const part of [this.protectingBtn, this.finishGrp, this.timeLabel]) show(part, isProtecting);
    show(this.goProtectBtn, !isProtecting && escorts.isClaim);
    show(this.getRewardBtn, !isProtecting && !escorts.isClaim);
    const { finishType, finishNum } = escorts.viewGetData().getCfgDataByType(Player.in?.dartCarType ?? 0);
    this.finishCost.costForm_1 = '{$1}';
    this.finishCost.currencyId_1 = finishType;
    this.finishCost.costNum_1 = finishNum;
    // The countdown needs a redraw every second only while the car is on the road.
    if (isProtecting) this.addCycle(SECOND, this.#showTime);
    else this.removeTask(this.hashCode);
    // Fills the label at once instead of after the first second.
    this.#showTime();
  }

  /**
   * The text is empty if the player has no car in the list or the car has no time left.
   */
  #showTime(): void {
    this.timeLabel.text = BodyguardCon.in?.viewGetData().selfData?.remainingTime ?? '';
  }

  /**
   * Without any cars the page has no list, so the road is emptied and both arrows are disabled.
   */
  #showCars(step: number): void {
    const page = BodyguardCon.in?.viewGetData().getCarList(step);
    this.carList.collection = page?.list ?? [];
    setBtnEnabled(this.leftBtn, !!page?.hasPrePage);
    setBtnEnabled(this.rightBtn, !!page?.hasNextPage);
  }
}

classes.register('BodyguardShowView', BodyguardShowView);
