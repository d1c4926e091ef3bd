import { picture, recordRows, text } from '#ui/recordRows';

/** List rows without behaviour of their own. */
recordRows({
  UnderTownChaItem: {
    skin: 'UnderTownChaItemSkin',
    parts: { icon: picture('underTown_icon_', 'res'), nameLab: text('chapterName') },
    red: [20314, 'id'],
  },
});
