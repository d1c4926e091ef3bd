/*
 * Sets up the list row `ChangeSexItem`, with a picture prefix for each of its two icons.
 */
import { picture, recordRow } from '#ui/recordRow';
import type { ChangeSexItemSkin } from './skins';

recordRow<typeof ChangeSexItemSkin, number>('ChangeSexItem', {
  skin: 'ChangeSexItemSkin',
  parts: { sexIcon: picture('changeSex_sex_'), headIcon: picture('changeSex_head_') },
});
