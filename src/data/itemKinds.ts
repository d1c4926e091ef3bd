/** Pages of the bag, as in the column `listType` of ItemData. */
export const BagTab = { GOODS: 1, EQUIPMENT: 2 } as const;

/** Values of the column `type` in ItemData. */
export const ItemType = { GOODS: 1, EQUIPMENT: 3, RUNE: 4, REWARD_BOX: 5, JEWELLERY: 6 } as const;

/** Qualities of equipment and jewellery, by the colour of their names. `COLOURED` names have several colours. */
export const Quality = { ORANGE: 5, RED: 6, COLOURED: 7 } as const;

/** From this quality on, equipment with a higher quality is better, even if it has less power. */
export const RARE_QUALITY = 6;

/** Sub-types of equipment and jewellery, as in the column `subType` of ItemData. */
export const EquipKind = {
  NORMAL: 3,
  GOLDEN: 4,
  GOD: 5,
  REBIRTH: 6,
  TALISMAN: 7,
  PROMOTION: 13,
  LIMITED: 47,
  RED: 50,
  SPIRIT: 51,
  JEWELLERY: 61,
  SOUL_SEAL: 64,
} as const;

/** Returns the index of an equipment part among the four parts of its promotion system. */
export const promotionPart = (equipPart: number): number => (equipPart - 31) % 4;
