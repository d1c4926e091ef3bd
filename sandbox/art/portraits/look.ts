import { hashOf, pick, randomOf } from '../random';

export type Sex = 'man' | 'woman';
export type HairStyle = 'crown' | 'loose' | 'ponytail' | 'buns' | 'wild' | 'fringe' | 'swept';
export type Dress = 'robe' | 'armour' | 'fur' | 'cloak';
export type Ornament = 'none' | 'pin' | 'flower' | 'band' | 'horns' | 'ears' | 'tiara' | 'ribbon';

export interface Look {
  sex: Sex;
  skin: string;
  hair: string;
  style: HairStyle;
  eyes: string;
  dress: Dress;
  cloth: string;
  lining: string;
  trim: string;
  ornament: Ornament;
  /** Light behind the head on square pictures. */
  aura: string;
  turn: number;
}

const skins = ['#fde3cd', '#f9d8bd', '#f3cba9', '#fbe6d8'];
const hairs = [
  '#20202e',
  '#2b2233',
  '#3a2a2a',
  '#5b2f2a',
  '#e6e2ea',
  '#7b86b8',
  '#a8472f',
  '#2e4a52',
  '#d9b98a',
];
const cloths = [
  ['#b0412f', '#5a2230', '#f0c26a'],
  ['#2f7d78', '#1d4a52', '#e9d08c'],
  ['#3d5ea8', '#22315e', '#d9e2f5'],
  ['#6a4a9c', '#35234f', '#e8c87a'],
  ['#f0e6da', '#8a4a4a', '#c9974a'],
  ['#c86a8a', '#6b2f4f', '#ffe0c2'],
  ['#3b3f4f', '#1d2130', '#c9a052'],
  ['#5f8f4f', '#2f4f33', '#f2dd9a'],
] as const;
const eyes = ['#5a3a24', '#2f5f8a', '#3f7a4f', '#8a3f2f', '#7a5ab0', '#a8792a'];
const styles: Record<Sex, readonly HairStyle[]> = {
  man: ['crown', 'loose', 'ponytail', 'wild', 'swept'],
  woman: ['buns', 'loose', 'ponytail', 'fringe', 'swept'],
};
const ornaments: Record<Sex, readonly Ornament[]> = {
  man: ['none', 'band', 'none', 'horns', 'none'],
  woman: ['pin', 'flower', 'tiara', 'ears', 'ribbon', 'none'],
};

/** A person always looks the same, whichever of the pictures asks. */
export function lookOf(name: string, sex?: Sex): Look {
  const random = randomOf(`person ${name}`);
  const known = sex ?? (hashOf(name) % 2 ? 'man' : 'woman');
  const [cloth, lining, trim] = pick(random, cloths);
  return {
    sex: known,
    skin: pick(random, skins),
    hair: pick(random, hairs),
    style: pick(random, styles[known]),
    eyes: pick(random, eyes),
    dress: pick(
      random,
      known === 'man'
        ? ['robe', 'armour', 'cloak', 'fur', 'robe']
        : ['robe', 'robe', 'armour', 'fur', 'cloak'],
    ),
    cloth,
    lining,
    trim,
    ornament: pick(random, ornaments[known]),
    aura: pick(random, ['#f0b060', '#6fb7c9', '#a98fe0', '#e58a8a', '#8fc98a']),
    turn: random() < 0.5 ? -1 : 1,
  };
}
