/**
 * Drawings for certain names. Each row contains the names, the drawing of the icon set and its colour. A name ends with
 * a number only if other numbers have other drawings.
 */
const rows: readonly (readonly [names: string, drawing: string, tint?: string])[] = [
  // Currencies. The small icon beside a price and the item in the bag have the same drawing.
  ['coin gold', 'two-coins', '#ffd66b'],
  ['ingot diamond', 'cut-diamond', '#8fe3ff'],
  ['jade binding', 'emerald', '#9df0b2'],
  ['token_fame', 'ribbon-medal', '#ffd98a'],
  ['friend', 'three-friends', '#ffcfa0'],
  ['guild', 'knight-banner', '#ffb3cf'],
  ['arena', 'archery-target', '#ffb3a0'],
  ['duel', 'crossed-sabres', '#ffd0a0'],
  ['rank', 'laurel-crown', '#ffb08a'],

  ['pet help fox', 'fox-head', '#ffd9a0'],
  ['soldier', 'spartan-helmet'],
  ['peri fairy', 'fairy', '#ffc8ea'],
  ['stoic', 'samurai-helmet'],
  ['warspirit', 'spiked-dragon-head'],
  ['monkey', 'monkey', '#ffcfa0'],
  ['tiger tiger_seal', 'tiger-head', '#ffc98a'],
  ['crane', 'heron', '#e8f0ff'],
  ['qilin qilin_seal', 'unicorn', '#9fe0ff'],
  ['phoenix_seal', 'eagle-emblem', '#ffa08a'],
  ['dragon_seal', 'sea-dragon', '#9fe0c0'],
  ['snake_seal', 'snake-tongue', '#c8e08a'],
  ['turtle_seal', 'tortoise', '#9fe0b8'],

  ['mask_1', 'fox', '#ffd9a0'],
  ['mask_2', 'butterfly', '#c8b8ff'],
  ['mask_3', 'swan', '#e8f0ff'],
  ['mask_4', 'deer-head', '#b8f0d0'],
  ['mask_5', 'devil-mask', '#c8a0ff'],
  ['mask_6', 'lightning-mask', '#a0d8ff'],
  ['mask_7', 'bird-mask', '#ffd66b'],
  ['mask_8', 'oni', '#ff8a7a'],

  // The runes 0 to 4 stand for heaven, earth, darkness, light and space.
  ['rune_0', 'fluffy-cloud', '#a8dcff'],
  ['rune_1', 'mountains', '#d9b27a'],
  ['rune_2', 'moon', '#c0b0ff'],
  ['rune_3', 'sun', '#ffd66b'],
  ['rune_4', 'galaxy', '#ffb0e0'],
  ['rune', 'triquetra', '#ffcf8a'],
  ['rune_eye', 'third-eye', '#ffe08a'],
  ['rune_scroll', 'magnifying-glass', '#cfe8ff'],
  ['rune_gold', 'receive-money', '#ffd66b'],
  ['talisman_stairs', 'stairs-goal', '#ffd98a'],

  // Talismans. Each one has the same drawing in every quality.
  ['sack', 'knapsack', '#ffd9a0'],
  ['pearl', 'crystal-ball', '#ffe9d8'],
  ['bell', 'ringing-bell', '#ffd66b'],
  ['mirror', 'mirror-mirror', '#cfe8ff'],
  ['lantern', 'asian-lantern', '#ff9a6b'],
  ['tower', 'pagoda', '#ffe0a8'],
  ['pearl_spirit', 'dragon-orb', '#ffe9d8'],
  ['jade_spirit', 'gem-pendant', '#9df0b2'],

  ['dew', 'droplets', '#9fdcff'],
  ['dew_god', 'water-drop', '#ffe08a'],
  ['朱砂', 'powder', '#ff7a5c'],
  ['锦缎', 'rolled-cloth', '#ffb3cf'],
  ['bread', 'dumpling-bao', '#ffe9c8'],
  ['ink', 'quill-ink', '#c8b8ff'],
  ['incense', 'incense', '#ffd0b0'],
  ['herb_incense', 'incense', '#9ce08a'],
  ['wood_incense', 'incense', '#d9b27a'],
  ['fire_incense', 'incense', '#ff8a3c'],
  ['treasure', 'open-treasure-chest', '#ffcf6b'],
  ['chest_1', 'locked-chest', '#9ce08a'],
  ['chest_2', 'locked-chest', '#9fc0e8'],
  ['chest_3', 'locked-chest', '#ffcf6b'],
  ['treasure_coin', 'cornucopia', '#ffd66b'],
  ['medal_nian', 'oni', '#ff9a8a'],
  ['medal', 'medal', '#ffd98a'],
  ['scroll_bond', 'love-letter', '#ffb0c0'],
  ['sword_crossed', 'crossed-swords', '#ffcfa0'],
  ['wine', 'bubbling-bowl', '#ffcf9a'],

  // Medals of the six prestige ranks
  ['medal_1', 'medal'],
  ['medal_2', 'sport-medal'],
  ['medal_3', 'star-medal'],
  ['medal_4', 'crown'],
  ['medal_5', 'queen-crown'],
  ['medal_6', 'imperial-crown'],
];

const known = new Map(
  rows.flatMap(([names, drawing, tint]) => names.split(' ').map(name => [name, { drawing, tint }] as const)),
);

export const thingOf = (name: string) => known.get(name) ?? known.get(name.replace(/_\d+$/, ''));
