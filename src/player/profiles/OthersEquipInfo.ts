/*
 * Presents a slot record of another player through getters that derive everything at access time
 * and cache nothing. The four attribute lists share one private reader and feed `forgeAbility`,
 * which adds up their power. Item, divine slot and star objects are built anew for the caller, so
 * changes to them don't reach the slot. A slot without a record gives empty lists or undefined.
 */
import { AbilityUtils } from '#data/AbilityUtils';
import { type Prop, PropUtils } from '#data/PropUtils';
import { classes, type Of } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';
import { type Equip, Item } from '../items';

type Slot = Partial<Struct<'PlayerEquip'>>;

/** Equipment in one of another player's eight slots, with the same interface as the player's own slots. */
export class OthersEquipInfo {
  constructor(
    private readonly _svrData: Slot | null | undefined,
    private readonly _slotId: number,
    private readonly _ownArr: readonly OthersEquipInfo[],
  ) {}

  get slotId(): number {
    return this._slotId;
  }

  /** All eight slots. Used to count the pieces of a suit. */
  get ownArr(): readonly OthersEquipInfo[] {
    return this._ownArr;
  }

  /**
   * Without a record the ID falls back to 0, for which no item is found. Each access returns
   * another object, so compare items by ID.
   */
  get equip(): Item | undefined {
    const { itemId = 0, extra, starLv } = this._svrData ?? {};
    const equip = Item.getItemObject(0, itemId, 1, extra);
    if (equip) equip.clientStarLv = starLv;
    return equip;
  }

  get intensifyAtts(): Prop[] {
    return this.atts('qiangCfg').filter(({ value }) => value);
  }

  get gemAtts(): Prop[] {
    return this.atts('gemCfg').filter(({ value }) => value);
  }

  get castAtts(): Prop[] {
    return this.atts('castCfg').filter(({ value }) => value);
  }

  /**
   * Unlike the other three lists, this one keeps attributes whose value is 0.
   */
  get newGemAtts(): Prop[] {
    return this.atts('newGemCfg');
  }

  /** Creates a new record, so that the record of the player on this device stays unchanged. */
  get godEquipSlotInfo() {
    const clears = this._svrData?.godClears;
    const SlotInfo = classes.find('GodEquipSlotInfo');
    const AttInfo = classes.find('GodEquipPropSlotInfo');
    // The classes are looked up at each access, so the result is undefined until both are
    // registered.
    if (!clears || !SlotInfo || !AttInfo) return undefined;
    const slot = new SlotInfo(undefined, clears.slotId, true);
    slot.gradeModuleInfo.set_grade(clears.gradeLv);
    slot.gradeModuleInfo.set_failTimes(clears.failTimes);
    clears.atts.forEach((att, index) => {
      // Positions count from 1, and `mults` is matched by index: `atts` [8, 9] with `mults` [2, 3]
      // gives (1, 8, 2) and (2, 9, 3).
      slot.add_propSlotInfo(new AttInfo(slot, index + 1, att, clears.mults[index], true));
    });
    slot.set_godEquip(this.equip as Equip | undefined);
    return slot;
  }

  get equipStarInfo(): Of<'EquipStarInfo'> | undefined {
    if (!this._svrData) return undefined;
    const stars = classes.find('EquipStarInfo')?.create(this._slotId);
    stars?.setStruct({ starLv: this._svrData.starLv ?? 0 });
    return stars;
  }

  forgeAbility(): number {
    return [this.intensifyAtts, this.gemAtts, this.castAtts, this.newGemAtts]
      .map(list => AbilityUtils.calculateAttListAbility(list))
      .reduce((sum, power) => sum + power, 0);
  }

  private atts(column: 'qiangCfg' | 'gemCfg' | 'castCfg' | 'newGemCfg'): Prop[] {
    return PropUtils.getPropsByValue(this._svrData?.[column]?.props);
  }
}

classes.register('com.OthersEquipInfo', OthersEquipInfo);
