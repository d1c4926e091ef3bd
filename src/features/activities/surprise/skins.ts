/*
 * Extends the shared surprise skin with a scenery picture and a chest.
 */
import { image, untouched } from '#platform/kit/parts';
import { column, skin } from '#platform/kit/skin';
import { scenery } from '#ui/widgets/blocks';
import { surpriseLayout, surpriseSkin } from '../offers/skins';

const WIDTH = surpriseSkin.width - 48;
const STAGE = 290;

/**
 * `parts` and `layout` replace those of `surpriseSkin`, so its parts are spread in again; a part
 * with the same name there would win over the scenery.
 */
export const SurpriseTimeViewSkin = skin({
  ...surpriseSkin,
  parts: {
    ...scenery('resource/assets/res/ui/friend/autumn_surprise.png', 500, WIDTH, STAGE),
    ...surpriseSkin.parts,
    chestImg: image('resource/assets/res/ui/rewardBox/surprise_5.png', untouched),
  },
  layout: surpriseLayout(
    STAGE,
    'scenery',
    column({ justify: 'end', align: 'center', pad: 26, gap: 8 }, 'chestImg', 'descGroup', 'timeGrp'),
  ),
});
