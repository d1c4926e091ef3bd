import { Data } from '#data/Data';
import type { Row, SystemParamData, Tables } from '#data/tables';

/** Returns a numeric column of a table row, or 0 if the row is missing. */
export const columnOf = <T extends keyof Tables>(table: T, id: number, column: keyof Row<T>): number =>
  (Data.getItem(table, id) as any)?.[column] ?? 0;

export const paramOf = (name: keyof SystemParamData): number => Number(Data.getSystemParam(name)) || 0;
