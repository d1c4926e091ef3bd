import { recordRows, text } from '#ui/recordRows';

/** List rows without behaviour of their own. */
recordRows({
  DungeonTowerItem: { skin: 'DungeonTowerTowerItemSkin', parts: { namtTxt: text() } },
});
