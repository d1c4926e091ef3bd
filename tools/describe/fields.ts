// Describes a field in a single line: "name?: type = initial value // comment".

export interface Described {
  readonly note?: string;
  readonly fields: readonly string[];
}

export const oneLine = (note: string): string => note.replace(/\s*\n\s*/g, ' ').trim();

export function field(
  name: string,
  kind: string,
  { note = '', isOptional = false, first = '' }: { note?: string; isOptional?: boolean; first?: string } = {},
): string {
  return `${name}${isOptional ? '?' : ''}: ${kind}${first && ` = ${first}`}${note && ` // ${oneLine(note)}`}`;
}
