import { recordRows, text } from '#ui/recordRows';

/** Item renderers that only show data, and therefore need no class of their own. */
recordRows({
  DungeonTowerItem: { skin: 'DungeonTowerTowerItemSkin', parts: { namtTxt: text() } },
});
