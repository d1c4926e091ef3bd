import { frame, group, image, label } from '#platform/kit/parts';
import { free, part, row, skin } from '#platform/kit/skin';

const medal = { horizontalCenter: 0, top: 0, width: 96, height: 96 } as const;

export const TalentIconItemSkin = skin({
  width: 120,
  height: 140,
  parts: {
    iconImg: image('', medal),
    lockGrp: group(
      medal,
      {
        shade: frame('roundShade', { width: 78, height: 78, scaleX: 96 / 78, scaleY: 96 / 78, alpha: 0.8 }),
        lockImg: image('icon_lock', { width: 46, height: 46, horizontalCenter: 0, top: 20 }),
      },
      free,
    ),
    levelGrp: group(
      { horizontalCenter: 0, top: 76 },
      { levelTxt: label('bar') },
      row({ pad: [2, 12], frame: 'pill' }, 'levelTxt'),
    ),
    nameTxt: label('strong', '', { horizontalCenter: 0, bottom: 0, fontSize: 22 }),
    redPrompt: part('RedPointView', { left: 86, top: 2, visible: false }),
  },
  layout: free,
});
