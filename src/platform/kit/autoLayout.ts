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

/** Maximum number of small parts in a row. */
const SMALL_IN_ROW = 6;

/** Role of a part in an automatic layout, derived from its class and its name. */
type Role = 'title' | 'close' | 'cost' | 'button' | 'line' | 'small' | 'list';

const ROLES: readonly (readonly [by: RegExp, role: Role])[] = [
  [/^(Scroller|List|RowGroup|ViewStack|TabView)$/, 'list'],
  [/^(Button|ToggleButton|LongPressButton)$/, 'button'],
  [/^CostView$/, 'cost'],
  [/^(Image|UIImage|GlyphLabel|CheckBox|RadioButton)$|Item|Icon|Head/, 'small'],
];

function roleOf(name: string, type: string): Role {
  if (/^(title|titleDisplay|titleTxt)$/.test(name)) return 'title';
  if (/^close(Btn|Button)?$/.test(name)) return 'close';
  return ROLES.find(([by]) => by.test(type))?.[1] ?? 'line';
}

/**
 * Creates a layout for a skin without one. The title is at the top, followed by texts and bars in a column, small parts
 * in rows, and lists, which fill the remaining space. Costs and buttons are at the bottom.
 */
export function autoLayout(parts: PartSpecs): BoxSpec {
  const lines: LayoutSpec[] = [];
  const title: string[] = [];
  const buttons: string[] = [];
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
      if (side.length === SMALL_IN_ROW) endSide();
      continue;
    }
    if (role === 'title' || role === 'close') title.push(name);
    else if (role === 'button') buttons.push(name);
    else if (role === 'cost') costs.push(name);
    else {
      endSide();
      lines.push(role === 'list' ? fill(name) : name);
    }
  }
  endSide();

  const top: BoxSpec[] = title.length ? [row({ gap: 12, justify: 'between' }, ...title)] : [];
  // The costs and the first two buttons are in one row. Further buttons follow in pairs.
  const footRows: LayoutSpec[][] = costs.length || buttons.length ? [[...costs]] : [];
  for (const [index, button] of buttons.entries()) {
    if (index && index % 2 === 0) footRows.push([]);
    footRows.at(-1)!.push(fill(button));
  }
  const foot = footRows.map(parts => row({ gap: 20, justify: 'center' }, ...parts));
  return column({ gap: 14 }, ...top, ...lines, ...foot);
}

/** Creates a horizontal layout for a row of a list: pictures, then texts in a column, then costs and buttons. */
export function autoRow(skin: SkinSpec): SkinSpec {
  const { parts } = skin;
  const names = Object.keys(parts);
  if (skin.layout || names.length < 2) return skin;
  const having = (...roles: Role[]) => names.filter(name => roles.includes(roleOf(name, parts[name].type)));
  const texts = having('title', 'line', 'list');
  return {
    frame: 'row',
    ...skin,
    layout: row(
      { pad: [12, 16], gap: 14 },
      ...having('small'),
      fill(column({ gap: 6, align: 'start' }, ...texts)),
      ...having('cost', 'button', 'close'),
    ),
  };
}

/** Makes the lists among these parts scrollable. An empty list shows the text 暂无, unless the skin sets another text. */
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
