import { classes } from '#platform/core/classes';
import { escapeXML } from '#platform/core/markup';
import { MarkDef, type Pretreat } from './MarkDef';

/** What "{$0}" or "{$name}" take. */
export type Values = readonly unknown[] | object;

const TOKEN = /\{([^}]+)\}/g;

const UNESCAPED: Readonly<Record<string, string>> = { ':': ';', '%': '%', '[': '{', ']': '}' };
const ESCAPED = Object.fromEntries(Object.entries(UNESCAPED).map(([code, char]) => [char, `%${code}`]));

/**
 * The brace markup of messages and tables. "{color:#ff0000}A{/color}" becomes the tags that rich text reads,
 * "{$0}" a value, "{$$0}" a value that is no markup. What isn't known stays as it is written.
 */
export class PHE {
  private static readonly _markDef = new Map<string, MarkDef>();

  /** Adds a mark, or replaces it. Templates may hold other marks. */
  static define(
    mark: string,
    html: string,
    closeHtml?: string,
    argDefaults?: readonly (string | number)[],
    argPretreat?: Pretreat,
    ignoreCase = true,
  ): void {
    const name = ignoreCase ? mark.toLowerCase() : mark;
    PHE._markDef.set(name, new MarkDef(name, html, closeHtml, argDefaults, argPretreat, ignoreCase));
  }

  static format(text: string | number | null | undefined, args?: Values): string {
    const whole = String(text ?? '');
    // Behind the last "}" stands no mark, and looking for one from each of a thousand "{" would take long.
    const end = whole.lastIndexOf('}') + 1;
    const marked = whole.slice(0, end).replace(TOKEN, (token, content) => read(content, args) ?? token);
    return marked + whole.slice(end);
  }

  /** Puts a mark around a content, which stays as it is. A mark that stands alone takes all as its values. */
  static formatMark(mark: string, content?: string | number, ...args: unknown[]): string {
    const definition = PHE.find(mark);
    if (!definition) return String(content ?? '');
    const { html, closeHtml } = definition;
    if (!closeHtml) return PHE.format(html, [content, ...args]);
    return PHE.format(html, prepare(definition, args)) + content + PHE.format(closeHtml);
  }

  /** Lets a text with braces stand inside a mark's argument. Nothing in this game asks for it. */
  static escape(text: string): string {
    return text.replace(/[;%{}]/g, char => ESCAPED[char]);
  }

  static unescape(text: string): string {
    return text.replace(/%(.)/gs, (_, code) => UNESCAPED[code] ?? code);
  }

  static find(mark: string): MarkDef | undefined {
    return PHE._markDef.get(mark) ?? PHE._markDef.get(mark.toLowerCase());
  }
}

/** What stands for "{content}", or nothing. */
function read(content: string, args: Values | undefined): string | undefined {
  if (content[0] === '/') {
    const closed = PHE.find(content.slice(1));
    return closed && PHE.format(closed.closeHtml);
  }
  const swapped = swap(content, args);
  if (swapped) return String(swapped.value ?? '');
  const [name] = content.split(':', 1);
  const mark = PHE.find(name);
  if (!mark) return undefined;
  const written = name === content ? [] : content.slice(name.length + 1).split(';');
  return PHE.format(mark.html, prepare(mark, written, args));
}

/** The value to which "$key" leads; "$$key" leads to the same as plain text. */
function swap(reference: string, args: Values | undefined): { value: unknown } | undefined {
  const [, plain, key] = /^\$(\$?)(.*)$/s.exec(reference) ?? [];
  if (key === undefined || !args || !(key in args)) return undefined;
  if (Array.isArray(args) ? !/^\d+$/.test(key) : key in Object.prototype) return undefined;
  const value = (args as Record<string, unknown>)[key];
  return { value: plain ? escapeXML(String(value ?? '')) : value };
}

/** A mark's arguments, as many as it takes: values that are led to, or written texts with marks of their own. */
function prepare(mark: MarkDef, written: readonly unknown[], outer?: Values): readonly unknown[] {
  const args = mark.argDefaults.map((standard, index) => {
    const text = String(written[index] || standard);
    const swapped = swap(text, outer);
    return swapped ? swapped.value : PHE.format(PHE.unescape(text), outer);
  });
  return mark.argPretreat?.(args) ?? args;
}

PHE.define('[', '{');
PHE.define(']', '}');
PHE.define('color', '<font color="{$$0}">', '</font>', ['#FFFFFF']);
PHE.define('size', '<font size="{$$0}">', '</font>', ['+0']);
PHE.define('center', '<p align="center">', '</p>');
PHE.define('right', '<p align="right">', '</p>');

classes.register('core.PHE', PHE);
