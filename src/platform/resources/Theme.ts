import { classes } from '../core/classes';
import { Functor } from '../core/Functor';
import { guarded } from '../core/log';
import { ThemeAdapter } from './ThemeAdapter';

/** What a theme file such as "resource/default.thm.json" holds. */
export interface ThemeSpec {
  /** Names of all skins. */
  readonly skins: readonly string[];
  /** By key, the skin of a control that is given none by name. */
  readonly defaults?: Readonly<Record<string, string>>;
}

/** The list of skins. It loads from the moment it is made. */
export class Theme {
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

  /** "complete" comes once, also when the file is missing, since the game waits for it. */
  addListener(_type: 'complete', fn: () => unknown, owner?: unknown): void {
    void this.#complete.then(() => guarded(fn, owner));
  }

  /** The name of the skin that serves a key such as "SceneLoadingView". */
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
