/*
 * Draws an eight-cell turntable page with the price of the next spin, a bar towards the next spin
 * reward and a sharing text. `Turntable` holds all data of the turntable; the page sends spins to
 * it and redraws when its events arrive. `Turntable` updates the record before it dispatches
 * `turntableSpun`, so price and progress are already new when the light starts. Sharing is
 * independent of this and is read from `nextShare`.
 */
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { PlatformUtils } from '#player/payment/PlatformUtils';
import { UI } from '#ui/UI';
import { LampPage } from './LampPage';
import { eight } from './rings';
import { nextShare } from './shares';
import type { DynamicRouletteStackViewSkin3 } from './skins';
import { SPIN_RED, Turntable } from './Turntable';
import type { TurntableData } from './TurntableData';

export interface TurntableBestStack2
  extends Omit<PartsOf<typeof DynamicRouletteStackViewSkin3>, keyof LampPage<TurntableData, number>> {}

/** Page of a turntable from the game's tables, with a moving light, and rewards for reaching a number of spins. */
export class TurntableBestStack2 extends LampPage<TurntableData, number> {
  static override skin = 'DynamicRouletteStackViewSkin3';
  protected readonly ring = eight;
  protected readonly logLines = 5;
  override commands = [
    Events.turntableSpun,
    Events.turntableLogKnown,
    Events.turntableRewardTaken,
    Events.shareAwardChanged,
  ];

  get #id(): number {
    // `viewData` is the turntable's ID itself, not a record. Without it the ID is 0.
    return this.viewData ?? 0;
  }

  protected get turntable() {
    return Turntable.instance?.getTurntableByType(this.#id);
  }

  protected get logs() {
    return Turntable.instance?.getLogsByType(this.#id) ?? [];
  }

  protected request(): void {
    Turntable.instance?.getTurntableHistory(this.#id);
  }

  protected spin(times: number): void {
    Turntable.instance?.startTurn(this.#id, times);
  }

  protected openLog(): void {
    UI.in.openUI('TurntableRecordTips', this.#id);
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.shareBtn, 'tap', () => PlatformUtils.showShare());
  }

  override command(...[code, data]: Heard<this>): void {
    if (!this.turntable) return;
    if (code === Events.shareAwardChanged) this.#showShares();
    else if (code === Events.turntableRewardTaken) this.#showFinish();
    else if (data.id !== this.#id) return;
    else if (code === Events.turntableLogKnown) this.showLog();
    else {
      this.run(data);
      this.#showNextPrice();
      this.#showFinish();
    }
  }

  override update(): void {
    const { turntable } = this;
    if (!turntable) return;
    this.showCells();
    this.showLog();
    this.#showNextPrice();
    this.#showFinish();
    this.#showShares();
    // The red point is checked by `Turntable.checkRedTip`, which expects the ID of the game
    // feature and maps it back to the turntable, so `funcId` is passed here instead of the
    // turntable's ID.
    this.bindItem(this.buyOneBtn, SPIN_RED, [turntable.funcId]);
  }

  #showNextPrice(): void {
    if (this.turntable) this.showPrice(this.costView, this.turntable);
  }

  #showFinish(): void {
    const { turntable, finishBar } = this;
    // Set before the early return, so the list is emptied even when there is no record.
    this.finishList.collection = turntable?.finish ?? [];
    const next = Turntable.instance?.getCurRewardInfo(this.#id);
    if (!turntable || !next) return;
    // The bar stays on a reward until it is claimed. With rewards for 10 and 30 spins and a total
    // of 12, it shows 12/10 first, and 12/30 after the first reward was claimed. When all are
    // claimed, it stays on the last one.
    finishBar.maximum = next.num;
    finishBar.value = turntable.total;
    finishBar.labelFunction = (value, maximum) => Msg.getPHE('common_times_2', value, '/', maximum);
  }

  #showShares(): void {
    this.removeTask(this.hashCode);
    const { text, isWaiting } = nextShare();
    this.shareTxt.text = text;
    // The text is refreshed every second only while `nextShare` reports a wait. After that,
    // `shareAwardChanged` or `update` starts it again.
    if (isWaiting) this.addCycle(1000, this.#showShares);
  }
}

classes.register('TurntableBestStack2', TurntableBestStack2);
