import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import { Timer } from '#platform/core/Timer';
import { Ease } from '#platform/engine/tween/Ease';
import { Tween } from '#platform/engine/tween/Tween';
import type { Component } from '#platform/kit/Component';
import type { Equip } from '#player/items/Equip';
import { belowIcons, hasSky } from '#ui/insets';
import { beginShow, CARD, endShow, inTurn, restartShow, When } from '#ui/inTurn';
import { mainRoom } from '#ui/ownRoomAgent';
import { EquipWearPromptView } from './EquipWearPromptView';

const SLOTS = [1, 2, 3, 4, 5, 6, 7, 8];
const SECOND = 1000;
/** Below the plan's goal, left of the bowl of treasures and of unread messages. */
const [UNDER_ICONS, BESIDE_BOWL] = [12, 312];
/** Milliseconds in which the power arrives that the last piece brings, on a slow line too: nothing else comes before it. */
const ARRIVES = 1800;

/** Offers better equipment that fell in battle, a card at a time, and puts it on when the player does nothing. */
export class EquipWearPromptMgr {
  static in: EquipWearPromptMgr | undefined = undefined;
  /** The best new piece for each slot; the bag fills it. */
  static readonly goodsMap = new Map<number, Equip>();

  waitWearList: Equip[] = [];
  isRunning = false;
  readonly offSetBottom = 380;
  readonly offSetRight = 150;
  readonly animateDuring = 500;
  /** Seconds until a piece is put on. */
  readonly autoTime = 5;
  tickCount = this.autoTime;

  private readonly card = new EquipWearPromptView(this);
  private readonly ticker = new Timer(SECOND);

  constructor(host: Component) {
    EquipWearPromptMgr.in = this;
    this.card.visible = false;
    host.addChild(this.card);
    this.ticker.addListener('tick', this.onTick, this);
    // What the last piece brings has arrived.
    App.addL(Events.powerChanged, this.#onPower, this);
  }

  updateGoodsList(): void {
    this.waitWearList = SLOTS.flatMap(slot => EquipWearPromptMgr.goodsMap.get(slot) ?? []);
    this.checkNext();
  }

  /** Each has its turn where he can see it. */
  checkNext(): void {
    if (!this.isRunning && this.waitWearList.length) inTurn(this.#offer, When.FIGHT);
  }

  /** The highest slot comes first. */
  readonly #offer = () => {
    // Both would ask for his finger, and both for some seconds only.
    if (use('ImperialExamCon')?.isAsking) {
      Functor.delay(() => this.checkNext(), SECOND);
      return;
    }
    const equip = this.waitWearList.pop();
    if (!equip) return;
    EquipWearPromptMgr.goodsMap.delete(equip.slotId);
    // The hero may have outgrown it meanwhile.
    if (!equip.canWear(true)) {
      this.checkNext();
      return;
    }
    this.card.updateData(equip);
    use('SystemAlertManager')?.forgetGain(equip.itemTipsColorName);
    this.flyShow();
  };

  flyShow(): void {
    if (this.isRunning) return;
    this.isRunning = true;
    this.card.right = -this.offSetRight;
    const right = this.place();
    this.updateState();
    // In the sky there is no room to swing back: buttons stand right beside it.
    const ease = hasSky() ? Ease.quadOut : Ease.backOut;
    Tween.on(this.card).to({ right }, this.animateDuring, ease);
    this.tickCount = this.autoTime;
    // Slow frames count late, and what the piece brings comes before all that waits: hiding the card ends this.
    beginShow(2 * this.autoTime * SECOND, CARD);
    this.showCount();
    this.ticker.start();
    // Behind enough icons the advert would stand in the same place: it gives way.
    App.dispatch(Events.firstChargeAdChanged);
  }

  /** Where there is sky above the fight, the card leaves that free. Gives its distance from the right edge. */
  private place(): number {
    const inSky = hasSky();
    this.card.top = inSky ? belowIcons() + UNDER_ICONS : undefined;
    this.card.bottom = inSky ? undefined : this.offSetBottom;
    return inSky ? BESIDE_BOWL : this.offSetRight;
  }

  flyHide(): void {
    if (!this.isRunning) return;
    this.isRunning = false;
    Tween.stop(this.card);
    this.card.right = -this.offSetRight;
    this.card.visible = false;
    this.tickCount = this.autoTime;
    this.ticker.stop();
    use('SystemAlertManager')?.keepForRoad(ARRIVES);
    if (this.waitWearList.length) endShow(CARD);
    else restartShow(ARRIVES, CARD);
    App.dispatch(Events.firstChargeAdChanged);
    this.checkNext();
  }

  /** Only over the usual fight. Hidden, it still counts down. */
  updateState(): void {
    const room = mainRoom();
    this.card.visible = this.isRunning && !!room && !room.isBoss;
  }

  /** With the interface that shows it. What it has left would name places in the bag of another time. */
  dispose(): void {
    this.waitWearList = [];
    this.ticker.stop();
    App.removeL(Events.powerChanged, this.#onPower, this);
    Tween.stop(this.card);
    endShow(CARD);
    this.isRunning = false;
    EquipWearPromptMgr.goodsMap.clear();
    if (EquipWearPromptMgr.in === this) EquipWearPromptMgr.in = undefined;
  }

  #onPower(): void {
    if (!this.isRunning) endShow(CARD);
  }

  private onTick(): void {
    this.tickCount--;
    if (this.tickCount <= 0) this.card.autoWear();
    this.showCount();
  }

  private showCount(): void {
    this.card.updateLabel(Msg.getPHE('equip_wear_label', this.tickCount));
  }
}

classes.register('EquipWearPromptMgr', EquipWearPromptMgr);
