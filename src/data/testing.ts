import { classes } from '#platform/core/classes';
import { Config } from './Config';
import { Data } from './Data';
import type { Tables } from './tables';

/** Registers a class with these static members under a name. */
export function stand(name: string, members: object): void {
  const known = classes.find(name);
  if (known) Object.assign(known, members);
  else classes.register(name, Object.assign(class {}, members));
}

/** Registers a payment gate that accepts all payments. */
export const standGate = (): void =>
  stand('PlatformUtils', {
    costInterface: (_: unknown, { successHandler }: { successHandler(): void }) => successHandler(),
  });

/** Loads only these tables, like the start of the game does. */
export function useTables(tables: { [T in keyof Tables]?: Tables[T] | object }): void {
  for (const name of Object.keys(Config.datas)) delete Config.datas[name as keyof Tables];
  stand('core.ResManager', {
    groupItems: (group: string) => (group === 'config' ? [{ content: tables }] : []),
  });
  Config.buildConfig();
  Data.init();
}

/** Provides these messages, and colours for the markup. */
export function useMessages(messages: Record<string, string>): void {
  const format = (text: string, values: Readonly<Record<string, unknown>>) =>
    text.replace(/\{\$(\w+)\}/g, (place, key) => String(values[key] ?? place));
  // Refusals are passed as numbers.
  const getContent = (key: string | number) => messages[key] ?? `${key}`;
  stand('login.Msg', {
    getContent,
    getPHE: (key: string | number, ...v: unknown[]) => format(getContent(key), { ...v }),
  });
  stand('core.PHE', {
    format,
    formatMark: (mark: string, text: string, value: unknown) => `<${mark} ${value}>${text}</${mark}>`,
  });
}
