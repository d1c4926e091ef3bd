/*
 * Wraps texts in markup tags, mostly through `PHE.formatMark`, and converts markup to text runs.
 * Where a value is missing or can't be used, the text is returned without a tag, so callers
 * needn't check first.
 */
import { PHE } from '#framework/messages/PHE';
import { classes } from '#platform/core/classes';
import type { TextRun } from '#platform/core/richText';
import { StringUtils } from '#platform/core/StringUtils';

/**
 * Doesn't pad with zeros: 0x00ff00 gives `#ff00`.
 */
const hex = (color: number): string => `#${color.toString(16)}`;

/** Functions that write common markup. */
export class HtmlUtils {
  /** Returns the text unchanged, because all texts use the game's own font. */
  static font(text: string, _face?: string): string {
    return text;
  }

  /**
   * Strings are passed on as they are; only numbers are converted.
   */
  static color(color: number | string | undefined, text: string): string {
    if (typeof color === 'number') return PHE.formatMark('color', text, hex(color));
    return typeof color === 'string' ? PHE.formatMark('color', text, color) : text;
  }

  static link(event: string, text: string, color = 0xffcc00): string {
    return event ? PHE.formatMark('linkText', text, event, hex(color)) : text;
  }

  static bold(text: string): string {
    return `<b>${text}</b>`;
  }

  /**
   * The comparison is also false for NaN, so such sizes leave the text unchanged, while 0 is
   * written.
   */
  static size(size: number, text: string): string {
    return size >= 0 ? PHE.formatMark('size', text, size) : text;
  }

  static leading(leading: number, text: string): string {
    return leading ? PHE.formatMark('leading', text, leading) : text;
  }

  static htmlTxt(text: string): TextRun[] {
    return StringUtils.textToRichText(text);
  }

  /** Unused in this project, but kept for extensions. */
  static undeline(text: string): TextRun[] {
    return HtmlUtils.htmlTxt(`<font><u>${text}</u></font>`);
  }
}

classes.register('com.HtmlUtils', HtmlUtils);
