/** What tables, links and markup read as more than text. Each of these signs has a wide twin that is only text. */
const MEANINGFUL = /[{}<>&%$;:'"`]/g;
const WIDER = 0xfee0;

/** What nobody sees, but what can turn a line around or break it; line ends may stay. */
const UNSEEN = /(?!\n)[\p{Cc}\p{Cf}\p{Cs}\p{Zl}\p{Zp}]/gu;

/**
 * Makes what a player wrote safe for every screen: names, signatures, chat lines. It goes around each such text
 * where it enters, whoever sent it, and from there on the text may stand in messages, links and labels alike.
 */
export function playerText(text: string | number | null | undefined): string {
  return String(text ?? '')
    .replace(UNSEEN, '')
    .replace(MEANINGFUL, sign => String.fromCharCode(sign.charCodeAt(0) + WIDER));
}
