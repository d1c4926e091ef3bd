import { picture, recordRows } from '#ui/recordRows';

/** Renderers that only show their record. */
recordRows({
  ChangeSexItem: {
    skin: 'ChangeSexItemSkin',
    parts: { sexIcon: picture('changeSex_sex_'), headIcon: picture('changeSex_head_') },
  },
});
