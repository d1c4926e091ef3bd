/*
 * Holds the equipment of one slot, its current attributes and the rerolled ones that wait for
 * acceptance. New state is stored first, and the event of the slot, if there is one, comes last,
 * so listeners read the new values. No event is raised here until the rebirth data has loaded.
 * `replaceProps` moves the drawn attributes over to the current ones. The cost getters derive the
 * price of a reroll from system parameters and the number of locks.
 */
import { AbilityUtils } from '#data/AbilityUtils';
import { Data } from '#data/Data';
import { EquipKind } from '#data/itemKinds';
import { Item } from '#data/items';
import type { Prop } from '#data/PropUtils';
import * as Events from '#framework/events';
import { App } from '#platform/core/App';
import { classes, use } from '#platform/core/classes';
import type { Price } from '#player/growth/GrowthCom';
import type { Equip } from '#player/items/Equip';
import { Player } from '#player/Player';
import { RebirthLevelModuleInfo } from './RebirthLevelModuleInfo';
import { type AttState, RebirthPropSlotInfo } from './RebirthPropSlotInfo';

const isInit = () => !!use('RebirthCon')?.sysInfo.isInitFinished;

/** Slot for one piece of rebirth equipment, with its attribute slots. */
export class RebirthSlotInfo {
  readonly levelModuleInfo = new RebirthLevelModuleInfo(this);
  /** Red point code for the cell of this slot. The page that lists the slots sets it. */
  redPointType = 0;
  #isOpen = false;
  #rebirthEquip: Equip | undefined;
  #props: RebirthPropSlotInfo[] = [];
  #tempProps: RebirthPropSlotInfo[] = [];

  constructor(readonly slotId: number) {}

  /** True if the slot has ever held equipment. Unused in this project, but kept for extensions. */
  get isOpen(): boolean {
    return this.#isOpen;
  }

  get rebirthEquip(): Equip | undefined {
    return this.#rebirthEquip;
  }
  /** Read by `levelModuleInfo`. */
  get worn(): Equip | undefined {
    return this.#rebirthEquip;
  }
  set_rebirthEquip(equip: Equip | undefined): void {
    // Undefined empties the slot. The subtype is checked only while the slot has never held
    // equipment.
    if (equip === this.#rebirthEquip || (!this.#isOpen && equip && equip.subType !== EquipKind.REBIRTH))
      return;
    this.#rebirthEquip = equip;
    // Stays true when the slot is emptied later.
    if (equip) this.#isOpen = true;
    this.#updateAtts();
    if (isInit()) App.dispatch(Events.rebirthEquipWorn, { slotId: this.slotId });
  }
  get nextRebirthEquip(): Equip | undefined {
    return Item.getItemObject(0, this.levelModuleInfo.nextLevelItemId) as Equip | undefined;
  }

  get curBaseAtts(): Prop[] {
    return this.rebirthEquip?.getBaseAtts() ?? [];
  }
  get nextBaseAtts(): Prop[] {
    return this.nextRebirthEquip?.getBaseAtts() ?? [];
  }

  // Attribute slots

  get propSlotInfoArr(): RebirthPropSlotInfo[] {
    return this.#props;
  }
  get tempPropSlotInfoArr(): RebirthPropSlotInfo[] {
    return this.#tempProps;
  }
  getPropSlotById(id: number): RebirthPropSlotInfo | undefined {
    return this.#props.find(({ slotId }) => slotId === id);
  }
  getTempPropSlotById(id: number): RebirthPropSlotInfo | undefined {
    return this.#tempProps.find(({ slotId }) => slotId === id);
  }

  /** Updates existing attribute slots and adds new ones. */
  applyProps(states: readonly AttState[]): void {
    // Slots that `states` doesn't mention stay as they are. Known objects are changed in place, so
    // rows that hold them keep valid data.
    for (const state of states) {
      const known = this.getPropSlotById(state.attSlotId);
      if (known) known.apply(state);
      else this.#props.push(new RebirthPropSlotInfo(this, state));
    }
    this.#updateAtts();
  }

  /**
   * Unlike `applyProps`, this makes the list match `states` exactly: drawn attributes that are not
   * in it drop out, and an empty array clears the list. Objects with a known ID are reused.
   */
  applyTempProps(states: readonly AttState[]): void {
    const props = states.map(state => {
      const known = this.getTempPropSlotById(state.attSlotId);
      known?.apply(state);
      return known ?? new RebirthPropSlotInfo(this, state);
    });
    this.#setTempProps(props);
  }

  #setTempProps(props: RebirthPropSlotInfo[]): void {
    this.#tempProps = props;
    if (isInit()) App.dispatch(Events.rebirthAttributesDrawn, { slotId: this.slotId });
  }

  replaceProps(): void {
    // Without drawn attributes the current ones must stay, or they would be replaced by nothing.
    if (!this.#tempProps.length) return;
    // The drawn objects themselves become the current ones, and current slots without a drawn
    // counterpart are dropped.
    this.#props = [...this.#tempProps];
    if (isInit()) {
      this.#updateAtts();
      App.dispatch(Events.rebirthAttributesChanged, { slotId: this.slotId });
    }
    // Comes after the swap, because it empties the list just copied. Its event tells listeners
    // that no drawn attributes are left.
    this.#setTempProps([]);
  }

  #updateAtts(): void {
    use('RebirthCon')?.updateEquipPropById(this.slotId);
  }

  get curSpecialAtts(): Prop[] {
    return this.#props.flatMap(({ curAtts }) => curAtts);
  }
  /** Unused in this project, but kept for extensions. */
  get curTempSpecialAtts(): Prop[] {
    return this.#tempProps.flatMap(({ curAtts }) => curAtts);
  }
  get propSlotAbility(): number {
    return this.#props.reduce((sum, { curAtts }) => sum + AbilityUtils.calculateAttListAbility(curAtts), 0);
  }

  // Locked attributes, and the cost of a reroll

  get clearItemId(): number {
    return Data.getSystemParam('REINC_CLEAR_COST')?.itemId ?? 0;
  }
  get clearItemNum(): number {
    return Data.getSystemParam('REINC_CLEAR_COST')?.itemNum ?? 0;
  }
  get clearItemMarketId(): number {
    return Data.getSystemParam('REINC_CLEAR_COST')?.marketId ?? 0;
  }
  /** Unused in this project, but kept for extensions. */
  get clearMarketItemInfo() {
    return Player.in?.shop?.getMarketItemInfo(this.clearItemMarketId);
  }
  get propSlotMaxNum(): number {
    return Data.getSystemParam('REINC_ATTSLOT_NUM') ?? 0;
  }
  get propLockNum(): number {
    return this.#props.filter(({ isLock }) => isLock).length;
  }
  get propLockMoneyType(): number {
    // The number of locks is the index: with 2 locked attributes this reads entry 2, the third
    // one. A count beyond the list gives 0.
    return Data.getSystemParam('REINC_LOCK_COST')?.[this.propLockNum]?.moneyType ?? 0;
  }
  get propLockMoneyNum(): number {
    return Data.getSystemParam('REINC_LOCK_COST')?.[this.propLockNum]?.num ?? 0;
  }

  /**
   * Built anew on each read, so the money part follows the current number of locks.
   */
  get clearPrice(): Price {
    return {
      itemId: this.clearItemId,
      num: this.clearItemNum,
      marketId: this.clearItemMarketId,
      moneyType: this.propLockMoneyType,
      moneyNum: this.propLockMoneyNum,
    };
  }
}

classes.register('com.RebirthSlotInfo', RebirthSlotInfo);
