import { calls } from '#platform/core/remote/calls';

export const spiritCalls = calls('Player', {
  structs: {
    SpiritPiece: { slotId: 'int', id: 'int', extra: 'string' },
    /**
     * State of a slot. `forgeLv` and `soulLv` are numbers of rows in the level tables, from 1. `awardLv` is the highest
     * grade whose reward the slot has earned.
     */
    SpiritSlotState: { slotId: 'int', forgeLv: 'int', soulLv: 'int', awardLv: 'int' },
    /** An unlocked exterior of ExteriorData. `selected` is true if the spirit wears it. */
    SpiritFashion: { spiritId: 'int', fashionId: 'int', selected: 'bool', lv: 'int' },
    ComposedItem: { id: 'int', extra: 'string' },
  },
  hall: {
    /**
     * Puts equipment into a slot. A piece with `equipPart` 75 belongs to slot 1, and so on. If the slot reaches a grade
     * for the first time, send its `reward` with `onSpiritAward`.
     */
    useSpiritEquip: 'slotId: int, idx: int',
    /** Raises `forgeLv` of the slot. The slot must contain equipment. */
    upSpiritEquipSlot: 'slotId: int',
    /**
     * Composes a piece of equipment with the given grade from pieces of the previous grade. A piece in the slot counts
     * as material. The new piece goes into the slot if it is better, otherwise into the bag.
     */
    reqSynthEquip: 'slotId: int, grade: int',
    /**
     * Selects the spirit for fights. It needs `wearNum` slots with equipment. The server also sets `upSpiritId` and
     * `battleSpiritId` of the player.
     */
    reqBattleSpirit: 'spiritId: int',
    /** Raises `soulLv` of the slot. The slot must contain equipment. */
    reqLvUpSoul: 'slotId: int',
    reqActiveSpiritFashion: 'spiritId: int, fashionId: int',
    reqLvUpSpiritFashion: 'spiritId: int, fashionId: int',
    /** Puts on an exterior; 0 takes it off. The server also sets the player's property `battleSpiritFashionId`. */
    reqUpBattleSpiritFashion: 'spiritId: int, fashionId: int',
  },
  answers: {
    useSpiritEquip: 'onSpiritEquipChange',
  },
  client: {
    onLoadSpiritEquips: 'pieces: SpiritPiece[], slots: SpiritSlotState[]',
    /** If `kind` is 2, the slot is now empty. */
    onSpiritEquipChange: 'kind: int, slotId: int, id: int, extra: string',
    /** Shows rewards for new grades in a window. */
    onSpiritAward: 'items: ItemInfo[]',
    onUpSpiritEquipSlot: 'ret: int, slotId: int',
    /** `item` is the piece that is now in the slot. */
    onSynthEquip: 'ret: int, slotId: int, grade: int, item: ComposedItem',
    onBattleSpirit: 'ret: int, spiritId: int',
    onLvUpSoul: 'ret: int, slotId: int',
    onSpiritFashionList: 'fashions: SpiritFashion[]',
    onActiveSpiritFashion: 'ret: int, spiritId: int, fashionId: int',
    onLvUpSpiritFashion: 'ret: int, spiritId: int, fashionId: int',
    onUpBattleSpiritFashion: 'ret: int, spiritId: int, fashionId: int',
  },
});
