import '../src/theme';
import { findSkin, type LayoutSpec, type PartSpecs, skinNames } from '#platform/kit/skin';

const namesIn = (layout: LayoutSpec): string[] =>
  typeof layout === 'string' ? [layout] : layout.items.flatMap(namesIn);

/**
 * Returns a line for each part that a layout contains but the skin doesn't declare. Such a part would not be visible.
 */
export function layoutFaults(): string[] {
  const faults: string[] = [];
  const look = (skin: string, parts: PartSpecs, layout: LayoutSpec | undefined) => {
    for (const name of layout ? namesIn(layout) : [])
      if (!(name in parts))
        faults.push(`${skin}: the layout contains ${name}, but \`parts\` doesn't declare it`);
    for (const part of Object.values(parts)) if (part.parts) look(skin, part.parts, part.layout);
  };
  for (const name of skinNames()) {
    const { parts, layout } = findSkin(name)!;
    look(name, parts, layout);
  }
  return faults;
}
