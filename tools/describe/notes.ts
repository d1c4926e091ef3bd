import { readdirSync, readFileSync } from 'node:fs';
import { posix } from 'node:path';
import { parseSync } from 'vite';
import { isTest } from '../isTest';
import { oneLine } from './fields';

/** Comments from the declarations of remote calls. */
export interface CallNotes {
  /**
   * Comments by name. The name belongs to a call ("Player.hall.buy"), a property ("Player.props.level"), a structure
   * ("ItemInfo") or a field ("ItemInfo.idx").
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
    const area = posix.dirname(name.replaceAll('\\', '/')).replace(/^features\/|\/calls$/g, '');
    const { program, comments } = parseSync(name, code);
    const above = new Map(
      comments
        .filter(({ type, value }) => type === 'Block' && value.startsWith('*'))
        .map(({ end, value }) => [
          end + /^\s*/.exec(code.slice(end))![0].length,
          oneLine(value.replace(/^\s*\*+/gm, '')),
        ]),
    );
    const walk = (members: any[], path: string) => {
      for (const { key, value, start } of members) {
        const part = `${path}${key?.name ?? key?.value}`;
        const note = above.get(start);
        if (note) notes.set(part.replace(/^\w+\.structs\./, ''), note);
        areas.set(part, area);
        if (value?.type === 'ObjectExpression') walk(value.properties, `${part}.`);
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
      if (spec?.type === 'ObjectExpression') walk(spec.properties, `${className.value}.`);
    };
    for (const part of program.body) {
      visit(part);
      const note = above.get(part.start);
      // Ignores lists directly in a main folder, such as "player", because they contain calls of several features.
      if (note && area.includes('/') && /\bcalls\(\s*'/.test(code.slice(part.start, part.end)))
        about[area] = [about[area], note].filter(Boolean).join(' ');
    }
  }
  return { notes, areas, about };
}
