import { recordRows, text } from '#ui/recordRows';

/** Rows that only show the fields of their record. */
recordRows({
  GuildSacrificeListItem: {
    skin: 'GuildSacrificeListItemSkin',
    parts: { playerNameTxt: text('name'), timeTxt: text('timeStr'), itemNameTxt: text('itemName') },
  },
});
