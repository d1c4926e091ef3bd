import { classes, use } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import { GameLog } from '#platform/core/log';
import type { Tables } from './tables';
import { unzip } from './unzip';
import { XorDouble } from './XorDouble';

/** Name of the key column, for each table with values that decide fights. */
const MASKED = {
  BuffDataNew: 'id',
  BulletDataNew: 'id',
  CaromData: 'id',
  CombatAI: 'id',
  ConstantData: 'lv',
  HeroData: 'id',
  SkillDataNew: 'id',
} as const satisfies { [T in keyof Tables]?: string };

export type MaskedTable = keyof typeof MASKED;

interface MaskedNumber {
  yihuo: true;
  /**
   * 1: `result` is the number in millionths, masked with `MASK`. 2: `result` is the number itself, encoded by
   * `XorDouble`.
   */
  type: 1 | 2;
  result: number;
}

const SCALE = 1_000_000;
const MAX_STEPS = 2 ** 31 - 1;
const MASK = 0x5a3c96e1;

XorDouble.init(0x6b41d9c7, 0x93e5270b);

/**
 * The loaded tables. Tables that decide fights are also stored with masked numbers, so that cheating tools can't find
 * the values in memory.
 */
export class Config {
  static readonly datas: Partial<Tables> = Object.create(null);
  /** Rows with masked numbers, by table name and key. "_s" is added to the table names. */
  static readonly special: Record<string, Record<string | number, any>> = Object.create(null);

  /** Reads the tables from the loaded resource group "config". */
  static buildConfig(): void {
    // Finds `ResManager` by its name instead of importing it, so that tools without a display can also read tables.
    for (const { content } of use('ResManager')?.groupItems('config') ?? []) addTables(content);
  }

  /** Reads the tables from an archive. Used by mini-game hosts. */
  static async unzipConfig(resource: string, onFile?: (isLast: boolean) => unknown): Promise<void> {
    const files = unzip(use('ResManager')?.content(resource));
    for (const file of files) {
      const content = Functor.parse(await file.text());
      if (content) addTables(content);
      else GameLog.error('json error', file.name);
      onFile?.(file === files.at(-1));
    }
  }

  /** Masks the numbers in a value, or restores masked numbers. Lists and records are copied with their content. */
  static transSpecialValue(value: any): any {
    if (typeof value === 'number') return mask(value);
    if (typeof value !== 'object' || value === null) return value;
    if (value.yihuo) return unmask(value);
    if (Array.isArray(value)) return value.map(item => Config.transSpecialValue(item));
    const copy: Record<string, unknown> = {};
    for (const key of Object.keys(value)) copy[key] = Config.transSpecialValue(value[key]);
    return copy;
  }

  /** Encodes a number. A second call with the result returns the original number. */
  static yihuo(value: number): number {
    return XorDouble.encode(value);
  }
}

function mask(value: number): MaskedNumber {
  const steps = value * SCALE;
  if (!(Math.abs(steps) <= MAX_STEPS)) return { yihuo: true, type: 2, result: XorDouble.encode(value) };
  // Corrects rounding errors. For example, 1.001 × 1,000,000 is calculated as 1,000,999.9999….
  const nearest = Math.round(steps);
  const whole = Math.abs(steps - nearest) < 1e-6 ? nearest : Math.trunc(steps);
  return { yihuo: true, type: 1, result: whole ^ MASK };
}

function unmask({ type, result }: MaskedNumber): number {
  return type === 2 ? XorDouble.decode(result) : (result ^ MASK) / SCALE;
}

function addTables(content: object | undefined): void {
  for (const [name, rows] of Object.entries(content ?? {})) {
    (Config.datas as Record<string, unknown>)[name] = rows;
    if (!(name in MASKED)) continue;
    const key = MASKED[name as MaskedTable];
    const copy: Record<string | number, unknown> = Object.create(null);
    for (const row of rows) if (row) copy[row[key] || 0] = Config.transSpecialValue(row);
    Config.special[`${name}_s`] = copy;
  }
}

classes.register('login.Config', Config);
