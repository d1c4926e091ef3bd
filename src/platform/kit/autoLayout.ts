import {
  type BoxSpec,
  column,
  fill,
  type LayoutSpec,
  type PartSpec,
  type PartSpecs,
  row,
  type SkinSpec,
} from './skin';

/** How a part stands where nobody has laid it out: by its class, and by what its name says. */
type Role = 'title' | 'close' | 'cost' | 'deed' | 'line' | 'small' | 'room';

const ROLES: readonly (readonly [by: RegExp, role: Role])[] = [
  [/^(Scroller|List|RowGroup|ViewStack|TabView)$/, 'room'],
  [/^(Button|ToggleButton|LongPressButton)$/, 'deed'],
  [/^CostView$/, 'cost'],
  [/^(Image|UIImage|GlyphLabel|CheckBox|RadioButton)$|Item|Icon|Head/, 'small'],
];

function roleOf(name: string, type: string): Role {
  if (/^(title|titleDisplay|titleTxt)$/.test(name)) return 'title';
  if (/^close(Btn|Button)?$/.test(name)) return 'close';
  return ROLES.find(([by]) => by.test(type))?.[1] ?? 'line';
}

/**
 * For parts that have no layout: the title on top, texts and bars below one another, small things side by side,
 * lists with the room that is left, costs and deeds in rows at the foot.
 */
export function autoLayout(parts: PartSpecs): BoxSpec {
  const lines: LayoutSpec[] = [];
  const title: string[] = [];
  const deeds: string[] = [];
  const costs: string[] = [];
  let side: string[] = [];
  const endSide = () => {
    if (side.length) lines.push(row({ gap: 12, justify: 'center' }, ...side));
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
    else if (role === 'cost') costs.push(name);
    else {
      endSide();
      lines.push(role === 'room' ? fill(name) : name);
    }
  }
  endSide();

  const top: BoxSpec[] = title.length ? [row({ gap: 12, justify: 'between' }, ...title)] : [];
  const foot: BoxSpec[] = [];
  for (let first = 0; first < deeds.length || (!first && costs.length); first += 2) {
    const pair = deeds.slice(first, first + 2).map(deed => fill(deed));
    foot.push(row({ gap: 20, justify: 'center' }, ...(first ? [] : costs), ...pair));
  }
  return column({ gap: 14 }, ...top, ...lines, ...foot);
}

/** The same for a row of a list, which lies across: pictures, texts below one another, then what can be tapped. */
export function autoRow(skin: SkinSpec): SkinSpec {
  const { parts } = skin;
  const names = Object.keys(parts);
  if (skin.layout || names.length < 2) return skin;
  const having = (...roles: Role[]) => names.filter(name => roles.includes(roleOf(name, parts[name].type)));
  const texts = having('title', 'line', 'room');
  return {
    frame: 'row',
    ...skin,
    layout: row(
      { pad: [12, 16], gap: 14 },
      ...having('small'),
      fill(column({ gap: 6, align: 'start' }, ...texts)),
      ...having('cost', 'deed', 'close'),
    ),
  };
}

/** Lists without a scroller get one, and say so when they are empty. */
export function scrolled(parts: PartSpecs, maxHeight?: number): PartSpecs {
  const scroll = (name: string, list: PartSpec): [string, PartSpec] =>
    list.type !== 'List'
      ? [name, list]
      : [
          `${name}Scroller`,
          {
            type: 'Scroller',
            props: maxHeight ? { maxHeight } : {},
            parts: { [name]: { ...list, props: { emptyText: '暂无', gap: 8, ...list.props } } },
            layout: { box: 'layers', items: [] },
          },
        ];
  return Object.fromEntries(Object.entries(parts).map(([name, part]) => scroll(name, part)));
}
