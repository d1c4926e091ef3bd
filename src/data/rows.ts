import type { BuffResData, HeroResData, Row, SkillLevel, SkillResData, Tables } from './tables';

type SkillLook = Partial<Loaded<'SkillResData'>>;

/** What rows carry beside their columns, once `Data` is ready. Areas add their own by declaration merging. */
export interface Additions {
  /** The attributes whose formulas read this one. */
  AttData: { affects?: Set<string> };
  BuffDataNew: { buffResCfg: Partial<BuffResData> };
  HeroData: {
    heroColorName: string;
    heroGrayName: string;
    skillList: number[];
    /** The ultimate, 0 without one. */
    aoyiSkillId: number;
    heroResCfg: Partial<HeroResData>;
  };
  SkillDataNew: {
    stateLimit: number[];
    actType: number[];
    unactType: number[];
    levelList: (SkillLevel & { skillResCfg: SkillLook })[];
  };
  SkillResData: {
    bullets: NonNullable<SkillResData['bullets']>;
    endBullets: number[];
    attackDistanceX: number;
    attackDistanceY: number;
    attackDistanceZ: number;
  };
}

/** A row as `Data` gives it. */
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

/** All rows in the table's order. */
export function rowsOf<T extends keyof Tables>(table: T): Loaded<T>[] {
  return (tables[table] ?? []) as Loaded<T>[];
}

export function parameters(): Tables['SystemParamData'] | undefined {
  return tables.SystemParamData;
}

/** The rows by key: the later one of two with the same; nothing for a table without rows. */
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

/** The rows under what each gives as its key; those that give none are left out. */
export function indexed<R>(rows: readonly R[], keyOf: (row: R) => Key | undefined): ByKey<R> {
  const map: ByKey<R> = Object.create(null);
  for (const row of rows) {
    const key = row ? keyOf(row) : undefined;
    if (key !== undefined) map[key] = row;
  }
  return map;
}
