/*
 * Builds the client, reads the groups of files from the manifest of the current version and adds
 * up their compressed sizes.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import { build } from 'vite';
import { version } from '../package.json';

/** Measures the size of the code that players download: before the login screen, and altogether. */
export async function run() {
  const outDir = '.sandbox/bench/dist';
  await build({ logLevel: 'error', build: { outDir, reportCompressedSize: false } });
  const folder = join(outDir, 'index', version);
  const { initial, game, theme } = JSON.parse(readFileSync(join(folder, 'manifest.json'), 'utf8')) as Record<
    string,
    string[]
  >;
  // Compresses each file by itself, because files that are downloaded separately don't share a
  // dictionary. Dividing by 1024 turns bytes into KB.
  const size = (files: string[]) =>
    files.reduce((sum, file) => sum + gzipSync(readFileSync(join(folder, file))).length, 0) / 1024;
  return [
    { name: 'first load, gzipped', value: size(initial), budget: 350, unit: 'KB' },
    { name: 'whole code, gzipped', value: size([...initial, ...game, ...theme]), budget: 950, unit: 'KB' },
  ];
}
