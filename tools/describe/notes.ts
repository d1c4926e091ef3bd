import { readdirSync, readFileSync } from 'node:fs';
import { posix } from 'node:path';
import { parseSync } from 'vite';
import { isTest } from '../isTest';
import { oneLine } from './fields';

/** Comments from the declarations of remote calls. */
export interface CallNotes {
  /**
   * Comments by name. The name belongs to a class ("LRoom"), a call ("Player.hall.buy"), a property
   * ("Player.props.level"), a structure ("ItemInfo") or a field ("ItemInfo.idx").
   */
  readonly notes: ReadonlyMap<string, string>;
  /**
   * Folder in which a call, property or class is declared, for example "social/chat". The key is its name, for example
   * "Player.hall.buy".
   */
  readonly areas: ReadonlyMap<string, string>;
  /** Comments that describe all calls of a feature together. The key is the feature's folder. */
  readonly about: Readonly<Record<string, string>>;
}

/** Returns the name of the feature or main folder to which a file in `src` belongs, for example "social/chat". */
export const areaOf = (name: string): string =>
  posix.dirname(name.replaceAll('\\', '/')).replace(/^features\/|\/calls$/g, '');

export function callNotes(): CallNotes {
  const notes = new Map<string, string>();
  const areas = new Map<string, string>();
  const about: Record<string, string> = {};
  const files = readdirSync('src', { recursive: true, encoding: 'utf8' }).filter(
    name => name.endsWith('.ts') && !isTest(name),
  );
  for (const name of files.sort()) {
    const code = readFileSync(`src/${name}`, 'utf8');
    if (!/\bcalls\(\s*'/.test(code)) continue;
    const area = areaOf(name);
    const { program, comments } = parseSync(name, code);
    const above = new Map(
      comments
        .filter(({ type, value }) => type === 'Block' && value.startsWith('*'))
        .map(({ end, value }) => [
          end + /^\s*/.exec(code.slice(end))![0].length,
          oneLine(value.replace(/^\s*\*+/gm, '')),
        ]),
    );
    /** Constants that several declarations of the file share. */
    const shared = new Map<string, any>();
    for (const { type, start, declarations } of program.body as any[]) {
      if (type !== 'VariableDeclaration') continue;
      for (const { id, init } of declarations) shared.set(id.name, { ...init, note: above.get(start) });
    }
    /** Stores the comments in an object. `group` is the comment above the object, which applies to each member. */
    const walk = (node: any, path: string, group?: string) => {
      const { type, expression, properties = [] } = shared.get(node.name) ?? node;
      if (type === 'TSAsExpression') walk(expression, path, group);
      for (const { type, argument, key, value, start } of properties) {
        if (type === 'SpreadElement') {
          walk(argument, path, group);
          continue;
        }
        const part = `${path}.${key.name ?? key.value}`;
        const own = above.get(start);
        const isGroup = /^\w+\.\w+$/.test(part);
        const note = [group, own, shared.get(value.name)?.note].filter(Boolean).join(' ');
        if (note && !isGroup) notes.set(part.replace(/^\w+\.structs\./, ''), note);
        areas.set(part, area);
        walk(value, part, isGroup ? own : undefined);
      }
    };
    const visit = (node: any) => {
      if (typeof node !== 'object' || !node) return;
      if (node.type !== 'CallExpression' || node.callee.name !== 'calls') {
        for (const child of Object.values(node)) visit(child);
        return;
      }
      const [className, spec] = node.arguments;
      areas.set(className.value, area);
      const note = above.get(node.start);
      if (note) notes.set(className.value, note);
      walk(spec, className.value);
    };
    for (const part of program.body) {
      visit(part);
      const note = above.get(part.start);
      const [{ init }] = (part as any).declaration?.declarations ?? [{}];
      const [className] = (init?.callee?.name === 'calls' && init.arguments) || [];
      if (note && className && className.value !== 'Player') {
        notes.set(className.value, note);
        continue;
      }
      // Ignores lists directly in a main folder, such as "player", because they contain calls of several features.
      if (note && area.includes('/') && /\bcalls\(\s*'/.test(code.slice(part.start, part.end)))
        about[area] = [about[area], note].filter(Boolean).join(' ');
    }
  }
  return { notes, areas, about };
}
