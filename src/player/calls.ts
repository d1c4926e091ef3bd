import { calls } from '#platform/core/remote/calls';

export * from './playerCalls';
export * from './properties';

/** Currencies besides ingots and gold. */
export const currencyProps = calls('Player', {
  /** Amount of a currency in MoneyListData. */
  props: {
    bindIngot: 'int48',
    resort: 'int48',
    friendPoint: 'int48',
    partyContri: 'int48',
    fighterMathScore: 'int48',
    teachPoint: 'int48',
    kingPoint: 'int48',
    arenaPoint: 'int48',
    fairylandPoint: 'int48',
    honorPoint: 'int48',
    fatePoint: 'int48',
  },
});

export const bagCalls = calls('Player', {
  structs: {
    /**
     * Change of a place in the bag. With `type` 1 or 2, the place now contains `num` items with the ID `id`.
     * Otherwise, the place is empty. `mod` is the change of the number of items.
     */
    ItemChange: {
      idx: 'int',
      type: 'int',
      id: 'int',
      num: 'int',
      extra: 'string',
      fromId: 'int',
      mod: 'int',
    },
    /**
     * `listType` is the page of the bag: 1 goods, 2 equipment. Items with `type` 3, 4 or 6 aren't stacked, so each
     * piece needs a place.
     */
    ItemCapacity: { listType: 'int', count: 'int' },
  },
  hall: {
    /**
     * Buys `times` further parts of the bag's equipment page (`listType` 2), with 5 places each. Each has its own price
     * in BuyBag.
     */
    buyItemGrids: 'listType: int, times: int',
    /** Replaces an expired item by its drop group `disappearDropId`. */
    disappearIndex: 'idx: int',
    /** Removes an expired item without a replacement. */
    dropItemIndex: 'idx: int',
    /**
     * Uses `num` items with the ID `id`, wherever they are in the bag. The effect is `useEffect` in ItemData. Needs no
     * answer except `onItemChange`, or `onCommonRet` after a refusal. `misc` contains the amount for the effects 1, 3,
     * 5 and 22, and the drop group for 2, 17 and 21. Boxes with effect 21, or with `subType` 1, only give one random
     * entry of the group. Effect 6 raises `worldBossCount` and `SBossTowerCount` by 1. Effect 9: `misc` contains the
     * row of UpgradeData, the gained `tempExp`, and the only level at which the item works. Effect 10: the row of
     * UpgradeData, and a level. The item gives the experience that the previous level needs, and only works from that
     * level on. Effect 14 gives the `exp` of the player's level.
     */
    useItem: 'id: int, num: int',
    /** `choice` is the drop group that the player has selected from a box (one of `misc`); 0 for other items. */
    useItemIndex: 'idx: int, num: int, choice: int',
  },
  answers: { useItemIndex: '' },
  client: {
    /** `buyTimes` is the total number of purchases, `count` the new number of places. */
    onBuyItemGrids: 'ret: int, listType: int, buyTimes: int, count: int',
    /** Must follow each `onLoadItems`, which resets the capacities of the bag's pages. */
    onItemCapacity: 'buyTimes: int, capacities: ItemCapacity[]',
    /** Must be sent for each change of the bag. */
    onItemChange: 'changes: ItemChange[]',
    /** All items in the bag. The client doesn't use `first` and `last`. */
    onLoadItems: 'first: int, items: ItemInfo[], last: int',
  },
});

export const unusedBagCalls = calls('Player', {
  /** The client has no button that sends this call. */
  hall: {
    arrangeItems: 'listType: int',
    delItem: 'id: int, num: int',
    delItemIndex: 'idx: int, num: int',
    disappearList: 'idxs: int[]',
    splitItem: 'idx: int, num: int, toIdx: int',
    switchItem: 'idx: int, toIdx: int',
  },
});

/** Calls for used and dismantled items, which `Player` handles itself. */
export const goodsCalls = calls('Player', {
  hall: {
    /** Dismantles the items. The player gets the drop groups `decomposeDropId`. */
    reqDecomposeItems: 'items: ItemInfo[]',
  },
  client: {
    onCommonRet: 'ret: int',
    /** `num` is the number of dismantled items. */
    onDecomposeItems: 'ret: int, num: int',
    /** Shows the items from a box (`useEffect` 21) that the player has opened. */
    onOpenTreasureCase: 'items: ItemInfo[]',
  },
});

export const levelCalls = calls('Player', {
  props: {
    /** Rebirth grade, as ID in Reincarnate. Starts at 0. */
    grade: 'int',
  },
  hall: {
    /**
     * Raises the player's `level`, which costs `exp` of the current level. `maxLevel` of the rebirth grade limits it.
     * The server raises levels with `autoLvUp` without a request.
     */
    reqPlayerLvUp: '',
  },
  client: { onPlayerLvUp: 'ret: int' },
});

export const settingCalls = calls('Player', {
  props: {
    /** Time at which the month card ends; 0 for none. */
    monthCard_m: 'uint',
  },
  hall: {
    /** Stores any value for the client, as JSON. The server answers with all values. */
    setExtraData: 'key: string, text: lstring',
    /**
     * Changes the setting `isMute`, `isAutoResolve`, `performance` or `isAutoReleaseSkill`. `text` is a record such as
     * `{sceneType=13,value=0}`; only `isAutoReleaseSkill` has a `sceneType`.
     */
    setPlayerSetup: 'key: string, text: string',
  },
  answers: {
    setExtraData: 'onPlayerExtraData',
    setPlayerSetup: 'onPlayerSetup',
  },
  client: {
    /** `text` is a JSON record with all values from `setExtraData`, each of which is a JSON text. */
    onPlayerExtraData: 'text: lstring',
    /**
     * `autoSkills` and `handSkills` contain the types of scenes (RoomData) for which the player has switched automatic
     * skills on or off. `performance` is the graphical detail from 1 to 3.
     */
    onPlayerSetup:
      'isMute: bool, isAutoResolve: bool, autoSkills: int[], handSkills: int[], performance: int',
  },
});

/** Records of other players. Several features use them. */
export const profileStructs = calls('Player', {
  structs: {
    PlayerInfo: {
      rid: 'int48',
      name: 'string',
      sex: 'int?',
      /** Number of the portrait; 0 for the first one. */
      icon: 'int?',
      ability: 'int48?',
      vipLevel: 'int?',
      /** Greater than 0 if the player has a month card. */
      monthCard_m: 'uint?',
      level: 'int?',
      /** Rebirth grade. */
      grade: 'int?',
      isOnline: 'bool?',
      /** Time of the last logout. */
      offlineTime: 'uint?',
      partyName: 'string?',
      avatarId: 'int?',
      mateRid: 'int48?',
      mateName: 'string?',
      mateIcon: 'int?',
    },
    PlayerStruct: {
      master: 'PlayerInfo',
      avatar: 'PlayerAvatar',
      soldier: 'PlayerSoldier',
      pet: 'PlayerPet',
      peri: 'PlayerPeri',
      stoic: 'PlayerStoic',
      spirit: 'PlayerSpirit',
      warSpirit: 'PlayerWarSpirit?',
    },
    PlayerAvatar: { id: 'int', weaponId: 'int', fashionId: 'int', equips: 'PlayerEquip[]' },
    PlayerSoldier: { id: 'int', fashionId: 'int', lv: 'int', starLv: 'int', soldierAbility: 'int48' },
    PlayerPet: { id: 'int', lv: 'int', star: 'int' },
    PlayerPeri: { id: 'int', lv: 'int', jjlv: 'int', starLv: 'int' },
    PlayerStoic: { id: 'int', imgId: 'int', lv: 'int', fmlv: 'int' },
    PlayerWarSpirit: { id: 'int', lv: 'int', warSpiritAbility: 'int48' },
    PlayerSpirit: { id: 'int', fasId: 'int', equips: 'PlayerSpiritEquip[]', slots: 'PlayerSpiritSlot[]' },
    PlayerSpiritEquip: { slotId: 'int', id: 'int', extra: 'string' },
    PlayerSpiritSlot: { slotId: 'int', forgeLv: 'int', soulLv: 'int', awardLv: 'int' },
    /**
     * Worn equipment. `qiangCfg`, `gemCfg`, `castCfg` and `newGemCfg` contain the attributes of the slot for the types
     * 1 to 4 of EquipUpConfig.
     */
    PlayerEquip: {
      slotId: 'int',
      itemId: 'int',
      extra: 'string',
      starLv: 'int',
      qiangCfg: 'PlayerAtts',
      gemCfg: 'PlayerAtts',
      castCfg: 'PlayerAtts',
      newGemCfg: 'PlayerAtts',
      godClears: 'PlayerGodClears?',
    },
    PlayerAtts: { props: 'PlayerAtt[]' },
    PlayerAtt: { name: 'string', value: 'double' },
    /**
     * Slot for god equipment. `atts` contains the kind of each attribute, as a position in TopEquipAttData from 1,
     * `mults` how often it was refined. `failTimes` is the number of failed upgrades since the last grade.
     */
    PlayerGodClears: { slotId: 'int', gradeLv: 'int', failTimes: 'int', atts: 'int[]', mults: 'int[]' },
  },
});
