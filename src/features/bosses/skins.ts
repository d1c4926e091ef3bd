/*
 * Builds the skins for reward rows and for a boss's portrait with its level and name. Both row
 * skins come from `rewardRow` and differ only in their frame and the style of the rank, so a
 * change there affects both. The four parts in the left cell share one place and have no states,
 * so the code that fills a row must show just one. In the portrait, 118 - 106 leaves 6 pixels of
 * frame on each side.
 */
import { frame, group, image, label } from '#platform/kit/parts';
import { fill, free, layers, row, skin } from '#platform/kit/skin';
import type { FrameName, TextName } from '#platform/kit/style';
import { centred, digits, rewards } from '#ui/widgets/blocks';
import { medal } from '#ui/widgets/places';

/**
 * `text` is the name of a part, not the words to show, and must be a part of the group that uses
 * this layout, such as `killTxt`.
 */
const plate = (name: FrameName, text: string) =>
  row({ frame: name, width: 88, height: 52, justify: 'center' }, text);

/** Row with rewards. At the left, it shows a medal, a rank, "killed" or "took part". */
const rewardRow = (ground: FrameName, letters: TextName) =>
  ({
    width: 620,
    frame: ground,
    parts: {
      rankImg: medal(1),
      rankTxt: label(letters, '', { fontSize: 22, ...centred }),
      killImg: group(centred, { killTxt: label('label', '击杀') }, plate('quality6', 'killTxt')),
      joinImg: group(centred, { joinTxt: label('label', '参与') }, plate('quality2', 'joinTxt')),
      itemList: rewards(6),
    },
    layout: row(
      { pad: 12, gap: 8 },
      layers({ width: 112, height: 72 }, 'rankImg', 'rankTxt', 'killImg', 'joinImg'),
      fill('itemList'),
    ),
  }) as const;

/** Row with rewards, for dark backgrounds. */
export const BossFieldRewardItemSkin = skin(rewardRow('tip', 'label'));
/** Row with rewards, for light backgrounds. */
export const WildBossRankRewardItemSkin = skin(rewardRow('row', 'strong'));

/** Portrait, level and name of a boss. */
export const BossInfoGroupSkin = skin({
  width: 462,
  height: 124,
  parts: {
    ground: frame('quality0', { left: 0, top: 0, width: 118, height: 118 }),
    headImg: image('', { left: 6, top: 6, width: 106, height: 106 }),
    rim: frame('portrait', { left: 0, top: 0, width: 118, height: 118 }),
    levelGrp: group(
      { left: 8, top: 84, width: 102, height: 28 },
      {
        levelImg: label('count', 'Lv.', { fontSize: 18 }),
        levelTxt: digits(),
      },
      row({ justify: 'center', gap: 2 }, 'levelImg', 'levelTxt'),
    ),
    nameTxt: label('heading', '', { left: 134, top: 4, fontSize: 26 }),
  },
  layout: free,
});
