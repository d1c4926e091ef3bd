/** Colours of an element, from dark to light. */
export interface Element {
  /**
   * Used for the widest layer, which is painted first; in a slash it's the half-transparent outer
   * arc under the other two.
   */
  deep: string;
  /**
   * Middle layer, and the main colour of glows, rings and sparks.
   */
  body: string;
  /**
   * Narrow core, painted last over the other two so that the centre looks hottest.
   */
  light: string;
}

/**
 * `satisfies` checks that every entry has all three colours but keeps the keys as literals. The
 * list of keys is also handed to `name.turn` when no word matches, so their order is an input to
 * that choice.
 */
export const ELEMENTS = {
  fire: { deep: '#b8261a', body: '#ff7a2a', light: '#ffe08a' },
  ice: { deep: '#2f6fc0', body: '#7fd0ff', light: '#effbff' },
  thunder: { deep: '#5a3fd0', body: '#9fa4ff', light: '#fbf6ff' },
  wind: { deep: '#2f9a8a', body: '#9ff0d0', light: '#f2fff8' },
  earth: { deep: '#6d4a2f', body: '#c89a5a', light: '#ffe8b8' },
  light: { deep: '#d08a2a', body: '#ffd870', light: '#fffbe6' },
  dark: { deep: '#2f1a5a', body: '#8a4fd8', light: '#f0c8ff' },
  poison: { deep: '#3f7a2a', body: '#9fe05a', light: '#f0ffc0' },
  water: { deep: '#1f5fb0', body: '#5fb0f0', light: '#e0f8ff' },
  blood: { deep: '#7a1428', body: '#f0405a', light: '#ffd0c8' },
} satisfies Record<string, Element>;

/**
 * Follows the keys above, so a row of words can't point to an element that has no colours.
 */
export type ElementName = keyof typeof ELEMENTS;

/** Words in a folder's name that choose an element. The first matching entry is used. */
export const ELEMENT_WORDS: readonly (readonly [words: string, element: ElementName])[] = [
  ['fire flame burn burning meteor huo 火 炎 焰', 'fire'],
  ['ice frost snow freeze frozen cold bing 冰 雪 霜', 'ice'],
  ['thunder lightning stun lei 雷 电', 'thunder'],
  ['wind storm speed swift haste tornado feng 风', 'wind'],
  ['earth rock stone quake spike tu 土 石 岩', 'earth'],
  ['dark shadow curse slow ghost an 暗 影', 'dark'],
  ['poison toxic venom heal cure regen life wood leaf mu du 毒 木 愈', 'poison'],
  ['water wave sea shui 水 浪', 'water'],
  ['blood rage power might attack claw bite 血 怒', 'blood'],
  ['light holy gold shield sword guang 光 金 剑', 'light'],
];
