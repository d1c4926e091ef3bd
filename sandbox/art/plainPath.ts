// Each part of a path starts with a letter, a digit or "_", which excludes ".." and absolute paths.
const step = String.raw`[\p{L}\p{N}_][\p{L}\p{N} _.,+~!@#&()·！，：%-]*`;
const whole = new RegExp(`^(?:${step}/)*${step}\\.(?:png|jpe?g|json|fnt|mp3|wav)$`, 'u');

/**
 * Returns the path relative to the resource folder, or undefined if it isn't a valid resource path. Paths come from
 * requests, and can be encoded as in an address.
 */
export function plainPath(path: string): string | undefined {
  if (path.length > 300) return undefined;
  try {
    const plain = path.includes('%') ? decodeURIComponent(path) : path;
    return whole.test(plain) ? plain.replace(/^resource\//, '') : undefined;
  } catch {
    return undefined;
  }
}
