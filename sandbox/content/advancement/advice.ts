import type { StrengthenDatas } from '#features/advancement/advice/tables';
import { powerOf } from '../attributes';
import { forged } from '../equipment/forge';
import { bestPieces } from '../equipment/worn';
import { powerFrom, powerSource, targets } from '../powerSources';
import { functions, messages, table, titles } from '../table';

const OPEN_PANEL = 3;
const SLOTS = [1, 2, 3, 4, 5, 6, 7, 8];
const PAGE_OF_LEVELS = 2;
/** Type of the page that is only shown after a defeat. */
const AFTER_DEFEATS = 3;

/** Returns the recommended power for a kind of forging. It assumes one forging level for `every` player levels. */
const forging = (type: number, every: number) =>
  targets(level => powerOf(SLOTS.flatMap(slot => forged(type, slot, Math.ceil(level / every))!)));

/**
 * Recommended power of the equipment: that of the best set for the player's level. If several pieces have the same
 * attribute, the client counts only the value of the first piece.
 */
const worn = targets(level => {
  const gains = bestPieces(level).map(piece => piece.gains);
  return powerFrom([Object.assign({}, ...gains.reverse())]);
});

const ways: readonly (readonly [functionId: number, view: string, more: Partial<StrengthenDatas>])[] = [
  [10009, 'RoleView:0', { affectType: [560], data: worn }],
  // The player's level can't be compared with a recommended power, so this entry always has three stars.
  [10010, 'StrongView:1', { pageType: AFTER_DEFEATS, maxStar: 3 }],
  [40010, 'ForgeView:0', { affectType: [900], data: forging(1, 2) }],
  [40020, 'ForgeView:1', { affectType: [910], data: forging(2, 5) }],
  [40030, 'ForgeView:2', { affectType: [920], data: forging(3, 10) }],
  [40060, 'ForgeView:3', { affectType: [930], data: forging(4, 10) }],
];

/** Ways to get stronger. The client lists those with the most stars first, because all have the same priority. */
export const advice = table(
  'StrengthenDatas',
  ways.map(([functionId, linkParam, more], index) =>
    powerSource({ id: index + 1, functionId, linkParam, ...more }),
  ),
);

export const opening = functions([
  {
    id: 72_040,
    name: '变强',
    picture: 'biceps',
    level: 2,
    description: '何处不足，一看便知。',
    at: 'cityFoot',
    isShowType: [],
  },
]);

/** Features that give much experience. `stars` is the number of stars that `StrongView` shows for the feature. */
const besides: readonly (readonly [functionId: number, view: string, stars: number])[] = [
  [72_032, 'DailyActivityMainView:3', 5],
  [72_031, 'DailyActivityMainView:1', 4],
  [62_040, 'DungeonView:2', 4],
  [60_080, 'ScrambleBossStackView', 3],
  [1001, 'RoleView:3', 3],
];
/** List of ways to get experience. */
export const experience = table('StrengthenDatas', [
  ...besides.map(([functionId, linkParam, maxStar], index) =>
    powerSource({
      id: 52 + index,
      pageType: PAGE_OF_LEVELS,
      functionId,
      linkParam,
      maxStar,
      minStar: maxStar,
    }),
  ),
  {
    id: 51,
    pageType: PAGE_OF_LEVELS,
    functionId: 10010,
    maxStar: 5,
    minStar: 5,
    source: [
      { name: '主线', content: '一路降妖，经验自来', linktype: OPEN_PANEL, linkparam: 'StageMapView' },
      { name: '丹药', content: '背包中的经验丹', linktype: OPEN_PANEL, linkparam: 'BagView:1' },
      { name: '升级', content: '攒足经验，便在此升级', linktype: OPEN_PANEL, linkparam: 'RoleView:0' },
    ],
  },
]);

export const windowTitles = titles({ 'StrongView:0': '我要变强', 'StrongView:1': '我要升级' });

export const texts = messages('变强', {
  strong_exp_msg: '经验 {$0}/{$1}',
  strong_ability_msg: '战力 {$0}/推荐 {$1}',
  strong_item_ability: '战力 {$0}',
  strong_in_rank_msg: '当前排名：{$0}',
  strong_no_rank_msg: '尚未上榜',
});
