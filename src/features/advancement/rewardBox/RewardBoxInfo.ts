import { Data } from '#data/Data';
import { Item, type ItemLike } from '#data/items';
import { type Prop, PropUtils } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import { AttSource } from '#player/growth/AttSource';

type BoxRow = Loaded<'RewardBoxData'>;

/** Reward box at a certain level. If `isDetached` is true, the object is a preview and raises no events. */
export class RewardBoxInfo extends AttSource {
  constructor(
    private _id = 0,
    private _lv = 1,
    private readonly isDetached = false,
  ) {
    super();
  }

  /** ID of the box. 0 if no box is worn. */
  get id(): number {
    return this._id;
  }
  set_id(id: number): void {
    if (!Number.isFinite(id) || id === this._id) return;
    this._id = id;
    this._lv = 1;
    this.#changed(Events.treasureBowlWorn);
  }
  get lv(): number {
    return this._lv;
  }
  set_lv(lv: number): void {
    if (!Number.isFinite(lv) || lv === this._lv) return;
    this._lv = lv;
    this.#changed(Events.treasureBowlRaised);
  }
  #changed(event: typeof Events.treasureBowlWorn | typeof Events.treasureBowlRaised): void {
    this.updateAtts();
    if (!this.isDetached && use('RewardBoxCon')?.isInit) App.dispatch(event);
  }

  get cfg(): BoxRow | undefined {
    return Data.getItem('RewardBoxData', this._id);
  }
  get nextCfg(): BoxRow | undefined {
    return Data.getItem('RewardBoxData', this._id + 1);
  }
  get_item(row = this.cfg): ItemLike | undefined {
    return row && Item.getItemObject(0, row.itemId);
  }
  /** Equipment slot for reward boxes. */
  get slotId(): number {
    return this.get_item(this.cfg ?? this.nextCfg)?.equipPart ?? 0;
  }

  protected makeAtts(): Prop[] {
    return PropUtils.getPropsByRandomAttId(this.cfg?.attribute, this._lv);
  }
  protected override onAtts(): void {
    if (!this.isDetached) use('RewardBoxCon')?.updateBoxPropById();
  }

  /** Returns the fraction by which the box increases the idle income, such as 0.1. */
  get_realProfit(): number {
    const { profit = 0, profitMaxLv } = this.cfg ?? {};
    return Math.min(this._lv, profitMaxLv || 1) * profit;
  }
}

classes.register('com.RewardBoxInfo', RewardBoxInfo);
