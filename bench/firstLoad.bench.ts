import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import { build } from 'vite';
import { version } from '../package.json';

/** What a player downloads before the login screen, and with the whole game. */
export async function run() {
  const outDir = '.sandbox/bench/dist';
  await build({ logLevel: 'error', build: { outDir, reportCompressedSize: false } });
  const folder = join(outDir, 'index', version);
  const { initial, game, theme } = JSON.parse(readFileSync(join(folder, 'manifest.json'), 'utf8')) as Record<
    string,
    string[]
  >;
  const size = (files: string[]) =>
    files.reduce((sum, file) => sum + gzipSync(readFileSync(join(folder, file))).length, 0) / 1024;
  return [
    { name: 'first load, gzipped', value: size(initial), budget: 350, unit: 'KB' },
    { name: "the whole game's code", value: size([...initial, ...game, ...theme]), budget: 950, unit: 'KB' },
  ];
}
