/*
 * Turns a name into a beast that can be painted. The constants at the top are base looks, which
 * the tables copy and partly override; a table entry joins search words, a look and the function
 * that builds the body. The function creature searches the list for the wanted sort, falls back to
 * an entry chosen through the name, shifts the colours by the name's number and passes the scaled
 * look to the builder. The shared looks are not modified on the way, since scaling works on a
 * copy.
 */
import { mix, turnHue } from '../colours';
import type { FolderName } from '../names';
import type { Beast } from './beast';
import { type Blob, blob } from './blob';
import { type Brute, brute } from './brute';
import { type Crawler, crawler } from './crawler';
import { type Flyer, flyer } from './flyer';
import { type Ghost, ghost } from './ghost';
import { type Loong, loong } from './loong';
import { type Coat, quadruped } from './quadruped';
import { type Serpent, serpent } from './serpent';

/**
 * Base of FOX, the boar, the tiger, the qilin, the bull and the tame wolf. A value changed here
 * also changes in those that don't override it; the scale of 1.12, for example, is kept by all
 * six.
 */
const WOLF: Coat = {
  fur: '#5d6482',
  belly: '#c9cfe0',
  mark: '#2f3350',
  eye: '#ffe36a',
  horn: '#e8dcc0',
  ears: 'wolf',
  muzzle: 'long',
  crest: 'ruff',
  horns: 'none',
  tails: 1,
  brush: 15,
  stripes: false,
  bulk: 1,
  legs: 1,
  scale: 1.12,
};
const FOX: Coat = {
  ...WOLF,
  fur: '#e8743b',
  belly: '#fff0dc',
  mark: '#6d2f2a',
  eye: '#7be0ff',
  ears: 'fox',
  crest: 'none',
  tails: 3,
  brush: 19,
  bulk: 0.86,
};
const OGRE: Brute = {
  hide: 'skin',
  body: '#5d8a5a',
  belly: '#b9c98a',
  mark: '#7a3f33',
  eye: '#ffcf4a',
  horns: 2,
  club: true,
  bulk: 1,
  scale: 1.12,
};
/**
 * Takes belly, bulk and scale from OGRE, so changes to these reach the golems too, unless an entry
 * sets its own.
 */
const STONE: Brute = {
  ...OGRE,
  hide: 'stone',
  body: '#7d879c',
  mark: '#5f9a6a',
  eye: '#6fe3ff',
  horns: 0,
  club: false,
};
const BAT: Flyer = {
  wings: 'bat',
  body: '#5a4580',
  belly: '#8f74b8',
  wing: '#4a3a70',
  tip: '#a86fb8',
  eye: '#ffd23f',
  plumes: 0,
  crest: false,
  size: 1,
  scale: 1.05,
};
const BIRD: Flyer = {
  ...BAT,
  wings: 'bird',
  body: '#eef2f8',
  belly: '#ffffff',
  wing: '#d5e2f0',
  tip: '#e0584a',
  plumes: 3,
  crest: true,
};
const SNAKE: Serpent = {
  scales: '#4f9a5a',
  belly: '#f0e0a0',
  mark: '#2a5a3f',
  eye: '#ffcf3f',
  head: 'hood',
  scale: 1.2,
};
const SOUL: Ghost = {
  cloth: '#4b3f7a',
  lining: '#c0405a',
  glow: '#8fe0ff',
  face: 'mask',
  lantern: true,
  scale: 1.05,
};
const TOADSTOOL: Blob = { kind: 'mushroom', body: '#f2dfc0', cap: '#c0404a', spot: '#fff2dc', scale: 1.12 };
const BEETLE: Crawler = {
  kind: 'beetle',
  shell: '#3f5a9a',
  limb: '#2f2a4a',
  mark: '#e0a040',
  eye: '#ff7a4a',
  scale: 1.2,
};
const LOONG: Loong = {
  scales: '#2f8f8a',
  belly: '#f4e2a8',
  mane: '#f08a3c',
  horn: '#f0dcb0',
  eye: '#ffd23f',
  scale: 1.5,
};

/**
 * Kind of beast. It is used for folders whose name contains one of the `words`. `body` creates a beast with the given
 * look.
 */
interface Kind<L> {
  /**
   * Alternatives separated by spaces, in English and Chinese. In BEASTS the first word also
   * decides whether the kind is in PETS, so reordering the words can change the pets.
   */
  words: string;
  look: L;
  body: (look: L) => Beast<any>;
}
/**
 * The look is checked against the parameter of its own builder here, so a missing field fails to
 * compile. Only the result is widened to any, because one table holds looks of different shapes.
 */
const kind = <L extends object>(words: string, body: (look: L) => Beast<any>, look: L): Kind<any> => ({
  words,
  look,
  body,
});

/**
 * The first entry that matches wins, so the order is a priority: a beast whose name mentions both
 * wolf and stone becomes a wolf.
 */
const BEASTS: readonly Kind<any>[] = [
  kind('wolf dog 狼 犬', quadruped, WOLF),
  kind('golem stone rock 石 岩', brute, { ...STONE, bulk: 1.08 }),
  kind('bat 蝠', flyer, BAT),
  kind('snake cobra serpent 蛇', serpent, SNAKE),
  kind('ghost wraith 鬼 魂', ghost, SOUL),
  kind('mushroom toadstool 菇', blob, TOADSTOOL),
  kind('fox 狐', quadruped, FOX),
  kind('ogre troll giant 魈 巨人', brute, OGRE),
  kind('beetle insect bug 虫', crawler, BEETLE),
  kind('crane bird eagle hawk 鹤 鹰 雀 鸟', flyer, BIRD),
  kind('boar pig 猪 豕', quadruped, {
    ...WOLF,
    fur: '#7b4d45',
    belly: '#b58a78',
    mark: '#3a2430',
    eye: '#ff6a4a',
    muzzle: 'boar',
    crest: 'spikes',
    brush: 5,
    bulk: 1.4,
    legs: 0.75,
  }),
  kind('scorpion 蝎', crawler, {
    ...BEETLE,
    kind: 'scorpion',
    shell: '#b0503a',
    limb: '#6a2f34',
    mark: '#f0b04a',
    eye: '#9df06a',
  }),
  kind('slime ooze 泥 史莱姆', blob, { ...TOADSTOOL, kind: 'slime', body: '#4fb8d8', spot: '#ffe36a' }),
  kind('tiger cat lion 虎 狮 猫', quadruped, {
    ...WOLF,
    fur: '#f0a035',
    belly: '#fff2da',
    mark: '#3a2030',
    eye: '#9df0b2',
    ears: 'round',
    muzzle: 'short',
    crest: 'none',
    brush: 8,
    stripes: true,
    bulk: 1.2,
  }),
  kind('spider 蛛', crawler, {
    ...BEETLE,
    kind: 'spider',
    shell: '#5a3f6a',
    limb: '#352a4a',
    mark: '#e0506a',
    eye: '#ff5a4a',
  }),
  kind('yeti ape bear 猿 熊', brute, {
    ...OGRE,
    hide: 'fur',
    body: '#c9d8ea',
    belly: '#8fa6c6',
    mark: '#5a6c94',
    eye: '#7be0ff',
    horns: 1,
    club: false,
  }),
  kind('skull skeleton bone 骷 骨', ghost, {
    ...SOUL,
    cloth: '#2f3a4a',
    lining: '#5f7a5a',
    glow: '#9df06a',
    face: 'skull',
    lantern: false,
  }),
  kind('moth butterfly bee 蝶 蛾 蜂', flyer, {
    ...BAT,
    wings: 'moth',
    body: '#6a8a4a',
    belly: '#d8e0a0',
    wing: '#5fb0a0',
    tip: '#f0c860',
    eye: '#ffffff',
  }),
  kind('tree treant wood 树 木', brute, {
    ...OGRE,
    hide: 'wood',
    body: '#8a6242',
    belly: '#8a6242',
    mark: '#5f9a4a',
    eye: '#d6ff6a',
    horns: 0,
    club: false,
  }),
  kind('qilin deer stag 麒麟 鹿', quadruped, {
    ...WOLF,
    fur: '#3f9a90',
    belly: '#e8f4d0',
    mark: '#1f5a66',
    ears: 'ox',
    muzzle: 'short',
    crest: 'mane',
    horns: 'antlers',
    brush: 17,
    legs: 1.1,
    flame: '#8ff0ff',
  }),
  kind('crab 蟹', crawler, {
    ...BEETLE,
    kind: 'crab',
    shell: '#e0603f',
    limb: '#a83f34',
    mark: '#ffd08a',
    eye: '#ffffff',
  }),
  kind('flower plant 花', blob, {
    ...TOADSTOOL,
    kind: 'flower',
    body: '#7ab05a',
    cap: '#e06a9a',
    spot: '#ffd04a',
  }),
  kind('bull ox cow horse 牛 马', quadruped, {
    ...WOLF,
    fur: '#8a3f4d',
    belly: '#d0908a',
    mark: '#4a1f30',
    ears: 'ox',
    muzzle: 'boar',
    crest: 'mane',
    horns: 'bull',
    brush: 7,
    bulk: 1.35,
  }),
  kind('wyrm lizard 蛟 蜥', serpent, {
    ...SNAKE,
    scales: '#3f6fb0',
    belly: '#d8ecf4',
    mark: '#203f7a',
    eye: '#ff7a5a',
    head: 'horned',
  }),
];

/** Pets whose kind also exists as an enemy. Their colours differ, so that players can distinguish pets from enemies. */
const TAME: readonly Kind<any>[] = [
  kind('fox 狐', quadruped, {
    ...FOX,
    fur: '#eef1fb',
    belly: '#ffffff',
    mark: '#5f7fd6',
    eye: '#3f8fe8',
    tails: 9,
    fan: 3.5,
    flame: '#8fd0ff',
  }),
  kind('wolf 狼', quadruped, { ...WOLF, fur: '#f4ede0', belly: '#ffffff', mark: '#c98a3c', eye: '#3f9a8a' }),
  kind('crane 鹤', flyer, {
    ...BIRD,
    body: '#bfe8dc',
    wing: '#4fb0a0',
    tip: '#f0c04a',
    eye: '#ffffff',
  }),
  kind('butterfly 蝶', flyer, {
    ...BAT,
    wings: 'moth',
    body: '#7a5a9a',
    belly: '#f4d0e8',
    wing: '#e87ab8',
    tip: '#ffd98a',
    eye: '#ffffff',
    scale: 0.8,
  }),
];

/** Bosses, which are larger and have gold, cloth and lights. */
const BOSSES: readonly Kind<any>[] = [
  kind('ogre king demon giant 魔 王', brute, {
    ...OGRE,
    body: '#a8474a',
    belly: '#d98a6a',
    mark: '#4a2440',
    eye: '#ffd23f',
    club: false,
    bulk: 1.1,
    scale: 2,
    regal: '#3b2f6a',
  }),
  kind('dragon loong wyrm snake 龙 蛟', loong, { ...LOONG, scale: 1.62 }),
  kind('fox wolf tiger 狐 狼', quadruped, {
    ...FOX,
    fur: '#f4ece4',
    belly: '#ffffff',
    mark: '#e0705a',
    eye: '#ff5a5a',
    tails: 9,
    brush: 22,
    bulk: 0.9,
    legs: 1.05,
    scale: 2,
    flame: '#ff9a5a',
    regal: '#b03050',
  }),
  kind('golem stone titan 石', brute, {
    ...STONE,
    body: '#5a6484',
    mark: '#5f9a8a',
    eye: '#ff9a3f',
    bulk: 1.2,
    scale: 1.95,
    regal: '#a5322a',
  }),
  kind('phoenix bird crane 凤 鸟', flyer, {
    ...BIRD,
    body: '#f0a035',
    belly: '#ffe6a0',
    wing: '#e0562f',
    tip: '#ffc23f',
    eye: '#ffffff',
    plumes: 5,
    size: 1.25,
    scale: 2,
    regal: true,
  }),
];

/**
 * Keys whose colours stay the same in the variants of a beast. A ghost's glow is not among them
 * and turns with its cloth.
 */
const UNTOUCHED = new Set(['eye', 'horn', 'flame']);

/**
 * Changes of a beast's hue, in degrees. The number at the end of the beast's name selects the entry, starting with 1.
 */
const TURNS = [0, 205, 290, 160, 330, 250, 60];

/** Changes the hue of a look by the number in the name, so that "wolf_1" and "wolf_2" have different colours. */
function recoloured<L extends object>(look: L, name: FolderName): L {
  // Number 1 gives index 0, number 8 wraps round to 0, and number 0 gives (0 - 1 + 7) % 7 = 6.
  // Without the added length, number 0 would give index -1 and no entry.
  const turn = TURNS[(name.number - 1 + TURNS.length) % TURNS.length];
  // A turn of 0 returns the shared look itself and not a copy, so callers must not write to the
  // result.
  if (!turn) return look;
  // Only strings that begin with # count as colours. Values such as hide 'fur', tails 9 or regal
  // true pass through, whereas a regal colour turns like the rest. Mixing in the same blue-grey
  // afterwards draws the variants towards a common tone.
  return Object.fromEntries(
    Object.entries(look).map(([key, value]) => [
      key,
      typeof value === 'string' && value[0] === '#' && !UNTOUCHED.has(key)
        ? mix(turnHue(value, turn), '#46527a', 0.2)
        : value,
    ]),
  ) as L;
}

/** Beasts that are suitable as pets. */
const PETS = BEASTS.filter(({ words }) => /^(fox|qilin|tiger|crane|wolf|moth|slime|mushroom)/.test(words));
/**
 * Used when the name of a soul matches nothing in BEASTS. Its scale of 0.72 is already small, so
 * creature doesn't shrink it again.
 */
const SOULS = [
  kind('', ghost, {
    ...SOUL,
    cloth: '#5f8fd0',
    lining: '#ffe6a0',
    glow: '#bff0ff',
    face: 'child',
    scale: 0.72,
  }),
];

const SOUL_SIZE = 0.75;
/**
 * The keys are the values that creature accepts as sort. The lists are what it falls back on when
 * no word matches.
 */
const SORTS = { beast: BEASTS, pet: PETS, boss: BOSSES, soul: SOULS };

/** Returns the beast that a name mentions. If the name contains no known word, returns a beast from the list `sort`. */
export function creature(name: FolderName, sort: keyof typeof SORTS, scale: number): Beast<any> {
  // Pets search TAME first, so that the tame fox wins over the wild one, and then the whole of
  // BEASTS, so a pet can also be a kind that PETS leaves out. Without a match the choice is
  // limited to PETS. Souls take the shape of the beast they are named after.
  const list = sort === 'pet' ? [...TAME, ...BEASTS] : sort === 'soul' ? BEASTS : SORTS[sort];
  const found = list.find(({ words }) => name.says(words));
  const { look, body } = found ?? name.turn(SORTS[sort]);
  const own = recoloured(look, name);
  // A spirit in the shape of a beast is smaller than this beast.
  const size = sort === 'soul' && found ? SOUL_SIZE : 1;
  // The spread creates a new object, so the factors don't pile up in the shared look from call to
  // call. A soul named after a wolf gets 1.12 * 0.75 = 0.84 at scale 1.
  return body({ ...own, scale: own.scale * scale * size });
}
