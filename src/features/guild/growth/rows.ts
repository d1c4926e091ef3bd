/*
 * Ties the log row's three labels to the name, time and item strings of an offering record, all
 * ready for display.
 */
import { recordRow, text } from '#ui/recordRow';
import type { GuildSacrificeListItemSkin } from './skins';

interface Sacrifice {
  readonly name: string;
  readonly timeStr: string;
  readonly itemName: string;
}

recordRow<typeof GuildSacrificeListItemSkin, Sacrifice>('GuildSacrificeListItem', {
  skin: 'GuildSacrificeListItemSkin',
  parts: { playerNameTxt: text('name'), timeTxt: text('timeStr'), itemNameTxt: text('itemName') },
});
