import type { Button, ButtonStyle } from './Button';
import type { CheckBox } from './CheckBox';
import type { GlyphLabel } from './GlyphLabel';
import type { Group } from './Group';
import type { Image } from './Image';
import type { InputField } from './InputField';
import type { Label } from './Label';
import type { List } from './List';
import type { ProgressBar } from './ProgressBar';
import type { Scroller } from './Scroller';
import {
  type BoxSpec,
  type LayoutSpec,
  type PartSpec,
  type PartSpecs,
  part,
  row,
  type Settings,
} from './skin';
import type { FrameName, TextName } from './style';
import type { TabBar } from './TabBar';

/** Properties of a component that fills its parent. */
export const whole = { left: 0, right: 0, top: 0, bottom: 0 } as const;
/** Properties of a component that fills its parent except for the parent's border. */
export const inside = { left: 4, right: 4, top: 4, bottom: 4 } as const;
/** Properties of a component that ignores touches. The objects behind it receive them. */
export const untouched = { touchEnabled: false, touchChildren: false } as const;

export function label(style: TextName = 'text', text = '', props: Settings<Label> = {}): PartSpec<Label> {
  return part('Label', { style, text, ...props });
}

export function button(
  style: ButtonStyle = 'gold',
  label = '',
  props: Settings<Button> = {},
): PartSpec<Button> {
  return part('Button', { style, label, ...props });
}

export function image(source = '', props: Settings<Image> = {}): PartSpec<Image> {
  return part('Image', { source, ...props });
}

export function frame(name: FrameName, props: Settings<Image> = {}): PartSpec<Image> {
  return part('Image', { frame: name, ...props });
}

export function list(props: Settings<List> = {}): PartSpec<List> {
  return part('List', props);
}

export function tabs(
  records: readonly (string | { readonly label: string; readonly [field: string]: unknown })[],
  props: Settings<TabBar> = {},
): PartSpec<TabBar> {
  return part('TabBar', { collection: records, ...props });
}

export function bar(style: FrameName = 'barJade', props: Settings<ProgressBar> = {}): PartSpec<ProgressBar> {
  return part('ProgressBar', { style, ...props });
}

export function number(
  styleName: TextName = 'number',
  text = '',
  props: Settings<GlyphLabel> = {},
): PartSpec<GlyphLabel> {
  return part('GlyphLabel', { styleName, text, ...props });
}

export function input(prompt = '', props: Settings<InputField> = {}): PartSpec<InputField> {
  return part('InputField', { prompt, ...props });
}

export function check(label = '', props: Settings<CheckBox> = {}): PartSpec<CheckBox> {
  return part('CheckBox', { label, ...props });
}

type GroupSpec<P extends PartSpecs> = Omit<PartSpec<Group>, 'parts'> & { readonly parts: P };

/** Declares a group. The parts inside the group also become members of the view. */
export function group<const P extends PartSpecs = Record<never, never>>(
  props: Settings<Group> = {},
  parts?: P,
  layout?: LayoutSpec,
): GroupSpec<P> {
  return { ...part('Group', props), parts: parts ?? ({} as P), layout };
}

/** Makes a list or a group scrollable: `petScroller: scroller({ petList: list() })`. */
export function scroller<const P extends PartSpecs>(
  viewport: P,
  props: Settings<Scroller> = {},
): Omit<PartSpec<Scroller>, 'parts'> & { readonly parts: P } {
  return { ...part('Scroller', props), parts: viewport, layout: { box: 'layers', items: [] } };
}

/**
 * Layout of a window's title, in a frame on the upper edge of the window. `title` is the name of a label with the style
 * "title". The result must be the first item of the window's column, and the column needs the top padding `PLAQUE_TOP`.
 */
export const plaque = (title: string): BoxSpec =>
  row({ frame: 'titleBar', width: 320, height: 66, justify: 'center' }, title);
export const PLAQUE_TOP = -22;
