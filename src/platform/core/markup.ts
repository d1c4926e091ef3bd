import { parseColor, type TextRun, type TextRunStyle } from './richText';

export const ESCAPE_XML_MAP: Readonly<Record<string, string>> = {
  '<': '&lt;',
  '&': '&amp;',
  '>': '&gt;',
  "'": '&apos;',
  '"': '&quot;',
};
export const UNESCAPE_XML_MAP: Readonly<Record<string, string>> = Object.fromEntries(
  Object.entries(ESCAPE_XML_MAP).map(([char, entity]) => [entity, char]),
);

export function escapeXML(text: string): string {
  return text.replace(/[<&>'"]/g, char => ESCAPE_XML_MAP[char]);
}

export function unescapeXML(text: string): string {
  // Returns early, because most texts contain no XML entity.
  if (!text.includes('&')) return text;
  return text.replace(/&(?:lt|amp|gt|apos|quot);/g, entity => UNESCAPE_XML_MAP[entity]);
}

/** Largest font size and line spacing in pixels, so that a player's message can't fill the screen. */
const LARGEST = 200;

/** Parses a size in pixels. Relative sizes such as "+0" return undefined, which means the text field's own size. */
function parseSize(value: string): number | undefined {
  const number = /^\d/.test(value) ? Number.parseInt(value, 10) : 0;
  return number > 0 ? Math.min(number, LARGEST) : undefined;
}

const ALIGNS = ['left', 'center', 'right'] as const;
const EVENT = 'event:';

type Attributes = Partial<Record<string, string>>;
const NO_ATTRIBUTES: Attributes = {};

/** Changes that each tag makes to the style of its content. */
const TAGS = new Map<string, (style: TextRunStyle, attributes: Attributes) => void>([
  [
    'b',
    style => {
      style.bold = true;
    },
  ],
  [
    'u',
    style => {
      style.underline = true;
    },
  ],
  [
    'font',
    (style, { color, size, face }) => {
      const textColor = parseColor(color);
      if (textColor !== undefined) style.textColor = textColor;
      if (face) style.face = face;
      if (!size) return;
      const pixels = parseSize(size);
      if (pixels) style.size = pixels;
      else delete style.size;
    },
  ],
  [
    'p',
    (style, { align }) => {
      const known = ALIGNS.find(name => name === align);
      if (known) style.align = known;
    },
  ],
  [
    'textformat',
    (style, { leading = '' }) => {
      const room = parseSize(leading);
      if (room) style.leading = room;
    },
  ],
  [
    'a',
    (style, { href }) => {
      if (href?.startsWith(EVENT)) style.link = href.slice(EVENT.length);
    },
  ],
]);

// `TAG` and `ATTRIBUTE` run in linear time: "\b" and the excluded "<" prevent backtracking.
const TAG = /<(\/?)([a-z]\w*\b)([^<>]*)>/gi;
const ATTRIBUTE = /\b([a-z]+)\s*=\s*(?:"([^"]*)"|'([^']*)'|([^\s"'/]+))/gi;

function readAttributes(text: string): Attributes {
  const attributes: Attributes = {};
  for (const [, name, double, single, bare] of text.matchAll(ATTRIBUTE)) {
    attributes[name.toLowerCase()] = unescapeXML(double ?? single ?? bare);
  }
  return attributes;
}

/**
 * Converts markup to styled runs. Supports the tags font, b, u, br, p, a and textformat, and the five XML
 * entities. Unknown tags are removed, a single "<" stays, and only links that start with "event:" are kept.
 */
export function parseMarkup(text: string): TextRun[] {
  const runs: TextRun[] = [];
  const open: { name: string; outer: TextRunStyle }[] = [];
  const depths = new Map<string, number>();
  let style: TextRunStyle = {};
  let pending = '';
  let breakDue = false;

  const write = (part: string): void => {
    if (!part) return;
    if (breakDue && part[0] !== '\n') runs[runs.length - 1].text += '\n';
    breakDue = false;
    pending += part;
  };
  const flush = (): void => {
    if (!pending) return;
    const run: TextRun = { text: pending };
    if (Object.keys(style).length) run.style = { ...style };
    runs.push(run);
    pending = '';
  };
  /** Starts a new line before and after a paragraph. The line break is only added if more text follows. */
  const endLine = (): void => {
    const last = runs.at(-1);
    breakDue = last !== undefined && !last.text.endsWith('\n');
  };

  let from = 0;
  for (const { 0: tag, 1: slash, 2: written, 3: rest, index } of text.matchAll(TAG)) {
    write(unescapeXML(text.slice(from, index)));
    from = index + tag.length;
    const name = written.toLowerCase();
    if (name === 'br') write('\n');
    const change = TAGS.get(name);
    if (!change) continue;
    // Skips closing tags that were never opened, and tags without content, such as "<b/>".
    if (slash ? !depths.get(name) : rest.endsWith('/')) continue;

    flush();
    if (slash) {
      // Also closes inner tags that are still open.
      let last: (typeof open)[number];
      do {
        last = open.pop()!;
        depths.set(last.name, depths.get(last.name)! - 1);
        style = last.outer;
      } while (last.name !== name);
    } else {
      open.push({ name, outer: style });
      depths.set(name, (depths.get(name) ?? 0) + 1);
      style = { ...style };
      change(style, rest ? readAttributes(rest) : NO_ATTRIBUTES);
    }
    if (name === 'p') endLine();
  }
  write(unescapeXML(text.slice(from)));
  flush();
  return runs;
}
