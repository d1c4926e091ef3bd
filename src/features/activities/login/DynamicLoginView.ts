/*
 * Shows a sign-in activity in a window, with its days, the remaining time, and a red packet with a
 * log. The abstract class draws and handles events; its subclass supplies the record, the seconds
 * left and the two requests. Tapping the red packet only sends a request. The effect follows when
 * an event arrives and the record says that the packet is open.
 */
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { EventWith, Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { setBtnEnabled } from '#ui/common/locks';
import { formatCycleTimeStr } from '#ui/common/texts';
import { PanelView } from '#ui/PanelView';
import { EffectSlot } from '#ui/widgets/EffectSlot';
import { DynamicActivityCon } from '../dynamic/DynamicActivityCon';
import { firstUnder, showOrLeave } from '../firstUnder';
import type { TimeLimitSubData } from '../TimeLimitSubData';
import { type ContinuousLoginInfo, OPENED } from './ContinuousLoginInfo';
import { itemList } from './rows';
import type { DynamicLoginViewSkin } from './skins';

export interface LoginWindow extends PartsOf<typeof DynamicLoginViewSkin> {}

/** Base class of windows for a sign-in activity with a red packet. */
export abstract class LoginWindow<P = unknown> extends PanelView<P> {
  override commands: EventWith<{ id: number } | undefined>[] = [
    Events.signInsKnown,
    Events.signInTimeChanged,
    Events.redPacketChanged,
    Events.redPacketLogChanged,
    Events.signInDayChanged,
  ];
  readonly #packet = new EffectSlot();

  /**
   * Undefined while the activity is unknown. The window then draws nothing and sends no requests.
   */
  protected abstract readonly record: ContinuousLoginInfo | undefined;
  protected abstract readonly secondsLeft: number;
  protected abstract openPacket(record: ContinuousLoginInfo): void;
  protected abstract requestLogs(record: ContinuousLoginInfo): void;

  protected override addUI(): void {
    super.addUI();
    this.effectGrp.visible = false;
    // The record is read at the time of the tap, so a record that has been replaced since the
    // window opened isn't used.
    this.addL(this.redBagBtn, 'tap', () => {
      if (this.record) this.openPacket(this.record);
    });
    this.addL(this.effectGrp, 'tap', this.#hidePacket);
    // The height changes only after new lines are laid out, so scrolling waits for it instead of
    // following the change of the collection.
    this.onProperty(this.logList, 'contentHeight', () => this.later(this.#showLastLine));
    if (this.record) this.requestLogs(this.record);
  }

  override update(): void {
    const { record } = this;
    if (!record) return;
    this.updateImage(this.bgImg, ConstD.getLoginImg(`bg/${record.bg}`));
    this.#showTime();
    this.itemList.collection = record.dayInfoArr;
    this.#showLog();
    this.#lockPacket(record.redPackete !== 0);
  }

  override command(...[code, data]: Heard<this>): void {
    const { record } = this;
    // Events without data concern every sign-in activity and pass. Events with an ID must match
    // the record.
    if (!record || (data && data.id !== record.id)) return;
    if (code === Events.signInsKnown) this.update();
    else if (code === Events.signInTimeChanged) this.#showTime();
    else if (code === Events.redPacketLogChanged) this.#showLog();
    else if (code === Events.signInDayChanged)
      this.itemList.collection?.refreshItem(record.getDayInfoByDay(data.day));
    else if (record.redPackete === OPENED) {
      // No items mean that the player opened the packet earlier. The effect is only shown for a newly opened packet.
      if (record.redPacketeItems.length) this.#showPacket(record);
      // Also locks the button if there are no items, since the packet is open either way.
      this.#lockPacket(true);
    }
  }

  /** Shows the remaining time, and updates it every second. */
  #showTime(): void {
    // Events and `update` call this as well as the timer, so the earlier task has to go first, or
    // timers would pile up.
    this.removeTask(this.hashCode);
    // With 12.4 seconds left, the next call comes after 400 ms, at 12 seconds. The remainder is
    // then 0, and `||` picks 1000 ms.
    const { secondsLeft } = this;
    // The time changes on whole seconds before the end.
    if (secondsLeft > 0) this.addCycle((1000 * secondsLeft) % 1000 || 1000, this.#showTime);
    this.remainingTimeTxt.markup = formatCycleTimeStr(secondsLeft);
  }

  #showLog(): void {
    this.logList.collection = this.record?.logArr;
  }

  /** Scrolls the log of the red packet to the newest entry, which is at the bottom. */
  #showLastLine(): void {
    // With 500 pixels of lines in a scroller 200 high, the position is 300. A log that fits stays
    // at 0.
    this.logList.scrollV = Math.max(0, this.logList.contentHeight - this.scroller.height);
  }

  #lockPacket(isOpened: boolean): void {
    setBtnEnabled(this.redBagBtn, !isOpened);
  }

  /**
   * `redPacketeItems` has to be filled before `set_redPackete` raises its event, because setting
   * the items raises none. A further event doesn't restart an effect that is still visible.
   */
  #showPacket({ redPacketeItems }: ContinuousLoginInfo): void {
    if (this.effectGrp.visible) return;
    this.effectGrp.visible = true;
    this.getTxt.markup = itemList(redPacketeItems);
    this.#packet.show(this.effectContainer, ConstD.getUIEffect('hongbao/'), 'hongbao');
  }

  #hidePacket(): void {
    this.#packet.hide();
    this.effectGrp.visible = false;
  }

  protected override removeUI(): void {
    this.#packet.dispose();
  }
}

/** Window of an operator's sign-in activity. The parameter is the activity's `funcId`. */
export class DynamicLoginView extends LoginWindow<number> {
  static override skin = 'DynamicLoginViewSkin';

  /**
   * The base class has filled `commands` by the time `super()` returns, so its events are kept and
   * one is added.
   */
  constructor() {
    super();
    this.commands = [...this.commands, Events.activitiesChanged];
  }

  get #entry(): TimeLimitSubData<ContinuousLoginInfo> | undefined {
    return firstUnder(this.params);
  }

  override command(...heard: Heard<this>): void {
    // Handled before the base class, whose last branch takes any event it doesn't name as a change
    // of the red packet.
    if (heard[0] === Events.activitiesChanged) showOrLeave(this, this.#entry);
    else super.command(...heard);
  }

  protected get record(): ContinuousLoginInfo | undefined {
    return this.#entry?.data;
  }

  /**
   * Without an entry this is 0, so `#showTime` starts no timer.
   */
  protected get secondsLeft(): number {
    return this.#entry?.remainTime ?? 0;
  }

  protected openPacket({ mainId = 0 }: ContinuousLoginInfo): void {
    DynamicActivityCon.in?.signInOperReceiveRedPackets(mainId);
  }

  protected requestLogs({ mainId = 0 }: ContinuousLoginInfo): void {
    DynamicActivityCon.in?.getSignInOperRedPacketRecords(mainId);
  }

  /**
   * The title is set even if the base class returns early for lack of a record; it is then empty.
   */
  override update(): void {
    super.update();
    this.panelBottomView.title = this.#entry?.tabName ?? '';
  }
}

classes.register('DynamicLoginView', DynamicLoginView);
