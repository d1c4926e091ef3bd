import type { BuffResData, HeroResData, Row, SkillLevel, SkillResData, Tables } from './tables';

type SkillResources = Partial<Loaded<'SkillResData'>>;

/** Fields that `Data` adds to the rows of each table. Other folders add their own fields by declaration merging. */
export interface Additions {
  /** Names of the attributes whose formulas use this attribute. */
  AttData: { affects?: Set<string> };
  BuffDataNew: { buffResCfg: Partial<BuffResData> };
  HeroData: {
    heroColorName: string;
    heroGrayName: string;
    skillList: number[];
    /** ID of the ultimate skill. 0 if the hero has none. */
    aoyiSkillId: number;
    heroResCfg: Partial<HeroResData>;
  };
  SkillDataNew: {
    stateLimit: number[];
    actType: number[];
    unactType: number[];
    levelList: (SkillLevel & { skillResCfg: SkillResources })[];
  };
  SkillResData: {
    bullets: NonNullable<SkillResData['bullets']>;
    endBullets: number[];
    attackDistanceX: number;
    attackDistanceY: number;
    attackDistanceZ: number;
  };
}

/** Type of a row that `Data` returns. */
export type Loaded<T extends keyof Tables> = T extends keyof Additions
  ? Omit<Row<T>, keyof Additions[T]> & Additions[T]
  : Row<T>;

export type Key = number | string;
export type ByKey<T> = Record<Key, T>;

let tables: Partial<Tables> = {};
let dicts: Partial<Record<keyof Tables, ByKey<any>>> = {};

export function bindTables(loaded: Partial<Tables>): void {
  tables = loaded;
  dicts = {};
}

/** Returns all rows in the order of the table. */
export function rowsOf<T extends keyof Tables>(table: T): Loaded<T>[] {
  return (tables[table] ?? []) as Loaded<T>[];
}

export function parameters(): Tables['SystemParamData'] | undefined {
  return tables.SystemParamData;
}

/**
 * Returns the rows by key, or undefined if the table is empty. If two rows have the same key, the later one is used.
 */
export function dictOf<T extends keyof Tables>(table: T): ByKey<Loaded<T>> | undefined {
  const known = dicts[table];
  if (known) return known;
  const rows = rowsOf(table);
  if (!rows.length) return undefined;
  const key = table === 'ConstantData' || table === 'PartyData' ? 'lv' : 'id';
  return (dicts[table] = indexed(rows, row => (row as any)[key]));
}

export function rowOf<T extends keyof Tables>(table: T, key: Key | undefined): Loaded<T> | undefined {
  return dictOf(table)?.[key as Key];
}

/** Returns the rows by the key that `keyOf` returns. Rows without a key are omitted. */
export function indexed<R>(rows: readonly R[], keyOf: (row: R) => Key | undefined): ByKey<R> {
  const map: ByKey<R> = Object.create(null);
  for (const row of rows) {
    const key = row ? keyOf(row) : undefined;
    if (key !== undefined) map[key] = row;
  }
  return map;
}
