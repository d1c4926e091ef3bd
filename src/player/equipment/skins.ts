import { group, image, label, list, untouched, whole } from '#platform/kit/parts';
import { free, part, row, skin } from '#platform/kit/skin';

/** Cell of an equipment slot, with stars at the bottom. The cell can have any size. */
export const EquipItemSkin = skin({
  width: 100,
  height: 100,
  parts: {
    defaultImg: image('', whole),
    equipItem: part('SingleItemView', { infoId: 8, ...untouched, ...whole }),
    starList: list({
      itemRenderer: 'StarItemBase',
      itemRendererSkinName: 'SmallStarSkin',
      horizontalCenter: 0,
      bottom: 4,
      ...untouched,
    }),
    starGrp: group(
      { horizontalCenter: 0, bottom: 2, visible: false, ...untouched },
      { starImg: label('number', '★', { fontSize: 18 }), starNumTxt: label('count', '', { fontSize: 18 }) },
      row({ gap: 2 }, 'starImg', 'starNumTxt'),
    ),
  },
  layout: free,
});

/** Cell of an equipment slot in the window about another player. */
export const EquipItemSkin4 = skin({ ...EquipItemSkin, width: 90, height: 90 });

export const SmallStarSkin = skin({
  width: 20,
  height: 20,
  parts: {
    starBg: label('starEmpty', '★', { fontSize: 18, ...whole, align: 'center' }),
    star: label('number', '★', { fontSize: 18, ...whole, align: 'center' }),
  },
  layout: free,
});
