// Every step begins with a letter or a number, so none leads upwards or to another root.
const step = String.raw`[\p{L}\p{N}_][\p{L}\p{N} _.,+~!@#&()·！，：%-]*`;
const whole = new RegExp(`^(?:${step}/)*${step}\\.(?:png|jpe?g|json|fnt|mp3|wav)$`, 'u');

/**
 * The path as the art knows it, relative to the resource root, or nothing for what can't be a resource.
 * Paths come from outside, sometimes still in the form that they have in an address.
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
