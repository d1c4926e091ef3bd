import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import { build } from 'vite';
import { version } from '../package.json';

/** What a player downloads before the login screen. */
export async function run() {
  const outDir = '.sandbox/bench/dist';
  await build({ logLevel: 'error', build: { outDir, reportCompressedSize: false } });
  const folder = join(outDir, 'index', version);
  const { initial } = JSON.parse(readFileSync(join(folder, 'manifest.json'), 'utf8')) as {
    initial: string[];
  };
  const bytes = initial.reduce((sum, file) => sum + gzipSync(readFileSync(join(folder, file))).length, 0);
  return [{ name: 'first load, gzipped', value: bytes / 1024, budget: 350, unit: 'KB' }];
}
