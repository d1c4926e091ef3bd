import { createCanvas, loadImage } from '@napi-rs/canvas';
import { vi } from 'vitest';

/**
 * Replaces `fetch` and answers from a table of files. Strings and pictures are sent unchanged, other objects as
 * JSON. Missing files get status 404.
 */
export class TestServer {
  /** Requested paths in order. */
  requests: string[] = [];
  /** If true, requests are not answered until `answer` is called. */
  holdsBack = false;
  readonly #waiting = new Set<() => void>();
  #busy = 0;

  constructor(readonly files: Record<string, string | object>) {
    vi.stubGlobal('fetch', (url: string, { signal }: { signal: AbortSignal }) =>
      this.#fetch(decodeURIComponent(url), signal),
    );
    vi.stubGlobal('createImageBitmap', async (blob: Blob) => {
      this.#busy++;
      try {
        return await loadImage(Buffer.from(await blob.arrayBuffer()));
      } finally {
        this.#busy--;
      }
    });
  }

  /** Answers the oldest waiting requests, by default all of them. */
  async answer(count = Number.POSITIVE_INFINITY): Promise<void> {
    for (const go of [...this.#waiting].slice(0, count)) go();
    await this.settled();
  }

  /** Waits until all requests that can be answered are finished. */
  async settled(): Promise<void> {
    for (let calm = 0; calm < 10; calm = this.#busy ? 0 : calm + 1) {
      await new Promise(resolve => setImmediate(resolve));
    }
  }

  async #fetch(path: string, signal: AbortSignal): Promise<Response> {
    this.requests.push(path);
    if (this.holdsBack) {
      await new Promise<void>((resolve, reject) => {
        const go = () => {
          this.#waiting.delete(go);
          resolve();
        };
        this.#waiting.add(go);
        signal.addEventListener('abort', () => {
          this.#waiting.delete(go);
          reject(signal.reason);
        });
      });
    }
    const file = this.files[path];
    if (file === undefined) return new Response('', { status: 404 });
    const stands = typeof file === 'string' || file instanceof Uint8Array;
    return new Response(stands ? (file as BodyInit) : JSON.stringify(file));
  }
}

/** Returns a PNG file whose left half is transparent. */
export function png(width: number, height: number): Uint8Array {
  const canvas = createCanvas(width, height);
  canvas.getContext('2d').fillRect(width / 2, 0, width / 2, height);
  return canvas.toBuffer('image/png');
}
