// Name of a folder or file. It must start with a letter, a digit or "_", which excludes ".." and absolute paths.
const step = String.raw`[\p{L}\p{N}_][\p{L}\p{N} _.,+~!@#&()·！，：%-]*`;
const whole = new RegExp(`^(?:${step}/)*${step}\\.(?:png|jpe?g|json|fnt|mp3|wav)$`, 'u');

/**
 * Returns the path without "resource/" at its start, or undefined if it isn't a valid path of a resource. The path
 * comes from a request, so its characters can be encoded as in a URL.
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
