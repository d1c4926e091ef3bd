import { calls } from '#platform/core/remote/calls';

export const spiritCalls = calls('Player', {
  structs: {
    SpiritPiece: { slotId: 'int', id: 'int', extra: 'string' },
    /** `forgeLv` and `soulLv` are row numbers in the tables of levels, from 1. */
    SpiritSlotState: { slotId: 'int', forgeLv: 'int', soulLv: 'int', awardLv: 'int' },
    SpiritFashion: { spiritId: 'int', fashionId: 'int', selected: 'bool', lv: 'int' },
    ComposedItem: { id: 'int', extra: 'string' },
  },
  hall: {
    useSpiritEquip: 'slotId: int, idx: int',
    upSpiritEquipSlot: 'slotId: int',
    reqSynthEquip: 'slotId: int, grade: int',
    reqBattleSpirit: 'spiritId: int',
    reqLvUpSoul: 'slotId: int',
    reqActiveSpiritFashion: 'spiritId: int, fashionId: int',
    reqLvUpSpiritFashion: 'spiritId: int, fashionId: int',
    /** `fashionId` 0 takes off the worn exterior. */
    reqUpBattleSpiritFashion: 'spiritId: int, fashionId: int',
  },
  client: {
    onLoadSpiritEquips: 'pieces: SpiritPiece[], slots: SpiritSlotState[]',
    /** `kind` 2 empties the slot. */
    onSpiritEquipChange: 'kind: int, slotId: int, id: int, extra: string',
    onSpiritAward: 'items: ItemInfo[]',
    onUpSpiritEquipSlot: 'ret: int, slotId: int',
    onSynthEquip: 'ret: int, slotId: int, grade: int, item: ComposedItem',
    onBattleSpirit: 'ret: int, spiritId: int',
    onLvUpSoul: 'ret: int, slotId: int',
    onSpiritFashionList: 'fashions: SpiritFashion[]',
    onActiveSpiritFashion: 'ret: int, spiritId: int, fashionId: int',
    onLvUpSpiritFashion: 'ret: int, spiritId: int, fashionId: int',
    onUpBattleSpiritFashion: 'ret: int, spiritId: int, fashionId: int',
  },
});
