import { looseEqual } from '#platform/core/looseEqual';
import type { RedNode } from './RedNode';

type Rec = Readonly<Record<string, unknown>>;

/** "$$name" is a column of the node's row, "_name" a member of the node, "$name" a field of the record. */
const SOURCES: readonly (readonly [prefix: string, of: (node: RedNode, record: Rec) => unknown])[] = [
  ['$$', node => node.configData],
  ['_', node => node],
  ['$', (_, record) => record],
];

/**
 * Whether a record of a table gets a red point under a node. The condition names a field, with "!" for the
 * opposite: alone, the field must be set; with one value, equal it; with two, lie in between.
 */
export function meets(
  node: RedNode,
  condition: readonly (string | number)[] | undefined,
  record: unknown,
): boolean {
  if (!condition?.length) return true;
  const [name, ...values] = condition.map(String);
  const isNegated = name.startsWith('!');
  const fields = Object(record) as Rec;
  const field = fields[isNegated ? name.slice(1) : name];
  return holds(field, values, text => readValue(text, node, fields)) !== isNegated;
}

function holds(field: unknown, values: readonly string[], read: (text: string) => unknown): boolean {
  if (!values.length) return !!field;
  if (!values.every(Boolean)) return false;
  const [low, high] = values.map(read);
  if (values.length === 1) return looseEqual(field, low);
  return values.length === 2 && Number(low) <= Number(field) && Number(field) < Number(high);
}

function readValue(text: string, node: RedNode, record: Rec): unknown {
  for (const [prefix, of] of SOURCES) {
    if (text.startsWith(prefix)) return (of(node, record) as Rec)[text.slice(prefix.length)];
  }
  return Number(text);
}
