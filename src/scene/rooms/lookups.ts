import { Data } from '#data/Data';

// Tables and parameters of modes: their types stand with the modes, above this folder.

/** A number of a mode's row; 0 without the row. */
export const columnOf = (table: string, id: number, column: string): number =>
  (Data.getItem(table as never, id) as any)?.[column] ?? 0;

export const paramOf = (name: string): number => Number(Data.getSystemParam(name as never)) || 0;
