import { classes } from '../core/classes';
import { Functor } from '../core/Functor';
import { guarded } from '../core/log';
import { ThemeAdapter } from './ThemeAdapter';

/** Content of a theme file such as "resource/default.thm.json". */
export interface ThemeSpec {
  /** Names of all skins. */
  readonly skins: readonly string[];
  /** Names of default skins, by a key such as "SceneLoadingView". */
  readonly defaults?: Readonly<Record<string, string>>;
}

/** The list of skins, loaded from the theme file. */
export class Theme {
  /** Unused in this project, but kept for extensions. */
  skins: readonly string[] = [];
  #defaults = new Map<string, string>();
  readonly #complete: Promise<void>;

  constructor(address: string) {
    this.#complete = new Promise(resolve => {
      const read = (text: string) => {
        guarded(this.#read, this, text);
        resolve();
      };
      ThemeAdapter.getTheme(address, read, resolve);
    });
  }

  /** Listens to "complete", which is raised once. It is also raised if loading fails, because the game waits for it. */
  addListener(_type: 'complete', fn: () => unknown, owner?: unknown): void {
    void this.#complete.then(() => guarded(fn, owner));
  }

  /**
   * Returns the name of the default skin for a key such as "SceneLoadingView". Unused in this project, but kept for
   * extensions.
   */
  defaultSkin(key: string): string | undefined {
    return this.#defaults.get(key);
  }

  #read(text: string): void {
    const { skins = [], defaults = {} } = Functor.parse<Partial<ThemeSpec>>(text) ?? {};
    this.skins = skins;
    this.#defaults = new Map(Object.entries(defaults));
  }
}

classes.register('Theme', Theme);
