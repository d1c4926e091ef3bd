import { looseEqual } from '#platform/core/looseEqual';
import type { RedNode } from './RedNode';

type Rec = Readonly<Record<string, unknown>>;

/**
 * Prefixes: "$$name" reads a column of the node's row, "_name" a property of the node, "$name" a field of the
 * record.
 */
const SOURCES: readonly (readonly [prefix: string, of: (node: RedNode, record: Rec) => unknown])[] = [
  ['$$', node => node.configData],
  ['_', node => node],
  ['$', (_, record) => record],
];

/**
 * Returns whether a record gets a red point below a node. The condition contains a field name, with "!" to
 * negate it. Without values, the field must be set. With one value, it must be equal. With two values, it must
 * lie between them.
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
