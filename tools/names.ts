/** Names that the sample's tables and the skins have, by what they name. */
export type Known = Readonly<Record<Kind, ReadonlySet<string>>>;
type Kind = 'message' | 'function' | 'red point' | 'skin' | 'event' | 'picture';

/** Where code names a thing: as which argument of a call, or behind which word; and what its name begins with. */
const PLACES: readonly (readonly [kind: Kind, before: RegExp, argument?: number, prefix?: string])[] = [
  ['message', /\b(?:msgId|getPHE|getContent|getParam|getRich)\(/g],
  ['message', /'IntroductionView', \{ (?:skinName|msgId): /g, 0, 'common_introduction_'],
  ['function', /\b(?:isOpen|isShow|isTabShow|isPreShow|isSourceShow|newFunctionCfg)\(/g],
  ['function', /\bregFunc\(/g, 1],
  ['function', /\bfuncId: /g],
  ['red point', /\b(?:bindFunc|unbindFunc|bindLoginFunc|addCheckType)\(/g],
  ['red point', /\b(?:bindItem|regRed)\(/g, 1],
  ['red point', /\bfuncId: [\d_]+, type: /g],
  ['skin', /\bstatic (?:override )?(?:readonly )?skin = /g],
  ['skin', /\b(?:skinName|itemRendererSkinName)(?: =|:) /g],
  ['event', /\bcommands = \[/g],
  ['picture', /\bimage\(/g],
  ['picture', /\bsource(?: =|:) /g],
  ['picture', /\bupdateImage\(/g, 1],
];

/** What this code (by path) names and nobody has, a line each. Names that are put together at run time pass. */
export function nameFaults(files: Readonly<Record<string, string>>, known: Known): string[] {
  const faults: string[] = [];
  for (const [file, code] of Object.entries(files)) {
    if (/[./]test(ing)?\.ts$/.test(file)) continue;
    for (const [kind, before, argument = 0, prefix = ''] of PLACES) {
      for (const found of code.matchAll(before)) {
        const start = found.index + found[0].length;
        const all = argumentsAt(code, start);
        const values = (kind === 'event' ? all : all.slice(argument, argument + 1)).flatMap(
          valuesIn(code, code.slice(0, start)),
        );
        for (const name of values.map(value => value && prefix + value)) {
          if (isKnown(kind, name, known)) continue;
          faults.push(`${file}:${code.slice(0, start).split('\n').length} there is no ${kind} ${name}`);
        }
      }
    }
  }
  return [...new Set(faults)];
}

function isKnown(kind: Kind, name: string, known: Known): boolean {
  if (!name || known[kind].has(name.replace('{0}', '0'))) return true;
  // Windows are opened by the same words, and a function that is none is 0.
  if (kind === 'function' || kind === 'red point') return !Number(name);
  // An address is drawn after its words.
  return kind === 'picture' && name.includes('/');
}

/** States that a class takes and its skin (by name) doesn't have: it would go on looking as it did. */
export function stateFaults(
  files: Readonly<Record<string, string>>,
  statesOf: (skin: string) => Readonly<Record<string, unknown>> | undefined,
): string[] {
  return Object.entries(files).flatMap(([file, code]) =>
    Array.from(code.matchAll(/\bthis\.currentState = /g)).flatMap(({ index, 0: { length } }) => {
      const before = code.slice(0, index);
      const type = before.slice(before.lastIndexOf('\nexport class '));
      const skin = /\bstatic (?:override )?skin = '(\w+)'/.exec(type)?.[1];
      const states = skin && statesOf(skin);
      if (!states) return [];
      return argumentsAt(code, index + length)
        .slice(0, 1)
        .flatMap(valuesIn(code))
        .filter(name => name && !(name in states))
        .map(name => `${file}:${before.split('\n').length} ${skin} has no state ${name}`);
    }),
  );
}

/** The texts between the commas from here to the end of the call, the list or the record. */
export function argumentsAt(code: string, start: number): string[] {
  const found: string[] = [];
  let depth = 0;
  let quote = '';
  let from = start;
  for (let at = start; at < code.length; at++) {
    const char = code[at];
    if (quote) {
      if (char === '\\') at++;
      else if (char === quote) quote = '';
    } else if (`'"\``.includes(char)) quote = char;
    else if ('([{'.includes(char)) depth++;
    else if (')]}'.includes(char) || (char === ';' && !depth)) {
      if (--depth >= 0) continue;
      return [...found, code.slice(from, at)];
    } else if (char === ',' && !depth) {
      found.push(code.slice(from, at));
      from = at + 1;
    }
  }
  return found;
}

/** The words and numbers that an expression may come to, also through the file's constants and its class's skin. */
export const valuesIn =
  (code: string, before = '') =>
  (expression: string): string[] =>
    expression.split(/\?\?|\|\||[?:]/).flatMap(part => {
      const text = part.trim();
      if (text === 'this.skinName') {
        const type = before.slice(Math.max(0, before.lastIndexOf('\nexport class ')));
        return /\bstatic (?:override )?skin = '(\w+)'/.exec(type)?.[1] ?? [];
      }
      const constant = /^[A-Z][A-Z\d_]*$/.test(text) && new RegExp(`\\bconst ${text} = ([^;]+);`).exec(code);
      const [, word, number] = /^(?:'([^']*)'|([\d_]+))$/.exec(constant ? constant[1] : text) ?? [];
      return word ?? number?.replaceAll('_', '') ?? [];
    });

/**
 * Requests that features declare and nothing in the sandbox answers, for those that have a server there. What needs
 * no answer gets an empty one: `reportStep() {}`.
 */
export function unanswered(
  client: Readonly<Record<string, string>>,
  sandbox: Readonly<Record<string, string>>,
): string[] {
  const servers = Object.keys(sandbox).filter(file => /^sandbox\/server\/(?!.*test(ing)?\.ts$)/.test(file));
  const answers = new Set(servers.flatMap(file => sandbox[file].match(/\b\w+(?=\(|: | = |,)/g) ?? []));
  return Object.entries(client).flatMap(([file, code]) => {
    const feature = /^src\/features\/(.+)\/calls\.ts$/.exec(file)?.[1];
    if (!feature || !servers.some(server => /^[./]/.test(server.split(`/${feature}`)[1] ?? ''))) return [];
    const requests = Array.from(code.matchAll(/\bhall: \{([^}]*)\}/g), found => found[1]).join('\n');
    return Array.from(requests.matchAll(/\b(\w+): ['"`]/g), found => found[1])
      .filter(name => !answers.has(name))
      .map(name => `${file} declares ${name}, and nothing in sandbox/server answers it`);
  });
}
