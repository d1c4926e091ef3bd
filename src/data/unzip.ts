export interface ZippedFile {
  readonly name: string;
  text(): Promise<string>;
}

/** The files of a zip archive, in its order. */
export function unzip(archive: ArrayBuffer): ZippedFile[] {
  const view = new DataView(archive);
  let end = archive.byteLength - 22;
  while (end >= 0 && view.getUint32(end, true) !== 0x06054b50) end--;
  if (end < 0) throw new Error('no zip archive');

  const files: ZippedFile[] = [];
  let entry = view.getUint32(end + 16, true);
  for (let left = view.getUint16(end + 10, true); left > 0; left--) {
    const nameLength = view.getUint16(entry + 28, true);
    const name = new TextDecoder().decode(new Uint8Array(archive, entry + 46, nameLength));
    const isStored = view.getUint16(entry + 10, true) === 0;
    const size = view.getUint32(entry + 20, true);
    const header = view.getUint32(entry + 42, true);
    const start = header + 30 + view.getUint16(header + 26, true) + view.getUint16(header + 28, true);
    const text = () => {
      const bytes = new Blob([new Uint8Array(archive, start, size)]).stream();
      return new Response(
        isStored ? bytes : bytes.pipeThrough(new DecompressionStream('deflate-raw')),
      ).text();
    };
    if (!name.endsWith('/')) files.push({ name, text });
    entry += 46 + nameLength + view.getUint16(entry + 30, true) + view.getUint16(entry + 32, true);
  }
  return files;
}
