import { createHash } from 'node:crypto';
import { readdirSync, readFileSync } from 'node:fs';
import { mkdir, readdir, readFile, rename, rm, stat, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { GameLog } from '#platform/core/log';
import { chapters } from '../content/stages';
import type { Art } from './draw';
import { plainPath } from './plainPath';
import { Studio } from './Studio';

export interface CachedArt {
  (path: string): Promise<Art | undefined>;
  /** Waits until all drawn pictures are saved, then ends the drawing threads. */
  close(): Promise<void>;
}

/**
 * Returns a hash of the drawing code. The hash is the name of the folder with the pictures, so that all pictures are
 * drawn again when the code changes.
 */
function version(): string {
  const folder = fileURLToPath(new URL('.', import.meta.url));
  // The hash includes the number of chapters, because the picture of the chapter map depends on it.
  const hash = createHash('sha256').update(`${chapters.length}`);
  for (const file of (readdirSync(folder, { recursive: true }) as string[]).sort())
    if (/(?<!\.test)\.(ts|mjs)$/.test(file)) hash.update(file).update(readFileSync(join(folder, file)));
  return hash.digest('hex').slice(0, 16);
}

/**
 * Returns a function that draws each path once and saves the result as a file in `folder`. The file's name is a hash of
 * the path, so that no path can lead out of the folder. If the files need more than `limit` bytes, those that were
 * unused for longest are deleted.
 */
export function cached(
  folder: string,
  limit = 600_000_000,
  studio: Pick<Studio, 'draw' | 'prepare' | 'close'> = new Studio(),
): CachedArt {
  const home = join(folder, version());
  const sizes = new Map<string, number>();
  const underWay = new Map<string, Promise<Art | undefined>>();
  const keeping = new Set<Promise<void>>();
  let total = 0;
  let serial = 0;

  const touch = (file: string, size: number) => {
    total += size - (sizes.get(file) ?? 0);
    sizes.delete(file);
    sizes.set(file, size);
  };

  const ready = (async () => {
    await mkdir(home, { recursive: true });
    for (const other of await readdir(folder))
      if (/^[\da-f]{16}$/.test(other) && join(folder, other) !== home)
        await rm(join(folder, other), { recursive: true, force: true });
    const names = await readdir(home);
    if (!names.length) studio.prepare();
    const files = await Promise.all(names.map(async file => ({ file, ...(await stat(join(home, file))) })));
    for (const { file, size } of files.sort((a, b) => a.mtimeMs - b.mtimeMs))
      if (!sizes.has(file)) touch(file, size);
  })().catch(failure => GameLog.error(`The folder ${folder} for drawn pictures can't be used:`, failure));

  const keep = async (file: string, art: Art) => {
    await ready;
    const data = Buffer.concat([Buffer.from(`${art.type}\n`), art.body]);
    // Creates the folder again, because another running server with newer drawing code may have deleted it.
    await mkdir(home, { recursive: true });
    // Writes the file under a temporary name first, so that a crash leaves no incomplete picture.
    const draft = join(home, `${file}.${process.pid}.${++serial}`);
    await writeFile(draft, data);
    await rename(draft, join(home, file));
    touch(file, data.length);
    for (const [oldest, size] of sizes) {
      if (total <= limit) break;
      sizes.delete(oldest);
      total -= size;
      await rm(join(home, oldest), { force: true });
    }
  };

  const find = async (plain: string, file: string): Promise<Art | undefined> => {
    const data = await readFile(join(home, file)).catch(() => undefined);
    if (data) {
      touch(file, data.length);
      const end = data.indexOf('\n');
      return { type: data.toString('latin1', 0, end), body: data.subarray(end + 1) };
    }
    const art = await studio.draw(plain);
    if (art) {
      const kept = keep(file, art)
        .catch(failure => GameLog.error(`${plain} was drawn but can't be saved:`, failure))
        .finally(() => keeping.delete(kept));
      keeping.add(kept);
    }
    return art;
  };

  const get = async (path: string) => {
    const plain = plainPath(path);
    if (!plain) return undefined;
    const file = createHash('sha256').update(plain).digest('hex').slice(0, 32);
    let answer = underWay.get(file);
    if (!answer) {
      answer = find(plain, file).finally(() => underWay.delete(file));
      underWay.set(file, answer);
    }
    return answer;
  };
  const close = async () => {
    await Promise.all(keeping);
    await studio.close();
  };
  return Object.assign(get, { close });
}
