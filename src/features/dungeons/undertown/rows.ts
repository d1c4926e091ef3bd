import { picture, recordRows, text } from '#ui/recordRows';

/** Item renderers without a class of their own. They only show values of their record. */
recordRows({
  UnderTownChaItem: {
    skin: 'UnderTownChaItemSkin',
    parts: { icon: picture('underTown_icon_', 'res'), nameLab: text('chapterName') },
    red: [20314, 'id'],
  },
});
