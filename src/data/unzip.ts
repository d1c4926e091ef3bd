/**
 * Lists the files of a zip archive held in memory and unpacks them as text on demand. Listing
 * reads only headers; each call of `text` copies and unpacks the file's bytes anew, so the archive
 * must stay unchanged until then. A file reaching past the archive's end fails the whole listing,
 * but an oversized one only rejects its own promise.
 */
export interface ZippedFile {
  readonly name: string;
  text(): Promise<string>;
}

/** Maximum size of an unpacked file in bytes. Protects against damaged or malicious archives. */
const LARGEST = 64 * 1024 * 1024;

/** Returns the files of a zip archive in their order. The numbers are positions in the headers of the zip format. */
export function unzip(archive: Uint8Array): ZippedFile[] {
  const view = new DataView(archive.buffer, archive.byteOffset, archive.byteLength);
  // Searches backwards because a comment can follow the end record. Under 22 bytes, `end` starts
  // negative and the error below follows.
  let end = archive.length - 22;
  while (end >= 0 && view.getUint32(end, true) !== 0x06054b50) end--;
  if (end < 0) throw new Error('Not a zip archive');

  const files: ZippedFile[] = [];
  let entry = view.getUint32(end + 16, true);
  for (let left = view.getUint16(end + 10, true); left > 0; left--) {
    const nameLength = view.getUint16(entry + 28, true);
    const name = new TextDecoder().decode(archive.subarray(entry + 46, entry + 46 + nameLength));
    const isStored = view.getUint16(entry + 10, true) === 0;
    const size = view.getUint32(entry + 20, true);
    const header = view.getUint32(entry + 42, true);
    // The file's own header can have an extra field of another length than the directory's. With
    // `header` 100, name 8 and extra 4, the data starts at 142.
    const start = header + 30 + view.getUint16(header + 26, true) + view.getUint16(header + 28, true);
    if (start + size > archive.length) throw new Error(`Incomplete file in archive: ${name}`);
    const text = () => {
      const bytes = new Blob([archive.slice(start, start + size)]).stream();
      return read(isStored ? bytes : bytes.pipeThrough(new DecompressionStream('deflate-raw')), name);
    };
    if (!name.endsWith('/')) files.push({ name, text });
    entry += 46 + nameLength + view.getUint16(entry + 30, true) + view.getUint16(entry + 32, true);
  }
  return files;
}

async function read(stream: ReadableStream<Uint8Array>, name: string): Promise<string> {
  const decoder = new TextDecoder();
  const reader = stream.getReader();
  let text = '';
  let size = 0;
  for (;;) {
    const { done, value } = await reader.read();
    if (done) return text + decoder.decode();
    size += value.length;
    if (size > LARGEST) {
      void reader.cancel();
      throw new Error(`File in archive is too large: ${name}`);
    }
    // Keeps a character split between chunks for the next call.
    text += decoder.decode(value, { stream: true });
  }
}
