/**
 * A file's address as the network takes it. File names are built from data: blanks, "#" and "%" are letters in them,
 * and a name that would climb out of its folder is taken by the letter too. Whole addresses come encoded already.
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
  // Two slashes in front would name a host.
  return path.startsWith('//') ? `.${path}` : path;
}
