import { Feature } from '#data/features';
import { isTest } from './isTest';

/** Names of all existing messages, game features, red points, skins, events and pictures. */
export type Known = Readonly<Record<Kind, ReadonlySet<string>>>;
type Kind = 'message' | 'function' | 'red point' | 'skin' | 'event' | 'picture';

/**
 * Places in the code that contain names. Each entry has the kind of the name, the pattern before the arguments, the
 * index of the argument with the name, and a prefix that is added to the name. If the index is in brackets, each
 * argument is a list, and the index belongs to this list.
 */
const PLACES: readonly (readonly [
  kind: Kind,
  before: RegExp,
  argument?: number | readonly [number],
  prefix?: string,
])[] = [
  ['message', /\b(?:msgId|getPHE|getContent|getParam|getRich)\(/g],
  ['message', /\brefuse\(/g],
  ['message', /\brefuses\(/g, [1]],
  ['message', /\bkey: [^{}]*?\baction: /g],
  ['message', /'IntroductionView', \{ (?:skinName|msgId): /g, 0, 'common_introduction_'],
  ['function', /\b(?:isOpen|isShow|isTabShow|isPreShow|isSourceShow|newFunctionCfg)\(/g],
  ['function', /\bregFunc\(/g, 1],
  ['function', /\bfuncId: /g],
  ['red point', /\b(?:bindFunc|unbindFunc|bindLoginFunc|addCheckType)\(/g],
  ['red point', /\bbindItem\(/g, 1],
  ['red point', /\bfuncId: (?:[\d_]+|Feature\.\w+), type: /g],
  ['red point', /\bredChecks\b[^=;]*= \[/g, [0]],
  ['skin', /\bstatic (?:override )?(?:readonly )?skin = /g],
  ['skin', /\b(?:skinName|itemRendererSkinName)(?: =|:) /g],
  ['event', /\bcommands\b[^=\n]*= \[/g],
  ['picture', /\bimage\(/g],
  ['picture', /\bsource(?: =|:) /g],
  ['picture', /\bupdateImage\(/g, 1],
];

/**
 * Returns a line for each name in the code that doesn't exist. `files` contains the code by path. Names that are
 * calculated at run time aren't checked.
 */
export function nameFaults(files: Readonly<Record<string, string>>, known: Known): string[] {
  const faults: string[] = [];
  for (const [file, code] of Object.entries(files)) {
    if (isTest(file)) continue;
    for (const [kind, before, argument = 0, prefix = ''] of PLACES) {
      for (const found of code.matchAll(before)) {
        const start = found.index + found[0].length;
        const all = argumentsAt(code, start);
        const asked =
          typeof argument !== 'number'
            ? all.flatMap(list =>
                argumentsAt(list, list.indexOf('[') + 1).slice(argument[0], argument[0] + 1),
              )
            : kind === 'event'
              ? all
              : all.slice(argument, argument + 1);
        const values = asked.flatMap(valuesIn(code, code.slice(0, start)));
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
  // Some calls also accept the name of a window instead of the ID of a game feature. 0 means that there is no game
  // feature or red point.
  if (kind === 'function' || kind === 'red point') return !Number(name);
  // The sandbox can draw a picture for any path, so only names without "/" are checked.
  return kind === 'picture' && name.includes('/');
}

/** Returns a line for each state that a class sets but its skin doesn't define. Setting such a state has no effect. */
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

/**
 * Returns the code of each argument of a call, or of each entry in a list. `start` is the index after the opening
 * bracket.
 */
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

/**
 * Returns the values that an expression can have. Finds the values of constants that the same file declares. For
 * `this.skinName`, returns the skin of the class.
 */
export const valuesIn =
  (code: string, before = '') =>
  (expression: string): string[] =>
    expression.split(/\?\?|\|\||[?:]/).flatMap(part => {
      const text = part.trim();
      if (text === 'this.skinName') {
        const type = before.slice(Math.max(0, before.lastIndexOf('\nexport class ')));
        return /\bstatic (?:override )?skin = '(\w+)'/.exec(type)?.[1] ?? [];
      }
      const [, feature] = /^Feature\.(\w+)$/.exec(text) ?? [];
      if (feature) return String(Feature[feature as keyof typeof Feature]);
      const constant = /^[A-Z][A-Z\d_]*$/.test(text) && new RegExp(`\\bconst ${text} = ([^;]+);`).exec(code);
      const [, word, number] = /^(?:'([^']*)'|([\d_]+))$/.exec(constant ? constant[1] : text) ?? [];
      return word ?? number?.replaceAll('_', '') ?? [];
    });

/**
 * Returns a line for each request that the sandbox's server doesn't answer. If a feature has a file in sandbox/server,
 * all of its requests are checked. Otherwise only those that the client sends are checked. A request that needs no
 * answer gets an empty function: `reportStep() {}`.
 */
export function unanswered(
  client: Readonly<Record<string, string>>,
  sandbox: Readonly<Record<string, string>>,
): string[] {
  const servers = Object.keys(sandbox).filter(file => /^sandbox\/server\/(?!.*test(ing)?\.ts$)/.test(file));
  const answers = new Set(servers.flatMap(file => sandbox[file].match(/\b\w+(?=\(|: | = |,)/g) ?? []));
  const files = withoutTests(client);
  const code = files.map(([, text]) => text).join('\n');
  // If a method only forwards a request with the same name, the request counts as sent only if the method is called.
  const isSent = (name: string) =>
    new RegExp(`${new RegExp(`^  ${name}\\(`, 'm').test(code) ? '(?<!\\bhall)' : ''}\\.${name}\\(`).test(
      code,
    );
  return files.flatMap(([file, code]) => {
    if (!/[cC]alls(\.ts$|\/)/.test(file)) return [];
    const feature = /^src\/features\/(.+)\/calls\.ts$/.exec(file)?.[1];
    if (feature && !servers.some(server => /^[./]/.test(server.split(`/${feature}`)[1] ?? ''))) return [];
    const requests = Array.from(code.matchAll(/\bhall: \{([^}]*)\}/g), found => found[1]).join('\n');
    return Array.from(requests.matchAll(/\b(\w+): ['"`]/g), found => found[1])
      .filter(name => !answers.has(name) && (feature || isSent(name)))
      .map(name => `${file} declares ${name}, but nothing in sandbox/server answers it`);
  });
}

/**
 * Returns a line for each request that pays or destroys something, but whose answer isn't declared. `answerTo` returns
 * the name of the answer, or undefined.
 */
export function undeclaredAnswers(
  client: Readonly<Record<string, string>>,
  answerTo: (request: string) => string | undefined,
): string[] {
  return withoutTests(client).flatMap(([file, code]) => {
    const payments = Array.from(code.matchAll(/\b(?:pay\w*|pauseTaps)\(/g), ({ index, 0: { length } }) =>
      code.startsWith('pauseTaps', index)
        ? (/\bhall\.\w+\(/.exec(code.slice(index))?.[0] ?? '')
        : argumentsAt(code, index + length)
            .map(argument => declaredBefore(code, index, argument.trim()) ?? argument)
            .join(),
    );
    const requests = payments.flatMap(text =>
      Array.from(text.matchAll(/\bhall\.(\w+)\(/g), found => found[1]),
    );
    return [...new Set(requests)]
      .filter(name => answerTo(name) === undefined)
      .map(name => `${file} pays with ${name}, but the "answers" in calls.ts don't contain this request`);
  });
}

/** Returns the value of the constant `name` that is declared last before `index`. */
function declaredBefore(code: string, index: number, name: string): string | undefined {
  const declaration = `const ${name} = `;
  const start = code.lastIndexOf(declaration, index);
  return start < 0 ? undefined : argumentsAt(code, start + declaration.length).join();
}

/**
 * Returns a line for each event that has listeners but is never raised. Omits events with the comment "Only raised by
 * extensions".
 */
export function unraised(client: Readonly<Record<string, string>>): string[] {
  const code = withoutTests(client)
    .map(([, text]) => text)
    .join('\n');
  const uses = (text: string) => Array.from(text.matchAll(/\bEvents\.(\w+)/g), found => found[1]);
  const hearing =
    /\bcommands\b[^=\n]*= \[[^\]]*\]|\btypeof Events\.\w+|\[Events\.\w+\][:(]|(?:[!=]==? |\bcase |\b\w*L\()Events\.\w+/g;
  const outside = Array.from(
    code.matchAll(/Only raised by extensions.*\nexport const (\w+)/g),
    found => found[1],
  );
  const raised = new Set([...uses(code.replace(hearing, '')), ...outside]);
  return [...new Set(uses(code))]
    .filter(name => !raised.has(name))
    .map(name => `Events.${name} has listeners, but is never raised`);
}

const withoutTests = (files: Readonly<Record<string, string>>) =>
  Object.entries(files).filter(([file]) => !isTest(file) && !file.endsWith('.d.ts'));
