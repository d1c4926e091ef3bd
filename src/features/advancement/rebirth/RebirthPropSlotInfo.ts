/*
 * Turns the row ID and level of an attribute into its name, value and display text. `apply` stores
 * the state and caches the attribute list, while the name, value and maximum are looked up in the
 * configuration each time they are read. A change of the lock raises an event with the IDs of both
 * the equipment slot and the attribute slot.
 */
import { Data } from '#data/Data';
import { type Prop, PropUtils } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import type { RebirthSlotInfo } from './RebirthSlotInfo';

export interface AttState {
  readonly attSlotId: number;
  readonly attId: number;
  readonly index: number;
  readonly lock: boolean;
}

/** Attribute of a rebirth equipment slot: either a current one, or a rerolled one that can replace it. */
export class RebirthPropSlotInfo {
  readonly slotId: number;
  #indexType = 0;
  #indexValue = 0;
  #isLock = false;
  #curAtts: Prop[] = [];

  constructor(
    readonly parent: RebirthSlotInfo,
    state: AttState,
  ) {
    // `apply` can raise an event that carries `slotId`, so the ID is set first.
    this.slotId = state.attSlotId;
    this.apply(state);
  }

  apply({ attId, index, lock }: AttState): void {
    this.#indexType = attId;
    this.#indexValue = index;
    // Reads the two fields above through `#cfg`, so it must come after them.
    this.#curAtts = this.#makeAtts();
    this.set_isLock(lock);
  }

  get #cfg(): Loaded<'ReincarnateEquipAttData'> | undefined {
    return Data.getItem('ReincarnateEquipAttData', this.indexType);
  }
  #makeAtts(): Prop[] {
    const { curAttName: name, curAttValue } = this;
    return name
      ? [{ name, value: PropUtils.getCeilValue(curAttValue, Data.getOppProp(name)?.accuracy || 1) }]
      : [];
  }

  /** ID of the attribute. */
  get indexType(): number {
    return this.#indexType;
  }
  get indexValue(): number {
    return this.#indexValue;
  }
  get maxIndexValue(): number {
    return this.#cfg?.data?.length ?? 0;
  }

  get isLock(): boolean {
    return this.#isLock;
  }
  /**
   * Ignores an unchanged or non-boolean value. Until loading has finished, the lock is stored
   * without an event.
   */
  set_isLock(value: boolean): void {
    if (typeof value !== 'boolean' || value === this.#isLock) return;
    this.#isLock = value;
    if (use('RebirthCon')?.sysInfo.isInitFinished)
      App.dispatch(Events.rebirthAttributeLocked, { slotId: this.parent.slotId, propSlotId: this.slotId });
  }

  get curAttName(): string {
    return this.#cfg?.attName ?? '';
  }
  get curAttValue(): number {
    // Levels count from 1: level 3 reads `data[2]`, and level 0 finds no entry and gives 0.
    return this.#cfg?.data?.[this.indexValue - 1]?.value ?? 0;
  }
  get curAtts(): Prop[] {
    return this.#curAtts;
  }
  get displayPropNameStr(): string {
    const { cname = '' } = Data.getOppProp(this.curAttName) ?? {};
    return `${cname}（${Msg.getPHE('common_star_desc_1', this.indexValue)}）`;
  }
}

classes.register('com.RebirthPropSlotInfo', RebirthPropSlotInfo);
