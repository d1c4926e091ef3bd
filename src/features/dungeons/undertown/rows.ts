import { picture, recordRows, text } from '#ui/recordRows';

/** Item renderers that only show data, and therefore need no class of their own. */
recordRows({
  UnderTownChaItem: {
    skin: 'UnderTownChaItemSkin',
    parts: { icon: picture('underTown_icon_', 'res'), nameLab: text('chapterName') },
    red: [20314, 'id'],
  },
});
