import { readdirSync, readFileSync } from 'node:fs';

type Row = Readonly<Record<string, any>>;
type Tables = Readonly<
  Record<'MsgData' | 'RedPointData' | 'OpenFunctionData' | 'ActivityMgrData', readonly Row[]>
>;

const FOLDER = 'resource/assets/';

/** Returns the client's code without tests and comments. */
export const clientCode = (): string =>
  readdirSync('src', { recursive: true, encoding: 'utf8' })
    .filter(name => /\.ts$/.test(name) && !/\.(test|testing|d)\.ts$/.test(name))
    .map(name => readFileSync(`src/${name}`, 'utf8').replace(/^\s*(\/\/|\/?\*).*$/gm, ''))
    .join('\n');

/** Returns all string literals. Also returns literals inside of template strings. */
export function textsIn(code: string): string[] {
  const texts = Array.from(
    code.matchAll(/'((?:[^'\\\n]|\\.)*)'|`((?:[^`\\\n]|\\.)*)`/g),
    found => found[1] ?? found[2],
  );
  return texts.flatMap(text => [text, ...(text.includes("'") ? textsIn(text) : [])]);
}

/**
 * Converts a text with placeholders to a pattern. The pattern matches all texts that can result from the placeholders
 * `${…}` and `{0}`.
 */
const patternOf = (text: string) =>
  new RegExp(`^${text.replace(/\$?\{.*?\}|(\W)/g, (_, sign) => (sign ? `\\${sign}` : '\\w+'))}$`);

/**
 * Returns the messages, red points, game features, activities, pictures and files to which the client's code refers by
 * name or number. `tables` contains the sample tables, and `items` the paths of pictures by name.
 */
export function needs(tables: Tables, items: Readonly<Record<string, unknown>>, code = clientCode()) {
  const texts = new Set(textsIn(code));
  const patterns = [...texts].filter(text => /^\w{2,}\$?\{/.test(text)).map(patternOf);
  const isNamed = (name: string) => texts.has(name) || patterns.some(pattern => pattern.test(name));
  const numbers = new Set(
    Array.from(code.matchAll(/\b\d[\d_]{3,}\b/g), ([text]) => +text.replaceAll('_', '')),
  );

  const messages = tables.MsgData.filter(({ msgId }) => isNamed(msgId));
  const redPoints = tables.RedPointData.filter(({ triggerType }) => numbers.has(triggerType));
  const functions = tables.OpenFunctionData.filter(({ id }) => numbers.has(id));
  const activities = tables.ActivityMgrData.filter(({ funcId }) => numbers.has(funcId));
  return {
    messages: Object.fromEntries(messages.map(({ msgId, msg }) => [msgId, msg])),
    redPoints: redPoints.map(row => ({
      ...row,
      parents: tables.RedPointData.filter(each => each.childNodeList?.includes(row.triggerType)).map(
        each => each.triggerType,
      ),
    })),
    functions: Object.fromEntries(functions.map(({ id, name }) => [id, name])),
    activities: activities.map(({ funcId }) => funcId),
    pictures: Object.fromEntries(Object.entries(items).filter(([name]) => isNamed(name))),
    files: [...texts].filter(text => text.startsWith(FOLDER) && /\.\w+$/.test(text)).sort(),
  };
}
