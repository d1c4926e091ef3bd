/*
 * Registers the menu row, whose button shows the record as its label.
 */
import { recordRow } from '#ui/recordRow';
import type { MenuItemSkin } from './skins';

recordRow<typeof MenuItemSkin, string>('MenuItem', {
  defaultSkin: 'MenuItemSkin',
  parts: {
    btn: (part, record) => {
      part.label = record ?? '';
    },
  },
});
