import { type BoxSpec, column, fill, type LayoutSpec, type PartSpecs, row } from './skin';

/** How a part stands where nobody has laid it out: by its class, and by what its name says. */
type Role = 'title' | 'close' | 'deed' | 'line' | 'small' | 'room';

const ROLES: readonly (readonly [by: RegExp, role: Role])[] = [
  [/^(Scroller|List|RowGroup|ViewStack|TabView)$/, 'room'],
  [/^(Button|ToggleButton|LongPressButton)$/, 'deed'],
  [/^(Image|GlyphLabel|CheckBox|RadioButton)$/, 'small'],
];

function roleOf(name: string, type: string): Role {
  if (/^(title|titleDisplay|titleTxt)$/.test(name)) return 'title';
  if (/^close(Btn|Button)?$/.test(name)) return 'close';
  return ROLES.find(([by]) => by.test(type))?.[1] ?? 'line';
}

/**
 * A layout for a skin that has none: the title on top, texts and bars below one another, small things side by
 * side, lists with the room that is left, deeds in rows of two at the foot. Usable, until somebody draws it.
 */
export function autoLayout(parts: PartSpecs): LayoutSpec {
  const lines: LayoutSpec[] = [];
  const title: string[] = [];
  const deeds: string[] = [];
  let side: string[] = [];
  const endSide = () => {
    if (side.length) lines.push(row({ gap: 12 }, ...side));
    side = [];
  };

  for (const [name, { type }] of Object.entries(parts)) {
    const role = roleOf(name, type);
    if (role === 'small') {
      side.push(name);
      if (side.length === 6) endSide();
      continue;
    }
    if (role === 'title' || role === 'close') title.push(name);
    else if (role === 'deed') deeds.push(name);
    else {
      endSide();
      lines.push(role === 'room' ? fill(name) : name);
    }
  }
  endSide();

  const top: BoxSpec[] = title.length ? [row({ gap: 12, justify: 'between' }, ...title)] : [];
  const foot: BoxSpec[] = [];
  for (let first = 0; first < deeds.length; first += 2) {
    foot.push(row({ gap: 24, justify: 'even' }, ...deeds.slice(first, first + 2)));
  }
  return column({ pad: 24, gap: 12 }, ...top, ...lines, ...foot);
}
