import { classes } from '../core/classes';
import { Loader } from './Loader';

/** Loaders by name. Each scene, scenery element and tile has one of its own, so that it can free just its files. */
export class LoadManager {
  private static readonly loaders = new Map<string, Loader>();

  /** Made when first asked for, and forgotten when it is destroyed. */
  static getManager(name: string): Loader {
    let loader = LoadManager.loaders.get(name);
    if (!loader) {
      loader = new Loader(gone => LoadManager.loaders.delete(gone));
      LoadManager.loaders.set(name, loader);
    }
    return loader;
  }
}

classes.register('core.LoadManager', LoadManager);
