import { recordRows, text } from '#ui/recordRows';

/** Rows without any function except showing the fields of their record. */
recordRows({
  GuildSacrificeListItem: {
    skin: 'GuildSacrificeListItemSkin',
    parts: { playerNameTxt: text('name'), timeTxt: text('timeStr'), itemNameTxt: text('itemName') },
  },
});
