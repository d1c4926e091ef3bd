/** A colour in code and tables: a number, "#c690e", "#ff" or a decimal string. */
export type ColorValue = number | string;

/** Style of a text run. Missing values are taken from the text field that shows the run. */
export interface TextRunStyle {
  textColor?: ColorValue;
  size?: number;
  bold?: boolean;
  underline?: boolean;
  face?: string;
  align?: 'left' | 'center' | 'right';
  /** Space between lines in pixels. */
  leading?: number;
  /** Text that the event `link` contains when the player taps this run. */
  link?: string;
}

/** A part of a text with a single style. Each run has its own style object, because callers change it. */
export interface TextRun {
  text: string;
  style?: TextRunStyle;
}

/** Returns the colour as a number, or undefined if the value is not a colour. */
export function parseColor(value: ColorValue | undefined): number | undefined {
  if (typeof value === 'number') return value >= 0 && value <= 0xffffff ? Math.trunc(value) : undefined;
  const [, hex, decimal] = /^\s*(?:(?:#|0x)([0-9a-f]{1,6})|(\d{1,8}))\s*$/i.exec(value ?? '') ?? [];
  if (hex) return Number.parseInt(hex, 16);
  return decimal ? parseColor(Number(decimal)) : undefined;
}

const COLOR_MARK = /<font color="?([^"<>]{1,12})"?>|\{color:([^{}]{1,12})\}|<\/font>|\{\/color\}/g;

/** Converts a text with colour tags to runs. Returns undefined if the text has no such tags. */
export function colorRuns(text: string): TextRun[] | undefined {
  const colors: string[] = [];
  const runs: TextRun[] = [];
  let from = 0;
  const add = (end: number) => {
    if (end <= from) return;
    const run: TextRun = { text: text.slice(from, end) };
    const textColor = colors.at(-1);
    if (textColor) run.style = { textColor };
    runs.push(run);
  };
  for (const { 0: mark, 1: fontColor, 2: braceColor, index } of text.matchAll(COLOR_MARK)) {
    add(index);
    from = index + mark.length;
    const color = fontColor ?? braceColor;
    if (color === undefined) colors.pop();
    else colors.push(color);
  }
  if (!from) return undefined;
  add(text.length);
  return runs;
}
