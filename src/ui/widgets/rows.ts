import { recordRows } from '#ui/recordRows';

/** Rows that only show their record, without any logic. */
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
