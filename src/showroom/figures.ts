/** A character or effect of the sample art. The sandbox also generates art for any other folder name. */
export interface FigureRecord {
  readonly label: string;
  /**
   * Ends with a slash. `GalleryView` also derives size and height from it: 'boss' makes the figure
   * smaller, and '/effect/' places it higher.
   */
  readonly folder: string;
  /**
   * The order matters, because the gallery starts with the third action, or with the first if
   * there are fewer.
   */
  readonly actions: readonly string[];
}

/** Actions of all characters. */
const UNIT = [
  'C_idle',
  'C_run',
  ...[1, 2, 3, 4, 5, 6].map(n => `C_attack${n}`),
  ...[1, 2, 3, 4, 5, 6].map(n => `C_skill${n}`),
  'C_entry',
  'C_charge',
  'C_defence',
  'D_behit1',
  'D_behit2',
  'D_air_up_behit',
  'D_air_idle',
  'D_air_land',
  'D_land',
  'D_land_stand',
];

const hero = (label: string, name: string): FigureRecord => ({
  label,
  folder: `resource/assets/res/hero/${name}/`,
  actions: UNIT,
});
const effect = (label: string, name: string): FigureRecord => ({
  label,
  folder: `resource/assets/res/effect/${name}/`,
  actions: ['front'],
});
/**
 * Numbers start at 1: with 'wolf' and 6, the folders are `wolf_1` to `wolf_6`.
 */
const numbered = (label: string, name: string, count: number) =>
  Array.from({ length: count }, (_, index) => hero(`${label} ${index + 1}`, `${name}_${index + 1}`));

const BEASTS = {
  狼: 'wolf',
  石像: 'golem',
  蝠: 'bat',
  蛇: 'snake',
  幽魂: 'ghost',
  菇: 'mushroom',
  狐: 'fox',
  巨魔: 'ogre',
  甲虫: 'beetle',
  鹤: 'crane',
};

/**
 * 'fox' and 'golem' are also beasts. The prefix `boss_` keeps their folders apart.
 */
const BOSSES = { 苍龙: 'dragon', 鬼王: 'king', 九尾: 'fox', 山君: 'golem', 火凤: 'phoenix' };

/**
 * The order of the keys is the order of the tabs. No group may be empty, because the gallery shows
 * the first entry of the chosen group.
 */
export const FIGURES: Readonly<Record<string, readonly FigureRecord[]>> = {
  侠客: [...numbered('神将', 'soldier', 40), ...numbered('侠客', 'avatar', 40)],
  怪物: Object.entries(BEASTS).flatMap(([label, name]) => numbered(label, name, 6)),
  首领: Object.entries(BOSSES).map(([label, name]) => hero(label, `boss_${name}`)),
  伙伴: [...numbered('灵宠', 'pet', 20), ...numbered('仙子', 'peri', 10), ...numbered('神女', 'goddess', 10)],
  特效: ['slash', 'fire', 'ice', 'thunder', 'wind', 'earth', 'poison', 'heal', 'burst'].map(name =>
    effect(name, name),
  ),
};
