import { Feature } from '#data/features';
import type { TablePart } from '../sandbox/content/table';
import { isTest } from './isTest';

type Files = Readonly<Record<string, string>>;
type Row = Readonly<Record<string, unknown>>;

const OPEN_PANEL = 3;

const found = (code: string, pattern: RegExp) => Array.from(code.matchAll(pattern), match => match[1]);

/** Names to which links can refer. They are read from the code of the game. */
class Targets {
  readonly windows: ReadonlySet<string>;
  /** IDs of the game features whose icon does something in the client. */
  readonly icons: ReadonlySet<string>;
  readonly #actions: ReadonlySet<string>;
  readonly #requests: ReadonlySet<string>;
  /** All string literals in the code. */
  readonly #words: ReadonlySet<string>;

  constructor(files: Files) {
    const all = Object.keys(files)
      .filter(file => file.startsWith('src/'))
      .map(file => files[file]);
    const bases = new Map<string, string>();
    for (const code of all) {
      for (const [, name, base] of code.matchAll(/\bclass (\w+)(?:<.*?>)? extends (?:\w+\()*(\w+)/g))
        bases.set(name, base);
    }
    const isWindow = (name: string | undefined): boolean =>
      name === 'UIViewBase' || (!!name && isWindow(bases.get(name)));
    const [, others] = /\bOTHER_NAMES = \{([^}]*)\}/.exec(files['src/ui/registration/views.ts'])!;
    // Links to any shop use the name "ShopView".
    this.windows = new Set([
      ...[...bases.keys()].filter(isWindow),
      ...found(others, /^ {2}(\w+):/gm),
      'ShopView',
    ]);
    const entries = files['src/hud/activities/entries.ts'] + files['src/player/functions/Func.ts'];
    this.icons = new Set([
      ...found(entries.replaceAll('_', ''), /\b(\d{4,})\b/g),
      ...found(entries, /\bFeature\.(\w+)/g).map(name => `${Feature[name as keyof typeof Feature]}`),
    ]);
    this.#actions = new Set(found(files['src/ui/links/LinkUtils.ts'], /^ {4}([A-Z_]+):/gm));
    this.#requests = new Set(found(files['src/ui/links/requests.ts'], /^ {4}(\w+)[:(]/gm));
    this.#words = new Set(all.flatMap(code => found(code, /['`]([^'`\n${]+)/g)));
  }

  /**
   * Returns whether the code can have registered a control with this name. The names of controls in rows end with a
   * number.
   */
  isOffered = (name: string) => this.#words.has(name) || this.#words.has(name.replace(/\d+$/, ''));

  *inWindow(link: unknown): Generator<string> {
    const [window] = String(link).split(':');
    if (!this.windows.has(window)) yield `a link opens ${window}, but there is no such window`;
  }

  /** Checks the links in a text, for example `{linkText:OPEN_PANEL:MailView}`. */
  *inText(text: string): Generator<string> {
    for (const [, action, target] of text.matchAll(/\{linkText:([A-Z]+(?:_[A-Z]+)*)(?::(\w*))?/g)) {
      if (!this.#actions.has(action)) yield `a link has the unknown action ${action}`;
      else if (action === 'OPEN_PANEL') yield* this.inWindow(target);
      else if (action === 'EXEC_FUNCTION' && !this.#requests.has(target))
        yield `a link sends ${target}, but src/ui/links/requests.ts has no such request`;
    }
  }

  /** Checks a row of a table, including nested records. */
  *inCell(cell: unknown): Generator<string> {
    if (typeof cell === 'string') yield* this.inText(cell);
    if (!cell || typeof cell !== 'object') return;
    const { p_ui, p_cbname, ...row } = cell as Row;
    for (const name of Object.keys(row).filter(name => row[name] === OPEN_PANEL)) {
      // The columns `linkType`, `linktype` and `btnLink` contain the kind of a link. The link itself is in a column
      // with a similar name.
      const [, link] = /^(link|\w+Link)(?:type)?$/i.exec(name) ?? [];
      if (link) yield* this.inWindow(row[`${link}Process`] ?? row[`${link}Param`] ?? row[`${link}param`]);
    }
    for (const name of [p_ui, p_cbname])
      if (name && !this.isOffered(String(name)))
        yield `a step refers to ${name}, but no regUI or regGuide registers it`;
    for (const inner of Object.values(cell)) yield* this.inCell(inner);
  }

  *inFunction({ id, functionLocation, opens }: Row): Generator<string> {
    if (opens) yield* this.inWindow(opens);
    else if (functionLocation && !this.icons.has(String(id)))
      yield 'the icon has no action: set `opens` to the name of a window';
  }
}

/**
 * Returns a line for each broken link in tables, texts and code, each icon that does nothing, and each unknown control
 * in a story.
 */
export function looseLinks(files: Files, parts: readonly TablePart[]): string[] {
  const game = Object.entries(files).filter(([file]) => !isTest(file));
  const targets = new Targets(Object.fromEntries(game));
  return [
    // Skips sandbox/content. Its texts are in the tables, which are checked below.
    ...game
      .filter(([file]) => !file.startsWith('sandbox/content/'))
      .flatMap(([file, code]) => Array.from(targets.inText(code), fault => `${file}: ${fault}`)),
    ...parts.flatMap(({ table, rows }) =>
      Object.entries(rows).flatMap(([key, row]) => {
        const faults = new Set(targets.inCell(row));
        if (table === 'OpenFunctionData') for (const fault of targets.inFunction(row)) faults.add(fault);
        return Array.from(faults, fault => `${table} ${row?.id ?? key}: ${fault}`);
      }),
    ),
  ];
}
