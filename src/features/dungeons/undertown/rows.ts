import { picture, recordRows, text } from '#ui/recordRows';

/** Rows that only show their record. */
recordRows({
  UnderTownChaItem: {
    skin: 'UnderTownChaItemSkin',
    parts: { icon: picture('underTown_icon_', 'res'), nameLab: text('chapterName') },
    red: [20314, 'id'],
  },
});
