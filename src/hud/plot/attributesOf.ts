import type { XmlElement } from '#platform/core/PlotScript';

/** An element's attributes as the fields of a record, so that one reader serves both forms of a script. */
export function attributesOf<T extends object>(element: XmlElement): T {
  return new Proxy({} as T, { get: (_, name) => element.getAttribute(String(name)) ?? undefined });
}
