/*
 * Gathers the names that exist for each kind of reference, so that other code can look them up in
 * sets. Some come from columns of the content tables, some from the source code in `files`, and
 * pictures from the resource list. The source code is searched as plain text, so the results
 * depend on its layout.
 */
import { builtInMessages } from '#framework/messages/builtInMessages';
import type { Known } from '../../tools/names';
import { content, tableParts } from './index';

type Row = Readonly<Record<string, unknown>>;

/**
 * A part of a table holds one row or a list of rows, and wrapping plus flattening handles both.
 * `String` makes numeric IDs comparable with names from text.
 */
const column = (name: string, field: string) =>
  tableParts
    .filter(({ table }) => table === name)
    .flatMap(({ rows }) => [rows as Row[]].flat().map(row => String(row[field])));

/**
 * Returns the names that tables, resource groups and the client's source code define. `files` contains the source code
 * by path.
 */
export function knownNames(files: Readonly<Record<string, string>>): Known {
  const code = Object.values(files);
  const all = (pattern: RegExp) =>
    code.flatMap(text => Array.from(text.matchAll(pattern), found => found[1]));
  // The body ends at the first closing brace at the start of a line, so braces of nested types
  // must stay indented.
  const events = all(/\binterface AppEvents\b([\s\S]*?\n\})/g);
  return {
    message: new Set([
      ...builtInMessages.flatMap(([id, key]) => [String(id), key]),
      ...column('MsgData', 'msgId'),
      ...column('MsgData', 'id'),
    ]),
    function: new Set(column('OpenFunctionData', 'id')),
    'red point': new Set(column('RedPointData', 'triggerType')),
    skin: new Set(
      Object.keys(files).flatMap(file =>
        file.endsWith('/skins.ts')
          ? Array.from(files[file].matchAll(/^export const (\w+) = /gm), found => found[1])
          : [],
      ),
    ),
    event: new Set(events.flatMap(text => text.match(/\b\w+\b/g) ?? [])),
    picture: new Set(Object.keys(JSON.parse(content('resource/default.res.json')!).items)),
  };
}
