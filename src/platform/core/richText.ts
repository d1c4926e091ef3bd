/** A colour as code and tables write it: a number, "#c690e", "#ff" or decimal text. */
export type ColorValue = number | string;

/** How a run looks. What is left out comes from the field that shows it. */
export interface TextRunStyle {
  textColor?: ColorValue;
  size?: number;
  bold?: boolean;
  underline?: boolean;
  face?: string;
  align?: 'left' | 'center' | 'right';
  /** Room between lines, in points. */
  leading?: number;
  /** What a tap raises, without the leading "event:". */
  link?: string;
}

/** A stretch of text in one look. Callers write into runs and their styles, so no two share a style. */
export interface TextRun {
  text: string;
  style?: TextRunStyle;
}

/** The colour's number, or none for a text that is no colour. */
export function parseColor(value: ColorValue | undefined): number | undefined {
  if (typeof value === 'number') return value >= 0 && value <= 0xffffff ? Math.trunc(value) : undefined;
  const match = value && /^\s*(?:(?:#|0x)([0-9a-f]{1,6})|(\d{1,8}))\s*$/i.exec(value);
  if (!match) return undefined;
  return match[1] ? Number.parseInt(match[1], 16) : parseColor(Number(match[2]));
}

const COLOR_MARK = /<font color="?([^"<>]{1,12})"?>|\{color:([^{}]{1,12})\}|<\/font>|\{\/color\}/g;

/** The stretches of a text in which marks set colours; none for a text without such marks. */
export function colorRuns(text: string): TextRun[] | undefined {
  const colors: string[] = [];
  const runs: TextRun[] = [];
  let from = 0;
  const add = (end: number) => {
    const textColor = colors.at(-1);
    if (end > from) runs.push({ text: text.slice(from, end), ...(textColor && { style: { textColor } }) });
  };
  for (const { 0: mark, 1: one, 2: other, index } of text.matchAll(COLOR_MARK)) {
    add(index);
    from = index + mark.length;
    const color = one ?? other;
    if (color === undefined) colors.pop();
    else colors.push(color);
  }
  if (!from) return undefined;
  add(text.length);
  return runs;
}
