import type { XmlElement } from '#platform/core/PlotScript';

/** Returns an element's attributes as a record, so that XML and JSON scripts share their code. */
export function attributesOf<T extends object>(element: XmlElement): T {
  return new Proxy({} as T, { get: (_, name) => element.getAttribute(String(name)) ?? undefined });
}
