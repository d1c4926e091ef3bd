import { classes } from '../core/classes';
import { Loader } from './Loader';

/** Loaders by name. Each scene, map element and map tile uses its own loader to load and free its files. */
export class LoadManager {
  static readonly #loaders = new Map<string, Loader>();

  /** Returns the loader with this name, or creates it. */
  static getManager(name: string): Loader {
    let loader = LoadManager.#loaders.get(name);
    if (!loader) {
      loader = new Loader(gone => LoadManager.#loaders.delete(gone));
      LoadManager.#loaders.set(name, loader);
    }
    return loader;
  }
}

classes.register('core.LoadManager', LoadManager);
