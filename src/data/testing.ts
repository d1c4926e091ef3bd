import { classes } from '#platform/core/classes';
import { Config } from './Config';
import { Data } from './Data';
import type { Crontab, Tables } from './tables';

/**
 * Registers a class with these static members. If a class with this name is already registered, adds the members to it.
 */
export function stub(name: string, members: object): void {
  const known = classes.find(name);
  // Also replaces members that can only be read.
  if (known) Object.defineProperties(known, Object.getOwnPropertyDescriptors({ ...members }));
  else classes.register(name, Object.assign(class {}, members));
}

/** Registers a `PlatformUtils` that accepts all payments. */
export const stubPayments = (): void =>
  stub('PlatformUtils', {
    costInterface: (_: unknown, { successHandler }: { successHandler(): void }) => successHandler(),
  });

/** Returns the crontab of a schedule that starts at this time each day. `hour` is `*` for a start in each hour. */
export const daily = (hour: number | '*', minute = 0): Crontab => ({
  year: '*',
  month: '*',
  day: '*',
  week: '*',
  hour: `${hour}`,
  minute: `${minute}`,
  openDays: '*',
  combineDays: '*',
});

/** Loads these tables in the same way as at the start of the game. Removes all other tables. */
export function useTables(tables: { [T in keyof Tables]?: Tables[T] | object }): void {
  for (const name of Object.keys(Config.datas)) delete Config.datas[name as keyof Tables];
  stub('core.ResManager', {
    groupItems: (group: string) => (group === 'config' ? [{ content: tables }] : []),
  });
  Config.buildConfig();
  Data.init();
}

/** Replaces `Msg` and `PHE` with simple versions that only know these messages. Colours are written as tags. */
export function useMessages(messages: Record<string, string>): void {
  const format = (text: string, values: Readonly<Record<string, unknown>>) =>
    text.replace(/\{\$(\w+)\}/g, (place, key) => String(values[key] ?? place));
  // A key can be an error code, which is a number.
  const getContent = (key: string | number) => messages[key] ?? `${key}`;
  stub('login.Msg', {
    getContent,
    getPHE: (key: string | number, ...v: unknown[]) => format(getContent(key), { ...v }),
  });
  stub('core.PHE', {
    format,
    formatMark: (mark: string, text: string, value: unknown) => `<${mark} ${value}>${text}</${mark}>`,
  });
}
