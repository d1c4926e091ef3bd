/** Characters with a special meaning in tables, links or markup. Each is replaced by its full-width form. */
const SPECIAL = /[{}<>&%$;:'"`]/g;
/** Difference between the codes of a full-width character and its normal form. */
const FULL_WIDTH = 0xfee0;

/** Invisible characters that can reverse or break a line. Line breaks are allowed. */
const INVISIBLE = /(?!\n)[\p{Cc}\p{Cf}\p{Cs}\p{Zl}\p{Zp}]/gu;

/**
 * Makes a text written by a player safe to display. Call this function when the client receives the text, for example a
 * name, a signature or a chat message. Afterwards, messages, links and labels can contain the text.
 */
export function playerText(text: string | number | null | undefined): string {
  return String(text ?? '')
    .replace(INVISIBLE, '')
    .replace(SPECIAL, sign => String.fromCharCode(sign.charCodeAt(0) + FULL_WIDTH));
}
