import { calls } from '#platform/core/remote/calls';

export const equipCalls = calls('Player', {
  structs: {
    HeroEquip: { slotId: 'int', id: 'int', extra: 'string' },
    HeroEquipLevel: { slotId: 'int', intensifyLv: 'int', gemLv: 'int', castingLv: 'int' },
    HeroEquipStar: { slotId: 'int', starLv: 'int', starExp: 'int' },
    HeroGem: { slotId: 'int', gemLv: 'int' },
    SlotLevel: { slotId: 'int', lv: 'int' },
    /**
     * Attributes of a slot at a forge level. `type` 1: intensifying, 2: gem, 3: casting, 4: cameo gem. The server
     * chooses the attributes and costs, because the client has no table for them. Without a row for the next level, the
     * slot has reached the highest level. The cost is the price of raising all slots that now have the lowest level.
     */
    EquipUpConfig: {
      type: 'int',
      slotId: 'int',
      lv: 'int',
      props: 'UpProp[]',
      costId: 'int?',
      num: 'int?',
      costMoneyType: 'int?',
      costMoneyNum: 'int48?',
    },
    UpProp: { name: 'string', value: 'double' },
  },
  hall: {
    /**
     * Puts on equipment from the bag, whose `equipPart` is `slotId` and whose `subType` is 3, 4, 5, 47 or 50. The
     * previous piece returns to the bag.
     */
    useEquip: 'slotId: int, idx: int',
    /**
     * Intensifies the slot `qiangSlotId`. The server then sets this property to the next slot. The client only sends
     * `intensifyEquipsAll`.
     */
    intensifyEquips: '',
    /**
     * Intensifies all slots that have the lowest level, by one level. The server then sets `qiangSlotId` to the first
     * slot with the lowest level.
     */
    intensifyEquipsAll: '',
    /**
     * Upgrades the gem of the slot `gemSlotId`. The server then sets this property to the next slot. The client only
     * sends `upGemEquipsAll`.
     */
    upGemEquips: '',
    /** Upgrades the gems of all slots that have the lowest level, by one level. */
    upGemEquipsAll: '',
    /**
     * Casts the slot `castSlotId`. The server then sets this property to the next slot. The client only sends
     * `castingEquipsAll`.
     */
    castingEquips: '',
    /** Casts all slots that have the lowest level, by one level. */
    castingEquipsAll: '',
    /** Upgrades the cameo gem of a slot. The client only sends `reqLevelUpGemAll`. */
    reqLevelUpGem: 'slotId: int',
    /** Upgrades the cameo gems of all slots that have the lowest level, by one level. */
    reqLevelUpGemAll: '',
    /** Takes an upgrade step to the next star. Only possible with worn equipment of `subType` 5 or 50. */
    equipStarLvUp: 'slotId: int',
  },
  answers: {
    useEquip: 'onHeroEquipsChange',
  },
  client: {
    /** Rows for the current and the next level of all eight slots, for each `type`. */
    syncEquipConfigData: 'rows: EquipUpConfig[]',
    /**
     * `equips` contains the worn equipment, `levels` and `stars` all slots from 1 to 8. Levels and stars start at 0.
     */
    onLoadHeroEquips: 'equips: HeroEquip[], levels: HeroEquipLevel[], stars: HeroEquipStar[]',
    onLoadGemInfos: 'gems: HeroGem[]',
    /** Kind 1: the slot now holds the item `itemId`. Kind 2: the slot is empty. */
    onHeroEquipsChange: 'kind: int, slotId: int, itemId: int, extra: string',
    /** `nextCfg` contains the new rows for all slots. `index` is always 0. */
    onIntensifyEquips: 'slotId: int, index: int, ret: int, nextCfg: EquipUpConfig[]',
    /**
     * `slotlvs` contains the changed slots, `nextCfg` the new rows for all slots. Both are empty after a refusal.
     * `index` is always 0.
     */
    onIntensifyEquipsAll: 'index: int, slotlvs: SlotLevel[], nextCfg: EquipUpConfig[]',
    onUpGemEquips: 'slotId: int, index: int, ret: int, nextCfg: EquipUpConfig[]',
    onUpGemEquipsAll: 'index: int, slotlvs: SlotLevel[], nextCfg: EquipUpConfig[]',
    onCastingEquips: 'slotId: int, index: int, ret: int, nextCfg: EquipUpConfig[]',
    onCastingEquipsAll: 'index: int, slotlvs: SlotLevel[], nextCfg: EquipUpConfig[]',
    onLevelUpGem: 'ret: int, slotId: int, nextCfg: EquipUpConfig[]',
    onReqLevelUpGemAll: 'slotlvs: SlotLevel[], nextCfg: EquipUpConfig[]',
    onEquipStarLvUp: 'ret: int, slotId: int, starLv: int, starExp: int',
  },
});
