import { calls } from '#platform/core/remote/calls';

export const spiritCalls = calls('Player', {
  structs: {
    SpiritPiece: { slotId: 'int', id: 'int', extra: 'string' },
    /**
     * State of a slot. `forgeLv` and `soulLv` are numbers of rows in the level tables, from 1. `awardLv` is the highest
     * grade whose reward the slot has earned.
     */
    SpiritSlotState: { slotId: 'int', forgeLv: 'int', soulLv: 'int', awardLv: 'int' },
    SpiritFashion: { spiritId: 'int', fashionId: 'int', selected: 'bool', lv: 'int' },
    ComposedItem: { id: 'int', extra: 'string' },
  },
  hall: {
    useSpiritEquip: 'slotId: int, idx: int',
    /** Raises `forgeLv` of the slot. */
    upSpiritEquipSlot: 'slotId: int',
    /** Composes a piece of equipment with the given grade from pieces of the previous grade. */
    reqSynthEquip: 'slotId: int, grade: int',
    /** Selects the spirit for fights. The server also sets the player's property `battleSpiritId`. */
    reqBattleSpirit: 'spiritId: int',
    /** Raises `soulLv` of the slot. */
    reqLvUpSoul: 'slotId: int',
    reqActiveSpiritFashion: 'spiritId: int, fashionId: int',
    reqLvUpSpiritFashion: 'spiritId: int, fashionId: int',
    /** If `fashionId` is 0, the spirit takes off its exterior. */
    reqUpBattleSpiritFashion: 'spiritId: int, fashionId: int',
  },
  answers: {
    useSpiritEquip: 'onSpiritEquipChange',
  },
  client: {
    onLoadSpiritEquips: 'pieces: SpiritPiece[], slots: SpiritSlotState[]',
    /** If `kind` is 2, the slot is now empty. */
    onSpiritEquipChange: 'kind: int, slotId: int, id: int, extra: string',
    /** Items from a composition, to show in a window. */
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
