import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import { SECOND } from '#platform/core/DateUtils';
import { Timer } from '#platform/core/Timer';
import { Ease } from '#platform/engine/tween/Ease';
import { Tween } from '#platform/engine/tween/Tween';
import type { Component } from '#platform/kit/Component';
import { SLOTS } from '#player/equipment/slots';
import type { Equip } from '#player/items/Equip';
import { mainRoom } from '#ui/ownRoomAgent';
import { EquipWearPromptView } from './EquipWearPromptView';

/**
 * Shows a card for each new piece of equipment that is better than the worn one. Equips the piece after a
 * countdown.
 */
export class EquipWearPromptMgr {
  static in: EquipWearPromptMgr | undefined;
  /** Best new equipment for each slot, by slot ID. Added when the equipment arrives in the bag. */
  static readonly goodsMap = new Map<number, Equip>();

  waitWearList: Equip[] = [];
  isRunning = false;
  readonly offSetBottom = 380;
  readonly offSetRight = 150;
  readonly animateDuring = 500;
  /** Seconds until the equipment on the card is worn automatically. */
  readonly autoTime = 5;
  tickCount = this.autoTime;

  readonly #card = new EquipWearPromptView(this);
  readonly #ticker = new Timer(SECOND);

  constructor(host: Component) {
    EquipWearPromptMgr.in = this;
    this.#card.bottom = this.offSetBottom;
    this.#card.visible = false;
    host.addChild(this.#card);
    this.#ticker.addListener('tick', this.#onTick, this);
  }

  updateGoodsList(): void {
    this.waitWearList = SLOTS.flatMap(slot => EquipWearPromptMgr.goodsMap.get(slot) ?? []);
    if (!this.isRunning) this.checkNext();
  }

  /**
   * Shows the card for the next new equipment. The equipment with the highest slot ID comes first. If the player
   * can't wear this equipment any more, the rest of the queue waits for the next call of `updateGoodsList`.
   */
  checkNext(): void {
    const equip = this.waitWearList.pop();
    if (!equip) return;
    EquipWearPromptMgr.goodsMap.delete(equip.slotId);
    // Since the equipment was added to the queue, the player may have equipped something better.
    if (!equip.canWear(true)) return;
    this.#card.updateData(equip);
    this.flyShow();
  }

  flyShow(): void {
    if (this.isRunning) return;
    this.isRunning = true;
    this.#card.right = -this.offSetRight;
    this.updateState();
    Tween.on(this.#card).to({ right: this.offSetRight }, this.animateDuring, Ease.backOut);
    this.tickCount = this.autoTime;
    this.#showCount();
    this.#ticker.start();
  }

  flyHide(): void {
    if (!this.isRunning) return;
    this.isRunning = false;
    Tween.stop(this.#card);
    this.#card.right = -this.offSetRight;
    this.#card.visible = false;
    this.tickCount = this.autoTime;
    this.#ticker.stop();
    this.checkNext();
  }

  /**
   * Shows the equipment card only on the main stage, and not during boss fights. The countdown continues
   * while the card is hidden.
   */
  updateState(): void {
    const room = mainRoom();
    this.#card.visible = this.isRunning && !!room && !room.isBoss;
  }

  /** Stops the countdown and clears `goodsMap`, because bag indexes are invalid after a reconnect. */
  dispose(): void {
    this.#ticker.stop();
    Tween.stop(this.#card);
    this.isRunning = false;
    EquipWearPromptMgr.goodsMap.clear();
    if (EquipWearPromptMgr.in === this) EquipWearPromptMgr.in = undefined;
  }

  #onTick(): void {
    this.tickCount--;
    if (this.tickCount <= 0) this.#card.autoWear();
    this.#showCount();
  }

  #showCount(): void {
    this.#card.updateLabel(Msg.getPHE('equip_wear_label', this.tickCount));
  }
}

classes.register('EquipWearPromptMgr', EquipWearPromptMgr);
