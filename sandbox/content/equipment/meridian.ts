import type { MeridianLevel } from '#features/equipment/meridian/HeroVein';
import { powerOf } from '../attributes';
import { item } from '../drops';
import { goods } from '../goods';
import { powerSource, targets } from '../powerSources';
import { market } from '../shop/offers';
import { functions, group, messages, redPoints, table, titles } from '../table';

const MERIDIAN = 20_030;
const OPEN_AT = 29;
const PILL = 4131;

/** Names of the meridians. Each one has eleven levels: 0 to 10 lit points. */
const channels = ['任脉', '督脉', '冲脉', '带脉', '阴维脉', '阳维脉', '阴跷脉', '阳跷脉'];
const STEPS = 11;
const LAST = STEPS * channels.length - 1;
const gains = { basePa: 5, baseHp: 60, basePd: 3 };

const atLevel = (level: number) =>
  Object.entries(gains).map(([property, num]) => ({ property, num: num * level }));

/**
 * Returns the row of a meridian level. The client has no table of these levels, so the server sends the rows that a
 * player needs.
 */
export function meridianLevel(id: number): MeridianLevel | undefined {
  if (!Number.isInteger(id) || id < 0 || id > LAST) return undefined;
  const channel = Math.floor(id / STEPS);
  return {
    id,
    position: channels[channel],
    period: channel + 1,
    ball: id % STEPS,
    meridian: atLevel(id),
    ...(id < LAST && { consumeType: PILL, consumeNumber: 2 + channel, itemMarketId: PILL }),
  };
}

export const pill = goods(99, [
  [PILL, '通脉丹', 'pill_vein', 3, '服之气行周天，冲开穴道所需。', { gainSource: [1, 3] }],
]);
export const offer = market([{ id: PILL, price: 5 }]);

const welcome = 7910;
export const welcomeDrops = table('DropGroupData', [{ id: welcome, data: [item(PILL, 30)] }]);
export const opening = functions([
  {
    id: MERIDIAN,
    name: '经脉',
    picture: 'vitruvian-man',
    level: OPEN_AT,
    description: '奇经八脉，一穴一重天。',
    openReward: welcome,
  },
]);

export const points = redPoints([
  { code: 30_500, under: 30_000, funcIdList: [MERIDIAN], itemIdList: [PILL], playerPropList: ['veinLv'] },
]);

/** Recommended power. It assumes one lit point of a meridian for each player level after meridians were unlocked. */
export const advice = table('StrengthenDatas', [
  powerSource({
    id: 131,
    functionId: MERIDIAN,
    linkParam: 'JingMaiMainView',
    affectType: [610],
    data: targets(level => {
      const props = atLevel(Math.max(1, level - OPEN_AT));
      return powerOf(props.map(({ property: name, num: value }) => ({ name, value })));
    }),
  }),
]);

export const pictures = group('ui_meridian', { vein_figure: 'assets/res/ui/common/vein_figure.png' });
export const windowTitles = titles({ JingMaiMainView: '经脉' });

export const texts = messages('经脉', {
  bagua_five_element_level_2: '第{$0}脉',
  break_level: '冲 穴',
  next_guard: '贯通下一脉',
  uplevel_jingmai_active_name: '用于冲穴',
});
