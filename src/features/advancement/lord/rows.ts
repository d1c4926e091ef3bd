import { picture, recordRows } from '#ui/recordRows';

/** Item renderers without a class of their own. They only show values of their record. */
recordRows({
  ChangeSexItem: {
    skin: 'ChangeSexItemSkin',
    parts: { sexIcon: picture('changeSex_sex_'), headIcon: picture('changeSex_head_') },
  },
});
