import { readdirSync, readFileSync } from 'node:fs';
import { resolve } from 'node:path';
import {
  API,
  type Checker,
  type Symbol as ExportSymbol,
  type Type,
  type TypeReference,
} from 'typescript/sync';
import { isTest } from '../isTest';
import { type Described, field, oneLine } from './fields';
import { areaOf } from './notes';

const OPTIONS = {
  target: 9,
  module: 99,
  moduleResolution: 100,
  lib: ['lib.es2023.d.ts'],
  types: [],
  strict: true,
  noEmit: true,
};
const OPTIONAL_SYMBOL = 1 << 24;
/**
 * Matches types such as `Partial<Row>`. The description contains their fields, because their names don't explain them.
 */
const WRITTEN_OUT = /^(Partial|Record|Omit|Pick|Readonly)</;

const isNamed = (name: string) => /^\w+(<.*>)?$/.test(name) && !WRITTEN_OUT.test(name);

/** Matches the lists of tables and of system parameters in `tables.ts`, and their names. */
const LISTS = /^ {2}interface (Tables|SystemParamData) \{\n([\s\S]*?)^ {2}\}/gm;
const NAMES = /^ {4}(\w+)\??:/gm;
/** Matches the tables to which `tables.ts` adds columns, and other declarations. */
const EXTENDED = /^ {2}interface (\w+)/gm;

const tableFiles = () =>
  readdirSync('src', { recursive: true, encoding: 'utf8' }).filter(name => /\btables\.ts$/.test(name));

/**
 * Returns the tables of each feature, and the feature's fields of SystemParamData. These are all that the feature's
 * `tables.ts` declares or extends, and those that its code reads. Basic tables, which most features read, only belong
 * to a feature that extends them. `records` contains all tables and parameters.
 */
export function tablesByArea({
  tables,
  records,
}: ReturnType<typeof tableKinds>): Record<string, { tables?: string[]; parameters?: string[] }> {
  const parameters = new Set(records.SystemParamData.fields.map(line => /^\w+/.exec(line)![0]));
  const areas: Record<string, { tables: Set<string>; parameters: Set<string> }> = {};
  const partsOf = (name: string) => (areas[areaOf(name)] ??= { tables: new Set(), parameters: new Set() });
  const owned = new Set<string>();
  for (const name of tableFiles()) {
    const code = readFileSync(`src/${name}`, 'utf8');
    const area = partsOf(name);
    for (const [, list, text] of code.matchAll(LISTS))
      for (const [, member] of text.matchAll(NAMES)) {
        area[list === 'Tables' ? 'tables' : 'parameters'].add(member);
        owned.add(member);
      }
    for (const [, table] of code.matchAll(EXTENDED))
      if (Object.hasOwn(tables, table) && table !== 'SystemParamData') area.tables.add(table);
  }
  for (const name of readdirSync('src', { recursive: true, encoding: 'utf8' })) {
    if (!name.endsWith('.ts') || isTest(name) || name.endsWith('tables.ts')) continue;
    const area = partsOf(name);
    for (const [, text] of readFileSync(`src/${name}`, 'utf8').matchAll(/'(\w+)'/g)) {
      if (parameters.has(text)) area.parameters.add(text);
      else if (owned.has(text)) area.tables.add(text);
    }
  }
  return Object.fromEntries(
    Object.entries(areas).flatMap(([area, parts]) => {
      const lists = Object.entries(parts).flatMap(([key, names]) => (names.size ? [[key, [...names]]] : []));
      return lists.length ? [[area, Object.fromEntries(lists)]] : [];
    }),
  );
}

/** Returns the type of each table and the records that these types refer to, as declared in the client's code. */
export function tableKinds() {
  const rootFiles = tableFiles().map(name => resolve('src', name));
  const api = new API({ cwd: process.cwd() });
  try {
    const snapshot = api.createSnapshot({ createPrograms: [{ rootFiles, compilerOptions: OPTIONS }] });
    const [{ checker, program }] = snapshot.getProjects();
    const file = checker.getSymbolOfNode(program.getSourceFile(resolve('src/data/tables.ts'))!)!;
    const declared = [...file.getExports().values()].find(({ name }) => name === 'Tables')!;
    const kinds = new Kinds(checker);
    const tables = checker
      .getDeclaredTypeOfSymbol(declared)
      .getProperties()
      .map(table => [table.name, kinds.of(checker.getTypeOfSymbol(table))]);
    for (const root of rootFiles) {
      const exports = checker.getSymbolOfNode(program.getSourceFile(root)!)?.getExports() ?? [];
      // Functions and the `rules` for reading a table start with a small letter. They aren't part of the tables.
      for (const symbol of exports.values())
        if (/^[A-Z]/.test(symbol.name) && kinds.isNoted(symbol.name)) kinds.recordExport(symbol);
    }
    return {
      tables: Object.fromEntries(tables.sort()) as Record<string, string>,
      records: Object.fromEntries([...kinds.records].sort()),
    };
  } finally {
    api.close();
  }
}

class Kinds {
  readonly records = new Map<string, Described>();
  /**
   * Descriptions of types that were already read, by type ID. They are stored, because requests to the type checker are
   * slow.
   */
  readonly #known = new Map<number, string>();

  constructor(private readonly checker: Checker) {}

  of(type: Type): string {
    const known = this.#known.get(type.id);
    if (known !== undefined) return known;
    const kind = this.#read(type);
    this.#known.set(type.id, kind);
    return kind;
  }

  #read(type: Type): string {
    const { checker } = this;
    if (type.isUnionType()) {
      const kinds = new Set(type.getTypes().map(each => this.of(each)));
      kinds.delete('undefined');
      if (kinds.delete('true') && kinds.delete('false')) kinds.add('boolean');
      return [...kinds].join(' | ');
    }
    if (checker.isArrayType(type)) {
      const kind = this.of(checker.getTypeArguments(type as TypeReference)[0]);
      return kind.includes(' | ') ? `(${kind})[]` : `${kind}[]`;
    }
    if (type.isIntersectionType()) return `{ ${this.#fields(type, false).join(', ')} }`;
    const name = checker.typeToString(type);
    if (!type.isObjectType() || checker.isTupleType(type)) return name;
    if (isNamed(name)) {
      this.#record(name, type);
      return name;
    }
    const [index] = type.getIndexInfos();
    return index ? `{ [key]: ${this.of(index.valueType)} }` : `{ ${this.#fields(type, false).join(', ')} }`;
  }

  /** Returns whether the comment on a field mentions this name in backticks, for example "See `Condition`". */
  isNoted(name: string): boolean {
    const notes = [...this.records.values()].flatMap(({ fields }) => fields);
    return notes.some(note => note.includes(`\`${name}\``));
  }

  /** Adds an exported interface, or an exported constant with its values, to `records`. */
  recordExport(symbol: ExportSymbol): void {
    const { checker } = this;
    const isConstant = !!symbol.valueDeclaration;
    const type = isConstant ? checker.getTypeOfSymbol(symbol) : checker.getDeclaredTypeOfSymbol(symbol);
    this.#record(symbol.name, type, symbol);
  }

  #record(name: string, type: Type, symbol = type.getSymbol()): void {
    if (this.records.has(name)) return;
    // Stores an empty record first. Otherwise, a record that contains records of its own type would cause an endless
    // recursion.
    this.records.set(name, { fields: [] });
    const note = oneLine(symbol?.getDocumentationComment(this.checker) ?? '');
    this.records.set(name, { ...(note && { note }), fields: this.#fields(type, true) });
  }

  /** Returns the comments on the fields of types without a name, for example `{ lv: number }[]`. */
  #innerNotes(type: Type): string[] {
    const { checker } = this;
    if (type.isUnionType()) return type.getTypes().flatMap(each => this.#innerNotes(each));
    if (checker.isArrayType(type))
      return this.#innerNotes(checker.getTypeArguments(type as TypeReference)[0]);
    const isInner = type.isIntersectionType() || (type.isObjectType() && !checker.isTupleType(type));
    if (!isInner || isNamed(checker.typeToString(type))) return [];
    return type.getProperties().flatMap(each => {
      const note = each.getDocumentationComment(checker);
      return [
        ...(note ? [`\`${each.name}\`: ${note}`] : []),
        ...this.#innerNotes(checker.getTypeOfSymbol(each)),
      ];
    });
  }

  #fields(type: Type, withNotes: boolean): string[] {
    const { checker } = this;
    return type.getProperties().map(each => {
      const own = checker.getTypeOfSymbol(each);
      const kind = this.of(own);
      const notes = withNotes ? [each.getDocumentationComment(checker)] : [];
      if (withNotes && kind.includes('{ ')) notes.push(...this.#innerNotes(own));
      const note = notes.filter(Boolean).join(' ');
      return field(each.name, kind, { note, isOptional: !!(each.flags & OPTIONAL_SYMBOL) });
    });
  }
}
