import { classes } from '#platform/core/classes';
import { escapeXML } from '#platform/core/markup';
import { MarkDef, type Pretreat } from './MarkDef';

/** Values for "{$0}" or "{$name}". */
export type Values = readonly unknown[] | object;

const TOKEN = /\{([^}]+)\}/g;

/** Characters by the code that replaces them in escaped texts. A "%" precedes each code. */
const UNESCAPED: Readonly<Record<string, string>> = { ':': ';', '%': '%', '[': '{', ']': '}' };
const ESCAPED = Object.fromEntries(Object.entries(UNESCAPED).map(([code, char]) => [char, `%${code}`]));

/**
 * Formats the markup with braces that messages and tables contain. "{color:#ff0000}A{/color}" becomes markup for rich
 * text. "{$0}" is replaced by a value, and "{$$0}" by an escaped value. Unknown tags stay unchanged.
 */
export class PHE {
  private static readonly _markDef = new Map<string, MarkDef>();

  /** Adds or replaces a markup tag. Its templates can contain other tags. */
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
    // Only searches up to the last "}". Otherwise, many unclosed "{" would make the search slow.
    const end = whole.lastIndexOf('}') + 1;
    const marked = whole.slice(0, end).replace(TOKEN, (token, content) => read(content, args) ?? token);
    return marked + whole.slice(end);
  }

  /**
   * Puts the content between an opening and a closing tag, without changing the content. Tags without a closing
   * template receive the content as their first value.
   */
  static formatMark(mark: string, content?: string | number, ...args: unknown[]): string {
    const definition = PHE.find(mark);
    if (!definition) return String(content ?? '');
    const { html, closeHtml } = definition;
    if (!closeHtml) return PHE.format(html, [content, ...args]);
    return PHE.format(html, prepare(definition, args)) + content + PHE.format(closeHtml);
  }

  /**
   * Escapes a text that contains braces, so that it can be an argument of a markup tag. Unused in this project, but kept
   * for extensions.
   */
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

/** Returns the text that replaces "{content}", or undefined if the tag is unknown. */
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

/**
 * Returns the value for the reference "$key", or the escaped value for "$$key". Returns undefined if there is no such
 * value.
 */
function swap(reference: string, args: Values | undefined): { value: unknown } | undefined {
  const [, plain, key] = /^\$(\$?)(.*)$/s.exec(reference) ?? [];
  if (key === undefined || !args || !(key in args)) return undefined;
  if (Array.isArray(args) ? !/^\d+$/.test(key) : key in Object.prototype) return undefined;
  const value = (args as Record<string, unknown>)[key];
  return { value: plain ? escapeXML(String(value ?? '')) : value };
}

/**
 * Returns the values for a tag's template. An argument can be a reference to one of the `outer` values, or contain tags
 * itself.
 */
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
