import { classes } from '../core/classes';

/** Prefixes of loader names. The rest of the name is the hash code of the owner. */
export class LoaderDef {
  static readonly BATTLE_PRELOAD = 'battlePreload_';
  static readonly MAP = 'map_';
}

classes.register('core.LoaderDef', LoaderDef);
