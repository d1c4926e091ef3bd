/*
 * Registers the row `DungeonTowerItem`, which shows a string in `namtTxt`.
 */
import { recordRow, text } from '#ui/recordRow';
import type { DungeonTowerTowerItemSkin } from './skins';

recordRow<typeof DungeonTowerTowerItemSkin, string>('DungeonTowerItem', {
  skin: 'DungeonTowerTowerItemSkin',
  parts: { namtTxt: text() },
});
