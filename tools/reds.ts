import type { RedPointData } from '#data/tables';
import type { TablePart } from '../sandbox/content/table';
import { isTest } from './isTest';
import { argumentsAt, valuesIn } from './names';

type Files = Readonly<Record<string, string>>;
type Row = RedPointData & { triggerType: number };

/**
 * Codes of red points that no control shows. They only combine other red points, for example those of all offers of a
 * fund.
 */
const UNSEEN = [20_711, 10_210, 10_800];
/** Matches parameters of red points that exist once for each game feature. */
const BY_FUNCTION = /\bfuncId$/;

/** Returns the codes of red points that are hidden when their page opens, and are shown again later. */
const reminders = (files: Files): string[] =>
  Object.values(files).flatMap(code =>
    Array.from(code.matchAll(/\bonOpen\(/g)).flatMap(({ index, 0: { length } }) => {
      const [point, closes] = argumentsAt(code, index + length);
      return closes?.trim() === 'false' ? valuesIn(code)(point) : [];
    }),
  );

/** Returns all numbers in code and tables that can be the code of a displayed red point. */
function shownCodes(files: Files, parts: readonly TablePart[]): Set<number> {
  const code = Object.entries(files).filter(([file]) => !isTest(file));
  const others = parts
    .filter(({ table }) => table !== 'RedPointData')
    .map(({ rows }) => JSON.stringify(rows));
  return new Set([
    ...code.flatMap(([, text]) => text.match(/\b\d[\d_]*\b/g) ?? []).map(text => +text.replaceAll('_', '')),
    ...others.flatMap(text =>
      Array.from(text.matchAll(/"(?:type|red|redTriggerType)":(\d+)/g), found => +found[1]),
    ),
  ]);
}

/**
 * Returns a line for each red point that never disappears, that is shown before its game feature is unlocked, or that
 * no control shows. `named` contains the codes that have a name.
 */
export function redFaults(files: Files, parts: readonly TablePart[], named: readonly number[]): string[] {
  const rows = parts.flatMap(({ table, rows }) => (table === 'RedPointData' ? (rows as Row[]) : []));
  const above = ({ triggerType }: Row) =>
    rows.filter(({ childNodeList = [] }) => childNodeList.includes(triggerType));
  /** Returns whether the red point belongs to a button of the main interface. */
  const isAtHome = (row: Row) => above(row).some(({ isRoot }) => isRoot);
  const isBelowHome = (row: Row): boolean => above(row).some(each => isAtHome(each) || isBelowHome(each));
  const hasFunction = (row: Row): boolean =>
    !!row.funcIdList?.length ||
    BY_FUNCTION.test(row.numTypeParam ?? '') ||
    above(row).every(each => !isAtHome(each) && hasFunction(each));
  const reminding = new Set(reminders(files).map(Number));
  const shown = new Set([...shownCodes(files, parts), ...named, ...UNSEEN]);
  const rules: readonly (readonly [fault: string, isBroken: (row: Row) => boolean])[] = [
    [
      'isBattleShow hides the point and isIntervalShow shows it again, so it needs both',
      row =>
        !row.isBattleShow !== !row.isIntervalShow || (reminding.has(row.triggerType) && !row.isBattleShow),
    ],
    [
      'no control shows the point',
      row => !!row.childNodeList?.length && above(row).length > 0 && !shown.has(row.triggerType),
    ],
    [
      'funcIdList is missing, so the point is shown before its function is unlocked',
      row => !!row.isLeafNode && isBelowHome(row) && !hasFunction(row),
    ],
  ];
  return rows.flatMap(row =>
    rules.flatMap(([fault, isBroken]) => (isBroken(row) ? `RedPointData ${row.triggerType}: ${fault}` : [])),
  );
}
