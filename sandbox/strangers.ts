import type { IncomingMessage } from 'node:http';

const THIS_MACHINE = /^(localhost|127\.0\.0\.1|\[::1\])(:\d+)?$/;

/**
 * Whether another page than the game's own asks: one of another site, or of another program on this machine.
 * Browsers name the origin wherever they let pages read the answer, and the relation of both at every request.
 * What isn't a browser names neither.
 */
export function isStranger({ headers }: IncomingMessage): boolean {
  const { host = '', origin } = headers;
  // Another site's name may lead to this machine, and its page then has the same origin as ours.
  if (!THIS_MACHINE.test(host)) return true;
  if (origin !== undefined && origin.replace(/^https?:\/\//, '') !== host) return true;
  return !['same-origin', 'none', undefined].includes(headers['sec-fetch-site'] as string | undefined);
}
