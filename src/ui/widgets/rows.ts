import { recordRows } from '#ui/recordRows';

/** Rows that only display their record. */
recordRows({
  MenuItem: {
    look: 'MenuItemSkin',
    parts: {
      btn: (part, record) => {
        part.label = record ?? '';
      },
    },
  },
});
