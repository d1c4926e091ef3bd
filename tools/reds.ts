import type { RedPointData } from '#data/tables';
import type { TablePart } from '../sandbox/content/table';
import { isTest } from './isTest';
import { argumentsAt, valuesIn } from './names';

type Files = Readonly<Record<string, string>>;
type Row = RedPointData & { triggerType: number };

/** Rows that only number those below them: of a plan its stages, of a fund and of the day's recharge the offers. */
const UNSEEN = [20_711, 10_210, 10_800];
/** There is one for each function, by its number. */
const BY_FUNCTION = /\bfuncId$/;

/** The codes of points that go out when their page is seen, and come back by themselves. */
const reminders = (files: Files): string[] =>
  Object.values(files).flatMap(code =>
    Array.from(code.matchAll(/\bonOpen\(/g)).flatMap(({ index, 0: { length } }) => {
      const [point, closes] = argumentsAt(code, index + length);
      return closes?.trim() === 'false' ? valuesIn(code)(point) : [];
    }),
  );

/** The numbers by which code and tables name a point that they show. */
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

/** Red points that would shine for ever, too early or where nobody sees them; `named` are those known by names. */
export function redFaults(files: Files, parts: readonly TablePart[], named: readonly number[]): string[] {
  const rows = parts.flatMap(({ table, rows }) => (table === 'RedPointData' ? (rows as Row[]) : []));
  const above = ({ triggerType }: Row) =>
    rows.filter(({ childNodeList = [] }) => childNodeList.includes(triggerType));
  /** The points of the main screen itself. */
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
      'it goes out with isBattleShow and comes back with isIntervalShow, so it needs both',
      row =>
        !row.isBattleShow !== !row.isIntervalShow || (reminding.has(row.triggerType) && !row.isBattleShow),
    ],
    [
      'no control shows it',
      row => !!row.childNodeList?.length && above(row).length > 0 && !shown.has(row.triggerType),
    ],
    [
      'without the function that it belongs to (funcIdList) it shines before there is a way to it',
      row => !!row.isLeafNode && isBelowHome(row) && !hasFunction(row),
    ],
  ];
  return rows.flatMap(row =>
    rules.flatMap(([fault, isBroken]) => (isBroken(row) ? `RedPointData ${row.triggerType}: ${fault}` : [])),
  );
}
