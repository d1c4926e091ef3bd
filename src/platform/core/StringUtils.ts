import { classes } from './classes';
import { ESCAPE_XML_MAP, escapeXML, parseMarkup, UNESCAPE_XML_MAP, unescapeXML } from './markup';
import type { TextRun } from './richText';

type Text = string | null | undefined;

/** A quoted string. The closing quote is optional, which keeps the search fast in invalid texts. */
const QUOTED = '"[^"\\\\]*(?:\\\\[\\s\\S][^"\\\\]*)*"?';
const COMMENT = new RegExp(`(${QUOTED})|//[^\\n]*`, 'g');
const BARE_KEY = new RegExp(`(${QUOTED})|([{,]\\s*)(\\w+)(?=\\s*:)`, 'g');

/** A number in a placeholder. Leading zeros are not allowed: "{01}" is not a placeholder. */
const PLACE_NUMBER = /^(?:0|[1-9]\d*)$/;

/** Returns the index at which the file name starts: after the last "/" or, without any "/", after the last "\". */
function nameStart(path: string): number {
  return path.lastIndexOf('/') + 1 || path.lastIndexOf('\\') + 1;
}

/** Replaces the placeholders that have a value. Placeholders inside a value are not replaced. */
function fill(template: string, find: (key: string) => { value: unknown } | undefined): string {
  return template.replace(/\{([^{}]*)\}/g, (place, key: string) => {
    const found = find(key);
    return found ? String(found.value ?? '') : place;
  });
}

export class StringUtils {
  static readonly WHITESPACES = ' \t\r\n\f';
  /** Unused in this project, but kept for extensions. */
  static readonly ESCAPE_XML_MAP = ESCAPE_XML_MAP;
  /** Unused in this project, but kept for extensions. */
  static readonly UNESCAPE_XML_MAP = UNESCAPE_XML_MAP;

  static trim(text: Text, characters = StringUtils.WHITESPACES): string {
    return StringUtils.ltrim(StringUtils.rtrim(text, characters), characters);
  }

  static ltrim(text: Text, characters = StringUtils.WHITESPACES): string {
    if (!text) return '';
    let start = 0;
    while (start < text.length && characters.includes(text[start])) start++;
    return text.slice(start);
  }

  static rtrim(text: Text, characters = StringUtils.WHITESPACES): string {
    if (!text) return '';
    let end = text.length;
    while (end > 0 && characters.includes(text[end - 1])) end--;
    return text.slice(0, end);
  }

  /**
   * Adds `pad` before the text, once for each character that is missing up to `width`. Unused in this project, but kept
   * for extensions.
   */
  static padLeft(text: string, width: number, pad = ' '): string {
    return pad.repeat(Math.max(0, width - text.length)) + text;
  }

  /**
   * Adds `pad` after the text, once for each character that is missing up to `width`. Unused in this project, but kept
   * for extensions.
   */
  static padRight(text: string, width: number, pad = ' '): string {
    return text + pad.repeat(Math.max(0, width - text.length));
  }

  /** Converts all line ends to line feeds. Unused in this project, but kept for extensions. */
  static fixNewlines(text: Text): string {
    return (text ?? '').replace(/\r\n?/g, '\n');
  }

  static isEqual(a: string, b: string, ignoreCase = false): boolean {
    return a === b || (ignoreCase && a.toLowerCase() === b.toLowerCase());
  }

  /** Unused in this project, but kept for extensions. */
  static startsWith(text: string, prefix: string, ignoreCase = false): boolean {
    return StringUtils.isEqual(text.slice(0, prefix.length), prefix, ignoreCase);
  }

  /** Unused in this project, but kept for extensions. */
  static endsWith(text: string, suffix: string, ignoreCase = false): boolean {
    const start = text.length - suffix.length;
    return start >= 0 && StringUtils.isEqual(text.slice(start), suffix, ignoreCase);
  }

  /** Unused in this project, but kept for extensions. */
  static repeat(text: Text, count = 2): string {
    return text && count ? text.repeat(Math.max(1, count)) : '';
  }

  /**
   * Replaces every "{0}" with a value of the list, or every "{name}" with a value of the record. `offset` is
   * the number of the placeholder that gets the first value.
   */
  static substitute(
    text: string,
    values: readonly unknown[] | object | null | undefined,
    offset = 0,
  ): string {
    if (!text || !values) return text;
    if (Array.isArray(values)) {
      return fill(text, key => {
        const index = PLACE_NUMBER.test(key) ? Number(key) - offset : -1;
        return index in values ? { value: values[index] } : undefined;
      });
    }
    const record = values as Record<string, unknown>;
    return fill(text, key =>
      key in record && !(key in Object.prototype) ? { value: record[key] } : undefined,
    );
  }

  /** Replaces the first "{0}", the first "{1}" and so on. Repeated placeholders are left as they are. */
  static format(text: string, ...values: unknown[]): string {
    const filled = new Set<string>();
    return fill(text, key => {
      if (!PLACE_NUMBER.test(key) || !(key in values) || filled.has(key)) return undefined;
      filled.add(key);
      return { value: values[Number(key)] };
    });
  }

  /**
   * Splits the text and returns the integer at the start of each piece. Pieces that don't start with an integer are
   * left out.
   */
  static splitIntegers(text: Text, delimiter: string | RegExp = ','): number[] {
    return StringUtils.trim(text)
      .split(delimiter)
      .map(piece => Number.parseInt(piece, 10))
      .filter(number => !Number.isNaN(number));
  }

  /** Parses JSON whose keys may be unquoted. Returns undefined if the text is invalid. */
  static parseJson<T = any>(text: Text, stripComments = false): T | undefined {
    if (!text) return undefined;
    try {
      const bare = stripComments ? text.replace(COMMENT, '$1') : text;
      return JSON.parse(
        bare.replace(BARE_KEY, (all, _quoted, before, key) => (key ? `${before}"${key}"` : all)),
      );
    } catch {
      return undefined;
    }
  }

  /** Formats a value as JSON, by default with unquoted keys. `parseJson` reads the result. */
  static formatJson(value: unknown, indent?: string | number, unquoteKeys = true): string {
    const json = JSON.stringify(value, null, indent) ?? 'null';
    return unquoteKeys ? json.replace(/([{,]\s*)"(\w+)"(?=\s*:)/g, '$1$2') : json;
  }

  static adjustSlash(path: string): string {
    return path.replaceAll('\\', '/');
  }

  /** Returns the folder of a path, without a slash at the end. With `adjust`, backslashes are converted to slashes. */
  static getPath(path: string, adjust = false): string {
    const folder = path.slice(0, Math.max(0, nameStart(path) - 1));
    return adjust ? StringUtils.adjustSlash(folder) : folder;
  }

  static getFilename(path: string, withoutExtension = false): string {
    const name = path.slice(nameStart(path));
    const dot = withoutExtension ? name.lastIndexOf('.') : -1;
    return dot < 0 ? name : name.slice(0, dot);
  }

  /** Returns the extension of a file without the dot, or an empty string if the file has no extension. */
  static getExt(path: string): string {
    const dot = path.lastIndexOf('.');
    const extension = dot < 0 ? '' : path.slice(dot + 1);
    return /[\\/]/.test(extension) ? '' : extension;
  }

  /** Unused in this project, but kept for extensions. */
  static changeExt(path: string, extension = ''): string {
    const previous = StringUtils.getExt(path);
    const stem = previous ? path.slice(0, -previous.length - 1) : path;
    return extension ? `${stem}.${extension}` : stem;
  }

  /** Unused in this project, but kept for extensions. */
  static isEmpty(text: Text): boolean {
    return !text;
  }

  /** Converts text with markup to styled runs. Also accepts numbers, which some tables contain. */
  static textToRichText(text: string): TextRun[];
  static textToRichText(text: Text): TextRun[] | undefined;
  static textToRichText(text: Text): TextRun[] | undefined {
    return text === null || text === undefined ? undefined : parseMarkup(String(text));
  }

  /** Unused in this project, but kept for extensions. */
  static readonly escapeXML = escapeXML;
  /** Unused in this project, but kept for extensions. */
  static readonly unescapeXML = unescapeXML;
}

classes.register('core.StringUtils', StringUtils);
