/*
 * Answers what a promotion system's slots hold, what they add to the attributes and whether the
 * bag has something better. The module keeps no equipment itself: each call reads `PromoteCon` and
 * the bag anew. The level module sets the highest equipment level that may be worn.
 */
import { EquipKind, ItemType } from '#data/itemKinds';
import type { Prop } from '#data/PropUtils';
import type { Loaded } from '#data/rows';
import { classes, use } from '#platform/core/classes';
import { BagItems } from '#player/bag/BagItems';
import { NewFunction } from '#player/functions/NewFunction';
import { mergeAtts } from '#player/items/atts';
import { Equip, type Item } from '#player/items/index';
import { type Parent, PromoteModule } from './PromoteModule';

/** Equipment module of a promotion system. The worn equipment is stored in `PromoteCon`. */
export class PromoteEquipModuleInfo extends PromoteModule {
  constructor(
    private readonly cfg: Loaded<'UpgradeData'>,
    parent?: Parent,
  ) {
    super(parent);
  }

  /** Equipment parts of the slots. */
  get equipType(): readonly number[] {
    return this.cfg.equipType ?? [];
  }
  get emptyEquipArr(): readonly number[] {
    return this.cfg.emptyEquipArr ?? [];
  }

  get promoteEquipArr(): (Equip | undefined)[] {
    // Keeps `undefined` for empty slots, so that an index here matches the same index in
    // `equipType`.
    return this.equipType.map(part => use('PromoteCon')?.getEquipBySlotId(part));
  }

  protected override makeAtts(): Prop[] {
    const worn = this.promoteEquipArr.filter(equip => equip !== undefined);
    return mergeAtts(...worn.flatMap(equip => [equip.getBaseAtts(), equip.getRandomAtts()]));
  }

  checkEquipCanWear(item: Item): boolean {
    const { type, subType, equipLv } = item;
    // Without a parent the limit is 0, so equipment above level 0 is refused.
    const max = this.parent?.levelModuleInfo.maxEquipLv ?? 0;
    return type === ItemType.EQUIPMENT && subType === EquipKind.PROMOTION && equipLv <= max;
  }

  /**
   * Returns equipment from the bag that is better than the worn equipment of this part. Undefined if there is
   * none.
   */
  checkSlotEquipCanChange(part: number): Equip | undefined {
    // An empty slot accepts any wearable item. Otherwise the ability must be strictly higher: with
    // 500 worn, another 500 is no upgrade. `find` stops at the first match in bag order, which
    // need not be the strongest.
    const worn = use('PromoteCon')?.getEquipBySlotId(part);
    return BagItems.in
      ?.getEquipsByEquipPart(part)
      .find(
        (item): item is Equip =>
          item instanceof Equip && this.checkEquipCanWear(item) && (!worn || item.ability > worn.ability),
      );
  }

  checkCanAutoWear(): boolean {
    // A closed function ends the check before the bag is searched.
    if (!NewFunction.isOpen(this.cfg.funcId)) return false;
    return this.equipType.some(part => this.checkSlotEquipCanChange(part));
  }
}

classes.register('com.PromoteEquipModuleInfo', PromoteEquipModuleInfo);
