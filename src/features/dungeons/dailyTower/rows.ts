import { recordRows, text } from '#ui/recordRows';

/** Rows that only show their record. */
recordRows({
  DungeonTowerItem: { skin: 'DungeonTowerTowerItemSkin', parts: { namtTxt: text() } },
});
