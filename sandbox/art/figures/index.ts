import { FOLDERS } from './folders';
import type { Act, Figure } from './motion/figure';
import { FolderName } from './names';
import { Recent } from './Recent';
import { type Description, Sheet } from './sheet';

export interface Drawn {
  type: string;
  body: Buffer;
}

/** Animation folder with its figure. Caches the figure's actions and picture sheets. */
class Folder {
  readonly #acts = new Map<() => Act, Act>();
  readonly #sheets = new Map<string, Sheet>();

  constructor(
    private readonly name: string,
    private readonly figure: Figure,
  ) {}

  /** Returns the picture sheet with this name, or undefined if the figure has none. */
  sheet(name: string): Sheet | undefined {
    const { sheets, actions, finish } = this.figure;
    if (sheets === 'one' ? name !== this.name : !Object.hasOwn(actions, name)) return undefined;
    let sheet = this.#sheets.get(name);
    if (!sheet) {
      const list = sheets === 'one' ? Object.keys(actions) : [name];
      sheet = new Sheet(
        list.map(action => this.#act(action)),
        finish,
      );
      this.#sheets.set(name, sheet);
    }
    return sheet;
  }

  describe(): Description {
    const { sheets, actions } = this.figure;
    const mc = Object.keys(actions).map(action => {
      const sheet = this.sheet(sheets === 'one' ? this.name : action)!;
      return [action, sheet.record(this.#act(action))] as const;
    });
    return { isNew: sheets === 'each' || undefined, frameRate: 24, mc: Object.fromEntries(mc) };
  }

  /**
   * Returns the action with this name. Names with the same function in `figure.actions` share one action and its
   * pictures.
   */
  #act(name: string): Act {
    const make = this.figure.actions[name];
    let act = this.#acts.get(make);
    if (!act) this.#acts.set(make, (act = make()));
    return act;
  }
}

const open = new Recent<Folder>(24);
const drawn = new Recent<Promise<Drawn>>(150);

/**
 * Returns the description file or a picture sheet of an animation folder. The content depends only on the folder's
 * name. Returns undefined if the path doesn't belong to an animation folder.
 */
export async function figureArt(path: string): Promise<Drawn | undefined> {
  const [, kind, place, name, file, type] =
    /^(?:resource\/)?assets\/res\/(hero|fashion|node|effect|animator|ui\/effect)\/((?:[^/]+\/){0,3}?([^/]+))\/([^/]+)\.(json|png)$/.exec(
      path,
    ) ?? [];
  // biome-ignore lint/suspicious/noControlCharactersInRegex: they are what is refused
  if (!kind || !place || !name || !file || path.length > 200 || /\.\.|[\\\0-\x1f<>%]/.test(path))
    return undefined;
  if (type === 'json' && file !== name) return undefined;
  const key = `${kind}/${place}`;
  const folder = open.get(key) ?? open.keep(key, new Folder(name, FOLDERS[kind](new FolderName(name))));
  const sheet = type === 'png' ? folder.sheet(file) : undefined;
  if (type === 'png' && !sheet) return undefined;
  const full = `${key}/${file}.${type}`;
  return (
    drawn.get(full) ??
    drawn.keep(
      full,
      sheet
        ? sheet.paint().then(body => ({ type: 'image/png', body }))
        : Promise.resolve({ type: 'application/json', body: Buffer.from(JSON.stringify(folder.describe())) }),
    )
  );
}
