import type { XmlElement } from '#platform/core/PlotScript';

/**
 * Returns an object whose properties are the attributes of the XML element. XML scripts can then be read by
 * the code for JSON scripts.
 */
export function attributesOf<T extends object>(element: XmlElement): T {
  return new Proxy({} as T, { get: (_, name) => element.getAttribute(String(name)) ?? undefined });
}
