import { calls } from '#platform/core/remote/calls';

export const equipCalls = calls('Player', {
  structs: {
    HeroEquip: { slotId: 'int', id: 'int', extra: 'string' },
    HeroEquipLevel: { slotId: 'int', intensifyLv: 'int', gemLv: 'int', castingLv: 'int' },
    HeroEquipStar: { slotId: 'int', starLv: 'int', starExp: 'int' },
    HeroGem: { slotId: 'int', gemLv: 'int' },
    SlotLevel: { slotId: 'int', lv: 'int' },
    /**
     * Attributes of a slot at a certain forge level, and the cost of the next level. `type` 1: intensifying, 2: gem,
     * 3: casting, 4: cameo gem. Without a row for the next level, the slot has reached the highest level.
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
    useEquip: 'slotId: int, idx: int',
    /** Intensifies the slot `qiangSlotId`. The server then sets this property to the next slot. */
    intensifyEquips: '',
    /** Intensifies all slots that have the lowest level, by one level. */
    intensifyEquipsAll: '',
    /** Upgrades the gem of the slot `gemSlotId`. The server then sets this property to the next slot. */
    upGemEquips: '',
    /** Upgrades the gems of all slots that have the lowest level, by one level. */
    upGemEquipsAll: '',
    /** Casts the slot `castSlotId`. The server then sets this property to the next slot. */
    castingEquips: '',
    /** Casts all slots that have the lowest level, by one level. */
    castingEquipsAll: '',
    reqLevelUpGem: 'slotId: int',
    reqLevelUpGemAll: '',
    equipStarLvUp: 'slotId: int',
  },
  answers: {
    useEquip: 'onHeroEquipsChange',
  },
  client: {
    syncEquipConfigData: 'rows: EquipUpConfig[]',
    onLoadHeroEquips: 'equips: HeroEquip[], levels: HeroEquipLevel[], stars: HeroEquipStar[]',
    onLoadGemInfos: 'gems: HeroGem[]',
    /** Kind 1: the slot now holds the item `itemId`. Kind 2: the slot is empty. */
    onHeroEquipsChange: 'kind: int, slotId: int, itemId: int, extra: string',
    /** `nextCfg` contains the new rows for all slots. `index` is always 0. */
    onIntensifyEquips: 'slotId: int, index: int, ret: int, nextCfg: EquipUpConfig[]',
    /** `slotlvs` contains the changed slots, `nextCfg` the new rows for all slots. `index` is always 0. */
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
