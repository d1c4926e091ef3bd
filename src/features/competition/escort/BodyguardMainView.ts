/*
 * Sells quality upgrades for the player's next car and starts its escort. The window reads its
 * state through BodyguardCon and sends its requests there. A tap doesn't redraw anything by
 * itself: carChanged and escortChanged do this when they are heard. Both upgrade buttons check
 * that a better quality exists before they hand the request to a payment helper as a callback.
 * Each cell of the list draws one configured quality and marks itself if the player's car has this
 * quality.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { pay, payMoney } from '#ui/common/pay';
import { ItemView } from '#ui/ItemView';
import { PanelView } from '#ui/PanelView';
import { show } from '#ui/widgets/show';
import type { BodyguardCfgInfo } from './BodyguardCfgInfo';
import { BodyguardCon, Red } from './BodyguardCon';
import { BodyguardData } from './BodyguardData';
import type { BodyguardMainItemViewSkin, BodyguardMainViewSkin } from './skins';

/**
 * Arguments of reqDartCarLeverUp: one step up, or straight to the best quality.
 */
const TO_NEXT = 0;
const TO_BEST = 1;

/**
 * Reads the quality from the player, not from BodyguardData.type, which turns 0 into 1. Without a
 * player the result is 0.
 */
const ownType = () => Player.in?.dartCarType ?? 0;

/**
 * Merges the parts of the skin into the class type, so that the code can use this.protectBtn and
 * the like without declaring fields. It exists only for the type checker.
 */
export interface BodyguardMainView extends PartsOf<typeof BodyguardMainViewSkin> {}

/** Window in which the player improves the quality of the next car and starts the escort. */
export class BodyguardMainView extends PanelView {
  static override skin = 'BodyguardMainViewSkin';
  override commands = [Events.carChanged, Events.escortChanged];

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.oneClickRefreshBtn, this.#toBest);
    this.onTap(this.refreshBtn, this.#toNext);
    this.onTap(this.protectBtn, () => BodyguardCon.in?.reqStartDartCar());
    this.onTap(this.protectingBtn, () => Prompt.msgId('dart_car_is_start'));
    this.bindItem(this.protectBtn, Red.PROTECT);
  }

  override update(): void {
    const data = BodyguardCon.in?.viewGetData();
    if (!data) return;
    this.itemList.collection = data.displayCarList;
    this.costItemIcon1.source = data.oneClickRefreshCostType;
    this.costProgressTxt1.text = data.oneClickRefreshCostNum;
    this.#showCost();
    this.#showStart();
  }

  /**
   * An upgrade changes only the price of the next step here, because the cells hear carChanged
   * themselves. The other code in commands is escortChanged, which affects the buttons and the
   * counter.
   */
  override command(...[code, data]: Heard<this>): void {
    if (code === Events.carChanged) this.#showCost();
    else this.#showStart();
    // The window has done its job once the escort runs. An escortChanged without isStart leaves it
    // open.
    if (code === Events.escortChanged && data.isStart) this.close();
  }

  /**
   * Price of a single step, which depends on the current quality. The price of the jump to the
   * best quality is a system parameter, so update() draws it and this method doesn't.
   */
  #showCost(): void {
    const car = BodyguardCon.in?.viewGetData().getCfgDataByType(ownType());
    this.costItemIcon2.source = car?.costType;
    this.costProgressTxt2.text = car?.costNum ?? '';
  }

  /**
   * The two buttons exclude each other. Without data, protectBtn is the visible one.
   */
  #showStart(): void {
    const data = BodyguardCon.in?.viewGetData();
    this.timeNum.markup = data?.protectProgress ?? '';
    show(this.protectBtn, !data?.isProtecting);
    show(this.protectingBtn, !!data?.isProtecting);
  }

  /** Returns true if the car can get a better quality. Otherwise shows a message. */
  #hasBetter(): boolean {
    // isMaxLv looks for a configuration with the next number. With qualities 1 to 5, type 4 finds
    // 5 and can go on, while type 5 finds no 6 and gets the message.
    const isBest = !!BodyguardCon.in?.viewGetData().isMaxLv(ownType());
    if (isBest) Prompt.msgId('dart_car_level_max');
    return !isBest;
  }

  #toBest(): void {
    if (!this.#hasBetter()) return;
    const { _dartCarMaxLvCostType: moneyType, _dartCarMaxLvCost: num } = BodyguardData;
    pay(
      this,
      { currencyArr: { moneyType, num } },
      { key: 'onOneClickRefreshTap', action: 'dart_car_up_max' },
      () => BodyguardCon.in?.reqDartCarLeverUp(TO_BEST),
    );
  }

  #toNext(): void {
    const car = BodyguardCon.in?.viewGetData().getCfgDataByType(ownType());
    // The name is checked first, so a quality without a named configuration ends silently instead
    // of showing the message about the best quality.
    if (!car?.name || !this.#hasBetter()) return;
    payMoney(
      this,
      { moneyType: car._costType, num: car._costNum },
      { actionMsg: Msg.getPHE('dart_car_up_one'), remembered: 'bodyguard' },
      () => BodyguardCon.in?.reqDartCarLeverUp(TO_NEXT),
    );
  }
}

type ItemParts = PartsOf<typeof BodyguardMainItemViewSkin>;
export interface BodyguardCarDisplayItemView extends ItemParts {}

/** Cell of a car quality, with the reward for an escort without robberies. */
export class BodyguardCarDisplayItemView extends ItemView<BodyguardCfgInfo> {
  static override skin = 'BodyguardMainItemViewSkin';
  override commands = [Events.carChanged];

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.qualityItem.currentState = data.state;
    this.nameTxt.runs = data.colorName;
    this.itemList.collection = data.dropItems;
    this.#showChoice();
  }

  override command(): void {
    this.#showChoice();
  }

  /**
   * Every cell compares itself with the player's quality on carChanged, so the old cell loses its
   * mark when the new one gets it. A cell without data stays unmarked.
   */
  #showChoice(): void {
    this.choose_bg.visible = this.data?.type === ownType();
  }
}

classes.register('BodyguardMainView', BodyguardMainView);
classes.register('BodyguardCarDisplayItemView', BodyguardCarDisplayItemView);
