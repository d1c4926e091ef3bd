/**
 * Encodes a file's address for a request. Relative paths are built from data, so spaces, "#", "%" and ".." are
 * treated as parts of file names. Absolute addresses are already encoded; only unsafe parts are changed.
 */
export function encodeAddress(address: string): string {
  const readable = address.replace(/\p{Surrogate}/gu, '\ufffd');
  if (/^https?:\/\//i.test(readable)) {
    return readable
      .replace(/%(?![\da-f]{2})/gi, '%25')
      .replace(/#/g, '%23')
      .replace(/(?<=\/)\.\.(?=\/|$)/g, '%252E%252E');
  }
  const path = readable
    .split('/')
    .map(name => (name === '..' ? '%252E%252E' : encodeURIComponent(name)))
    .join('/');
  // An address that starts with two slashes would refer to another server.
  return path.startsWith('//') ? `.${path}` : path;
}
