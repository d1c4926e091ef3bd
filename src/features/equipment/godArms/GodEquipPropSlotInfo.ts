/*
 * Turns the kind of an attribute and its refinement count into a value: a share of the maximum
 * that the table gives for the equipment's level. The current and the next equipment use the same
 * kind and share, so a preview differs only through the level. After loading, a changed kind or
 * count updates the slot's attributes before the event goes out, so listeners meet the new state.
 */
import { Data } from '#data/Data';
import { type Prop, PropUtils } from '#data/PropUtils';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import { isNewNumber } from '#platform/core/isNewNumber';
import type { GodEquipSlotInfo } from './GodEquipSlotInfo';

type Kind = { readonly attName: string; readonly maxValue: number } | undefined;

function percentAt(times: number): number {
  const { initMult = 0, addMult = 0 } = Data.getSystemParam('GOD_EQUIP_CLEAR') ?? {};
  // Rounding removes floating-point remainders. With `initMult` 0.2, `addMult` 0.01 and 10
  // refinements, the sum 0.30000000000000004 becomes 0.3. This also keeps the comparison with 1 in
  // isFullPercent exact.
  return Number((addMult * times + initMult).toFixed(2));
}

/** Attribute of a god equipment slot. Stores the kind of the attribute and how often it was refined. */
export class GodEquipPropSlotInfo {
  constructor(
    readonly parent: GodEquipSlotInfo,
    /** Number of the attribute in its slot, from 1. */
    readonly slotId: number,
    private _index = 0,
    private _times = 0,
    readonly isTemp = false,
  ) {}

  /** Kind of the attribute: its position in the `TopEquipAttData` list for the equipment's level, from 1. */
  get index(): number {
    return this._index;
  }
  set_index(value: number): void {
    if (!isNewNumber(value, this._index)) return;
    this._index = value;
    if (this.isTemp || !this.parent.isInit) return;
    this.parent.updateAtts();
    App.dispatch(Events.godAttributeKindChanged, { slotId: this.parent.slotId });
  }

  get times(): number {
    return this._times;
  }
  set_times(value: number): void {
    if (!isNewNumber(value, this._times)) return;
    // Must be read before `_times` changes, because the percentage is derived from it.
    const before = this.percent;
    this._times = value;
    if (this.isTemp || !this.parent.isInit) return;
    this.parent.updateAtts();
    const maximum = this.curIndexCfg?.maxValue ?? 0;
    // Rounds both values before subtracting, so the growth matches the rounded totals. For a
    // maximum of 140, going from 0.21 to 0.22 gives 31 - 29 = 2, although the raw difference is
    // 1.4.
    const DValue = Math.round(maximum * this.percent) - Math.round(maximum * before);
    App.dispatch(Events.godAttributeGrew, { slotId: this.parent.slotId, propSlotId: this.slotId, DValue });
  }

  get percent(): number {
    return percentAt(this._times);
  }
  get isFullPercent(): boolean {
    return this.percent >= 1;
  }

  #kindAt(equipLv = 0): Kind {
    // The list counts from 0 and kinds from 1. Kind 0, a missing level or an unknown row gives
    // undefined.
    return Data.getItem('TopEquipAttData', equipLv)?.data?.[this._index - 1];
  }
  get curIndexCfg(): Kind {
    return this.#kindAt(this.parent.godEquip?.equipLv);
  }
  get nextIndexCfg(): Kind {
    return this.#kindAt(this.parent.nextGodEquip?.equipLv);
  }

  #attsOf(kind: Kind): Prop[] {
    // Without a known kind the result is empty, so the attribute drops out of the lists that the
    // slot joins.
    if (!kind) return [];
    const { attName: name, maxValue } = kind;
    const { cname, accuracy } = Data.getOppProp(name) ?? {};
    // An accuracy that is missing or 0 is replaced by 1.
    return [{ name, value: PropUtils.getCeilValue(maxValue * this.percent, accuracy || 1), cname }];
  }
  get curAtts(): Prop[] {
    return this.#attsOf(this.curIndexCfg);
  }
  get nextAtts(): Prop[] {
    return this.#attsOf(this.nextIndexCfg);
  }
}

classes.register('com.GodEquipPropSlotInfo', GodEquipPropSlotInfo);
