import { classes, use } from '#platform/core/classes';
import { Functor } from '#platform/core/Functor';
import { GameLog } from '#platform/core/log';
import type { Tables } from './tables';
import { unzip } from './unzip';
import { XorDouble } from './XorDouble';

/** The tables that decide a fight, with the column by which a row is found. */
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
  /** 1: steps of a millionth, mixed with a mask; 2: the number itself, mixed with the key. */
  type: 1 | 2;
  result: number;
}

const SCALE = 1_000_000;
const MOST_STEPS = 2 ** 31 - 1;
const MASK = 0x5a3c96e1;

XorDouble.init(0x6b41d9c7, 0x93e5270b);

/**
 * The loaded tables. Those of the fight are there a second time with every number masked, so that a search
 * through the memory finds none of them.
 */
export class Config {
  static readonly datas: Partial<Tables> = Object.create(null);
  /** Masked rows by key; a table's name here ends in "_s". */
  static readonly special: Record<string, Record<string | number, any>> = Object.create(null);

  /** Takes the tables of the loaded group "config". */
  static buildConfig(): void {
    // The manager is reached by name, so that tables can be read where there is no display.
    for (const { content } of use('ResManager')?.groupItems('config') ?? []) addTables(content);
  }

  /** Takes them from an archive, as mini-games load them. */
  static async unzipConfig(resource: string, onFile?: (isLast: boolean) => unknown): Promise<void> {
    const files = unzip(use('ResManager')?.content(resource));
    for (const file of files) {
      const content = Functor.parse(await file.text());
      if (content) addTables(content);
      else GameLog.error('json error', file.name);
      onFile?.(file === files.at(-1));
    }
  }

  /** Masks numbers, and gives back those that are masked; lists and records are copied with all they hold. */
  static transSpecialValue(value: any, _isMasking?: boolean): any {
    if (typeof value === 'number') return mask(value);
    if (typeof value !== 'object' || value === null) return value;
    if (value.yihuo) return unmask(value);
    if (Array.isArray(value)) return value.map(item => Config.transSpecialValue(item));
    const copy: Record<string, unknown> = {};
    for (const key of Object.keys(value)) copy[key] = Config.transSpecialValue(value[key]);
    return copy;
  }

  /** Masks a number, and gives back a masked one. */
  static yihuo(value: number, _unused?: unknown): number {
    return XorDouble.encode(value);
  }
}

function mask(value: number): MaskedNumber {
  const steps = value * SCALE;
  if (!(Math.abs(steps) <= MOST_STEPS)) return { yihuo: true, type: 2, result: XorDouble.encode(value) };
  // 1.001 is 1,000,999.9999… steps: only what is really finer than a step is cut off.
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
