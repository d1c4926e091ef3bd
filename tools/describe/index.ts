import { TEST_VERSIONS } from '#boot/settings';
import { Dump } from '#calls';
import { ConstD } from '#data/ConstD';
import { Formula } from '#data/Formula';
import { loginResults } from '#framework/messages/builtInMessages';
import { SOCKET_PATH } from '#platform/core/remote/link';
import { content } from '../../sandbox/content';
import { actionNames } from '../../sandbox/content/actions';
import { operations } from '../../sandbox/content/activities/running';
import { allRules } from '../../sandbox/content/faults';
import { clientCode, needs, textsIn } from '../needs';
import { gameFeaturesByArea } from './gameFeatures';
import { tableKinds, tablesByArea } from './kinds';
import { callNotes } from './notes';
import { describe, noted } from './packets';
import { lines, listed, page } from './page';
import { rulesByArea } from './rules';
import { brief, listen } from './said';

// Describes the calls, tables and resources that the client needs. Operators use this description to write their own
// server.

export * from '../../sandbox/content';

/** Returns the paths of pictures and sounds by kind. `NAME` stands for the name of the file. */
function places(): Record<string, string> {
  const found = Object.entries(ConstD).flatMap(([name, give]) => {
    const path = typeof give === 'function' && /^get[A-Z]/.test(name) ? String(give('NAME')) : '';
    return path.startsWith('resource/') ? [[name.replace(/^get/, ''), path]] : [];
  });
  return Object.fromEntries(found);
}

/** Returns the columns that refer to rows of a table, by the name of their own table. */
function references(): Record<string, Record<string, string>> {
  const found: Record<string, Record<string, string>> = {};
  for (const { refs = {} } of allRules)
    for (const [table, columns] of Object.entries(refs)) found[table] = { ...found[table], ...columns };
  return found;
}

/** Returns the row of a table that has the most columns. Its lists are shortened. */
const fullestOf = (rows: unknown): unknown =>
  brief(
    Array.isArray(rows)
      ? rows.reduce(
          (fullest, row) => (Object.keys(row).length > Object.keys(fullest).length ? row : fullest),
          {},
        )
      : rows,
  );

/** Returns the names of the actions that the tables' conditions count, by condition type. */
const actionsIn = (tables: object): Record<string, string> =>
  Object.fromEntries(
    Array.from(JSON.stringify(tables).matchAll(/"condType":(\d+)/g), ([, type]) => type).flatMap(type => {
      const name = actionNames.get(Number(type));
      return name ? [[type, name]] : [];
    }),
  );

const quoted = (names: readonly unknown[]) => names.map(name => `\`${name}\``).join(', ');

/**
 * Returns the description in two parts: a list as JSON, and a page that explains the list. `file` is the file name of
 * the list.
 */
export function description(file: string): { list: string; page: string } {
  const read = (path: string) => JSON.parse(content(path)!);
  const tables = read('resource/config/data.json');
  const packets = describe(Dump.instance, callNotes(), listen(Dump.instance));
  const code = clientCode();
  const kinds = tableKinds();
  const tablesOf = tablesByArea(kinds);
  const needed = needs(tables, read('resource/default.res.json').items, code);
  const rulesOf = rulesByArea(needed.messages);
  const featuresOf = gameFeaturesByArea(
    needed.functions,
    new Set([
      ...tables.RedPointData.map((row: { triggerType: number }) => row.triggerType),
      ...tables.NpcData.map((row: { id: number }) => row.id),
    ]),
  );
  const areas = [...new Set([packets.areas, tablesOf, rulesOf, featuresOf].flatMap(Object.keys))].sort();
  const list = {
    ...packets,
    areas: Object.fromEntries(
      areas.map(area => [
        area,
        { ...noted(packets.areas[area]), ...featuresOf[area], ...rulesOf[area], ...tablesOf[area] },
      ]),
    ),
    operations: Object.fromEntries(
      operations.map(({ type, name, config }) => [type, { name, cfg: brief(config) }]),
    ),
    ...kinds,
    references: references(),
    rows: Object.fromEntries(Object.entries(tables).map(([table, rows]) => [table, fullestOf(rows)])),
    actions: actionsIn(tables),
    ...needed,
    paths: places(),
  };
  const formulas = Formula.AttData.filter(({ exprts }) => exprts).map(({ id }) => id);
  return {
    list: listed(list),
    page: page(packets, {
      json: file,
      path: SOCKET_PATH,
      refusals: lines(
        '| code | message |',
        loginResults.map(([id, , text]) => [`${id}`, text.trim()]),
      ),
      testVersions: quoted(TEST_VERSIONS),
      formulas: quoted(tables.AttData.flatMap((row: any) => (formulas.includes(row.id) ? row.name : []))),
      actions: quoted([...new Set(textsIn(code).filter(text => /^[CD]_\w*[a-z\d]$/.test(text)))].sort()),
    }),
  };
}
