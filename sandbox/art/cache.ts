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
  /** Once all that was drawn is kept. */
  close(): Promise<void>;
}

/** What the art code looked like when a picture was drawn: a change of the code draws all anew. */
function version(): string {
  const folder = fileURLToPath(new URL('.', import.meta.url));
  // The map of the chapters leads through all of them.
  const hash = createHash('sha256').update(`${chapters.length}`);
  for (const file of (readdirSync(folder, { recursive: true }) as string[]).sort())
    if (/(?<!\.test)\.(ts|mjs)$/.test(file)) hash.update(file).update(readFileSync(join(folder, file)));
  return hash.digest('hex').slice(0, 16);
}

/**
 * Draws each path once and keeps it in the folder. File names are digests, so no path can lead out of it;
 * the pictures unused for longest go when the folder holds more than `limit` bytes. Changes to the drawing code
 * count from the next call on.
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
  })().catch(failure => GameLog.error('No folder for the drawn pictures:', failure));

  const keep = async (file: string, art: Art) => {
    await ready;
    const data = Buffer.concat([Buffer.from(`${art.type}\n`), art.body]);
    // A server beside this one, with newer drawing code, may have cleared it away.
    await mkdir(home, { recursive: true });
    // Under another name until it is whole: the process may end at any moment.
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
        .catch(failure => GameLog.error('A picture could not be kept:', failure))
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
