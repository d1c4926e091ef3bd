import { powerOf } from '../attributes';
import { levels } from '../levels';
import { messages, redPoints, titles } from '../table';

/** Red points of the dungeon button in the city, and of the tabs in the dungeon window. */
export const reds = { hall: 20_003, material: 20_410, tower: 20_411 } as const;

/** Texts that several dungeons use. */
export const texts = messages('副本', {
  common_auto_challenge_timer: '{$0}秒后挑战',
  common_have_pass: '已经通关',
  common_pass_pre_round_first: '请先通关前面的关卡',
  fairyland_no_dungeon_can_mop: '暂无可扫荡的关卡',
});

export const points = redPoints([
  { code: reds.hall, under: 2 },
  { code: reds.material, under: reds.hall },
  { code: reds.tower, under: reds.hall },
]);

export const names = titles({
  'DungeonView:0': '材料副本',
  'DungeonView:1': '个人首领',
  'DungeonView:2': '试炼塔',
  'DungeonView:3': '太虚幻境',
  'DungeonView:4': '无底深渊',
  DungeonOneStageView: '一键通关',
  DungeonMaterialInfoView: '副本星级',
  DungeonTowerRankView: '登塔榜',
  DungeonAbyssRankView: '深渊榜',
  DungeonAbyssRewardView: '首通奖励',
});

/**
 * Returns the power of a hero without equipment. With the best equipment, the hero has two to four times as much power.
 */
export const powerAt = (level: number): number => {
  const row = (levels.rows as { id: number; prop: { property: string; num: number }[] }[])[level - 1];
  return powerOf(row.prop.map(({ property: name, num: value }) => ({ name, value })));
};
