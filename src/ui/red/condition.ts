import { looseEqual } from '#platform/core/looseEqual';
import type { RedNode } from './RedNode';

type Rec = Readonly<Record<string, unknown>>;

/**
 * Objects from which a condition can read a value: "$$name" is a column of the node's row, "_name" a property of the
 * node, and "$name" a field of the record. The limits of a range can't be properties of the node.
 */
const SOURCES: readonly (readonly [prefix: string, of: (node: RedNode, record: Rec) => unknown])[] = [
  ['$$', node => node.configData],
  ['_', node => node],
  ['$', (_, record) => record],
];

/**
 * Returns whether a record meets the condition for a red point below `node`. `condition` is the name of a field,
 * followed by up to two values. Without a value, the field must be set. With one value, the field must be equal to
 * it. With two values, the field must be at least the first value and less than the second. "!" before the name
 * negates the condition.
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
  return holds(field, values, text => readValue(text, node, fields, values.length > 1)) !== isNegated;
}

function holds(field: unknown, values: readonly string[], read: (text: string) => unknown): boolean {
  if (!values.length) return !!field;
  if (!values.every(Boolean)) return false;
  const [low, high] = values.map(read);
  if (values.length === 1) return looseEqual(field, low);
  return values.length === 2 && Number(low) <= Number(field) && Number(field) < Number(high);
}

function readValue(text: string, node: RedNode, record: Rec, isLimit: boolean): unknown {
  if (isLimit && text.startsWith('_')) return Number.NaN;
  for (const [prefix, of] of SOURCES) {
    if (text.startsWith(prefix)) return (of(node, record) as Rec)[text.slice(prefix.length)];
  }
  return Number(text);
}
