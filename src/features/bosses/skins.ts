import { group, label } from '#platform/kit/parts';
import { fill, layers, part, row, skin } from '#platform/kit/skin';
import type { FrameName, TextName } from '#platform/kit/style';
import { rewards } from '#ui/widgets/blocks';

const centred = { horizontalCenter: 0, verticalCenter: 0 } as const;
const plate = (name: FrameName, text: string) =>
  row({ frame: name, width: 88, height: 52, justify: 'center' }, text);

/** Of the four signs at its left one shows. */
const rewardRow = (ground: FrameName, letters: TextName) =>
  ({
    width: 620,
    frame: ground,
    parts: {
      rankImg: part('View', { skinName: 'RankMedalSkin', ...centred }),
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

/** In a tip over the fight, and in a window of paper. */
export const BossFieldRewardItemSkin = skin(rewardRow('tip', 'label'));
export const WildBossRankRewardItemSkin = skin(rewardRow('row', 'strong'));
