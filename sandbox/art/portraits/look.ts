import { lookOf as figureLook } from '../figures/looks';
import { FolderName } from '../figures/names';
import { pick, randomOf } from '../random';

export type HairStyle = 'crown' | 'loose' | 'ponytail' | 'buns' | 'wild' | 'fringe' | 'swept';
export type Dress = 'robe' | 'armour' | 'fur' | 'cloak';
export type Ornament = 'none' | 'pin' | 'flower' | 'band' | 'tiara' | 'ribbon';

export interface Look {
  sex: 'man' | 'woman';
  skin: string;
  hair: string;
  style: HairStyle;
  ornament: Ornament;
  eyes: string;
  dress: Dress;
  cloth: string;
  lining: string;
  trim: string;
  /** Direction in which the head is turned: 1 or -1. */
  turn: number;
}

/** Hair style and ornament of a portrait. The index is the hair style of the figure in fights. */
const styles: readonly (readonly [HairStyle, Ornament])[] = [
  ['crown', 'none'],
  ['loose', 'band'],
  ['wild', 'band'],
  ['buns', 'ribbon'],
  ['fringe', 'flower'],
  ['ponytail', 'tiara'],
  ['swept', 'pin'],
  ['crown', 'none'],
];

/** Returns the look of a portrait. Hair, eyes and colours are those of the figure with the same name. */
export function lookOf(name: string, woman?: boolean): Look {
  const folder = new FolderName(name);
  const female = woman ?? folder.number % 2 === 0;
  const figure = figureLook(folder, female);
  const [style, ornament] = styles[figure.style] ?? styles[0];
  const random = randomOf(`portrait ${name}`);
  const dress =
    figure.chest === 'plate'
      ? 'armour'
      : figure.cape
        ? 'cloak'
        : pick(random, ['robe', 'robe', 'fur'] as const);
  return {
    sex: female ? 'woman' : 'man',
    skin: figure.skin,
    hair: figure.hair,
    style,
    ornament: female || ornament !== 'pin' ? ornament : 'none',
    eyes: figure.eyes,
    dress,
    cloth: figure.coat,
    lining: figure.cape ?? figure.dark,
    trim: figure.trim,
    turn: random() < 0.5 ? -1 : 1,
  };
}
