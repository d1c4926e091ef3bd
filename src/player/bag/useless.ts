import { EquipKind } from '#data/itemKinds';
import { use } from '#platform/core/classes';
import { Equip, type Item } from '../items';
import { ranked } from './ranked';

// Finds equipment that the player doesn't need, so that it can be dismantled without asking the player.

/** Sub-types that are never useless. */
const KEPT_SUB_TYPES: readonly number[] = [EquipKind.SPIRIT, EquipKind.SOUL_SEAL];
/** Quality of golden equipment. Normal equipment with a higher quality is never useless. */
const GOLDEN_QUALITY = 5;

const byPlace = (items: Equip[]) => ranked(items, ({ idx }) => [idx]);

const isEquip = (item: Item): item is Equip => item instanceof Equip;

function wornInPlaceOf(equip: Equip): Equip | undefined {
  if (equip.isNormalEquip) return use('HeroEquips')?.getHeroEquipBySlotId(equip.slotId);
  if (equip.isPromoteEquip) return use('PromoteCon')?.getEquipBySlotId(equip.slotId);
  return undefined;
}

/**
 * Returns the key of the group in which an item is compared. Items that can't be worn yet are only compared
 * with items that have the same conditions.
 */
function rivalsOf(equip: Equip): string {
  if (equip.canUse) return `${equip.slotId}`;
  return `${equip.slotId} ${equip.equipLv} ${equip.equipConditionGrade} ${equip.equipConditionLevel}`;
}

/**
 * Returns the equipment that the player doesn't need, because the worn equipment or other equipment in
 * `items` is at least as good.
 */
export function uselessEquips(items: readonly Item[]): Equip[] {
  const useless: Equip[] = [];
  const best = new Map<string, Equip>();
  for (const equip of items.filter(isEquip)) {
    const { ability } = equip;
    if (KEPT_SUB_TYPES.includes(equip.subType) || (equip.isNormalEquip && equip.quality > GOLDEN_QUALITY))
      continue;
    const worn = wornInPlaceOf(equip);
    if (worn && ability <= worn.ability) {
      useless.push(equip);
      continue;
    }
    const rivals = rivalsOf(equip);
    const previous = best.get(rivals);
    if (previous && ability <= previous.ability) {
      useless.push(equip);
      continue;
    }
    if (previous) useless.push(previous);
    best.set(rivals, equip);
  }
  return byPlace(useless);
}

/** Returns the golden equipment that can't improve the hero. */
export function uselessGoldEquips(items: readonly Item[]): Equip[] {
  const useless: Equip[] = [];
  const best = new Map<number, Equip>();
  for (const equip of items.filter(isEquip)) {
    if (!equip.isNormalEquip || equip.quality !== GOLDEN_QUALITY) continue;
    const slot = use('HeroEquips')?.getEquipInfoBySlotId(equip.slotId);
    const previous = best.get(equip.slotId);
    if (
      !equip.canUse ||
      (slot && !slot.checkChangeByEquip(equip)) ||
      (previous && equip.ability <= previous.ability)
    ) {
      useless.push(equip);
      continue;
    }
    if (previous) useless.push(previous);
    best.set(equip.slotId, equip);
  }
  return byPlace(useless);
}
