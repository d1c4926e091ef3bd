import { classes } from './classes';

/** Kinds of files that the resource manager distinguishes. */
export type LoadType = 'image' | 'json' | 'sound' | 'text';

const LOAD_TYPES = new Map<string, LoadType>([
  ['png', 'image'],
  ['jpg', 'image'],
  ['jpeg', 'image'],
  ['webp', 'image'],
  ['json', 'json'],
  ['mp3', 'sound'],
]);

export class CConst {
  static readonly PNG = '.png';
  static readonly JPG = '.jpg';
  static readonly JSON = '.json';
  static readonly MP3 = '.mp3';

  // Directions that a character can face
  static readonly DIRCTION_RIGHT = 3;
  static readonly DIRCTION_LEFT = 7;

  /** Returns the kind of file for an extension, with or without its dot. Unknown extensions are text. */
  static getLoadType(extension: string): LoadType {
    return LOAD_TYPES.get(extension.replace(/^\./, '').toLowerCase()) ?? 'text';
  }
}

classes.register('core.CConst', CConst);
