import { classes } from '../core/classes';

/** How names of loaders begin; the hash code of the object that loads follows. */
export class LoaderDef {
  static readonly BATTLE_PRELOAD = 'battlePreload_';
  static readonly MAP = 'map_';
}

classes.register('core.LoaderDef', LoaderDef);
